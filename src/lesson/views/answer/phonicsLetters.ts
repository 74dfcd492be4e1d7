/*
 * Gives each letter of a word a palette colour. The word's sounds, with the letter places they
 * cover, come from its y_phonics; a table maps each sound to a letter type, the type to a role,
 * and the role to a colour. Whatever fails to match along this path ends as OTHER, so the result
 * keeps one entry per letter.
 */
import { asList, asRecord, type JsonRecord, toText } from '@/app/values/values';
import { parsedList } from '@/dictionary/documentFields';
import { normalizePhonicsPositions } from '@/dictionary/phonicsTable';

// Colours the letters of a word by their sounds: vowels, consonants and combinations of them.

const ROLES = ['VOWEL', 'CONSONANT', 'VOWEL_COMBO', 'CONSONANT_COMBO', 'VOWEL_CONSONANT_COMBO', 'OTHER'] as const;

export type PhonicsPalette = Readonly<Record<(typeof ROLES)[number], string>>;

type PaletteSource = { error: string; info: string; primary: string; onSurfaceVariant: string };

export const phonicsPaletteOf = ({ error, info, primary, onSurfaceVariant }: PaletteSource): PhonicsPalette => ({
  VOWEL: error,
  VOWEL_COMBO: error,
  CONSONANT: info,
  CONSONANT_COMBO: info,
  VOWEL_CONSONANT_COMBO: primary,
  OTHER: onSurfaceVariant,
});

const ROLE_BY_LETTER_TYPE = new Map<unknown, keyof PhonicsPalette>([
  [100, 'VOWEL'],
  [200, 'CONSONANT'],
  ...[101, 103, 104, 105].map((type) => [type, 'VOWEL_COMBO'] as const),
  ...[201, 202, 203, 206].map((type) => [type, 'CONSONANT_COMBO'] as const),
  ...[102, 204, 501].map((type) => [type, 'VOWEL_CONSONANT_COMBO'] as const),
]);

function getColorByLetterType(letterType: unknown, soundLength: number, palette: PhonicsPalette): string {
  // Types 103 and 104 include triphthongs such as "aʊə", which get another colour than other vowels.
  const isTriphthong = (letterType === 103 || letterType === 104) && soundLength >= 3;
  // With type 103, "ɜː" has length 2 and stays a VOWEL_COMBO, while "aʊə" has length 3 and changes
  // role. A type that the map lacks becomes OTHER.
  return palette[isTriphthong ? 'VOWEL_CONSONANT_COMBO' : (ROLE_BY_LETTER_TYPE.get(letterType) ?? 'OTHER')];
}

/** A colour for each letter, or null for a word whose sounds the dictionary doesn't know. */
export function phonicsColors(
  word: string,
  wordInfo: JsonRecord,
  table: unknown,
  palette: PhonicsPalette,
): string[] | null {
  const sounds = parsedList(wordInfo.y_phonics).map((entry) => {
    const { sound, position } = asRecord(entry);
    return { sound: toText(sound), positions: normalizePhonicsPositions(position) };
  });
  if (!sounds.length) return null;
  // A Map finds nothing for a sound called "constructor", where a plain object would return an
  // inherited member.
  const letterTypes = new Map<unknown, unknown>();
  for (const { phonetic, letter_type } of asList(table).map(asRecord)) {
    // Later rows for the same phonetic are ignored.
    if (!letterTypes.has(phonetic)) letterTypes.set(phonetic, letter_type);
  }
  return Array.from(word, (_letter, place) => {
    // Where two sounds claim a place, the one listed first takes it.
    const sound = sounds.find(({ positions }) => positions.includes(place))?.sound ?? '';
    return getColorByLetterType(letterTypes.get(sound), sound.length, palette);
  });
}
