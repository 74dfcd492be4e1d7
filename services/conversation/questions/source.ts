import { existsSync } from 'node:fs';
import { join } from 'node:path';
import { readLines } from '../../textLines.ts';
import type { Phrase } from '../sceneSource.ts';

/** Questions and requests, and the coach's answer to them. `told` is missing if there is none. */
export type Known = { told?: Told; asked: string[] };
/** `isListening`: the learner is about to tell something, or has to call for help first, so the coach asks no new question. */
export type Told = Phrase & { isListening?: boolean };

/** Whether an answer tells the learner to call for help now, unlike "If it gets bad, call 120 at once." */
const isUrgent = (english: string): boolean =>
  english
    .split(/(?<=[.!?]) /)
    .some(
      (sentence) =>
        /\b1(?:10|19|20|2122)\b/.test(sentence) &&
        /\b(?:now|at once|right away|from there)\b/.test(sentence) &&
        !/(?<!even )\bif\b/i.test(sentence),
    );

const FOLDER = join(import.meta.dirname, 'asked');

/** Reads the questions of one scene, by its number, or those that are asked in all scenes (`anywhere.txt`). */
export function readQuestions(name: number | 'anywhere'): Known[] {
  const path = join(FOLDER, `${name}.txt`);
  const known: Known[] = [];
  for (const line of existsSync(path) ? readLines(path) : []) {
    const [, english, chinese, listens] = /^\+ (.+?) = (.+?)( → @listen)?$/.exec(line) ?? [];
    if (english && chinese)
      known.push({ told: { english, chinese, isListening: Boolean(listens) || isUrgent(english) }, asked: [] });
    else if (line === '* unknown') known.push({ asked: [] });
    else if (known.length === 0 || /^[+*?] /.test(line)) throw new Error(`${path}: "${line}" is no answer`);
    else known.at(-1)!.asked.push(line);
  }
  return known;
}
