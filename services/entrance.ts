import type { Socket } from 'node:net';
import type { FastifyInstance, FastifyReply, FastifyRequest } from 'fastify';
import type { Answered, Asked } from '../src/app/values/contract.ts';
import { readToken, type SignIn } from './accounts.ts';
import { isLocal, originOf, networkOf } from './config.ts';
import type { Claimant } from './limits.ts';
import { openQueues } from './queues.ts';
import { explain, type Log, notAllowed, Refusal, signedOut } from './refusal.ts';
import type { Store } from './store.ts';
import { isFields, listOf, numberOf, parseJson, textOf, type Fields } from './values.ts';

// Validation, authorization and fair scheduling of all requests.

/** Converts a field of a request, which can have any type. */
type Reader<Value> = (given: unknown) => Value;
type Readers<Values> = { [Name in keyof Values]: Reader<Values[Name]> };

/** Cuts a text that is longer than `most`, or refuses it with the message `refusal`, if there is one. */
export const text =
  (most = 200, refusal?: string): Reader<string> =>
  (given) => {
    const whole = textOf(given);
    if (refusal && whole.length > most) throw new Refusal(refusal, 400);
    return whole.slice(0, most);
  };

export const texts =
  (most: number): Reader<string[]> =>
  (given) =>
    listOf(given).slice(0, most).map(text());

export const number: Reader<number> = (given) => numberOf(typeof given === 'string' ? given.slice(0, 200) : given);

export const list =
  <Entry>(most: number, entry: Readers<Entry>): Reader<Entry[]> =>
  (given) =>
    listOf(given)
      .slice(0, most)
      .filter(isFields)
      .map((fields) => read(entry, fields));

export const json =
  (most: number, refusal: string): Reader<unknown> =>
  (given = null) => {
    if (JSON.stringify(given).length > most) throw new Refusal(refusal, 400);
    return given;
  };

/** Unchecked: only for collections, which `collections.ts` checks. */
export const anything: Reader<unknown> = (given) => given;

const read = <Values>(fields: Readers<Values>, given: Fields) =>
  Object.fromEntries(
    Object.entries<Reader<unknown>>(fields).map(([name, reader]) => [name, reader(given[name])]),
  ) as Values;

// ---- Who may ask for what

export type Caller = SignIn & Claimant;

export interface Call {
  origin: string;
  network: string;
  isLocal: boolean;
  /** Throws if nobody is signed in. */
  signedIn(): Caller;
  refuseTooManyLargeReplies(): void;
  /** Calls `work` only if the whole reply was sent. */
  afterReply(work: () => void): void;
}

export function callOf(request: FastifyRequest, reply: FastifyReply, signedIn: () => SignIn, log: Log): Call {
  const network = networkOf(request);
  const caller = () => ({ ...signedIn(), network });
  return {
    origin: originOf(request),
    network,
    isLocal: isLocal(request),
    signedIn: caller,
    refuseTooManyLargeReplies: () => countLargeRequest(caller().phone, reply),
    afterReply(work) {
      reply.raw.once('finish', () => {
        try {
          work();
        } catch (error) {
          explain(error, log); // too late for an error reply
        }
      });
    },
  };
}

/** What the contract names, once it's read: each field has a value, and a text can be any text. */
type Read<Fields> = {
  [Name in keyof Fields]: Fields[Name] extends string | undefined ? string : Exclude<Fields[Name], undefined>;
};
type Given<Asks> = Read<Asked<Asks>>;
type Reply<Asks> = Answered<Asks> | Promise<Answered<Asks>>;

/** How one request of the contract is answered. */
export type Action<Asks = (asked: Fields) => object | void> = { fields: Readers<Given<Asks>> } & (
  | { for: 'anybody'; answer(given: Given<Asks>, call: Call): Reply<Asks> }
  | { for: 'learner'; answer(given: Given<Asks>, call: Call & { caller: Caller }): Reply<Asks> }
);

/** One action for each request. */
export type Actions<Requests> = { [Name in keyof Requests]: Action<Requests[Name]> };

// The request (`Asks`) follows from the place in a table: elsewhere, name it.

export const anybody = <Asks = never>(
  fields: Readers<Given<Asks>>,
  answer: (given: Given<Asks>, call: Call) => Reply<Asks>,
): Action<Asks> => ({ for: 'anybody', fields, answer });

export const learner = <Asks = never>(
  fields: Readers<Given<Asks>>,
  answer: (given: Given<Asks>, call: Call & { caller: Caller }) => Reply<Asks>,
): Action<Asks> => ({ for: 'learner', fields, answer });

export function answerTo(action: Action, given: Fields, call: Call): object | void | Promise<object | void> {
  if (action.for === 'anybody') return action.answer(read(action.fields, given), call);
  const caller = call.signedIn();
  return action.answer(read(action.fields, given), { ...call, caller });
}

declare module 'fastify' {
  interface FastifyContextConfig {
    for?:
      | 'anybody'
      | 'learner'
      | 'holder' // whoever knows the secret or signed URL
      | 'developer' // only from this machine
      | 'action'; // each `Action` decides
    longestUrl?: number;
  }
}

/** The largest request of somebody who isn't signed in. */
export const STRANGER_BODY_BYTES = 64 * 1024;

/** How many large requests a learner can have at once: enough for several devices that upload everything. */
const MOST_LARGE_REQUESTS = 30;
/** A longer one counts as several. */
const LARGE_REQUEST_BYTES = 8 * 1024 * 1024;

export function callerOf(store: Store, request: FastifyRequest): SignIn {
  const token = /^Bearer (.+)$/.exec(request.headers.authorization ?? '')?.[1];
  if (!token) throw signedOut();
  return readToken(store, token);
}

type LargeRequest = {
  phone: string;
  isOver: Promise<void>;
};

const largeRequestCounts = new Map<string, number>();
const largeRequests = new WeakMap<FastifyRequest, LargeRequest>();

/** Calls `work` when the reply is sent or the connection is closed. */
export function whenOver({ raw }: FastifyReply, work: () => void): void {
  if (raw.closed) work();
  else raw.once('close', work);
}

/** Limits how many large requests a learner has at once, since thousands of slow uploads would fill the memory. */
export function countLargeRequest(phone: string, reply: FastifyReply, bytes = 0): void {
  const share = Math.max(1, Math.ceil(bytes / LARGE_REQUEST_BYTES));
  const underway = (largeRequestCounts.get(phone) ?? 0) + share;
  if (underway > MOST_LARGE_REQUESTS) throw new Refusal('请求太多，请稍后重试', 503);
  largeRequestCounts.set(phone, underway);
  const { promise: isOver, resolve } = Promise.withResolvers<void>();
  largeRequests.set(reply.request, { phone, isOver });
  whenOver(reply, () => {
    const left = largeRequestCounts.get(phone)! - share;
    if (left) largeRequestCounts.set(phone, left);
    else largeRequestCounts.delete(phone);
    resolve();
  });
}

/** Parsing JSON takes ten times its size in memory, so a learner's requests above this size wait for each other. */
const HUGE_JSON_LETTERS = 1024 * 1024;
const hugeRequests = openQueues();

function waitForEarlierHugeRequests(request: FastifyRequest): Promise<void> {
  const { phone, isOver } = largeRequests.get(request)!;
  const { promise: isNext, resolve } = Promise.withResolvers<void>();
  void hugeRequests(phone, () => (resolve(), isOver));
  return Promise.race([isNext, isOver]);
}

/** Only attackers use HTTP pipelining, to order hundreds of replies at once. */
function refusePipelining(app: FastifyInstance): void {
  const answering = new WeakSet<Socket>();
  app.addHook('onRequest', async ({ raw: { socket } }, reply) => {
    if (answering.has(socket)) {
      socket.destroy();
      return reply.hijack();
    }
    answering.add(socket);
    reply.raw.once('close', () => answering.delete(socket));
  });
}

export function guardEntrance(app: FastifyInstance, store: Store): void {
  refusePipelining(app);
  app.addHook('onRoute', ({ method, url, config }) => {
    if (!config?.for) throw new Error(`${method} ${url} doesn't say who may ask for it.`);
  });
  app.addHook('onRequest', async (request) => {
    const { for: whom, longestUrl = Infinity } = request.routeOptions.config;
    if (request.url.length > longestUrl) throw new Refusal('请求的内容不存在', 414);
    if (whom === 'developer' && !isLocal(request)) throw notAllowed();
    if (whom === 'learner') callerOf(store, request);
  });
  const replies = new WeakMap<FastifyRequest, FastifyReply>();
  app.addHook('preParsing', async (request, reply) => {
    replies.set(request, reply);
    const { 'content-length': length, 'transfer-encoding': chunks } = request.headers;
    const { bodyLimit, config } = request.routeOptions;
    const mayBeLarge = bodyLimit > STRANGER_BODY_BYTES && (chunks || Number(length) > STRANGER_BODY_BYTES);
    if (mayBeLarge && config.for !== 'holder') countLargeRequest(callerOf(store, request).phone, reply);
  });

  const takeTurn = openTurns();
  const waitForTurn = async (request: FastifyRequest) => {
    const reply = replies.get(request);
    if (!replies.delete(request)) return; // had its turn before the body was parsed
    // Stops waiting for a turn when the connection is closed, so that cancelled requests don't fill the memory.
    const isOver = new Promise<void>((resolve) => whenOver(reply!, resolve));
    await Promise.race([takeTurn(whoseTurn(store, request)), isOver]);
    if (reply!.raw.closed) throw new Refusal('请求已取消', 499);
  };
  // Accepts only JSON, against CSRF: other websites can't send JSON without our permission (CORS).
  app.removeAllContentTypeParsers();
  app.addContentTypeParser('application/json', { parseAs: 'string' }, async (request: FastifyRequest, body: string) => {
    if (body.length > HUGE_JSON_LETTERS) await waitForEarlierHugeRequests(request);
    await waitForTurn(request);
    const value = body ? parseJson(body) : {}; // the app also calls an empty body JSON
    if (value === undefined) throw new Refusal('请求内容无法识别', 400);
    return value;
  });
  app.addHook('preHandler', waitForTurn);
}

// ---- Fair scheduling

type Turn = {
  phoneOrNetwork: string;
  isSharedNetwork: boolean;
};

function whoseTurn(store: Store, request: FastifyRequest): Turn {
  const phone = largeRequests.get(request)?.phone;
  try {
    return { phoneOrNetwork: phone ?? callerOf(store, request).phone, isSharedNetwork: false };
  } catch {
    return { phoneOrNetwork: networkOf(request), isSharedNetwork: true };
  }
}

const SHORT_TURN_MS = 10;

/** After slow requests, a learner has to wait as long as they took, so that others get their turn. */
function openTurns(): (turn: Turn) => Promise<void> {
  const callers = new Map<string, (() => void)[]>();

  function begin(turn: Turn): void {
    const waiting = callers.get(turn.phoneOrNetwork)!;
    let began = 0;
    // Measures from just before this caller's requests run, so that the time for other callers doesn't count.
    setImmediate(() => (began = performance.now()));
    for (const _ of waiting) setImmediate(() => performance.now() - began < SHORT_TURN_MS && waiting.shift()!());
    setImmediate(() => {
      const tookMs = performance.now() - began;
      const end = () => (waiting.length ? begin(turn) : callers.delete(turn.phoneOrNetwork));
      if (!turn.isSharedNetwork && tookMs > SHORT_TURN_MS) setTimeout(end, tookMs);
      else end();
    });
  }

  return (turn) =>
    new Promise((goOn) => {
      const waiting = callers.get(turn.phoneOrNetwork);
      if (waiting) return void waiting.push(goOn);
      callers.set(turn.phoneOrNetwork, [goOn]);
      begin(turn);
    });
}
