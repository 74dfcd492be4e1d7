import { createDecipheriv } from 'node:crypto';
import {
  checkNewPassword,
  checkPassword,
  cloudUser,
  deletedIdsOf,
  devicesOf,
  findOrCreateLearner,
  learnerOf,
  readToken,
  setPassword,
  signIn,
  signOut,
  type Learner,
} from './accounts.ts';
import { pathOf, settings } from './config.ts';
import { Refusal } from './refusal.ts';
import { proveSignIn, requireDeviceLogoutProof, type SendCode } from './smsCodes.ts';
import type { Store } from './store.ts';
import { askerOf, countSenderTry, countTry, type Claimant } from './tries.ts';
import { isFields, parseJson, textOf, type Fields } from './values.ts';

/** Sign-in, the signed-in devices and the learner's messages to us, each sent as one encrypted text. */

export function openEnvelope(body: unknown): Fields {
  try {
    const decipher = createDecipheriv('aes-256-cbc', settings.envelopeAesKey, settings.envelopeAesIv);
    const payload = parseJson(decipher.update(String(body), 'base64', 'utf8') + decipher.final('utf8'));
    if (isFields(payload)) return payload;
  } catch {
    // Wrong key or broken Base64: the same answer as for no JSON inside.
  }
  throw new Refusal('请求内容无法识别，请更新应用后重试', 400);
}

/** What an endpoint gives back are the fields of its reply. `sender` is whom the network tells apart (`senderOf`). */
export type Endpoint = (payload: Fields, origin: string, sender: string) => Fields | void | Promise<Fields | void>;

/** Each may be as long as a request: thousands would fill the disk for all. */
const MESSAGES_TO_US = { most: 50, withinMs: 86_400_000, refusal: '今天提交的次数过多，请 {wait}后重试' };

export function envelopeEndpoints(store: Store, sendCode: SendCode): Record<string, Endpoint> {
  const digits = (value: unknown) => textOf(value).normalize('NFKC').replace(/\D/g, '');
  /** Blanks belong to it. */
  const passwordOf = (value: unknown) => (typeof value === 'string' ? value : '');
  const callerOf = (payload: Fields) => readToken(store, textOf(payload.token));
  const signedIn = (learner: Learner, proof: 'code' | 'password', payload: Fields, origin: string): Fields => ({
    data: {
      token: signIn(store, learner.phone, proof, payload),
      user: { ...cloudUser(learner, origin), deletedIds: deletedIdsOf(store, learner.phone) },
    },
  });
  /** Who isn't signed in says in `field` whose account is theirs, and has to prove it. */
  const claim =
    (
      field: 'phoneNumber' | 'username',
      prove: (claimant: Claimant, payload: Fields, origin: string) => ReturnType<Endpoint>,
    ): Endpoint =>
    async (payload, origin, sender) => {
      const claimant = { phone: digits(payload[field]), device: textOf(payload.deviceId) };
      const wasRight = countSenderTry(store, sender, claimant);
      const reply = await prove(claimant, payload, origin);
      wasRight();
      return reply;
    };
  const newPassword = ({ code, password, confirmPassword }: Fields) => {
    const text = passwordOf(password);
    checkNewPassword(text, passwordOf(confirmPassword));
    return { code: textOf(code), password: text };
  };
  const message =
    (kind: string): Endpoint =>
    ({ token, timestamp: _, ...content }) => {
      const { phone } = callerOf({ token });
      countTry(store, `messages of ${phone}`, MESSAGES_TO_US);
      store.sql
        .run`INSERT INTO messages (phone, kind, content, sentAt) VALUES (${phone}, ${kind}, ${JSON.stringify(content)}, ${Date.now()})`;
      return { message: '提交成功，感谢你的反馈' };
    };

  return {
    [pathOf('smsCodeApiUrl')]({ phoneNumber, deviceId }, _origin, sender) {
      const claimant = { phone: digits(phoneNumber), device: textOf(deviceId) };
      sendCode(claimant.phone, 'sms', askerOf(store, sender, claimant));
      return { message: '验证码已发送' };
    },
    [pathOf('loginWithCodeApiUrl')]: claim('phoneNumber', (claimant, payload, origin) => {
      proveSignIn(store, claimant, textOf(payload.code));
      return signedIn(findOrCreateLearner(store, claimant.phone), 'code', payload, origin);
    }),
    [pathOf('loginWithPasswordApiUrl')]: claim('username', async (claimant, payload, origin) => {
      const learner = learnerOf(store, claimant.phone);
      if (!learner) throw new Refusal('账号不存在，请用验证码登录');
      if (!learner.password) throw new Refusal('用户没有设置密码');
      await checkPassword(store, claimant, passwordOf(payload.password));
      return signedIn(learner, 'password', payload, origin);
    }),
    async [pathOf('setPasswordApiUrl')](payload) {
      const caller = callerOf(payload);
      if (digits(payload.username) !== caller.phone) throw new Refusal('只能修改当前账号的密码', 403);
      await setPassword(store, caller, newPassword(payload), caller.id);
    },
    [pathOf('forgotPasswordApiUrl')]: claim('phoneNumber', async (claimant, payload) => {
      if (!learnerOf(store, claimant.phone)) throw new Refusal('账号不存在，请用验证码登录');
      await setPassword(store, claimant, newPassword(payload));
    }),
    [pathOf('getUserByEventApiUrl')]: (payload, origin) => ({
      data: cloudUser(learnerOf(store, callerOf(payload).phone)!, origin),
    }),
    [pathOf('logoutApiUrl')](payload) {
      try {
        signOut(store, callerOf(payload));
      } catch (error) {
        // Signed out already is what the caller wants.
        if (!(error instanceof Refusal)) throw error;
      }
    },
    [pathOf('feedbackApiUrl')]: message('feedback'),
    [pathOf('contentErrorApiUrl')]: message('contentError'),
    [pathOf('dictionaryExpansionApiUrl')]: message('bookRequest'),
    '/app/api/auth/device-list': (payload) => ({ data: devicesOf(store, callerOf(payload)) }),
    '/app/api/auth/device-logout'(payload) {
      const caller = callerOf(payload);
      requireDeviceLogoutProof(store, caller);
      signOut(store, { id: textOf(payload._id), phone: caller.phone });
    },
    '/app/api/invite/my-code': (payload) => ({
      data: { inviteCode: learnerOf(store, callerOf(payload).phone)!.inviteCode },
    }),
    '/app/api/invite/verify'({ inviteCode }) {
      if (!store.sql.get`SELECT 1 FROM learners WHERE inviteCode = ${textOf(inviteCode).toUpperCase()}`)
        throw new Refusal('邀请码不存在');
    },
  };
}
