// What the app asks of its services, and what they answer. The compiler holds both sides to it: a field that is renamed on
// one side alone doesn't compile.
//
// A request is written as a function: what is asked, and what comes back. The app may send more than that. It names each
// field, also one without a value, which then isn't sent. Since anybody can send anything, services check every value.

export type Asked<Request> = Request extends (asked: infer Fields) => unknown ? Fields : never;
export type Answered<Request> = Request extends (asked: never) => infer Reply ? Reply : never;

/** What the app sends: it names each of these fields, and may send more, for services that read more. */
export type Payload<Request> = Asked<Request> & Record<string, unknown>;

/** What the app gets: only these names, but values that still have to be read, since other services may send others. */
export type Received<Reply> = Reply extends object
  ? { [Name in keyof Reply]?: Received<NonNullable<Reply[Name]>> }
  : unknown;

/**
 * Sent as JSON to the function's address, with the request's name as `action`. The reply also has `success`; when that is
 * false, `message` tells the learner why.
 */
export type CloudFunctions = {
  mistake: { getMistakes: DownloadRequest; syncMistakes: UploadRequest };
  review: { getReviews: DownloadRequest; syncReviews: UploadRequest };
  favorite: { getAllFavoriteBooks: DownloadRequest; syncAllFavoriteBooks: UploadRequest };
  userData: {
    /** `data` is the address to which the file is then sent, by PUT. */
    cosUploadFile(asked: { key: string; contentType: string }): { data: string; acceptEncoding: string };
    getMasteredElements: DownloadRequest;
    syncMasteredElements(asked: Asked<UploadRequest> & { elements: unknown }): Saved;
    getAllCourseProgress: DownloadRequest;
    syncAllCourseProgress: UploadRequest;
    getAllLearningTime(): { data: string };
    syncLearningTimeHistory(asked: LearningTime & { timestamp: number }): Saved;
    getUserSettings: DownloadRequest;
    syncUserSettings(asked: { timestamp: number; baseVersions: unknown; settings: unknown }): Saved;
    getUserInfo(): { data: Account };
    setUserIdentity(asked: { identity: string }): void;
    updateUserProfile(asked: Profile & { avatarTempKey: string | undefined }): { data: JudgedProfile };
    getLeaderboard(asked: { periodType: Period; date: string | undefined; limit: number }): { data: Leaderboard };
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

export type DownloadRequest = (asked: {
  timestamp: number;
  baseVersions: unknown;
  confirmedVersion: unknown;
}) => CloudCopy;
export type UploadRequest = (asked: { timestamp: number; baseVersions: unknown; isFirstSync: unknown }) => Saved;
type Saved = { data: object };

/** `src/data/collections/README.md` explains the versions. */
export type CloudCopy = {
  data: unknown;
  version: number;
  lastUploadVersion: number;
  isUnchanged?: true;
  wasCloudRestored?: true;
};

/**
 * Sent encrypted, to the address that has this name in the configuration, or to this path at the account service. Whoever is
 * signed in also sends their `token`. The reply has `success` and `message`, too.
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

/**
 * The coaches: a method and a path below `aiTalkCloudFunctionUrl`/v1/ai-talk. Fields that the path doesn't name stand in the
 * query of a GET and in the body of a POST, apart from `key`: that is the header `Idempotency-Key`. What comes back stands in
 * `data`, beside `success` and `message`.
 */
export type CoachRequests = {
  'GET /scenes'(): { categories: SceneCategory[]; roles: Coach[]; defaultRoleId: number };
  'POST /roles/:role/preview-audio'(asked: { role: string; ttsRate: number }): Recording;
  'POST /sessions'(asked: { key: string; sceneId: number; level: string; roleId: number }): {
    session: TalkSession;
    openingMessage: CoachReply;
  };
  'GET /sessions'(asked: { limit: number }): { sessions: TalkSession[] };
  'GET /sessions/:id'(asked: { id: string }): TalkWithFeedback;
  'DELETE /sessions/:id'(asked: { id: string }): { id: string };
  /** The newest ones, oldest first. */
  'GET /sessions/:id/messages'(asked: {
    id: string;
    beforeTurnNo: number | undefined;
    limit: number;
    ttsRate: number;
  }): { messages: (Sentence | CoachReply)[]; nextBeforeTurnNo: number | null };
  'POST /sessions/:id/messages'(asked: {
    id: string;
    key: string;
    clientSentenceId: string;
    inputType: 'text' | 'voice';
    text: string | undefined;
    audioBase64: string | undefined;
    level: string | undefined;
    teacherFeedbackEnabled: boolean | undefined;
  }): TurnReply;
  'POST /sessions/:id/messages/:sentence/reply'(asked: {
    id: string;
    sentence: string;
    teacherFeedbackEnabled: boolean | undefined;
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

// ---- What requests and replies have in common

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
  /** "set", or "" for an account without a password. */
  ferrolin_password: string;
};
type SignedIn = { data: { token: string; user: Account & { deletedIds: string[] } } };
type NewPassword = { code: string; password: string; confirmPassword: string };
/** In seconds. */
type SentCode = { retryAfter?: number };
type Profile = { nickname: string | undefined; signature: string | undefined };
export type Verdict = { status: 'approved' | 'rejected'; reason: string };
export type JudgedProfile = { user: Account; nickname: Verdict; signature: Verdict; avatar: Verdict };
export type Invitation = { inviteCode: string };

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

type LearningTime = { history: unknown; aiTalkHistory: unknown; learningTimeSpans: unknown };
type ScoringSession = {
  /** Takes one recording. */
  websocketUrl: string;
  tellsScoreSoFar: boolean;
  /** After which errors the app sends the recording again. */
  retryGuidance?: { retryableTencentCodes: number[] };
};

export type Pack = { libraryType: string; packId: string };
export type CountedPack = Pack & { learnerCount: number };
export type FollowedLesson = { courseTitle: string | null; answer: unknown };

type Period = 'daily' | 'weekly' | 'monthly' | 'yearly';
export type Leaderboard = {
  list: { userId: string; nickname: string; signature: string; scoreSeconds: number; avatar: string }[];
  me: { userId: string; rank: number; scoreSeconds: number };
};

export type Coach = { roleId: number; name: string; accentLabel: string; genderLabel: string };
export type Scene = { sceneId: number; name: string; description: string };
export type SceneCategory = { id: string; name: string; scenes: Scene[] };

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

export type Sentence = {
  id: string;
  role: 'user';
  turnNo: number;
  text: string;
  inputType: 'text' | 'voice';
  clientSentenceId: string;
  status: 'answered';
  /** What was recorded, if the services keep it. */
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

/** Without `aiReply` while the coach is still thinking: `processing`. */
export type TurnReply = {
  userSentence: Sentence | undefined;
  aiReply?: CoachReply;
  processing?: true;
  level: string;
  sessionStatus: TalkSession['status'];
};

export type SuggestedAnswer = { text: string; translation: string; audioUrl: string };
export type SpeechFeedback = {
  overallFeedback: string;
  pronunciationIssues: { word: string; issue: string; suggestion: string }[];
  fluency: { feedback: string };
};
type Rating = { status: string; message: string };
/** The app shows a Chinese word for each `status` (`TeacherFeedbackCard.tsx`). */
export type RatedFeedback = {
  summary: string;
  sceneRelevance: Rating;
  grammarAndSpelling: Rating;
  naturalness: Rating & { recommendedReply: string; recommendedReplyTranslation: string; audioUrl: string };
};
/** For sentences that can't be judged. */
export type PlainFeedback = { feedback: string; recommendedReply: string; recommendedReplyTranslation: string };
export type TeacherFeedback = RatedFeedback | PlainFeedback;

type TalkWithFeedback = { session: TalkSession; sessionFeedback: SessionFeedback | null };
/** About the whole conversation. */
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
type Recording = { audioUrl: string };
