/*
 * Draws a named icon as one stroked path without a fill. The name selects path data from a table,
 * whose keys also form the type of the allowed names, so an unknown name is a type error.
 */
import Svg, { Path } from 'react-native-svg';

/**
 * The parts can be joined as plain strings because each begins with an absolute "M", which starts
 * a new subpath wherever the last one ended.
 */
const SPEAKER = 'M2 6.2h2.4L8 3.2v9.6L4.4 9.8H2z';
const NEAR_WAVE = 'M10 6.2a2.6 2.6 0 0 1 0 3.6';
const FAR_WAVE = 'M12.2 4.2a5.4 5.4 0 0 1 0 7.6';

/**
 * Coordinates must fit the 16 by 16 view box. The tiny "v.01" in `info` shows as a dot thanks to
 * the round line caps.
 */
const ICON_PATHS = {
  volume: SPEAKER,
  'volume-1': SPEAKER + NEAR_WAVE,
  'volume-2': SPEAKER + NEAR_WAVE + FAR_WAVE,
  info: 'M8 1.8a6.2 6.2 0 1 0 0 12.4A6.2 6.2 0 1 0 8 1.8M8 7.4v3.6M8 4.9v.01',
  pronunciation:
    'M1.5 6.4h2L6.5 3.6v8.8L3.5 9.6h-2zM8.6 6.6a2 2 0 0 1 0 2.8M10.6 5a4.4 4.4 0 0 1 0 6M12.6 3.4a6.8 6.8 0 0 1 0 9.2',
  translation: 'M8 4.3C6.6 3.3 4.6 3 2 3v9.4c2.6 0 4.6.3 6 1.3 1.4-1 3.4-1.3 6-1.3V3c-2.6 0-4.6.3-6 1.3v9.4',
  syllable: 'M3.5 2.5h9a1 1 0 0 1 1 1v9a1 1 0 0 1-1 1h-9a1 1 0 0 1-1-1v-9a1 1 0 0 1 1-1M6.2 2.5v11M9.8 2.5v11',
  phonics: 'M4.5 4.5h7v7h-7zM6.5 2v2.5M9.5 2v2.5M6.5 11.5V14M9.5 11.5V14M2 6.5h2.5M2 9.5h2.5M11.5 6.5H14M11.5 9.5H14',
  affix: 'M8 2.4l6 3-6 3-6-3zM2 8l6 3 6-3M2 10.6l6 3 6-3',
  forms: 'M6 2h4v3.5H6zM2 10.5h4V14H2zM10 10.5h4V14h-4zM8 5.5V8M4 10.5V8h8v2.5',
  collocation: 'M2.5 4h11M2.5 8h11M2.5 12h7',
  etymology: 'M3.5 2.5h9v11h-9zM8.4 2.5v5l1.4-1.3 1.4 1.3v-5',
  mnemonic: 'M9.2 1.8L3.6 9H8l-1 5.2L12.4 7H8z',
  example: 'M2.5 3h11v8H7.2l-3 2.5V11H2.5z',
  practical: 'M8 1.8a2 2 0 0 1 2 2v3.6a2 2 0 0 1-4 0V3.8a2 2 0 0 1 2-2M4 7.4a4 4 0 0 0 8 0M8 11.4V14M6 14h4',
} as const;

export type LineIconName = keyof typeof ICON_PATHS;

/**
 * `strokeWidth` is in view box units, so it grows with the icon: a width of 1 at size 32 is drawn
 * 2 wide.
 */
type LineIconProps = { name: LineIconName; size?: number; color?: string; strokeWidth?: number };

export const LineIcon = ({ name, size = 16, color, strokeWidth = 1 }: LineIconProps) => (
  <Svg width={size} height={size} viewBox="0 0 16 16">
    <Path
      d={ICON_PATHS[name]}
      fill="none"
      stroke={color}
      strokeWidth={strokeWidth}
      strokeLinecap="round"
      strokeLinejoin="round"
    />
  </Svg>
);
