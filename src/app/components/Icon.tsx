import { Text, type StyleProp, type TextStyle } from 'react-native';
import { fixedLetters } from '@/platform/fixedLetters';
import { iconGlyphs } from './iconGlyphs';

export type IconName = keyof typeof iconGlyphs;

type IconProps = { name: IconName; size?: number; color?: string; style?: StyleProp<TextStyle> };

/** A CSS class: extensions that change a page's fonts spare only elements with "icon" in their class. */
const ICON_CLASS = { $$css: true, icon: 'icon' } as TextStyle;

/** Run `npm run icons` after using a new icon, which the icon font lacks. */
export function Icon({ name, size = 24, color, style }: IconProps) {
  return (
    <Text
      accessible={false}
      aria-hidden
      allowFontScaling={false}
      selectable={false}
      style={[
        { fontFamily: 'Icons', ...fixedLetters(size, size), width: size, textAlign: 'center', color },
        ICON_CLASS,
        style,
      ]}
    >
      {String.fromCodePoint(iconGlyphs[name])}
    </Text>
  );
}
