import { Text, type StyleProp, type TextStyle } from 'react-native';
import { iconGlyphs } from './iconGlyphs';

export type IconName = keyof typeof iconGlyphs;

export const ICON_FONT = 'Icons';

type IconProps = { name: IconName; size?: number; color?: string; style?: StyleProp<TextStyle> };

/**
 * An icon, hidden from screen readers: the button around it has the accessible name. The icon font has only the icons
 * that the app uses, so run `npm run icons` after using a new name.
 */
export function Icon({ name, size = 24, color, style }: IconProps) {
  return (
    <Text
      accessible={false}
      aria-hidden
      allowFontScaling={false}
      selectable={false}
      style={[
        { fontFamily: ICON_FONT, fontSize: size, lineHeight: size, width: size, textAlign: 'center', color },
        style,
      ]}
    >
      {String.fromCodePoint(iconGlyphs[name])}
    </Text>
  );
}
