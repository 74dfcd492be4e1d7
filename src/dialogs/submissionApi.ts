/*
 * Checks a submission, builds its payload and posts it encrypted. Three exported functions each
 * prepare one kind of payload and hand it to a shared sender, which resolves with the details of
 * the exchange or throws an error whose message can be shown. Feedback and content errors read the
 * access token themselves, while a book request gets it from its caller. Input is checked before
 * the sender is called, so a refused form causes no submission request.
 */
import { readAccessToken } from '@/app/requests/accessToken';
import {
  AESUtil,
  type Envelope,
  type EnvelopeReply,
  envelopeTo,
  isBusinessResponseSuccess,
  parseMaybeEncryptedJsonResponse,
} from '@/app/requests/envelope';
import { insist } from '@/app/requests/errorWording';
import { postJson } from '@/app/requests/request';
import { asRecord, firstNonEmpty, isRecord, type JsonRecord, toText } from '@/app/values/values';
import { FEEDBACK_KINDS, type FeedbackKind } from './feedbackKinds';

// Sends what learners report or request: feedback, mistakes in lessons, and missing books.

export type Submission = {
  /**
   * The payload as it was before encryption, with the access token in it, so keep it out of logs.
   */
  requestPayload: JsonRecord;
  encryptedPayload: string;
  responseData: EnvelopeReply;
  status: number;
};

async function submit({ address, payload }: Envelope, tag: string, failureText: string): Promise<Submission> {
  const encryptedPayload = AESUtil.encrypt(JSON.stringify(payload));
  const { ok, status, text } = await postJson(address, encryptedPayload, { headers: { Accept: 'application/json' } });
  const reply = parseMaybeEncryptedJsonResponse(text);
  const responseData: EnvelopeReply = asRecord(reply);
  // Three things must hold: an HTTP success, a reply that is a record, and a success by the
  // service's own rules. An HTTP 200 alone isn't enough.
  if (ok && isRecord(reply) && isBusinessResponseSuccess(responseData)) {
    return { requestPayload: payload, encryptedPayload, responseData, status };
  }
  // The service's own explanation comes first, and `failureText` is used only if both fields are
  // empty.
  const message = firstNonEmpty(responseData.message, responseData.msg);
  // Neither the payload nor the token is logged here. A reply without a code is logged as NaN.
  console.error(tag, { responseOk: ok, responseCode: Number(responseData.code), status, message });
  throw new Error(message || failureText);
}

export type Feedback = { content: string; type?: FeedbackKind; timestamp?: number };

export async function submitFeedbackApi(feedback: Feedback): Promise<Submission> {
  const { content, type = 'suggestion', timestamp = Date.now() } = feedback;
  // Checked before the token is read, so empty content is reported first even to a learner who
  // isn't signed in. Content of spaces only counts as empty.
  insist(toText(content), '请先输入反馈内容');
  const token = await readAccessToken();
  insist(token, '请先登录后再提交反馈');
  return submit(
    envelopeTo('feedbackApiUrl', {
      token,
      content: toText(content),
      type: FEEDBACK_KINDS[type].sentAs,
      timestamp,
    }),
    '[FeedbackSubmit] business failed',
    '反馈提交失败，请稍后重试',
  );
}

/**
 * Maps the app's names for issues to the ones that are sent. `Issue` is derived from the keys, so
 * a new entry here is accepted in `selected` at once.
 */
const ISSUE_TYPES = {
  pronunciation: 'audio_problem',
  spelling: 'spelling_error',
  meaning: 'translation_inaccurate',
};

export type Issue = keyof typeof ISSUE_TYPES;

export type ContentError = {
  wid?: string | number | null;
  bookId?: string;
  unitTitle?: string;
  english?: string;
  translation?: string;
  selected?: readonly Issue[];
  comment?: string;
  timestamp?: number;
};

export async function submitContentErrorApi(report: ContentError): Promise<Submission> {
  const { wid, bookId, unitTitle, english, translation, selected = [], comment, timestamp = Date.now() } = report;
  const token = await readAccessToken();
  insist(token, '请先登录后再提交纠错');
  // `??` replaces only null and undefined, so a `wid` of 0 gives '0' and the type 'word', while a
  // missing one gives '' and the type 'sentence'.
  const wordId = String(wid ?? '');
  return submit(
    envelopeTo('contentErrorApiUrl', {
      token,
      type: wordId ? 'word' : 'sentence',
      bookId: toText(bookId),
      wsId: wordId,
      unit: toText(unitTitle),
      sourceContent: toText(english),
      translatedContent: toText(translation),
      issueTypes: selected.map((issue) => ISSUE_TYPES[issue]),
      issueDetails: toText(comment),
      timestamp,
    }),
    '[ContentErrorSubmit] business failed',
    '内容纠错提交失败，请稍后重试',
  );
}

export type UploadedPicture = { slotKey: 'cover' | 'back' | 'wordlist'; location: string };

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
 * The token is a parameter because the caller may have slow work to do before this call, during
 * which the stored token can change.
 */
export async function submitDictionaryExpansionApi(form: BookRequest, token: string): Promise<Submission> {
  const { resourceName, resourceType, netdiskUrl, isbnCode, extraNeeds, timestamp = Date.now() } = form;
  insist(toText(resourceName), '请先填写资源名称');
  insist(token, '请先登录后再提交扩充计划');

  const isOnline = resourceType === 'hasResource';
  const cloudLink = isOnline ? toText(netdiskUrl) : undefined;
  // For an online resource the pictures are undefined, and `JSON.stringify` leaves such properties
  // out. Otherwise an empty slot is sent as ''.
  const picture = (slot: UploadedPicture['slotKey']) =>
    isOnline ? undefined : (form.uploadedImageResults?.find(({ slotKey }) => slotKey === slot)?.location ?? '');
  const [coverImage, backCover] = [picture('cover'), picture('back')];
  // The word list's picture isn't checked, so it may be missing: `chapterCover` is then ''.
  if (isOnline) insist(cloudLink, '请先填写网盘链接');
  else insist(coverImage && backCover, '请先上传封面和封底');

  return submit(
    envelopeTo('dictionaryExpansionApiUrl', {
      token,
      resourceStatus: isOnline ? 'Available' : 'Unavailable',
      bookName: toText(resourceName),
      cloudLink,
      isbn: isOnline ? undefined : toText(isbnCode),
      coverImage,
      backCover,
      chapterCover: picture('wordlist'),
      additional: toText(extraNeeds),
      timestamp,
    }),
    '[DictionarySubmit] business failed',
    '扩充计划提交失败，请稍后重试',
  );
}
