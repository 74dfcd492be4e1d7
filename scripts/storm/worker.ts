import { parentPort, workerData } from 'node:worker_threads';
import { seededRandom } from '../../services/faults.ts';
import { type Builds, bundleApps } from './device.ts';
import { lossIn } from './run.ts';
import { shorten } from './shorten.ts';
import { describe, makeSteps } from './steps.ts';

// One of several threads: each has every so-manieth seed.

export type Work = { first: number; end: number; step: number; hasLog: boolean; builds: Builds };

/** Neighbouring seeds have little in common. */
const SPREAD = 618_034;

/** What a storm has done and the shortest way to it; "" when it did no damage. */
async function reportOn(seed: number, hasLog: boolean): Promise<string> {
  const steps = makeSteps(seededRandom(seed * SPREAD));
  if (!(await lossIn(steps))) return '';
  const shortest = await shorten(steps, async (fewer) => Boolean(await lossIn(fewer)));
  const note = (...words: unknown[]) => console.log(new Date().toISOString().slice(5, -1), ...words);
  const loss = await lossIn(shortest, hasLog ? note : undefined);
  return `Seed ${seed}: ${loss}\n${shortest.map((step) => `  ${describe(step)}`).join('\n')}\n`;
}

const { first, end, step, hasLog, builds }: Work = workerData;
await bundleApps(builds);
for (let seed = first; seed < end; seed += step) parentPort?.postMessage(await reportOn(seed, hasLog));
