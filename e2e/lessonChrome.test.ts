/*
 * Tests what surrounds the questions of a lesson: pausing, restarting and leaving, focus mode, the
 * choice of practice mode, the contents and the report form. Most paths begin at a course page,
 * and the tests compare the question on show before and after a step to see whether the learner
 * has moved. Dialogs are opened over the running lesson, so several checks make sure that closing
 * one leads back to the same place and that keys pressed meanwhile don't reach the answer.
 */
import type { Page } from '@playwright/test';
import { DEFAULT_BOOK_SHORTCUT_KEYS, DEFAULT_PRACTICE_SETTINGS } from '../src/app/settings/learnSettings.ts';
import { historySettled } from './journey.ts';
import { startFirstLesson, expect, storedText, test } from './session.ts';

const WIDE = { width: 1280, height: 800 };
/**
 * The app's settings write `Ctrl` where Playwright expects `Control`. Deriving the key from the
 * defaults keeps the tests right if the shortcut changes.
 */
const PAUSE_KEY = DEFAULT_BOOK_SHORTCUT_KEYS.pause.replace('Ctrl', 'Control');

async function openLesson(page: Page): Promise<void> {
  await startFirstLesson(page);
  // Zero finished questions on show means that the lesson has loaded and starts from the
  // beginning, which the callers build on.
  await expect(page.getByText('已完成0/')).toBeVisible();
}

test('a lesson rests, begins anew, and is left with its progress kept', async ({ page, openSignedIn }) => {
  await openSignedIn('/course/lexivo_book133');
  await openLesson(page);
  const place = page.getByRole('button', { name: /^分段练习/ });
  // Kept as text, because the locator itself would read the current place later. Restarting has to
  // bring this text back.
  const first = await place.textContent();
  await page.getByRole('button', { name: '下一题' }).click();
  await expect(place).not.toHaveText(first!);

  // Types a letter, since browsers then show a focus outline even after taps, which the app has to hide.
  await page.keyboard.type('a');
  await page.getByRole('button', { name: '学习选项' }).click();
  await expect(page.getByRole('dialog').locator(':focus')).toHaveCSS('outline-style', 'none');

  await page.getByRole('button', { name: '暂停' }).click();
  // `includeHidden` makes the count of zero below stricter: the dialog must be gone from the page,
  // not just hidden from assistive technology.
  const paused = page.getByRole('dialog', { name: '学习已暂停', includeHidden: true });
  await expect(paused).toBeVisible();
  await expect(place).toBeHidden();
  // The same key both ends and starts a pause.
  await page.keyboard.press(PAUSE_KEY);
  await expect(paused).toHaveCount(0);
  await expect(place).toBeVisible();
  await page.keyboard.press(PAUSE_KEY);
  await page.getByRole('button', { name: '退出课程' }).click();
  await expect(page.getByText('当前进度将会保存')).toBeVisible();
  // Leaving was only offered, not confirmed, so this returns to the running lesson.
  await page.getByRole('button', { name: '继续学习' }).click();

  await page.getByRole('button', { name: '学习选项' }).click();
  await page.getByRole('button', { name: '重新开始' }).click();
  await page.getByRole('button', { name: '确认从头再来' }).click();
  await expect(place).toHaveText(first!);

  await page.getByRole('button', { name: '返回' }).click();
  await page.getByRole('button', { name: '退出', exact: true }).click();
  await expect(page).toHaveURL('/course/lexivo_book133');
});

test('going back from a lesson asks first, then leads to the pack, not out of the app', async ({
  page,
  openSignedIn,
}) => {
  await openSignedIn('/lesson/Text_airport?coursePackId=lexivo_book1012');
  await expect(page.getByText('已完成0/')).toBeVisible();
  // The lesson was opened directly, with no page of the app before it. Going back before the
  // history has settled could leave the app instead of bringing up the question.
  await historySettled(page, 1);
  await page.goBack();
  await page.getByRole('button', { name: '退出', exact: true }).click();
  await expect(page).toHaveURL('/course/lexivo_book1012');
});

test('only the question is there in focus mode, and keys reach the rest', async ({ page, openSignedIn }) => {
  await page.setViewportSize(WIDE);
  await openSignedIn('/course/lexivo_book133');
  await openLesson(page);
  await page.getByRole('button', { name: '专注模式' }).click();
  await expect(page.getByRole('toolbar')).toHaveCount(0);
  await page.getByRole('button', { name: '退出专注模式' }).click();
  await expect(page.getByRole('toolbar')).toHaveCount(2);

  const restart = page.getByRole('button', { name: '重新开始' });
  // Presses Tab until the button keeps the focus. A check of 60 ms outlasts the moment when the
  // answer field may take it back; if it does, the next round goes on from there.
  await expect(async () => {
    await page.keyboard.press('Tab');
    await expect(restart).toBeFocused({ timeout: 60 }); // the answer field can take the focus back after 50 ms
  }).toPass({ intervals: [0] });
  // Used instead of a click, to show that the button reached by Tab also works from the keyboard.
  await page.keyboard.press('Enter');
  await expect(page.getByRole('dialog', { name: '重新再来一遍？' })).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(page.getByRole('dialog')).toHaveCount(0);
});

test('in focus mode a finger gets on to the next sentence', async ({ page, openSignedIn }) => {
  // Starts from the full default settings and changes only the mode, so nothing else about the
  // practice differs.
  await openSignedIn('/lesson/Text_airport?coursePackId=lexivo_book1012', {
    settings: { practiceSettings: { ...DEFAULT_PRACTICE_SETTINGS, mode: 'learn' } },
  });
  await page.getByRole('button', { name: '专注模式' }).click();
  await expect(page.getByRole('button', { name: '退出专注模式' })).toBeVisible();
  const first = page.getByText('打扰一下，请问值机柜台在哪里？');
  await expect(first).toBeVisible();
  await page.getByRole('button', { name: '下一题' }).click();
  await expect(first).toBeHidden();
});

test('a learner chooses another way to practise, and finds it again', async ({ page, openSignedIn }) => {
  await openSignedIn('/course/lexivo_book133');
  await page
    .getByRole('button', { name: /^开始学习：/ })
    .first()
    .click();
  await page.getByRole('button', { name: '查看拆分法的概念' }).click();
  await expect(page).toHaveURL(/practice-method\/chunking/);
  await page.getByRole('tab', { name: '骨干拆分法' }).click();
  await expect(page.getByText('为什么要用骨干拆分法？')).toBeVisible();
  // Returns from the explanation to the choice of modes, where the learner can still pick one and
  // start.
  await page.getByRole('button', { name: '返回' }).click();
  await page.getByRole('radio', { name: /^抄写模式/ }).click();
  await page.getByRole('button', { name: '开始学习', exact: true }).click();
  await expect(page).toHaveURL(/\/lesson\//);

  await page.getByRole('button', { name: '学习选项' }).click();
  await page.getByRole('button', { name: '练习模式' }).click();
  // The dialog inside the lesson has to show the mode that was picked before the lesson began.
  await expect(page.getByRole('radio', { name: /^抄写模式/ })).toBeChecked();
  await page.getByRole('tab', { name: '进阶' }).click();
  await page.getByRole('button', { name: '开始学习', exact: true }).click();
  await expect(page.getByRole('button', { name: '整句' })).toBeVisible();
  // Polled, since the setting may reach the storage a little later than the new view appears.
  await expect.poll(() => storedText(page, 'learn_settings')).toContain('"fullSentenceOnly":true');

  await page.getByRole('button', { name: '学习选项' }).click();
  await page.getByRole('button', { name: '练习模式' }).click();
  await page.getByRole('tab', { name: '常用' }).click();
  await page.getByRole('button', { name: '查看拆分法的概念' }).click();
  await page.getByRole('button', { name: '返回' }).click();
  // Here the explanation was opened from a dialog over the lesson, so going back has to restore
  // the dialog as well.
  await expect(page.getByRole('dialog', { name: '选择练习模式' })).toBeVisible();
  // Typed while the dialog is open. The empty field at the end shows that the letter didn't slip
  // through to the answer behind it.
  await page.keyboard.press('x');
  await page.keyboard.press('Escape');
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(page.getByRole('textbox').first()).toHaveValue('');
});

test('the contents lead to any item, and a fault in one can be reported', async ({ page, openSignedIn }) => {
  await page.setViewportSize(WIDE);
  await openSignedIn('/course/lexivo_book133');
  await openLesson(page);
  await page.getByRole('button', { name: /^课程目录/ }).click();
  const contents = page.getByRole('dialog', { name: '课程目录' });
  // The current item is found by the end of its name and then has to be the first one, as the
  // lesson has just begun.
  await expect(contents.getByRole('button', { name: /，当前$/ })).toHaveAccessibleName(/^第1题/);
  await contents.getByRole('button', { name: /^第4题/ }).click();
  await expect(contents).toBeHidden();

  for (const way of [/^随身听/, /^抄写模式/]) {
    await page.getByRole('button', { name: '练习模式' }).click();
    await page.getByRole('radio', { name: way }).click();
    await page.getByRole('button', { name: '开始学习', exact: true }).click();
    await page.getByRole('button', { name: '练习模式' }).click();
    // Opening the choice again must show the chosen mode without scrolling, wherever it stands in
    // the list.
    await expect(page.getByRole('radio', { name: way })).toBeInViewport();
    await page.getByRole('button', { name: '关闭' }).click();
  }

  await page.getByRole('button', { name: '内容纠错' }).click();
  // A report needs at least one reason; only after ticking one can the form be sent.
  await expect(page.getByRole('button', { name: '确认提交' })).toBeDisabled();
  await page.getByRole('checkbox', { name: /^解释不准/ }).click();
  // A stray click outside must not throw the report away: the next line still needs the form, with
  // its reason ticked.
  await page.mouse.click(5, 5); // beside the form
  await page.getByRole('button', { name: '确认提交' }).click();
  await expect(page.getByText('感谢反馈，我们会尽快修正')).toBeVisible();
});
