import { join } from 'node:path';
import { readFolder, type StaticFile } from './staticFiles.ts';

/** The privacy pages, light and dark, under their file names: "english-yinsi.html?theme=dark". */
export function readLegalPages(): (name: string, theme: string) => StaticFile | undefined {
  const files = readFolder(join(import.meta.dirname, 'legal'));
  const style = `<style>${files.get('/page.css')!.body}</style>`;
  const dressed = (theme: 'light' | 'dark') =>
    new Map(
      [...files]
        .filter(([path]) => path.endsWith('.html'))
        .map(([path, { type, body }]) => [
          path,
          {
            type,
            body: String(body)
              .replace('<html ', `<html data-theme="${theme}" `)
              .replace('</head>', `${style}\n</head>`),
          },
        ]),
    );
  const pages = { light: dressed('light'), dark: dressed('dark') };
  return (name, theme) => pages[theme === 'dark' ? 'dark' : 'light'].get(`/${name}`);
}
