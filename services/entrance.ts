import type { Socket } from 'node:net';
import type { FastifyInstance, FastifyReply, FastifyRequest } from 'fastify';
import { readToken, type SignIn } from './accounts.ts';
import { isFromHere, originOf, senderOf } from './config.ts';
import type { Claimant } from './limits.ts';
import { openQueues } from './queues.ts';
import { explain, type Log, notAllowed, Refusal, signedOut } from './refusal.ts';
import type { Store } from './store.ts';
import { isFields, listOf, numberOf, parseJson, textOf, type Fields } from './values.ts';

// Checks every request: an action gets only the fields that it names, a route says who may call it, and callers take
// turns.

// ---- Reading a request's fields

/** Converts a field of a request to its type, whatever was sent. */
type Reader<Value> = (given: unknown) => Value;
export type Readers = Record<string, Reader<unknown>>;
export type Read<Named extends Readers> = { [Name in keyof Named]: ReturnType<Named[Name]> };

/** Cuts a text to `most` letters. If people type the text, pass an error message (`refusal`) to refuse longer ones. */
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
  <Named extends Readers>(most: number, entry: Named): Reader<Read<Named>[]> =>
  (given) =>
    listOf(given)
      .slice(0, most)
      .filter(isFields)
      .map((fields) => read(entry, fields));

/** Any value, written as JSON. */
export const json =
  (most: number, refusal: string): Reader<string> =>
  (given) => {
    const written = JSON.stringify(given ?? null);
    if (written.length > most) throw new Refusal(refusal, 400);
    return written;
  };

/** Any value, unchecked: only for collections, which `collections.ts` checks. */
export const anything: Reader<unknown> = (given) => given;

const read = <Named extends Readers>(named: Named, given: Fields) =>
  Object.fromEntries(Object.entries(named).map(([name, reader]) => [name, reader(given[name])])) as Read<Named>;

// ---- Who may ask for what

export type Caller = SignIn & Claimant;

export interface Call {
  /** The address under which the caller has reached us. Addresses in replies begin with it. */
  origin: string;
  /** The caller's network address: see `senderOf`. */
  sender: string;
  isFromHere: boolean;
  /** The learner to whom the request's token belongs. Throws if there is none. */
  signedIn(): Caller;
  /**
   * Call this before replying with a whole collection: it counts towards the learner's limit of parallel large
   * requests.
   */
  sendsMuch(): void;
  /** Runs once the whole reply has gone out, and never when the connection broke before. */
  afterReply(work: () => void): void;
}

export function callOf(request: FastifyRequest, reply: FastifyReply, signedIn: () => SignIn, log: Log): Call {
  const sender = senderOf(request);
  const caller = () => ({ ...signedIn(), sender });
  return {
    origin: originOf(request),
    sender,
    isFromHere: isFromHere(request),
    signedIn: caller,
    sendsMuch: () => countLargeRequest(caller().phone, reply),
    afterReply(work) {
      reply.raw.once('finish', () => {
        try {
          work();
        } catch (error) {
          explain(error, log); // The reply is out; what remains is to say so in the log.
        }
      });
    },
  };
}

/** The fields of an action's reply. */
type Reply = Fields | void | Promise<Fields | void>;

export type Action = {
  (given: Fields, call: Call): Reply;
  for: 'anybody' | 'learner';
};

export const anybody = <Named extends Readers>(
  named: Named,
  answer: (given: Read<Named>, call: Call) => Reply,
): Action =>
  Object.assign((given: Fields, call: Call) => answer(read(named, given), call), { for: 'anybody' } as const);

export const learner = <Named extends Readers>(
  named: Named,
  answer: (given: Read<Named>, call: Call & { caller: Caller }) => Reply,
): Action =>
  Object.assign(
    (given: Fields, call: Call) => {
      const caller = call.signedIn();
      return answer(read(named, given), { ...call, caller });
    },
    { for: 'learner' } as const,
  );

declare module 'fastify' {
  interface FastifyContextConfig {
    /**
     * Who may call a route. "learner": whoever sends a valid token. "holder": whoever has its address, which is secret
     * or signed. "developer": requests from this machine. "action": the route runs an `Action`, whose own `for`
     * decides.
     */
    for?: 'anybody' | 'learner' | 'holder' | 'developer' | 'action';
    /** The longest URL that the route accepts, in letters. */
    longestAddress?: number;
  }
}

/** The largest body of a caller who isn't signed in: room for a few fields, but no list. */
export const STRANGER_BODY_BYTES = 64 * 1024;

/** How many large requests a learner may have under way: several devices may upload all their collections at once. */
const MOST_LARGE_REQUESTS = 30;

export function callerOf(store: Store, request: FastifyRequest): SignIn {
  const token = /^Bearer (.+)$/.exec(request.headers.authorization ?? '')?.[1];
  if (!token) throw signedOut();
  return readToken(store, token);
}

type LargeRequest = {
  /** The phone number of the learner who sent the request: large requests are counted for each learner. */
  phone: string;
  isOver: Promise<void>;
};

const numbers = new Map<string, number>();
const largeRequests = new WeakMap<FastifyRequest, LargeRequest>();

/** Runs `work` once the reply has gone out or the caller has disconnected, even if that has happened already. */
export function whenOver({ raw }: FastifyReply, work: () => void): void {
  if (raw.closed) work();
  else raw.once('close', work);
}

/**
 * Limits a learner's parallel large requests and replies, which stay in memory until they are complete: a thousand slow
 * uploads would use up all of it.
 */
export function countLargeRequest(phone: string, reply: FastifyReply): void {
  const underway = numbers.get(phone) ?? 0;
  if (underway >= MOST_LARGE_REQUESTS) throw new Refusal('请求太多，请稍后重试', 503);
  numbers.set(phone, underway + 1);
  const { promise: isOver, resolve } = Promise.withResolvers<void>();
  largeRequests.set(reply.request, { phone, isOver });
  whenOver(reply, () => {
    const left = numbers.get(phone)! - 1;
    if (left) numbers.set(phone, left);
    else numbers.delete(phone);
    resolve();
  });
}

/**
 * JSON texts with more letters than this are parsed one at a time for each learner, since parsing takes ten times their
 * size in memory.
 */
const HUGE_TEXT = 1024 * 1024;
const hugeTexts = openQueues();

/** Waits until the learner's last huge request has been answered. */
function waitForHugeTexts(request: FastifyRequest): Promise<void> {
  const { phone, isOver } = largeRequests.get(request)!;
  const { promise: isNext, resolve } = Promise.withResolvers<void>();
  void hugeTexts(phone, () => (resolve(), isOver));
  return Promise.race([isNext, isOver]);
}

/**
 * Refuses HTTP pipelining. Browsers and proxies wait for each reply before they send the next request; an attacker
 * could have hundreds of replies made, and read none of them.
 */
function answerOneAtATime(app: FastifyInstance): void {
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

/** Adds the checks that run before a request's body is read or parsed. */
export function guardEntrance(app: FastifyInstance, store: Store): void {
  answerOneAtATime(app);
  app.addHook('onRoute', ({ method, url, config }) => {
    if (!config?.for) throw new Error(`${method} ${url} doesn't say who may ask for it.`);
  });
  app.addHook('onRequest', async (request) => {
    const { for: whom, longestAddress = Infinity } = request.routeOptions.config;
    if (request.url.length > longestAddress) throw new Refusal('请求的内容不存在', 414);
    if (whom === 'developer' && !isFromHere(request)) throw notAllowed();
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
    if (!replies.delete(request)) return; // the request had its turn before its body was parsed
    // A caller who disconnects must not go on waiting: the body would stay in memory, and each new connection would add
    // one.
    const isOver = new Promise<void>((resolve) => whenOver(reply!, resolve));
    await Promise.race([takeTurn(whoseTurn(store, request)), isOver]);
    if (reply!.raw.closed) throw new Refusal('请求已取消', 499);
  };
  // Against CSRF, only JSON is accepted: browsers let other websites send other types without asking us (CORS), for
  // example a request that sends codes to strangers.
  app.removeAllContentTypeParsers();
  app.addContentTypeParser('application/json', { parseAs: 'string' }, async (request: FastifyRequest, body: string) => {
    if (body.length > HUGE_TEXT) await waitForHugeTexts(request);
    await waitForTurn(request);
    const value = body ? parseJson(body) : {}; // the app says that it is JSON also where it sends nothing
    if (value === undefined) throw new Refusal('请求内容无法识别', 400);
    return value;
  });
  app.addHook('preHandler', waitForTurn);
}

// ---- Callers take turns

type Turn = {
  /** The learner's phone number, or the network address of a caller who isn't signed in. */
  id: string;
  /** Whether the caller must pause after a long request. A network address needn't: a whole class may share it. */
  rests: boolean;
};

function whoseTurn(store: Store, request: FastifyRequest): Turn {
  const phone = largeRequests.get(request)?.phone;
  try {
    return { id: phone ?? callerOf(store, request).phone, rests: true };
  } catch {
    return { id: senderOf(request), rests: false };
  }
}

const SHORT_TURN_MS = 10;

/**
 * Handles each caller's requests for 10 ms, then the next caller's. After a longer request, the caller has to wait for
 * as long as that request took, so that others get at least half of the time.
 */
function openTurns(): (turn: Turn) => Promise<void> {
  const callers = new Map<string, (() => void)[]>();

  function begin({ id, rests }: Turn): void {
    const waiting = callers.get(id)!;
    let began = 0;
    // Node runs the `setImmediate` callbacks below one after the other, without other callers' requests in between: the
    // first notes the start time, and the next handle requests until `SHORT_TURN_MS` is over.
    setImmediate(() => (began = performance.now()));
    for (const _ of waiting) setImmediate(() => performance.now() - began < SHORT_TURN_MS && waiting.shift()!());
    setImmediate(() => {
      const tookMs = performance.now() - began;
      const end = () => (waiting.length ? begin({ id, rests }) : callers.delete(id));
      if (rests && tookMs > SHORT_TURN_MS) setTimeout(end, tookMs);
      else end();
    });
  }

  return (turn) =>
    new Promise((goOn) => {
      const waiting = callers.get(turn.id);
      if (waiting) return void waiting.push(goOn);
      callers.set(turn.id, [goOn]);
      begin(turn);
    });
}
