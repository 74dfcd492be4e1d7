import { API } from '@/app/config/constants';
import { readText } from '@/platform/textBody';

export type RequestOptions = {
  method?: 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE';
  headers?: Record<string, string>;
  body?: BodyInit;
  cache?: RequestCache;
  /** The request is aborted after this time, even while its reply is arriving. */
  timeoutMs?: number;
  /** A separate time limit for the reply's body. */
  bodyTimeoutMs?: number;
  /** If it hangs, it may be ended: collections are sent anew, unlike a form or a sentence for the coach. */
  isCollection?: boolean;
  signal?: AbortSignal;
};

export type Reply = {
  ok: boolean;
  status: number;
  statusText: string;
  text: string;
  /** The reply's address, after all redirects. */
  address: string;
};

/** Learners' collections are sent as a whole, over slow connections, too. */
export const COLLECTION_TIMEOUT_MS = 4 * API.TIMEOUT;

/** HTTP statuses after which a retry can succeed. */
export const TRANSIENT_STATUSES: readonly number[] = [408, 409, 425, 429, 500, 502, 503, 504];

/** Leaves out parameters without a value. */
export function withParams(address: string, params: Record<string, unknown> = {}): string {
  const given = Object.entries(params).filter(([, value]) => value !== undefined && value !== null);
  if (!given.length) return address;
  const query = given.map((pair) => pair.map((part) => encodeURIComponent(String(part))).join('=')).join('&');
  return `${address}${address.includes('?') ? '&' : '?'}${query}`;
}

let replies = 0;

export const countReplies = (): number => replies;

let hungUploadStart = -Infinity;

/** When the last upload was begun that got no reply until its timeout; by `performance.now()`. */
export const lastHungUploadStart = (): number => hungUploadStart;

let lastCollectionReplyAt = -Infinity;

/** `startedAt` is by `performance.now()`. */
const underWay = new Map<AbortController, { startedAt: number; isCollection: boolean }>();

export const requestsUnderWay = (): readonly AbortController[] => [...underWay.keys()];

/** Over a slow line that works, a request can take long: one hangs only if the others get no reply either. */
export const hungCollectionRequests = (silenceMs: number): readonly AbortController[] =>
  [...underWay].flatMap(([abort, { startedAt, isCollection }]) =>
    isCollection && performance.now() - Math.max(startedAt, lastCollectionReplyAt) >= silenceMs ? [abort] : [],
  );

/** Every request of the app goes through this function. */
export async function request(
  address: string,
  { timeoutMs = API.TIMEOUT, bodyTimeoutMs, isCollection = false, signal, ...options }: RequestOptions = {},
): Promise<Reply> {
  const startedAt = performance.now();
  const abort = new AbortController();
  const cancel = () => abort.abort();
  if (signal?.aborted) cancel();
  signal?.addEventListener('abort', cancel);
  let late = false;
  const giveUp = () => {
    late = true;
    cancel();
  };
  let timer = setTimeout(giveUp, timeoutMs);
  underWay.set(abort, { startedAt, isCollection });

  try {
    const response = await fetch(address, { ...options, credentials: 'omit', signal: abort.signal });
    if (bodyTimeoutMs) {
      clearTimeout(timer);
      timer = setTimeout(giveUp, bodyTimeoutMs);
    }
    const text = await readText(response);
    replies += 1;
    if (isCollection) lastCollectionReplyAt = performance.now();
    const { ok, status, statusText } = response;
    return { ok, status, statusText, text, address: response.url || address };
  } catch (error) {
    if (late) {
      if (options.method === 'PUT') hungUploadStart = startedAt;
      throw new Error('request timed out');
    }
    if (abort.signal.aborted) throw error;
    // Browsers and Android describe a failed connection in different words.
    throw new Error('Failed to fetch', { cause: error });
  } finally {
    clearTimeout(timer);
    underWay.delete(abort);
    signal?.removeEventListener('abort', cancel);
  }
}

/** Large requests get a longer timeout, since a slow network sends only this many characters in 1 ms. */
const LEAST_LETTERS_PER_MS = 10;

export function postJson(
  address: string,
  value: unknown,
  { headers, ...options }: RequestOptions = {},
): Promise<Reply> {
  const body = JSON.stringify(value);
  return request(address, {
    timeoutMs: Math.max(API.TIMEOUT, body.length / LEAST_LETTERS_PER_MS),
    ...options,
    method: 'POST',
    headers: { 'Content-Type': 'application/json', ...headers },
    body,
  });
}

/** Returns undefined if the text isn't JSON. */
export function parseJson(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}

/** Recognises a page in place of the service's reply: a hotel's Wi-Fi can answer any request with its sign-in page. */
export const isMarkup = (text: string): boolean => /^\s*</.test(text);

/** Recognises a Wi-Fi's sign-in page. `isMarkup` would also match the XML with which object stores reply. */
export const isPage = (text: string): boolean =>
  isMarkup(text) && /<(!doctype html|html|head|body|meta|script)\b/i.test(text);

/** What a failed reply says. Of an HTML error page, a learner would understand nothing. */
export const saidBy = (text: string): string => (isMarkup(text) ? 'a page in place of a reply' : text);
