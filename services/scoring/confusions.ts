import { fitOfWay, type HeardSound } from './alignment.ts';
import type { ExpectedWord, Way } from './expected.ts';
import { PHONES, type Model } from './model.ts';

/**
 * Sounds that Chinese speakers confuse. The word counts as said with the wrong sound if its log-likelihood is higher by
 * `distance` than with the right one. Of 1,000 sounds that four voices said right, also in noise, 2 to 12 are wrongly
 * taken for confused.
 */
const confusions: [expected: string, said: string, distance: number][] = [
  ['TH', 'S', 12],
  ['DH', 'Z', 6],
  ['V', 'W', 5],
  ['W', 'V', 18],
  ['L', 'R', 27],
  ['R', 'L', 7],
  ['L', 'N', 22],
  ['N', 'L', 8],
  ['IY', 'IH', 9],
  ['IH', 'IY', 25],
  ['EY', 'EH', 7],
];

/** Sounds that Chinese speakers confuse, too, but that the model can't tell apart within a word. */
const unheard = [
  ['AE', 'EH'],
  ['N', 'NG'],
];

const accent = Map.groupBy([...confusions, ...unheard], ([expected]) => expected);

/** Adds the sounds of a Chinese accent to a way to say a word: "think" may have an s, "very" a w. */
export const withAccent = (way: Way): Way =>
  way.map((choice) => [
    ...new Set(choice.flatMap((phone) => [phone, ...(accent.get(phone) ?? []).map(([, said]) => said!)])),
  ]);

/** Whether one sound of the word was clearly confused with another, as in "sink" for "think". */
export function hasWrongSound(
  model: Model,
  fits: Float32Array,
  { ways }: ExpectedWord,
  sounds: readonly HeardSound[],
): boolean {
  const phones = sounds.map(({ phone }) => PHONES[phone]!);
  const isAllowed = (row: string[]) =>
    ways.some((way) => way.length === row.length && way.every((choice, i) => choice.includes(row[i]!)));
  const fitOf = (row: string[]) =>
    fitOfWay(
      model,
      fits,
      row.map((phone) => [phone]),
      sounds,
    );
  let right: number | undefined;
  return phones.some((phone, i) =>
    confusions.some(([expected, said, distance]) => {
      if (phone !== expected) return false;
      const wrong = phones.with(i, said);
      return !isAllowed(wrong) && fitOf(wrong) - (right ??= fitOf(phones)) > distance;
    }),
  );
}

/**
 * How much better the recording fits a similar word (rival) than the expected word, which may be said with a Chinese
 * accent: the difference of the log-likelihoods.
 */
export function leadOfRivals(
  model: Model,
  fits: Float32Array,
  { ways, rivals }: { ways: readonly Way[]; rivals: readonly Way[] },
  sounds: readonly HeardSound[],
): number {
  const bestOf = (all: readonly Way[]) => Math.max(...all.map((way) => fitOfWay(model, fits, way, sounds)));
  return bestOf(rivals) - bestOf(ways.map(withAccent));
}
