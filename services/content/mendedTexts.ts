import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Lexicon } from './lexicon.ts';
import { wordsOf, type Pair, type Sources } from './source.ts';

/** A text as learners' favourites and lists of mistakes store it. */
export type BookText = Pair & { us: string; uk: string };

export type MendedLine = { old: string; now: string; line: number };

export const readMended = (): MendedLine[] =>
  readFileSync(join(import.meta.dirname, 'mended.txt'), 'utf8')
    .split('\n')
    .flatMap((text, index) => {
      const [old = '', now = ''] = text.split('|').map((field) => field.trim());
      return old && !old.startsWith('#') ? [{ old, now, line: index + 1 }] : [];
    });

export const exerciseTexts = ({ words, sentences }: Pick<Sources, 'words' | 'sentences'>): Map<string, Pair> =>
  new Map(
    [
      ...sentences.flatMap(({ groups, steps, core }) => [...groups, ...steps, ...core]),
      ...words.map(({ headword, meanings }) => ({ english: headword, chinese: meanings[0]!.senses.join('；') })),
      ...sentences,
    ].map(({ english, chinese }) => [english, { english, chinese }]),
  );

export function translatedText(english: string, taught: Map<string, Pair>, lexicon: Lexicon): Pair | undefined {
  const entry = lexicon.find(english);
  const isWord = entry?.headword === english;
  return taught.get(english) ?? (isWord ? { english, chinese: entry.meanings[0]!.senses.join('；') } : undefined);
}

/** Corrected lesson texts, each with its old text in lower case, by which learners' saved copies are found. */
export function mendedTexts(sources: Sources, lexicon: Lexicon): [old: string, now: BookText][] {
  const lines = readMended();
  const taught = lines.length ? exerciseTexts(sources) : new Map<string, Pair>();
  const say = (text: string, accent: 'us' | 'uk') =>
    lexicon
      .pronounce(text, accent)
      .map((sounds, i) => sounds ?? wordsOf(text)[i])
      .join(' ');
  return lines.flatMap(({ old, now }) => {
    const text = translatedText(now, taught, lexicon);
    return text ? [[old.toLowerCase(), { ...text, us: say(now, 'us'), uk: say(now, 'uk') }]] : [];
  });
}
