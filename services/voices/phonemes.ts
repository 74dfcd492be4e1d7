import { countVowels, soundsOfSyllable } from '../content/phonetics.ts';

export type Accent = 'us' | 'uk';

/** The speech program's phonemes for phonetic symbols. Other symbols stay as they are. */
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
  // The voices don't have the British ɜː, but "er" comes near.
  uk: { ...shared, ɒ: 'ao', ɜː: 'er', ɪə: 'ih ax', eə: 'eh', ʊə: 'uh ax' },
};

/** The phonemes of each syllable. Stressed vowels end in 1, others in 0. */
export function phonemesOf(phonetic: string, accent: Accent): string[][] {
  return phonetic.split(' ').flatMap((word) => {
    const syllables = word.split(/-|(?=[ˈˌ])/).filter(Boolean);
    const isShort = syllables.length === 1 && countVowels(word, accent) === 1;
    return syllables.map((syllable) => phonemesOfSyllable(syllable, accent, isShort || /^[ˈˌ]/.test(syllable)));
  });
}

function phonemesOfSyllable(syllable: string, accent: Accent, isStressed: boolean): string[] {
  const phonemes = soundsOfSyllable(syllable, accent)
    .filter((sound) => !sound.startsWith('?'))
    .flatMap((sound) => (names[accent][sound] ?? sound).split(' '));
  const stressed = isStressed ? phonemes.findIndex((phoneme) => isVowel(phoneme) && phoneme !== 'ax') : -1;
  return phonemes.map((phoneme, i) => (isVowel(phoneme) ? `${phoneme}${i === stressed ? 1 : 0}` : phoneme));
}

const isVowel = (phoneme: string) => /^[aeiou]/.test(phoneme);
