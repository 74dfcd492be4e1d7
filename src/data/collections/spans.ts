// The times of day at which a learner has studied. They show whether two devices have counted the same minutes.
//
// The services use this file, too. It must import nothing, as they can't resolve the app's paths.

/** In seconds since midnight in Shanghai. */
type Span = readonly [from: number, to: number];
export type SpansByDay = Readonly<Record<string, readonly Span[]>>;

/** Of older days, only the total study time is kept. */
const MOST_DAYS = 31;
const MOST_SPANS_OF_A_DAY = 500;
const SECONDS_OF_A_DAY = 86_400;

/** A shorter gap between two spans is no pause: the timer was late. */
const LONGEST_DELAY_SECONDS = 5;

const within = (second: unknown): number => Math.min(SECONDS_OF_A_DAY, Math.max(0, Math.round(Number(second)) || 0));

function unite(spans: readonly unknown[]): Span[] {
  const sorted = spans
    .map((span): Span => (Array.isArray(span) ? [within(span[0]), within(span[1])] : [0, 0]))
    .sort(([one], [other]) => one - other);
  const united: [number, number][] = [];
  for (const [from, to] of sorted) {
    const last = united.at(-1);
    if (last && from <= last[1]) last[1] = Math.max(last[1], to);
    else if (from < to) united.push([from, to]);
  }
  return united.slice(-MOST_SPANS_OF_A_DAY);
}

/** Keeps the days nearest to today, since a wrong clock can add days years ahead. */
export function nearestDays(days: readonly string[], most: number): readonly string[] {
  if (days.length <= most) return days;
  const now = Date.now();
  const distance = (day: string) => Math.abs(Date.parse(day) - now) || Infinity; // "x" is no day
  return days
    .map((day) => [distance(day), day] as const)
    .sort(([one], [other]) => one - other)
    .slice(0, most)
    .map(([, day]) => day);
}

/** Minutes that two devices have counted at the same time count only once. */
export function joinSpans(...sides: unknown[]): SpansByDay {
  const days = new Map<string, unknown[]>();
  for (const [day, spans] of sides.flatMap((side) => Object.entries(side ?? {})))
    if (Array.isArray(spans)) days.set(day, [...(days.get(day) ?? []), ...spans]);
  const kept = [...nearestDays([...days.keys()], MOST_DAYS)].sort();
  return Object.fromEntries(kept.map((day) => [day, unite(days.get(day)!)]));
}

export function lengthen(spans: SpansByDay, day: string, endSecond: number, seconds: number): SpansByDay {
  const known = spans[day] ?? [];
  const lastEnd = known.at(-1)?.[1] ?? 0;
  const start = endSecond - seconds;
  // After the clock was set back, the new span still begins at the last one's end: overlapping seconds count only once.
  const from = start - lastEnd > LONGEST_DELAY_SECONDS ? start : lastEnd;
  return { ...spans, [day]: unite([...known, [from, from + seconds]]) };
}

export const secondsIn = (spans: SpansByDay): Record<string, number> =>
  Object.fromEntries(
    Object.entries(spans).map(([day, all]) => [day, all.reduce((sum, [from, to]) => sum + to - from, 0)]),
  );
