/*
 * Follows one new learner through the whole app, from signing up to signing out, and then looks
 * for the results on another device. The steps share one page and build on each other: the course
 * finished in one is counted in the next, the word missed offline is practised later, and the
 * conversation is looked up at the end. They can't be reordered or run alone. Small helpers press
 * buttons, start an exercise and read its result, and the lessons are shortened so that each score
 * is known in advance.
 */
import type { Page } from '@playwright/test';
import { HEADLINE } from '../src/study/resultTexts.ts';
import { expect, historySettled, signUp, test } from './journey.ts';
import { MISSING_WORD_PICTURE, nextCard, shortenLesson, SLOW_TYPING } from './lessons.ts';
import { sayNext, withMicrophone } from './microphone.ts';
import { anyAnswerTo, questionsOf } from './scenes.ts';
import { recordPlayedSounds } from './sounds.ts';

test.use(withMicrophone);

/**
 * Bound to a page, so that the second device gets its own version. The exact match applies to
 * strings, while patterns decide for themselves.
 */
const pressIn = (page: Page) => (name: string | RegExp) =>
  page.getByRole('button', { name, exact: true }).first().click();

test(
  "a learner's first hour, and the same learner on a second device",
  { tag: '@offline' },
  async ({ page, browser, learner, device, expectedErrors }) => {
    test.setTimeout(240_000);
    // Synchronising fails while the device is offline, and these messages must not fail the test.
    expectedErrors.push(MISSING_WORD_PICTURE, /(同步|上传).*失败/);
    await page.addInitScript(recordPlayedSounds);
    // One sentence and two words remain, which gives the scores 1/1 and 1/2 below.
    for (const course of ['Text_animals', 'Gradual_animals']) await shortenLesson(page, course, 1);
    await shortenLesson(page, 'unit_colours', 2);

    const press = pressIn(page);
    // Locators search again at each use, so these two stay valid on the pages that follow.
    const title = page.getByRole('heading').first();
    const field = page.getByRole('textbox').first();

    // Each exercise starts from the list of courses, so the step before has to return there.
    const begin = async (kind: string, mode: RegExp) => {
      await press(/：我喜欢的动物$/);
      await page.getByRole('tab', { name: kind }).click();
      await page.getByRole('radio', { name: mode }).click();
      await press('开始学习');
    };
    const seeResult = async (heading: string, score: string) => {
      await expect(page.getByRole('heading', { name: heading })).toBeVisible();
      await expect(page.getByRole('img', { name: `正确/总题：${score}` })).toBeVisible();
    };

    await test.step('signs up, and says who they are', async () => {
      await signUp(page, learner);
      await page.getByRole('dialog').getByRole('radio').first().click();
      await press('确认选择');
      await historySettled(page);
    });

    await test.step('picks a book, and copies its text', async () => {
      await press('去书库添加课本');
      await press('我和我的朋友');
      await begin('常用', /^抄写模式/);
      await expect(field).toBeFocused();
      // A sound must have been played before anything is typed.
      await expect.poll(() => page.evaluate(() => playedSounds.length)).toBeGreaterThan(0);
      await page.keyboard.type('I have a fat orange cat');
      await press('下一题');
      await seeResult(HEADLINE.passed, '1/1');
      await press('课程目录');
    });

    await test.step('writes it from memory, part by part', async () => {
      await begin('常用', /^拆分模式/);
      // The one sentence is asked as a part and then as a whole, so the result counts 2 questions.
      for (const [chinese, english] of [
        ['一只胖胖的橘猫', 'a fat orange cat'],
        ['我有一只胖胖的橘猫。', 'I have a fat orange cat'],
      ] as const) {
        await expect(title).toHaveText(chinese);
        await expect(field).toBeFocused();
        await page.keyboard.type(english, SLOW_TYPING);
        await page.keyboard.press('Enter');
        await expect(field).toBeHidden();
        await press('下一题');
      }
      await seeResult(HEADLINE.passed, '2/2');
      await press('课程目录');
    });

    await test.step('puts its words in order', async () => {
      await begin('专项', /^听音选词/);
      // The full stop belongs to the last word. Only words not yet placed are searched for.
      for (const word of ['I', 'have', 'a', 'fat', 'orange', 'cat.']) {
        await page.getByRole('button', { name: word, exact: true, pressed: false }).click();
      }
      await press('提交练习');
      await seeResult(HEADLINE.passed, '1/1');
      await press('课程目录');
    });

    await test.step('reads it aloud, and hears how it sounded', async () => {
      // The sentence has to be ready before the recording starts.
      await sayNext('I have a fat orange cat.');
      await begin('专项', /^口语评测/);
      await press('开始录音');
      await press('同意并开始评测');
      const score = page.getByRole('dialog', { name: '测评' });
      // The pattern accepts scores from 60 to 100. The score takes a while, hence the longer
      // timeout.
      await expect(score.getByRole('img', { name: /^总分 ([6-9]\d|100)$/ })).toBeVisible({ timeout: 30_000 });
      await score.getByRole('button', { name: /下一题/ }).click();
      await seeResult(HEADLINE.passed, '1/1');
      await press('课程目录');
      // The same course was finished in four different ways and still counts once.
      await expect(page.getByText('已学习 1/4 课程')).toBeVisible();
    });

    await test.step('practises words, loses the network, and misses one', async () => {
      await press('返回');
      await page.getByRole('tab', { name: '单词库' }).click();
      await press('三年级上册同步词汇');
      await press('开始学习：颜色');
      await press('拼写+默写');
      await press('开始学习');
      const first = await nextCard(page);
      // The cards are already loaded, so the rest of the lesson has to work without a network.
      await device.goOffline();
      // Copied, misspelt from memory, copied again, and typed correctly from memory.
      for (const typed of ['colour', 'colouq', 'colour', 'colour']) {
        await page.keyboard.type(typed);
        // There is no Enter: a word is judged when its last letter is typed, and the field needs a
        // moment before it takes the next one.
        await page.waitForTimeout(1100);
      }
      await nextCard(page, first);
      for (const typed of ['red', 'red']) {
        await page.keyboard.type(typed);
        await page.waitForTimeout(1100);
      }
      // The misspelling counts although the word was typed correctly afterwards, so only one of
      // the two is right.
      await seeResult(HEADLINE.failed, '1/2');
      await press('课程目录');
    });

    await test.step('finds the missed word, and knows it now', async () => {
      await press('返回');
      await press('我的藏书');
      await page.getByRole('tab', { name: '错题本' }).click();
      await expect(page.getByText('错误 1次')).toBeVisible();
      await press('开始练习');
      await expect(field).toBeFocused();
      // The network returns in the middle of the exercise, so the synchronising that follows must
      // not disturb the answer.
      await device.goOnline();
      await page.keyboard.type('colour');
      await page.keyboard.press('Enter');
      await press('下一题');
      await seeResult(HEADLINE.passed, '1/1');
      await press('返回');
    });

    await test.step('talks to a coach', async () => {
      await press('AI对话');
      await press('餐厅点餐');
      const [first, second] = questionsOf('餐厅点餐');
      // The only sentence that is sent, which is why the summary speaks of 1.
      await press(anyAnswerTo(first!));
      await press('发送消息');
      // The first reply waits until the services have loaded their grammar checker.
      const LOADED = { timeout: 40_000 };
      await expect(page.getByText(second!.question.english)).toBeVisible(LOADED);
      await press('结束会话');
      await expect(page.getByText(/你在“餐厅点餐”里说了 1 句/)).toBeVisible(LOADED);
      await press('返回 AI 对话');
      await press('返回');
      // Going back leads to where the conversation was started from, with the same tab still
      // chosen.
      await expect(page.getByRole('tab', { name: '错题本', selected: true })).toBeVisible();
    });

    await test.step('reads an article, and answers its questions', async () => {
      await press('知识库');
      await page.getByRole('searchbox').fill('an：听');
      await press(/^a 还是 an/);
      await press('学完去练习');
      // Patterns stand for choices and strings for text to fill in, and the type check below tells
      // them apart.
      for (const answer of [/ an$/, / a useful book$/, 'a', 'I need an umbrella.', '看读音']) {
        if (typeof answer === 'string') await page.getByRole('textbox', { name: '答案' }).fill(answer);
        else await page.getByRole('radio', { name: answer }).click();
        await press('提交并继续');
        // The button has another name after the last question.
        await press(/^(下一题|完成练习)$/);
      }
      await expect(page.getByRole('button', { name: '学完去练习' })).toBeVisible();
    });

    await test.step('stands in the ranking, and signs out', async () => {
      await press('排行榜');
      const standing = page.getByRole('region', { name: '我的排名' });
      await expect(standing).toContainText(/第 \d+ 名/);
      // The time spent so far must have arrived in the ranking.
      await expect(standing).not.toContainText('0小时00分钟00秒');
      await press('我的');
      await press('退出登录');
      await press('确认退出');
      await expect(page.getByRole('heading', { name: '登录您的账号' })).toBeVisible();
    });

    await test.step('finds all of it on a second device', async () => {
      // A new context has nothing stored, and the first device has signed out, so whatever appears
      // here was uploaded before.
      const tablet = await browser.newContext();
      const other = await tablet.newPage();
      const pressThere = pressIn(other);
      await other.goto('/');
      await pressThere('同意');
      await other.getByRole('tab', { name: '验证码登录' }).click();
      await other.getByLabel('手机号', { exact: true }).fill(learner.phone);
      await pressThere('获取验证码');
      await other.getByLabel('验证码', { exact: true }).fill(await learner.code());
      await other.getByRole('checkbox').click();
      await pressThere('登录');

      // The first page appears only after the download of all data.
      await expect(other.getByRole('button', { name: '三年级上册同步词汇' })).toBeVisible({ timeout: 30_000 });
      // The study time must have come along as well.
      await expect(other.getByText('0:00', { exact: true })).toBeHidden();
      await pressThere('我和我的朋友');
      await expect(other.getByText('已学习 1/4 课程')).toBeVisible();
      await pressThere('我的藏书');
      await other.getByRole('tab', { name: '错题本' }).click();
      // The word was answered correctly in the meantime but stays in the mistake book.
      await expect(other.getByRole('button', { name: '播放 colour' })).toBeVisible();
      await pressThere('AI对话');
      await pressThere('最近会话');
      await pressThere(/^餐厅点餐，/);
      // The same call chose the answer that was sent, so the old conversation has to contain it.
      await expect(other.getByText(anyAnswerTo(questionsOf('餐厅点餐')[0]!)).first()).toBeVisible();
      await tablet.close();
    });
  },
);
