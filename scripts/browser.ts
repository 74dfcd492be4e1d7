import { accessSync, constants } from 'node:fs';
import { delimiter, join } from 'node:path';
import { chromium } from '@playwright/test';
import { Advice, run } from './programs.ts';

const browsers = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'];

/** On Windows and Macs, installed browsers aren't on PATH. */
function browsersOutsidePath(): string[] {
  const { PROGRAMFILES, LOCALAPPDATA, 'PROGRAMFILES(X86)': PROGRAMFILES_X86 } = process.env;
  const windows = [PROGRAMFILES, PROGRAMFILES_X86, LOCALAPPDATA].flatMap((folder) =>
    folder
      ? ['Google/Chrome/Application/chrome.exe', 'Microsoft/Edge/Application/msedge.exe'].map((path) =>
          join(folder, path),
        )
      : [],
  );
  const mac = ['Google Chrome', 'Microsoft Edge'].map((name) => `/Applications/${name}.app/Contents/MacOS/${name}`);
  return [...windows, ...mac];
}

/** The environment variable CHROMIUM comes first. */
export function findBrowser(names = browsers): string | undefined {
  if (process.env.CHROMIUM) return process.env.CHROMIUM;
  const folders: string[] = (process.env.PATH ?? '').split(delimiter);
  const onPath = folders.flatMap((folder) => names.map((name) => join(folder, name)));
  return [...onPath, chromium.executablePath(), ...browsersOutsidePath()].find(isProgram);
}

/**
 * A headless browser takes half the processor time, but has no microphone. Undefined stands for Playwright's own, which
 * it starts unless another browser is named.
 */
export function findLightBrowser(): string | undefined {
  const browser = findBrowser(['chromium-headless-shell', ...browsers]);
  return browser === chromium.executablePath() ? undefined : browser;
}

function isProgram(path: string): boolean {
  try {
    accessSync(path, constants.X_OK);
    return true;
  } catch {
    return false;
  }
}

const isRoot = process.getuid?.() === 0;

export async function ensureBrowser(): Promise<void> {
  const browser = await installBrowser();
  if (process.platform !== 'linux') return;
  const hasLibraries = async () => !(await run(`"${browser}" --version`)).output.includes('shared libraries');
  if (await hasLibraries()) return;
  // A new WSL, for example, lacks libraries that the browser needs.
  const install = 'playwright install-deps chromium';
  if (isRoot) await run(install);
  if (!(await hasLibraries()))
    throw new Advice(`The browser needs libraries that this system lacks. They come with: sudo npx ${install}`);
}

async function installBrowser(): Promise<string> {
  const install = 'apt-get update && apt-get install --yes --no-install-recommends chromium fonts-noto-cjk';
  const ways = [
    'playwright install chromium',
    // Only root can install packages of the system.
    ...(isRoot ? [`${install} chromium-headless-shell`, install] : []),
  ];
  for (const way of ways) {
    const found = findBrowser();
    if (found) return found;
    await run(way, { env: { DEBIAN_FRONTEND: 'noninteractive' } });
  }
  const found = findBrowser();
  if (found) return found;
  throw new Advice(
    'The journeys need a browser: install Chromium or Chrome, or name one with CHROMIUM=/path/to/chromium.',
  );
}
