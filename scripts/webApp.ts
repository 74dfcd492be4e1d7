import { createHash } from 'node:crypto';
import { existsSync, globSync, readFileSync, renameSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { setTimeout } from 'node:timers/promises';
import { fingerprintOf } from './fingerprint.ts';
import { Advice, root, run } from './programs.ts';

const REPLACE_TIMEOUT_MS = 20_000;

const fingerprintFile = 'fingerprint.txt';
const madeOf = [
  '{assets,config,modules,public,src}/**/*',
  'public/.*/**/*', // what a site tells other programs, as in .well-known
  '{app,babel,metro}.config.*',
  '{index.ts,package-lock.json,tsconfig.json}',
  'scripts/{assetFolder.cjs,fingerprint.ts,notices.cjs,webApp.ts,bench/metro.config.cjs,bench/pages/*,licences/*}',
  'services/{content,pictures}/*.licence.txt',
];

/**
 * Builds the web app if its sources have changed, and gives its folder. A build for a site of one's own gets a separate
 * folder, which later builds for the local services don't replace.
 */
export const buildWebApp = (): Promise<string> => buildWeb(process.env.LEXIVO_CONFIG ? 'site' : 'web', {});

/** Tests and benchmarks use local services, even if LEXIVO_CONFIG is still set in the terminal. */
const forgetSite = () => Reflect.deleteProperty(process.env, 'LEXIVO_CONFIG');

export function buildLocalWebApp(): Promise<string> {
  forgetSite();
  return buildWebApp();
}

/** Builds a page of the benchmark in place of the app. */
export const buildBenchPage = (page: string): Promise<string> =>
  buildWeb(`bench-${page}`, {
    BENCH_PAGE: page,
    EXPO_OVERRIDE_METRO_CONFIG: join(root, 'scripts/bench/metro.config.cjs'),
  });

/** Builds the Android app as a script for Node, with React's warnings for developers. Gives its folder. */
export function buildPhoneApp(): Promise<string> {
  forgetSite();
  return build('phone', '--platform android --dev --no-bytecode --no-minify');
}

const buildWeb = (name: string, settings: Record<string, string>): Promise<string> =>
  build(
    name,
    '--platform web',
    { EXPO_UNSTABLE_METRO_OPTIMIZE_GRAPH: '1', EXPO_UNSTABLE_TREE_SHAKING: '1', ...settings },
    (folder, fingerprint) => {
      hurryFirstPage(folder);
      listForOffline(folder, fingerprint);
    },
  );

async function build(
  name: string,
  options: string,
  env: Record<string, string> = {},
  finish: (folder: string, fingerprint: string) => void = () => {},
): Promise<string> {
  const folder = join(root, 'dist', name);
  const fingerprint = fingerprintOf(madeOf);
  const built = join(folder, fingerprintFile);
  if (existsSync(built) && readFileSync(built, 'utf8') === fingerprint) return folder;

  console.log(
    'Building the app. This takes about 20 seconds, the first time a minute or two, and only happens after changes.',
  );
  // Built in a temporary folder, since a server may still be using the old build.
  const fresh = `${folder}-${process.pid}`;
  // Tries again, since Windows releases the files of an interrupted build only after a moment.
  process.once('exit', () => rmSync(fresh, { recursive: true, force: true, maxRetries: 5 }));
  const { ok, output } = await run(`expo export ${options} --output-dir "${fresh}"`, { env });
  if (!ok) throw new Advice(`The app can't be built:\n${output}`);
  finish(fresh, fingerprint);
  writeFileSync(join(fresh, fingerprintFile), fingerprint);
  await replaceFolder(folder, fresh);
  return folder;
}

/**
 * Tries again for a while: on Windows a virus scanner may lock the files, or another command replaces the folder too.
 */
async function replaceFolder(folder: string, fresh: string): Promise<void> {
  const giveUpAt = Date.now() + REPLACE_TIMEOUT_MS;
  for (;;) {
    try {
      rmSync(folder, { recursive: true, force: true });
      return renameSync(fresh, folder);
    } catch (error) {
      if (!/EPERM|EACCES|EBUSY|ENOTEMPTY/.test(String(error)) || Date.now() > giveUpAt) throw error;
      await setTimeout(200);
    }
  }
}

/**
 * Adds preload links, so that the first page's fonts and scripts load together with the main script, and not after it.
 */
function hurryFirstPage(webFolder: string): void {
  const preloads = (addresses: string[], kind: string) =>
    addresses.map((address) => `<link rel="preload" href="${address}" ${kind} />`);
  const links = [
    ...preloads(addressesOf('assets/**/*.ttf', webFolder), 'as="font" type="font/ttf" crossorigin'),
    ...preloads(scriptsOf('HomeScreen', webFolder), 'as="script"'),
  ];
  const page = join(webFolder, 'index.html');
  writeFileSync(page, readFileSync(page, 'utf8').replace('</head>', `${links.join('\n')}\n</head>`));
}

/** The scripts that a screen needs, read from the list in the main script. */
function scriptsOf(screen: string, webFolder: string): string[] {
  const [mainScript] = globSync('_expo/**/index-*.js', { cwd: webFolder });
  const scripts = mainScript && readFileSync(join(webFolder, mainScript), 'utf8');
  const list = scripts?.match(new RegExp(`\\["[^\\]]*/${screen}-[^\\]]*\\]`));
  return list ? JSON.parse(list[0]) : [];
}

const addressesOf = (files: string, webFolder: string): string[] =>
  globSync(files, { cwd: webFolder }).map((path) => `/${path.replaceAll('\\', '/')}`);

function listForOffline(webFolder: string, build: string): void {
  const worker = join(webFolder, 'offline.js');
  const files = addressesOf('{_expo,assets}/**/*.*', webFolder).map(
    (path) => [path, readFileSync(join(webFolder, path))] as const,
  );
  writeFileSync(worker, fillWorker(readFileSync(worker, 'utf8'), build, files));
}

/** Writes into public/offline.js which files a browser has to store, and their hashes. */
export function fillWorker(
  worker: string,
  build: string,
  files: readonly (readonly [path: string, body: string | Uint8Array])[],
): string {
  const hashes = files.map(([path, body]) => [path, createHash('sha256').update(body).digest('base64')]);
  return worker
    .replace(/^const BUILD = .*$/m, `const BUILD = ${JSON.stringify(build)};`)
    .replace(/^const FILES = .*$/m, `const FILES = ${JSON.stringify(Object.fromEntries(hashes))};`);
}
