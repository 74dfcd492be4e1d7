import { join } from 'node:path';
import { readLines } from '../../textLines.ts';
import { compile, splitAt } from './pattern.ts';
import { tag } from './sentence.ts';
import { inTense, partIn, tenses } from './tenses.ts';

/**
 * One piece of a line in `sound.txt`: a part of a sentence, such as `<clause>`, or patterns of which any may match.
 * `sign` is "?" if the piece may be missing, and "*" if it may also be repeated.
 */
type Step = { part: string; sign: string } | { patterns: RegExp[]; sign: string };

const lines = readLines(join(import.meta.dirname, 'sound.txt'));

/** The ways to build each part of a sentence, in any tense ("clause") and in a certain one ("past:clause"). */
const parts = new Map<string, Step[][]>();
for (const tense of ['', ...Object.keys(tenses)]) {
  let part = '';
  for (const line of lines) {
    if (line.startsWith(' ')) parts.get(partIn(tense, part))!.push(readSteps(inTense(tense, part, line.trim())));
    else parts.set(partIn(tense, (part = line)), []);
  }
}
for (const steps of [...parts.values()].flat(2))
  if ('part' in steps && !parts.has(steps.part)) throw new Error(`No part of a sentence is named "${steps.part}".`);

/** Reads a line of `sound.txt`: `<part>* [one|of these]? and words` */
function readSteps(line: string): Step[] {
  return splitAt(line, ' ').map((piece) => {
    const [, part, sign = ''] = /^<([^>]+)>([?*]?)$/.exec(piece) ?? [];
    if (part) return { part, sign };
    const [, group, optional = ''] = /^\[(.*)\](\??)$/.exec(piece) ?? [];
    const choices = splitAt(group ?? piece, '|');
    const isWord = (choice: string) => /^[a-z'-]+$/.test(choice);
    const words = choices.filter(isWord).join('|');
    return {
      // Separate patterns, since both "all" and "all the" may match: a single one would find only the first.
      patterns: [...(words ? [words] : []), ...choices.filter((choice) => !isWord(choice))].map(
        (choice) => new RegExp(compile(choice).source, 'y'),
      ),
      sign: optional,
    };
  });
}

/**
 * Whether every sentence of a text is well built: with a verb in the form that its subject needs, and articles before
 * nouns. Better no for a right sentence than yes for a wrong one.
 */
export const isSound = (text: string): boolean =>
  sentencesOf(tag(text).tags).every((sentence) => isMadeOf('statement', sentence));

export const sentencesOf = (tags: string): string[] =>
  tags.split(/(?<=[.!?…]\/\S* )(?![.!?…]\/)/).filter((sentence) => sentence.trim());

/**
 * Whether a sentence is built as `sound.txt` says: a question by the part `question` there, any other sentence by
 * the part that `statement` names. With `tense`, only that tense is allowed.
 */
export function isMadeOf(statement: string, sentence: string, tense = ''): boolean {
  const words = sentence.replace(/(?:[.!?…"“”]\/\S* )+$/, '');
  const whole = partIn(tense, /\?\/\S* $/.test(sentence) ? 'question' : statement);
  return endsOf(whole, words).includes(words.length);
}

/** All places where a part from `sound.txt`, such as "clause", can end if it begins at the start of the sentence. */
function endsOf(name: string, tags: string): readonly number[] {
  const cache = new Map<string, Map<number, readonly number[]>>();
  const ends = (part: string, start: number): readonly number[] => {
    const before = cache.get(part) ?? new Map<number, readonly number[]>();
    cache.set(part, before);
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
  return ends(name, 0);
}
