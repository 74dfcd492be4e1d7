/*
 * Decrypts encrypted request bodies and builds the table of endpoints for signing in, passwords,
 * devices, messages and invitations. An entry pairs the readers of its fields with a handler, and
 * wraps both in anybody or learner; the handlers behind learner work on the caller's own phone
 * number. Both logins and the password reset run their proof inside countIfWrong, so a throw
 * anywhere in it leaves the attempt counted. Handlers refuse by throwing a Refusal, and what lasts
 * between requests is in the store.
 */
import { createDecipheriv } from 'node:crypto';
import type { Envelopes } from '../src/app/values/contract.ts';
import { withoutPhone } from '../src/data/learner/madeUpId.ts';
import {
  checkPassword,
  cloudUser,
  deletedIdsOf,
  type Device,
  devicesOf,
  findOrCreateLearner,
  learnerOf,
  type Learner,
  setPassword,
  signIn,
  signOut,
} from './accounts.ts';
import { settings } from './config.ts';
import { type Actions, anybody, type Caller, learner, text, texts } from './entrance.ts';
import { type Claimant, count } from './limits.ts';
import { Refusal } from './refusal.ts';
import { proveSignIn, requireDeviceLogoutProof, type SendCode } from './smsCodes.ts';
import type { Store } from './store.ts';
import { isFields, parseJson, type Fields } from './values.ts';

/** An envelope is an encrypted request, such as a sign-in. */
export function openEnvelope(body: unknown): Fields {
  try {
    const decipher = createDecipheriv('aes-256-cbc', settings.envelopeAesKey, settings.envelopeAesIv);
    // The decipher holds back the last block until final has checked its padding, so the text is
    // complete only with both parts, in this order. A wrong key usually shows up as a throw from
    // final.
    const payload = parseJson(decipher.update(String(body), 'base64', 'utf8') + decipher.final('utf8'));
    // JSON that isn't an object, such as a bare number, falls through to the same refusal as a
    // failed decryption.
    if (isFields(payload)) return payload;
  } catch {
    // Wrong key or invalid Base64: refused below.
  }
  throw new Refusal('请求内容无法识别，请更新应用后重试', 400);
}

/** Not trimmed, because a password can begin or end with a space. */
const password = (given: unknown) => (typeof given === 'string' ? given.slice(0, 200) : '');
/**
 * NFKC has to come first: it turns full-width digits into ASCII ones, which the pattern would
 * otherwise remove. So "１３８-00" becomes "13800".
 */
const phoneDigits = (given: unknown) => text()(given).normalize('NFKC').replace(/\D/g, '');

/** An id of the older form has the phone number in it. */
const deviceId = (given: unknown) => withoutPhone(text()(given));

/**
 * Spread into the fields of both logins, whose handlers gather the same keys again with a rest
 * pattern. A field added here thus reaches signIn without a change to the handlers.
 */
const device = {
  deviceId,
  deviceType: text(),
  deviceName: text(),
  deviceModel: text(),
  platform: text(),
  clientType: text(),
  clientName: text(),
  appVersion: text(),
};
/**
 * Both entries go through the same reader, so two equal passwords are still equal after the cut to
 * 200 characters.
 */
const newPassword = { code: text(), password, confirmPassword: password };

const TOO_LONG = '内容太长，请分几次提交';
/** The app allows less: `LONGEST_MESSAGE` in `src/app/values/writtenText.ts`. */
const typedText = text(5000, TOO_LONG);
const address = text(1000);

export function envelopeEndpoints(store: Store, sendCode: SendCode): Actions<Envelopes> {
  // Shared by both logins, and to be called only after the proof has succeeded, since signIn
  // creates the token here without checking anything first. The proof argument records which way
  // was used.
  const signedIn = (learner: Learner, proof: 'code' | 'password', device: Device, origin: string) => ({
    data: {
      token: signIn(store, learner.phone, proof, device),
      user: { ...cloudUser(learner, origin), deletedIds: deletedIdsOf(store, learner.phone) },
    },
  });
  /** Counts a failed attempt to sign in or to reset a password. */
  async function countIfWrong<Reply>(claimant: Claimant, prove: () => Reply | Promise<Reply>): Promise<Reply> {
    // Counted before the proof runs, so attempts that arrive while another one is still being
    // checked are counted too.
    const wasRight = count(store, 'failedSignIn', claimant);
    // The await matters even though prove may return a plain reply: without it, a rejected promise
    // would not stop the next line from running.
    const reply = await prove();
    // Reached only if prove did not throw. Any refusal inside it, even for an unknown account,
    // skips this call.
    wasRight();
    return reply;
  }
  // Takes the kind first and returns the handler, so three endpoints share one body. They also
  // share one count, because the kind isn't passed to it.
  const keepMessage =
    (kind: 'feedback' | 'contentError' | 'bookRequest') =>
    (message: object, { caller }: { caller: Caller }): void => {
      count(store, 'feedback', caller);
      // The fields are stored together as JSON text, so a new field in an endpoint needs no new
      // column. The phone comes from the caller, not from the message.
      store.sql.run`INSERT INTO messages (phone, kind, content, sentAt)
        VALUES (${caller.phone}, ${kind}, ${JSON.stringify(message)}, ${Date.now()})`;
    };

  return {
    smsCodeApiUrl: anybody(
      { phoneNumber: phoneDigits, deviceId },
      async ({ phoneNumber: phone, deviceId }, { network }) => {
        await sendCode({ phone, device: deviceId, network }, 'sms');
      },
    ),
    loginWithCodeApiUrl: anybody(
      { phoneNumber: phoneDigits, code: text(), ...device },
      ({ phoneNumber: phone, code, ...device }, { network, origin }) => {
        const claimant = { phone, device: device.deviceId, network };
        return countIfWrong(claimant, () => {
          // Must stay before findOrCreateLearner: its throw is what keeps an unproven phone number
          // from getting an account.
          proveSignIn(store, claimant, code);
          return signedIn(findOrCreateLearner(store, phone), 'code', device, origin);
        });
      },
    ),
    loginWithPasswordApiUrl: anybody(
      { username: phoneDigits, password, ...device },
      ({ username: phone, password, ...device }, { network, origin }) => {
        const claimant = { phone, device: device.deviceId, network };
        return countIfWrong(claimant, async () => {
          const learner = learnerOf(store, phone);
          if (!learner) throw new Refusal('账号不存在，请用验证码登录');
          if (!learner.password) throw new Refusal('用户没有设置密码');
          // Awaited before signedIn, so a rejected check ends the attempt before a token exists.
          await checkPassword(store, claimant, password);
          return signedIn(learner, 'password', device, origin);
        });
      },
    ),
    setPasswordApiUrl: learner(
      { username: phoneDigits, ...newPassword },
      async ({ username, ...change }, { caller }) => {
        // The username is typed by the user, so it is compared in its digits-only form with the
        // phone number of the caller.
        if (username !== caller.phone) throw new Refusal('只能修改当前账号的密码', 403);
        await setPassword(store, caller, change, caller.id);
      },
    ),
    forgotPasswordApiUrl: anybody(
      { phoneNumber: phoneDigits, deviceId, ...newPassword },
      ({ phoneNumber: phone, deviceId, ...change }, { network }) => {
        const claimant = { phone, device: deviceId, network };
        return countIfWrong(claimant, async () => {
          if (!learnerOf(store, phone)) throw new Refusal('账号不存在，请用验证码登录');
          // The code typed by the user travels inside change; this handler doesn't look at it
          // itself.
          await setPassword(store, claimant, change);
        });
      },
    ),
    getUserByEventApiUrl: learner({}, (_, { caller, origin }) => ({
      data: cloudUser(learnerOf(store, caller.phone)!, origin),
    })),
    logoutApiUrl: anybody({}, (_, { signedIn }) => {
      try {
        // Here signedIn is the function from the request's context, which hides the helper of that
        // name above. It is called inside the try, so a Refusal that it throws is ignored as well.
        signOut(store, signedIn());
      } catch (error) {
        // Ignores a `Refusal`, which only means that the device is signed out already.
        if (!(error instanceof Refusal)) throw error;
      }
    }),
    feedbackApiUrl: learner({ type: text(), content: typedText }, keepMessage('feedback')),
    contentErrorApiUrl: learner(
      {
        type: text(),
        bookId: text(),
        wsId: text(),
        unit: text(),
        sourceContent: typedText,
        translatedContent: typedText,
        issueTypes: texts(20),
        issueDetails: typedText,
      },
      keepMessage('contentError'),
    ),
    dictionaryExpansionApiUrl: learner(
      {
        resourceStatus: text(),
        bookName: typedText,
        cloudLink: typedText,
        isbn: text(),
        coverImage: address,
        backCover: address,
        chapterCover: address,
        additional: typedText,
      },
      keepMessage('bookRequest'),
    ),
    '/app/api/auth/device-list': learner({}, (_, { caller }) => ({ data: devicesOf(store, caller) })),
    '/app/api/auth/device-logout': learner({ _id: text() }, ({ _id: id }, { caller }) => {
      // Has to run before signOut, because it stops the logout by throwing.
      requireDeviceLogoutProof(store, caller);
      // The id comes from the request, but the phone from the caller, so the pair names a device
      // of the caller's own account.
      signOut(store, { id, phone: caller.phone });
    }),
    '/app/api/invite/my-code': learner({}, (_, { caller }) => ({
      data: { inviteCode: learnerOf(store, caller.phone)!.inviteCode },
    })),
    '/app/api/invite/verify': anybody({ inviteCode: text() }, ({ inviteCode }) => {
      // The typed code is compared in upper case, so "ab12" finds "AB12". Success sends no data.
      if (!store.sql.get`SELECT 1 FROM learners WHERE inviteCode = ${inviteCode.toUpperCase()}`)
        throw new Refusal('邀请码不存在');
    }),
  };
}
