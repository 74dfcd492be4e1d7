import { join } from 'node:path';
import { readLines } from '../../textLines.ts';
import { wordOf } from '../grammar/wordKinds.ts';
import { plainSentences } from './plainWords.ts';
import { HAN } from './signs.ts';

const read = (name: string) => readLines(join(import.meta.dirname, name));

const subjects = read('subjects.txt').map((line) => {
  const [, name = '', english = '', chinese = ''] = /^(\w+): (.+) \| (.+)$/.exec(line)!;
  return { name, english: new Set(english.split(' ')), chinese: chinese.split(' ') };
});

function subjectsIn(sentence: string): string[] {
  const isChinese = HAN.test(sentence);
  const words = sentence.split(' ');
  return subjects
    .filter(({ english, chinese }) =>
      isChinese ? chinese.some((part) => sentence.includes(part)) : words.some((word) => english.has(word)),
    )
    .map(({ name }) => name);
}

const PAST = /^(?:was|were|couldn)$/;
const isPast = (word: string): boolean => PAST.test(word) || /^(?=.*d)(?!.*v)/.test(wordOf(word).kinds);
const PRESENT =
  /\b(?:am|is|are|can|have|has|do|does|now|still)(?:n'?t)?\b|\bi'm\b|\b(?:s?he|it|that|there)'s\b|\b(?:you|we|they)'re\b/;

/** "He fell and cried" is told later (`over`), "He fell and can't stand up" while it happens. */
function timesIn(text: string): string[] {
  const said = text.toLowerCase().replaceAll('’', "'");
  const isNow = PRESENT.test(said);
  if (!(said.match(/[a-z]+/g) ?? []).some(isPast)) return isNow ? ['now'] : [];
  return isNow ? ['now', 'past'] : ['over', 'past'];
}

/** A sentence as the weights know it: its words, which stand side by side, what it is about, and which subjects meet. */
export function tracesIn(text: string): string[] {
  const sentences = plainSentences(text);
  const words = sentences.flatMap((sentence) => {
    const parts = ['^', ...(HAN.test(sentence) ? sentence.replace(/[a-z\d ]+/g, '') : sentence.split(' ')), '$'];
    return [...parts, ...parts.slice(1).map((part, at) => `${parts[at]} ${part}`)];
  });
  const about = [...new Set([...sentences.flatMap(subjectsIn), ...timesIn(text)])].sort();
  const meeting = about.flatMap((one, at) => about.slice(at + 1).map((other) => `${one}+${other}`));
  return [...new Set([...words, ...about.map((one) => `@${one}`), ...meeting])];
}

export type Weights = ReadonlyMap<string, number>;
export const BIAS = 'bias';

/** Above 0 it is likelier said in need than in a lesson. */
export function weigh(traces: readonly string[], weights: Weights): number {
  const sum = traces.reduce((total, trace) => total + (weights.get(trace) ?? 0), 0);
  return (weights.get(BIAS) ?? 0) + sum / Math.sqrt(traces.length + 1);
}

const weights: Weights = new Map(
  read('weights.txt').map((line) => {
    const at = line.lastIndexOf(' ');
    return [line.slice(0, at), Number(line.slice(at + 1))];
  }),
);

/**
 * `peak` is its heaviest sentence, or all of it: whoever tells a lot says most of it lightly. `overall` knows how it went on
 * and ended, too: "I fell. Then we laughed."
 */
export function heavinessOf(text: string): { peak: number; overall: number } {
  const sentences = text.split(/[.!?;。！？；…\n]+/).filter((sentence) => /\p{L}/u.test(sentence));
  const all = weigh(tracesIn(text), weights);
  const each = sentences.map((sentence) => weigh(tracesIn(sentence), weights));
  const heaviest = Math.max(...each);
  return { peak: Math.max(all, heaviest), overall: Math.max((all + heaviest) / 2, each.at(-1) ?? all) };
}
