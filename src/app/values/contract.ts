// What the app asks of its services, and what they answer. Both sides are made from these types, so that a field renamed on one
// side alone doesn't compile. Whoever builds other services finds here what each request holds.
//
// A request is written as a function: what is asked, and what comes back. The app may send more than stands here, for services
// that read more, and leaves out what is `undefined`. Anybody can send anything, so services have to check each value. Who may
// ask at all is told by the tables of the local services: `anybody`, or only a signed-in `learner`. Learners show it by the
// `token` that signing in gave them: in the header `Authorization: Bearer <token>`, or inside an envelope.

/**
 * Cloud functions get JSON, with the request's name as `action`. Each has its address in the configuration, such as
 * `mistakeCloudFunctionUrl`. Their replies also have `success`; where it is false, `message` tells the learner why.
 */
export type CloudFunctions = {
  mistake: { getMistakes: DownloadRequest; syncMistakes: UploadRequest };
  review: { getReviews: DownloadRequest; syncReviews: UploadRequest };
  favorite: { getAllFavoriteBooks: DownloadRequest; syncAllFavoriteBooks: UploadRequest };
  userData: {
    /** Answers with an address, to which the app then sends the file by PUT: packed, if `acceptEncoding` is "gzip". */
    cosUploadFile(asked: { key: string; contentType: string }): { data: string; acceptEncoding: string };
    getMasteredElements: DownloadRequest;
    /** Services that answer `cosUploadFile` without `acceptEncoding` get the list once more, as `elements`. */
    syncMasteredElements: UploadRequest;
    getAllCourseProgress: DownloadRequest;
    syncAllCourseProgress: UploadRequest;
    getUserSettings: DownloadRequest;
    syncUserSettings(asked: { timestamp: number; baseVersions: unknown; settings: unknown }): Uploaded;
    /** Answers with the address of a file. */
    getAllLearningTime(): { data: string };
    syncLearningTimeHistory(asked: {
      timestamp: number;
      history: unknown;
      aiTalkHistory: unknown;
      learningTimeSpans: unknown;
    }): Uploaded;
    getUserInfo(): { data: Account };
    setUserIdentity(asked: { identity: string }): void;
    /** `avatarTempKey` is the `key` of an uploaded picture. */
    updateUserProfile(asked: {
      nickname: string | undefined;
      signature: string | undefined;
      avatarTempKey: string | undefined;
    }): { data: JudgedProfile };
    getLeaderboard(asked: {
      periodType: 'daily' | 'weekly' | 'monthly' | 'yearly';
      date: string | undefined;
      limit: number;
    }): { data: Leaderboard };
    trackPackLearning(asked: Pack): { learnerCount: number };
    getPackLearnerCounts(asked: { libraryType: string | undefined; items: readonly Pack[] }): { items: CountedPack[] };
    setPackBaseCounts(asked: { items: readonly CountedPack[] }): void;
    createSoeSession(asked: { refText: string }): { data: ScoringSession };
  };
  auth: {
    deleteAccount(asked: { stage: 'sendCode' | 'verifyAndDelete'; phone: string; code: string | undefined }): SentCode;
    sendCode(): SentCode;
    deviceLogout(asked: { code: string }): void;
    updateUser(asked: { nickname: string }): { user: Account };
  };
  /** For streamers, whose second device shows the answers of their lesson. */
  assistant: {
    createSession(asked: { courseTitle: string }): {
      data: { sessionId: string; shortCode: string; expiresAt: number };
    };
    publishAnswerPayload(asked: { sessionId: string; answer: unknown }): void;
    closeSession(asked: { sessionId: string }): void;
    getUserBindingStatus(): { data: { hasActiveBinding: boolean } };
    unbindUserAssistant(): void;
    bindSessionByCode(asked: { shortCode: string }): { data: { assistantToken: string } };
    getAssistantState(asked: { assistantToken: string }): { data: FollowedLesson };
    getAssistantStateByUser(asked: { assistantToken: string }): { data: FollowedLesson };
    unbindAssistantDevice(asked: { assistantToken: string }): void;
  };
};

/**
 * `data` is the collection, or the address of a file as it was uploaded. `src/data/collections/README.md` explains the versions.
 */
export type DownloadRequest = (asked: {
  timestamp: number;
  baseVersions: unknown;
  confirmedVersion: unknown;
}) => CloudCopy;
export type CloudCopy = {
  data: unknown;
  version: number;
  lastUploadVersion: number;
  isUnchanged?: true;
  wasCloudRestored?: true;
};
/**
 * The collection itself was sent before, by `cosUploadFile`, as the file `web/user/<collection>/<phone>_<timestamp>.json`.
 * `src/data/collections/collections.ts` has the collections' names, and the field in which the file holds each.
 */
export type UploadRequest = (asked: { timestamp: number; baseVersions: unknown; isFirstSync: unknown }) => Uploaded;
type Uploaded = { data: object };

export type JudgedProfile = { user: Account; nickname: Verdict; signature: Verdict; avatar: Verdict };
export type Verdict = { status: 'approved' | 'rejected'; reason: string };
export type Leaderboard = {
  list: { userId: string; nickname: string; signature: string; scoreSeconds: number; avatar: string }[];
  me: { userId: string; rank: number; scoreSeconds: number };
};
export type Pack = { libraryType: string; packId: string };
export type CountedPack = Pack & { learnerCount: number };
type ScoringSession = {
  websocketUrl: string;
  tellsScoreSoFar: boolean;
  /** The errors after which the app sends a recording again. */
  retryGuidance?: { retryableTencentCodes: number[] };
};
/** `retryAfter` is in seconds. */
type SentCode = { retryAfter?: number };
export type FollowedLesson = { courseTitle: string | null; answer: unknown };

/**
 * Envelopes are JSON, encrypted with the configuration's `envelopeAesKey` (`src/app/requests/envelope.ts`). Each has its address
 * in the configuration, under this name, or this path at the account service. Replies have `success` and `message`, as those of
 * cloud functions.
 */
export type Envelopes = {
  smsCodeApiUrl(asked: { phoneNumber: string; deviceId: string }): void;
  loginWithCodeApiUrl(asked: Device & { phoneNumber: string; code: string }): SignedIn;
  loginWithPasswordApiUrl(asked: Device & { username: string; password: string }): SignedIn;
  setPasswordApiUrl(asked: NewPassword & { username: string }): void;
  forgotPasswordApiUrl(asked: NewPassword & { phoneNumber: string; deviceId: string }): void;
  getUserByEventApiUrl(): { data: Account };
  logoutApiUrl(): void;
  feedbackApiUrl(asked: { type: string; content: string }): void;
  contentErrorApiUrl(asked: {
    type: 'word' | 'sentence';
    bookId: string;
    wsId: string;
    unit: string;
    sourceContent: string;
    translatedContent: string;
    issueTypes: string[];
    issueDetails: string;
  }): void;
  dictionaryExpansionApiUrl(asked: {
    resourceStatus: 'Available' | 'Unavailable';
    bookName: string;
    cloudLink: string | undefined;
    isbn: string | undefined;
    coverImage: string | undefined;
    backCover: string | undefined;
    chapterCover: string | undefined;
    additional: string;
  }): void;
  '/app/api/auth/device-list'(): { data: SignedInDevice[] };
  '/app/api/auth/device-logout'(asked: { _id: string }): void;
  '/app/api/invite/my-code'(): { data: Invitation };
  '/app/api/invite/verify'(asked: Invitation): void;
};

/** The reply to a refused envelope. `isAccountDeleted`: the app deletes the account's data from the device. */
export type RefusedEnvelope = { success: false; code: number; message: string; isAccountDeleted: true | undefined };
/** `deletedIds` are earlier accounts with this phone number, by `_id`: the app deletes their data from the device. */
export type SignedIn = { data: { token: string; user: SignedInAccount } };
export type SignedInAccount = Account & { deletedIds: string[] };
export type Account = {
  _id: string;
  /** "user-<phone>" */
  userId: string;
  phone: string;
  username: string;
  nickname: string;
  signature: string;
  avatar: string;
  avatarAuditStatus: 'approved';
  identity: string | null;
  createdAt: string;
  /** Such as "user,streamer". */
  roles: string;
  /** "set", or "" without a password. */
  ferrolin_password: string;
};
type NewPassword = { code: string; password: string; confirmPassword: string };
type Device = {
  deviceId: string;
  deviceType: string;
  deviceName: string;
  deviceModel: string;
  platform: string;
  clientType: string;
  clientName: string;
  appVersion: string;
};
export type SignedInDevice = Partial<Device> & { _id: string; loginTime: number; isCurrent: boolean };
export type Invitation = { inviteCode: string };

/**
 * Coaches are asked below `aiTalkCloudFunctionUrl`/v1/ai-talk. What the path doesn't name stands in the query of a GET, or in
 * the body of a POST; only `idempotencyKey` is a header, `Idempotency-Key`. The answer is the `data` of a reply with
 * `success` and `message`.
 */
export type CoachRequests = {
  'GET /scenes'(): { categories: SceneCategory[]; roles: Coach[]; defaultRoleId: number };
  'POST /roles/:role/preview-audio'(asked: { role: string; ttsRate: number }): Recording;
  'POST /sessions'(asked: { idempotencyKey: string; sceneId: number; level: string; roleId: number }): {
    session: TalkSession;
    openingMessage: CoachReply;
  };
  'GET /sessions'(asked: { limit: number }): { sessions: TalkSession[] };
  'GET /sessions/:id'(asked: { id: string }): TalkWithFeedback;
  'DELETE /sessions/:id'(asked: { id: string }): { id: string };
  /** The last ones before `beforeTurnNo`, oldest first. */
  'GET /sessions/:id/messages'(asked: {
    id: string;
    beforeTurnNo: number | undefined;
    limit: number;
    ttsRate: number | undefined;
  }): { messages: (Sentence | CoachReply)[]; nextBeforeTurnNo: number | null };
  'POST /sessions/:id/messages'(asked: {
    id: string;
    idempotencyKey: string;
    clientSentenceId: string;
    inputType: 'text' | 'voice';
    text: string | undefined;
    audioBase64: string | undefined;
    level: string;
    teacherFeedbackEnabled: boolean;
  }): TurnReply;
  'POST /sessions/:id/messages/:sentence/reply'(asked: {
    id: string;
    sentence: string;
    teacherFeedbackEnabled: boolean;
  }): TurnReply;
  'POST /sessions/:id/replies/:reply/suggested-audio'(asked: {
    id: string;
    reply: string;
    ttsRate: number;
  }): Pick<CoachReply, 'suggestedAnswers' | 'teacherFeedback'>;
  'POST /sessions/:id/replies/:reply/audio'(asked: {
    id: string;
    reply: string;
    ttsRate: number | undefined;
  }): Recording;
  'POST /sessions/:id/role'(asked: { id: string; roleId: number }): { session: TalkSession };
  'POST /sessions/:id/end'(asked: { id: string }): TalkWithFeedback;
};

export type Coach = { roleId: number; name: string; accentLabel: string; genderLabel: string };
export type Scene = { sceneId: number; name: string; description: string };
export type SceneCategory = { id: string; name: string; scenes: Scene[] };
type Recording = { audioUrl: string };

export type TalkSession = {
  id: string;
  sceneId: number;
  sceneName: string;
  status: 'active' | 'ended';
  level: string;
  role: Coach;
  updatedAt: number;
  lastMessagePreview: string;
};

/** Without `aiReply` as long as the coach needs more time. */
export type TurnReply = {
  userSentence: Sentence | undefined;
  aiReply?: CoachReply;
  processing?: true;
  level: string;
  sessionStatus: TalkSession['status'];
};

export type Sentence = {
  id: string;
  role: 'user';
  turnNo: number;
  text: string;
  inputType: 'text' | 'voice';
  clientSentenceId: string;
  status: 'answered';
  /** What the learner has said, from services that keep it. */
  audioUrl?: string;
  speechFeedback?: SpeechFeedback;
};

export type CoachReply = {
  id: string;
  role: 'assistant';
  turnNo: number;
  text: string;
  translation: string;
  roleId: number;
  /** Replies to a learner in distress. The app doesn't read it aloud by itself, since an abuser could overhear it. */
  isCaring?: boolean;
  /** Something may be wrong: below the reply, the app shows who helps. */
  hasAside?: true;
  suggestedAnswers: SuggestedAnswer[];
  teacherFeedback?: TeacherFeedback;
};
export type SuggestedAnswer = { text: string; translation: string; audioUrl: string };

export type TeacherFeedback = RatedFeedback | PlainFeedback;
export type RatedFeedback = {
  summary: string;
  sceneRelevance: Rating;
  grammarAndSpelling: Rating;
  naturalness: Rating & { recommendedReply: string; recommendedReplyTranslation: string; audioUrl: string };
};
/** The app shows a Chinese word for each `status` (`TeacherFeedbackCard.tsx`). */
type Rating = { status: string; message: string };
/** For sentences that can't be judged. */
export type PlainFeedback = { feedback: string; recommendedReply: string; recommendedReplyTranslation: string };

export type SpeechFeedback = {
  overallFeedback: string;
  pronunciationIssues: { word: string; issue: string; suggestion: string }[];
  fluency: { feedback: string };
};

type TalkWithFeedback = { session: TalkSession; sessionFeedback: SessionFeedback | null };
export type SessionFeedback = {
  overview: string;
  strengths: string[];
  grammarIssues: string[];
  vocabularySuggestions: string[];
  recommendedPractice: string[];
  exampleReplies: string[];
  /** Names helplines, since the learner was in distress. */
  isCaring?: boolean;
};

// ---- How both sides use a request

export type Asked<Request> = Request extends (asked: infer Fields) => unknown ? Fields : never;
export type Answered<Request> = Request extends (asked: never) => infer Reply ? Reply : never;

/** What the app sends. Some fields come with several requests, or are read by other services only. */
export type Payload<Request> = Asked<Request> & { [Name in AlsoSent]?: unknown };
type AlsoSent =
  | ('userId' | 'phone' | 'token' | 'deviceId' | 'deviceRecordId' | 'elements')
  | ('timestamp' | 'timestamps' | 'requestId' | 'idempotencyKey' | 'source' | 'profile' | 'eventType' | 'ttsRate');

/** What the app gets: under these names, if at all, and still to be read, since other services may answer otherwise. */
export type Received<Reply> = Reply extends object
  ? { [Name in keyof Reply]?: Received<NonNullable<Reply[Name]>> }
  : unknown;
