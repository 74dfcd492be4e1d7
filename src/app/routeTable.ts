import type { PracticeSettings } from './settings/learnSettings';
import { toText } from './values/values.ts';
import type { ROUTES } from './routes';

// All pages of the app: navigators, links, menus and tests are derived from this table.

/** `fromLink` reads the parameter from a link. Without `fromLink`, only the app itself can set it. */
export type Parameter<Value = unknown, Needed extends boolean = boolean> = {
  needed: Needed;
  fromLink?: (text: string) => Value | undefined;
};

const LONGEST_ID = 200;
const LONGEST_TEXT = 2000;
const UNPRINTABLE = /\p{Cc}/u;

/** Ids become parts of file names, so they must not lead to another folder. */
function readId(text: string): string | undefined {
  const id = toText(text);
  const isSafe = id.length <= LONGEST_ID && !/[/\\]|^\.+$/.test(id) && !UNPRINTABLE.test(id);
  return id && isSafe ? id : undefined;
}

const id: Parameter<string, true> = { needed: true, fromLink: readId };
const optionalId: Parameter<string, false> = { needed: false, fromLink: readId };
const text: Parameter<string, false> = {
  needed: false,
  fromLink: (value) => value.slice(0, LONGEST_TEXT) || undefined,
};
const number: Parameter<number, false> = {
  needed: false,
  fromLink: (value) => (/^-?\d+(\.\d+)?$/.test(value) ? Number(value) : undefined),
};
const flag: Parameter<boolean, false> = {
  needed: false,
  fromLink: (value) => ({ true: true, false: false })[value],
};
const oneOf = <const Value extends string>(...values: Value[]): Parameter<Value, false> => ({
  needed: false,
  fromLink: (value) => values.find((known) => known === value),
});
const inApp = <Value>(): Parameter<Value, false> => ({ needed: false });

type Names<Node> = Node extends string ? Node : { [Key in keyof Node]: Names<Node[Key]> }[keyof Node];
export type KnownRoute = Names<typeof ROUTES>;

/** Null if the page has no header bar. */
export type Header = {
  /** Replaces the page's own title in the header bar. */
  title?: string;
  /** `library` is the library from which the course pack was opened. */
  backTo?: KnownRoute | 'lastShelfTab' | 'library';
  /** Android's back key also leads to `backTo`, instead of to the page visited before. */
  withBackKey?: true;
} | null;

export type RouteEntry = {
  place:
    | 'main' // beside the app's menu
    | 'auth' // for signing in
    | 'signedIn' // in the whole window, after signing in
    | 'always' // in the whole window, before and after signing in
    | 'overlay'; // a dialog over a main page
  title: string;
  /** Other names by which callers can refer to the route. */
  aliases?: readonly string[];
  path?: string;
  params?: Readonly<Record<string, Parameter>>;
  header?: Header;
  /** Replaces `header` in a narrow window. */
  narrowHeader?: Header;
  /** The page whose menu entry is highlighted while this page is open. */
  under?: KnownRoute;
  group?: 'learning' | 'shelf' | 'profile';
};

const LESSON_SOURCES = ['course-packs', 'word-library', 'review-book', 'mistake-book', 'favorite-book'] as const;

/** The ways to type words from cards. */
export const CARD_MODES = ['both', 'copy', 'recall'] as const;

/** A word or sentence from the learner's own books. */
export type ReviewItem = {
  id: string;
  english: string;
  chinese: string;
  soundmark: string;
  type: string;
  wid: string;
  us: string;
  uk: string;
  isMastered: boolean;
};

const packDetail = {
  packId: id,
  sourceScreen: oneOf('WordLibrary', 'CoursePacks'),
  preferredLearnScreen: oneOf('WordLearn', 'Lesson'),
};

const wordLesson = {
  courseId: id,
  coursePackId: optionalId,
  coursePackTitle: text,
  coursePackName: text,
  courseTitle: text,
  courseName: text,
  /** The lesson's words, if the caller has already loaded them. */
  courseContent: inApp<readonly unknown[]>(),
};

const article = { articleId: id, title: text };

export const routeTable = {
  // The main pages, shown together with the app's menu.
  Home: {
    place: 'main',
    title: '首页',
    path: 'home',
    header: null,
    params: { overlay: inApp<'Settings'>() },
  },
  RecommendedBooks: { place: 'main', title: '为您推荐', path: 'recommended-books', aliases: ['recommended-books'] },
  WordLibrary: { place: 'main', title: '单词库', path: 'wordlibrary', narrowHeader: { title: '学习资源' } },
  KnowledgeBase: {
    place: 'main',
    title: '知识库',
    path: 'knowledgebase',
    aliases: ['knowledge-base'],
    params: { selectedCategory: text, selectedSubcategory: text },
    narrowHeader: { backTo: 'lastShelfTab' },
  },
  KnowledgeArticle: {
    place: 'main',
    title: '知识详情',
    path: 'knowledgebase/:articleId',
    params: article,
    header: { backTo: 'KnowledgeBase' },
    under: 'KnowledgeBase',
  },
  KnowledgePractice: {
    place: 'main',
    title: '知识练习',
    path: 'knowledgebase/:articleId/practice',
    params: article,
    header: { title: '练习题', backTo: 'KnowledgeBase' },
    under: 'KnowledgeBase',
  },
  KnowledgeHandbook: {
    place: 'main',
    title: '基础手册',
    path: 'knowledgebase/handbook/:section',
    params: { section: text },
    header: { backTo: 'KnowledgeBase' },
    under: 'KnowledgeBase',
  },
  WordLookup: {
    place: 'main',
    title: '查单词',
    path: 'word-lookup',
    aliases: ['word-lookup'],
    narrowHeader: { backTo: 'CoursePacks' },
  },
  Books: { place: 'main', title: '我的藏书', path: 'books', group: 'shelf' },
  AiTalk: {
    place: 'main',
    title: 'AI对话',
    path: 'ai-talk',
    aliases: ['ai-talk'],
    narrowHeader: { backTo: 'lastShelfTab', withBackKey: true },
  },
  CoursePacks: { place: 'main', title: '书库', path: 'coursePacks', narrowHeader: { title: '学习资源' } },
  Review: { place: 'main', title: '复习本', path: 'review', group: 'shelf', header: { title: '我的藏书' } },
  MistakeBook: { place: 'main', title: '错题本', path: 'mistakeBook', group: 'shelf', header: { title: '我的藏书' } },
  FavoriteBook: { place: 'main', title: '收藏本', path: 'favoriteBook', group: 'shelf', header: { title: '我的藏书' } },
  Mastered: { place: 'main', title: '掌握列表', path: 'mastered', group: 'shelf', header: { title: '我的藏书' } },
  Profile: { place: 'main', title: '个人信息', path: 'profile', group: 'profile', narrowHeader: null },
  DeviceManagement: {
    place: 'main',
    title: '设备管理',
    path: 'device-management',
    aliases: ['device-management'],
    group: 'profile',
    narrowHeader: { backTo: 'Profile', withBackKey: true },
  },
  Contact: { place: 'main', title: '联系我们', path: 'contact' },
  Rankings: { place: 'main', title: '排行榜', path: 'rankings', aliases: ['rank'] },
  AnchorReward: { place: 'main', title: '推广奖励', path: 'anchor-reward', group: 'profile' },
  Changelog: {
    place: 'main',
    title: '更新日志',
    path: 'changelog',
    group: 'profile',
    narrowHeader: { backTo: 'Profile', withBackKey: true },
  },
  WordLibraryDetail: {
    place: 'main',
    title: '课程详情',
    path: 'word-course/:packId',
    params: packDetail,
    header: { backTo: 'WordLibrary' },
    under: 'WordLibrary',
  },
  CoursePacksDetail: {
    place: 'main',
    title: '课程详情',
    path: 'course/:packId',
    params: packDetail,
    header: { backTo: 'library' },
    under: 'CoursePacks',
  },
  CourseDetail: {
    place: 'main',
    title: '课程详情',
    path: 'course-legacy/:packId',
    params: { ...packDetail, sourceScreen: text },
    header: { backTo: 'library' },
    under: 'CoursePacks',
  },
  Settings: { place: 'overlay', title: '设置', path: 'settings' },

  // The pages for signing in.
  Landing: { place: 'auth', title: '欢迎', path: 'landing' },
  Login: { place: 'auth', title: '登录', path: 'login' },
  Register: { place: 'auth', title: '注册', path: 'register' },

  // Screens that cover the whole window.
  AiTalkSession: { place: 'signedIn', title: 'AI对话', path: 'ai-talk/:sessionId', params: { sessionId: id } },
  Lesson: {
    place: 'signedIn',
    title: '课程学习',
    path: 'lesson/:courseId',
    group: 'learning',
    header: null,
    params: {
      courseId: id,
      coursePackId: optionalId,
      coursePackName: text,
      coursePackTitle: text,
      courseTitle: text,
      /** Shown in brackets after the lesson's title. */
      courseContent: text,
      mode: oneOf('wordMode', 'sentenceMode'),
      source: oneOf(...LESSON_SOURCES),
      reviewData: inApp<readonly ReviewItem[]>(),
      lessonSessionId: inApp<string>(),
      practiceMode: inApp<string>(),
      sentenceSplitMethod: inApp<string>(),
      sentenceDifficulty: inApp<PracticeSettings['sentenceDifficulty']>(),
      fullSentenceOnly: inApp<boolean>(),
      autoPlayWalkman: inApp<boolean>(),
    },
  },
  WordLearn: {
    place: 'signedIn',
    title: '单词练习',
    path: 'wordlearn/:courseId',
    params: {
      ...wordLesson,
      source: oneOf('word-library'),
      jumpToIndex: inApp<number>(),
      autoStartPracticeMode: inApp<(typeof CARD_MODES)[number]>(),
      autoStartWalkman: inApp<boolean>(),
      backPackId: optionalId,
    },
  },
  MobileWordLibraryLearn: {
    place: 'signedIn',
    title: '单词学习',
    path: 'wordlibrary-learn/:courseId',
    params: wordLesson,
  },
  Result: {
    place: 'signedIn',
    title: '学习结果',
    path: 'summary',
    group: 'learning',
    header: null,
    params: {
      /** Refers to the lesson's whole result, which is too large for route parameters. */
      summaryPayloadKey: inApp<string>(),
      summarySource: oneOf('lesson', 'word-learn'),
      source: oneOf(...LESSON_SOURCES),
      courseId: optionalId,
      coursePackId: optionalId,
      coursePackName: text,
      courseTitle: text,
      title: text,
      subtitle: text,
      progressType: text,
      mode: text,
      isSentenceMode: flag,
      totalCount: number,
      correctCount: number,
      mistakeCount: number,
      summaryAccuracyRate: number as Parameter<number | null, false>,
      learnDurationSeconds: number,
      nextCourseId: optionalId,
      nextCourseTitle: text,
      nextCoursePracticeMode: oneOf(...CARD_MODES),
      backPackId: optionalId,
      answerCompletionEffectEnabled: flag,
      answerCompletionEffectStyle: text,
      originRouteParams: inApp<object>(),
    },
  },
  PracticeMethodGuide: {
    place: 'signedIn',
    title: '练习方法',
    path: 'practice-method/:methodId',
    params: { methodId: text, sourceRouteKey: inApp<string>() },
  },
  Assistant: { place: 'always', title: '答题助手', path: 'assistant', params: { shortCode: text } },
  WebView: { place: 'always', title: '网页浏览', params: { title: inApp<string>(), url: inApp<string>() } },
  AnchorRewardPreview: { place: 'always', title: '推广奖励', path: 'anchor-reward-preview', group: 'profile' },
} as const satisfies { readonly [Name in KnownRoute]?: RouteEntry };

export type RouteName = keyof typeof routeTable;
export type RouteNameAt<Place extends RouteEntry['place']> = {
  [Name in RouteName]: (typeof routeTable)[Name]['place'] extends Place ? Name : never;
}[RouteName];

export const routeEntry = (name: RouteName): RouteEntry => routeTable[name];

export const routesAt = <Place extends RouteEntry['place']>(...places: Place[]): RouteNameAt<Place>[] =>
  (Object.keys(routeTable) as RouteNameAt<Place>[]).filter((name) =>
    (places as string[]).includes(routeTable[name].place),
  );
