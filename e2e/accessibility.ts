import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Page } from '@playwright/test';
import type { RunOptions } from 'axe-core';
import { root } from '../scripts/programs.ts';
import { expect } from './journey.ts';
import { findLayoutFaults } from './layout.ts';
import { PHONE } from './phoneSize.ts';

declare global {
  interface Window {
    axe: typeof import('axe-core');
  }
}

/** The minified file is twice as fast as `axe.source`. */
const AXE = readFileSync(join(root, 'node_modules/axe-core/axe.min.js'), 'utf8');

export const PHONE_LOOKS = [
  { name: 'phone, light', size: PHONE, colorScheme: 'light' },
  { name: 'phone, dark', size: PHONE, colorScheme: 'dark' },
] as const;
const LOOKS = [
  ...PHONE_LOOKS,
  { name: 'desktop, dark', size: { width: 1280, height: 800 }, colorScheme: 'dark' },
] as const;
/** The smallest phone, and a desktop that is zoomed to 200 %. */
const SMALL_WINDOWS = [
  { width: 320, height: 568 },
  { width: 640, height: 400 },
];

/** This rule is off, because the name of a card is only its title. */
const NAME_CONTAINS_ALL_TEXT = 'label-content-name-mismatch';

/** By default axe ignores single letters, but the app draws typed words letter by letter. */
const CONTRAST_OF_LETTERS = {
  ignoreLength: true,
  ignoreUnicode: true, // icons
  boldValue: 700,
  boldTextPt: 14,
  largeTextPt: 18,
  contrastRatio: { normal: { expected: 4.5 }, large: { expected: 3 } },
  pseudoSizeThreshold: 0.25,
  shadowOutlineEmMax: 0.2,
  textStrokeEmMin: 0.03,
};

const AXE_OPTIONS: RunOptions & { checks: object } = {
  resultTypes: ['violations'],
  rules: { [NAME_CONTAINS_ALL_TEXT]: { enabled: false } },
  checks: { 'color-contrast': { options: CONTRAST_OF_LETTERS } },
};

async function findFaults(page: Page): Promise<string[]> {
  if (!(await page.evaluate(() => 'axe' in window))) await page.evaluate(AXE);
  const { violations } = await page.evaluate((options) => window.axe.run(options), AXE_OPTIONS);
  return violations.flatMap(({ id, nodes }) =>
    nodes.map(({ html, any, all, none }) => `${id}: ${html.slice(0, 160)} ${[...any, ...all, ...none][0]?.message}`),
  );
}

export async function expectAccessible(page: Page): Promise<void> {
  for (const size of SMALL_WINDOWS) {
    await page.setViewportSize(size);
    const name = `${size.width}×${size.height}`;
    await expect.poll(() => page.evaluate(findLayoutFaults), { message: name }).toEqual([]);
  }
  await expectReadable(page);
}

export async function expectReadable(page: Page, looks: readonly (typeof LOOKS)[number][] = LOOKS): Promise<void> {
  for (const { name, size, colorScheme } of looks) {
    await page.setViewportSize(size);
    await page.emulateMedia({ colorScheme });
    await waitForAnimations(page);
    // Checks again until there's no fault, since `waitForAnimations` doesn't see animations drawn by JavaScript.
    await expect.poll(() => findFaults(page), { message: name }).toEqual([]);
  }
}

/** During an animation, text can have too little contrast. */
const waitForAnimations = (page: Page) =>
  page.evaluate(async () => {
    const isMoving = () =>
      document
        .getAnimations()
        .some((one) => one.playState === 'running' && one.effect?.getTiming().iterations !== Infinity);
    const frame = () => new Promise(requestAnimationFrame);
    await frame();
    await frame();
    for (let frames = 0; frames < 120 && isMoving(); frames++) await frame();
  });
