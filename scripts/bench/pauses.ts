// Slows processes down by stopping them again and again for a few ms. This worker thread does nothing else, so that the
// timing is exact.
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
      // the page was closed
    }
  }
}

while (!Atomics.load(end, 0)) {
  const began = performance.now();
  wait(RUNNING_MS);
  const ran = performance.now() - began; // longer than RUNNING_MS on a busy machine
  signal('SIGSTOP');
  wait(ran * (times - 1));
  signal('SIGCONT');
}
