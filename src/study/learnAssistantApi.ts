import { env } from '@/app/config/env';
import { callAssistantCloudFunction as call } from '@/app/requests/cloudFunctions';

// For streamers: a second device shows the answers of their lesson.

const dataIn = async <Data>(reply: Promise<{ data?: Data }>): Promise<Partial<Data>> => (await reply).data ?? {};

export type StreamedLesson = {
  userId: string;
  courseId: string;
  coursePackId: string;
  courseTitle: string;
  mode: string;
};

const ownOrigin = () => (env.IS_PROD ? env.ASSISTANT_WEB_ORIGIN : env.ASSISTANT_TEST_WEB_ORIGIN).replace(/\/$/, '');

export const learnAssistantApi = {
  createSession: (lesson: StreamedLesson) => dataIn(call('createSession', lesson)),
  bindSessionByCode: (asked: { shortCode: string; deviceId: string }) => dataIn(call('bindSessionByCode', asked)),
  publishAnswerPayload: (asked: { sessionId: string; eventType: 'answer_ready'; answer: unknown }) =>
    dataIn(call('publishAnswerPayload', asked)),
  getAssistantState: (asked: { sessionId: string; assistantToken: string }) => dataIn(call('getAssistantState', asked)),
  getAssistantStateByUser: (asked: { assistantToken: string }) => dataIn(call('getAssistantStateByUser', asked)),
  getUserBindingStatus: (asked: { userId: string }) => dataIn(call('getUserBindingStatus', asked)),
  unbindAssistantDevice: (asked: { assistantToken: string }) => dataIn(call('unbindAssistantDevice', asked)),
  unbindUserAssistant: (asked: { userId: string }) => dataIn(call('unbindUserAssistant', asked)),
  closeSession: (asked: { sessionId: string }) => dataIn(call('closeSession', asked)),

  /** The address in the QR code that connects the second device. */
  buildAssistantBindUrl({ shortCode }: { shortCode: string }): string {
    const code = shortCode.trim();
    return code && `${ownOrigin()}/assistant?shortCode=${encodeURIComponent(code)}&autoBind=1`;
  },

  /** @deprecated Use `getAssistantStateByUser`: servers would log this address, which contains a secret token. */
  buildAssistantSseUrl({ assistantToken }: { assistantToken: string }): string {
    const base = (env.ASSISTANT_SSE_URL || env.ASSISTANT_CLOUD_FUNCTION_URL).trim();
    const token = encodeURIComponent(assistantToken.trim());
    return base && `${base}${base.includes('?') ? '&' : '?'}transport=sse&assistantToken=${token}`;
  },
};
