import { messageOf } from '@/app/requests/errorWording';
import { asList } from '@/app/values/values';
import type { Clock } from '@/study/machine';
import type { Samples } from './signal';
import type { soeSessionApi } from './soeSessionApi';
import {
  type Connection,
  createWebSocketConnection,
  DEFAULT_RETRYABLE_TENCENT_CODES,
  shouldRetrySoeError,
  type Socket,
} from './connection';

// Sends a recording to the scoring service: live while the learner speaks, or as an upload afterwards.

export type TransportPorts = {
  /** Requests a new address for each recording and each retry, since the service accepts an address only once. */
  createSession(): ReturnType<typeof soeSessionApi.createSoeSession>;
  openSocket(address: string): Socket;
  clock: Clock;
  random(): number;
};

const wait = (clock: Clock, ms: number) => new Promise<void>((resolve) => void clock.after(ms, resolve));

const LIVE_OPEN_TIMEOUT_MS = 6000;
const LIVE_FINAL_TIMEOUT_MS = 5000;
/** If the live connection opens later than this, the recording is uploaded instead. */
const LIVE_READY_TIMEOUT_MS = 6000;

export type LiveTransport = {
  send(block: Samples): void;
  /** The service's message with the score so far; undefined if the service can't tell it. */
  scoreSoFar(): Promise<unknown>;
  /** Rejects if some of the sound couldn't be sent. */
  finish(onReady: () => void): Promise<unknown>;
  close(reason: string): void;
};

/** Sends sound while the learner speaks, and queues it until the socket is open. */
export function openLiveTransport({ createSession, openSocket, clock }: TransportPorts): LiveTransport {
  const waiting: Samples[] = [];
  let connection: Connection | null = null;
  let tellsScoreSoFar = false;
  let isClosed = false;
  let failure: unknown = null;

  async function open(): Promise<Connection> {
    const { data: session } = await createSession();
    // The recording was discarded while the address was requested.
    if (isClosed) throw new Error('closed before it was open');
    tellsScoreSoFar = session?.tellsScoreSoFar === true;
    connection = createWebSocketConnection({
      websocketUrl: String(session?.websocketUrl),
      openTimeoutMs: LIVE_OPEN_TIMEOUT_MS,
      finalTimeoutMs: LIVE_FINAL_TIMEOUT_MS,
      openSocket,
      clock,
    });
    await connection.openPromise;
    sendWaiting(connection);
    return connection;
  }

  function sendWaiting(to: Connection): void {
    try {
      for (const block of waiting.splice(0)) to.send(block);
    } catch (error) {
      failure ??= error;
    }
  }

  const ready = open();
  ready.catch(() => {}); // without a call of `finish`, the rejection would be unhandled
  return {
    send(block) {
      waiting.push(block);
      if (connection?.isOpen()) sendWaiting(connection);
    },
    async scoreSoFar() {
      const open = await ready;
      if (!tellsScoreSoFar || !open.isOpen()) return;
      sendWaiting(open);
      return open.scoreSoFar();
    },
    async finish(onReady) {
      const late = wait(clock, LIVE_READY_TIMEOUT_MS).then(() => Promise.reject(new Error('live transport not ready')));
      const open = await Promise.race([ready, late]);
      onReady();
      sendWaiting(open);
      if (failure) throw failure;
      open.end();
      return open.finalPromise;
    },
    close(reason) {
      isClosed = true;
      connection?.close(reason);
    },
  };
}

const UPLOAD_OPEN_TIMEOUT_MS = 9000;
const UPLOAD_ATTEMPTS = 3;
const BLOCK_MS = 40;

/** The service can need as long as the learner has spoken. */
const uploadFinalTimeout = (seconds: number): number => Math.max(14_000, Math.round(seconds * 1000) + 11_000);

const getBackoffDelay = (attempt: number, random: number): number =>
  280 * 2 ** (attempt - 1) + Math.floor(random * 180);

async function sendPacedChunks(connection: Connection, blocks: readonly Samples[], clock: Clock): Promise<void> {
  const startedAt = clock.now();
  for (const [index, block] of blocks.entries()) {
    connection.send(block);
    // Measured from the start of the upload, so that late timers don't slow it down.
    await wait(clock, startedAt + (index + 1) * BLOCK_MS - clock.now());
  }
  connection.end();
}

type Upload = {
  blocks: readonly Samples[];
  seconds: number;
  isCancelled(): boolean;
  onConnection(connection: Connection): void;
  onStep(step: 'connecting' | 'streaming' | 'waiting_final'): void;
};

export async function upload(ports: TransportPorts, work: Upload): Promise<unknown> {
  const { createSession, openSocket, clock, random } = ports;
  const { blocks, seconds, isCancelled, onConnection, onStep } = work;
  for (let attempt = 1; ; attempt += 1) {
    let connection: Connection | undefined;
    let retryableCodes = DEFAULT_RETRYABLE_TENCENT_CODES;
    try {
      const { data: session } = await createSession();
      if (isCancelled()) return;
      const advised = session?.retryGuidance?.retryableTencentCodes;
      if (advised) retryableCodes = asList(advised).map(Number);
      onStep('connecting');
      connection = createWebSocketConnection({
        websocketUrl: String(session?.websocketUrl),
        openTimeoutMs: UPLOAD_OPEN_TIMEOUT_MS,
        finalTimeoutMs: uploadFinalTimeout(seconds),
        openSocket,
        clock,
      });
      onConnection(connection);
      await connection.openPromise;
      if (isCancelled()) return;
      onStep('streaming');
      await sendPacedChunks(connection, blocks, clock);
      if (isCancelled()) return;
      onStep('waiting_final');
      return await connection.finalPromise;
    } catch (error) {
      if (isCancelled()) return;
      console.warn('口语评测上传失败:', messageOf(error));
      connection?.close('attempt_failed', 4002);
      if (attempt === UPLOAD_ATTEMPTS || !shouldRetrySoeError(error, retryableCodes)) throw error;
      await wait(clock, getBackoffDelay(attempt, random()));
      if (isCancelled()) return;
    }
  }
}
