import { readdirSync } from 'node:fs';
import { join } from 'node:path';
import { lazy } from '../../content/lexicon.ts';
import { readLines } from '../../textLines.ts';
import { AFTER_BAD_NEWS, END_OF_SCENE } from '../sharedTurns.ts';
import { readScenes, type Answer, type Turn } from '../sceneSource.ts';
import { tellingWords } from '../words.ts';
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

const keyOf = (question: string, answer: string): string => `${question}/${answer}`;

/** The telling words of all examples of each suggested answer. */
export const wordsOfAnswers = lazy(() => {
  const words = new Map<string, Set<string>>();
  for (const { text, turn, reply } of readExamples()) {
    if (!turn || typeof reply === 'string') continue;
    const key = keyOf(turn.question.english, reply.english);
    const known = words.get(key) ?? new Set(tellingWords(reply.english));
    for (const word of tellingWords(text)) known.add(word);
    words.set(key, known);
  }
  return words;
});

export const wordsKnownFor = ({ question }: Turn, { english }: Answer): ReadonlySet<string> =>
  wordsOfAnswers().get(keyOf(question.english, english)) ?? new Set(tellingWords(english));
