/*
 * Opens the summary page with results written into its address, and checks what the learner sees
 * and where Enter and the browser's back button lead. Both tests add their numbers to one shared
 * address and must end at the pack that this address names.
 */
import { LATE_PRESS_MS } from '../src/platform/latePresses.ts';
import { HEADLINE } from '../src/study/resultTexts.ts';
import { historySettled } from './journey.ts';
import { expect, test } from './session.ts';

const RESULT = '/summary?summarySource=lesson&progressType=dictation&courseId=lesson&coursePackId=lexivo_book133';

test('a learner sees how it went, and goes on with Enter', async ({ page, openSignedIn }) => {
  // The page works out its figures from these numbers: 17 of 20 is 85%, and 754 seconds are 12 ×
  // 60 + 34, so 12分34秒.
  await openSignedIn(`${RESULT}&totalCount=20&correctCount=17&learnDurationSeconds=754`);
  await expect(page.getByRole('heading', { name: HEADLINE.passed })).toBeVisible();
  await expect(page.getByRole('img', { name: /颗星，共/ })).toBeVisible();
  await expect(page.getByRole('img', { name: '正确率：85%' })).toBeVisible();
  await expect(page.getByRole('img', { name: '用时：12分34秒' })).toBeVisible();
  await expect(page.getByRole('img', { name: '正确/总题：17/20' })).toBeVisible();
  await page.waitForTimeout(LATE_PRESS_MS);
  await page.keyboard.press('Enter');
  await expect(page).toHaveURL('/course/lexivo_book133');
  await expect(page.getByRole('heading', { name: '中小学情景课文大全' })).toBeVisible();
});

test('going back from a result leads to the pack, not out of the app', async ({ page, openSignedIn }) => {
  // 5 of 20 is 25%, which gets the headline for a failed lesson.
  await openSignedIn(`${RESULT}&totalCount=20&correctCount=5&nextCourseId=next`);
  await expect(page.getByRole('heading', { name: HEADLINE.failed })).toBeVisible();
  await historySettled(page, 1);
  await page.goBack();
  await expect(page).toHaveURL('/course/lexivo_book133');
});
