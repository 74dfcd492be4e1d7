/** Names of the navigator's screens, by group. Some are reserved: no screen stands under them yet. */
export const ROUTES = {
  AUTH: {
    LANDING: 'Landing',
    LOGIN: 'Login',
    REGISTER: 'Register',
    FORGOT_PASSWORD: 'ForgotPassword',
    VERIFY_CODE: 'VerifyCode',
  },
  MAIN: {
    HOME: 'Home',
    RECOMMENDED_BOOKS: 'RecommendedBooks',
    WORD_LOOKUP: 'WordLookup',
    WORD_LIBRARY: 'WordLibrary',
    KNOWLEDGE_BASE: 'KnowledgeBase',
    KNOWLEDGE_ARTICLE: 'KnowledgeArticle',
    KNOWLEDGE_PRACTICE: 'KnowledgePractice',
    KNOWLEDGE_HANDBOOK: 'KnowledgeHandbook',
    BOOKS: 'Books',
    REVIEW: 'Review',
    PROFILE: 'Profile',
    AI_TALK: 'AiTalk',
  },
  LEARN: {
    AI_TALK_SESSION: 'AiTalkSession',
    WORD_LEARN: 'WordLearn',
    MOBILE_WORD_LIBRARY_LEARN: 'MobileWordLibraryLearn',
    COURSE_PACKS: 'CoursePacks',
    WORD_LIBRARY_DETAIL: 'WordLibraryDetail',
    COURSE_PACKS_DETAIL: 'CoursePacksDetail',
    COURSE_DETAIL: 'CourseDetail',
    LESSON: 'Lesson',
    PRACTICE_METHOD_GUIDE: 'PracticeMethodGuide',
    PRACTICE: 'Practice',
    GAME: 'Game',
    RESULT: 'Result',
  },
  BOOKS: {
    MISTAKE_BOOK: 'MistakeBook',
    FAVORITE_BOOK: 'FavoriteBook',
    MASTERED: 'Mastered',
    WORD_DETAIL: 'WordDetail',
  },
  REVIEW: {
    REVIEW_LIST: 'ReviewList',
    REVIEW_SESSION: 'ReviewSession',
    REVIEW_RESULT: 'ReviewResult',
  },
  USER: {
    SETTINGS: 'Settings',
    DEVICE_MANAGEMENT: 'DeviceManagement',
    EDIT_PROFILE: 'EditProfile',
    CHANGE_PASSWORD: 'ChangePassword',
    ACHIEVEMENTS: 'Achievements',
    RANKINGS: 'Rankings',
    LEARNING_HISTORY: 'LearningHistory',
    ANCHOR_REWARD: 'AnchorReward',
    CONTACT: 'Contact',
    ABOUT: 'About',
    CHANGELOG: 'Changelog',
  },
  COMMON: {
    WEBVIEW: 'WebView',
    IMAGE_PREVIEW: 'ImagePreview',
    ASSISTANT: 'Assistant',
    ANCHOR_REWARD_PREVIEW: 'AnchorRewardPreview',
  },
} as const;

/**
 * The same object as the named export, so both ways of importing it give identical names. With `as
 * const`, `ROUTES.AUTH.LOGIN` has the type 'Login' and not string, so a misspelt key doesn't
 * compile. Take care with keys that occur on two levels: `ROUTES.MAIN.REVIEW` is the name
 * 'Review', while `ROUTES.REVIEW` is a whole group.
 */
export default ROUTES;

/**
 * Ready-made sets of options for a navigator's screens. `as const` keeps 'center', 'modal' and
 * 'transparentModal' as literal types, since a plain string wouldn't fit the navigator's option
 * types. `noHeader` and `headerHidden` hold equal values, so a change to one has to be repeated in
 * the other if they are to stay alike. A transparent modal leaves the page below it visible.
 */
export const screenOptions = {
  default: { headerShown: true, headerTitleAlign: 'center', headerBackTitle: '' },
  noHeader: { headerShown: false },
  headerHidden: { headerShown: false },
  modal: { presentation: 'modal', headerShown: true },
  transparent: { presentation: 'transparentModal', headerShown: false },
} as const;
