/*
 * Names the spinner for screen readers, unless the props bring another label.
 */
import { ActivityIndicator, type ActivityIndicatorProps } from 'react-native';

export const Spinner = (props: ActivityIndicatorProps) => <ActivityIndicator aria-label="加载中" {...props} />;
