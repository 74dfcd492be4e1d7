import { isRecord, toText } from '@/app/values/values';

export type RequestError = Error & { status?: number; code?: number | string; responseBody?: unknown };

export const requestError = (message: string, details: Omit<Partial<RequestError>, 'message'> = {}): RequestError =>
  Object.assign(new Error(message), details);

export const NETWORK_FAILED = '网络连接失败，请检查网络后重试';

/** The first row that matches the error's HTTP status or its message is used. */
const WORDING: readonly { statuses: readonly number[]; keywords: RegExp; sentence: string }[] = [
  {
    statuses: [401],
    keywords: /unauthorized|invalid token|token expired|jwt expired|login required|not logged in/,
    sentence: '登录状态已失效，请重新登录',
  },
  { statuses: [403], keywords: /forbidden|permission denied|access denied/, sentence: '当前操作未授权，请联系管理员' },
  { statuses: [404, 410], keywords: /not found|no such/, sentence: '请求的内容不存在或已失效' },
  { statuses: [429], keywords: /too many requests|rate limit/, sentence: '操作过于频繁，请稍后再试' },
  {
    statuses: [408, 504],
    keywords: /timeout|timed out|etimedout|econnaborted/,
    sentence: '请求超时，请稍后重试',
  },
  {
    statuses: [],
    keywords:
      /network request failed|failed to fetch|fetch failed|network error|load failed|econnreset|socket hang up|offline/,
    sentence: NETWORK_FAILED,
  },
  {
    statuses: [500, 502, 503],
    keywords: /internal server error|bad gateway|service unavailable|failedoperation|database_request_failed|sys_err/,
    sentence: '服务暂时不可用，请稍后重试',
  },
  { statuses: [], keywords: /duplicate key|already exists|conflict/, sentence: '数据已存在，请勿重复提交' },
  {
    statuses: [],
    keywords: /(code|otp)\b.*\bexpired|expired\b.*\b(code|otp)/,
    sentence: '验证码已过期，请重新发送',
  },
  {
    statuses: [],
    keywords: /verify\s*code|invalid\s*code|sms\s*code|otp/,
    sentence: '验证码错误，请重新输入',
  },
  { statuses: [], keywords: /invalid phone|invalid mobile|phone number/, sentence: '手机号格式不正确，请重新输入' },
];

export function messageOf(error: unknown): string {
  if (typeof error === 'string') return error.trim();
  if (error instanceof Error) return error.message.trim();
  if (typeof error !== 'object' || error === null) return '';
  const { message, error: text, errMsg, errStr, msg } = error as Record<string, unknown>;
  return String(message || text || errMsg || errStr || msg || '').trim();
}

export function statusOf(error: unknown): number {
  if (typeof error !== 'object' || error === null) return 0;
  const { status, code, statusCode, response, responseBody } = error as Record<string, unknown>;
  const nested = (value: unknown, field: string) => (isRecord(value) ? value[field] : undefined);
  return Number(status || code || statusCode || nested(response, 'status') || nested(responseBody, 'statusCode') || 0);
}

/** Retrying can't help: the content doesn't exist, or isn't for this learner. */
export const isGone = (error: unknown): boolean => [403, 404, 410].includes(statusOf(error));

// Learners don't see messages with technical words, such as "HTTP错误: 503".
const TECHNICAL_WORDS = /^HTTP|WebSocket|JSON|云函数|加密/i;
// Matches a code or details after a word for "failed" or "error": "失败（503）", but not "报警电话（110）".
const TECHNICAL_END = /(失败|错误|异常|关闭)\s*([:：][^\u4e00-\u9fff]*|[（(]\s*(HTTP\s*)?\d{3,4}[）)])$/i;

/** Returns "" for a message that learners can't understand. */
export function readableWords(said: unknown): string {
  const text = toText(said).replace(/\s+/g, ' ');
  const isTechnical = TECHNICAL_WORDS.test(text) || TECHNICAL_END.test(text);
  return /[\u4e00-\u9fff]/.test(text) && !isTechnical ? text : '';
}

export function getUserFriendlyErrorMessage(error: unknown, fallback = '操作失败，请稍后重试'): string {
  const message = messageOf(error);
  if (!message) return fallback;
  const said = readableWords(message);
  if (said) return said;
  const status = statusOf(error);
  const lowered = message.toLowerCase();
  const row = WORDING.find(({ statuses, keywords }) => statuses.includes(status) || keywords.test(lowered));
  return row?.sentence ?? fallback;
}

export function createUserFriendlyError(error: unknown, fallback?: string): RequestError {
  const message = getUserFriendlyErrorMessage(error, fallback);
  if (!(error instanceof Error)) return new Error(message);
  // Not a simple assignment, since the `message` of an aborted request's error is read-only.
  return Object.defineProperty(error, 'message', { value: message, configurable: true, writable: true });
}

/** Throws an error if a value that a request needs is missing. */
export function insist(given: unknown, message: string): void {
  if (!given) throw new Error(message);
}
