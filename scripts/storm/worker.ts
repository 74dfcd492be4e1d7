import { parentPort, workerData } from 'node:worker_threads';
import { seededRandom } from '../../services/faults.ts';
import { type Builds, bundleApps } from './device.ts';
import { lossIn } from './run.ts';
import { shorten } from './shorten.ts';
import { describe, makeSteps } from './steps.ts';
import { faultIn } from './year.ts';
import { describeDay, makeYear } from './yearSteps.ts';

// Each thread that runs this file takes the next storm (random test) or simulated year when the last one has ended.

export type Work = { hasLog: boolean; builds: Builds };
export type Task = { kind: 'storm' | 'year'; seed: number };

/** Multiplies the seeds, since neighbouring seeds would make similar random tests. */
const SPREAD = 618_034;

/** For how many ms to shorten the steps of a simulated year that has failed: each try takes seconds. */
const SHORTEN_YEAR_MS = 120_000;

const { hasLog, builds }: Work = workerData;

const note = hasLog ? (...words: unknown[]) => console.log(new Date().toISOString().slice(5, -1), ...words) : undefined;

const tell = (name: string, fault: string | undefined, steps: readonly string[]) =>
  `${name}: ${fault}\n${steps.map((step) => `  ${step}`).join('\n')}\n`;

/**
 * Runs a random test (storm) or a simulated year of learning. Gives the fault and the fewest steps that cause it, or ""
 * without a fault.
 */
const reports = {
  async storm(seed: number): Promise<string> {
    const steps = makeSteps(seededRandom(seed * SPREAD));
    if (!(await lossIn(steps))) return '';
    const shortest = await shorten(steps, async (fewer) => Boolean(await lossIn(fewer)));
    return tell(`Seed ${seed}`, await lossIn(shortest, note), shortest.map(describe));
  },

  async year(seed: number): Promise<string> {
    const steps = makeYear(seededRandom(seed * SPREAD));
    if (!(await faultIn(steps))) return '';
    const end = performance.now() + SHORTEN_YEAR_MS;
    const shortest = await shorten(steps, async (fewer) => performance.now() < end && Boolean(await faultIn(fewer)));
    return tell(`Year ${seed}`, await faultIn(shortest, note), shortest.map(describeDay));
  },
};

await bundleApps(builds);
parentPort?.on('message', async ({ kind, seed }: Task) => parentPort?.postMessage(await reports[kind](seed)));
