import { coaches } from './coaches.ts';
import { readScenes, suggestedAnswers } from './sceneSource.ts';
import { END_OF_SCENE } from './sharedTurns.ts';
import { sentencesIn } from './words.ts';

let written: Set<string> | undefined;

/**
 * What anybody can hear of a coach, whatever they have said: scenes, greetings and suggested answers. Replies to somebody in
 * need don't count, since they tell of it.
 */
function writtenSentences(): Set<string> {
  const turns = [...readScenes().flatMap(({ scenes }) => scenes.flatMap((scene) => scene.turns)), END_OF_SCENE];
  const phrases = [
    ...coaches.flatMap(({ hello, asksAgain }) => [hello, ...asksAgain]),
    ...turns.flatMap((turn) => [
      turn.question,
      turn.richQuestion,
      turn.ownAnswer,
      turn.generalReaction,
      turn.carefulReaction,
      ...suggestedAnswers(turn).flatMap((answer) => [answer, answer.reaction]),
    ]),
  ];
  return new Set(phrases.flatMap((phrase) => (phrase ? sentencesIn(phrase.english) : [])));
}

/** Whether all sentences are written in a scene, so that the text holds nothing of what a learner has said. */
export function isWritten(text: string): boolean {
  written ??= writtenSentences();
  return sentencesIn(text).every((sentence) => written!.has(sentence));
}
