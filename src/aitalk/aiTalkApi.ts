import { env } from '@/app/config/env';
import { readAccessToken } from '@/app/requests/accessToken';
import { createUserFriendlyError, NETWORK_FAILED } from '@/app/requests/errorWording';
import { parseJson, request as send, type Reply, withParams } from '@/app/requests/request';
import { asRecord, isRecord } from '@/app/values/values';

export type Coach = { roleId: number | string; name?: string; accentLabel?: string; genderLabel?: string };
export type Scene = { sceneId: number | string; name: string; description?: string };
export type SceneCategory = { id: string; name: string; scenes?: Scene[] };
export type SceneCatalogue = { categories?: SceneCategory[]; roles?: Coach[]; defaultRoleId?: number | string };

export type TalkSession = {
  id: string;
  sceneId?: number | string;
  sceneName?: string;
  /** "active" while the learner can talk; anything else counts as ended. */
  status?: string;
  level?: string;
  role?: Coach;
  updatedAt?: number | string;
  lastMessagePreview?: string;
};

export type SuggestedAnswer = { text: string; translation?: string; audioUrl?: string };
type Verdict = { status: string; message: string };
export type TeacherFeedback = {
  summary?: string;
  sceneRelevance?: Verdict;
  grammarAndSpelling?: Verdict;
  naturalness?: Verdict & { recommendedReply?: string; recommendedReplyTranslation?: string; audioUrl?: string };
  /** Set instead of the ratings when the service can't tell whether the sentence is right. */
  feedback?: string;
  recommendedReply?: string;
  recommendedReplyTranslation?: string;
};
export type SpeechFeedback = {
  overallFeedback?: string;
  pronunciationIssues?: { word?: string; issue?: string; suggestion?: string }[];
  fluency?: { feedback?: string };
};

export type TalkMessage = {
  id: string;
  role: 'user' | 'assistant';
  turnNo?: number;
  text?: string;
  translation?: string;
  audioUrl?: string | null;
  roleId?: number | string;
  inputType?: 'text' | 'voice';
  clientSentenceId?: string;
  status?: 'sending' | 'answered' | 'failed' | (string & {});
  /** New replies appear letter by letter. */
  displayStatus?: 'streaming';
  suggestedAnswers?: SuggestedAnswer[];
  /** Whether this replies to a learner in distress. */
  isCaring?: boolean;
  /** Whether the learner may be in need: who helps is then shown below this reply, and the lesson goes on. */
  hasAside?: true;
  teacherFeedback?: TeacherFeedback;
  speechFeedback?: SpeechFeedback;
};

/** The feedback as the service sent it; `normalizeFeedback` reads all its forms. */
export type SessionFeedback = string | object | null;
type FeedbackFields = { sessionFeedback?: SessionFeedback; feedback?: SessionFeedback; summary?: SessionFeedback };
export const feedbackOf = ({ sessionFeedback, feedback, summary }: FeedbackFields): SessionFeedback =>
  sessionFeedback || feedback || summary || null;

export type TurnReply = {
  userSentence?: Partial<TalkMessage>;
  aiReply?: TalkMessage | null;
  level?: string;
  sessionStatus?: string;
  /** The reply isn't ready yet: `completeVoiceMessage` gets it. */
  processing?: boolean;
};

type TurnOptions = { clientSentenceId?: string; ttsRate?: number; level?: string; teacherFeedbackEnabled?: boolean };
type RequestOptions = {
  method?: 'GET' | 'POST' | 'DELETE';
  body?: unknown;
  idempotencyKey?: string;
  requireAuth?: boolean;
};

const AI_TALK_API_BASE_URL = env.AI_TALK_CLOUD_FUNCTION_URL.trim().replace(/\/+$/, '');

const REPLY_TIMEOUT_MS = 60_000;

const UNAVAILABLE = 'AI 对话服务暂时不可用，请稍后重试。';

const failure = (message: string, details: object = {}): Error => Object.assign(new Error(message), details);

function createRequestId(prefix: string): string {
  const uuid = globalThis.crypto?.randomUUID?.();
  return `${prefix}_${uuid ?? `${Date.now()}_${Math.random().toString(36).slice(2, 10)}`}`;
}

export const createClientSentenceId = (): string => createRequestId('client_msg');

function encodeQuery(values: Record<string, unknown>): string {
  const given = Object.entries(values).filter(([, value]) => value !== '');
  return withParams('', Object.fromEntries(given));
}

/** An id from a link could be "..", which would change the request's path. */
function segment(id: unknown): string {
  const text = String(id ?? '').trim();
  if (!text || text === '.' || text === '..') throw failure('未找到要打开的 AI 对话。');
  return encodeURIComponent(text);
}

async function request<Result>(
  path: string,
  { method = 'GET', body, idempotencyKey, requireAuth = true }: RequestOptions = {},
): Promise<Result> {
  if (!AI_TALK_API_BASE_URL) throw failure('AI 对话服务地址未配置，请设置 aiTalkCloudFunctionUrl 后重试。');
  const token = await readAccessToken();
  if (requireAuth && !token) throw failure('请先登录后再使用 AI 对话。', { code: 'UNAUTHORIZED' });

  let reply: Reply;
  try {
    reply = await send(AI_TALK_API_BASE_URL + path, {
      method,
      timeoutMs: REPLY_TIMEOUT_MS,
      headers: {
        'Content-Type': 'application/json',
        ...(token && { Authorization: `Bearer ${token}` }),
        ...(idempotencyKey && { 'Idempotency-Key': idempotencyKey }),
      },
      ...(body !== undefined && { body: JSON.stringify(body) }),
    });
  } catch (error) {
    throw createUserFriendlyError(error, `${NETWORK_FAILED}。`);
  }

  const parsed = parseJson(reply.text);
  if (!isRecord(parsed)) throw failure(UNAVAILABLE);
  const { success, data, message, code, requestId } = parsed;
  if (reply.ok && success !== false) return (data ?? parsed) as Result;
  const refusal = { code: code || 'AI_TALK_REQUEST_FAILED', status: reply.status, requestId, data };
  throw createUserFriendlyError(failure(String(message || ''), refusal), UNAVAILABLE);
}

const post = <Result>(path: string, body?: unknown, idempotencyKey?: string) =>
  request<Result>(path, { method: 'POST', body, idempotencyKey });

const ROOT = '/v1/ai-talk';
const sessionPath = (id: unknown) => `${ROOT}/sessions/${segment(id)}`;

const postTurn = async (
  id: string,
  inputType: 'text' | 'voice',
  { clientSentenceId = createClientSentenceId(), ...turn }: TurnOptions,
) => post<TurnReply>(`${sessionPath(id)}/messages`, { clientSentenceId, inputType, ...turn }, clientSentenceId);

/** A failed call rejects with a message that can be shown to the learner. */
export const aiTalkApi = {
  getScenes: () => request<SceneCatalogue>(`${ROOT}/scenes`, { requireAuth: false }),

  previewCoachAudio: async ({ roleId, ttsRate }: { roleId: number | string; ttsRate: number }) =>
    post<{ audioUrl?: string }>(`${ROOT}/roles/${segment(roleId)}/preview-audio`, { ttsRate }),

  createSession: ({
    sceneId,
    level = 'A',
    roleId = 1,
    ttsRate,
  }: {
    sceneId: number | string;
    level?: string;
    roleId?: number | string;
    ttsRate?: number;
  }) =>
    post<{ session: TalkSession; openingMessage?: TalkMessage }>(
      `${ROOT}/sessions`,
      { sceneId: Number(sceneId), level, roleId: Number(roleId), ttsRate },
      createRequestId('create_session'),
    ),

  listSessions: ({ cursor, limit = 20 }: { cursor?: string; limit?: number } = {}) =>
    request<{ sessions?: TalkSession[] }>(`${ROOT}/sessions${encodeQuery({ cursor, limit })}`),

  getSession: async (id: string) => request<{ session?: TalkSession } & FeedbackFields>(sessionPath(id)),

  getMessages: async (
    id: string,
    { beforeTurnNo, limit = 50 }: { beforeTurnNo?: number | null; limit?: number } = {},
  ) =>
    request<{ messages?: TalkMessage[]; nextBeforeTurnNo?: number | null }>(
      `${sessionPath(id)}/messages${encodeQuery({ beforeTurnNo, limit })}`,
    ),

  sendMessage: (id: string, turn: TurnOptions & { text: string }) => postTurn(id, 'text', turn),

  sendVoiceMessage: (id: string, turn: TurnOptions & { audioBase64: string; durationMs?: number }) =>
    postTurn(id, 'voice', turn),

  completeVoiceMessage: async (
    id: string,
    clientSentenceId: string,
    options: Pick<TurnOptions, 'ttsRate' | 'teacherFeedbackEnabled'>,
  ) =>
    post<TurnReply>(
      `${sessionPath(id)}/messages/${segment(clientSentenceId)}/reply`,
      options,
      `${clientSentenceId}:reply`,
    ),

  hydrateSuggestedAnswerAudio: async (id: string, replyId: string, ttsRate?: number) =>
    post<Pick<TalkMessage, 'suggestedAnswers' | 'teacherFeedback'>>(
      `${sessionPath(id)}/replies/${segment(replyId)}/suggested-audio`,
      { ttsRate },
    ),

  async hydrateReplyAudio(id: string, replyId: string, ttsRate?: number): Promise<string> {
    const reply = await post(`${sessionPath(id)}/replies/${segment(replyId)}/audio`, { ttsRate });
    return String(asRecord(reply).audioUrl ?? '');
  },

  updateSessionRole: async (id: string, roleId: number | string) =>
    post<{ session?: TalkSession }>(`${sessionPath(id)}/role`, { roleId: Number(roleId) }),

  endSession: async (id: string) =>
    post<{ session?: TalkSession } & FeedbackFields>(
      `${sessionPath(id)}/end`,
      undefined,
      createRequestId('end_session'),
    ),

  deleteSession: async (id: string) => request<unknown>(sessionPath(id), { method: 'DELETE' }),
};

export type AiTalkApi = typeof aiTalkApi;
