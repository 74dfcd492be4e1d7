import { expect, test } from './session.ts';

declare global {
  /** All players that have sounded so far, once for each time. */
  var sounded: HTMLMediaElement[];
}

function listen(): void {
  globalThis.sounded = [];
  const { play } = HTMLMediaElement.prototype;
  HTMLMediaElement.prototype.play = function (this: HTMLMediaElement) {
    this.addEventListener('playing', () => sounded.push(this), { once: true });
    return play.call(this);
  };
}

test('a lesson says its word twice, and then waits for the learner', async ({ page, openSignedIn }) => {
  const times = () => page.evaluate(() => sounded.length);
  await page.addInitScript(listen);
  await openSignedIn('/course/lexivo_book133');
  await page
    .getByRole('button', { name: /^开始学习：/ })
    .first()
    .click();
  await expect(page).toHaveURL(/\/lesson\//);
  await expect.poll(times, { timeout: 20_000 }).toBe(2);
  await page.waitForTimeout(2500); // longer than a word and the pause before it
  expect(await times()).toBe(2);
  expect(await page.evaluate(() => sounded.every((element) => element.paused))).toBe(true);
});
