/*
 * Draws the total score as an SVG ring with the number and a caption laid over it. The circles
 * share one centre in a square view box and are painted from back to front: glass, halo, track,
 * then the glow and the arc of the score. Their sizes are in view box units, so scaling the SVG's
 * side scales them all. The texts are ordinary views outside the SVG and have to apply `scale`
 * themselves.
 */
import { useId } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Defs, RadialGradient, Stop } from 'react-native-svg';
import { Label } from '@/app/components/Label';
import { useAppTheme } from '@/app/theme/themes';
import { clamp01 } from '@/text/rounding';
import { scaledText } from './cardScale';
import type { RingLook } from './tiers';

/**
 * Side of the view box. The sizes in `RingLook` are outer diameters in the same units, with the
 * stroke included.
 */
const SIZE = 130;
const CENTRE = SIZE / 2;

/** SVG draws half of a stroke outside the circle's radius. */
const radiusOf = (size: number, stroke: number): number => Math.max(0, (size - stroke) / 2);

type ScoreRingProps = { total: number; look: RingLook; scale: number };

/** The score inside a ring, which is filled as far as the score goes. */
export function ScoreRing({ total, look, scale }: ScoreRingProps) {
  const { dark, colors } = useAppTheme();
  // The disc refers to its gradient by id, so each ring needs an id of its own.
  const glass = useId();
  // 0.74 is also the stroke width of the thin white line drawn at this radius, and the two must
  // change together for the line to end at `innerSize`.
  const inner = radiusOf(look.innerSize, 0.74);
  const progress = radiusOf(look.progressSize, look.progressStrokeWidth);
  // Circumference of the arc. For the low and mid tiers the radius is (118.86 - 12.24) / 2 =
  // 53.31, which gives about 335.
  const length = 2 * Math.PI * progress;
  // The dash is as long as the whole circle, and the offset hides the part that isn't reached.
  // With a total of 80 and a length of 335, the offset is 67 and 268 units remain visible. SVG
  // starts a circle at three o'clock, so the rotation moves the start to the top. Clamping keeps a
  // total outside 0 to 100 from shifting the dash too far.
  const arc = {
    cx: CENTRE,
    cy: CENTRE,
    r: progress,
    fill: 'none',
    strokeLinecap: 'round',
    strokeDasharray: `${length} ${length}`,
    strokeDashoffset: length * (1 - clamp01(total / 100)),
    transform: `rotate(-90 ${CENTRE} ${CENTRE})`,
  } as const;
  // Spread first in each circle, so that a `fill` given after it wins over 'none'.
  const circle = { cx: CENTRE, cy: CENTRE, fill: 'none' };
  const side = SIZE * scale;
  // Screen readers get one image with the total in its label, and the texts inside are hidden so
  // that it isn't read twice. At 0 the arc is left out, since its round ends could still leave a
  // dot at the top.
  return (
    <View accessible role="img" aria-label={`总分 ${total}`} style={{ width: side, height: side }}>
      <Svg width={side} height={side} viewBox={`0 0 ${SIZE} ${SIZE}`}>
        <Defs>
          <RadialGradient id={glass}>
            <Stop offset={0} stopColor="#FFFFFF" stopOpacity={dark ? 0.08 : 0.45} />
            <Stop offset={0.72} stopColor="#F5FCFF" stopOpacity={dark ? 0.05 : 0.25} />
            <Stop offset={1} stopColor="#C7EAFF" stopOpacity={0.08} />
          </RadialGradient>
        </Defs>
        <Circle
          {...circle}
          r={radiusOf(SIZE, 1.49)}
          fill={dark ? 'none' : 'rgba(255,255,255,0.18)'}
          stroke={dark ? 'rgba(255,255,255,0.3)' : 'rgba(255,255,255,0.78)'}
          strokeWidth={1.49}
        />
        <Circle {...circle} r={inner} fill={`url(#${glass})`} />
        <Circle {...circle} r={Math.max(0, inner - 3.8)} stroke={look.innerHaloColor} strokeWidth={9} opacity={0.44} />
        <Circle {...circle} r={inner} stroke="rgba(255,255,255,0.62)" strokeWidth={0.74} />
        <Circle
          {...circle}
          r={radiusOf(look.trackSize, look.trackStrokeWidth)}
          stroke={look.trackStrokeColor}
          strokeWidth={look.trackStrokeWidth}
        />
        {total > 0 && (
          <>
            <Circle
              {...arc}
              stroke={look.progressGlowColor}
              strokeWidth={look.progressStrokeWidth + 2.6}
              opacity={0.34}
            />
            <Circle {...arc} stroke={look.ringColor} strokeWidth={look.progressStrokeWidth} />
          </>
        )}
      </Svg>
      <View aria-hidden style={[StyleSheet.absoluteFill, styles.texts]}>
        <Label style={[styles.total, { fontSize: 44 * scale, lineHeight: 46 * scale, color: colors.onSurface }]}>
          {total}
        </Label>
        <View style={[styles.caption, { gap: 3 * scale }]}>
          <Decoration color={look.decoColor} scale={scale} />
          <Label style={[styles.bold, scaledText(12, scale), { color: colors.onSurfaceVariant }]}>总分</Label>
          <Decoration color={look.decoColor} scale={scale} isMirrored />
        </View>
      </View>
    </View>
  );
}

type DecorationProps = { color: string; scale: number; isMirrored?: boolean };

/**
 * A short line and a dot beside the caption. The mirrored copy reverses the row, so that the dot
 * is next to the caption on both sides.
 */
const Decoration = ({ color: backgroundColor, scale, isMirrored = false }: DecorationProps) => (
  <View style={[styles.caption, { gap: 3 * scale }, isMirrored && styles.mirrored]}>
    <View style={{ width: 8 * scale, height: 1, backgroundColor }} />
    <View style={{ width: 2.6 * scale, height: 2.6 * scale, borderRadius: 2, backgroundColor }} />
  </View>
);

const styles = StyleSheet.create({
  texts: { alignItems: 'center', justifyContent: 'center' },
  total: { fontWeight: '700', letterSpacing: -1, fontVariant: ['tabular-nums'] },
  bold: { fontWeight: '700' },
  caption: { flexDirection: 'row', alignItems: 'center' },
  mirrored: { flexDirection: 'row-reverse' },
});
