/*
 * Builds the table of functions a client can call, grouped by name, where each entry pairs the
 * fields it accepts with a handler. Entries made with `learner` hand the handler a caller, while
 * `anybody` entries work without one or ask for it through `signedIn`. Most handlers pass straight
 * on to a domain module. The sync entries instead go through the shared `download` and `save`
 * helpers, which take turns in one queue keyed by the learner's phone, so a download never runs in
 * the middle of that learner's upload.
 */
import type { CloudFunctions, DownloadRequest, UploadRequest } from '../src/app/values/contract.ts';
import { cloudUser, deleteAccount, learnerOf } from './accounts.ts';
import * as assistant from './assistant.ts';
import {
  answerDownload,
  type CollectionName,
  learningTimeFile,
  mendCopy,
  mergeUpload,
  type SyncFields,
} from './collections.ts';
import {
  type Action,
  type Actions,
  anybody,
  anything,
  type Caller,
  json,
  learner,
  list,
  number,
  text,
} from './entrance.ts';
import { fileAddress, uploadAddress } from './files.ts';
import type { Joiner } from './joining/joiner.ts';
import { leaderboard } from './leaderboard.ts';
import type { MendedTexts } from './mendedBooks.ts';
import { countPacks, openPack, setBaseCounts } from './packs.ts';
import { updateProfile } from './profile.ts';
import { openQueues } from './queues.ts';
import { notAllowed, Refusal } from './refusal.ts';
import type { Scoring } from './scoring/scoring.ts';
import { CODE_RESEND_WAIT_MS, proveDeviceLogout, type CodePurpose, type SendCode } from './smsCodes.ts';
import type { Store } from './store.ts';
import { isFields } from './values.ts';

export type FunctionName = keyof CloudFunctions;

export interface Surroundings {
  sendCode: SendCode;
  scoring: Scoring;
  /**
   * Asked once per upload for a runner by phone; merging and mending then share that runner.
   */
  joiner: Joiner;
  hasBook(id: string): boolean;
  mended: MendedTexts;
  /**
   * Not enough by itself to open `setPackBaseCounts`: the call must be local too.
   */
  isDevelopment: boolean;
}

/**
 * Fields marked `anything` pass in whatever shape the client sent, so the code that receives them
 * has to check the shape before using it.
 */
const downloadFields = { timestamp: number, baseVersions: anything, confirmedVersion: anything };
const uploadFields = { timestamp: number, baseVersions: anything, isFirstSync: anything };

/** Only against huge texts: `profile.ts` checks what learners may write. */
const profileText = text(1000);

const pack = { libraryType: text(), packId: text() };
/**
 * Caps both the packs counted and the base counts set in one request.
 */
const MOST_PACKS_PER_REQUEST = 1000;

/**
 * Call this once per store: the queues are created inside, so a second table would have its own
 * and no longer take turns with the first.
 */
export function cloudFunctions(
  store: Store,
  { sendCode, scoring, joiner, hasBook, mended, isDevelopment }: Surroundings,
): { [Name in FunctionName]: Actions<CloudFunctions[Name]> } {
  // One action serves two function names in the table. The token is all the handler gets to find
  // the answer, since no learner is signed in here.
  const followedAnswer: Action<CloudFunctions['assistant']['getAssistantState']> = anybody(
    { assistantToken: text() },
    ({ assistantToken }) => ({ data: assistant.followedAnswer(store, assistantToken) }),
  );
  /** One sync per learner at a time, because each can take 50 MB of memory. */
  const inTurn = openQueues();
  const download = (name: CollectionName): Action<DownloadRequest> =>
    learner(downloadFields, async (given, { caller, origin, refuseTooManyLargeReplies, afterReply }) => {
      // Comes before queueing, so a refused request neither waits for a turn nor builds a reply.
      refuseTooManyLargeReplies();
      const { reply, remember } = await inTurn(caller.phone, async () =>
        answerDownload(store, caller, name, given, origin),
      );
      // Handed over instead of being run here, and only once the answer exists: if
      // `answerDownload` throws, nothing is remembered.
      afterReply(remember);
      return reply;
    });
  /** Lists come as an uploaded file, the others within the request (`inline`). */
  const save = async (name: CollectionName, caller: Caller, versions: SyncFields, inline?: unknown) => {
    const run = joiner.runnerFor(caller.phone);
    // Merging and mending share one turn, so no other sync of this learner can slip in between and
    // see the merged but unmended copy.
    await inTurn(caller.phone, async () => {
      // A failure here rejects the whole upload and skips the mending, whereas a failed mending
      // still lets the upload succeed.
      await mergeUpload(store, caller, name, versions, inline, run);
      // If this fails, the next upload tries again.
      await mendCopy(store, caller.phone, name, mended, run).catch(() => {});
    });
    return { data: {} };
  };
  // Passes no `inline`, which tells `mergeUpload` that the content is in an uploaded file.
  // Settings and learning time call `save` themselves because theirs comes in the request.
  const upload = (name: CollectionName): Action<UploadRequest> =>
    learner(uploadFields, (versions, { caller }) => save(name, caller, versions));
  const sendNewCode = async (caller: Caller, purpose: CodePurpose) => {
    await sendCode(caller, purpose);
    // The constant is in milliseconds and the reply in seconds, so 60000 would be sent as 60. It
    // is reached only if sending the code did not fail.
    return { retryAfter: CODE_RESEND_WAIT_MS / 1000 };
  };

  // The return type covers every `FunctionName`, so a group missing here fails to compile.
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
      cosUploadFile: learner({ key: text(400, '名称太长'), contentType: text() }, ({ key, contentType }, call) => ({
        data: uploadAddress(store, call.caller, key, contentType || 'application/json', call.origin),
        acceptEncoding: 'gzip',
      })),
      getMasteredElements: download('masteredWord'),
      syncMasteredElements: upload('masteredWord'),
      getAllCourseProgress: download('courseProgress'),
      syncAllCourseProgress: upload('courseProgress'),
      getAllLearningTime: learner({}, (_, { caller, origin }) => ({
        data: fileAddress(learningTimeFile(store, caller.phone).secret, origin),
      })),
      syncLearningTimeHistory: learner(
        { timestamp: number, history: anything, aiTalkHistory: anything, learningTimeSpans: anything },
        ({ timestamp, history, aiTalkHistory, learningTimeSpans }, { caller }) => {
          // The request's names differ from the stored ones: `history` becomes
          // `learningTimeHistory` and `aiTalkHistory` becomes `aiTalkTimeHistory`.
          const times = { learningTimeHistory: history, aiTalkTimeHistory: aiTalkHistory, learningTimeSpans };
          // `history` decides for all three: if it is not a set of fields, `inline` is undefined
          // even when the other two were sent. Only the timestamp goes along as version
          // information.
          return save('learningTime', caller, { timestamp }, isFields(history) ? times : undefined);
        },
      ),
      getUserSettings: download('settings'),
      syncUserSettings: learner(
        { timestamp: number, baseVersions: anything, settings: anything },
        ({ settings, ...versions }, { caller }) => save('settings', caller, versions, settings ?? {}),
      ),
      getUserInfo: learner({}, (_, { caller, origin }) => ({
        data: cloudUser(learnerOf(store, caller.phone)!, origin),
      })),
      setUserIdentity: learner({ identity: text() }, ({ identity }, { caller }) => {
        // The phone comes from the caller and not from the request, so learners can change only
        // their own row.
        store.sql.run`UPDATE learners SET identity = ${identity} WHERE phone = ${caller.phone}`;
      }),
      updateUserProfile: learner(
        { nickname: profileText, signature: profileText, avatarTempKey: text(400) },
        (profile, { caller, origin }) => updateProfile(store, caller, profile, origin),
      ),
      getLeaderboard: learner({ periodType: text(), date: text(), limit: number }, (asked, { caller, origin }) => ({
        data: leaderboard(store, caller, asked, origin),
      })),
      trackPackLearning: learner(pack, (opened, { caller }) => openPack(store, caller, opened, hasBook)),
      getPackLearnerCounts: anybody({ libraryType: text(), items: list(MOST_PACKS_PER_REQUEST, pack) }, (asked) =>
        countPacks(store, asked),
      ),
      setPackBaseCounts: learner(
        { items: list(MOST_PACKS_PER_REQUEST, { ...pack, learnerCount: number }) },
        ({ items }, { isLocal }) => {
          // Both conditions must hold: a development server still refuses a call that is not
          // local. The check stands before the write, so a refused call changes no counts.
          if (!isDevelopment || !isLocal) throw notAllowed();
          setBaseCounts(store, items);
        },
      ),
      createSoeSession: learner({ refText: text(500, '句子太长，请分段朗读') }, ({ refText }, { caller, origin }) => ({
        data: { websocketUrl: scoring.addressFor(refText, caller.phone, origin), tellsScoreSoFar: true },
      })),
    },
    auth: {
      deleteAccount: anybody({ stage: text(), phone: text(), code: text() }, ({ stage, phone, code }, { signedIn }) => {
        // Asking for a code needs a signed-in learner and ignores `phone` and `code`. Any other
        // stage, even an empty one, goes on to the deletion below.
        if (stage === 'sendCode') return sendNewCode(signedIn(), 'deleteAccount');
        // `signedIn` is passed uncalled, so `deleteAccount` decides whether a sign-in is needed.
        // Calling it here would turn away people who are not signed in.
        deleteAccount(store, signedIn, phone, code);
        return {};
      }),
      sendCode: learner({}, (_, { caller }) => sendNewCode(caller, 'deviceLogout')),
      /** Only checks the code: a second request then signs the other device out. */
      deviceLogout: learner({ code: text() }, ({ code }, { caller }) => proveDeviceLogout(store, caller, code)),
      updateUser: learner({ nickname: profileText }, (given, { caller, origin }) => {
        // This request carries only a nickname, so the stored signature is read and sent along to
        // `updateProfile` unchanged.
        const { signature } = learnerOf(store, caller.phone)!;
        const { user, nickname } = updateProfile(store, caller, { ...given, signature }, origin).data;
        // `updateUserProfile` returns the nickname's status within its reply, but this function's
        // reply has only the user, so a rejection has to be thrown to reach the client.
        if (nickname.status === 'rejected') throw new Refusal(nickname.reason);
        return { user };
      }),
    },
    assistant: {
      createSession: learner({ courseTitle: text() }, ({ courseTitle }, { caller }) => ({
        data: assistant.openSession(store, caller, courseTitle),
      })),
      publishAnswerPayload: learner(
        { sessionId: text(), answer: json(20_000, '答案太长，无法显示') },
        ({ sessionId, answer }, { caller }) => assistant.publishAnswer(store, caller, sessionId, answer),
      ),
      closeSession: learner({ sessionId: text() }, ({ sessionId }, { caller }) =>
        assistant.closeSession(store, caller, sessionId),
      ),
      getUserBindingStatus: learner({}, (_, { caller }) => ({
        data: { hasActiveBinding: assistant.hasDevice(store, caller) },
      })),
      unbindUserAssistant: learner({}, (_, { caller }) => assistant.dropDevice(store, caller)),
      bindSessionByCode: anybody({ shortCode: text() }, ({ shortCode }, { network }) => ({
        data: assistant.bindDevice(store, shortCode, network),
      })),
      getAssistantState: followedAnswer,
      getAssistantStateByUser: followedAnswer,
      unbindAssistantDevice: anybody({ assistantToken: text() }, ({ assistantToken }) =>
        assistant.leaveDevice(store, assistantToken),
      ),
    },
  };
}
