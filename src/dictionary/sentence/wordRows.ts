/*
 * Prepares the data for the sentence view: the list of words to draw and the font sizes to draw
 * them in. Both functions are pure and have fallbacks, so a lesson without word data or sizes
 * still gives rows and a full set of sizes.
 */
import { toText } from '@/app/values/values';
import {
  DEFAULT_WORD_FONT_LEVEL,
  DESKTOP_MIN_WIDTH,
  FONT_SIZE_BY_LEVEL,
  SMALL_PHONE_MAX_WIDTH,
  resolveLinkedExplanationTitleSize,
  resolveLinkedPhoneticFontSize,
  resolveLinkedPosFontSize,
} from '@/text/fontLevels';
import { resolveSentenceViewWordStyle } from '@/text/colors';
import { normalizeLearnSentenceDisplayText } from '@/text/tokens';
import type { TappedWord } from '../popup/popupWord';

export type SentenceWord = { text?: string; phonetic?: string; chinese?: string; pos?: string; posColorKey?: string };

export type WordRow = Required<Omit<TappedWord, 'chinese'>> & { color: string };

/** Phonetic and meaning are empty if the lesson doesn't describe the words. */
export function wordRowsOf(sentence: string, words: unknown): WordRow[] {
  // Entries may be null or lack text; those are dropped. The index counts them too, so for "I", ""
  // and "run" the colors are chosen with 0 and 2.
  const rows = (Array.isArray(words) ? (words as readonly SentenceWord[]) : []).flatMap((entry, index) => {
    const [word, posName] = [toText(entry?.text), toText(entry?.pos)];
    // The color key takes precedence over the part of speech shown to the learner.
    const posAbbr = entry?.posColorKey || posName;
    const { color } = resolveSentenceViewWordStyle(posAbbr, index);
    return word
      ? [{ word, phonetic: entry.phonetic || '', posAbbr, posName, translation: entry.chinese || '', color }]
      : [];
  });
  // The sentence itself is split only if no entry had a word; the two sources aren't mixed.
  if (rows.length) return rows;
  return normalizeLearnSentenceDisplayText(sentence)
    .split(/\s+/)
    .filter(Boolean)
    .map((word, index) => {
      const { color } = resolveSentenceViewWordStyle('', index);
      return { word, phonetic: '', posAbbr: '', posName: '', translation: '', color };
    });
}

export type SentenceSizes = {
  englishFontSize?: number;
  adaptiveEnglishFontSize?: number;
  adaptiveTranslationTitleFontSize?: number;
  adaptivePosFontSize?: number;
  adaptivePhoneticFontSize?: number;
};

/** Windows between a phone's and a desktop's width have font sizes of their own. */
export function sentenceSizesFor(width: number, sizes: SentenceSizes) {
  const isBetween = width > SMALL_PHONE_MAX_WIDTH && width < DESKTOP_MIN_WIDTH;
  // An adaptive size counts only strictly between the two widths and if it is finite; otherwise
  // undefined lets `??` go on to the next choice.
  const own = (size: number | undefined) => (isBetween && Number.isFinite(size) ? size : undefined);
  const given = own(sizes.adaptiveEnglishFontSize) ?? sizes.englishFontSize;
  // The other three sizes are derived from this one unless they have an adaptive size, so it must
  // be a finite number.
  const word = given !== undefined && Number.isFinite(given) ? given : FONT_SIZE_BY_LEVEL[DEFAULT_WORD_FONT_LEVEL];
  return {
    word,
    meaning: own(sizes.adaptiveTranslationTitleFontSize) ?? resolveLinkedExplanationTitleSize(word),
    pos: own(sizes.adaptivePosFontSize) ?? resolveLinkedPosFontSize(word),
    phonetic: own(sizes.adaptivePhoneticFontSize) ?? resolveLinkedPhoneticFontSize(word),
  };
}
