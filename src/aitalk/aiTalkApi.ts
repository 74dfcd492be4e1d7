/*
 * Calls the AI talk service over HTTP. Each method of `aiTalkApi` shapes its arguments and hands
 * them with a route to `ask`, which fills in the path, adds the token, sends the request and
 * unwraps the answer. Whatever goes wrong on the way is thrown as an Error, often with a code and
 * a status. The types at the top loosen the shared contract, so code that reads an answer must
 * expect missing fields.
 */
import { env } from '@/app/config/env';
import { readAccessToken } from '@/app/requests/accessToken';
import { createUserFriendlyError, NETWORK_FAILED } from '@/app/requests/errorWording';
import { parseJson, request as send, type Reply, withParams } from '@/app/requests/request';
import type * as contract from '@/app/values/contract';
import { isRecord, type JsonRecord } from '@/app/values/values';

export type { Coach, Scene, SceneCategory, SpeechFeedback, SuggestedAnswer } from '@/app/values/contract';

// Other services may leave some fields out.

export type TalkSession = Partial<contract.TalkSession> & { id: string };
export type TurnReply = Partial<contract.TurnReply>;
export type TeacherFeedback = Partial<contract.RatedFeedback & contract.PlainFeedback>;
type Sentence = Omit<contract.Sentence, 'role' | 'status' | 'audioUrl'>;
type CoachReply = Omit<contract.CoachReply, 'role' | 'teacherFeedback'>;
/**
 * One type for both sides of the talk: `role` tells whose message it is, and the fields of the
 * other side are then simply absent.
 */
export type TalkMessage = Partial<Sentence & CoachReply> & {
  id: string;
  role: 'user' | 'assistant';
  audioUrl?: string | null;
  status?: 'sending' | 'answered' | 'failed';
  /** New replies appear letter by letter. */
  displayStatus?: 'streaming';
  teacherFeedback?: TeacherFeedback;
};

/** The feedback as the service sent it; `normalizeFeedback` reads all its forms. */
export type SessionFeedback = string | object | null;
type FeedbackFields = { sessionFeedback?: SessionFeedback; feedback?: SessionFeedback; summary?: SessionFeedback };
/**
 * The first field that isn't empty wins: with an empty `sessionFeedback` and a `summary` of
 * "Good", the result is "Good".
 */
export const feedbackOf = ({ sessionFeedback, feedback, summary }: FeedbackFields): SessionFeedback =>
  sessionFeedback || feedback || summary || null;

export type NewSession = { sceneId: number | string; level: string; roleId: number | string; ttsRate: number };
type Turn = { clientSentenceId: string; ttsRate: number; level: string; teacherFeedbackEnabled: boolean };
type Said = { inputType: 'text' | 'voice'; text: string | undefined; audioBase64: string | undefined };

/**
 * Slashes at the end are cut because `ask` adds a path that starts with one. A blank setting ends
 * up empty, and `ask` then refuses to send.
 */
const AI_TALK_API_BASE_URL = env.AI_TALK_CLOUD_FUNCTION_URL.trim().replace(/\/+$/, '');

const REPLY_TIMEOUT_MS = 60_000;

const UNAVAILABLE = 'AI 对话服务暂时不可用，请稍后重试。';

/**
 * The details become properties of the error itself, so a caller can read `error.code` or
 * `error.status`.
 */
const failure = (message: string, details: object = {}): Error => Object.assign(new Error(message), details);

function createRequestId(prefix: string): string {
  // Browsers offer `randomUUID` only on secure pages. Elsewhere the time and up to eight random
  // characters take its place.
  const uuid = globalThis.crypto?.randomUUID?.();
  return `${prefix}_${uuid ?? `${Date.now()}_${Math.random().toString(36).slice(2, 10)}`}`;
}

export const createClientSentenceId = (): string => createRequestId('client_msg');

/**
 * Drops empty strings, so an unset text doesn't show up in the query as a parameter without a
 * value.
 */
const encodeQuery = (values: JsonRecord): string =>
  withParams('', Object.fromEntries(Object.entries(values).filter(([, value]) => value !== '')));

/** An id from a link could be "..", which would change the request's path. */
function segment(id: unknown): string {
  const text = String(id ?? '').trim();
  if (!text || text === '.' || text === '..') throw failure('未找到要打开的 AI 对话。');
  // Encoding keeps an id within its part of the path: "a/b" becomes "a%2Fb". It leaves dots as
  // they are, hence the check above.
  return encodeURIComponent(text);
}

type Requests = contract.CoachRequests;
type Result<Route extends keyof Requests> = contract.Answered<Requests[Route]>;

/** The path takes the fields that it names; the others go into the query or the body. */
async function ask<Route extends keyof Requests>(
  route: Route,
  asked: contract.Payload<Requests[Route]>,
): Promise<Result<Route>> {
  // The key travels as a header, so it must not stay among the fields. `fields` is a new object,
  // which lets the code below delete from it without changing the caller's.
  const { idempotencyKey, ...fields } = asked as JsonRecord & { idempotencyKey?: string };
  const [method, template] = route.split(' ') as ['GET' | 'POST' | 'DELETE', string];
  // For "POST /sessions/:id/role" with id "7" and roleId 3, the path becomes "/sessions/7/role"
  // and only roleId is left for the body. This has to run before the body and query are built from
  // what remains.
  const path = template.replace(/:(\w+)/g, (_, name: string) => {
    const value = segment(fields[name]);
    delete fields[name];
    return value;
  });
  if (!AI_TALK_API_BASE_URL) throw failure('AI 对话服务地址未配置，请设置 aiTalkCloudFunctionUrl 后重试。');
  const token = await readAccessToken();
  // Scenes can be listed before signing in. A token that exists is still sent along.
  const requireAuth = route !== 'GET /scenes';
  if (requireAuth && !token) throw failure('请先登录后再使用 AI 对话。', { code: 'UNAUTHORIZED' });

  // A POST whose fields all went into the path, such as ending a session, has no body.
  const hasBody = method === 'POST' && Object.keys(fields).length > 0;
  const query = hasBody ? '' : encodeQuery(fields);
  let reply: Reply;
  try {
    reply = await send(`${AI_TALK_API_BASE_URL}/v1/ai-talk${path}${query}`, {
      method,
      timeoutMs: REPLY_TIMEOUT_MS,
      headers: {
        'Content-Type': 'application/json',
        ...(token && { Authorization: `Bearer ${token}` }),
        ...(idempotencyKey && { 'Idempotency-Key': idempotencyKey }),
      },
      ...(hasBody && { body: JSON.stringify(fields) }),
    });
  } catch (error) {
    // Here `send` itself failed. A reply that did arrive is judged below by its status and its
    // body.
    throw createUserFriendlyError(error, `${NETWORK_FAILED}。`);
  }

  const parsed = parseJson(reply.text);
  if (!isRecord(parsed)) throw failure(UNAVAILABLE);
  const { success, data, message, code, requestId } = parsed;
  // A good status isn't enough, as the body may still say `success: false`. A body without
  // `success` passes, and one without `data` is itself the result.
  if (reply.ok && success !== false) return (data ?? parsed) as Result<Route>;
  // The status stays with the error so that callers can tell cases apart, such as 404 for a
  // deleted talk.
  const refusal = { code: code || 'AI_TALK_REQUEST_FAILED', status: reply.status, requestId, data };
  throw createUserFriendlyError(failure(String(message || ''), refusal), UNAVAILABLE);
}

/**
 * The sentence's id doubles as the idempotency key. A retry must therefore keep its
 * `clientSentenceId`, or it counts as a new turn.
 */
const postTurn = (id: string, turn: Turn & Said) =>
  ask('POST /sessions/:id/messages', { id, idempotencyKey: turn.clientSentenceId, ...turn });

/** A failed call rejects with a message that can be shown to the learner. */
export const aiTalkApi = {
  getScenes: () => ask('GET /scenes', {}),

  previewCoachAudio: ({ roleId, ttsRate }: { roleId: number | string; ttsRate: number }) =>
    ask('POST /roles/:role/preview-audio', { role: String(roleId), ttsRate }),

  // Each call makes a new key, so two calls are two separate requests for a talk. Ids may come in
  // as text and are sent as numbers.
  createSession: ({ sceneId, level, roleId, ttsRate }: NewSession) =>
    ask('POST /sessions', {
      idempotencyKey: createRequestId('create_session'),
      sceneId: Number(sceneId),
      level,
      roleId: Number(roleId),
      ttsRate,
    }),

  listSessions: (asked: { limit: number }) => ask('GET /sessions', asked),

  getSession: (id: string) => ask('GET /sessions/:id', { id }),

  getMessages: (id: string, page: { beforeTurnNo: number | undefined; limit: number; ttsRate: number | undefined }) =>
    ask('GET /sessions/:id/messages', { id, ...page }),

  sendMessage: (id: string, turn: Turn & { text: string }) =>
    postTurn(id, { inputType: 'text', audioBase64: undefined, ...turn }),

  sendVoiceMessage: (id: string, turn: Turn & { audioBase64: string; durationMs: number }) =>
    postTurn(id, { inputType: 'voice', text: undefined, ...turn }),

  // The key is derived from the sentence: "spoken" gives "spoken:reply". Repeating the call
  // repeats the key, yet it differs from the one that sent the recording.
  completeVoiceMessage: (id: string, sentence: string, options: Pick<Turn, 'ttsRate' | 'teacherFeedbackEnabled'>) =>
    ask('POST /sessions/:id/messages/:sentence/reply', {
      id,
      sentence,
      idempotencyKey: `${sentence}:reply`,
      ...options,
    }),

  hydrateSuggestedAnswerAudio: (id: string, replyId: string, ttsRate: number) =>
    ask('POST /sessions/:id/replies/:reply/suggested-audio', { id, reply: replyId, ttsRate }),

  async hydrateReplyAudio(id: string, replyId: string, ttsRate?: number): Promise<string> {
    const { audioUrl } = await ask('POST /sessions/:id/replies/:reply/audio', { id, reply: replyId, ttsRate });
    // A missing address becomes an empty string, so callers test for that and not for null.
    return String(audioUrl ?? '');
  },

  updateSessionRole: (id: string, roleId: number | string) =>
    ask('POST /sessions/:id/role', { id, roleId: Number(roleId) }),

  endSession: (id: string) => ask('POST /sessions/:id/end', { id, idempotencyKey: createRequestId('end_session') }),

  deleteSession: (id: string) => ask('DELETE /sessions/:id', { id }),
};

export type AiTalkApi = typeof aiTalkApi;
