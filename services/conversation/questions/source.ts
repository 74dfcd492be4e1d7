import { existsSync } from 'node:fs';
import { join } from 'node:path';
import { readLines } from '../../textLines.ts';
import type { Phrase } from '../sceneSource.ts';

export type CoachAnswer = Phrase & {
  /** The coach asks no question next, so that the learner can call for help or tell more. */
  asksNothingNext?: boolean;
};
/** An answer has a text for free talk, one that is right after anything, or both. */
type AnsweredQuestions = { free?: CoachAnswer; careful?: CoachAnswer; questions: string[] };

const hasCondition = (sentence: string): boolean => /(?<!even )\bif\b/i.test(sentence);
const sendsForHelpNow = (english: string): boolean =>
  english
    .split(/(?<=[.!?]) /)
    .some(
      (sentence) =>
        /\b1(?:10|19|20|2122)\b/.test(sentence) &&
        /\b(?:now|at once|right away|from there)\b/.test(sentence) &&
        !hasCondition(sentence),
    );

const FOLDER = join(import.meta.dirname, 'asked');

export function readQuestions(scene: number | 'anywhere'): AnsweredQuestions[] {
  const path = join(FOLDER, `${scene}.txt`);
  const known: AnsweredQuestions[] = [];
  for (const line of existsSync(path) ? readLines(path) : []) {
    const [, sign, english, chinese, listens] = /^(\+\+?) (.+?) = (.+?)( → @listen)?$/.exec(line) ?? [];
    if (english && chinese) {
      const answer = { english, chinese, asksNothingNext: Boolean(listens) || sendsForHelpNow(english) };
      const last = known.at(-1);
      if (sign === '+') known.push({ free: answer, questions: [] });
      else if (last?.free && !last.careful && last.questions.length === 0) last.careful = answer;
      else known.push({ free: answer, careful: answer, questions: [] });
    } else if (line === '* unknown') known.push({ questions: [] });
    else if (known.length === 0 || /^(?:\+\+?|[*?]) /.test(line)) throw new Error(`${path}: "${line}" is no answer`);
    else known.at(-1)!.questions.push(line);
  }
  return known;
}
