import { readdirSync } from 'node:fs';
import { join } from 'node:path';
import { readLines } from '../../textLines.ts';
import { AFTER_BAD_NEWS, END_OF_SCENE } from '../sharedTurns.ts';
import { readScenes, type Answer, type Turn } from '../sceneSource.ts';
import { REMARKS, type Remark } from './chooseReply.ts';

/** Without `turn`, the text can answer any question. */
export type Example = { text: string; turn?: Turn; reply: Answer | Remark };

const FOLDER = join(import.meta.dirname, 'examples');
const files = () => readdirSync(FOLDER).sort();

export function readExamples(): Example[] {
  const turns = [
    AFTER_BAD_NEWS,
    END_OF_SCENE,
    ...readScenes().flatMap(({ scenes }) => scenes.flatMap((scene) => scene.turns)),
  ];
  return files().flatMap((name) => {
    let turn: Turn | undefined;
    let reply: Example['reply'] | undefined;
    return readLines(join(FOLDER, name)).flatMap((line) => {
      const fail = (): never => {
        throw new Error(`said/examples/${name}: no "${line}" in the scenes`);
      };
      const [, sign, rest = ''] = /^([?+*]) (.+)$/.exec(line) ?? [];
      if (sign === '?') {
        turn = turns.find(({ question }) => question.english === rest) ?? fail();
        reply = undefined;
      } else if (sign === '+') reply = turn?.answers.find(({ english }) => english === rest) ?? fail();
      else if (sign === '*') reply = REMARKS.find((remark) => remark === rest) ?? fail();
      else return { text: line, turn, reply: reply ?? fail() };
      return [];
    });
  });
}
