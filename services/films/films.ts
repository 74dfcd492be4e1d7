/*
 * Turns the address of a handbook film into a wish for the sound to film. The folder decides the
 * accent and the list to search, and the file name finds the entry. Its phonetic sign is then
 * rewritten for the dictionary and converted to phonemes.
 */
import {
  AMERICAN_PRONUNCIATIONS,
  BRITISH_PRONUNCIATIONS,
  PHONICS_GROUPS,
} from '../../src/knowledge/handbook/handbookEntries.ts';
import type { Accent } from '../voices/phonemes.ts';
import { phonemesOfKey } from '../voices/soundKeys.ts';
import { soundWish, type Wish } from '../voices/speech.ts';

type Entry = { name: string; phonetic: string };

/**
 * The keys have to equal the part of an address before its last slash.
 */
const folders: Record<string, { accent: Accent; entries: readonly Entry[] }> = {
  'app_media/phonics2024': { accent: 'uk', entries: PHONICS_GROUPS.flatMap(({ entries }) => entries) },
  'words_app_data/uk_phonetic_bbc_mp4': { accent: 'uk', entries: BRITISH_PRONUNCIATIONS },
  'words_app_data/us_phonetic_mp4': { accent: 'us', entries: AMERICAN_PRONUNCIATIONS },
};

/** Maps phonetic signs of the app's pronunciation handbook to those of the dictionary. */
const dictionarySigns: Record<string, string> = {
  fl: 'fəl',
  ɑ: 'ɑː',
  i: 'iː',
  ɛ: 'e',
  ɝ: 'ɜːr',
  ɔ: 'ɔː',
  u: 'uː',
  ɚ: 'ər',
  ɛr: 'er',
  ju: 'juː',
  ɑr: 'ɑːr',
};

export function findFilm(path: string): Wish | undefined {
  const cut = path.lastIndexOf('/');
  const folder = path.slice(0, cut);
  // `Object.hasOwn` keeps inherited names such as "constructor" from counting as folders. An
  // unknown folder has no entries, so the search ends in undefined.
  const { accent, entries } = (Object.hasOwn(folders, folder) && folders[folder]) || { accent: 'us', entries: [] };
  const entry = entries.find(({ name }) => name === path.slice(cut + 1));
  if (!entry) return undefined;
  // The phonetic letter ɡ and the ordinary g look alike, but are different characters.
  const phonetic = entry.phonetic.replace('(r)', '').replaceAll('ɡ', 'g');
  // The app's pronunciation handbook writes "fl" for two consonants (fly), but also for the syllable "ful" (beautiful).
  const isTwoConsonants = phonetic === 'fl' && !entry.name.includes('ful');
  // "ɛ" becomes "e", while a sign without a mapping stays as it is.
  const key = (!isTwoConsonants && dictionarySigns[phonetic]) || phonetic;
  return { kind: 'film', sound: soundWish(accent === 'us' ? 'aria' : 'ryan', phonemesOfKey(key, accent)) };
}
