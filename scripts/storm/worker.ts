import { parentPort, workerData } from 'node:worker_threads';
import { seededRandom } from '../../services/faults.ts';
import { type Builds, bundleApps } from './device.ts';
import { findFault } from './run.ts';
import { shorten } from './shorten.ts';
import { describe, makeSteps } from './steps.ts';
import { findYearFault } from './year.ts';
import { describeDay, makeYear } from './yearSteps.ts';

export type Work = { hasLog: boolean; builds: Builds };
export type Task = { kind: 'run' | 'year'; seed: number };

/** Multiplies the seeds, since neighbouring seeds would give similar random numbers. */
const SEED_FACTOR = 618_034;

const MAX_YEAR_SHORTENING_MS = 120_000;

const { hasLog, builds }: Work = workerData;

const log = hasLog ? (...words: unknown[]) => console.log(new Date().toISOString().slice(5, -1), ...words) : undefined;

const tell = (name: string, fault: string | undefined, steps: readonly string[]) =>
  `${name}: ${fault}\n${steps.map((step) => `  ${step}`).join('\n')}\n`;

/** Gives the fault and the fewest steps that cause it, or "" without a fault. */
const runSimulation = {
  async run(seed: number): Promise<string> {
    const steps = makeSteps(seededRandom(seed * SEED_FACTOR));
    if (!(await findFault(steps))) return '';
    const shortest = await shorten(steps, async (fewer) => Boolean(await findFault(fewer)));
    return tell(`Seed ${seed}`, await findFault(shortest, log), shortest.map(describe));
  },

  async year(seed: number): Promise<string> {
    const steps = makeYear(seededRandom(seed * SEED_FACTOR));
    if (!(await findYearFault(steps))) return '';
    const end = performance.now() + MAX_YEAR_SHORTENING_MS;
    const shortest = await shorten(
      steps,
      async (fewer) => performance.now() < end && Boolean(await findYearFault(fewer)),
    );
    return tell(`Year ${seed}`, await findYearFault(shortest, log), shortest.map(describeDay));
  },
};

await bundleApps(builds);
parentPort?.on('message', async ({ kind, seed }: Task) => parentPort?.postMessage(await runSimulation[kind](seed)));
