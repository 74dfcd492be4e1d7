// Slows processes down by stopping them for most of every few ms. Runs in a thread of its own, so that no other work
// delays the timing.
import { workerData } from 'node:worker_threads';

const RUNNING_MS = 1;

const { ids, times, end }: { ids: number[]; times: number; end: Int32Array } = workerData;

const clock = new Int32Array(new SharedArrayBuffer(4));
const wait = (ms: number) => Atomics.wait(clock, 0, 0, ms);

function signal(name: 'SIGSTOP' | 'SIGCONT'): void {
  for (const id of ids) {
    try {
      process.kill(id, name);
    } catch {
      // the page has been closed, so its process is gone
    }
  }
}

while (!Atomics.load(end, 0)) {
  const began = performance.now();
  wait(RUNNING_MS);
  const ran = performance.now() - began;
  signal('SIGSTOP');
  wait(ran * (times - 1)); // a busy machine lets it run for longer than asked
  signal('SIGCONT');
}
