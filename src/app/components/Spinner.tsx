import { ActivityIndicator, type ActivityIndicatorProps } from 'react-native';

/** Something is on its way; screen readers say so too. */
export const Spinner = (props: ActivityIndicatorProps) => <ActivityIndicator aria-label="加载中" {...props} />;
