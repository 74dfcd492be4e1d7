/*
 * Runs the WebSocket on which a learner's reading is received and scored. `addressFor` stores a
 * session and puts its secret into an address; the upgrade handler exchanges that secret for the
 * session, and `listen` then collects the sound in one buffer. On request, the sound so far goes
 * to a pool of worker threads, and the scores come back over the same socket. All connections
 * share the sessions and the pool, while buffer, flags and timer belong to a single connection.
 */
import { availableParallelism } from 'node:os';
import type { FastifyInstance } from 'fastify';
import { WebSocketServer, type RawData, type WebSocket } from 'ws';
import { LONGEST_READING_SECONDS } from '../../src/app/values/readingTime.ts';
import type { Lexicon } from '../content/lexicon.ts';
import { explain, type Log } from '../refusal.ts';
import { isFields, parseJson } from '../values.ts';
import { openWorkerPool, type WorkerPool } from '../workerPool.ts';
import type { Pronunciation } from './expected.ts';
import { SAMPLE_RATE } from './mfccFeatures.ts';
import type { Scores } from './score.ts';
import { taughtPronunciations } from './similarWords.ts';
import { MOST_READINGS, openSessions, type Session } from './sessions.ts';
import type { Reading } from './worker.ts';

const MOST_SAMPLES = LONGEST_READING_SECONDS * SAMPLE_RATE;
const LONGEST_MESSAGE_BYTES = 64 * 1024;
export const NO_DATA_TIMEOUT_MS = 15_000;

const errors = {
  silent: { code: 4008, message: '长时间没有收到声音，请重试' },
  tooLong: { code: 4009, message: `录音不能超过 ${LONGEST_READING_SECONDS} 秒，请分段朗读` },
  failed: { code: 5000, message: '评测服务暂时不可用，请稍后重试' },
};

const PATH = '/soe/';

/**
 * Leaves one processor for the main thread where possible, with at most 4 workers and at least 1:
 * 8 processors give 4, 3 give 2, and a single one still gives 1.
 */
const MOST_WORKERS = Math.max(1, Math.min(4, availableParallelism() - 1));

type Scorer = WorkerPool<Reading, Scores>;

/**
 * Computed from the lexicon of the first `openScorer` call and then reused by later calls in this
 * process, because the computation is slow.
 */
let taught: readonly Pronunciation[] | undefined;

export function openScorer(lexicon: Lexicon): Scorer {
  const pronunciations = (taught ??= taughtPronunciations(lexicon));
  const options = {
    mostWorkers: MOST_WORKERS,
    mostOfCaller: Math.ceil(MOST_WORKERS / 2),
    prepare: async () => pronunciations,
  };
  return openWorkerPool('./scoring/worker.ts', options);
}

export type Scoring = {
  /** Returns a WebSocket address for reading the text aloud once. The app has to open it within half a minute. */
  addressFor(text: string, phone: string, origin: string): string;
};

/** The WebSocket to which the app sends sound, and then {"type":"end"} to get the score. */
export function addScoring(app: FastifyInstance, lexicon: Lexicon, log: Log): Scoring {
  const sessions = openSessions(lexicon);
  const scorer = openScorer(lexicon);
  // Without `allowSynchronousEvents: false`, a flood of tiny messages would block all other requests.
  const options = { noServer: true, maxPayload: LONGEST_MESSAGE_BYTES, allowSynchronousEvents: false };
  const sockets = new WebSocketServer(options);
  const readers = new WeakMap<WebSocket, string>();
  app.server.on('upgrade', (request, connection, head) => {
    const { url = '' } = request;
    // `take` uses up the secret at once, so a handshake that fails afterwards can't be repeated
    // with the same address.
    const session = url.startsWith(PATH) ? sessions.take(url.slice(PATH.length)) : undefined;
    if (!session) {
      connection.on('error', () => connection.destroy()); // the caller has hung up
      // Without `destroy`, a caller could keep the connection open for ever.
      return void connection.end('HTTP/1.1 403 Forbidden\r\nConnection: close\r\n\r\n', () => connection.destroy());
    }
    sockets.handleUpgrade(request, connection, head, (socket) => {
      readers.set(socket, session.phone);
      // `clients` is a set and keeps the order of connection, with the new socket last. The slice
      // leaves out the newest five: of six sockets it returns the first, of five or fewer none.
      const own = [...sockets.clients].filter((other) => readers.get(other) === session.phone);
      for (const oldest of own.slice(0, -MOST_READINGS)) oldest.terminate();
      listen(socket, session, scorer, log);
    });
  });
  // Open WebSockets would keep the HTTP server from closing, so they are cut before it starts to
  // close.
  app.addHook('preClose', async () => {
    for (const socket of sockets.clients) socket.terminate();
    scorer.close();
  });
  return {
    addressFor(text, phone, origin) {
      const secret = sessions.create(text, phone);
      scorer.warmUp();
      // Replacing only "http" also handles the encrypted case: "https" becomes "wss".
      return origin.replace(/^http/, 'ws') + PATH + secret;
    },
  };
}

function listen(socket: WebSocket, session: Session, scorer: Scorer, log: Log): void {
  // Has room for the longest recording. The system provides memory only for the part that gets filled.
  const samples = new Int16Array(MOST_SAMPLES);
  // A view of the same memory: bytes written here are read as 16-bit samples through `samples`.
  // `size` counts bytes, not samples.
  const sound = new Uint8Array(samples.buffer);
  let size = 0;
  let isOver = false;
  let isScoring = false;
  const hangUp = new AbortController();
  /** Resolves when the message was sent, or the connection is broken. */
  const send = (message: object) => new Promise<void>((isOut) => socket.send(JSON.stringify(message), () => isOut()));
  const fail = (error: { code: number; message: string }) => {
    isOver = true;
    void send(error);
    socket.close(1000);
  };
  // Each message restarts this timer. When it runs out during a reading, the app gets an error;
  // when the reading is already over, the app has failed to hang up and is cut off.
  const silence = setTimeout(() => (isOver ? socket.terminate() : fail(errors.silent)), NO_DATA_TIMEOUT_MS);

  async function score(final: 0 | 1): Promise<void> {
    isScoring = true;
    try {
      // `slice` copies, so sound that arrives during scoring doesn't change the reading. The shift
      // drops half a sample at the end: 5 bytes count as 2 samples.
      const reading = { samples: samples.slice(0, size >> 1), expected: session.expected };
      const scores = await scorer.run(reading, { id: session.phone, signal: hangUp.signal });
      // Waits for the caller, or scores that nobody reads would fill the memory.
      await send({ code: 0, sessionId: session.id, final, result: resultOf(scores, session) });
    } catch (error) {
      explain(error, log);
      // A failed score in between is only logged and the reading goes on. After a failed final one
      // there is nothing left to wait for.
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
      // "score" is ignored while another score is being computed, but "end" never is, since the
      // app needs the final result. `isOver` is already set by then, so later sound is dropped.
      if (isOver || (type === 'score' && !isScoring)) void score(isOver ? 1 : 0);
      return;
    }
    const block = data as Buffer;
    // Checked before copying, since `set` throws when a block doesn't fit. A recording that fills
    // the buffer exactly is still accepted.
    if (size + block.length > sound.length) return fail(errors.tooLong);
    sound.set(block, size);
    size += block.length;
  });
  socket.on('error', () => socket.terminate()); // for example a message that is too large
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

/**
 * Scores and expected words must have the same order and length, as they are matched by index.
 * Percentages become shares with two decimals: 87.4 gives 0.87.
 */
function resultOf({ total, fluency, completeness, words }: Scores, { expected }: Session) {
  const share = (percent: number) => Math.round(percent) / 100;
  return {
    PronAccuracy: share(total),
    PronFluency: share(fluency),
    PronCompletion: share(completeness),
    Words: words.map((score, i) => {
      // Strips whatever isn't a letter or digit from both ends only: "bread," becomes "bread",
      // while "check-in" keeps its hyphen.
      const word = expected[i]!.text.replace(/^[^\p{L}\d]+|[^\p{L}\d]+$/gu, '');
      return { ReferenceWord: `${word.toLowerCase()}_${i}`, Word: word, PronAccuracy: share(score) };
    }),
  };
}
