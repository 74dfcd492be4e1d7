// `npm run bench` measures how long a learner with a cheap phone waits.
import { availableParallelism, loadavg } from 'node:os';
import { styleText } from 'node:util';
import { Advice, main, readOptions } from '../programs.ts';
import { figures, type Figure } from './figures.ts';
import { printScoring } from './scoring.ts';
import { measureSlowdown } from './slowdown.ts';
import { openStage } from './stage.ts';

const help = `npm run bench -- [options]
  --only A,B   some of the figures: ${Object.keys(figures).join(', ')}, scoring
  --runs 5     how often each is measured`;

await main(async () => {
  const { only, runs } = readOptions(help, { only: { type: 'string' }, runs: { type: 'string', default: '5' } });
  // Scoring isn't among the figures: it prints tables of its own and has no target. It runs if
  // nothing is selected or if its name is in the list.
  const isScoringAsked = !only || only.split(',').includes('scoring');
  if (isScoringAsked) await printScoring();
  // Ends before the stage is opened, which scoring doesn't need.
  if (only === 'scoring') return;
  const chosen = Object.entries<Figure>(figures).filter(([name]) => !only || only.split(',').includes(name));
  // Written as a negation so that NaN is refused too, as from `--runs many`. Unknown names are
  // just left out, unless no figure remains.
  if (!chosen.length || !(Number(runs) > 0)) throw new Advice(help);

  const stage = await openStage();
  // Printed before and after the figures, so that a change in the computer's load during the
  // measurements can be seen.
  const load = async () =>
    `${loadavg()[0]?.toFixed(1)} of ${availableParallelism()} processors are busy; ` +
    `pages are slowed down ${(await measureSlowdown(await stage.bare())).toFixed(1)} times`;
  console.log(`\n${await load()}\n`);
  console.log(row('', ['median', 'worst', 'bare page', 'to reach']));
  const missed: string[] = [];
  for (const [name, figure] of chosen) {
    const times = await measure(figure.isMeasuredOnce ? 1 : Number(runs), () => figure.measure(stage));
    const baseline = figure.baseline && (await measure(Number(runs), () => figure.baseline!(stage)));
    // With a baseline median of 10 ms and a factor of 1.5, the target is 15 ms.
    const target = baseline && figure.timesBaseline ? median(baseline) * figure.timesBaseline : figure.target;
    // Without samples the median is NaN, the comparison is false, and the figure counts as missed.
    const isReached = median(times) <= target;
    if (!isReached) missed.push(name);
    const cells = [median(times), Math.max(...times), baseline && median(baseline), target];
    const sign = isReached ? styleText('green', '✓') : styleText('red', '✗');
    console.log(
      `${sign} ${row(
        figure.title,
        cells.map((value) => inUnit(value, figure)),
      )}`,
    );
  }
  console.log(`\n${await load()}\n${missed.length ? `Missed: ${missed.join(', ')}` : 'All reached.'}`);
  await stage.close();
});

/**
 * The runs follow one another, because parallel ones would slow each other down. The result is in
 * ascending order, as `median` needs it.
 */
async function measure(runs: number, work: () => Promise<number[]>): Promise<number[]> {
  const samples: number[] = [];
  for (let run = 0; run < runs; run++) samples.push(...(await work()));
  return samples.sort((one, other) => one - other);
}

function median(sorted: number[]): number {
  // Of an even number of samples this takes the upper one of the middle two: of four, the third.
  return sorted[Math.floor(sorted.length / 2)] ?? NaN;
}

/**
 * Milliseconds are rounded to whole numbers, seconds and megabytes to two decimals. A missing
 * baseline gives an empty cell.
 */
function inUnit(value: number | undefined, { unit }: Figure): string {
  return value === undefined ? '' : `${value.toFixed(unit === 'ms' ? 0 : 2)} ${unit}`;
}

function row(title: string, cells: string[]): string {
  return title.padEnd(64) + cells.map((cell) => cell.padStart(11)).join('');
}
