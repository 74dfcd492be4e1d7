import { spawn, spawnSync, type ChildProcess } from 'node:child_process';
import { delimiter, join } from 'node:path';
import { parseArgs, type ParseArgsConfig } from 'node:util';

export const root = join(import.meta.dirname, '..');

/** An error that the user can fix: only its message is printed, without a stack. */
export class Advice extends Error {}

const isWindows = process.platform === 'win32';

const running = new Set<ChildProcess>();

/** With `show`, the command prints to the terminal, and not into `output`. */
export async function run(command: string, { env = {}, folder = root, show = false, hasLowPriority = false } = {}) {
  const child = spawn(hasLowPriority && !isWindows ? `nice -n 19 ${command}` : command, {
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
    detached: !show && !isWindows, // a process group, which `end` kills as a whole
    windowsHide: true,
  });
  running.add(child);
  let output = '';
  for (const stream of [child.stdout, child.stderr]) stream?.setEncoding('utf8').on('data', (text) => (output += text));
  const code = await new Promise<number | null>((end) => child.on('close', end));
  running.delete(child);
  return { ok: code === 0, output: output.trim() };
}

/** Also ends the programs that the command has started. */
function end(child: ChildProcess): void {
  const isEnded = isWindows && spawnSync('taskkill', ['/pid', String(child.pid), '/t', '/f']).status === 0;
  if (isEnded) return;
  try {
    process.kill(-child.pid!);
  } catch {
    child.kill(); // without a process group
  }
}

/** After the command or Ctrl+C, all programs end that the command has started. */
export async function main(command: () => Promise<void>): Promise<void> {
  // Many servers set NODE_ENV to "production", and tests would then fail, since React's production build lacks `act`.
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

/** `--help` and unknown options print `help`. */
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
