import { createHash } from 'node:crypto';
import { basename, extname, join, relative } from 'node:path';

// Expo cuts the web app into more than 150 scripts, and most of them get new names with each release. But browsers ask a
// plain web server for only six files at a time, and download again whatever has a new name. So this file puts Expo's
// modules into fewer scripts, and each of these gets a new name only when its own code changes.
//
// It reads what Expo's serializer returns (`Chunk`), and how Metro writes modules (`modulesOf`, `endOf`). If an update of
// Expo changes these, the build ends with an error, or e2e/scripts.test.ts finds a page that misses code.

/** The scripts of the first page. A module goes to the first that fits its path. */
const FIRST = { libraries: /node_modules/, data: /^src\/data/, app: /^(src\/(app|platform)|assets)/, home: /./ };

/** The scripts that later pages share. What only one page needs has a script of its own. */
const SHARED = {
  lessons: /^src\/(lesson|practice|speaking)/,
  words: /^src\/(dialogs|dictionary|text)/,
  pages: /^src\/(aitalk|books|knowledge|profile|results|settings|shell|word)/,
  ground: /./,
};

/** A file as Expo's serializer returns it. */
type Output = { type: string; filename: string; originFilename: string; source: string; metadata: object };

/** One of Expo's scripts. Modules and pages are absolute paths. */
type Chunk = Output & {
  metadata: {
    isAsync: boolean;
    modulePaths: string[];
    /** By module: the scripts of each page that it opens. Both are numbers. */
    paths: Record<number, Record<number, string[]>>;
    /** The scripts of each page. Only the main script has this list. */
    entryChunks?: Record<string, string[]>;
  };
};

type Module = { path: string; code: string; chunk: Chunk };
type NumberOf = (module: string) => number;
type Serialize = (
  entry: string,
  before: unknown,
  graph: unknown,
  options: { createModuleId: NumberOf },
) => Promise<{ artifacts?: Output[] }>;

const root = join(import.meta.dirname, '..');
const hashOf = (text: string) => createHash('md5').update(text).digest('hex');
const pathOf = (module: string) => relative(root, module).replaceAll('\\', '/');

/** Numbers modules by their paths. Counted in turn, a new module would change the numbers in nearly all scripts. */
export function numberByPath(): NumberOf {
  const numbers = new Map<string, number>();
  const taken = new Set<number>();
  return (module) => {
    const known = numbers.get(module);
    if (known !== undefined) return known;
    let number = parseInt(hashOf(pathOf(module)).slice(0, 8), 16);
    while (taken.has(number)) number += 1; // one build in a thousand has two modules with the same hash
    numbers.set(module, number);
    taken.add(number);
    return number;
  };
}

/** Only for browsers: Android and the development server have no such scripts. */
const isChunk = (file: Output): file is Chunk => 'entryPaths' in file.metadata;

/** Comes before Expo writes the page, which gets all scripts that aren't `isAsync`. */
export const withFewFiles =
  (serialize: Serialize): Serialize =>
  async (entry, before, graph, options) => {
    const output = await serialize(entry, before, graph, options);
    const { artifacts = [] } = output;
    const chunks = artifacts.filter(isChunk);
    if (chunks.length < 2) return output; // for example the benchmark's bare page
    const others = artifacts.filter((file) => !isChunk(file));
    return { ...output, artifacts: [...others, ...regroup(chunks, options.createModuleId)] };
  };

function regroup(chunks: Chunk[], numberOf: NumberOf): Output[] {
  const runtime = chunks.find(({ metadata }) => !metadata.modulePaths.length)!;
  const main = chunks.find(({ metadata }) => metadata.entryChunks)!;
  const pages = Object.entries(main.metadata.entryChunks!);
  const [, home] = pages.find(([page]) => page.includes('HomeScreen'))!;

  const scriptFor = ({ path, chunk }: Module): string => {
    if (path.includes('/expo-constants/')) return 'index'; // the version and the configuration
    const isFirst = chunk === main || home.includes(chunk.filename);
    const page = basename(chunk.originFilename, extname(chunk.originFilename));
    if (!isFirst && !page.startsWith('__shared')) return page;
    return Object.entries(isFirst ? FIRST : SHARED).find(([, paths]) => paths.test(path))![0];
  };
  const modules = chunks
    .filter((chunk) => chunk !== runtime)
    .flatMap((chunk) => modulesOf(chunk, numberOf))
    .sort((one, other) => (one.path < other.path ? -1 : 1)); // similar code side by side compresses better
  const { index, ...groups } = Object.groupBy(modules, scriptFor) as Record<string, Module[]>;

  // The last script names these variables. So it changes with each of the first ones, and throws if one of them got lost.
  const markOf = (name: string) => `__${name}_${hashOf(codeOf(groups[name]))}`;
  const first = Object.keys(FIRST).map((name) => write(name, false, codeOf(groups[name]), `var ${markOf(name)};`));

  const complete = endOf(chunks.find(({ metadata }) => metadata.isAsync)!);
  const later = Object.keys(groups)
    .filter((name) => !(name in FIRST))
    .map((name) => write(name, true, codeOf(groups[name]), complete));
  const scriptsByPage = pages.map(([page, needed]) => {
    const isNeeded = ({ chunk }: Module) => needed.includes(chunk.filename);
    const scripts = later.filter(({ originFilename: name }) => groups[name]!.some(isNeeded));
    return [numberOf(page), scripts.map(({ filename }) => `/${filename}`)];
  });
  const table = `var __pages=${JSON.stringify(Object.fromEntries(scriptsByPage))};`;
  const marks = `${Object.keys(FIRST).map(markOf)};`;
  return [
    write('runtime', false, runtime.source),
    ...first,
    ...later,
    write('index', false, codeOf(index), table, marks, endOf(main)),
  ];
}

const codeOf = (modules: Module[] = []) => modules.map(({ code }) => code).join('\n');

/** What follows the last module: it starts the app, or tells that the script is complete. */
const endOf = ({ source }: Chunk): string => /(\n__r\(\d+\);|\n\(function.*)+$/.exec(source)![0];

/** Metro writes each module as `__d(function…, number, […]);`, in the order of their numbers. */
function modulesOf(chunk: Chunk, numberOf: NumberOf): Module[] {
  const { modulePaths, paths } = chunk.metadata;
  const codes = chunk.source.slice(0, -endOf(chunk).length).split(/\n(?=__d\()/);
  if (codes.length !== modulePaths.length)
    throw new Error(`${chunk.filename} has ${modulePaths.length} modules, but ${codes.length} were found`);
  const inOrder = modulePaths.toSorted((one, other) => numberOf(one) - numberOf(other));
  return inOrder.map((module, index) => ({
    path: pathOf(module),
    code: codes[index]!.replace(`"paths":${JSON.stringify(paths[numberOf(module)])}`, 'get paths(){return __pages}'),
    chunk,
  }));
}

function write(name: string, isAsync: boolean, ...parts: string[]): Output {
  const source = parts.join('\n');
  const filename = `_expo/static/js/web/${name}-${hashOf(source)}.js`;
  return { type: 'js', filename, originFilename: name, source, metadata: { isAsync } };
}
