/*
 * Draws progress as a half ring with texts inside or as a full ring. Both lay a coloured line over
 * a track of the same shape and shorten it with a dash pattern, for which `dash` needs the line's
 * full length.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import Svg, { Circle, Path } from 'react-native-svg';
import { clamp } from '@/app/values/values';
import { homeStyles } from './homeStyles';

/** Null for 0, since a dash of length 0 still draws a dot. */
const dash = (length: number, progress: number) => {
  // Progress that isn't a number counts as 0, and 1.4 is drawn as a full line.
  const share = clamp(Number(progress) || 0, 0, 1);
  // The gap is as long as the whole line, so no second dash appears: a quarter of 100 gives [25,
  // 100].
  return share ? [length * share, length] : null;
};

type Look = { track: string; color: string; progress: number };

const WIDTH = 224;
const STROKE = 12;
/**
 * A stroke lies half on either side of its line, so the radius is (224 - 12) / 2 = 106 to stay
 * within the width.
 */
const RADIUS = (WIDTH - STROKE) / 2;
const BASELINE = WIDTH / 2;
/**
 * The extra 6 below the baseline leave room for the round ends.
 */
const HEIGHT = BASELINE + STROKE / 2;

/** A progress bar as the upper half of a ring, filled from the left, with texts inside. */
export function HalfRing({ track, color, progress, children }: Look & { children: ReactNode }) {
  const line = {
    d: `M${STROKE / 2} ${BASELINE}A${RADIUS} ${RADIUS} 0 0 1 ${WIDTH - STROKE / 2} ${BASELINE}`,
    fill: 'none',
    strokeWidth: STROKE,
    strokeLinecap: 'round',
  } as const;
  const filled = dash(Math.PI * RADIUS, progress);
  return (
    <View style={{ width: WIDTH, height: HEIGHT }}>
      <Svg width={WIDTH} height={HEIGHT} viewBox={`0 0 ${WIDTH} ${HEIGHT}`}>
        <Path {...line} stroke={track} />
        {filled ? <Path {...line} stroke={color} strokeDasharray={filled} /> : null}
      </Svg>
      <View style={homeStyles.ringTexts}>{children}</View>
    </View>
  );
}

/** A progress bar as a ring, filled clockwise from the top. */
export function Ring({ radius, stroke, track, color, progress }: Look & { radius: number; stroke: number }) {
  const size = 2 * radius + stroke;
  const line = { cx: size / 2, cy: size / 2, r: radius, fill: 'none', strokeWidth: stroke } as const;
  // A circle's dashes begin at its right-hand side; the rotation by -90 degrees below moves that
  // start to the top.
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
