import { expect, test } from 'vitest';
import { openWorkerPool } from './workerPool.ts';

/** Does as its tasks say. */
const worker = `data:text/javascript,
  import { parentPort } from 'node:worker_threads';
  parentPort.on('message', (task) => {
    if (task === 'hang') for (;;);
    if (task === 'die') process.exit();
    if (task === 'throw') throw new Error('broken');
    parentPort.postMessage(task === 'fail' ? { error: 'no' } : { result: task });
  });`;

test('a worker that hangs or dies fails its own task, and the next ones are done', async () => {
  const pool = openWorkerPool<string, string>(worker, { timeoutMs: 1000 });
  const tasks = ['one', 'hang', 'two', 'die', 'three', 'throw', 'fail', 'four'];
  const ends = await Promise.allSettled(tasks.map(pool.run));
  expect(ends.map((end) => (end.status === 'fulfilled' ? end.value : end.reason.message.split(' ').at(-1)))).toEqual([
    'one',
    'long.',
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
