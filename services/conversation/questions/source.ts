import { existsSync } from 'node:fs';
import { join } from 'node:path';
import { readLines } from '../../textLines.ts';
import type { Phrase } from '../sceneSource.ts';

/** What the coach says, and the questions and requests that get it. `told` is missing for those without an answer. */
export type Known = { told?: Told; asked: string[] };
/** `isListening`: the coach wants to hear something, so he asks nothing himself. */
export type Told = Phrase & { isListening?: boolean };

const FOLDER = join(import.meta.dirname, 'asked');

/** One file has what is asked in a scene, by its number, and `anywhere.txt` what is asked in all of them. */
export function readQuestions(name: number | 'anywhere'): Known[] {
  const path = join(FOLDER, `${name}.txt`);
  const known: Known[] = [];
  for (const line of existsSync(path) ? readLines(path) : []) {
    const [, english, chinese, listens] = /^\+ (.+?) = (.+?)( → @listen)?$/.exec(line) ?? [];
    if (english && chinese) known.push({ told: { english, chinese, isListening: Boolean(listens) }, asked: [] });
    else if (line === '* unknown') known.push({ asked: [] });
    else if (known.length === 0 || /^[+*?] /.test(line)) throw new Error(`${path}: "${line}" is no answer`);
    else known.at(-1)!.asked.push(line);
  }
  return known;
}
