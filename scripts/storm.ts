// `npm run storm -- --runs 1000 --seed 1`: two devices of one learner, and a second learner on one of them, in bad
// weather. Nothing that anybody did may be lost.
import { seededRandom } from '../services/faults.ts';
import { Advice, main, readOptions } from './programs.ts';
import { lossIn } from './storm/run.ts';
import { shorten } from './storm/shorten.ts';
import { describe, makeSteps } from './storm/steps.ts';

const help = `npm run storm -- [options]
  --runs <number>   how many storms, 200 if not given
  --seed <number>   the first of them, 1 if not given; the next ones follow
  --log             tells everything that happens in the shortest list of steps`;

/** In thousandths, a step of the golden section: neighbouring seeds have little in common. */
const SPREAD = 618_034;

await main(async () => {
  const options = readOptions(help, {
    runs: { type: 'string', default: '200' },
    seed: { type: 'string', default: '1' },
    log: { type: 'boolean', default: false },
  });
  const [runs, first] = [Number(options.runs), Number(options.seed)];
  if (!(runs > 0 && first >= 0)) throw new Advice(help);

  const began = performance.now();
  let losses = 0;
  for (let seed = first; seed < first + runs; seed += 1) {
    const steps = makeSteps(seededRandom(seed * SPREAD));
    if (!(await lossIn(steps))) continue;
    losses += 1;
    const shortest = await shorten(steps, async (fewer) => Boolean(await lossIn(fewer)));
    const note = (...words: unknown[]) => console.log(new Date().toISOString().slice(5, -1), ...words);
    const loss = await lossIn(shortest, options.log ? note : undefined);
    console.log(`Seed ${seed}: ${loss}\n${shortest.map((step) => `  ${describe(step)}`).join('\n')}\n`);
  }
  const seconds = ((performance.now() - began) / 1000).toFixed(1);
  if (losses) console.log(`  ${losses} failed`);
  console.log(`  ${runs - losses} passed (${seconds} s)`);
  process.exitCode = losses ? 1 : 0;
});
