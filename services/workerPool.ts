import { parentPort, Worker } from 'node:worker_threads';
import { loadOnce } from './loadOnce.ts';
import { Refusal } from './refusal.ts';

const TASK_TIMEOUT_MS = 30_000;
/** Before its first task: the grammar program needs seconds, and more where much is going on. */
const LOADING_TIMEOUT_MS = 60_000;

/** Tasks of one learner. The last of more would be done after the app has stopped waiting for it. */
const MOST_WAITING = 40;

/** For whom a task is done. Once `signal` says that they have hung up, it needn't begin any more. */
export type Caller = { id: string; signal?: AbortSignal };

export type WorkerPool<Task, Result> = {
  run(task: Task, caller?: Caller): Promise<Result>;
  /** Starts a worker unless one is free, so that the next task needn't wait for it to load. */
  warmUp(): void;
  close(): void;
};

type Options = {
  mostWorkers?: number;
  /** How many workers one caller may have at a time. */
  mostOfCaller?: number;
  /** Tasks of one caller. For a new one the oldest is given up. */
  mostWaiting?: number;
  timeoutMs?: number;
  /** What a caller reads whose task takes longer. Mostly the machine is busy, and another try works. */
  lateRefusal?: string;
  /** What all workers share, such as a compiled program: made with the first one, read as `workerData`. */
  prepare?(): Promise<unknown>;
};

type Job<Task, Result> = { task: Task; resolve(result: Result): void; reject(error: Error): void };
type Busy<Task, Result> = Job<Task, Result> & { caller: string; timeout: NodeJS.Timeout };
type Reply<Result> = { result: Result } | { error: string; isRefusal: boolean };
const LOADED = 'loaded';

/**
 * Worker threads for what would hold up other requests, each with one task at a time. They start when there is
 * something to do; one that hangs or dies is replaced. Their file is named from this folder, and calls `answerTasks`.
 * Callers take turns, so nobody waits behind all that another one wants. Each gets what they asked for last: the first
 * of many is what a learner has long left behind.
 */
export function openWorkerPool<Task, Result>(
  file: string,
  {
    mostWorkers = 1,
    mostOfCaller = mostWorkers,
    mostWaiting = MOST_WAITING,
    timeoutMs = TASK_TIMEOUT_MS,
    lateRefusal = '服务繁忙，请稍后重试',
    prepare = async () => {},
  }: Options = {},
): WorkerPool<Task, Result> {
  const workers = new Map<Worker, Busy<Task, Result> | undefined>();
  const loaded = new WeakSet<Worker>();
  /** By caller. Whose turn it is stands first. */
  const waiting = new Map<string, Job<Task, Result>[]>();
  const prepared = loadOnce(prepare);
  let isClosed = false;

  /** Gives back what to do when the caller hangs up. */
  function enqueue(job: Job<Task, Result>, id: string): () => void {
    const jobs = waiting.get(id) ?? [];
    waiting.set(id, [...jobs, job]);
    if (jobs.length >= mostWaiting) leave(jobs[0]!, id, new Refusal('请求太多，请稍后重试', 503));
    return () => leave(job, id, new Refusal('请求已取消', 499));
  }

  /** Nothing happens to a task that has begun. */
  function leave(job: Job<Task, Result>, id: string, reason: Error): void {
    const jobs = waiting.get(id) ?? [];
    const others = jobs.filter((other) => other !== job);
    if (others.length === jobs.length) return;
    if (others.length) waiting.set(id, others);
    else waiting.delete(id);
    job.reject(reason);
  }

  function takeNext(): (Job<Task, Result> & { caller: string }) | undefined {
    for (const [id, jobs] of waiting) {
      if ([...workers.values()].filter((busy) => busy?.caller === id).length >= mostOfCaller) continue;
      waiting.delete(id);
      if (jobs.length > 1) waiting.set(id, jobs.slice(0, -1));
      return { ...jobs.at(-1)!, caller: id };
    }
    return undefined;
  }

  /** The worker has no task any more. Gives the one it had. */
  function release(worker: Worker): Busy<Task, Result> | undefined {
    const job = workers.get(worker);
    clearTimeout(job?.timeout);
    return job;
  }

  function dismiss(worker: Worker, error: Error): void {
    const job = release(worker);
    workers.delete(worker);
    void worker.terminate();
    job?.reject(error);
    next();
  }

  /** The worker has the job from now on, for so long at most. */
  function hold(worker: Worker, job: Omit<Busy<Task, Result>, 'timeout'>): void {
    const late = () => workers.get(worker) === busy && dismiss(worker, new Refusal(lateRefusal, 503));
    // Where this thread was held up itself, the result may have come in time: it's read before `setImmediate`.
    const timeout = setTimeout(() => setImmediate(late), loaded.has(worker) ? timeoutMs : LOADING_TIMEOUT_MS);
    const busy = { ...job, timeout };
    workers.set(worker, busy);
  }

  function start(workerData: unknown): Worker {
    const worker = new Worker(new URL(file, import.meta.url), { workerData });
    worker.on('message', (reply: Reply<Result> | typeof LOADED) => {
      const job = release(worker);
      if (reply === LOADED) {
        loaded.add(worker);
        if (job) hold(worker, job);
        return;
      }
      workers.set(worker, undefined);
      worker.unref();
      if ('error' in reply) job?.reject(new (reply.isRefusal ? Refusal : Error)(reply.error));
      else job?.resolve(reply.result);
      next();
    });
    worker.on('error', (error) => dismiss(worker, error as Error));
    worker.on('exit', () => dismiss(worker, new Error(`${file} has ended.`)));
    worker.unref();
    workers.set(worker, undefined);
    return worker;
  }

  function refuseAll(error: Error): void {
    for (const { reject } of [...waiting.values()].flat()) reject(error);
    waiting.clear();
  }

  /** Where no worker can be started, whoever waits hears it, and the next task tries again. */
  const next = (isWarmUp = false): void => void begin(isWarmUp).catch(refuseAll);

  async function begin(isWarmUp: boolean): Promise<void> {
    const shared = await prepared();
    if (isClosed || !(waiting.size || isWarmUp)) return;
    const free = [...workers.keys()].find((worker) => !workers.get(worker));
    const worker = free ?? (workers.size < mostWorkers ? start(shared) : undefined);
    const job = worker && takeNext();
    if (!job) return;
    hold(worker, job);
    // An idle worker doesn't keep the program alive, one with a task does.
    worker.ref();
    worker.postMessage(job.task);
  }

  return {
    async run(task, { id, signal } = { id: '' }) {
      if (isClosed) throw new Error('The services are closing.');
      const { promise, resolve, reject } = Promise.withResolvers<Result>();
      const hangUp = enqueue({ task, resolve, reject }, id);
      if (signal?.aborted) hangUp();
      else signal?.addEventListener('abort', hangUp);
      next();
      try {
        return await promise;
      } finally {
        signal?.removeEventListener('abort', hangUp); // one connection may have thousands of tasks, and each is large
      }
    },
    warmUp: () => next(true),
    close() {
      isClosed = true;
      const error = new Error('The services are closing.');
      refuseAll(error);
      for (const worker of workers.keys()) dismiss(worker, error);
    },
  };
}

/** In the worker, once it has loaded: answers each task with what `work` makes of it, or with what went wrong. */
export function answerTasks<Task, Result>(work: (task: Task) => Promise<Result>): void {
  parentPort?.on('message', async (task: Task) => {
    const reply: Reply<Result> = await work(task).then(
      (result) => ({ result }),
      (error: unknown) => ({
        error: error instanceof Error ? error.message : String(error),
        isRefusal: error instanceof Refusal,
      }),
    );
    parentPort?.postMessage(reply);
  });
  parentPort?.postMessage(LOADED);
}
