import { inspect, stripVTControlCharacters, styleText } from 'node:util';
import { Advice } from './programs.ts';
import { usableMb } from './workers.ts';

type Outcome = { ok: boolean; output: string };

const total = { passed: 0, failed: 0 };

const running = new Set<string>();

/** More than a step takes that starts no workers. */
const SMALL_STEP_MB = 800;

let usedMb = 0;
let memoryFreed = Promise.withResolvers<void>();
let lastInLine = Promise.resolve();

/** Where memory is short, steps wait in line: a large one would never get any if small ones overtook it. */
function takeMemory(neededMb: number): Promise<void> {
  lastInLine = lastInLine.then(async () => {
    while (usedMb && usedMb + neededMb > usableMb) await memoryFreed.promise;
    usedMb += neededMb;
  });
  return lastInLine;
}

function freeMemory(neededMb: number): void {
  usedMb -= neededMb;
  memoryFreed.resolve();
  memoryFreed = Promise.withResolvers();
}

/** In a terminal, the last line always shows the running steps. */
function say(text?: string): void {
  const { isTTY, columns } = process.stdout;
  if (isTTY) process.stdout.write('\r\x1b[K');
  if (text) console.log(text);
  if (isTTY && running.size)
    process.stdout.write(styleText('dim', `… ${[...running].join(', ')}`.slice(0, (columns || 80) - 1)));
}

/** The step's output is printed only if the step has failed. */
export async function step(name: string, work: () => Promise<Outcome>, neededMb = SMALL_STEP_MB): Promise<boolean> {
  await takeMemory(neededMb);
  const began = performance.now();
  running.add(name);
  say(process.stdout.isTTY ? undefined : `… ${name}`);
  const { ok, output } = await work();
  running.delete(name);
  freeMemory(neededMb);
  const text = stripVTControlCharacters(output);
  // A step without tests counts as one test.
  const passed = countIn(text, 'passed') || Number(ok);
  const failed = countIn(text, 'failed') || Number(!ok);
  total.passed += passed;
  total.failed += failed;

  const seconds = `${((performance.now() - began) / 1000).toFixed(1)} s`;
  const sign = ok ? styleText('green', '✓') : styleText('red', '✗');
  say(`${sign} ${name} ${styleText('dim', passed > 1 ? `${passed} passed, ${seconds}` : seconds)}`);
  if (!ok) say(`\n${text}\n`);
  else if (countIn(text, 'flaky')) say(`\n${text.slice(text.search(/^ *\d+ flaky/m))}\n`);
  return ok;
}

/** The test runners print "Tests  1 failed | 30 passed (31)" or "  3 passed (4.2s)". */
function countIn(output: string, word: 'passed' | 'failed' | 'flaky'): number {
  return Number(output.match(new RegExp(`^ *(?:Tests .*)?\\b(\\d+) ${word}`, 'm'))?.[1] ?? 0);
}

export function outcomeOf(work: () => Promise<unknown>): () => Promise<Outcome> {
  return async () => {
    try {
      await work();
      return { ok: true, output: '' };
    } catch (error) {
      return { ok: false, output: error instanceof Advice ? error.message : inspect(error) };
    }
  };
}

export function finish(): void {
  console.log(`\n${total.passed} passed, ${total.failed} failed`);
  process.exitCode = total.failed ? 1 : 0;
}
