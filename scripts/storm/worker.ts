/*
 * Runs simulations in a worker thread, one for each message with a kind and a seed. The seed
 * determines the steps, and `search` replays them, shortens a failing list and replies with a
 * text, which is empty if no fault was found. The reply does not name its task.
 */
import { parentPort, workerData } from 'node:worker_threads';
import { seededRandom } from '../../services/faults.ts';
import { type Builds, bundleApps } from './device.ts';
import { describeHandover, findHandoverFault, makeHandovers } from './handovers.ts';
import { findFault } from './run.ts';
import { shorten } from './shorten.ts';
import { describe, makeSteps } from './steps.ts';
import { findYearFault } from './year.ts';
import { describeDay, makeYear } from './yearSteps.ts';
import type { World } from './world.ts';

export type Work = { hasLog: boolean; builds: Builds };
export type Task = { kind: 'run' | 'handover' | 'year'; seed: number };

/** Multiplies the seeds, since neighbouring seeds would give similar random numbers. */
const SEED_FACTOR = 618_034;

const MAX_YEAR_SHORTENING_MS = 120_000;

const { hasLog, builds }: Work = workerData;

/**
 * Simulations replace the global `Date`, so this shows simulated time in UTC, without the year: a
 * run begins at "03-02T01:00:00.000".
 */
const log = hasLog ? (...words: unknown[]) => console.log(new Date().toISOString().slice(5, -1), ...words) : undefined;

/** Gives the fault and the fewest steps that cause it, or "" without a fault. */
async function search<Step>(
  name: string,
  steps: readonly Step[],
  find: (steps: readonly Step[], log?: World['log']) => Promise<string | undefined>,
  describeStep: (step: Step) => string,
  maxShorteningMs = Infinity,
): Promise<string> {
  if (!(await find(steps))) return '';
  // `performance.now` is real time, unlike the replaced `Date`. After the limit every shorter list
  // counts as not failing, so `shorten` soon ends with the shortest list found so far.
  const end = performance.now() + maxShorteningMs;
  const shortest = await shorten(steps, async (fewer) => performance.now() < end && Boolean(await find(fewer)));
  // Only this last replay writes the log.
  return `${name}: ${await find(shortest, log)}\n${shortest.map((step) => `  ${describeStep(step)}`).join('\n')}\n`;
}

const randomFor = (seed: number) => seededRandom(seed * SEED_FACTOR);

const runSimulation: Record<Task['kind'], (seed: number) => Promise<string>> = {
  run: (seed) => search(`Seed ${seed}`, makeSteps(randomFor(seed)), findFault, describe),
  handover: (seed) => search(`Handover ${seed}`, makeHandovers(randomFor(seed)), findHandoverFault, describeHandover),
  year: (seed) => search(`Year ${seed}`, makeYear(randomFor(seed)), findYearFault, describeDay, MAX_YEAR_SHORTENING_MS),
};

// The listener is added after bundling, and messages that arrive earlier wait in the port's queue.
await bundleApps(builds);
parentPort?.on('message', async ({ kind, seed }: Task) => parentPort?.postMessage(await runSimulation[kind](seed)));
