import { sayNext, withMicrophone } from './microphone.ts';
import { anyAnswerTo, questionsOf } from './scenes.ts';
import { expect, test } from './session.ts';

test.use(withMicrophone);

test('a learner answers aloud, and hears how it sounded', async ({ page, openSignedIn }) => {
  const [first, second] = questionsOf('聊聊音乐');
  await sayNext(first!.answers[1]!.english);
  await openSignedIn('/ai-talk');
  await page.getByRole('button', { name: '聊聊音乐' }).first().click();
  await page.getByRole('button', { name: '开始录音' }).click();
  await page.getByRole('button', { name: '同意并开始录音' }).click();
  await expect(page.getByRole('button', { name: '播放当前句子' }).first()).toBeDisabled(); // the microphone would record its sound
  await expect(page.getByRole('button', { name: anyAnswerTo(first!) }).last()).toBeDisabled();
  await page.getByRole('button', { name: /已录制 6 秒/ }).dblclick(); // the second tap must not start another recording
  await expect(page.getByText(second!.question.english)).toBeVisible();
  await expect(page.getByText('口语表现')).toBeVisible();
  await expect(page.getByRole('button', { name: '开始录音' })).toBeVisible();
});
