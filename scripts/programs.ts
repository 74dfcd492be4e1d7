import { spawn, spawnSync, type ChildProcess } from 'node:child_process';
import { once } from 'node:events';
import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { delimiter, join } from 'node:path';
import { setTimeout } from 'node:timers/promises';
import { parseArgs, type ParseArgsConfig } from 'node:util';
import { memoryMb } from './workers.ts';

export const root = join(import.meta.dirname, '..');

/** An error that the user can fix: only its message is printed, without a stack. */
export class Advice extends Error {}

const isWindows = process.platform === 'win32';

const running = new Set<ChildProcess>();

/** How many programs Linux has ended because the memory was full. It tells them nothing but "Killed". */
function killedForMemory(): number {
  try {
    return Number(/^oom_kill (\d+)/m.exec(readFileSync('/proc/vmstat', 'utf8'))?.[1] ?? 0);
  } catch {
    return 0; // on Windows and Macs
  }
}

/** What Node prints before it ends without memory: twenty lines that help nobody here. */
const CRASH_REPORT = /<--- Last few GCs --->[^]*?(?:^ *\d+: 0x.*\n)+/gm;

const memoryAdvice = () =>
  `There was not enough memory. \`npm start\` takes 2 GB and \`npm test\` 4 GB, with no other large program open. This computer has ${(memoryMb / 1024).toFixed(1)} GB.`;

/** Linux divides the processors among sessions first, and each command here is a session of its own. */
const LOW_PRIORITY = 'echo 19 2>/dev/null >/proc/self/autogroup; nice -n 19';

/** With `show`, the command prints to the terminal, and not into `output`. `onlyErrors` leaves out stdout. */
export async function run(
  command: string,
  { env = {}, folder = root, show = false, onlyErrors = false, hasLowPriority = false } = {},
) {
  const killedBefore = killedForMemory();
  const child = spawn(hasLowPriority && !isWindows ? `${LOW_PRIORITY} ${command}` : command, {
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
    stdio: show ? 'inherit' : ['ignore', onlyErrors ? 'ignore' : 'pipe', 'pipe'],
    detached: !show && !isWindows, // a process group, which `end` kills as a whole
    windowsHide: true,
  });
  running.add(child);
  let output = '';
  for (const stream of [child.stdout, child.stderr]) stream?.setEncoding('utf8').on('data', (text) => (output += text));
  const code = await new Promise<number | null>((end) => child.on('close', end));
  running.delete(child);
  if (code !== 0 && (killedForMemory() > killedBefore || output.includes('heap out of memory'))) {
    if (show) console.error(memoryAdvice());
    else output = `${output.replace(CRASH_REPORT, '')}\n${memoryAdvice()}`;
  }
  return { ok: code === 0, output: output.trim() };
}

/** Environment variables with a folder for temporary files, which is deleted when this command ends, by Ctrl+C too. */
export function temporaryFolder() {
  const folder = mkdtempSync(join(tmpdir(), 'lexivo-test-'));
  process.on('exit', () => rmSync(folder, { recursive: true, force: true, maxRetries: 5 }));
  return { TMPDIR: folder, TEMP: folder };
}

/** Also ends the programs that the command has started. */
function end(child: ChildProcess, signal: NodeJS.Signals = 'SIGTERM'): void {
  const isEnded = isWindows && spawnSync('taskkill', ['/pid', String(child.pid), '/t', '/f']).status === 0;
  if (isEnded) return;
  try {
    process.kill(-child.pid!, signal);
  } catch {
    child.kill(signal); // without a process group
  }
}

const END_TIMEOUT_MS = 5000;

/** npm passes Ctrl+C on, so it can arrive twice: a second signal within this time is the same key press. */
const SAME_PRESS_MS = 500;
let endingSince: number | undefined;

/** Waits until all have ended, since what they still write would stay. A second Ctrl+C doesn't wait. */
async function endAll(): Promise<void> {
  if (endingSince !== undefined) {
    if (performance.now() - endingSince > SAME_PRESS_MS) process.exit(130);
    return;
  }
  endingSince = performance.now();
  const ended = [...running].map((child) => {
    child.removeAllListeners('close'); // else the command would go on
    end(child, 'SIGINT');
    return once(child, 'close');
  });
  await Promise.race([Promise.all(ended), setTimeout(END_TIMEOUT_MS)]);
  process.exit(130);
}

/** After the command or Ctrl+C, all programs end that the command has started. */
export async function main(command: () => Promise<void>): Promise<void> {
  // Many servers set NODE_ENV to "production", and tests would then fail, since React's production build lacks `act`.
  Reflect.deleteProperty(process.env, 'NODE_ENV');
  process.on('exit', () => running.forEach((child) => end(child)));
  for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP'] as const) process.on(signal, endAll);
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
