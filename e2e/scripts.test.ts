import { globSync, readFileSync } from 'node:fs';
import { basename, join } from 'node:path';
import { createContext, runInContext } from 'node:vm';
import { brotliCompressSync, constants } from 'node:zlib';
import { root } from '../scripts/programs.ts';
import { expect, test } from './journey.ts';

const folder = join(root, 'dist/web');
const read = (path: string) => readFileSync(join(folder, path), 'utf8');

test('each page gets all the code that it imports', () => {
  const started: number[] = [];
  // `__r` notes which modules are to be started, and doesn't start them.
  const page = createContext({ __pages: {}, __r: (module: number) => started.push(module) });
  /** By module: those that it imports. */
  const modulesIn = (scripts: string[]) => {
    const modules = new Map<number, number[]>();
    // Code of modules is never called, just their imports are noted. Each call of `modulesIn` puts
    // in a new `__d`, so its map holds the modules of its own scripts alone.
    page.__d = (_code: unknown, module: number, imports: object) =>
      modules.set(module, Object.values(imports).filter(Number.isInteger));
    for (const path of scripts) runInContext(read(path), page);
    return modules;
  };

  const first = modulesIn([...read('index.html').matchAll(/<script src="([^"]+)/g)].map(([, path]) => path!));
  // The list of pages is read after the first scripts have run, since they can fill it.
  const pages = new Map(Object.entries<string[]>(page.__pages).map(([number, scripts]) => [Number(number), scripts]));
  // Modules started at once come with no scripts of their own, so the first scripts must hold all
  // that they need.
  for (const [number, scripts] of [...started.map((module) => [module, []] as const), ...pages]) {
    const modules = new Map([...first, ...modulesIn([...scripts])]);
    const needed = new Set([number]);
    // A set also visits what is added during the loop, so imports of imports are followed, and a
    // circle ends. Imported pages are skipped because they have their own turn in the outer loop.
    for (const module of needed) for (const next of modules.get(module) ?? []) if (!pages.has(next)) needed.add(next);
    const missing = [...needed].filter((module) => !modules.has(module));
    expect(missing, `of the page with ${scripts.join()}`).toEqual([]);
  }
});

test('each release renames the main script, by which an open page notices it, and costs at most 60 kB', () => {
  const { index, runtime, ...scripts } = Object.fromEntries(
    globSync('_expo/**/*.js', { cwd: folder }).map((path) => [basename(path).split('-')[0]!, path]),
  );
  const bytesOf = (path = '') =>
    brotliCompressSync(read(path), { params: { [constants.BROTLI_PARAM_QUALITY]: 6 } }).length;
  for (const [name, path] of Object.entries(scripts)) {
    // A script that ends with a line such as `var abc;` is known by that name, any other by its
    // file name. The main script must contain this mark, so a new mark changes the main script
    // too.
    const mark = /\nvar (\w+);$/.exec(read(path))?.[1] ?? basename(path);
    expect(read(index!)).toContain(mark);
    if (['libraries', 'offlineWords', 'randomPicks'].includes(name)) continue; // rarely change
    // Each script is counted together with the main one: 45,000 and 14,000 bytes pass, 45,000 and
    // 15,000 don't.
    expect(bytesOf(index) + bytesOf(path), `${name}: divide it in scripts/webFiles.ts`).toBeLessThan(60_000);
  }
});
