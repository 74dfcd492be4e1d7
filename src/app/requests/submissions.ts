import { withTimeout } from '@/app/values/withTimeout';

const underWay = new Set<Promise<unknown>>();

/** A photo takes so long over a slow network. One whose connection was cut would hang for two minutes. */
const SUBMISSION_BEFORE_LOGOUT_TIMEOUT_MS = 15_000;

/** Signing out waits for what a learner submits: a form can be closed meanwhile, and all requests end with the session. */
export function submit<Result>(work: Promise<Result>): Promise<Result> {
  const ended: Promise<unknown> = work.catch(() => {}).finally(() => underWay.delete(ended));
  underWay.add(ended);
  return work;
}

export const allSubmitted = (): Promise<unknown> =>
  withTimeout(SUBMISSION_BEFORE_LOGOUT_TIMEOUT_MS, Promise.all(underWay)).catch(() => {});
