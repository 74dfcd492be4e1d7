import { fitOfPronunciation, type HeardSound } from './alignment.ts';
import type { ExpectedWord, Pronunciation } from './expected.ts';
import { PHONEMES, type Model } from './model.ts';

/** Sounds that Chinese speakers confuse, and how much likelier the wrong one must be to count. */
const confusions: [expected: string, said: string, leastLead: number][] = [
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

/** Speakers confuse these sounds, too, but they never count as wrong: the acoustic model can't tell them apart. */
const unheard = [
  ['AE', 'EH'],
  ['N', 'NG'],
];

const accent = Map.groupBy([...confusions, ...unheard], ([expected]) => expected);

/** Also allows the sounds of a Chinese accent, such as an s in "think". */
export const withAccent = (pronunciation: Pronunciation): Pronunciation =>
  pronunciation.map((choice) => [
    ...new Set(choice.flatMap((phoneme) => [phoneme, ...(accent.get(phoneme) ?? []).map(([, said]) => said!)])),
  ]);

export function hasWrongSound(
  model: Model,
  fits: Float32Array,
  { pronunciations }: ExpectedWord,
  sounds: readonly HeardSound[],
): boolean {
  const phonemes = sounds.map(({ phoneme }) => PHONEMES[phoneme]!);
  const isAllowed = (row: string[]) =>
    pronunciations.some(
      (pronunciation) =>
        pronunciation.length === row.length && pronunciation.every((choice, i) => choice.includes(row[i]!)),
    );
  const fitOf = (row: string[]) =>
    fitOfPronunciation(
      model,
      fits,
      row.map((phoneme) => [phoneme]),
      sounds,
    );
  let right: number | undefined;
  return phonemes.some((phoneme, i) =>
    confusions.some(([expected, said, leastLead]) => {
      if (phoneme !== expected) return false;
      const wrong = phonemes.with(i, said);
      return !isAllowed(wrong) && fitOf(wrong) - (right ??= fitOf(phonemes)) > leastLead;
    }),
  );
}

/** How much likelier it is that the learner said a similar word than the expected one. */
export function leadOfSimilarWords(
  model: Model,
  fits: Float32Array,
  { pronunciations }: ExpectedWord,
  similarWords: readonly Pronunciation[],
  sounds: readonly HeardSound[],
): number {
  const bestOf = (all: readonly Pronunciation[]) =>
    Math.max(...all.map((pronunciation) => fitOfPronunciation(model, fits, pronunciation, sounds)));
  return bestOf(similarWords) - bestOf(pronunciations.map(withAccent));
}
