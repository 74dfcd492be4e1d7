/*
 * Draws five of the wave styles as SVG. The exported components take the numbers that `waveShapes`
 * computes for the present frame, place boxes or circles by them, and size the drawing with
 * `rowWidth`. The plain, matrix and neon waves write their boxes as path strings and join those of
 * equal colour and opacity. The matrix wave also keeps its outlines between frames and only sorts
 * them again by brightness.
 */
import { Fragment, useId, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Defs, LinearGradient, Path, RadialGradient, Rect, Stop } from 'react-native-svg';
import {
  dots,
  litCells,
  type WaveProps,
  MATRIX_COLUMNS,
  MATRIX_ROWS,
  neonBars,
  plainBars,
  spectrumBars,
} from './waveShapes';

// Waves are redrawn 30 times a second, so bars that look alike share one SVG path.

type Box = { x: number; y: number; width: number; height: number };

/**
 * Two decimals keep the path strings short: 3.14159 becomes 3.14.
 */
const round = (value: number): number => Math.round(value * 100) / 100;

/**
 * The path begins with an absolute move and then runs clockwise in relative steps until it closes.
 * That is why the strings of several boxes can simply be joined into one path.
 */
function roundedBox({ x, y, width, height }: Box, corner: number): string {
  // Half of the shorter side is the limit, or the straight edges would get a negative length. A
  // box of 3 by 8 with corner 2 gets radius 1.5, so its top edge is 0 long and its sides 5.
  const radius = Math.min(corner, width / 2, height / 2);
  const arc = (right: number, down: number) => `a${radius} ${radius} 0 0 1 ${right} ${down}`;
  const [across, along] = [round(width - 2 * radius), round(height - 2 * radius)];
  return [
    `M${round(x + radius)} ${round(y)}h${across}${arc(radius, radius)}v${along}${arc(-radius, radius)}`,
    `h${-across}${arc(-radius, -radius)}v${-along}${arc(radius, -radius)}z`,
  ].join('');
}

function standingBars(
  heights: readonly number[],
  { width, gap, ground }: { width: number; gap: number; ground: number },
) {
  // In SVG, y grows downwards, so a bar stands on the ground when it starts its own height above
  // it: height 8 on ground 38 starts at y 30.
  return heights.map((height, index): Box => ({ x: index * (width + gap), y: ground - height, width, height }));
}

/**
 * Gaps lie only between the boxes: 36 bars of width 4 with gap 3 take 144 + 105 = 249.
 */
const rowWidth = (count: number, width: number, gap: number): number => count * width + (count - 1) * gap;

export function PlainWave({ signal }: WaveProps) {
  const { isCompact, height } = signal;
  const [width, gap, bottom] = isCompact ? [3, 2, 4] : [4, 3, 16];
  const heights = plainBars(signal);
  const bars = standingBars(heights, { width, gap, ground: height - bottom }).map((bar) => roundedBox(bar, 2));
  // Bars 0, 7, 14 and so on are fainter. A path has one opacity, hence the two paths below.
  const isSofter = (index: number) => index % 7 === 0;
  return (
    <Svg width={rowWidth(heights.length, width, gap)} height={height}>
      <Path d={bars.filter((_, index) => !isSofter(index)).join('')} fill="#ff6b75" fillOpacity={0.96} />
      <Path d={bars.filter((_, index) => isSofter(index)).join('')} fill="#ff6b75" fillOpacity={0.78} />
    </Svg>
  );
}

/** Brightness levels of the matrix wave's boxes. */
const SHADES = 8;

export function MatrixWave({ signal, isDark }: WaveProps) {
  const { isCompact, height } = signal;
  // Gradients are looked up by id, so each wave needs its own ids when several are shown together.
  const lit = useId();
  const unlit = useId();
  // The memo keeps this object the same between frames. `cells` depends on it, and a new object
  // would rebuild all 408 outlines at each frame.
  const cell = useMemo(
    () => (isCompact ? { width: 3.5, height: 3, gap: 1.5 } : { width: 5, height: 4, gap: 2.5 }),
    [isCompact],
  );
  const size = {
    width: rowWidth(MATRIX_COLUMNS, cell.width, cell.gap),
    height: rowWidth(MATRIX_ROWS, cell.height, cell.gap),
  };
  const cells = useMemo(() => {
    // Row 0 is the lowest, matching `litCells`, which counts from the bottom up. In the full size
    // its y is 11 * 6.5 = 71.5.
    const boxOf = (column: number, row: number): Box => ({
      x: column * (cell.width + cell.gap),
      y: (MATRIX_ROWS - 1 - row) * (cell.height + cell.gap),
      width: cell.width,
      height: cell.height,
    });
    return Array.from({ length: MATRIX_COLUMNS }, (_, column) =>
      Array.from({ length: MATRIX_ROWS }, (_row, row) => roundedBox(boxOf(column, row), 1)),
    );
  }, [cell]);
  const ground = useMemo(() => cells.flat().join(''), [cells]);

  // One path for each shade. Index 0 stays empty, since lit boxes get at least shade 1, and empty
  // paths aren't rendered.
  const paths: string[] = Array(SHADES + 1).fill('');
  litCells(signal).forEach((count, column) =>
    cells[column]!.forEach((path, row) => {
      // `count` can be a fraction, which the topmost lit box shows by its brightness. With 3.6,
      // rows 0 to 2 are full and row 3 gets 0.6, which is shade 5 of 8.
      const fill = Math.min(1, Math.max(0, count - row));
      // Traces up to 0.04 are left out, because the lower limit of 1 would lift them to a visible
      // shade.
      if (fill > 0.04) paths[Math.max(1, Math.round(fill * SHADES))] += path;
    }),
  );
  // Opacity of the unlit grid, and the base to which each shade adds. The brightest shade reaches
  // 0.96 on dark and 0.98 on light.
  const rest = isDark ? 0.08 : 0.1;
  const groundColors = isDark ? ['#334155', '#475569'] : ['#dbeafe', '#c7d2fe'];
  return (
    <View style={[styles.standing, { height }]}>
      <Svg {...size}>
        <Defs>
          <RowGradient id={lit} colors={['#70eaff', '#5c6cff']} {...cell} />
          <RowGradient id={unlit} colors={groundColors} {...cell} />
        </Defs>
        <Path d={ground} fill={`url(#${unlit})`} fillOpacity={rest} />
        {paths.map(
          (path, shade) =>
            path && <Path key={shade} d={path} fill={`url(#${lit})`} fillOpacity={rest + (0.88 * shade) / SHADES} />,
        )}
      </Svg>
    </View>
  );
}

type RowGradientProps = { id: string; colors: readonly string[]; height: number; gap: number };

/** A gradient that starts again in each row of the matrix wave's small boxes. */
function RowGradient({ id, colors, height, gap }: RowGradientProps) {
  // One path covers boxes in many rows, so a gradient fitted to the path would stretch over the
  // whole grid. Instead each row gets stops at its own top and bottom. With height 4 and gap 2.5
  // the whole is 75.5, and row 1 runs from 6.5 / 75.5 to 10.5 / 75.5.
  const whole = rowWidth(MATRIX_ROWS, height, gap);
  return (
    <LinearGradient id={id} gradientUnits="userSpaceOnUse" x1={0} y1={0} x2={0} y2={whole}>
      {Array.from({ length: MATRIX_ROWS }, (_, row) => row).flatMap((row) =>
        colors.map((color, end) => (
          <Stop key={`${row}:${end}`} offset={(row * (height + gap) + end * height) / whole} stopColor={color} />
        )),
      )}
    </LinearGradient>
  );
}

export function SpectrumWave({ signal }: WaveProps) {
  const { isCompact, height } = signal;
  const colors = useId();
  const [width, gap] = isCompact ? [4, 3] : [6, 4];
  // Leaves a margin but never goes below a least size: height 88 gives 64, while a compact height
  // of 42 gives 34 rather than 30.
  const full = isCompact ? Math.max(34, height - 12) : Math.max(50, height - 24);
  const bars = spectrumBars(signal);
  // Each bar is its own `Rect`, since the gradient spans the box of the shape it fills. In a
  // joined path, short bars would show only the middle colours.
  return (
    <Svg width={rowWidth(bars.length, width, gap)} height={full}>
      <Defs>
        <LinearGradient id={colors} x1={0} y1={0} x2={0} y2={1}>
          <Stop offset={0} stopColor="#f45fbd" />
          <Stop offset={0.52} stopColor="#5f6dff" />
          <Stop offset={1} stopColor="#20c7dc" />
        </LinearGradient>
      </Defs>
      {bars.map((share, index) => (
        <Rect
          key={index}
          x={index * (width + gap)}
          y={round((full * (1 - share)) / 2)}
          width={width}
          height={round(full * share)}
          rx={Math.min(width / 2, 3)}
          fill={`url(#${colors})`}
        />
      ))}
    </Svg>
  );
}

export function DotsWave({ signal }: WaveProps) {
  const glow = useId();
  const [size, gap] = signal.isCompact ? [10, 5] : [14, 7];
  const all = dots(signal);
  const room = size; // space for the glow of the outermost dots
  // The negative margin takes back the room at both sides, so the glow doesn't widen the layout or
  // push neighbours away.
  return (
    <Svg
      width={rowWidth(all.length, size, gap) + 2 * room}
      height={size + 2 * room}
      style={{ marginHorizontal: -room }}
    >
      <Defs>
        <RadialGradient id={glow}>
          <Stop offset={0.4} stopColor="#00a99d" stopOpacity={0.35} />
          <Stop offset={1} stopColor="#00a99d" stopOpacity={0} />
        </RadialGradient>
      </Defs>
      {all.map(({ opacity, scale }, index) => {
        const place = { cx: room + size / 2 + index * (size + gap), cy: room + size / 2, opacity };
        // `scale` is at most 0.68 + 0.72 = 1.4. A dot of size 14 then has radius 9.8 and a glow of
        // 17.64, which still fits into the 21 between its centre and the edge.
        const radius = round((size / 2) * scale);
        return (
          <Fragment key={index}>
            <Circle {...place} r={radius * 1.8} fill={`url(#${glow})`} />
            <Circle {...place} r={radius} fill="#00a99d" />
          </Fragment>
        );
      })}
    </Svg>
  );
}

const BRIGHT_BARS = 4;

export function NeonWave({ signal, isDark }: WaveProps) {
  const { isCompact, height } = signal;
  const [width, gap, side, bottom] = isCompact ? [4, 3, 10, 10] : [6, 4, 14, 24];
  const heights = neonBars(signal);
  const ground = height - bottom;
  // `neonBars` has a least peak of 64, or 44 when compact, which can be more than a low panel
  // holds. At a full-size height of 60 the ground is at 36, so taller bars are cut to 36.
  const bars = standingBars(
    heights.map((one) => Math.min(one, ground)),
    { width, gap, ground },
  ).map((bar) => roundedBox(bar, width / 2));
  const color = isDark ? '#7dd3fc' : '#5eead4';
  return (
    <View style={[styles.panel, isDark ? styles.darkPanel : styles.lightPanel, { height, paddingHorizontal: side }]}>
      <Svg width={rowWidth(heights.length, width, gap)} height={height}>
        <Path d={bars.slice(0, BRIGHT_BARS).join('')} fill={color} fillOpacity={0.95} />
        <Path d={bars.slice(BRIGHT_BARS).join('')} fill={color} fillOpacity={0.72} />
      </Svg>
    </View>
  );
}

const styles = StyleSheet.create({
  standing: { justifyContent: 'flex-end' },
  panel: { borderRadius: 8, borderWidth: 1, alignItems: 'center', overflow: 'hidden' },
  darkPanel: { borderColor: 'rgba(148,163,184,0.16)', backgroundColor: 'rgba(15,23,42,0.36)' },
  lightPanel: { borderColor: 'rgba(15,23,42,0.08)', backgroundColor: '#fff' },
});
