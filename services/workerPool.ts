import { parentPort, Worker } from 'node:worker_threads';
import { loadOnce } from './loadOnce.ts';
import { Refusal } from './refusal.ts';

const TASK_TIMEOUT_MS = 30_000;
/** Long, because loading the grammar check takes seconds. */
const LOADING_TIMEOUT_MS = 60_000;

/** Per caller. With more tasks, the last would end after the app's timeout. */
const MOST_WAITING = 40;

/** `signal` cancels a task that hasn't begun, for example when the caller disconnects. */
export type Caller = { id: string; signal?: AbortSignal };

export type WorkerPool<Task, Result> = {
  run(task: Task, caller?: Caller): Promise<Result>;
  /** Loads a worker, so that the first task needn't wait for it. */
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
  timeoutMessage?: string;
  /** The heap for short-lived data. What a worker leaves there after loading is only cleared when it's full. */
  youngHeapMb?: number;
  /** Frees the memory that a task took, which a worker would keep otherwise. */
  endsAfterTask?: boolean;
  /** Makes data for all workers (`workerData`) when the first one starts. */
  prepare?(): Promise<unknown>;
};

type Job<Task, Result> = { task: Task; resolve(result: Result): void; reject(error: Error): void };
type Busy<Task, Result> = Job<Task, Result> & { caller: string; timeout: NodeJS.Timeout };
type Reply<Result> = { result: Result } | { error: string; isRefusal: boolean };
const LOADED = 'loaded';

/** Runs slow tasks in worker threads. `file` must call `answerTasks`. */
export function openWorkerPool<Task, Result>(
  file: string,
  {
    mostWorkers = 1,
    mostOfCaller = mostWorkers,
    mostWaiting = MOST_WAITING,
    timeoutMs = TASK_TIMEOUT_MS,
    timeoutMessage = '服务繁忙，请稍后重试',
    youngHeapMb,
    endsAfterTask = false,
    prepare = async () => {},
  }: Options = {},
): WorkerPool<Task, Result> {
  const workers = new Map<Worker, Busy<Task, Result> | undefined>();
  const loaded = new WeakSet<Worker>();
  /** The first caller in the map has the next turn. */
  const waiting = new Map<string, Job<Task, Result>[]>();
  const prepared = loadOnce(prepare);
  let isClosed = false;

  function enqueue(job: Job<Task, Result>, id: string): () => void {
    const jobs = waiting.get(id) ?? [];
    waiting.set(id, [...jobs, job]);
    if (jobs.length >= mostWaiting) cancel(jobs[0]!, id, new Refusal('请求太多，请稍后重试', 503));
    return () => cancel(job, id, new Refusal('请求已取消', 499));
  }

  function cancel(job: Job<Task, Result>, id: string, reason: Error): void {
    const jobs = waiting.get(id) ?? [];
    const others = jobs.filter((other) => other !== job);
    if (others.length === jobs.length) return;
    if (others.length) waiting.set(id, others);
    else waiting.delete(id);
    job.reject(reason);
  }

  /** A caller's latest task comes first: the learner has probably left the page that needed the others. */
  function takeNext(): (Job<Task, Result> & { caller: string }) | undefined {
    for (const [id, jobs] of waiting) {
      if ([...workers.values()].filter((busy) => busy?.caller === id).length >= mostOfCaller) continue;
      waiting.delete(id);
      if (jobs.length > 1) waiting.set(id, jobs.slice(0, -1));
      return { ...jobs.at(-1)!, caller: id };
    }
    return undefined;
  }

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

  function assign(worker: Worker, job: Omit<Busy<Task, Result>, 'timeout'>): void {
    const late = () => workers.get(worker) === busy && dismiss(worker, new Refusal(timeoutMessage, 503));
    // If this thread was blocked, `setImmediate` lets Node read a result that came in time.
    const timeout = setTimeout(() => setImmediate(late), loaded.has(worker) ? timeoutMs : LOADING_TIMEOUT_MS);
    const busy = { ...job, timeout };
    workers.set(worker, busy);
  }

  function start(workerData: unknown): Worker {
    const worker = new Worker(new URL(file, import.meta.url), {
      workerData,
      resourceLimits: { maxYoungGenerationSizeMb: youngHeapMb },
    });
    worker.on('message', (reply: Reply<Result> | typeof LOADED) => {
      const job = release(worker);
      if (reply === LOADED) {
        loaded.add(worker);
        if (job) assign(worker, job);
        return;
      }
      if (endsAfterTask) void worker.terminate();
      else workers.set(worker, undefined);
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

  /** If no worker can start, all waiting tasks fail. */
  const next = (isWarmUp = false): void => void begin(isWarmUp).catch(refuseAll);

  async function begin(isWarmUp: boolean): Promise<void> {
    const shared = await prepared();
    if (isClosed || !(waiting.size || isWarmUp)) return;
    const free = [...workers.keys()].find((worker) => !workers.get(worker));
    const worker = free ?? (workers.size < mostWorkers ? start(shared) : undefined);
    const job = worker && takeNext();
    if (!job) return;
    assign(worker, job);
    // Only a worker with a task keeps the program alive.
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
        signal?.removeEventListener('abort', hangUp); // memory leak: a connection can have thousands of tasks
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

/** Call this at the end of a worker's file, since it reports that the worker is ready. */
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
