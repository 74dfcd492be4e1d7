import { withTimeout } from '@/app/values/withTimeout';
import { markUnfinished } from '@/platform/unfinished';
import { requestsUnderWay } from './request';

type OtherRequests = ReturnType<typeof requestsUnderWay>;

/** Each with the requests from before it, for which it can wait: only a few files are uploaded at once. */
const underWay = new Map<Promise<unknown>, OtherRequests>();

/** The largest photo takes so long over a slow network. One whose connection was cut would hang for two minutes. */
const SUBMISSION_BEFORE_LOGOUT_TIMEOUT_MS = 60_000;

/** Signing out waits for what a learner submits: a form can be closed meanwhile, and all requests end with the session. */
export function submit<Result>(send: () => Promise<Result>): Promise<Result> {
  const before = requestsUnderWay();
  const work = send();
  const unmark = markUnfinished();
  const ended: Promise<unknown> = work
    .catch(() => {})
    .finally(() => {
      unmark();
      underWay.delete(ended);
    });
  underWay.set(ended, before);
  return work;
}

export const allSubmitted = (): Promise<unknown> =>
  withTimeout(SUBMISSION_BEFORE_LOGOUT_TIMEOUT_MS, Promise.all(underWay.keys())).catch(() => {});

const requestsBeforeSubmissions = (): OtherRequests => [...underWay.values()][0] ?? [];

/** Ends requests that hang, but none that a submission needs. */
export async function endRequests(requests: OtherRequests): Promise<void> {
  const before = requestsBeforeSubmissions();
  for (const request of requests) if (before.includes(request)) request.abort();
  await allSubmitted();
  for (const request of requests) request.abort();
}
