/**
 * Stands in for React's scheduler: each callback runs in a `setImmediate` of its own, whatever its
 * priority, and `isBusy` tells whether any still waits.
 */
type Work = (isLate: boolean) => Work | null | undefined | void;
type Task = { work: Work | null };

const FRAME_MS = 16;

export function createScheduler() {
  let deadline = 0;
  let waiting = 0;
  const run = (task: Task) => {
    waiting += 1;
    setImmediate(() => {
      waiting -= 1;
      deadline = performance.now() + FRAME_MS;
      // A returned function is the rest of the work and runs in a later turn. A cancelled task has
      // null here, so its turn only lowers `waiting`.
      task.work = task.work?.(false) ?? null;
      if (task.work) run(task);
    });
  };
  const scheduler = {
    unstable_ImmediatePriority: 1,
    unstable_UserBlockingPriority: 2,
    unstable_NormalPriority: 3,
    unstable_LowPriority: 4,
    unstable_IdlePriority: 5,
    unstable_getCurrentPriorityLevel: () => 3,
    unstable_scheduleCallback(_priority: number, work: Work): Task {
      const task = { work };
      run(task);
      return task;
    },
    unstable_cancelCallback: (task: Task) => void (task.work = null),
    unstable_shouldYield: () => performance.now() > deadline,
    // With the deadline at 0, `unstable_shouldYield` says yes at once.
    unstable_requestPaint: () => void (deadline = 0),
    unstable_now: () => performance.now(),
  };
  return { scheduler, isBusy: () => waiting > 0 };
}
