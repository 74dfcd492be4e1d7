// The times of day at which a learner has studied, to find out whether two devices have counted the same minutes. The
// services use this file too, but can't resolve the paths of the app's imports: so it has none.

/** A time of study, from second to second since midnight in Shanghai. A day's spans are sorted and don't overlap. */
type Span = readonly [from: number, to: number];
export type SpansByDay = Readonly<Record<string, readonly Span[]>>;

/** Spans of study time are kept for this many days. Of older days only the total is kept. */
const MOST_DAYS = 31;
const MOST_SPANS_OF_A_DAY = 500;
const SECONDS_OF_A_DAY = 86_400;

/** A smaller gap between two spans doesn't count as a pause, but as a timer that was late. */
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

/** Keeps the `most` days nearest to today: later ones may be wrong, from a clock that was years ahead. */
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

/** Merges study times from several sources, such as two devices. Minutes that several of them have count only once. */
export function joinSpans(...sides: unknown[]): SpansByDay {
  const days = new Map<string, unknown[]>();
  for (const [day, spans] of sides.flatMap((side) => Object.entries(side ?? {})))
    if (Array.isArray(spans)) days.set(day, [...(days.get(day) ?? []), ...spans]);
  const kept = [...nearestDays([...days.keys()], MOST_DAYS)].sort();
  return Object.fromEntries(kept.map((day) => [day, unite(days.get(day)!)]));
}

/**
 * Adds seconds that were just studied, ending at `second` of the day. They always follow the day's last span: if the
 * device's clock was set back, they would otherwise overlap with it and not count.
 */
export function lengthen(spans: SpansByDay, day: string, second: number, seconds: number): SpansByDay {
  const known = spans[day] ?? [];
  const end = known.at(-1)?.[1] ?? 0;
  const from = second - seconds - end > LONGEST_DELAY_SECONDS ? second - seconds : end;
  return { ...spans, [day]: unite([...known, [from, from + seconds]]) };
}

export const secondsIn = (spans: SpansByDay): Record<string, number> =>
  Object.fromEntries(
    Object.entries(spans).map(([day, all]) => [day, all.reduce((sum, [from, to]) => sum + to - from, 0)]),
  );
