import { ActivityIndicator, type ActivityIndicatorProps } from 'react-native';

/** A loading spinner, which screen readers announce. */
export const Spinner = (props: ActivityIndicatorProps) => <ActivityIndicator aria-label="加载中" {...props} />;
