/** Runs tasks that have the same `name` one after the other. */
export function openQueues() {
  const queues = new Map<string, Promise<unknown>>();
  return function inTurn<Result>(name: string, work: () => Promise<Result>): Promise<Result> {
    const result = (queues.get(name) ?? Promise.resolve()).then(work, work);
    const settled = result
      .catch(() => {})
      .finally(() => {
        if (queues.get(name) === settled) queues.delete(name);
      });
    queues.set(name, settled);
    return result;
  };
}
