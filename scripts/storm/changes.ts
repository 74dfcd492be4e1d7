/*
 * Lists the changes between two views of the app's data, and judges a view by such a list. For the
 * judgement, changes are grouped by kind and key, and each group goes to the rule for its kind,
 * together with the value now seen. A rule returns a text about the fault, or undefined if the
 * changes can explain the value.
 */
import type { View } from './app.ts';

// Compares the data in the app with the changes that learners have made. Several results can be right if two devices
// changed the same entry.

export type Kind = keyof View;
type Value = string | number | boolean | undefined;

export type Change = {
  kind: Kind;
  key: string;
  before: Value;
  after: Value;
  /** False where the change can get lost, for example on a full disk. */
  mustBeKept: boolean;
};

type Rule = (changes: readonly Change[], value: Value) => string | undefined;

/** The last change replaces all earlier ones. */
const latest: Rule = (changes, value) => {
  // Starts as if the entry didn't exist. A kept change from the only possible value replaces it,
  // so 1 to 2 turns [1] into [2]. If another device sets 3 without knowing of 1, `others` is [1]
  // and both stay possible: [1, 3].
  let possible: Value[] = [undefined];
  let mayBeMissing = true;
  changes.forEach(({ before, after, mustBeKept }, index) => {
    const known = possible.indexOf(before);
    const others = possible.filter((one, place) => one !== undefined && place !== known);
    const earlierValues = changes.slice(0, index).map((change) => change.after);
    // Returning to an earlier value after a deletion leaves both that value and its absence
    // possible.
    const isUndone = earlierValues.includes(after) && earlierValues.includes(undefined);
    if (isUndone) possible.push(after, undefined);
    else if (mustBeKept && !others.length) possible = [after];
    else possible.push(after);
    mayBeMissing = after === undefined || isUndone || (mayBeMissing && !mustBeKept);
  });
  if (value === undefined) return mayBeMissing && possible.includes(value) ? undefined : 'is missing';
  if (possible.includes(value)) return undefined;
  return possible.every((one) => one === undefined) ? 'is back' : `is ${value}, not ${possible.join(' or ')}`;
};

const countOf = (value: Value): number => Number(value ?? 0);

/** The counts of all devices are added up. */
const sum: Rule = (changes, value) => {
  // If two devices count from 0 to 5 and from 0 to 3, `most` is 8. `least` is 8 too if both
  // changes must be kept, but 3 if the first can get lost.
  let [least, most, notDownloaded, restarted] = [0, 0, 0, 0];
  for (const { before, after, mustBeKept } of changes) {
    const [earlier, now] = [countOf(before), countOf(after)];
    if (now > earlier) {
      if (earlier > most) notDownloaded = most;
      most = Math.max(most + now - earlier, now);
      if (mustBeKept) least += now - earlier;
    } else {
      least = 0;
      // Completing a course or opening its lesson again restarts the practice time at 0.
      restarted = Math.max(restarted, earlier - now);
      // Counts that the restarting device hadn't seen survive. With `most` at 8, a fall from 5 to
      // 0 puts 3 into `notDownloaded`; a kept fall from 8 to 0 then leaves `most` at 3.
      if (earlier < most) notDownloaded = Math.max(notDownloaded, most - earlier);
      else if (mustBeKept && earlier === most) [most, notDownloaded] = [now + notDownloaded, 0];
    }
  }
  const count = countOf(value);
  if (count < least - restarted) return count ? `is ${count}, at least ${least} were counted` : 'is missing';
  if (count > most) return most ? `is ${count}, at most ${most} were counted` : 'is back';
  return undefined;
};

/** The highest count of all devices is kept. */
const largest: Rule = (changes, value) => {
  // Kept changes from 0 to 2 and from 0 to 3 allow 3 to 5, as the devices may have counted the
  // same thing or different ones.
  const least = Math.max(0, ...changes.filter(({ mustBeKept }) => mustBeKept).map(({ after }) => countOf(after)));
  const most = changes.reduce((total, { before, after }) => total + countOf(after) - countOf(before), 0);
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

/**
 * A count that grows from 40 to 60 loses nothing, but one that falls does, and so does overwriting
 * a value whose kind follows `latest`.
 */
export const isDestructive = ({ kind, before, after }: Change): boolean =>
  after === undefined || (before !== undefined && RULES[kind] === latest) || countOf(after) < countOf(before);

export const STORAGE_KEY_PARTS: Record<Kind, string> = {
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

export const changesBetween = (before: View, after: View): Change[] =>
  kinds.flatMap((kind) => {
    const [was, is]: Record<string, Value>[] = [before[kind], after[kind]];
    return [...new Set([...Object.keys(was!), ...Object.keys(is!)])].flatMap((key) =>
      was![key] === is![key] ? [] : [{ kind, key, before: was![key], after: is![key], mustBeKept: false }],
    );
  });

export const faultsIn = (
  view: View,
  changes: readonly Change[],
  isChecked: (kind: Kind, key: string) => boolean,
): string[] =>
  kinds.flatMap((kind) => {
    // Each group keeps the order of `changes`, on which `latest` and `sum` depend.
    const done = Map.groupBy(
      changes.filter((change) => change.kind === kind),
      ({ key }) => key,
    );
    const seen: Record<string, Value> = view[kind];
    // Entries without changes are judged too, against an empty list, so a favourite that nobody
    // added is reported as back.
    return [...new Set([...done.keys(), ...Object.keys(seen)])].flatMap((key) => {
      const fault = isChecked(kind, key) && RULES[kind](done.get(key) ?? [], seen[key]);
      return fault ? [`${kind}: "${key}" ${fault}`] : [];
    });
  });
