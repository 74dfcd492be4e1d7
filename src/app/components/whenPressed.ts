import type { PressableStateCallbackType, StyleProp, ViewStyle } from 'react-native';

const PRESSED = { opacity: 0.7 };

/** The style of a `Pressable` that is dimmed while pressed. */
export const whenPressed =
  (style?: StyleProp<ViewStyle>) =>
  ({ pressed }: PressableStateCallbackType): StyleProp<ViewStyle> => [style, pressed && PRESSED];
