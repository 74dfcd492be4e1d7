import { Text, type TextProps } from 'react-native';

/** Text inside a drawn frame: it keeps its size whatever the system's font scale. */
export const Label = (props: TextProps) => <Text allowFontScaling={false} {...props} />;
