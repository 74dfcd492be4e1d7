import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { possibleBases } from './forms.ts';
import type { Lexicon } from './lexicon.ts';

type Kind = 'prefix' | 'stem' | 'suffix';
type Part = { kind: Kind; text: string; meaning: string };

/** `detail` contains the letters, `explain` their meaning. */
export type ShownParts = Partial<Record<Kind, { detail: string; explain: string; origin: string }>>;

const suffixesAfterVerbs = new Set('-er -or -ee -ant -ent -ment -ion -ation -ance -ence -able -ing -ed'.split(' '));

export type WordParts = {
  partsOf(headword: string): ShownParts;
  problems(): { line: number; message: string }[];
};

export function openWordParts(find: Lexicon['find']): WordParts {
  const parts = new Map<string, (Part & { line: number })[]>();
  const namedBases = new Map<string, string>();
  const lines = readFileSync(join(import.meta.dirname, 'word-parts.txt'), 'utf8').split('\n');
  for (const [index, line] of lines.entries()) {
    if (!line || line.startsWith('#')) continue;
    const [text = '', meaning = '', words = ''] = line.split('|').map((field) => field.trim());
    const kind = text.endsWith('-') ? 'prefix' : text.startsWith('-') ? 'suffix' : 'stem';
    for (const [word = '', base] of words.split(/\s+/).map((word) => word.split('='))) {
      parts.set(word, [...(parts.get(word) ?? []), { kind, text, meaning, line: index + 1 }]);
      if (base) namedBases.set(word, base);
    }
  }

  /** The word from which another is derived: renewable → renew. */
  function baseOf(word: string, prefix = '', suffix = ''): string | undefined {
    const named = namedBases.get(word);
    if (named) return named;
    const end = suffix.slice(1);
    const start = prefix.slice(0, -1);
    const rest = word.slice(start.length, end && word.endsWith(end) ? -end.length : undefined);
    if (!rest) return undefined; // a prefix and a suffix alone: bio-logy
    const whole = end ? [word.slice(0, -end.length)] : [];
    return [rest, `${rest}e`, ...possibleBases(`${rest}er`), ...whole, ...whole.map((text) => `${text}e`)].find(
      (base) => base.length > 2 && base !== word && find(base)?.headword === base,
    );
  }

  function partsOf(word: string): ShownParts {
    const shown: ShownParts = {};
    for (const { kind, text, meaning } of parts.get(word) ?? [])
      shown[kind] ??= { detail: text, explain: meaning, origin: '' };
    if (shown.stem || !parts.has(word)) return shown;
    const base = baseOf(word, shown.prefix?.detail, shown.suffix?.detail);
    const meanings = (base && find(base)?.meanings) || [];
    // Before suffixes such as -ing, the stem is a verb: "training" comes from "to train".
    const verb = suffixesAfterVerbs.has(shown.suffix?.detail ?? '') && meanings.find(({ pos }) => pos === 'v.');
    const explain = (verb || meanings[0])?.senses.slice(0, 2).join('；');
    if (base && explain) shown.stem = { detail: base, explain, origin: '' };
    return shown;
  }

  return {
    partsOf,
    problems: () =>
      [...parts].flatMap(([word, found]) => {
        const line = found[0]?.line ?? 0;
        const { prefix, stem, suffix } = partsOf(word);
        return [
          ...(find(word)?.headword === word ? [] : [{ line, message: `"${word}" is no word of the dictionary` }]),
          ...(stem || (prefix && suffix)
            ? []
            : [{ line, message: `"${word}" has no root: put it to one, or name the word it is built on` }]),
          ...(new Set(found.map(({ kind }) => kind)).size === found.length
            ? []
            : [{ line, message: `"${word}" has two parts of a kind: ${found.map(({ text }) => text).join(' ')}` }]),
        ];
      }),
  };
}
