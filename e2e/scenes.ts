import type { Page } from '@playwright/test';
import { readScenes, suggestedAnswers, type Turn } from '../services/conversation/sceneSource.ts';

export const questionsOf = (scene: string): Turn[] =>
  readScenes()
    .flatMap(({ scenes }) => scenes)
    .find(({ name }) => name === scene)!.turns;

/** Matches any suggested answer to a coach's question, since a page shows only some of them. */
export const anyAnswerTo = (turn: Turn): RegExp =>
  new RegExp(
    suggestedAnswers(turn)
      .map(({ english }) => RegExp.escape(english))
      .join('|'),
  );

/** Answers the coach until the coach asks `question`, and gives the number of these answers. */
export async function talkUntilQuestion(page: Page, scene: string, question: string): Promise<number> {
  await page.getByRole('button', { name: scene }).first().click();
  await page.getByRole('button', { name: '切换到文字输入' }).click();
  const turns = questionsOf(scene);
  const earlier = turns.slice(
    0,
    turns.findIndex((turn) => turn.question.english.includes(question)),
  );
  for (const [index, { answers }] of earlier.entries()) {
    await page.getByRole('textbox', { name: '输入英文' }).fill(answers[0]!.english);
    await page.getByRole('button', { name: '发送消息' }).click();
    await page.getByText(turns[index + 1]!.question.english).waitFor();
  }
  return earlier.length;
}
