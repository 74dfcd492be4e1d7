/*
 * Prepares the legal pages once, in a light and a dark version with style and numbers filled in,
 * so that a request is only a lookup.
 */
import { join } from 'node:path';
import { LIMITS, WRONG_TRIES_MINUTES } from './limits.ts';
import { CODE_LIFE_MINUTES } from './smsCodes.ts';
import { readFolder, type StaticFile } from './staticFiles.ts';

/**
 * Taken from the constants themselves, so that the pages follow when one changes.
 */
const PLACEHOLDERS = {
  codeMinutes: CODE_LIFE_MINUTES,
  wrongCodes: LIMITS.wrongCode.ofSource.most,
  waitMinutes: WRONG_TRIES_MINUTES,
};

const filledIn = (page: string): string =>
  Object.entries(PLACEHOLDERS).reduce((text, [name, value]) => text.replaceAll(`{${name}}`, String(value)), page);

export function readLegalPages(ownFolder?: string): (name: string, theme: string) => StaticFile | undefined {
  // Later entries win: a file in `ownFolder` replaces the one with the same path, even
  // `/page.css`.
  const files = new Map([
    ...readFolder(join(import.meta.dirname, 'legal')),
    ...(ownFolder === undefined ? [] : readFolder(ownFolder)),
  ]);
  const style = `<style>${files.get('/page.css')!.body}</style>`;
  const dressed = (theme: 'light' | 'dark') =>
    new Map(
      [...files]
        .filter(([path]) => path.endsWith('.html'))
        .map(([path, { type, body }]) => [
          path,
          {
            type,
            body: filledIn(String(body))
              .replace('<html ', `<html data-theme="${theme}" `)
              .replace('</head>', `${style}\n</head>`),
          },
        ]),
    );
  const pages = { light: dressed('light'), dark: dressed('dark') };
  // Any theme other than "dark" gives the light page, and an unknown name gives undefined.
  return (name, theme) => pages[theme === 'dark' ? 'dark' : 'light'].get(`/${name}`);
}
