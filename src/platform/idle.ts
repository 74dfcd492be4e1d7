/** Runs work once the current interaction and its animations have been drawn, at the latest after `limit` ms. */
export function whenIdle(work: () => void, limit = 300): void {
  if (typeof requestIdleCallback === 'function') requestIdleCallback(() => work(), { timeout: limit });
  else setTimeout(work, 0);
}

/** Lets the next frame and the next touch through in the middle of longer work. */
export const nextTurn = (): Promise<void> => new Promise((resolve) => setTimeout(resolve, 0));
