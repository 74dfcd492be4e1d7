import { messageOf, requestError, type RequestError } from '@/app/requests/errorWording';
import { TRANSIENT_STATUSES } from '@/app/requests/request';
import { asRecord, isRecord } from '@/app/values/values';
import type { Clock } from '@/study/machine';
import { safeParse } from '@/dictionary/documentFields';

/** The little of a socket that a reading needs. */
export type Socket = Pick<
  WebSocket,
  'binaryType' | 'readyState' | 'send' | 'close' | 'onopen' | 'onmessage' | 'onerror' | 'onclose'
>;

const OPEN = 1;
const END_MARKER = JSON.stringify({ type: 'end' });
const SCORE_QUESTION = JSON.stringify({ type: 'score' });

type SocketError = RequestError & { tencentCode?: number; wsCloseCode?: number };

const socketError = (message: string, details: Pick<SocketError, 'tencentCode' | 'wsCloseCode'> = {}): SocketError =>
  Object.assign(requestError(message), details);

/** A text's JSON value; any other value, and a text that is none, as it came. */
export const parseMaybeJson = (value: unknown): unknown => safeParse(value, value);

/** The first that is a number, or a text that holds one. Null, flags and blank texts say nothing. */
export function pickNumber(...candidates: unknown[]): number | undefined {
  return candidates
    .filter((value) => typeof value === 'number' || (typeof value === 'string' && value.trim()))
    .map(Number)
    .find(Number.isFinite);
}

function extractTencentCode(message: unknown): number | undefined {
  const { code, Code, statusCode, StatusCode } = asRecord(message);
  return pickNumber(code, Code, statusCode, StatusCode);
}

/** Succeeds or fails once; what comes later changes nothing, and nobody has to be there to hear of a failure. */
function createOutcome<Value>() {
  let settle!: { resolve(value: Value): void; reject(error: unknown): void };
  const promise = new Promise<Value>((resolve, reject) => {
    settle = { resolve, reject };
  });
  promise.catch(() => {});
  return { promise, ...settle };
}

type ConnectionOptions = {
  websocketUrl: string;
  openTimeoutMs: number;
  finalTimeoutMs: number;
  openSocket(address: string): Socket;
  clock: Clock;
};

export type Connection = {
  openPromise: Promise<void>;
  /** The message with the score, as it came. */
  finalPromise: Promise<unknown>;
  isOpen(): boolean;
  send(block: Int16Array<ArrayBuffer>): void;
  /** The message with the score of what was sent until now, unless there is none or a later question goes before. */
  scoreSoFar(): Promise<unknown>;
  /** Says that all was sent; from now on the score may take `finalTimeoutMs`. */
  end(): void;
  close(reason: string, code?: number): void;
};

/** The socket to the scoring service. Its address is good for one reading. */
export function createWebSocketConnection({
  websocketUrl,
  openTimeoutMs,
  finalTimeoutMs,
  openSocket,
  clock,
}: ConnectionOptions): Connection {
  const ws = openSocket(websocketUrl);
  ws.binaryType = 'arraybuffer';
  const opening = createOutcome<void>();
  const final = createOutcome<unknown>();

  const fail = (error: SocketError) => {
    opening.reject(error);
    final.reject(error);
  };
  const close = (reason: string, code = 1000) => {
    try {
      ws.close(code, reason);
    } catch {
      // It's closed already.
    }
  };

  const stopOpenTimer = clock.after(openTimeoutMs, () => {
    fail(socketError('WebSocket 握手超时', { wsCloseCode: 0 }));
    close('open_timeout', 4000);
  });
  let stopFinalTimer = () => {};
  let answerQuestion = (_message: unknown) => {};
  final.promise.finally(() => stopFinalTimer()).catch(() => {});

  ws.onopen = () => {
    stopOpenTimer();
    opening.resolve();
  };
  ws.onmessage = ({ data }) => {
    const message = parseMaybeJson(data);
    const code = extractTencentCode(message) ?? 0;
    const { final: isFinal, is_final, type, message: said, msg } = asRecord(message);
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
      stopFinalTimer = clock.after(finalTimeoutMs, () => {
        final.reject(socketError('等待评测最终结果超时', { wsCloseCode: 0 }));
        close('final_timeout', 4001);
      });
    },
    close,
  };
}

export const DEFAULT_RETRYABLE_TENCENT_CODES: readonly number[] = [5000, 5001, 5002];
/** 0: there was no reply, or the failure is the connection's own. */
const SOE_RETRYABLE_STATUS_CODES = [0, ...TRANSIENT_STATUSES];
const SOE_RETRYABLE_CLOSE_CODES = [1001, 1006, 1011, 1012, 1013];
const RETRYABLE_WORDS = /network|timeout|timed out|fetch failed|socket|closed before final/i;

/** Whether another try, with another address, may end better. */
export function shouldRetrySoeError(error: unknown, retryableCodes: readonly number[]): boolean {
  const { status, code, tencentCode = 0, wsCloseCode = 0 } = (isRecord(error) ? error : {}) as Partial<SocketError>;
  return (
    // The HTTP status alone: a service that is busy may say so with a status within its reply.
    SOE_RETRYABLE_STATUS_CODES.includes(Number(status || code || 0)) ||
    retryableCodes.includes(tencentCode) ||
    SOE_RETRYABLE_CLOSE_CODES.includes(wsCloseCode) ||
    RETRYABLE_WORDS.test(messageOf(error))
  );
}

/** The address carries the session's signature: it's neither shown nor logged, and travels in the open only on this machine. */
export function checkSocketAddress(address: unknown, serviceAddress: string): string {
  const allowed = serviceAddress.startsWith('http:') ? /^wss?:\/\//i : /^wss:\/\//i;
  if (typeof address !== 'string' || !allowed.test(address)) throw new Error('口语评测地址无效，请稍后重试');
  return address;
}
