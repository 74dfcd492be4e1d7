// When a learner has studied, day by day: only that tells whether two devices have counted the same minutes or others. The
// services call this too, so it imports nothing.

/** In seconds since midnight in Shanghai. Those of a day stand in their order, apart from each other. */
type Span = readonly [from: number, to: number];
export type SpansByDay = Readonly<Record<string, readonly Span[]>>;

/** Of older days only the totals are known: there the longer time holds. */
const MOST_DAYS = 31;
const MOST_SPANS_OF_A_DAY = 500;
const SECONDS_OF_A_DAY = 86_400;

/** A timer that is a little late leaves no gap. */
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

/**
 * The days nearest to today: a clock that was years ahead, or made-up days, push out none that a learner has studied.
 */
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

/** What comes late, twice or from an old copy changes nothing. Either side may be anything that was stored or sent. */
export function joinSpans(...sides: unknown[]): SpansByDay {
  const days = new Map<string, unknown[]>();
  for (const [day, spans] of sides.flatMap((side) => Object.entries(side ?? {})))
    if (Array.isArray(spans)) days.set(day, [...(days.get(day) ?? []), ...spans]);
  const kept = [...nearestDays([...days.keys()], MOST_DAYS)].sort();
  return Object.fromEntries(kept.map((day) => [day, unite(days.get(day)!)]));
}

/**
 * Adds what a clock has just counted, up to `second` of the day. It stands behind all that is known of the day: a device's
 * time may have been set back.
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
