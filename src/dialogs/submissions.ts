/*
 * Turns the dialogs' forms into submissions and their outcomes into messages for the learner. Each
 * exported function passes its running work to one wrapper, which logs a failure and rethrows it
 * in friendly wording. A book request takes more steps: the token is read, the pictures are
 * uploaded, and only then is the form sent with their locations.
 */
import type { PickedImage } from '@/app/images/imagePicker';
import { readAccessToken } from '@/app/requests/accessToken';
import { cosUploadFile } from '@/app/requests/cloudFunctions';
import { createUserFriendlyError, messageOf } from '@/app/requests/errorWording';
import { firstNonEmpty, type JsonRecord, toText } from '@/app/values/values';
import { slots } from './bookRequest/slots';
import type { FeedbackKind } from './feedbackKinds';
import {
  type ContentError,
  submitContentErrorApi,
  submitDictionaryExpansionApi,
  submitFeedbackApi,
  type UploadedPicture,
} from './submissionApi';

// Each exported function resolves to a message for the learner, or rejects with one.

/** Logs the error but not the form, which can contain the access code of a shared link. */
async function reported(work: Promise<unknown>, tag: string, otherwise: string): Promise<void> {
  // The work has already started when it is passed in, so this only waits for its outcome.
  try {
    await work;
  } catch (error) {
    console.error(tag, messageOf(error));
    throw createUserFriendlyError(error, otherwise);
  }
}

export type FeedbackFormResult = { type: FeedbackKind; content: string };

export async function submitFeedback(form: FeedbackFormResult): Promise<string> {
  await reported(submitFeedbackApi(form), '❌ 提交意见反馈失败:', '反馈提交失败，请稍后重试');
  return '反馈提交成功，感谢你的反馈！';
}

export async function submitContentError(report: ContentError): Promise<string> {
  await reported(submitContentErrorApi(report), '❌ 提交内容纠错失败:', '内容纠错提交失败，请稍后重试');
  return '感谢反馈，我们会尽快修正';
}

export type SlotKey = UploadedPicture['slotKey'];

export type AddBookFormResult = {
  resourceName: string;
  resourceType: 'hasResource' | 'needCollect';
  netdiskUrl: string;
  isbnCode: string;
  extraNeeds: string;
  uploadedFiles: Record<SlotKey, PickedImage | null>;
};

export async function submitBookRequest(form: AddBookFormResult, user: JsonRecord | null): Promise<string> {
  await reported(sendBookRequest(form, user), '❌ 提交扩充辞书失败:', '上传图片失败，请稍后重试');
  return '提交成功！';
}

async function sendBookRequest(form: AddBookFormResult, user: JsonRecord | null): Promise<void> {
  const token = await readAccessToken(); // read first: another learner may sign in while the pictures are uploaded
  const uploadedImageResults = await uploadPictures(form, user);
  // The pictures' locations join the form under their own name; the picked files in
  // `uploadedFiles` aren't read by the call.
  await submitDictionaryExpansionApi({ ...form, uploadedImageResults }, token);
}

function uploadPictures({ uploadedFiles, resourceName }: AddBookFormResult, user: JsonRecord | null) {
  // Slots without a picture are dropped, so a form without pictures uploads nothing and gives an
  // empty list.
  const pictures = slots.flatMap(({ key }) => {
    const picture = uploadedFiles[key];
    return picture?.uri ? [{ slotKey: key, picture }] : [];
  });
  // The user record may name these values in several ways, and the first that isn't empty counts.
  const userId = firstNonEmpty(user?.id, user?.userId, user?.uid);
  const phone = firstNonEmpty(user?.phone, user?.mobile, user?.mobile_no);
  // Only pictures need a known user, so a request with just a link passes with `user` null.
  if (pictures.length && !(userId && phone)) throw new Error('请先登录后再上传图片');

  // The uploads run side by side. If one fails, the whole promise rejects and the request isn't
  // sent, though other uploads may still finish.
  return Promise.all(
    pictures.map(async ({ slotKey, picture }): Promise<UploadedPicture> => {
      // The slot's key keeps two pictures apart even if they get the same timestamp. A name such
      // as "a/b" becomes "a_b", and an empty one "unknown".
      const key = `web/user/uploadsBook/${phone}_${resolveResourceNameForKey(resourceName)}_${slotKey}_${Date.now()}`;
      const { location } = await cosUploadFile({ userId, key, body: picture, contentType: picture.type });
      return { slotKey, location };
    }),
  );
}

/** Removes characters such as "/" or "?", which have a meaning in a file's address. */
const resolveResourceNameForKey = (name: string): string => toText(name).replace(/[^\p{L}\p{N}_-]/gu, '_') || 'unknown';
