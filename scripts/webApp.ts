import { createHash } from 'node:crypto';
import { existsSync, globSync, readFileSync, renameSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { setTimeout } from 'node:timers/promises';
import { fingerprintOf } from './fingerprint.ts';
import { Advice, root, run } from './programs.ts';

const REPLACE_TIMEOUT_MS = 20_000;

const fingerprintFile = 'fingerprint.txt';
const SOURCES = [
  '{assets,config,modules,public,src}/**/*',
  'public/.*/**/*', // for example .well-known
  '{app,babel,metro}.config.*',
  '{index.ts,package.json,package-lock.json,tsconfig.json}',
  'scripts/{assetFolder,notices,paperMappings}.cjs',
  'scripts/{fingerprint.ts,webApp.ts,webFiles.ts,bench/metro.config.cjs,bench/pages/*,licences/*}',
  'services/{content,pictures}/*.licence.txt',
];

/** Builds for a public site have a separate folder, so that local builds don't replace them. */
export const buildWebApp = (): Promise<string> => buildWeb(process.env.LEXIVO_CONFIG ? 'site' : 'web', {});

/** Tests and benchmarks always use local services. */
const ignoreSiteConfiguration = () => Reflect.deleteProperty(process.env, 'LEXIVO_CONFIG');

export function buildLocalWebApp(): Promise<string> {
  ignoreSiteConfiguration();
  return buildWebApp();
}

export const buildBenchPage = (page: string): Promise<string> =>
  buildWeb(`bench-${page}`, {
    BENCH_PAGE: page,
    EXPO_OVERRIDE_METRO_CONFIG: join(root, 'scripts/bench/metro.config.cjs'),
  });

/** Builds the Android app's script for the simulated phone. */
export function buildPhoneApp(): Promise<string> {
  ignoreSiteConfiguration();
  return build('phone', '--platform android --dev --no-bytecode --no-minify');
}

const buildWeb = (name: string, settings: Record<string, string>): Promise<string> =>
  build(
    name,
    '--platform web',
    { EXPO_UNSTABLE_METRO_OPTIMIZE_GRAPH: '1', EXPO_UNSTABLE_TREE_SHAKING: '1', ...settings },
    (folder, fingerprint) => {
      addPreloadLinks(folder);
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
  const fingerprint = fingerprintOf(SOURCES);
  const built = join(folder, fingerprintFile);
  if (existsSync(built) && readFileSync(built, 'utf8') === fingerprint) return folder;

  console.log(
    'Building the app. This takes about 20 seconds, the first time a minute or two, and only happens after changes.',
  );
  // A server can still be using the old build, so the new one gets a temporary folder.
  const fresh = `${folder}-${process.pid}`;
  // Windows releases the files of an interrupted build only after a moment.
  process.once('exit', () => rmSync(fresh, { recursive: true, force: true, maxRetries: 5 }));
  const { ok, output } = await run(`expo export ${options} --output-dir "${fresh}"`, { env, onlyErrors: true });
  if (!ok) throw new Advice(`The app can't be built:\n${output}`);
  finish(fresh, fingerprint);
  writeFileSync(join(fresh, fingerprintFile), fingerprint);
  await replaceFolder(folder, fresh);
  return folder;
}

/** Tries again for some seconds, since a virus scanner can lock the files on Windows. */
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

/** The first page waits for its fonts, too. Without these links, browsers would ask for them only after the scripts. */
function addPreloadLinks(webFolder: string): void {
  const file = join(webFolder, 'index.html');
  const page = readFileSync(file, 'utf8');
  const scripts = [...page.matchAll(/<script src="([^"]+)/g)].map(([, address]) => address!);
  const preloads = (addresses: string[], kind: string) =>
    addresses.map((address) => `<link rel="preload" href="${address}" ${kind} />`);
  const links = [
    ...preloads(scripts, 'as="script"'),
    ...preloads(addressesOf('assets/**/*.ttf', webFolder), 'as="font" type="font/ttf" crossorigin'),
  ];
  writeFileSync(file, page.replace('</head>', `${links.join('\n')}\n</head>`));
}

const addressesOf = (files: string, webFolder: string): string[] =>
  globSync(files, { cwd: webFolder }).map((path) => `/${path.replaceAll('\\', '/')}`);

function listForOffline(webFolder: string, build: string): void {
  const worker = join(webFolder, 'offline.js');
  const files = addressesOf('{_expo,assets}/**/*.*', webFolder)
    .filter((path) => !path.includes('/learning-share/')) // 150 kB for a poster that no control opens yet
    .map((path) => [path, readFileSync(join(webFolder, path))] as const);
  writeFileSync(worker, fillWorker(readFileSync(worker, 'utf8'), build, files));
}

/** Completes public/offline.js with the list of files that browsers store for use offline. */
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
