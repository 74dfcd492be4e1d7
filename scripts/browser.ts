import { accessSync, constants } from 'node:fs';
import { delimiter, join } from 'node:path';
import { chromium } from '@playwright/test';
import { Advice, run } from './programs.ts';

const browsers = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'];

/** The browser that CHROMIUM names, one on PATH, or Playwright's own. */
export function findBrowser(names = browsers): string | undefined {
  if (process.env.CHROMIUM) return process.env.CHROMIUM;
  const folders: string[] = (process.env.PATH ?? '').split(delimiter);
  const onPath = folders.flatMap((folder) => names.map((name) => join(folder, name)));
  return [...onPath, chromium.executablePath()].find(isProgram);
}

/** One without windows takes half the processor time. It has no microphone. */
export const findLightBrowser = () => findBrowser(['chromium-headless-shell', ...browsers]);

function isProgram(path: string): boolean {
  try {
    accessSync(path, constants.X_OK);
    return true;
  } catch {
    return false; // Not there, or not for us.
  }
}

/** Gets a browser when there is none. */
export async function bringBrowser(): Promise<void> {
  const isRoot = process.getuid?.() === 0;
  const install = 'apt-get update && apt-get install --yes --no-install-recommends chromium fonts-noto-cjk';
  const ways = [
    'playwright install chromium',
    // The system's own package, with letters for Chinese.
    ...(isRoot ? [`${install} chromium-headless-shell`, install] : []),
  ];
  for (const way of ways) {
    if (findBrowser()) return;
    await run(way, { env: { DEBIAN_FRONTEND: 'noninteractive' } });
  }
  if (findBrowser()) return;
  throw new Advice(
    'The journeys need a browser: install Chromium or Chrome, or name one with CHROMIUM=/path/to/chromium.',
  );
}
