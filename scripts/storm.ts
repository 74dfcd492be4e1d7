// `npm run storm -- --runs 1000 --seed 1`: random tests of synchronisation. Requests get lost, disks are full and apps
// are killed, but no learner's data may be missing.
import { once } from 'node:events';
import { resolve } from 'node:path';
import { Worker } from 'node:worker_threads';
import { Advice, main, readOptions } from './programs.ts';
import type { Task, Work } from './storm/worker.ts';
import { workersFor } from './workers.ts';

const help = `npm run storm -- [options]
  --runs 200       how many simulated runs
  --handovers 100  how many runs in which two learners share a tablet; with --from there are none
  --years 10       how many simulated years of learning; with --from there are none
  --seed 1         the first of them; the next ones follow
  --threads 4      how many at a time; if not given, as many as fit into this computer
  --from dir       the devices begin with the app in this folder, and are updated on the way
  --rows           every entry of a list is written by itself, as in the lists of years
  --later          tablet and laptop have a version of the app that comes later than the phone's
  --plain          the services ignore the version numbers of the data
  --log            tells everything that happens in the shortest list of steps`;

await main(async () => {
  const options = readOptions(help, {
    runs: { type: 'string', default: '200' },
    handovers: { type: 'string', default: '100' },
    years: { type: 'string', default: '10' },
    seed: { type: 'string', default: '1' },
    threads: { type: 'string', default: String(workersFor('storm')) },
    from: { type: 'string' },
    rows: { type: 'boolean', default: false },
    later: { type: 'boolean', default: false },
    plain: { type: 'boolean', default: false },
    log: { type: 'boolean', default: false },
  });
  const runs = Number(options.runs);
  const handovers = Number(options.handovers);
  const years = Number(options.years);
  const seed = Number(options.seed);
  const threads = Number(options.threads);
  // Asks for what is valid and negates it, so that text is refused too: `--runs many` becomes NaN,
  // and every comparison with NaN is false. No threads at all would leave the tasks undone.
  if (!(runs >= 0 && handovers >= 0 && years >= 0 && seed >= 0 && threads > 0)) throw new Advice(help);

  process.env.TZ = 'Asia/Shanghai'; // the worker threads inherit the time zone
  const began = performance.now();
  let failed = 0;
  // An empty report means that the task has passed.
  const tell = (report: string) => {
    if (!report) return;
    failed += 1;
    console.log(report);
  };
  // Seeds count up from the first one: `--seed 5 --runs 3` gives 5, 6 and 7. Each kind begins with
  // the same seed, so one failed run can be repeated with its seed and a count of 1, with the
  // other kinds set to 0.
  const tasksOf = (kind: Task['kind'], count: number) =>
    Array.from({ length: count }, (_, index): Task => ({ kind, seed: seed + index }));
  const tasks = [
    ...tasksOf('year', options.from ? 0 : years),
    ...tasksOf('handover', options.from ? 0 : handovers),
    ...tasksOf('run', runs),
  ];
  // Has to be read now, because the workers empty `tasks` as they go.
  const total = tasks.length;
  // Each worker gets a new task only after it has reported on the last one, so quick workers take
  // more of them. There are never more workers than tasks.
  const workers = Array.from({ length: Math.min(threads, total) }, async () => {
    const builds: Work['builds'] = {
      from: options.from && resolve(options.from),
      storesAllListsAsRows: options.rows,
      hasFutureVersion: options.later,
      servicesIgnoreVersions: options.plain,
    };
    const workerData: Work = { hasLog: options.log, builds };
    const worker = new Worker(new URL('./storm/worker.ts', import.meta.url), { workerData });
    // Runs on the main thread only, so two workers can't get the same task. When none is left, the
    // worker is ended, and its `exit` event settles the promise below.
    const goOn = () => {
      const task = tasks.shift();
      if (task) worker.postMessage(task);
      else void worker.terminate();
    };
    worker.on('message', (report: string) => {
      tell(report);
      goOn();
    });
    goOn();
    // `once` also rejects on an `error` event, so an error that a worker doesn't catch ends the
    // whole command through `main`.
    await once(worker, 'exit');
  });
  await Promise.all(workers);

  const seconds = ((performance.now() - began) / 1000).toFixed(1);
  if (failed) console.log(`  ${failed} failed`);
  // Relies on one report for each task.
  console.log(`  ${total - failed} passed (${seconds} s)`);
  process.exitCode = failed ? 1 : 0;
});
