import type { View } from './app.ts';

// What each learner did, and what must therefore be seen in the end. Where two devices did something to the same thing
// without knowing of each other, more than one end may be right: these are told apart here and nowhere else.

export type Kind = keyof View;
type Value = string | number | boolean | undefined;

/** One thing that changed under a learner's hands: from what they saw before to what they see now. */
export type Deed = {
  kind: Kind;
  key: string;
  before: Value;
  after: Value;
  /** False when the app was killed, or its disk refused, before it was kept. */
  isSure: boolean;
};

type Rule = (deeds: readonly Deed[], value: Value) => string | undefined;

/** An earlier version of the app shows only a thing's id, later ones also what stands behind it. */
const isSame = (one: Value, other: Value): boolean =>
  one === other ||
  [
    [one, other],
    [other, one],
  ].some(([id, all]) => !String(id).includes(' ') && String(all).startsWith(`${id} `));

/** The last deed holds, as far as it knew of the others. */
const latest: Rule = (deeds, value) => {
  let possible: Value[] = [undefined];
  let mayBeMissing = true;
  deeds.forEach(({ before, after, isSure }, index) => {
    // Two devices may have done the same in the same millisecond: whoever undoes it knows only one of the two.
    const known = possible.findIndex((one) => isSame(one, before));
    const others = possible.filter((one, place) => one !== undefined && place !== known);
    // Who undoes something brings back what was there, unless somebody else has removed that.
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

/** What all devices counted, added up. */
const sum: Rule = (deeds, value) => {
  let [least, most, unheard, restarted] = [0, 0, 0, 0];
  for (const { before, after, isSure } of deeds) {
    const [earlier, now] = [countOf(before), countOf(after)];
    if (now > earlier) {
      // A device that hasn't heard of a removal counts on from before it, without what others have counted since.
      if (earlier > most) unheard = most;
      most = Math.max(most + now - earlier, now);
      if (isSure) least += now - earlier;
    } else {
      least = 0;
      // A lesson that is opened anew counts from 0. Beside another device's seconds that reads as some taken away.
      restarted = Math.max(restarted, earlier - now);
      // This device removes only what it knows: what others had counted by then stays.
      if (earlier < most) unheard = Math.max(unheard, most - earlier);
      else if (isSure && earlier === most) [most, unheard] = [now + unheard, 0];
    }
  }
  const count = countOf(value);
  if (count < least - restarted) return count ? `is ${count}, at least ${least} were counted` : 'is missing';
  if (count > most) return most ? `is ${count}, at most ${most} were counted` : 'is back';
  return undefined;
};

/** The larger of what the devices counted. */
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

/** Whether the deed removed or replaced something. A device that has lost its memory may bring that back. */
export const isReplacement = ({ kind, before, after }: Deed): boolean =>
  after === undefined || (before !== undefined && RULES[kind] === latest) || countOf(after) < countOf(before);

/** Part of the keys under which a device keeps things of each kind. */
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

/** What the learner has changed between two looks. */
export const changesBetween = (before: View, after: View): Deed[] =>
  kinds.flatMap((kind) => {
    const [was, is]: Record<string, Value>[] = [before[kind], after[kind]];
    return [...new Set([...Object.keys(was!), ...Object.keys(is!)])].flatMap((key) =>
      was![key] === is![key] ? [] : [{ kind, key, before: was![key], after: is![key], isSure: false }],
    );
  });

/** What is wrong with what a learner sees. `isDue` says which things are still to be seen. */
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
