import { spawn, spawnSync, type ChildProcess } from 'node:child_process';
import { delimiter, join } from 'node:path';
import { parseArgs, type ParseArgsConfig } from 'node:util';

export const root = join(import.meta.dirname, '..');

/** An error that a person at the terminal can fix: only its message is printed, and no stack. */
export class Advice extends Error {}

const isWindows = process.platform === 'win32';

const running = new Set<ChildProcess>();

/**
 * Runs a command line to its end. `show` connects it to the terminal, otherwise `output` has what it printed.
 * `givesWay` lowers the command's priority, except on Windows.
 */
export async function run(command: string, { env = {}, folder = root, show = false, givesWay = false } = {}) {
  const child = spawn(givesWay && !isWindows ? `nice -n 19 ${command}` : command, {
    cwd: folder,
    env: {
      ...process.env,
      PATH: [join(folder, 'node_modules/.bin'), join(root, 'node_modules/.bin'), process.env.PATH].join(delimiter),
      // Keeps Expo's tools from contacting Expo's servers.
      EXPO_OFFLINE: '1',
      EXPO_NO_TELEMETRY: '1',
      ...env,
    },
    shell: true,
    stdio: show ? 'inherit' : ['ignore', 'pipe', 'pipe'],
    detached: !show && !isWindows, // in a group of its own, which ends as a whole
    windowsHide: true,
  });
  running.add(child);
  let output = '';
  for (const stream of [child.stdout, child.stderr]) stream?.setEncoding('utf8').on('data', (text) => (output += text));
  const code = await new Promise<number | null>((end) => child.on('close', end));
  running.delete(child);
  return { ok: code === 0, output: output.trim() };
}

/** Ends a command's shell together with the programs that it has started, which would otherwise run on. */
function end(child: ChildProcess): void {
  const isEnded = isWindows && spawnSync('taskkill', ['/pid', String(child.pid), '/t', '/f']).status === 0;
  if (isEnded) return;
  try {
    process.kill(-child.pid!);
  } catch {
    child.kill(); // it's in our own group, or this is Windows, which knows none
  }
}

/** Runs a command of this folder. When the command ends or is stopped by Ctrl+C, all programs it started end too. */
export async function main(command: () => Promise<void>): Promise<void> {
  // Many servers set NODE_ENV to "production" for every program. Builds and tests choose the right value only if there
  // is none.
  Reflect.deleteProperty(process.env, 'NODE_ENV');
  process.on('exit', () => running.forEach(end));
  for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP'] as const) process.on(signal, () => process.exit(130));
  try {
    await command();
  } catch (error) {
    console.error(error instanceof Advice ? error.message : error);
    process.exit(1);
  }
}

/** Reads the command's options. `--help` and unknown options print `help`. */
export function readOptions<Options extends NonNullable<ParseArgsConfig['options']>>(help: string, options: Options) {
  if (process.argv.includes('--help')) {
    console.log(help);
    process.exit();
  }
  try {
    return parseArgs({ options }).values;
  } catch (error) {
    throw new Advice(`${(error as Error).message}\n\n${help}`);
  }
}
