const underWay = new Set<Promise<unknown>>();

/** Signing out waits for what a learner submits: a form can be closed meanwhile, and all requests end with the session. */
export function submit<Result>(work: Promise<Result>): Promise<Result> {
  const ended: Promise<unknown> = work.catch(() => {}).finally(() => underWay.delete(ended));
  underWay.add(ended);
  return work;
}

export const allSubmitted = (): Promise<unknown> => Promise.all(underWay);
