import { fitOfRow, type HeardSound } from './alignment.ts';
import type { ExpectedWord } from './expected.ts';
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

const rows = confusions.map(([expected, said, distance]) => ({
  expected: PHONES.indexOf(expected),
  said: PHONES.indexOf(said),
  distance,
}));

/** Whether one sound of the word was clearly another one: "sink" for "think". */
export function hasWrongSound(
  model: Model,
  fits: Float32Array,
  { ways }: ExpectedWord,
  sounds: readonly HeardSound[],
): boolean {
  const phones = sounds.map(({ phone }) => phone);
  const isAllowed = (row: number[]) =>
    ways.some((way) => way.length === row.length && way.every((choice, i) => choice.includes(PHONES[row[i]!]!)));
  const fitOf = (row: number[]) => fitOfRow(model, fits, row, sounds[0]!.start, sounds.at(-1)!.end);
  let right: number | undefined;
  return phones.some((phone, i) =>
    rows.some(({ expected, said, distance }) => {
      if (phone !== expected) return false;
      const wrong = phones.with(i, said);
      return !isAllowed(wrong) && fitOf(wrong) - (right ??= fitOf(phones)) > distance;
    }),
  );
}
