/** Runs tasks one after the other, in the order they were given. One that fails doesn't hold up the next. */
export function createQueue() {
  let last: Promise<unknown> = Promise.resolve();
  return {
    run<Result>(task: () => Promise<Result>): Promise<Result> {
      const result = last.then(task);
      last = result.catch(() => {}); // the caller gets the failure by `result`
      return result;
    },
    /** Waits for everything given so far. */
    settled: (): Promise<unknown> => last,
  };
}
