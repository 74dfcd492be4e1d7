import type { Socket } from 'node:net';
import type { FastifyInstance, FastifyReply, FastifyRequest } from 'fastify';
import { readToken, type SignIn } from './accounts.ts';
import { isFromHere, originOf, senderOf } from './config.ts';
import type { Claimant } from './limits.ts';
import { openQueues } from './queues.ts';
import { explain, type Log, notAllowed, Refusal, signedOut } from './refusal.ts';
import type { Store } from './store.ts';
import { isFields, listOf, numberOf, parseJson, textOf, type Fields } from './values.ts';

// Everything that is asked of the services passes here. An action gets the fields that it names and no others; a route says
// who may ask; and callers take turns.

// ---- What is read

/** Makes of one field what it should be, whatever came. */
type Reader<Value> = (given: unknown) => Value;
export type Readers = Record<string, Reader<unknown>>;
export type Read<Named extends Readers> = { [Name in keyof Named]: ReturnType<Named[Name]> };

/** In letters. With a `refusal` a longer one is refused: people have typed it. What the app makes up by itself is cut. */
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

/** As large as the request may be: only for collections, whose own rules judge them in other threads. */
export const anything: Reader<unknown> = (given) => given;

const read = <Named extends Readers>(named: Named, given: Fields) =>
  Object.fromEntries(Object.entries(named).map(([name, reader]) => [name, reader(given[name])])) as Read<Named>;

// ---- Who may ask for what

export type Caller = SignIn & Claimant;

export interface Call {
  /** Where we were reached: addresses in replies begin with it. */
  origin: string;
  /** Whom the network tells apart: see `senderOf`. */
  sender: string;
  isFromHere: boolean;
  /** Who calls, by the token. Throws when that is nobody. */
  signedIn(): Caller;
  /** For a reply with a whole collection: counts it among the learner's large requests, which have an end. */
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

/** What it gives back are the fields of its reply. */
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
     * Who may ask for a route. "learner": by the token in its header. "holder": who has its address, which is secret or signed.
     * "developer": on this machine. "action": each of its actions says so itself.
     */
    for?: 'anybody' | 'learner' | 'holder' | 'developer' | 'action';
    /** In letters, as sent. */
    longestAddress?: number;
  }
}

/** Of anybody: a few fields, never a list. */
export const STRANGER_BODY_BYTES = 64 * 1024;

/** For each learner: several devices may send all their collections at once. */
const MOST_LARGE_REQUESTS = 30;

export function callerOf(store: Store, request: FastifyRequest): SignIn {
  const token = /^Bearer (.+)$/.exec(request.headers.authorization ?? '')?.[1];
  if (!token) throw signedOut();
  return readToken(store, token);
}

type LargeRequest = {
  /** The learner that it counts for. */
  phone: string;
  isOver: Promise<void>;
};

const numbers = new Map<string, number>();
const largeRequests = new WeakMap<FastifyRequest, LargeRequest>();

/** Once the reply has gone out or the caller has hung up, which may have been before this call. */
export function whenOver({ raw }: FastifyReply, work: () => void): void {
  if (raw.closed) work();
  else raw.once('close', work);
}

/**
 * For what is large, coming or going: it's in memory until it is whole, or read. With a thousand slow uploads a single learner
 * would end the services for all.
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

/** In letters. Parsed, such a text takes ten times as much memory. */
const HUGE_TEXT = 1024 * 1024;
const hugeTexts = openQueues();

/** Of one learner, each is read when the reply to the one before is out. */
function waitForHugeTexts(request: FastifyRequest): Promise<void> {
  const { phone, isOver } = largeRequests.get(request)!;
  const { promise: isNext, resolve } = Promise.withResolvers<void>();
  void hugeTexts(phone, () => (resolve(), isOver));
  return Promise.race([isNext, isOver]);
}

/**
 * Refuses pipelining. Browsers and proxies wait for the reply before they send the next request; somebody else could have
 * hundreds of replies made with each packet, and read none of them.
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

/** Before any of a body is read. */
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
    // Whoever hangs up waits no longer: their request's body would stay in memory, and more with each new connection.
    const isOver = new Promise<void>((resolve) => whenOver(reply!, resolve));
    await Promise.race([takeTurn(whoseTurn(store, request)), isOver]);
    if (reply!.raw.closed) throw new Refusal('请求已取消', 499);
  };
  // Websites may send anything else than JSON here without asking: a pupil who opened one would have codes sent to strangers.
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

// ---- Turns

/** A class that signs in behind one address is many people, and each of their requests is short: none of them rests. */
type Turn = { id: string; rests: boolean };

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
 * Of each caller requests are answered for 10 ms, up to where they wait for something themselves; the others have to wait. Whoever
 * asks for what takes longer rests for as long again: so others have half of the time, whatever it is.
 */
function openTurns(): (turn: Turn) => Promise<void> {
  const callers = new Map<string, (() => void)[]>();

  function begin({ id, rests }: Turn): void {
    const waiting = callers.get(id)!;
    let began = 0;
    // These run in a row, without another caller's request between them. The promises of each come before the next one.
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
