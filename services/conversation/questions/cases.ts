import { hashOf } from '../learning/weights.ts';
import type { Case } from '../learning/choices.ts';
import { readExamples } from '../said/examples.ts';
import { readScenes } from '../sceneSource.ts';
import { answersTo, hashesOf } from './answerQuestion.ts';
import { readQuestions } from './source.ts';

const scenes = readScenes().flatMap((category) => category.scenes);

/** Each question in `anywhere.txt` becomes a training example for this many scenes. */
const SCENES_PER_QUESTION = 3;
/** The share of the learners' answers in `said/examples/` that is used for training. */
const SHARE_OF_ANSWERS = 0.7;

/** An answer is known by its first question, so two that begin alike would share their chance. */
function checkFirstQuestions(scene: number) {
  const first = [...readQuestions(scene), ...readQuestions('anywhere')].flatMap(({ free, questions }) =>
    free ? questions.slice(0, 1) : [],
  );
  const twice = first.find((question, at) => first.indexOf(question) < at);
  if (twice) throw new Error(`Two answers in scene ${scene} begin with "${twice}"`);
}

export function questionCases(): Case[] {
  for (const { id } of scenes) checkFirstQuestions(id);
  const caseOf = (text: string, scene: number, right: string): Case => {
    const featureHashes = hashesOf(text);
    return {
      text,
      // Made anew for each use, since all of them together would take 4 GB.
      get options() {
        return answersTo(featureHashes, scene).map(({ option }) => option);
      },
      rightIndex: answersTo(featureHashes, scene).findIndex(
        ({ answer }) => (typeof answer === 'string' ? answer : answer.free.english) === right,
      ),
    };
  };
  const inScenes = scenes.flatMap(({ id }) =>
    readQuestions(id).flatMap(({ free, questions }) =>
      questions.map((text) => caseOf(text, id, free?.english ?? 'unknown')),
    ),
  );
  const anywhere = readQuestions('anywhere').flatMap(({ free, questions }) =>
    questions.flatMap((text) =>
      Array.from({ length: SCENES_PER_QUESTION }, (_, at) => {
        const scene = scenes[hashOf(`${at} ${text}`) % scenes.length]!;
        return caseOf(text, scene.id, free?.english ?? 'unknown');
      }),
    ),
  );
  // "Yes, and I fainted." answers the doctor's question, and still needs what stands above it.
  const asked = new Set(inScenes.map(({ text }) => text));
  const sceneOf = new Map(scenes.flatMap((scene) => scene.turns.map((turn) => [turn.question.english, scene.id])));
  const answers = readExamples().flatMap(({ text, turn, reply }) => {
    const scene = turn && sceneOf.get(turn.question.english);
    // An answer that is itself a question, such as "Can I pay by card?", can't teach the model what is no question.
    if (turn?.answers.some(({ english }) => english.includes('?')) && text.includes('?')) return [];
    const isWanted = reply !== 'asks' && !asked.has(text) && hashOf(text) % 1000 < SHARE_OF_ANSWERS * 1000;
    return scene !== undefined && isWanted ? caseOf(text, scene, 'no question') : [];
  });
  return [...inScenes, ...anywhere, ...answers];
}
