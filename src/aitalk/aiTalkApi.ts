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
export const feedbackOf = ({ sessionFeedback, feedback, summary }: FeedbackFields): SessionFeedback =>
  sessionFeedback || feedback || summary || null;

type TurnOptions = { clientSentenceId?: string; ttsRate?: number; level?: string; teacherFeedbackEnabled?: boolean };

const AI_TALK_API_BASE_URL = env.AI_TALK_CLOUD_FUNCTION_URL.trim().replace(/\/+$/, '');

const REPLY_TIMEOUT_MS = 60_000;

const UNAVAILABLE = 'AI 对话服务暂时不可用，请稍后重试。';

const failure = (message: string, details: object = {}): Error => Object.assign(new Error(message), details);

function createRequestId(prefix: string): string {
  const uuid = globalThis.crypto?.randomUUID?.();
  return `${prefix}_${uuid ?? `${Date.now()}_${Math.random().toString(36).slice(2, 10)}`}`;
}

export const createClientSentenceId = (): string => createRequestId('client_msg');

/** An id from a link could be "..", which would change the request's path. */
function segment(id: unknown): string {
  const text = String(id ?? '').trim();
  if (!text || text === '.' || text === '..') throw failure('未找到要打开的 AI 对话。');
  return encodeURIComponent(text);
}

type Requests = contract.CoachRequests;
type Result<Route extends keyof Requests> = Partial<contract.Answered<Requests[Route]>>;

/** The path takes the fields that it names; the others go into the query or the body. */
async function ask<Route extends keyof Requests>(
  route: Route,
  asked: contract.Payload<Requests[Route]>,
): Promise<Result<Route>> {
  const { key, ...fields }: JsonRecord = asked;
  const [method, template = ''] = route.split(' ') as ['GET' | 'POST' | 'DELETE', string];
  const path = template.replace(/:(\w+)/g, (_, name: string) => {
    const value = segment(fields[name]);
    delete fields[name];
    return value;
  });
  if (!AI_TALK_API_BASE_URL) throw failure('AI 对话服务地址未配置，请设置 aiTalkCloudFunctionUrl 后重试。');
  const token = await readAccessToken();
  if (!token && route !== 'GET /scenes') throw failure('请先登录后再使用 AI 对话。', { code: 'UNAUTHORIZED' });

  let reply: Reply;
  try {
    const address = `${AI_TALK_API_BASE_URL}/v1/ai-talk${path}`;
    reply = await send(method === 'GET' ? withParams(address, fields) : address, {
      method,
      timeoutMs: REPLY_TIMEOUT_MS,
      headers: {
        'Content-Type': 'application/json',
        ...(token && { Authorization: `Bearer ${token}` }),
        ...(typeof key === 'string' && { 'Idempotency-Key': key }),
      },
      ...(method === 'POST' && Object.keys(fields).length && { body: JSON.stringify(fields) }),
    });
  } catch (error) {
    throw createUserFriendlyError(error, `${NETWORK_FAILED}。`);
  }

  const parsed = parseJson(reply.text);
  if (!isRecord(parsed)) throw failure(UNAVAILABLE);
  const { success, data, message, code, requestId } = parsed;
  if (reply.ok && success !== false) return (data ?? parsed) as Result<Route>;
  const refusal = { code: code || 'AI_TALK_REQUEST_FAILED', status: reply.status, requestId, data };
  throw createUserFriendlyError(failure(String(message || ''), refusal), UNAVAILABLE);
}

type Turn = TurnOptions & { inputType: 'text' | 'voice'; text?: string; audioBase64?: string; durationMs?: number };

function postTurn(id: string, { clientSentenceId = createClientSentenceId(), ...turn }: Turn) {
  const { inputType, text, audioBase64, durationMs, ttsRate, level, teacherFeedbackEnabled } = turn;
  const said = { clientSentenceId, inputType, text, audioBase64, durationMs };
  const options = { ttsRate, level, teacherFeedbackEnabled };
  return ask('POST /sessions/:id/messages', { id, key: clientSentenceId, ...said, ...options });
}

/** A failed call rejects with a message that can be shown to the learner. */
export const aiTalkApi = {
  getScenes: () => ask('GET /scenes', {}),

  previewCoachAudio: ({ roleId, ttsRate }: { roleId: number | string; ttsRate: number }) =>
    ask('POST /roles/:role/preview-audio', { role: String(roleId), ttsRate }),

  async createSession({
    sceneId,
    level = 'A',
    roleId = 1,
    ttsRate,
  }: {
    sceneId: number | string;
    level?: string;
    roleId?: number | string;
    ttsRate?: number;
  }) {
    const { session, openingMessage } = await ask('POST /sessions', {
      key: createRequestId('create_session'),
      sceneId: Number(sceneId),
      level,
      roleId: Number(roleId),
      ttsRate,
    });
    if (!session) throw failure(UNAVAILABLE);
    return { session, openingMessage };
  },

  listSessions: ({ cursor, limit = 20 }: { cursor?: string; limit?: number } = {}) =>
    ask('GET /sessions', { cursor: cursor || undefined, limit }),

  getSession: (id: string) => ask('GET /sessions/:id', { id }),

  getMessages: (id: string, { beforeTurnNo, limit = 50 }: { beforeTurnNo?: number; limit?: number } = {}) =>
    ask('GET /sessions/:id/messages', { id, beforeTurnNo, limit, ttsRate: 1 }),

  sendMessage: (id: string, turn: TurnOptions & { text: string }) => postTurn(id, { inputType: 'text', ...turn }),

  sendVoiceMessage: (id: string, turn: TurnOptions & { audioBase64: string; durationMs?: number }) =>
    postTurn(id, { inputType: 'voice', ...turn }),

  completeVoiceMessage: (
    id: string,
    clientSentenceId: string,
    { ttsRate, teacherFeedbackEnabled }: Pick<TurnOptions, 'ttsRate' | 'teacherFeedbackEnabled'>,
  ) =>
    ask('POST /sessions/:id/messages/:sentence/reply', {
      id,
      sentence: clientSentenceId,
      key: `${clientSentenceId}:reply`,
      ttsRate,
      teacherFeedbackEnabled,
    }),

  hydrateSuggestedAnswerAudio: (id: string, replyId: string, ttsRate: number) =>
    ask('POST /sessions/:id/replies/:reply/suggested-audio', { id, reply: replyId, ttsRate }),

  async hydrateReplyAudio(id: string, replyId: string, ttsRate?: number): Promise<string> {
    const { audioUrl } = await ask('POST /sessions/:id/replies/:reply/audio', { id, reply: replyId, ttsRate });
    return String(audioUrl ?? '');
  },

  updateSessionRole: (id: string, roleId: number | string) =>
    ask('POST /sessions/:id/role', { id, roleId: Number(roleId) }),

  endSession: (id: string) => ask('POST /sessions/:id/end', { id, key: createRequestId('end_session') }),

  deleteSession: (id: string) => ask('DELETE /sessions/:id', { id }),
};

export type AiTalkApi = typeof aiTalkApi;
