/*
 * Tests the pool's turns, cancelling, time limits and recovery with small workers written as
 * `data:` URLs. The main one does what its task's text says, so a list of tasks is a script of
 * good and bad events. Each test opens its own pools and closes them at the end.
 */
import { getEventListeners } from 'node:events';
import { setImmediate } from 'node:timers/promises';
import { afterEach, expect, test, vi } from 'vitest';
import { openWorkerPool } from './workerPool.ts';

/** A worker that hangs, dies or fails when its task says so. */
const worker = `data:text/javascript,
  import { parentPort } from 'node:worker_threads';
  parentPort.on('message', (task) => {
    if (task === 'hang') for (;;);
    if (task === 'die') process.exit();
    if (task === 'throw') throw new Error('broken');
    parentPort.postMessage(task === 'fail' ? { error: 'no' } : { result: task });
  });
  parentPort.postMessage('loaded');`;

afterEach(() => void vi.useRealTimers());

test('callers take turns, and what nobody waits for any more is left out', async () => {
  const pool = openWorkerPool<string, string>(worker);
  const done: string[] = [];
  const run = (task: string, id: string, signal?: AbortSignal) =>
    pool.run(task, { id, signal }).then(
      () => void done.push(task),
      ({ status }) => void done.push(`${task} ${status}`),
    );
  const gone = new AbortController();
  const tasks = [run('left', 'cleo', gone.signal)];
  // These are 41 tasks, one more than may wait for a caller, so the oldest, "0", is cancelled with
  // 503.
  for (let number = 0; number <= 40; number++) tasks.push(run(`${number}`, 'ann'));
  tasks.push(run('other', 'ben'));
  gone.abort();
  await Promise.all(tasks);
  expect(done.slice(0, 2)).toEqual(['0 503', 'left 499']);
  // After the two refusals comes Ann's latest task, "40", and then it is Ben's turn, although Ann
  // has 39 more waiting.
  expect(done.indexOf('other')).toBeLessThan(5);
  expect(done).toHaveLength(43);
  pool.close();
});

test('a connection keeps no task that is done: there may be thousands, and each is large', async () => {
  const pool = openWorkerPool<string, string>(worker);
  const { signal } = new AbortController();
  // One task succeeds and one fails, since the listener has to go in both cases.
  for (const task of ['one', 'fail']) await pool.run(task, { id: 'ann', signal }).catch(() => {});
  expect(getEventListeners(signal, 'abort')).toEqual([]);
  pool.close();
});

test('whoever has a task that takes long leaves the other workers to others', async () => {
  const pool = openWorkerPool<string, string>(worker, { mostWorkers: 2, mostOfCaller: 1 });
  // The latest task goes first, so "hang" gets Ann's one worker and "next" waits behind it.
  const tasks = ['next', 'hang'].map((task) => pool.run(task, { id: 'ann' }));
  const ended = Promise.allSettled(tasks);
  expect(await pool.run('other', { id: 'ben' })).toBe('other');
  expect(await Promise.race([...tasks, pool.run('another', { id: 'ben' })])).toBe('another');
  pool.close();
  expect((await ended).map(({ status }) => status)).toEqual(['rejected', 'rejected']);
});

test('no worker starts for nobody, nor again and again when it cannot', async () => {
  // Shared memory, so that the workers' threads can count their starts where the test sees them.
  const started = new Int32Array(new SharedArrayBuffer(4));
  const broken = `data:text/javascript,
    import { workerData } from 'node:worker_threads';
    Atomics.add(workerData, 0, 1);
    throw new Error('broken');`;
  const open = () => openWorkerPool<string, string>(broken, { prepare: async () => started });
  const [pool, closed] = [open(), open()];
  closed.warmUp();
  closed.close();
  await expect(pool.run('one')).rejects.toThrow('broken');
  // Leaves time for any further start, which would raise the count above 1.
  await new Promise((resolve) => setTimeout(resolve, 300));
  expect(started[0]).toBe(1);
  pool.close();
});

test('nobody is refused because a worker takes long to load', async () => {
  // Loading takes 1500 ms, longer than the limit of 1000 for a task. That limit counts from the
  // moment the worker reports that it has loaded.
  const pool = openWorkerPool<string, string>(
    worker.replace('parentPort.on', 'await new Promise((loaded) => setTimeout(loaded, 1500)); parentPort.on'),
    { timeoutMs: 1000 },
  );
  expect(await pool.run('one')).toBe('one');
  await expect(pool.run('hang')).rejects.toMatchObject({ status: 503 });
  pool.close();
});

test('what was done in time is no failure because this thread was held up', async () => {
  const pool = openWorkerPool<string, string>(worker, { timeoutMs: 300 });
  // Loads the worker, so that "two" gets the short limit instead of the one for loading.
  await pool.run('one');
  const two = pool.run('two');
  await setImmediate(); // it has been sent
  // Blocks this thread for 600 ms. Afterwards the timer of 300 ms is overdue, but the worker's
  // answer has arrived as well and must win.
  Atomics.wait(new Int32Array(new SharedArrayBuffer(4)), 0, 0, 600);
  expect(await two).toBe('two');
  pool.close();
});

test('a worker that hangs or dies fails its own task, and the next ones are done', async () => {
  // With a real clock, this would fail on a busy machine.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  const pool = openWorkerPool<string, string>(worker, { timeoutMs: 1000 });
  const tasks = ['one', 'hang', 'two', 'die', 'three', 'throw', 'fail', 'four'].map((task) => pool.run(task));
  const ended = Promise.allSettled(tasks);
  // With one worker, the tasks run from "four" back to "one". Once "two" has ended, "hang" is
  // next, and the clock can be moved to its limit.
  await Promise.allSettled(tasks.slice(2)); // the last ones come first
  await vi.advanceTimersByTimeAsync(1000);
  const ends = await ended;
  // Refusals are told by their status, other errors by the last word of their message.
  const saidBy = ({ status, message }: { status?: number; message: string }) => status ?? message.split(' ').at(-1);
  expect(ends.map((end) => (end.status === 'fulfilled' ? end.value : saidBy(end.reason)))).toEqual([
    'one',
    503,
    'two',
    'ended.',
    'three',
    'broken',
    'no',
    'four',
  ]);
  pool.close();
  await expect(pool.run('five')).rejects.toThrow('closing');
});
