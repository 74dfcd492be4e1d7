import { join } from 'node:path';
import { readLines } from '../../textLines.ts';
import { compile, splitOutsideBrackets } from './pattern.ts';
import { tag } from './sentence.ts';
import { inTense, symbolIn, tenses } from './tenses.ts';

// A parser for the context-free grammar in `syntax.txt`.

type Step = { quantifier: string } & ({ symbol: string } | { patterns: RegExp[] });

const lines = readLines(join(import.meta.dirname, 'syntax.txt'));

/** The rules for each symbol, such as "clause" or "past:clause". */
const productions = new Map<string, Step[][]>();
for (const tense of ['', ...Object.keys(tenses)]) {
  let symbol = '';
  for (const line of lines) {
    if (line.startsWith(' '))
      productions.get(symbolIn(tense, symbol))!.push(readSteps(inTense(tense, symbol, line.trim())));
    else productions.set(symbolIn(tense, (symbol = line)), []);
  }
}
for (const step of [...productions.values()].flat(2))
  if ('symbol' in step && !productions.has(step.symbol)) throw new Error(`syntax.txt has no "${step.symbol}".`);

/** Splits a rule of `syntax.txt` into its parts, for example `<clause>* [and|or]? so` into three. */
function readSteps(line: string): Step[] {
  return splitOutsideBrackets(line, ' ').map((piece) => {
    const [, symbol, quantifier = ''] = /^<([^>]+)>([?*]?)$/.exec(piece) ?? [];
    if (symbol) return { symbol, quantifier };
    const [, group, optional = ''] = /^\[(.*)\](\??)$/.exec(piece) ?? [];
    const choices = splitOutsideBrackets(group ?? piece, '|');
    const isWord = (choice: string) => /^[a-z'-]+$/.test(choice);
    const words = choices.filter(isWord).join('|');
    return {
      patterns: [...(words ? [words] : []), ...choices.filter((choice) => !isWord(choice))].map(
        (choice) => new RegExp(compile(choice).source, 'y'),
      ),
      quantifier: optional,
    };
  });
}

/** Better false for a right sentence than true for a wrong one. */
export const isGrammatical = (text: string): boolean =>
  sentencesOf(tag(text).tags).every((sentence) => matchesSyntax('statement', sentence));

export const sentencesOf = (tags: string): string[] =>
  tags.split(/(?<=[.!?…]\/\S* )(?![.!?…]\/)/).filter((sentence) => sentence.trim());

export function matchesSyntax(statementSymbol: string, sentence: string, tense = ''): boolean {
  const words = sentence.replace(/(?:[.!?…"“”]\/\S* )+$/, '');
  const whole = symbolIn(tense, /\?\/\S* $/.test(sentence) ? 'question' : statementSymbol);
  return endsOf(whole, words).includes(words.length);
}

/** All indices in `tags` where the symbol can end if it begins at 0. */
function endsOf(startSymbol: string, tags: string): readonly number[] {
  const cache = new Map<string, Map<number, readonly number[]>>();
  const ends = (symbol: string, start: number): readonly number[] => {
    const before = cache.get(symbol) ?? new Map<number, readonly number[]>();
    cache.set(symbol, before);
    const found = before.get(start);
    if (found) return found;
    before.set(start, []);
    const all = new Set<number>();
    for (const steps of productions.get(symbol)!) follow(steps, 0, start, all);
    before.set(start, [...all]);
    return before.get(start)!;
  };
  const follow = (steps: Step[], index: number, place: number, all: Set<number>) => {
    const step = steps[index];
    if (!step) all.add(place);
    else
      for (const next of 'symbol' in step ? behindSymbol(step, place) : behindPattern(step, place))
        follow(steps, index + 1, next, all);
  };
  const behindSymbol = ({ symbol, quantifier }: Step & { symbol: string }, place: number): Iterable<number> => {
    if (!quantifier) return ends(symbol, place);
    const reached = new Set([place]);
    for (const from of reached) {
      for (const end of ends(symbol, from)) reached.add(end);
      if (quantifier === '?') break;
    }
    return reached;
  };
  const behindPattern = ({ patterns, quantifier }: Step & { patterns: RegExp[] }, place: number) => {
    const reached = quantifier ? [place] : [];
    for (const pattern of patterns) {
      pattern.lastIndex = place;
      if (pattern.test(tags) && !reached.includes(pattern.lastIndex)) reached.push(pattern.lastIndex);
    }
    return reached;
  };
  return ends(startSymbol, 0);
}
