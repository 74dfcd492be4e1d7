import { readAccessToken } from '@/app/requests/accessToken';
import { callInviteMyCodeApi } from '@/data/user/sessionApi';
import { messageOf } from '@/app/requests/errorWording';
import type { Invitation, Received } from '@/app/values/contract';
import { asRecord, firstNonEmpty, isRecord, toText } from '@/app/values/values';

// A learner's invitation code is requested once, then cached.

const NOBODY = { key: '', code: '', request: null as Promise<string> | null };
let known = { ...NOBODY };

async function askForCode(): Promise<string> {
  try {
    const token = await readAccessToken();
    if (!token) return '';
    const reply = asRecord(await callInviteMyCodeApi(token));
    const { inviteCode } = (isRecord(reply.data) ? reply.data : reply) as Received<Invitation>;
    return toText(inviteCode).toUpperCase();
  } catch (error) {
    console.error('[InviteService] 获取邀请码失败:', messageOf(error));
    return '';
  }
}

/** Never rejects: resolves to "" without a code or after a failure. */
export function fetchMyInviteCode(user: unknown): Promise<string> {
  const { _id, id, userId } = asRecord(user);
  const key = firstNonEmpty(_id, id, userId);
  if (key !== known.key) known = { ...NOBODY, key };
  if (key && known.code) return Promise.resolve(known.code);
  if (known.request) return known.request;
  const asked = known; // the reply belongs to this learner, even if another one signs in meanwhile
  const request = askForCode().then((code) => {
    asked.code = code;
    asked.request = null;
    return code;
  });
  asked.request = request;
  return request;
}
