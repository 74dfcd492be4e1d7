import { fitOfWay, type HeardSound } from './alignment.ts';
import type { ExpectedWord, Way } from './expected.ts';
import { PHONES, type Model } from './model.ts';

/**
 * What Chinese speakers say in place of another sound, and by how much likelier the word has to be with it than with the
 * right one (ln) before it counts as said. Chosen so that of 1000 such sounds that four voices said right, in noise too,
 * 2 to 12 come so far.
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

/** These too, but the model can't tell a word with the wrong one from the right word. */
const unheard = [
  ['AE', 'EH'],
  ['N', 'NG'],
];

const accent = Map.groupBy([...confusions, ...unheard], ([expected]) => expected);

/** How Chinese speakers may say it: "think" with an s too, and "very" with a w. */
export const withAccent = (way: Way): Way =>
  way.map((choice) => [
    ...new Set(choice.flatMap((phone) => [phone, ...(accent.get(phone) ?? []).map(([, said]) => said!)])),
  ]);

/** Whether one sound of the word was clearly another one: "sink" for "think". */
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

/** By how much the best of the word's rivals is likelier than the word itself, in whatever accent (ln). */
export function leadOfRivals(
  model: Model,
  fits: Float32Array,
  { ways, rivals }: { ways: readonly Way[]; rivals: readonly Way[] },
  sounds: readonly HeardSound[],
): number {
  const bestOf = (all: readonly Way[]) => Math.max(...all.map((way) => fitOfWay(model, fits, way, sounds)));
  return bestOf(rivals) - bestOf(ways.map(withAccent));
}
