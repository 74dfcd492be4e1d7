import { asRecord, toText } from '@/app/values/values';
import { parsedList } from '@/dictionary/documentFields';
import { normalizePhonicsPositions } from '@/dictionary/phonicsTable';

/** Adjacent letters of a word that make one sound, or are silent. */
export type PhonicsPart = { text: string; sound: string; startIndex: number };

/** Groups positions that follow each other: [0, 1, 3] becomes [[0, 1], [3]]. */
function splitContiguousPositions(positions: readonly number[]): number[][] {
  const runs: number[][] = [];
  for (const position of positions) {
    const run = runs.at(-1);
    if (run?.at(-1) === position - 1) run.push(position);
    else runs.push([position]);
  }
  return runs;
}

/** If the letters of one sound are apart, like "a" and "e" in "make", only the first part gets the sound. */
export function getPhonicsParts(word: string, entries: unknown): PhonicsPart[] {
  const parts = parsedList(entries).flatMap((entry) => {
    const { sound, position } = asRecord(entry);
    const places = normalizePhonicsPositions(position)
      .map(Number)
      .filter((place) => Number.isInteger(place) && place >= 0 && place < word.length)
      .sort((one, other) => one - other);
    return splitContiguousPositions(places).map((run, index) => ({
      text: run.map((place) => word[place]).join(''),
      sound: index === 0 ? toText(sound) : '',
      startIndex: run[0]!,
    }));
  });
  return parts.sort((one, other) => one.startIndex - other.startIndex);
}
