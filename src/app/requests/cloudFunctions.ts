import { env } from '@/app/config/env';
import { parseInSlices } from '@/app/values/slices';
import type { Answered, CloudFunctions, Payload, Received } from '@/app/values/contract';
import { asRecord, isRecord, type JsonRecord, maskPhone, toText } from '@/app/values/values';
import { compress, textBody } from '@/platform/textBody';
import { bearerHeader } from './accessToken';
import { createUserFriendlyError, messageOf, requestError, statusOf } from './errorWording';
import {
  isPage,
  parseJson,
  postJson,
  request,
  type RequestOptions,
  saidBy,
  TRANSIENT_STATUSES,
  COLLECTION_TIMEOUT_MS,
} from './request';

export type CloudFunctionResponse<Request> = Received<Answered<Request>> & {
  data?: unknown;
  success?: unknown;
  message?: string;
  error?: string;
  statusCode?: number;
};

type SecretHeader = 'X-Cloud-Secret' | 'X-API-Secret';
type Mark = Pick<RequestOptions, 'isCollection'>;

/** Errors have a Chinese message, and the HTTP status if there was a reply. */
export async function callCloudFunctionBase<Request>(
  address: string,
  secret: string,
  action: string,
  payload: JsonRecord,
  secretHeader: SecretHeader = 'X-Cloud-Secret',
  mark: Mark = {},
): Promise<CloudFunctionResponse<Request>> {
  if (!address) throw new Error('云函数 URL 未配置');
  try {
    const headers = { ...(secret && { [secretHeader]: secret }), ...(await bearerHeader()) };
    const options = { headers, bodyTimeoutMs: COLLECTION_TIMEOUT_MS, ...mark };
    const { ok, status, statusText, text } = await postJson(address, { action, ...payload }, options);
    const responseBody = await parseInSlices(text).catch(() => text);
    if (ok && isRecord(responseBody)) return responseBody as CloudFunctionResponse<Request>;
    if (ok) throw new Error('the reply is not JSON');

    const { message, error } = asRecord(responseBody);
    const said = message || error || saidBy(text) || statusText || 'request failed';
    throw requestError(String(said), { status, code: status, responseBody });
  } catch (error) {
    const worded = createUserFriendlyError(error, '服务请求失败，请稍后重试');
    console.error(`❌ 云函数异常: ${action}`, worded.status ?? '', worded.message);
    throw worded;
  }
}

/** Newer cloud functions (`isNewer`) need a timestamp, and can report an error in the field `error`. */
const learnerFunction =
  <Requests>(
    name: 'MISTAKE' | 'REVIEW' | 'FAVORITE' | 'USER_DATA' | 'ASSISTANT',
    failureText: string,
    isNewer = false,
  ) =>
  async <Name extends keyof Requests & string>(
    action: Name,
    payload: Payload<Requests[Name]>,
    mark?: Mark,
  ): Promise<CloudFunctionResponse<Requests[Name]>> => {
    const address = env[`${name}_CLOUD_FUNCTION_URL`];
    const secret = env[`${name}_CLOUD_FUNCTION_SECRET`];
    const sent = { ...(isNewer && { timestamp: Date.now() }), ...asRecord(payload) };
    const reply = await callCloudFunctionBase<Requests[Name]>(address, secret, action, sent, undefined, mark);
    if (reply.success) return reply;
    const { message, error, statusCode } = reply;
    throw requestError(message || (isNewer && error) || failureText, {
      // `ASSISTANT` reports an expired session in its reply, other cloud functions by the HTTP status.
      ...(name === 'ASSISTANT' && statusCode && { status: statusCode, code: statusCode }),
      responseBody: reply,
    });
  };

export const callMistakeCloudFunction = learnerFunction<CloudFunctions['mistake']>('MISTAKE', '错题本操作失败');
export const callReviewCloudFunction = learnerFunction<CloudFunctions['review']>('REVIEW', '复习本操作失败');
export const callFavoriteCloudFunction = learnerFunction<CloudFunctions['favorite']>('FAVORITE', '收藏本操作失败');
export const callUserDataCloudFunction = learnerFunction<CloudFunctions['userData']>(
  'USER_DATA',
  '用户数据操作失败',
  true,
);
const callAssistantOnce = learnerFunction<CloudFunctions['assistant']>('ASSISTANT', '主播助手操作失败', true);

export const callAuthCloudFunction = <Name extends keyof CloudFunctions['auth']>(
  action: Name,
  payload: Payload<CloudFunctions['auth'][Name]>,
): Promise<CloudFunctionResponse<CloudFunctions['auth'][Name]>> =>
  callCloudFunctionBase(env.AUTH_CLOUD_FUNCTION_URL, env.AUTH_CLOUD_FUNCTION_SECRET, action, payload, 'X-API-Secret');

const ASSISTANT_ATTEMPTS = 3;

const isTransient = (error: unknown): boolean =>
  TRANSIENT_STATUSES.includes(statusOf(error)) ||
  /DATABASE_REQUEST_FAILED|FailedOperation|duplicate key error|fetch failed|network request failed|network error|timeout|timed out|ECONNRESET|ETIMEDOUT|socket hang up/i.test(
    messageOf(error),
  );

/** Tries again after temporary failures, except for `createSession`: each call opens a new session. */
export const callAssistantCloudFunction: typeof callAssistantOnce = async (action, payload) => {
  const attempts = action === 'createSession' ? 1 : ASSISTANT_ATTEMPTS;
  const sameEachTime = Object.assign({ timestamp: Date.now() }, payload);
  for (let attempt = 1; ; attempt += 1) {
    try {
      return await callAssistantOnce(action, sameEachTime);
    } catch (error) {
      if (attempt === attempts || !isTransient(error)) throw error;
      await new Promise((resolve) => setTimeout(resolve, 220 * 2 ** (attempt - 1) + Math.floor(Math.random() * 180)));
    }
  }
};

export type CosUpload = Mark & {
  userId: string | null | undefined;
  key: string;
  /** Text and bytes are sent unchanged, `{ uri }` as that file's content, anything else as JSON. */
  body: unknown;
  contentType?: string;
  timestamp?: number;
};

/** `acceptEncoding`: how the services would take the file packed, if at all. */
type CosUploaded = { location: string; statusCode: number; acceptEncoding?: unknown };

/** If Android has deleted the file, `fetch` returns the text "File not found" instead. */
async function readFile(address: string): Promise<ArrayBuffer> {
  const file = await fetch(address);
  if (!file.ok) throw new Error('文件已不在设备上，请重新选择');
  return file.arrayBuffer();
}

async function toUploadBody(body: unknown): Promise<BodyInit> {
  if (isRecord(body) && typeof body.uri === 'string') return readFile(body.uri);
  if (body instanceof Blob || body instanceof ArrayBuffer || ArrayBuffer.isView(body)) return body as BodyInit;
  return textBody([typeof body === 'string' ? body : JSON.stringify(body)]);
}

const UPLOAD_FAILED = '文件上传失败，请稍后重试';

/** Android sends only five requests at once to a host: one stays free for small requests during long uploads. */
const MAX_UPLOADS_AT_ONCE = 4;
const uploads = new Set<Promise<unknown>>();

/** The cloud function `USER_DATA` issues the address for the upload. */
export async function cosUploadFile(file: CosUpload): Promise<CosUploaded> {
  while (uploads.size >= MAX_UPLOADS_AT_ONCE) await Promise.race(uploads);
  const upload = sendFile(file);
  const ended = upload.catch(() => {}).finally(() => uploads.delete(ended));
  uploads.add(ended);
  return upload;
}

async function sendFile({
  userId,
  key,
  body,
  contentType = 'application/json',
  timestamp = Date.now(),
  ...mark
}: CosUpload): Promise<CosUploaded> {
  try {
    const payload = { userId, key, contentType, timestamp };
    const { data, acceptEncoding } = await callUserDataCloudFunction('cosUploadFile', payload, mark);
    if (!data) throw new Error('获取上传 URL 失败');
    const address = String(data);
    const plain = await toUploadBody(body);
    const isText = contentType === 'application/json';
    const compressed = isText && acceptEncoding === 'gzip' ? await compress(plain) : null;
    const { ok, status, text } = await request(address, {
      method: 'PUT',
      headers: { 'Content-Type': contentType, ...(compressed && { 'Content-Encoding': 'gzip' }) },
      body: compressed ?? plain,
      timeoutMs: COLLECTION_TIMEOUT_MS,
      ...mark,
    });
    // The reply says why retrying can't help, for example because the file is too large.
    const { message } = asRecord(status < 500 ? parseJson(text) : undefined);
    if (!ok) throw requestError(toText(message) || UPLOAD_FAILED, { status, code: status });
    if (isPage(text)) throw new Error(UPLOAD_FAILED); // the sign-in page of a hotel's Wi-Fi
    return { location: address.split('?')[0] ?? address, statusCode: status, acceptEncoding };
  } catch (error) {
    console.error(`❌ [COS上传] 异常: ${key.replace(/\d{11}/, maskPhone)}`, statusOf(error) || '', messageOf(error));
    throw error;
  }
}
