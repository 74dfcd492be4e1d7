/*
 * Sends the requests that pair a second device with a lesson, and builds the addresses for that
 * device. `call` makes each request function from its action name alone, and the types of argument
 * and reply follow from the contract under that name.
 */
import { env } from '@/app/config/env';
import { callAssistantCloudFunction, type CloudFunctionResponse } from '@/app/requests/cloudFunctions';
import type { CloudFunctions, Payload } from '@/app/values/contract';

// For streamers: a second device shows the answers of their lesson.

type Requests = CloudFunctions['assistant'];
/**
 * Leaves out null and undefined, since `call` puts an empty object in their place.
 */
type Data<Name extends keyof Requests> = NonNullable<CloudFunctionResponse<Requests[Name]>['data']>;

/**
 * A reply without data becomes `{}`, so callers have to expect that any field is missing. A
 * rejected request is passed on to them.
 */
const call =
  <Name extends keyof Requests>(action: Name) =>
  async (asked: Payload<Requests[Name]>): Promise<Partial<Data<Name>>> =>
    (await callAssistantCloudFunction(action, asked)).data ?? {};

export type StreamedLesson = {
  userId: string;
  courseId: string;
  coursePackId: string;
  courseTitle: string;
  mode: string;
};

/**
 * Drops a slash at the end, since the path that follows brings its own.
 */
const ownOrigin = () => (env.IS_PROD ? env.ASSISTANT_WEB_ORIGIN : env.ASSISTANT_TEST_WEB_ORIGIN).replace(/\/$/, '');

export const learnAssistantApi = {
  createSession: call('createSession'),
  bindSessionByCode: call('bindSessionByCode'),
  publishAnswerPayload: call('publishAnswerPayload'),
  getAssistantState: call('getAssistantState'),
  getAssistantStateByUser: call('getAssistantStateByUser'),
  getUserBindingStatus: call('getUserBindingStatus'),
  unbindAssistantDevice: call('unbindAssistantDevice'),
  unbindUserAssistant: call('unbindUserAssistant'),
  closeSession: call('closeSession'),

  /** The address in the QR code that connects the second device. */
  buildAssistantBindUrl({ shortCode }: { shortCode: string }): string {
    const code = shortCode.trim();
    // A blank code gives an empty string instead of an address.
    return code && `${ownOrigin()}/assistant?shortCode=${encodeURIComponent(code)}&autoBind=1`;
  },

  /** @deprecated Use `getAssistantStateByUser`: servers would log this address, which contains a secret token. */
  buildAssistantSseUrl({ assistantToken }: { assistantToken: string }): string {
    const base = (env.ASSISTANT_SSE_URL || env.ASSISTANT_CLOUD_FUNCTION_URL).trim();
    const token = encodeURIComponent(assistantToken.trim());
    // The base can already have a query, and then the parameters are joined to it with "&".
    return base && `${base}${base.includes('?') ? '&' : '?'}transport=sse&assistantToken=${token}`;
  },
};
