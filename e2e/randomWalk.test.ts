import type { Page } from '@playwright/test';
import { MISSING_WORD_PICTURE } from './lessons.ts';
import { type ScreenState, walk, type Walkable } from './walk.ts';
import { expect, test } from './session.ts';

// `WALKS=200 SEED=1 npm run e2e -- randomWalk` tests more walks. `STEPS='[…]'` repeats a failed one.

const WALKS = Number(process.env.WALKS ?? 4);
const FIRST_SEED = Number(process.env.SEED ?? 1);
const STEPS = process.env.STEPS ? (JSON.parse(process.env.STEPS) as string[]) : 80;

const PAUSE_AFTER_TAP_MS = 80;

/** The browser's history changes a moment after a dialog has opened or closed. */
const HISTORY_DELAY_MS = 150;

/** These buttons sign the learner out, or open a dialog of the system. */
const BUTTONS_NOT_TAPPED = /^(确认退出|验证并注销|更换头像|上传)/;

// These functions run in the page, so they can use nothing else from this file.

/** Gives the names of all controls, and numbers the controls so that `findTapPoint` finds them again. */
function readControlNames(): string[] {
  const CONTROLS =
    'button, [role=button], [role=tab], [role=radio], [role=switch], [role=checkbox], [role=link], [role=menuitem]';
  const isOpen = (element: Element) =>
    element.checkVisibility({ opacityProperty: true, visibilityProperty: true }) &&
    !element.closest('[aria-hidden=true], [aria-disabled=true], [inert], :disabled');
  const names: string[] = [];
  for (const element of document.querySelectorAll<HTMLElement>(CONTROLS)) {
    delete element.dataset.walk;
    if (!isOpen(element)) continue;
    element.dataset.walk = String(names.length);
    names.push((element.getAttribute('aria-label') ?? element.textContent ?? '').trim().slice(0, 30));
  }
  return names;
}

/** Gives null if something covers the control. */
function findTapPoint(number: number): { x: number; y: number } | null {
  const element = document.querySelector(`[data-walk="${number}"]`);
  element?.scrollIntoView({ block: 'center', inline: 'center' });
  const box = element?.getBoundingClientRect();
  if (!element || !box?.width) return null;
  const [x, y] = [box.left + box.width / 2, box.top + box.height / 2];
  const there = document.elementFromPoint(x, y);
  return there && element.contains(there) ? { x, y } : null;
}

function look(): ScreenState {
  const texts = document.body.innerText.trim();
  const page = location.pathname + location.search;
  const fault = /^出错了$/m.test(texts) ? `${page} can't be drawn.` : texts ? '' : `${page} is empty.`;
  const fields = [...document.querySelectorAll('input')].map((field) => field.value);
  const dialogs = document.querySelectorAll('[aria-modal]').length;
  return { page, fault, contents: [page, texts, ...fields, dialogs].join('\n') };
}

/** Goes back or forward, and gives whether a dialog or lesson was open before. */
const goInHistory = ({ entries, delay }: { entries: number; delay: number }): Promise<boolean> =>
  new Promise((resolve) => {
    setTimeout(() => {
      resolve(Boolean(history.state?.layers));
      setTimeout(() => History.prototype.go.call(history, entries)); // the app replaces `history.go`
    }, delay);
  });

function inBrowser(page: Page, errors: string[]): Walkable {
  return {
    async look() {
      if (/favicon|^about:/.test(page.url())) return { page: '', contents: '', hasLeftApp: true };
      const sight = await page.evaluate(look).catch(() => null);
      if (!sight) {
        await page.waitForLoadState(); // the page is being left
        return this.look();
      }
      return errors.length ? { ...sight, fault: errors.join('\n') } : sight;
    },
    controlNames: () => page.evaluate(readControlNames),
    async tap(name, index) {
      const point = BUTTONS_NOT_TAPPED.test(name) ? null : await page.evaluate(findTapPoint, index);
      if (!point) return false;
      await page.mouse.click(point.x, point.y);
      await page.waitForTimeout(PAUSE_AFTER_TAP_MS);
      return true;
    },
    back: () => page.evaluate(goInHistory, { entries: -1, delay: HISTORY_DELAY_MS }),
    returnToApp: async () => void (await page.goForward()),
    others: {
      '<forward>': {
        percent: 6,
        async run() {
          await page.evaluate(goInHistory, { entries: 1, delay: HISTORY_DELAY_MS });
          await page.waitForTimeout(PAUSE_AFTER_TAP_MS);
        },
      },
      '<escape>': { percent: 3, run: () => page.keyboard.press('Escape') },
      '<reload>': {
        percent: 1,
        async run() {
          await page.waitForTimeout(HISTORY_DELAY_MS);
          await page.reload().catch(() => page.reload()); // a dialog that has just closed can cancel the first reload
        },
      },
    },
    staysInHistory: (address) =>
      !/^\/(ai-talk\/[^/]+|lesson|wordlearn|wordlibrary-learn|summary|practice-method)\b/.test(address),
  };
}

for (let seed = FIRST_SEED; seed < FIRST_SEED + (typeof STEPS === 'number' ? WALKS : 1); seed += 1) {
  test(`walk ${seed}: from wherever a learner goes, there is a way on`, async ({
    page,
    openSignedIn,
    expectedErrors,
  }) => {
    test.setTimeout(600_000);
    expectedErrors.push(MISSING_WORD_PICTURE, /503/); // on a busy machine, some words are spoken too late
    const errors: string[] = [];
    page.on('pageerror', (error) => errors.push(String(error.stack)));
    await openSignedIn('/home');
    await expect(page.getByRole('heading').first()).toBeVisible();
    const pages = await walk(inBrowser(page, errors), seed, STEPS);
    expect(pages.size).toBeGreaterThan(1);
  });
}
