/*
 * Draws a medal as an SVG, with two ribbon strips, a rim, a face and the rank in the middle, in
 * colours picked by that rank.
 */
import Svg, { Circle, Path, Text as SvgText } from 'react-native-svg';

const METALS = [
  { rim: '#E39B0B', face: '#FFD04A', ink: '#8A5200' },
  { rim: '#8D9AAE', face: '#DCE4EE', ink: '#47536A' },
  { rim: '#B4622B', face: '#EDA971', ink: '#6B330F' },
] as const;

type MedalProps = { rank: number; size: number };

/** A gold, silver or bronze medal for the first three places. */
export function Medal({ rank, size }: MedalProps) {
  // Ranks start at 1 and the array at 0, so rank 2 takes `METALS[1]`. A rank outside 1 to 3 gets
  // the third set of colours but still shows its own number.
  const metal = METALS[rank - 1] ?? METALS[2];
  return (
    <Svg width={size} height={size} viewBox="0 0 36 36" role="img" aria-label={`第 ${rank} 名`}>
      <Path d="M8 1h8l5 13h-8z" fill="#7C5CE0" />
      <Path d="M28 1h-8l-5 13h8z" fill="#5B3CC4" />
      <Circle cx={18} cy={22} r={12.5} fill={metal.rim} />
      <Circle cx={18} cy={22} r={9.8} fill={metal.face} />
      <SvgText x={18} y={26.6} fill={metal.ink} fontSize={13} fontWeight="800" textAnchor="middle">
        {rank}
      </SvgText>
    </Svg>
  );
}
