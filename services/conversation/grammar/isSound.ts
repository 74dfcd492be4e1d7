import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { compile, splitAt } from './pattern.ts';
import { tag } from './sentence.ts';
import { wordOf } from './wordKinds.ts';

/** A part, perhaps with a "?" or "*" behind it, or patterns of which each may fit. */
type Step = { part: string; sign: string } | { patterns: RegExp[]; sign: string };

/** What each part of a sentence may be made of. */
const parts = new Map<string, Step[][]>();

let last: Step[][] = [];
for (const line of readFileSync(join(import.meta.dirname, 'sound.txt'), 'utf8').split('\n')) {
  if (!line.trim() || line.startsWith('#')) continue;
  if (line.startsWith(' ')) last.push(readSteps(line.trim()));
  else parts.set(line, (last = []));
}
for (const steps of [...parts.values()].flat(2))
  if ('part' in steps && !parts.has(steps.part)) throw new Error(`No part of a sentence is named "${steps.part}".`);

/** `<part>* [one|of these]? and words` */
function readSteps(line: string): Step[] {
  return splitAt(line, ' ').map((piece) => {
    const [, part, sign = ''] = /^<([^>]+)>([?*]?)$/.exec(piece) ?? [];
    if (part) return { part, sign };
    const [, group, optional = ''] = /^\[(.*)\](\??)$/.exec(piece) ?? [];
    const choices = splitAt(group ?? piece, '|');
    const isWord = (choice: string) => /^[a-z'-]+$/.test(choice);
    const words = choices.filter(isWord).join('|');
    return {
      // "All" and "all the" may both fit.
      patterns: [...(words ? [words] : []), ...choices.filter((choice) => !isWord(choice))].map(
        (choice) => new RegExp(compile(choice).source, 'y'),
      ),
      sign: optional,
    };
  });
}

/**
 * Whether every sentence of a text is made as English sentences are: with a verb, in the form that its subject asks
 * for, and with nouns that have their article. Better no for a right sentence than yes for a wrong one.
 */
export const isSound = (text: string): boolean => isMadeOf('statement', text);

function isMadeOf(statement: string, text: string): boolean {
  return tag(text)
    .tags.split(/(?<=[.!?…]\/\S* )(?![.!?…]\/)/)
    .filter((sentence) => sentence.trim())
    .every((sentence) => {
      const words = sentence.replace(/(?:[.!?…"“”]\/\S* )+$/, '');
      return endsOf(/\?\/\S* $/.test(sentence) ? 'question' : statement, words).includes(words.length);
    });
}

/**
 * The text as a teacher would write it on the board, or undefined where it isn't sound. "My father is a driver, he
 * drives a bus." are two sentences.
 */
export function asModel(text: string): string | undefined {
  const written = text
    .replace(/\bi\b(?!\.)/g, 'I')
    .replace(/^[a-z]|(?<=[.!?] )[a-z]/g, (letter) => letter.toUpperCase())
    .replace(/\b[a-z]{4,}\b/g, (word) => (isName(word) ? word.charAt(0).toUpperCase() + word.slice(1) : word))
    .replace(/[\w)]$/, '$&.');
  if (isSound(written)) return written;
  for (const { index } of written.matchAll(/, /g)) {
    const first = `${written.slice(0, index)}.`;
    const others = isMadeOf('whole-statement', first) ? asModel(written.slice(index + 2)) : undefined;
    if (others) return `${first} ${others}`;
  }
  return undefined;
}

/** English and Monday, which are never typed small on a board. */
const isName = (word: string) => /^[VC]?N[VC]?$/.test(wordOf(word).kinds);

/** Where a part that begins at the start of a sentence can end. All ways are followed, and each part only once. */
function endsOf(whole: string, tags: string): readonly number[] {
  const known = new Map<string, Map<number, readonly number[]>>([...parts.keys()].map((part) => [part, new Map()]));
  const ends = (part: string, start: number): readonly number[] => {
    const before = known.get(part)!;
    const found = before.get(start);
    if (found) return found;
    before.set(start, []);
    const all = new Set<number>();
    for (const steps of parts.get(part)!) follow(steps, 0, start, all);
    before.set(start, [...all]);
    return before.get(start)!;
  };
  const follow = (steps: Step[], index: number, place: number, all: Set<number>) => {
    const step = steps[index];
    if (!step) all.add(place);
    else
      for (const next of 'part' in step ? behindPart(step, place) : behindPattern(step, place))
        follow(steps, index + 1, next, all);
  };
  const behindPart = ({ part, sign }: Step & { part: string }, place: number): Iterable<number> => {
    if (!sign) return ends(part, place);
    const reached = new Set([place]);
    for (const from of reached) {
      for (const end of ends(part, from)) reached.add(end);
      if (sign === '?') break;
    }
    return reached;
  };
  const behindPattern = ({ patterns, sign }: Step & { patterns: RegExp[] }, place: number) => {
    const reached = sign ? [place] : [];
    for (const pattern of patterns) {
      pattern.lastIndex = place;
      if (pattern.test(tags) && !reached.includes(pattern.lastIndex)) reached.push(pattern.lastIndex);
    }
    return reached;
  };
  return ends(whole, 0);
}
