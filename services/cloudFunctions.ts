import { cloudUser, deleteAccount, learnerOf, type SignIn } from './accounts.ts';
import * as assistant from './assistant.ts';
import { learningTimeFile, mendCopy, sendDown, takeUp, type CollectionName } from './collections.ts';
import { uploadAddress } from './files.ts';
import type { Joiner } from './joining/joiner.ts';
import { leaderboard } from './leaderboard.ts';
import type { MendedTexts } from './mendedBooks.ts';
import { countPacks, openPack, setBaseCounts } from './packs.ts';
import { updateProfile } from './profile.ts';
import { notAllowed, Refusal } from './refusal.ts';
import type { Scoring } from './scoring/scoring.ts';
import { CODE_RESEND_WAIT_MS, proveDeviceLogout, type CodePurpose, type SendCode } from './smsCodes.ts';
import type { Store } from './store.ts';
import { isFields, textOf, type Fields } from './values.ts';

interface Call {
  payload: Fields;
  /** Who calls, by the token. Throws unless the `userId` and `phone` of the payload are the caller's own. */
  signedIn(): SignIn;
  origin: string;
  /** Whom the network tells apart: see `senderOf`. */
  sender: string;
  isFromHere: boolean;
  /** Runs once the whole reply has gone out, and never when the connection broke before. */
  afterReply(work: () => void): void;
}

/** What an action gives back are the fields of its reply. */
type Action = (call: Call) => Fields | void | Promise<Fields>;

export type FunctionName = 'mistake' | 'review' | 'favorite' | 'userData' | 'auth' | 'assistant';

export type CloudFunctions = Record<FunctionName, Record<string, Action>>;

export interface Surroundings {
  sendCode: SendCode;
  scoring: Scoring;
  joiner: Joiner;
  hasBook(id: string): boolean;
  mended: MendedTexts;
  isDevelopment: boolean;
}

export function cloudFunctions(
  store: Store,
  { sendCode, scoring, joiner, hasBook, mended, isDevelopment }: Surroundings,
): CloudFunctions {
  const download =
    (name: CollectionName): Action =>
    async ({ signedIn, payload, afterReply }) => {
      const caller = signedIn();
      const { reply, taken } = await sendDown(store, caller, name, payload, joiner.workFor(caller.phone));
      afterReply(taken);
      return reply;
    };
  const upload =
    (name: CollectionName, inline: (payload: Fields) => unknown = () => undefined): Action =>
    async ({ signedIn, payload }) => {
      const caller = signedIn();
      const work = joiner.workFor(caller.phone);
      await takeUp(store, caller, name, payload, inline(payload), work);
      // The learner's work is saved. What isn't mended now is after the next upload.
      await mendCopy(store, caller.phone, name, mended, work).catch(() => {});
      return { data: {} };
    };
  const sendNewCode = ({ phone, device }: SignIn, purpose: CodePurpose, message: string): Fields => {
    sendCode(phone, purpose, device);
    return { message, retryAfter: CODE_RESEND_WAIT_MS / 1000 };
  };

  return {
    mistake: {
      getMistakes: download('mistakeBook'),
      syncMistakes: upload('mistakeBook'),
    },
    review: {
      getReviews: download('reviewBook'),
      syncReviews: upload('reviewBook'),
    },
    favorite: {
      getAllFavoriteBooks: download('favoriteBook'),
      syncAllFavoriteBooks: upload('favoriteBook'),
    },
    userData: {
      cosUploadFile: ({ signedIn, payload, origin }) => ({
        data: uploadAddress(
          store,
          signedIn(),
          textOf(payload.key),
          textOf(payload.contentType) || 'application/json',
          origin,
        ),
      }),
      getMasteredElements: download('masteredWord'),
      syncMasteredElements: upload('masteredWord', ({ elements }) => elements),
      getAllCourseProgress: download('courseProgress'),
      syncAllCourseProgress: upload('courseProgress'),
      getAllLearningTime: ({ signedIn, origin }) => ({
        data: `${origin}/files/${learningTimeFile(store, signedIn().phone).secret}`,
      }),
      syncLearningTimeHistory: upload('learningTime', ({ history, aiTalkHistory, spans }) =>
        isFields(history)
          ? { learningTimeHistory: history, aiTalkTimeHistory: aiTalkHistory, learningTimeSpans: spans }
          : undefined,
      ),
      getUserSettings: download('settings'),
      syncUserSettings: upload('settings', ({ settings }) => settings ?? {}),
      getUserInfo: ({ signedIn, origin }) => ({ data: cloudUser(learnerOf(store, signedIn().phone)!, origin) }),
      setUserIdentity({ signedIn, payload }) {
        store.sql
          .run`UPDATE learners SET identity = ${textOf(payload.identity).slice(0, 200)} WHERE phone = ${signedIn().phone}`;
      },
      updateUserProfile: ({ signedIn, payload, origin }) => updateProfile(store, signedIn(), payload, origin),
      getLeaderboard: ({ signedIn, payload, origin }) => ({ data: leaderboard(store, signedIn(), payload, origin) }),
      trackPackLearning: ({ signedIn, payload }) => openPack(store, signedIn(), payload, hasBook),
      getPackLearnerCounts: ({ payload }) => countPacks(store, payload),
      setPackBaseCounts({ signedIn, payload, isFromHere }) {
        signedIn();
        if (!isDevelopment || !isFromHere) throw notAllowed();
        setBaseCounts(store, payload);
      },
      createSoeSession({ signedIn, payload, origin }) {
        const { phone } = signedIn();
        return { data: { websocketUrl: scoring.addressFor(textOf(payload.refText), phone, origin) } };
      },
    },
    auth: {
      deleteAccount({ signedIn, payload }) {
        if (payload.stage === 'sendCode') return sendNewCode(signedIn(), 'deleteAccount', '注销验证码已发送');
        deleteAccount(store, signedIn, textOf(payload.phone), textOf(payload.code));
        return { message: '账号已注销' };
      },
      sendCode: ({ signedIn }) => sendNewCode(signedIn(), 'deviceLogout', '设备退出验证码已发送'),
      /** Only checks the code: after that the app signs the device out with a request of its own. */
      deviceLogout: ({ signedIn, payload }) => proveDeviceLogout(store, signedIn(), textOf(payload.code)),
      updateUser({ signedIn, payload, origin }) {
        const caller = signedIn();
        const { signature } = learnerOf(store, caller.phone)!;
        const { user, nickname } = updateProfile(store, caller, { nickname: payload.nickname, signature }, origin).data;
        if (nickname.status === 'rejected') throw new Refusal(nickname.reason);
        return { user };
      },
    },
    assistant: {
      createSession: ({ signedIn, payload }) => ({ data: assistant.openSession(store, signedIn(), payload) }),
      publishAnswerPayload: ({ signedIn, payload }) => assistant.publishAnswer(store, signedIn(), payload),
      closeSession: ({ signedIn, payload }) => assistant.closeSession(store, signedIn(), payload),
      getUserBindingStatus: ({ signedIn }) => ({ data: { hasActiveBinding: assistant.hasDevice(store, signedIn()) } }),
      unbindUserAssistant: ({ signedIn }) => assistant.dropDevice(store, signedIn()),
      // The second device is signed in nowhere: its binding is all it has.
      bindSessionByCode: ({ payload, sender }) => ({ data: assistant.bindDevice(store, payload, sender) }),
      getAssistantState: ({ payload }) => ({ data: assistant.followedAnswer(store, payload) }),
      getAssistantStateByUser: ({ payload }) => ({ data: assistant.followedAnswer(store, payload) }),
      unbindAssistantDevice: ({ payload }) => assistant.leaveDevice(store, payload),
    },
  };
}
