import type { Page } from '@playwright/test';
import { type Sight, walk, type Walkable } from './walk.ts';
import { expect, test } from './session.ts';

// `WALKS=200 SEED=1 npm run e2e -- randomWalk` takes more walks; `STEPS='[…]'` repeats the steps of a failure.

const WALKS = Number(process.env.WALKS ?? 4);
const FIRST_SEED = Number(process.env.SEED ?? 1);
const STEPS = process.env.STEPS ? (JSON.parse(process.env.STEPS) as string[]) : 80;

/** The pause after each tap, in which another page may open. */
const ANSWER_MS = 80;

/** The pause before Back or Forward: the browser's history changes a moment after a dialog has opened or closed. */
const REACTION_MS = 150;

/** Buttons that the random test doesn't tap: they sign the learner out, or open a dialog of the system. */
const NOT_TAPPED = /^(确认退出|验证并注销|更换头像|上传)/;

/** Runs in the page: numbers all controls that can be tapped, and gives their names. */
function findControls(): string[] {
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

/** Runs in the page: the point at which to tap a control, or null if something covers it. */
function reach(number: number): { x: number; y: number } | null {
  const element = document.querySelector(`[data-walk="${number}"]`);
  element?.scrollIntoView({ block: 'center', inline: 'center' });
  const box = element?.getBoundingClientRect();
  if (!element || !box?.width) return null;
  const [x, y] = [box.left + box.width / 2, box.top + box.height / 2];
  const there = document.elementFromPoint(x, y);
  return there && element.contains(there) ? { x, y } : null;
}

/** Reads what the page shows, and whether the page is empty or has failed. Runs in the browser. */
function look(): Sight {
  const texts = document.body.innerText.trim();
  const page = location.pathname + location.search;
  const fault = /^出错了$/m.test(texts) ? `${page} can't be drawn.` : texts ? '' : `${page} is empty.`;
  const fields = [...document.querySelectorAll('input')].map((field) => field.value);
  const dialogs = document.querySelectorAll('[aria-modal]').length;
  return { page, fault, all: [page, texts, ...fields, dialogs].join('\n') };
}

/** Runs in the page: presses the browser's Back or Forward button. Gives whether a dialog or lesson is open. */
const travel = ({ entries, reaction }: { entries: number; reaction: number }): Promise<boolean> =>
  new Promise((resolve) => {
    setTimeout(() => {
      resolve(Boolean(history.state?.layers));
      setTimeout(() => History.prototype.go.call(history, entries)); // the app has a `go` of its own
    }, reaction);
  });

function inBrowser(page: Page, errors: string[]): Walkable {
  return {
    async look() {
      if (/favicon|^about:/.test(page.url())) return { page: '', all: '', isOut: true };
      const sight = await page.evaluate(look).catch(() => null);
      if (!sight) {
        await page.waitForLoadState(); // the page is being left
        return this.look();
      }
      return errors.length ? { ...sight, fault: errors.join('\n') } : sight;
    },
    controls: () => page.evaluate(findControls),
    async tap(name, index) {
      const point = NOT_TAPPED.test(name) ? null : await page.evaluate(reach, index);
      if (!point) return false;
      await page.mouse.click(point.x, point.y);
      await page.waitForTimeout(ANSWER_MS);
      return true;
    },
    back: () => page.evaluate(travel, { entries: -1, reaction: REACTION_MS }),
    enter: async () => void (await page.goForward()),
    others: {
      '<forward>': {
        share: 6,
        async run() {
          await page.evaluate(travel, { entries: 1, reaction: REACTION_MS });
          await page.waitForTimeout(ANSWER_MS);
        },
      },
      '<escape>': { share: 3, run: () => page.keyboard.press('Escape') },
      '<reload>': {
        share: 1,
        async run() {
          await page.waitForTimeout(REACTION_MS);
          await page.reload().catch(() => page.reload()); // on a busy machine, a dialog that has just closed still goes back in the history, which ends the first reload
        },
      },
    },
    // Whether a page stays in the browser's history when the next page opens: conversations, lessons and results don't.
    isKept: (address) =>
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
    expectedErrors.push(/404/, /503/); // not every word has a drawing, and on a busy machine some are spoken too late
    const errors: string[] = [];
    page.on('pageerror', (error) => errors.push(String(error.stack)));
    await openSignedIn('/home');
    await expect(page.getByRole('heading').first()).toBeVisible();
    const pages = await walk(inBrowser(page, errors), seed, STEPS);
    expect(pages.size).toBeGreaterThan(1);
  });
}
