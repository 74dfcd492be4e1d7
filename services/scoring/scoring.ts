import { availableParallelism } from 'node:os';
import type { FastifyInstance } from 'fastify';
import { WebSocketServer, type RawData, type WebSocket } from 'ws';
import { LONGEST_READING_SECONDS } from '../../src/app/values/readingTime.ts';
import type { Lexicon } from '../content/lexicon.ts';
import { explain, type Log } from '../refusal.ts';
import { isFields, parseJson } from '../values.ts';
import { openWorkerPool, type WorkerPool } from '../workerPool.ts';
import type { Way } from './expected.ts';
import { SAMPLE_RATE } from './mfccFeatures.ts';
import type { Scores } from './score.ts';
import { taughtWays } from './rivals.ts';
import { MOST_READINGS, openSessions, type Session } from './sessions.ts';
import type { Reading } from './worker.ts';

const MOST_SAMPLES = LONGEST_READING_SECONDS * SAMPLE_RATE;
const LONGEST_MESSAGE_BYTES = 64 * 1024;
/** The timeout if no sound arrives. A microphone that is on sends 25 blocks a second, even in silence. */
export const SILENCE_TIMEOUT_MS = 15_000;

const errors = {
  silent: { code: 4008, message: '长时间没有收到声音，请重试' },
  tooLong: { code: 4009, message: `录音不能超过 ${LONGEST_READING_SECONDS} 秒，请分段朗读` },
  failed: { code: 5000, message: '评测服务暂时不可用，请稍后重试' },
};

const PATH = '/soe/';

/** How many threads may score readings at a time: several, because a whole class may read together. */
const MOST_WORKERS = Math.max(1, Math.min(4, availableParallelism() - 1));

type Scorer = WorkerPool<Reading, Scores>;

/** All ways to say taught words. Calculated once, at the start, so that no learner has to wait for it. */
let taught: readonly Way[] | undefined;

/** Scores in worker threads, since half a second of computing would block all other requests. */
export function openScorer(lexicon: Lexicon): Scorer {
  const ways = (taught ??= taughtWays(lexicon));
  const options = { mostWorkers: MOST_WORKERS, mostOfCaller: Math.ceil(MOST_WORKERS / 2), prepare: async () => ways };
  return openWorkerPool('./scoring/worker.ts', options);
}

export type Scoring = {
  /** An address where the learner may read this text aloud. It works once, within half a minute. */
  addressFor(text: string, phone: string, origin: string): string;
};

/**
 * The WebSocket for reading aloud. The app sends blocks of sound, then {"type":"end"}, and gets the score with
 * "final":1. After {"type":"score"} it gets the score so far, and may send more sound. The sound is never stored.
 */
export function addScoring(app: FastifyInstance, lexicon: Lexicon, log: Log): Scoring {
  const sessions = openSessions(lexicon);
  const scorer = openScorer(lexicon);
  // `allowSynchronousEvents: false` lets other requests in between two messages, even if somebody sends a million tiny
  // ones.
  const options = { noServer: true, maxPayload: LONGEST_MESSAGE_BYTES, allowSynchronousEvents: false };
  const sockets = new WebSocketServer(options);
  const readers = new WeakMap<WebSocket, string>();
  app.server.on('upgrade', (request, connection, head) => {
    const { url = '' } = request;
    const session = url.startsWith(PATH) ? sessions.take(url.slice(PATH.length)) : undefined;
    if (!session) {
      connection.on('error', () => connection.destroy()); // the caller may have hung up
      // After a request for a WebSocket, the HTTP server no longer closes the connection by itself: without `destroy`,
      // a caller could keep the connection open for ever.
      return void connection.end('HTTP/1.1 403 Forbidden\r\nConnection: close\r\n\r\n', () => connection.destroy());
    }
    sockets.handleUpgrade(request, connection, head, (socket) => {
      readers.set(socket, session.phone);
      const own = [...sockets.clients].filter((other) => readers.get(other) === session.phone);
      for (const oldest of own.slice(0, -MOST_READINGS)) oldest.terminate();
      listen(socket, session, scorer, log);
    });
  });
  app.addHook('preClose', async () => {
    for (const socket of sockets.clients) socket.terminate();
    scorer.close();
  });
  return {
    addressFor(text, phone, origin) {
      const secret = sessions.create(text, phone);
      scorer.warmUp();
      return origin.replace(/^http/, 'ws') + PATH + secret;
    },
  };
}

function listen(socket: WebSocket, session: Session, scorer: Scorer, log: Log): void {
  // Has room for the longest reading. A short reading takes less memory, because the operating system provides memory
  // only where sound is written.
  const samples = new Int16Array(MOST_SAMPLES);
  const sound = new Uint8Array(samples.buffer);
  let size = 0;
  let isOver = false;
  let isScoring = false;
  const hangUp = new AbortController();
  /** Resolves when the message has been sent, or the connection is broken. */
  const send = (message: object) => new Promise<void>((isOut) => socket.send(JSON.stringify(message), () => isOut()));
  const fail = (error: { code: number; message: string }) => {
    isOver = true;
    void send(error);
    socket.close(1000);
  };
  const silence = setTimeout(() => (isOver ? socket.terminate() : fail(errors.silent)), SILENCE_TIMEOUT_MS);

  async function score(final: 0 | 1): Promise<void> {
    isScoring = true;
    try {
      const reading = { samples: samples.slice(0, size >> 1), expected: session.expected };
      const scores = await scorer.run(reading, { id: session.phone, signal: hangUp.signal });
      // Waits until the caller has received the score: otherwise the scores for a caller who reads none would fill the
      // memory.
      await send({ code: 0, sessionId: session.id, final, result: resultOf(scores, session) });
    } catch (error) {
      explain(error, log);
      if (final) fail(errors.failed);
    }
    isScoring = false;
  }

  socket.on('message', (data: RawData, isBinary) => {
    silence.refresh();
    if (isOver) return;
    if (!isBinary) {
      const type = typeOf(String(data));
      isOver = type === 'end';
      if (isOver || (type === 'score' && !isScoring)) void score(isOver ? 1 : 0);
      return;
    }
    const block = data as Buffer;
    if (size + block.length > sound.length) return fail(errors.tooLong);
    sound.set(block, size);
    size += block.length;
  });
  socket.on('error', () => socket.terminate()); // a message that is too large, or none of the protocol
  socket.on('close', () => {
    isOver = true;
    clearTimeout(silence);
    hangUp.abort();
  });
  void send({ code: 0, sessionId: session.id });
}

function typeOf(text: string): unknown {
  const message = parseJson(text);
  return isFields(message) ? message.type : undefined;
}

function resultOf({ total, fluency, completeness, words }: Scores, { expected }: Session) {
  const share = (percent: number) => Math.round(percent) / 100;
  return {
    PronAccuracy: share(total),
    PronFluency: share(fluency),
    PronCompletion: share(completeness),
    Words: words.map((score, i) => {
      const word = expected[i]!.text.replace(/^[^\p{L}\d]+|[^\p{L}\d]+$/gu, '');
      return { ReferenceWord: `${word.toLowerCase()}_${i}`, Word: word, PronAccuracy: share(score) };
    }),
  };
}
