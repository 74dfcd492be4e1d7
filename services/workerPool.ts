import { parentPort, Worker } from 'node:worker_threads';
import { loadOnce } from './loadOnce.ts';
import { Refusal } from './refusal.ts';

const TASK_TIMEOUT_MS = 30_000;
/** How long a worker may take to start: loading the grammar check for conversations takes seconds. */
const LOADING_TIMEOUT_MS = 60_000;

/** How many tasks of one caller may wait. With more, the last would be done after the app's own timeout. */
const MOST_WAITING = 40;

/**
 * Who waits for a task. Once `signal` is aborted, since the caller has disconnected, a task that hasn't begun is
 * dropped.
 */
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
  /** How many tasks of one caller may wait. One more cancels the oldest. */
  mostWaiting?: number;
  timeoutMs?: number;
  /** The error message for a task that reaches the timeout. Mostly the machine is busy, and another try works. */
  lateRefusal?: string;
  /**
   * Makes data that all workers share, such as a compiled program, when the first one starts. They read it as
   * `workerData`.
   */
  prepare?(): Promise<unknown>;
};

type Job<Task, Result> = { task: Task; resolve(result: Result): void; reject(error: Error): void };
type Busy<Task, Result> = Job<Task, Result> & { caller: string; timeout: NodeJS.Timeout };
type Reply<Result> = { result: Result } | { error: string; isRefusal: boolean };
const LOADED = 'loaded';

/**
 * Worker threads for tasks that would block other requests. They start when needed, and are replaced when they hang or
 * crash. `file` is relative to this folder and calls `answerTasks`.
 *
 * Callers take turns. Of one caller's tasks the last is done first, because a learner has probably left the page that
 * asked for the others.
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
  /** Waiting tasks by caller. The first caller in the map has the next turn. */
  const waiting = new Map<string, Job<Task, Result>[]>();
  const prepared = loadOnce(prepare);
  let isClosed = false;

  /** Adds a task. Returns a function that cancels it when the caller disconnects. */
  function enqueue(job: Job<Task, Result>, id: string): () => void {
    const jobs = waiting.get(id) ?? [];
    waiting.set(id, [...jobs, job]);
    if (jobs.length >= mostWaiting) leave(jobs[0]!, id, new Refusal('请求太多，请稍后重试', 503));
    return () => leave(job, id, new Refusal('请求已取消', 499));
  }

  /** Cancels a waiting task. One that has begun goes on. */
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

  /** Stops the timeout of the worker's task, and returns the task. */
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

  /** Gives the worker a task and starts its timeout. */
  function hold(worker: Worker, job: Omit<Busy<Task, Result>, 'timeout'>): void {
    const late = () => workers.get(worker) === busy && dismiss(worker, new Refusal(lateRefusal, 503));
    // If this thread was blocked, a result may have arrived in time without being read. `setImmediate` lets Node read
    // that result first.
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

  /** Starts the next task. If no worker can start, all waiting tasks fail. */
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

/** Called in a worker once it has loaded: answers each task with the result of `work`, or with its error. */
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
