import { taughtLexicon, type Lexicon } from '../content/lexicon.ts';
import { wordsOf } from '../content/source.ts';
import { textWish, voices, type VoiceName, type Wish } from './speech.ts';
import { synthesise } from './synthesis.ts';

const LONGEST_TEXT = 400;

/** Words that the dictionary lacks are pronounced by their spelling. */
export function sayText(text: string, voice: VoiceName, lexicon: Lexicon): Wish | undefined {
  const { accent } = voices[voice];
  const words = text.split(/\s+/).filter((word) => wordsOf(word).length);
  if (!words.length || text.length > LONGEST_TEXT) return undefined;
  // Pronounces the whole text at once, since "the" sounds different before a vowel.
  const phonetics = lexicon.pronounce(text, accent);
  return textWish(
    voice,
    words.map((word, i) => ({ text: word, phonetic: phonetics[i] })),
  );
}

/** Only for tests and scripts, since it would block other requests. */
export async function speak(text: string, voice: VoiceName, lexicon = taughtLexicon()): Promise<Int16Array> {
  const wish = sayText(text, voice, lexicon);
  if (!wish) throw new Error(`Nothing to say: "${text}"`);
  const { samples } = await synthesise(wish);
  return Int16Array.from(samples, (sample) => Math.round(sample * 0x7fff));
}
