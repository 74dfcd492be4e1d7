import { readText } from '@/platform/textBody';

export type RequestOptions = {
  method?: 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE';
  headers?: Record<string, string>;
  body?: BodyInit;
  cache?: RequestCache;
  /** Until the request is given up, the reply's body included. */
  timeoutMs?: number;
  /** Once the service answers, its reply has so long to come whole. */
  bodyTimeoutMs?: number;
  signal?: AbortSignal;
};

export type Reply = {
  ok: boolean;
  status: number;
  statusText: string;
  text: string;
  /** Where the reply came from in the end. */
  address: string;
};

/** In ms, of a request and its reply. Those that need longer, or may not take so long, say `timeoutMs`. */
export const REQUEST_TIMEOUT_MS = 30_000;

/** A learner's collections travel whole, over slow connections too. */
export const COLLECTION_TIMEOUT_MS = 4 * REQUEST_TIMEOUT_MS;

/** With such a reply, the same request may succeed a moment later. */
export const TRANSIENT_STATUSES: readonly number[] = [408, 409, 425, 429, 500, 502, 503, 504];

/** The address with a query of all parameters that have a value. */
export function withParams(address: string, params: Record<string, unknown> = {}): string {
  const given = Object.entries(params).filter(([, value]) => value !== undefined && value !== null);
  if (!given.length) return address;
  const query = given.map((pair) => pair.map((part) => encodeURIComponent(String(part))).join('=')).join('&');
  return `${address}${address.includes('?') ? '&' : '?'}${query}`;
}

/** The one way to the network: every request ends by itself, and none carries a cookie. */
export async function request(
  address: string,
  { timeoutMs = REQUEST_TIMEOUT_MS, bodyTimeoutMs, signal, ...options }: RequestOptions = {},
): Promise<Reply> {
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

  try {
    const response = await fetch(address, { ...options, credentials: 'omit', signal: abort.signal });
    if (bodyTimeoutMs) {
      clearTimeout(timer);
      timer = setTimeout(giveUp, bodyTimeoutMs);
    }
    const text = await readText(response);
    const { ok, status, statusText } = response;
    return { ok, status, statusText, text, address: response.url || address };
  } catch (error) {
    if (late) throw new Error('request timed out');
    if (abort.signal.aborted) throw error;
    // Each browser, and Android, has words of its own for a connection that fails or breaks in the middle of a reply.
    throw new Error('Failed to fetch', { cause: error });
  } finally {
    clearTimeout(timer);
    signal?.removeEventListener('abort', cancel);
  }
}

/** A list of mastered words goes with its request: on a slow network it's on its way for longer than `REQUEST_TIMEOUT_MS`. */
const LEAST_LETTERS_PER_MS = 10;

/** POSTs a value as JSON. */
export function postJson(
  address: string,
  value: unknown,
  { headers, ...options }: RequestOptions = {},
): Promise<Reply> {
  const body = JSON.stringify(value);
  return request(address, {
    timeoutMs: Math.max(REQUEST_TIMEOUT_MS, body.length / LEAST_LETTERS_PER_MS),
    ...options,
    method: 'POST',
    headers: { 'Content-Type': 'application/json', ...headers },
    body,
  });
}

/** The JSON value of a text, or undefined when it isn't JSON. */
export function parseJson(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}

/** A page in place of a reply: a hotel's sign-in page answers every request with success. */
export const isMarkup = (text: string): boolean => /^\s*</.test(text);

/** The same where XML is a good answer, as many object stores give it. */
export const isPage = (text: string): boolean =>
  isMarkup(text) && /<(!doctype html|html|head|body|meta|script)\b/i.test(text);

/** What a failed reply says by itself. A page says nothing to a learner, whatever its language. */
export const saidBy = (text: string): string => (isMarkup(text) ? 'a page in place of a reply' : text);
