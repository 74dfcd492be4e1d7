/*
 * Carries one recording to the scoring service over a WebSocket, hands back its answer, and judges
 * which failures deserve another try. Two promises follow the connection: one settles with the
 * handshake, the other with the last message, and a broken socket rejects whichever is still
 * pending. A caller waits for the opening, sends its blocks, calls `end` and then awaits the
 * result. Time comes from the clock that is passed in.
 */
import { messageOf, requestError, type RequestError } from '@/app/requests/errorWording';
import { TRANSIENT_STATUSES } from '@/app/requests/request';
import { asRecord, isRecord } from '@/app/values/values';
import type { Clock } from '@/study/machine';
import { safeParse } from '@/dictionary/documentFields';

/** The part of `WebSocket` that is used here, so that tests can pass a fake. */
export type Socket = Pick<
  WebSocket,
  'binaryType' | 'readyState' | 'send' | 'close' | 'onopen' | 'onmessage' | 'onerror' | 'onclose'
>;

const OPEN = 1;
const END_MARKER = JSON.stringify({ type: 'end' });
const SCORE_QUESTION = JSON.stringify({ type: 'score' });

/**
 * `tencentCode` comes from a message of the service. `wsCloseCode` is the socket's close code, or
 * 0 where no close event gave one, as after a timeout.
 */
type SocketError = RequestError & { tencentCode?: number; wsCloseCode?: number };

const socketError = (message: string, details: Pick<SocketError, 'tencentCode' | 'wsCloseCode'> = {}): SocketError =>
  Object.assign(requestError(message), details);

/** Text that isn't JSON is returned unchanged. */
export const parseMaybeJson = (value: unknown): unknown => safeParse(value, value);

/** Skips null, booleans and blank texts, which `Number` turns into 0 or 1. */
export function pickNumber(...candidates: unknown[]): number | undefined {
  // For `(null, ' ', 'x', '12')` the filter drops the first two, 'x' becomes NaN and is passed
  // over, and the result is 12. With no usable candidate it's undefined.
  return candidates
    .filter((value) => typeof value === 'number' || (typeof value === 'string' && value.trim()))
    .map(Number)
    .find(Number.isFinite);
}

function extractTencentCode(message: unknown): number | undefined {
  const { code, Code, statusCode, StatusCode } = asRecord(message);
  return pickNumber(code, Code, statusCode, StatusCode);
}

/** A rejection that nobody awaits isn't reported as unhandled. */
function createDeferred<Value>() {
  // The `!` holds because a promise runs its executor at once, so `settle` is assigned before it
  // is spread below.
  let settle!: { resolve(value: Value): void; reject(error: unknown): void };
  const promise = new Promise<Value>((resolve, reject) => {
    settle = { resolve, reject };
  });
  promise.catch(() => {});
  return { promise, ...settle };
}

/**
 * `openTimeoutMs` counts from the creation of the connection, but `finalTimeoutMs` only from
 * `end`, so a long reading doesn't use it up.
 */
type ConnectionOptions = {
  websocketUrl: string;
  openTimeoutMs: number;
  finalTimeoutMs: number;
  openSocket(address: string): Socket;
  clock: Clock;
};

export type Connection = {
  openPromise: Promise<void>;
  /** The service's last message, unparsed, with the score. */
  finalPromise: Promise<unknown>;
  /**
   * While this is false `send` throws, so the caller has to hold its blocks back.
   */
  isOpen(): boolean;
  send(block: Int16Array<ArrayBuffer>): void;
  /** Only the last request gets an answer; promises of earlier requests stay pending. */
  scoreSoFar(): Promise<unknown>;
  /** Tells the service that the sound is complete. */
  end(): void;
  close(reason: string, code?: number): void;
};

export function createWebSocketConnection({
  websocketUrl,
  openTimeoutMs,
  finalTimeoutMs,
  openSocket,
  clock,
}: ConnectionOptions): Connection {
  const ws = openSocket(websocketUrl);
  ws.binaryType = 'arraybuffer';
  const opening = createDeferred<void>();
  const final = createDeferred<unknown>();

  // A promise settles only once, so the first of the timers and socket events decides, and later
  // calls change nothing.
  const fail = (error: SocketError) => {
    opening.reject(error);
    final.reject(error);
  };
  // `WebSocket` accepts only 1000 and 3000 to 4999 here. Any other code would throw, be swallowed
  // below and leave the socket open.
  const close = (reason: string, code = 1000) => {
    try {
      ws.close(code, reason);
    } catch {
      // The socket was closed already.
    }
  };

  // Fails before it closes, since the close event would otherwise reject first, with a less
  // fitting message.
  const stopOpenTimer = clock.after(openTimeoutMs, () => {
    fail(socketError('WebSocket 握手超时', { wsCloseCode: 0 }));
    close('open_timeout', 4000);
  });
  let stopFinalTimer = () => {};
  let answerQuestion = (_message: unknown) => {};
  // The arrow looks up `stopFinalTimer` when the result settles, because `end` replaces it after
  // this line has run. `finally` makes a new promise, whose rejection needs its own `catch`.
  final.promise.finally(() => stopFinalTimer()).catch(() => {});

  ws.onopen = () => {
    stopOpenTimer();
    opening.resolve();
  };
  ws.onmessage = ({ data }) => {
    const message = parseMaybeJson(data);
    const code = extractTencentCode(message) ?? 0;
    const { final: isFinal, is_final, type, message: said, msg } = asRecord(message);
    // The code is checked before the final flag, so a last message that carries an error rejects.
    // A message such as `{"code":0}` fits no branch and is ignored.
    if (code > 0) final.reject(socketError(String(said || msg || `腾讯云评测错误: ${code}`), { tencentCode: code }));
    else if (isFinal === 1 || is_final === 1 || type === 'final') final.resolve(data);
    else if (isFinal === 0) answerQuestion(data);
  };
  ws.onerror = () => {
    stopOpenTimer();
    fail(socketError('WebSocket 通信异常'));
  };
  ws.onclose = ({ code = 0 }) => {
    stopOpenTimer();
    opening.reject(socketError(`WebSocket 握手阶段被关闭: ${code}`, { wsCloseCode: code }));
    final.reject(socketError(`连接在收到最终结果前关闭: ${code}`, { wsCloseCode: code }));
  };

  const armFinalTimeout = () => {
    stopFinalTimer = clock.after(finalTimeoutMs, () => {
      final.reject(socketError('等待评测最终结果超时', { wsCloseCode: 0 }));
      close('final_timeout', 4001);
    });
  };

  const isOpen = () => ws.readyState === OPEN;
  return {
    openPromise: opening.promise,
    finalPromise: final.promise,
    isOpen,
    send(block) {
      if (!isOpen()) throw socketError('WebSocket 非连接状态，无法发送音频', { wsCloseCode: 0 });
      ws.send(block);
    },
    scoreSoFar() {
      ws.send(SCORE_QUESTION);
      return new Promise((resolve) => (answerQuestion = resolve));
    },
    end() {
      ws.send(END_MARKER);
      armFinalTimeout();
    },
    close,
  };
}

export const DEFAULT_RETRYABLE_TENCENT_CODES: readonly number[] = [5000, 5001, 5002];
/** 0 stands for a request without a reply, or a failed connection. */
const SOE_RETRYABLE_STATUS_CODES = [0, ...TRANSIENT_STATUSES];
/**
 * Standard close codes for a connection that broke or a server that is leaving, failing or
 * restarting. 1006, for example, is reported when no close frame came.
 */
const SOE_RETRYABLE_CLOSE_CODES = [1001, 1006, 1011, 1012, 1013];
const RETRYABLE_WORDS = /network|timeout|timed out|fetch failed|socket|closed before final/i;

/**
 * One match is enough. An error with neither `status` nor `code`, such as a plain `Error('Failed
 * to fetch')`, counts as 0 and is retried.
 */
export function shouldRetrySoeError(error: unknown, retryableCodes: readonly number[]): boolean {
  const { status, code, tencentCode = 0, wsCloseCode = 0 } = (isRecord(error) ? error : {}) as Partial<SocketError>;
  return (
    // `status` and `code` hold the HTTP status.
    SOE_RETRYABLE_STATUS_CODES.includes(Number(status || code || 0)) ||
    retryableCodes.includes(tencentCode) ||
    SOE_RETRYABLE_CLOSE_CODES.includes(wsCloseCode) ||
    RETRYABLE_WORDS.test(messageOf(error))
  );
}

/** Never log the address: its secret lets anybody send recordings in the learner's name. */
export function checkSocketAddress(address: unknown, serviceAddress: string): string {
  // An unencrypted `ws:` address passes only if the service itself is reached over `http:`. The
  // error's text leaves the address out.
  const allowed = serviceAddress.startsWith('http:') ? /^wss?:\/\//i : /^wss:\/\//i;
  if (typeof address !== 'string' || !allowed.test(address)) throw new Error('口语评测地址无效，请稍后重试');
  return address;
}
