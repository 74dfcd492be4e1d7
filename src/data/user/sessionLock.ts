let last: Promise<unknown> = Promise.resolve();

/**
 * Signing in, restoring and signing out take turns: none sees what another has half done. Work under the lock must end
 * by itself and must not ask for the lock again.
 */
export function inSession<Result>(work: () => Promise<Result>): Promise<Result> {
  const done = last.then(work);
  last = done.catch(() => {}); // its caller is told; the next one starts all the same
  return done;
}
