/*
 * Connects each route and each dialog name to a view, built from a function that imports its
 * module. Views that serve several routes, or that other views list as their second argument, are
 * constants declared ahead of the tables. The start of the app can call preloadHome, while the
 * navigator and the layers take their views from the two tables.
 */
import type { RouteProps } from '@/app/navigation';
import type { RouteName, RouteNameAt } from '@/app/routeTable';
import type { OverlayName } from '@/dialogs/overlays';
import { type LayerProps, type View, withAsyncContent } from '@/app/components/withAsyncContent';

// Each page's code is loaded when the page first opens.

type ScreenName = Exclude<RouteName, RouteNameAt<'overlay'>>;
/**
 * Each route outside the overlays needs an entry whose view accepts that route's props. A new page
 * in the route table therefore fails the type check until it is added here.
 */
type Screens = { [Name in ScreenName]: View<RouteProps<Name>> };

/**
 * Declared first because the lists below read it while this module is being evaluated; a const
 * that is read before its declaration throws. The same holds along the chain from library to pack,
 * and from pack to lesson and wordPractice.
 */
const result = withAsyncContent(async () => (await import('@/results/SummaryScreen')).SummaryScreenView);
/**
 * The view is what openLessons returns, not an export itself, so the call has to wait inside the
 * loader until the module has arrived. Home is made in the same way.
 */
const lesson = withAsyncContent(async () => (await import('@/lesson/screen/LessonScreen')).openLessons(), [result]);
const wordPractice = withAsyncContent(
  async () => (await import('@/wordcards/WordLearnScreenWeb')).WordLearnScreenWeb,
  [result],
);
/**
 * Serves WordLibraryDetail, CoursePacksDetail and CourseDetail, so its props must suit all three
 * routes, and a change here reaches each of them.
 */
const pack = withAsyncContent(
  async () => (await import('@/home/pack/CourseDetailScreen')).CourseDetailScreen,
  [lesson, wordPractice],
);
/**
 * WordLibrary and CoursePacks share this one view, and only the props they are drawn with can tell
 * them apart.
 */
const library = withAsyncContent(
  async () => (await import('@/home/library/CoursePacksScreen')).CoursePacksScreen,
  [pack],
);
/**
 * One view for both AnchorReward and AnchorRewardPreview.
 */
const promoter = withAsyncContent(
  async () => (await import('@/results/promoter/AnchorRewardScreen')).AnchorRewardScreen,
);

/**
 * A constant of its own because preloadHome needs its preload function; the table below takes it
 * by its name.
 */
const Home = withAsyncContent(async () => (await import('@/home/start/HomeScreen')).openHome(), [pack]);

/** Loads the home page's code during the start, since nearly everybody begins there. */
export const preloadHome = Home.preload;

/**
 * Keep each import() inside its arrow function: written bare, it would start fetching as soon as
 * this module is evaluated. Login and Register take different exports of one module. Contact is
 * here as a page and again among the overlays as a dialog, from two separate modules, so a change
 * to one entry leaves the other as it is.
 */
export const screens: Screens = {
  Home,
  RecommendedBooks: withAsyncContent(
    async () => (await import('@/home/library/RecommendedBooksScreen')).RecommendedBooksScreen,
  ),
  WordLibrary: library,
  KnowledgeBase: withAsyncContent(async () => (await import('@/knowledge/KnowledgeBaseScreen')).KnowledgeBaseScreen),
  KnowledgeArticle: withAsyncContent(
    async () => (await import('@/knowledge/KnowledgeArticleScreen')).KnowledgeArticleScreen,
  ),
  KnowledgePractice: withAsyncContent(
    async () => (await import('@/knowledge/KnowledgePracticeScreen')).KnowledgePracticeScreen,
  ),
  KnowledgeHandbook: withAsyncContent(
    async () => (await import('@/knowledge/handbook/BasicHandbookScreen')).BasicHandbookScreen,
  ),
  WordLookup: withAsyncContent(async () => (await import('@/dictionary/lookup/WordLookupPage')).WordLookupPage),
  Books: withAsyncContent(async () => (await import('@/books/hub/BooksScreen')).BooksScreen),
  AiTalk: withAsyncContent(async () => (await import('@/aitalk/lobby/AiTalkScreen')).AiTalkScreen),
  CoursePacks: library,
  Review: withAsyncContent(async () => (await import('@/books/review/ReviewScreen')).ReviewScreen),
  MistakeBook: withAsyncContent(async () => (await import('@/books/mistakes/MistakeBookScreen')).MistakeBookScreen),
  FavoriteBook: withAsyncContent(async () => (await import('@/books/favorites/FavoriteBookScreen')).FavoriteBookScreen),
  Mastered: withAsyncContent(async () => (await import('@/books/mastered/MasteredListScreen')).MasteredListScreen),
  Profile: withAsyncContent(async () => (await import('@/profile/centre/ProfileScreen')).ProfileScreen),
  DeviceManagement: withAsyncContent(
    async () => (await import('@/profile/devices/DeviceManagementScreen')).DeviceManagementScreen,
  ),
  Contact: withAsyncContent(async () => (await import('@/settings/contact/ContactScreen')).ContactScreen),
  Rankings: withAsyncContent(async () => (await import('@/profile/rankings/RankScreen')).RankScreen),
  AnchorReward: promoter,
  Changelog: withAsyncContent(async () => (await import('@/settings/changelog/ChangelogScreen')).ChangelogScreen),
  WordLibraryDetail: pack,
  CoursePacksDetail: pack,
  CourseDetail: pack,

  Landing: withAsyncContent(async () => (await import('./auth/LandingScreen')).LandingScreen),
  Login: withAsyncContent(async () => (await import('./auth/LoginScreen')).LoginScreen),
  Register: withAsyncContent(async () => (await import('./auth/LoginScreen')).RegisterScreen),

  AiTalkSession: withAsyncContent(async () => (await import('@/aitalk/chat/AiTalkSessionScreen')).AiTalkSessionScreen),
  Lesson: lesson,
  WordLearn: wordPractice,
  MobileWordLibraryLearn: withAsyncContent(
    async () => (await import('@/wordteaching/WordLibraryLearnScreen')).MobileWordLibraryLearnScreen,
  ),
  Result: result,
  PracticeMethodGuide: withAsyncContent(
    async () => (await import('@/practice/guide/PracticeMethodGuideScreen')).PracticeMethodGuideScreen,
  ),
  Assistant: withAsyncContent(async () => (await import('@/results/assistant/AssistantScreen')).AssistantScreen),
  WebView: withAsyncContent(async () => (await import('@/dialogs/WebViewScreen')).WebViewScreen),
  AnchorRewardPreview: promoter,
};

/** Going back closes only dialogs that call `useBackLayer`, as `DialogWindow` does. */
export const overlays: Record<OverlayName, View<LayerProps>> = {
  Settings: withAsyncContent(async () => (await import('@/settings/SettingsScreen')).SettingsOverlay),
  Contact: withAsyncContent(async () => (await import('@/settings/contact/ContactOverlay')).ContactOverlay),
  Feedback: withAsyncContent(async () => (await import('@/dialogs/FormOverlays')).FeedbackOverlay),
  AddBook: withAsyncContent(async () => (await import('@/dialogs/FormOverlays')).AddBookOverlay),
};
