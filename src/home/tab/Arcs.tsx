import Svg, { Circle, Path } from 'react-native-svg';
import { clamp } from '@/app/values/values';

/** A dash over this share of a line, from its beginning. Without a length it would still be a dot. */
const dash = (length: number, progress: number) => {
  const share = clamp(Number(progress) || 0, 0, 1);
  return share ? [length * share, length] : null;
};

type Look = { radius: number; stroke: number; track: string; color: string; progress: number };

/** The upper half of a ring, filled clockwise from the left. It stands on `baseline`. */
export function HalfRing(props: Look & { width: number; height: number; baseline: number }) {
  const { width, height, baseline, radius, stroke, track, color, progress } = props;
  const [left, right] = [width / 2 - radius, width / 2 + radius];
  const line = {
    d: `M${left} ${baseline}A${radius} ${radius} 0 0 1 ${right} ${baseline}`,
    fill: 'none',
    strokeWidth: stroke,
    strokeLinecap: 'round',
  } as const;
  const filled = dash(Math.PI * radius, progress);
  return (
    <Svg width={width} height={height} viewBox={`0 0 ${width} ${height}`}>
      <Path {...line} stroke={track} />
      {filled ? <Path {...line} stroke={color} strokeDasharray={filled} /> : null}
    </Svg>
  );
}

/** A ring, filled clockwise from the top. */
export function Ring({ radius, stroke, track, color, progress }: Look) {
  const size = 2 * radius + stroke;
  const line = { cx: size / 2, cy: size / 2, r: radius, fill: 'none', strokeWidth: stroke } as const;
  const filled = dash(2 * Math.PI * radius, progress);
  return (
    <Svg width={size} height={size} viewBox={`0 0 ${size} ${size}`}>
      <Circle {...line} stroke={track} />
      {filled ? (
        <Circle
          {...line}
          stroke={color}
          strokeLinecap="round"
          strokeDasharray={filled}
          transform={`rotate(-90 ${size / 2} ${size / 2})`}
        />
      ) : null}
    </Svg>
  );
}
