/*
 * Offers the calls for submissions, invite codes, signed-in devices and the session. Submissions
 * read the stored token themselves, check the form and go through `submit`; the other calls take
 * their token or code as an argument and go through `callAccount` or `callSession`. Missing input
 * is refused before anything is sent. The three paths differ in what counts as a failure and in
 * whether the error carries a status, so a new call should join the path whose rules it needs.
 */
import { env } from '@/app/config/env';
import { asList, asRecord, firstText, isRecord, toText, type JsonRecord } from '@/app/values/values';
import { readAccessToken } from './accessToken';
import {
  AESUtil,
  type EnvelopeReply,
  isBusinessResponseSuccess,
  normalizeEncryptedResponse,
  parseMaybeEncryptedJsonResponse,
  postEnvelope,
} from './envelope';
import { createUserFriendlyError, requestError } from './errorWording';
import { parseJson, postJson, saidBy } from './request';

const ACCEPT_JSON = { headers: { Accept: 'application/json' } };

// What a learner sends in: feedback, reports of wrong content, requests for books.

export type Submission = {
  /**
   * The payload before encryption, including the learner's token.
   */
  requestPayload: JsonRecord;
  /**
   * The very string that was posted, not a second encryption.
   */
  encryptedPayload: string;
  responseData: EnvelopeReply;
  status: number;
};

/**
 * Resolves only if the HTTP status and the decoded reply both report success; otherwise it logs
 * and throws.
 */
async function submit(address: string, payload: JsonRecord, tag: string, failureText: string): Promise<Submission> {
  const encryptedPayload = AESUtil.encrypt(JSON.stringify(payload));
  const { ok, status, text } = await postJson(address, encryptedPayload, ACCEPT_JSON);
  const responseData: EnvelopeReply = asRecord(parseMaybeEncryptedJsonResponse(text));
  // Both checks are needed, because a service can refuse a submission in a reply with status 200.
  if (ok && isBusinessResponseSuccess(responseData)) {
    return { requestPayload: payload, encryptedPayload, responseData, status };
  }
  const message = firstText(responseData.message, responseData.msg);
  // Logs codes and the service's message but not the payload, which holds the token and the
  // learner's own words.
  console.error(tag, { responseOk: ok, responseCode: Number(responseData.code), status, message });
  // A plain error without a status: its text is meant for the learner, with `failureText` as the
  // substitute when the reply has no message.
  throw new Error(message || failureText);
}

/**
 * Refuses anything falsy, so trim a text first if blanks should count as missing. It doesn't
 * narrow the type of `given` for the lines after it.
 */
function insist(given: unknown, message: string): void {
  if (!given) throw new Error(message);
}

export type Feedback = { content: string; type?: string; timestamp?: number };

/**
 * Checks the content before reading the token, so a learner with an empty form hears about that
 * first. Any `type` other than 'complaint', or none, is sent as 建议.
 */
export async function submitFeedbackApi({ content, type, timestamp = Date.now() }: Feedback): Promise<Submission> {
  insist(toText(content), '请先输入反馈内容');
  const token = await readAccessToken();
  insist(token, '请先登录后再提交反馈');
  return submit(
    env.FEEDBACK_API_URL,
    { token, content: toText(content), type: type === 'complaint' ? '吐槽' : '建议', timestamp },
    '[FeedbackSubmit] business failed',
    '反馈提交失败，请稍后重试',
  );
}

/**
 * Maps the choices in the form to the service's names; a choice without an entry is left out of
 * the report.
 */
const ISSUE_TYPES = new Map<unknown, string>([
  ['pronunciation', 'audio_problem'],
  ['spelling', 'spelling_error'],
  ['meaning', 'translation_inaccurate'],
]);

export type ContentError = {
  wid?: string | number | null;
  bookId?: string;
  unitTitle?: string;
  english?: string;
  translation?: string;
  selected?: readonly string[];
  comment?: string;
  timestamp?: number;
};

export async function submitContentErrorApi(report: ContentError): Promise<Submission> {
  const { wid, bookId, unitTitle, english, translation, selected, comment, timestamp = Date.now() } = report;
  const token = await readAccessToken();
  insist(token, '请先登录后再提交纠错');
  // `??` keeps 0 as '0', which is a non-empty string and so makes the report one about a word.
  // With null or undefined the result is '' and the report is about a sentence.
  const wordId = String(wid ?? '');
  // `flatMap` drops unknown choices by way of the empty list: ['spelling', 'other'] becomes
  // ['spelling_error'].
  return submit(
    env.CONTENT_ERROR_API_URL,
    {
      token,
      type: wordId ? 'word' : 'sentence',
      bookId: toText(bookId),
      wsId: wordId,
      unit: toText(unitTitle),
      sourceContent: toText(english),
      translatedContent: toText(translation),
      issueTypes: asList(selected).flatMap((issue) => ISSUE_TYPES.get(issue) ?? []),
      issueDetails: toText(comment),
      timestamp,
    },
    '[ContentErrorSubmit] business failed',
    '内容纠错提交失败，请稍后重试',
  );
}

/**
 * The slot decides the field in the request: `cover` fills `coverImage`, `back` fills `backCover`
 * and `wordlist` fills `chapterCover`.
 */
export type UploadedPicture = { slotKey: 'cover' | 'back' | 'wordlist'; location: string };

/**
 * `resourceType` decides what else is required: a link for 'hasResource', pictures of cover and
 * back for 'needCollect'.
 */
export type BookRequest = {
  resourceName: string;
  resourceType: 'hasResource' | 'needCollect';
  netdiskUrl?: string;
  isbnCode?: string;
  extraNeeds?: string;
  uploadedImageResults?: readonly UploadedPicture[];
  timestamp?: number;
};

/**
 * Checks the name, then the sign-in, then what the chosen type requires, and reports the first
 * thing missing.
 */
export async function submitDictionaryExpansionApi(form: BookRequest): Promise<Submission> {
  const { resourceName, resourceType, netdiskUrl, isbnCode, extraNeeds, timestamp = Date.now() } = form;
  insist(toText(resourceName), '请先填写资源名称');
  const token = await readAccessToken();
  insist(token, '请先登录后再提交扩充计划');

  const bookName = toText(resourceName);
  const additional = toText(extraNeeds);
  // Takes the first picture for a slot and ignores later ones; an empty slot gives '', which
  // `insist` refuses and the optional `chapterCover` passes on.
  const picture = (slot: UploadedPicture['slotKey']) =>
    form.uploadedImageResults?.find(({ slotKey }) => slotKey === slot)?.location ?? '';

  let payload: JsonRecord;
  // ISBN and pictures are left out of this payload even if the form holds them.
  if (resourceType === 'hasResource') {
    const cloudLink = toText(netdiskUrl);
    insist(cloudLink, '请先填写网盘链接');
    payload = { token, resourceStatus: 'Available', bookName, cloudLink, additional, timestamp };
  } else {
    const coverImage = picture('cover');
    const backCover = picture('back');
    // The picture of the word list isn't demanded here.
    insist(coverImage && backCover, '请先上传封面和封底');
    payload = {
      token,
      resourceStatus: 'Unavailable',
      bookName,
      isbn: toText(isbnCode),
      coverImage,
      backCover,
      chapterCover: picture('wordlist'),
      additional,
      timestamp,
    };
  }
  return submit(
    env.DICTIONARY_EXPANSION_API_URL,
    payload,
    '[DictionarySubmit] business failed',
    '扩充计划提交失败，请稍后重试',
  );
}

// Invite codes and signed-in devices: paths on the host of the auth function.

export function resolveAuthAddress(path: string, base = env.AUTH_CLOUD_FUNCTION_URL): string {
  const origin = /^[a-z][a-z\d+.-]*:\/\/[^/?#]+/i.exec(base)?.[0];
  return (origin ?? base.replace(/\/+$/, '')) + path;
}

/**
 * `shortText` stands in when the reply doesn't say what went wrong; `fallback` goes to
 * `createUserFriendlyError` for HTTP failures. `refusable: false` hands a refusal to the caller as
 * a normal reply.
 */
type AccountCall = { path: string; payload: JsonRecord; shortText: string; fallback: string; refusable?: boolean };

async function callAccount({ path, payload, shortText, fallback, refusable = true }: AccountCall): Promise<unknown> {
  const { ok, status, text } = await postEnvelope(resolveAuthAddress(path), payload, ACCEPT_JSON);
  const reply = parseMaybeEncryptedJsonResponse(text);
  // The reply can also be a list or another bare value, which has no message to read.
  const message = isRecord(reply) ? toText(reply.message) : '';
  if (!ok) {
    // Prefers the decoded message, then whatever `saidBy` finds in the raw text, then the fixed
    // wording.
    const said = message || saidBy(text) || shortText;
    const error = requestError(said, { status, code: status, responseBody: reply });
    throw createUserFriendlyError(error, fallback);
  }
  // Only a literal `false` counts as a refusal. A reply that has no `success`, or just an error
  // code, is returned for the caller to judge.
  if (refusable && isRecord(reply) && reply.success === false) throw new Error(message || shortText);
  return reply;
}

export async function callInviteMyCodeApi(token: string): Promise<unknown> {
  insist(token, '请先登录后再获取邀请码');
  return callAccount({
    path: '/app/api/invite/my-code',
    payload: { token, timestamp: Date.now() },
    shortText: '获取邀请码失败',
    fallback: '获取邀请码失败，请稍后重试',
  });
}

/** For a sign-up that asks who has invited the learner. @public */
export async function callInviteVerifyApi(code: string): Promise<unknown> {
  // Makes typed codes uniform, so ' ab12 ' is sent as 'AB12'; this has to happen before the check
  // for an empty code.
  const inviteCode = toText(code).toUpperCase();
  insist(inviteCode, '请输入邀请码');
  return callAccount({
    path: '/app/api/invite/verify',
    payload: { inviteCode, timestamp: Date.now() },
    shortText: '邀请码校验失败',
    fallback: '邀请码校验失败，请稍后重试',
    refusable: false,
  });
}

export async function callAuthDeviceListApi(token: string): Promise<unknown> {
  insist(token, '请先登录后再查看设备管理');
  return callAccount({
    path: '/app/api/auth/device-list',
    payload: { token, timestamps: Date.now() },
    shortText: '获取设备列表失败，请重试',
    fallback: '获取设备列表失败，请稍后重试',
  });
}

/**
 * `deviceRecordId` is the `_id` of an entry in the device list and goes out under that name.
 */
export async function callAuthDeviceLogoutApi(token: string, deviceRecordId: string): Promise<unknown> {
  insist(token, '请先登录后再操作');
  insist(deviceRecordId, '设备信息缺失，无法退出登录');
  return callAccount({
    path: '/app/api/auth/device-logout',
    payload: { token, timestamp: Date.now(), _id: deviceRecordId },
    shortText: '退出登录失败，请重试',
    fallback: '退出登录失败，请稍后重试',
  });
}

// The session: its callers read `status` to tell a dead session from a failed request.

async function callSession(
  address: string,
  token: string,
  missing: string,
  failureText: string,
): Promise<EnvelopeReply> {
  // An address that isn't configured is reported as such instead of becoming a failed request.
  insist(address, missing);
  const { ok, status, text } = await postEnvelope(address, { token, timestamp: Date.now() });
  // The HTTP status goes into the error, so a 401 here tells the caller that the session is dead.
  if (!ok) throw requestError(text || failureText, { status, code: status });
  // A page of HTML isn't JSON and leaves no fields, so it ends in the error below without a
  // status, and a hotel's sign-in page doesn't sign the learner out.
  const reply = normalizeEncryptedResponse(asRecord(parseJson(text)));
  // Stricter than `isBusinessResponseSuccess`: a reply without `success` fails here, even with
  // code 200.
  if (reply.success) return reply;
  const { message, code } = reply;
  // A numeric `code` doubles as the status: `{ success: false, code: 401 }` looks to the caller
  // like HTTP 401. Any other code leaves the status unset, which means a failed request, not a
  // dead session.
  throw requestError(toText(message) || failureText, typeof code === 'number' ? { status: code, code } : {});
}

/**
 * Reads the address from `env` at each call, so a changed setting takes effect at once; the tests
 * rely on this.
 */
export const callGetUserByEventApi = (token: string): Promise<EnvelopeReply> =>
  callSession(env.GET_USER_BY_EVENT_API_URL, token, '获取用户信息接口未配置', '获取用户信息失败，请重试');

export const callLogoutApi = (token: string): Promise<EnvelopeReply> =>
  callSession(env.LOGOUT_API_URL, token, '退出登录接口未配置', '退出登录失败，请重试');
