import type { View } from './app.ts';

// Compares what the app shows in the end with what learners have done. Where two devices changed the same entry before
// they synchronised, several results may be right: only this file decides which.

export type Kind = keyof View;
type Value = string | number | boolean | undefined;

/** A change that a learner has made: the value before and after it. */
export type Deed = {
  kind: Kind;
  key: string;
  before: Value;
  after: Value;
  /** Whether the change was certainly saved. It's false if the app was killed or its disk was full. */
  isSure: boolean;
};

type Rule = (deeds: readonly Deed[], value: Value) => string | undefined;

/** Whether two values mean the same entry: older versions of the app give only its id, newer versions add details. */
const isSame = (one: Value, other: Value): boolean =>
  one === other ||
  [
    [one, other],
    [other, one],
  ].some(([id, all]) => !String(id).includes(' ') && String(all).startsWith(`${id} `));

/** The rule for values where the last change replaces all earlier changes. */
const latest: Rule = (deeds, value) => {
  let possible: Value[] = [undefined];
  let mayBeMissing = true;
  deeds.forEach(({ before, after, isSure }, index) => {
    // Replaces only one of two equal values: the other one is from another device, which made the same change in the
    // same millisecond.
    const known = possible.findIndex((one) => isSame(one, before));
    const others = possible.filter((one, place) => one !== undefined && place !== known);
    // Undoing a change restores the earlier value, or nothing if another device has removed the earlier value.
    const past = deeds.slice(0, index).map((deed) => deed.after);
    const isUndone = past.includes(after) && past.includes(undefined);
    possible = isSure && !others.length && !isUndone ? [after] : [...possible, after, isUndone ? undefined : after];
    mayBeMissing = after === undefined || isUndone || (mayBeMissing && !isSure);
  });
  if (value === undefined) return mayBeMissing && possible.includes(value) ? undefined : 'is missing';
  if (possible.some((one) => isSame(one, value))) return undefined;
  return possible.every((one) => one === undefined) ? 'is back' : `is ${value}, not ${possible.join(' or ')}`;
};

const countOf = (value: Value): number => Number(value ?? 0);

/** The rule for counts that are added up over all devices. */
const sum: Rule = (deeds, value) => {
  let [least, most, unheard, restarted] = [0, 0, 0, 0];
  for (const { before, after, isSure } of deeds) {
    const [earlier, now] = [countOf(before), countOf(after)];
    if (now > earlier) {
      // This device doesn't know yet that another device has removed the count, nor what was counted since (`unheard`).
      if (earlier > most) unheard = most;
      most = Math.max(most + now - earlier, now);
      if (isSure) least += now - earlier;
    } else {
      least = 0;
      // A lesson that is opened again counts its practice time from 0, so the total may be lower by as much.
      restarted = Math.max(restarted, earlier - now);
      // A removal on this device doesn't remove what other devices have counted and this device hasn't downloaded yet.
      if (earlier < most) unheard = Math.max(unheard, most - earlier);
      else if (isSure && earlier === most) [most, unheard] = [now + unheard, 0];
    }
  }
  const count = countOf(value);
  if (count < least - restarted) return count ? `is ${count}, at least ${least} were counted` : 'is missing';
  if (count > most) return most ? `is ${count}, at most ${most} were counted` : 'is back';
  return undefined;
};

/** The rule for counts where the highest number from any device is kept. */
const largest: Rule = (deeds, value) => {
  const least = Math.max(0, ...deeds.filter(({ isSure }) => isSure).map(({ after }) => countOf(after)));
  const most = deeds.reduce((total, { before, after }) => total + countOf(after) - countOf(before), 0);
  const count = countOf(value);
  if (count < least) return `is ${count}, a device had counted ${least}`;
  return count > most ? `is ${count}, at most ${most} were counted` : undefined;
};

const RULES: Record<Kind, Rule> = {
  mistakes: latest,
  reviews: latest,
  favourites: latest,
  books: latest,
  mastered: latest,
  answers: latest,
  completions: sum,
  practice: sum,
  opened: latest,
  settings: latest,
  sessions: largest,
  days: largest,
};

/** Whether the change removed or replaced something, which a device with older data may bring back. */
export const isReplacement = ({ kind, before, after }: Deed): boolean =>
  after === undefined || (before !== undefined && RULES[kind] === latest) || countOf(after) < countOf(before);

/** For each kind of data, a text that is part of every key under which devices store it. */
export const KEPT_UNDER: Record<Kind, string> = {
  mistakes: '@mistake_books',
  reviews: '@review_books',
  favourites: '@favorite_books',
  books: '@favorite_books',
  mastered: '@mastered_elements',
  answers: '@course_progress',
  completions: '@course_progress',
  practice: '@course_progress',
  opened: 'learn_settings',
  settings: 'learn_settings',
  sessions: '@course_progress',
  days: 'time_',
};

const kinds = Object.keys(RULES) as Kind[];

/** The changes between two views of the data. */
export const changesBetween = (before: View, after: View): Deed[] =>
  kinds.flatMap((kind) => {
    const [was, is]: Record<string, Value>[] = [before[kind], after[kind]];
    return [...new Set([...Object.keys(was!), ...Object.keys(is!)])].flatMap((key) =>
      was![key] === is![key] ? [] : [{ kind, key, before: was![key], after: is![key], isSure: false }],
    );
  });

/** Lists what is wrong in a learner's data. `isDue` tells which entries to check. */
export const faultsIn = (view: View, deeds: readonly Deed[], isDue: (kind: Kind, key: string) => boolean): string[] =>
  kinds.flatMap((kind) => {
    const done = Map.groupBy(
      deeds.filter((deed) => deed.kind === kind),
      ({ key }) => key,
    );
    const seen: Record<string, Value> = view[kind];
    return [...new Set([...done.keys(), ...Object.keys(seen)])].flatMap((key) => {
      const fault = isDue(kind, key) && RULES[kind](done.get(key) ?? [], seen[key]);
      return fault ? [`${kind}: "${key}" ${fault}`] : [];
    });
  });
