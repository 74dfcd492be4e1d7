/** Runs tasks one after the other, even after a failed task. */
export function createQueue() {
  let last: Promise<unknown> = Promise.resolve();
  return {
    run<Result>(task: () => Promise<Result>): Promise<Result> {
      const result = last.then(task);
      last = result.catch(() => {}); // the caller gets the failure from `result`
      return result;
    },
    /** Resolves when all tasks given so far have ended. */
    settled: (): Promise<unknown> => last,
  };
}
