import { countVowels, soundsOfSyllable } from '../content/phonetics.ts';

export type Accent = 'us' | 'uk';

/** The speech program's names for the dictionary's sounds. Consonants that aren't listed have the same name in both. */
const shared: Record<string, string> = {
  iː: 'iy',
  i: 'iy',
  ɪ: 'ih',
  e: 'eh',
  æ: 'ae',
  ʌ: 'ah',
  ə: 'ax',
  ɑː: 'aa',
  ɔː: 'ao',
  ʊ: 'uh',
  uː: 'uw',
  u: 'uw',
  eɪ: 'ey',
  aɪ: 'ay',
  ɔɪ: 'oy',
  aʊ: 'aw',
  oʊ: 'ow',
  əʊ: 'ow',
  θ: 'th',
  ð: 'dh',
  ʃ: 'sh',
  ʒ: 'zh',
  h: 'hh',
  tʃ: 'ch',
  dʒ: 'jh',
  ŋ: 'ng',
  j: 'y',
};
const names: Record<Accent, Record<string, string>> = {
  us: { ...shared, ɜːr: 'er', ər: 'er', ɪr: 'ih r', er: 'eh r', ʊr: 'uh r', ɑːr: 'aa r', ɔːr: 'ao r' },
  // The voices have no vowel like the British ɜː. "er" comes nearest: with "ah", "bird" would be "bud".
  uk: { ...shared, ɒ: 'ao', ɜː: 'er', ɪə: 'ih ax', eə: 'eh', ʊə: 'uh ax' },
};

/** The phones of each syllable. A vowel ends in 1 if it's stressed, else in 0. Words of one syllable are stressed. */
export function phonesOf(phonetic: string, accent: Accent): string[][] {
  return phonetic.split(' ').flatMap((word) => {
    const syllables = word.split(/-|(?=[ˈˌ])/).filter(Boolean);
    const isShort = syllables.length === 1 && countVowels(word, accent) === 1;
    return syllables.map((syllable) => phonesOfSyllable(syllable, accent, isShort || /^[ˈˌ]/.test(syllable)));
  });
}

function phonesOfSyllable(syllable: string, accent: Accent, isStressed: boolean): string[] {
  const phones = soundsOfSyllable(syllable, accent)
    .filter((sound) => !sound.startsWith('?'))
    .flatMap((sound) => (names[accent][sound] ?? sound).split(' '));
  const stressed = isStressed ? phones.findIndex((phone) => isVowel(phone) && phone !== 'ax') : -1;
  return phones.map((phone, i) => (isVowel(phone) ? `${phone}${i === stressed ? 1 : 0}` : phone));
}

const isVowel = (phone: string) => /^[aeiou]/.test(phone);
