/*
 * Turns lines of mended.txt, each with an old English text, its old Chinese and the present
 * English, into replacements for copies that learners have saved. The present text is looked up
 * among the exercises first, then in the lexicon, and gets its American and British sounds. The
 * same list of exercises also feeds the cards that lessons ask for.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { foldCase } from '../../src/data/collections/merge.ts';
import { wordsToLearn } from './lessons.ts';
import type { Lexicon } from './lexicon.ts';
import { wordsOf, type Pair, type Sources } from './source.ts';

/** A text as learners' favourites and lists of mistakes store it. */
export type BookText = Pair & { us: string; uk: string };

export type MendedLine = { old: string; oldChinese: string[]; now: string; line: number };

/**
 * Blank lines and # lines are dropped after numbering, so `line` stays the place in the file, from
 * 1.
 */
export const readMended = (text = readFileSync(join(import.meta.dirname, 'mended.txt'), 'utf8')): MendedLine[] =>
  text.split('\n').flatMap((text, index) => {
    const [old = '', chinese = '', now = ''] = text.split('|').map((field) => field.trim());
    return old && !old.startsWith('#') ? [{ old, oldChinese: chinese.split(' / '), now, line: index + 1 }] : [];
  });

const exercises = ({ words, sentences }: Pick<Sources, 'words' | 'sentences'>): Pair[] =>
  [
    ...sentences.flatMap(({ groups, steps, core }) => [...groups, ...steps, ...core]),
    ...words.map(({ headword, meanings }) => ({ english: headword, chinese: meanings[0]!.senses.join('；') })),
    ...sentences,
  ].map(({ english, chinese }) => ({ english, chinese }));

/**
 * For the same English the last pair wins: a whole sentence over a headword, and a headword over a
 * part of a sentence.
 */
export const exerciseTexts = (sources: Pick<Sources, 'words' | 'sentences'>): Map<string, Pair> =>
  new Map(exercises(sources).map((pair) => [pair.english, pair]));

/** All that lessons ask for, including the single words of sentences. */
export const taughtCards = (sources: Sources, lexicon: Lexicon): Pair[] => [
  ...exercises(sources),
  ...sources.sentences.flatMap((sentence) => wordsToLearn(sentence, lexicon)),
];

export function translatedText(english: string, taught: Map<string, Pair>, lexicon: Lexicon): Pair | undefined {
  const entry = lexicon.find(english);
  // The lexicon can find an entry under another spelling, so only an exact headword counts.
  const isWord = entry?.headword === english;
  return taught.get(english) ?? (isWord ? { english, chinese: entry.meanings[0]!.senses.join('；') } : undefined);
}

/** A corrected lesson text. Learners' saved copies are found by its old English, as `foldCase` gives it, and its old Chinese. */
export type MendedText = readonly [oldEnglish: string, oldChinese: string, now: BookText];

export function mendedTexts(sources: Sources, lexicon: Lexicon, lines = readMended()): MendedText[] {
  const taught = lines.length ? exerciseTexts(sources) : new Map<string, Pair>();
  // A word without sounds keeps its spelling, matched by position.
  const say = (text: string, accent: 'us' | 'uk') =>
    lexicon
      .pronounce(text, accent)
      .map((sounds, i) => sounds ?? wordsOf(text)[i])
      .join(' ');
  // Old Chinese "甲 / 乙" gives two results with the same new text; a line whose new text isn't
  // found gives none.
  return lines.flatMap(({ old, oldChinese, now }) => {
    const text = translatedText(now, taught, lexicon);
    const mended = text && { ...text, us: say(now, 'us'), uk: say(now, 'uk') };
    return mended ? oldChinese.map((chinese) => [foldCase(old), chinese, mended] as const) : [];
  });
}
