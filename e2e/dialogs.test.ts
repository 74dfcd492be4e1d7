/*
 * Opens the dialogs and menus of the main pages one after the other, and checks that each is
 * readable in the looks of a phone. A table lists the buttons to press for each address, and each
 * address becomes a test of its own.
 */
import { Device } from '../services/testDevice.ts';
import { DEFAULT_BOOK_NAME } from '../src/data/books/favoriteRules.ts';
import { expectReadable, PHONE_LOOKS } from './accessibility.ts';
import { expect, test } from './session.ts';

/**
 * A string matches any button whose name contains it. Patterns with ^ tie the match to the start
 * of the name.
 */
const BUTTONS_THAT_OPEN_DIALOGS: Record<string, (string | RegExp)[]> = {
  '/home': ['设置阅读目标时长'],
  '/profile': ['编辑资料', /登录密码/, '注销账号', '退出登录', /服务条款/, /开源许可/, /意见反馈/, /投诉/, /联系我们/],
  '/device-management': [/^退出登录：/],
  '/coursePacks': ['筛选', '求辞书', '设置'],
  '/course/lexivo_book133': ['查看更多', /^开始学习/],
  '/mistakeBook': ['错题日期', '错题次数'],
  '/favoriteBook': ['新建收藏本', new RegExp(`^${DEFAULT_BOOK_NAME}`)],
  '/ai-talk': ['最近会话', '会话设置'],
  '/lesson/Text_airport?coursePackId=lexivo_book1012': ['返回', '学习选项', '学习设置', '收藏'],
};

const addedAt = new Date().toISOString();
const mistake = { id: 'apple', english: 'apple', chinese: '苹果', type: 'word', wrongCount: 4, addedAt };
/**
 * Gives the mistake book something to show, since the menus of an empty list could differ.
 */
const book = { id: 'book', date: addedAt.slice(0, 10), createdAt: addedAt, updatedAt: addedAt, mistakes: [mistake] };

test.use({ contextOptions: { reducedMotion: 'reduce' } });

for (const [address, buttons] of Object.entries(BUTTONS_THAT_OPEN_DIALOGS)) {
  test(`what opens above ${address} can be read by everybody`, async ({ page, learner, services, openSignedIn }) => {
    const other = await Device.signIn(services.url, learner.phone, services.codes);
    await other.upload('mistakeBook', [book]);
    await openSignedIn(address);
    // Some buttons open a dialog and others a menu, so either role counts.
    const opened = page.getByRole('dialog').or(page.getByRole('menu')).first();
    for (const name of buttons) {
      await test.step(`${name}`, async () => {
        await page.getByRole('button', { name }).first().click();
        await expect(opened).toBeVisible();
        await expectReadable(page, PHONE_LOOKS); // in a wide window, some dialogs are part of the page
        await page.keyboard.press('Escape');
        // Escape has to close it completely, because the next button lies on the page underneath.
        await expect(opened).toBeHidden();
      });
    }
  });
}
