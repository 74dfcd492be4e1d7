import type { PressableStateCallbackType, StyleProp, ViewStyle } from 'react-native';

const PRESSED = { opacity: 0.7 };

/** The style of a `Pressable` that shows the press. */
export const whenPressed =
  (style?: StyleProp<ViewStyle>) =>
  ({ pressed }: PressableStateCallbackType): StyleProp<ViewStyle> => [style, pressed && PRESSED];
