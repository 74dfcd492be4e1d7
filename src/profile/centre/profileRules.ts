/*
 * Decides whether an edited profile may be saved and what becomes of it after moderation.
 * `checkProfile` runs on the edited texts before sending, and `readModeration` then sorts the
 * reply into an error for each field, the values to keep and one text with all refusals. The
 * functions here hold no state and leave their arguments unchanged.
 */
import type { JudgedProfile, Received } from '@/app/values/contract';
import { firstNonEmpty, isRecord, toText } from '@/app/values/values';
import { getProfileTextLength, lengthOf, lengthProblem } from '@/app/values/writtenText';
import type { User } from '@/data/learner/learner';

// Rules for names and signatures, which the services check for forbidden words.

export const formatProfileTextLength = (text: string | null | undefined): string =>
  String(Math.floor(getProfileTextLength(text)));

export function limitProfileTextByLength(text: string, limit: number): string {
  let kept = '';
  let length = 0;
  // `for…of` goes by code points, so an emoji such as 😀 is kept or dropped whole and never cut in
  // half.
  for (const character of text) {
    length += lengthOf(character);
    if (length > limit) break;
    kept += character;
  }
  return kept;
}

export type ProfileTexts = { nickname: string; signature: string };
export type FieldErrors = Record<'nickname' | 'signature' | 'avatar', string>;

export const NO_ERRORS: FieldErrors = { nickname: '', signature: '', avatar: '' };

export const currentTexts = (user: User | null): ProfileTexts => ({
  nickname: firstNonEmpty(user?.nickname, user?.username),
  signature: toText(user?.signature),
});

/** Spaces around a text don't count as a change. */
export function hasChanged(edited: ProfileTexts, user: User | null): boolean {
  const current = currentTexts(user);
  return edited.nickname.trim() !== current.nickname || edited.signature.trim() !== current.signature;
}

type Problem = { message: string; field?: keyof FieldErrors };

/** Why the profile can't be saved, or null. */
export function checkProfile(edited: ProfileTexts, hasNewAvatar: boolean, user: User | null): Problem | null {
  // The first problem found is the one returned: an empty name, then the lengths, name before
  // signature, and only then whether anything changed.
  if (!edited.nickname) return { field: 'nickname', message: '昵称不能为空' };
  for (const field of ['nickname', 'signature'] as const) {
    const problem = lengthProblem(field, edited[field]);
    if (problem) return { field, message: FIELDS[field].label + problem };
  }
  // Has no `field`, since it belongs to no single input. A new avatar is a change even when both
  // texts are the same.
  if (!hasNewAvatar && !hasChanged(edited, user)) return { message: '你还没有修改任何内容' };
  // The phone number is needed only when there is an avatar to upload.
  if (hasNewAvatar && !toText(user?.phone)) return { field: 'avatar', message: '当前账号缺少手机号，暂时无法上传头像' };
  return null;
}

const FIELDS = {
  nickname: { label: '昵称', refused: '昵称未通过审核' },
  signature: { label: '个性签名', refused: '个性签名未通过审核' },
  avatar: { label: '头像', refused: '头像未通过审核' },
} satisfies Record<keyof FieldErrors, object>;

/**
 * The order of the keys in FIELDS is also the order of the lines in `refusals`.
 */
const FIELD_NAMES = Object.keys(FIELDS) as (keyof FieldErrors)[];

/** `accepted` leaves out refused values, since a refused name must not appear anywhere. */
export function readModeration(reply: { data?: unknown }, sent: ProfileTexts) {
  // The verdicts may be wrapped in `data` or be the reply itself.
  const result = (isRecord(reply.data) ? reply.data : reply) as Received<JudgedProfile>;
  // A copy, because writing into the shared NO_ERRORS would carry one reply's errors into the
  // next.
  const errors = { ...NO_ERRORS };
  for (const field of FIELD_NAMES) {
    const { status, reason } = result[field] ?? {};
    // Any other status, or none, counts as accepted. A refusal without a reason gets the field's
    // own text.
    if (status === 'rejected' || status === 'failed') errors[field] = toText(reason) || FIELDS[field].refused;
  }
  const cloud = result.user ?? {};
  const accepted: Partial<User> = {};
  // An empty name from the cloud gives way to the one that was sent.
  if (!errors.nickname) accepted.nickname = firstNonEmpty(cloud.nickname, sent.nickname);
  // `??` falls back only when the cloud names no signature, so an emptied one stays empty.
  if (!errors.signature) accepted.signature = toText(cloud.signature ?? sent.signature);
  if (!errors.avatar && toText(cloud.avatar)) accepted.avatar = toText(cloud.avatar);
  if (toText(cloud.avatarAuditStatus)) accepted.avatarAuditStatus = toText(cloud.avatarAuditStatus);
  const refusals = FIELD_NAMES.flatMap((field) => (errors[field] ? [`${FIELDS[field].label}：${errors[field]}`] : []));
  return { errors, accepted, refusals: refusals.join('\n') };
}
