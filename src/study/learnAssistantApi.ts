import { env } from '@/app/config/env';
import { callAssistantCloudFunction, type Payload } from '@/app/requests/cloudFunctions';
import { asRecord, type JsonRecord } from '@/app/values/values';

// For streamers: a second device shows the answers of their lesson.

const call =
  <Fields extends Payload>(action: string) =>
  async (fields: Fields): Promise<JsonRecord> =>
    asRecord((await callAssistantCloudFunction(action, fields)).data);

export type StreamedLesson = {
  userId: string;
  courseId: string;
  coursePackId: string;
  courseTitle: string;
  mode: string;
};

const ownOrigin = () => (env.IS_PROD ? env.ASSISTANT_WEB_ORIGIN : env.ASSISTANT_TEST_WEB_ORIGIN).replace(/\/$/, '');

export const learnAssistantApi = {
  createSession: call<StreamedLesson>('createSession'),
  bindSessionByCode: call<{ shortCode: string; deviceId: string }>('bindSessionByCode'),
  publishAnswerPayload: call<{ sessionId: string; eventType: 'answer_ready'; answer: unknown }>('publishAnswerPayload'),
  getAssistantState: call<{ sessionId: string; assistantToken: string }>('getAssistantState'),
  getAssistantStateByUser: call<{ assistantToken: string }>('getAssistantStateByUser'),
  getUserBindingStatus: call<{ userId: string }>('getUserBindingStatus'),
  unbindAssistantDevice: call<{ assistantToken: string }>('unbindAssistantDevice'),
  unbindUserAssistant: call<{ userId: string }>('unbindUserAssistant'),
  closeSession: call<{ sessionId: string }>('closeSession'),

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
