import { hashOf } from '../learning/weights.ts';
import type { Case } from '../learning/choices.ts';
import { readExamples } from '../said/examples.ts';
import { readScenes } from '../sceneSource.ts';
import { answersTo } from './answerQuestion.ts';
import { readQuestions } from './source.ts';

const scenes = readScenes().flatMap((category) => category.scenes);

/** Each question in `anywhere.txt` is learned in this many scenes. */
const SCENES_FOR_ANYWHERE = 3;
/** This share of the examples in `said/examples/` is enough to learn what isn't a question. */
const SHARE_OF_ANSWERS = 0.7;

export function questionCases(): Case[] {
  const caseOf = (text: string, scene: number, right: string): Case => {
    const answers = answersTo(text, scene);
    const nameOf = ({ answer }: (typeof answers)[number]) => (typeof answer === 'string' ? answer : answer.english);
    return {
      text,
      options: answers.map(({ option }) => option),
      right: answers.findIndex((one) => nameOf(one) === right),
    };
  };
  const inScenes = scenes.flatMap(({ id }) =>
    readQuestions(id).flatMap(({ told, asked }) => asked.map((text) => caseOf(text, id, told?.english ?? 'unknown'))),
  );
  const anywhere = readQuestions('anywhere').flatMap(({ told, asked }) =>
    asked.flatMap((text) =>
      Array.from({ length: SCENES_FOR_ANYWHERE }, (_, at) => {
        const scene = scenes[hashOf(`${at} ${text}`) % scenes.length]!;
        return caseOf(text, scene.id, told?.english ?? 'unknown');
      }),
    ),
  );
  const sceneOf = new Map(scenes.flatMap((scene) => scene.turns.map((turn) => [turn.question.english, scene.id])));
  const answers = readExamples().flatMap(({ text, turn, reply }) => {
    const scene = turn && sceneOf.get(turn.question.english);
    // After "Is there anything you would like to ask me?" a question is also an answer, so nothing is learned from it.
    if (turn?.answers.some(({ english }) => english.includes('?')) && text.includes('?')) return [];
    const isWanted = reply !== 'asks' && hashOf(text) % 1000 < SHARE_OF_ANSWERS * 1000;
    return scene !== undefined && isWanted ? caseOf(text, scene, 'none') : [];
  });
  return [...inScenes, ...anywhere, ...answers];
}
