/*
 * Bundles the app's entry script with its sources from one folder into a single CommonJS text and
 * compiles that once. Each call of the returned function runs the compiled script again with its
 * own module object, so instances share code but not the state of bundled modules. External
 * packages reach the script through the `require` it is given.
 */
import { createRequire } from 'node:module';
import { join } from 'node:path';
import { Script } from 'node:vm';
import { rolldown } from 'rolldown';
import type * as app from './app.ts';

export type App = typeof app;

export type DeviceApis = { modules: Record<string, unknown>; globals: Record<string, unknown> };

export const NEWEST_APP_FOLDER = join(import.meta.dirname, '../..');
const ownRequire = createRequire(import.meta.url);

/** Simulated devices have no screens, speakers or microphones. */
const LEFT_OUT: readonly [file: RegExp, instead: string][] = [
  [/shell\/screens\.tsx?$/, 'export const preloadHome = async () => {};'],
  [/sound\/effects\.ts$/, 'export const playSound = async () => {};'],
  [/speaking\/leftRecordings\.ts$/, 'export const removeLeftRecordings = async () => {};'],
];

/**
 * Null leaves a file to the normal loading; a match is replaced without reading the real file.
 */
const leaveOut = (file: string): string | null =>
  LEFT_OUT.find(([pattern]) => pattern.test(file.replaceAll('\\', '/')))?.[1] ?? null;

/** Gives a function that starts a new instance of the app. `change` can edit the app's code. */
export async function bundleApp(
  folder: string,
  globalNames: readonly string[],
  change = (code: string, _file: string) => code,
): Promise<(apis: DeviceApis) => App> {
  const bundle = await rolldown({
    cwd: folder,
    input: join(folder, 'scripts/storm/app.ts'),
    platform: 'neutral',
    resolve: {
      alias: { '@': join(folder, 'src') },
      extensions: ['.tsx', '.ts', '.mjs', '.js', '.json'],
      mainFields: ['module', 'main'],
    },
    external: [/^react/, /^@react-navigation/, /^expo/, /^@noble/],
    plugins: [{ name: 'change', transform: change, load: leaveOut }],
  });
  const { output } = await bundle.generate({ format: 'cjs' });
  const names = ['require', 'module', 'exports', ...globalNames];
  // As parameters, the given names hide this process's own globals from the app. The newline keeps
  // a comment at the end of the bundle from swallowing the closing brace.
  const start = new Script(`(function (${names.join()}) {${output[0].code}\n})`, { filename: 'app.js' });
  const run = start.runInThisContext() as (...given: unknown[]) => void;
  return ({ modules, globals }) => {
    const module = { exports: {} };
    // Packages that aren't given come from this process, whose module cache the instances share.
    const require = (name: string) => modules[name] ?? ownRequire(name);
    run(require, module, module.exports, ...globalNames.map((name) => globals[name]));
    return module.exports as App;
  };
}
