import type { RouteProps } from '@/app/navigation';
import type { RouteName, RouteNameAt } from '@/app/routeTable';
import type { OverlayName } from '@/dialogs/overlays';
import { type LayerProps, loadedLater, type View } from '@/app/components/loadedLater';

// Each page's code is loaded when the page first opens.

type ScreenName = Exclude<RouteName, RouteNameAt<'overlay'>>;
type Screens = { [Name in ScreenName]: View<RouteProps<Name>> };

const result = loadedLater(async () => (await import('@/results/SummaryScreen')).SummaryScreenView);
const lesson = loadedLater(async () => (await import('@/lesson/screen/LessonScreen')).openLessons(), [result]);
const wordPractice = loadedLater(
  async () => (await import('@/wordcards/WordLearnScreenWeb')).WordLearnScreenWeb,
  [result],
);
const pack = loadedLater(
  async () => (await import('@/home/pack/CourseDetailScreen')).CourseDetailScreen,
  [lesson, wordPractice],
);
const library = loadedLater(async () => (await import('@/home/library/CoursePacksScreen')).CoursePacksScreen, [pack]);
const promoter = loadedLater(async () => (await import('@/results/promoter/AnchorRewardScreen')).AnchorRewardScreen);

const Home = loadedLater(async () => (await import('@/home/start/HomeScreen')).openHome(), [pack]);

/** Loads the home page's code during the start, since nearly everybody begins there. */
export const preloadHome = Home.preload;

export const screens: Screens = {
  Home,
  RecommendedBooks: loadedLater(
    async () => (await import('@/home/library/RecommendedBooksScreen')).RecommendedBooksScreen,
  ),
  WordLibrary: library,
  KnowledgeBase: loadedLater(async () => (await import('@/knowledge/KnowledgeBaseScreen')).KnowledgeBaseScreen),
  KnowledgeArticle: loadedLater(
    async () => (await import('@/knowledge/KnowledgeArticleScreen')).KnowledgeArticleScreen,
  ),
  KnowledgePractice: loadedLater(
    async () => (await import('@/knowledge/KnowledgePracticeScreen')).KnowledgePracticeScreen,
  ),
  KnowledgeHandbook: loadedLater(
    async () => (await import('@/knowledge/handbook/BasicHandbookScreen')).BasicHandbookScreen,
  ),
  WordLookup: loadedLater(async () => (await import('@/dictionary/lookup/WordLookupPage')).WordLookupPage),
  Books: loadedLater(async () => (await import('@/books/hub/BooksScreen')).BooksScreen),
  AiTalk: loadedLater(async () => (await import('@/aitalk/lobby/AiTalkScreen')).AiTalkScreen),
  CoursePacks: library,
  Review: loadedLater(async () => (await import('@/books/review/ReviewScreen')).ReviewScreen),
  MistakeBook: loadedLater(async () => (await import('@/books/mistakes/MistakeBookScreen')).MistakeBookScreen),
  FavoriteBook: loadedLater(async () => (await import('@/books/favorites/FavoriteBookScreen')).FavoriteBookScreen),
  Mastered: loadedLater(async () => (await import('@/books/mastered/MasteredListScreen')).MasteredListScreen),
  Profile: loadedLater(async () => (await import('@/profile/centre/ProfileScreen')).ProfileScreen),
  DeviceManagement: loadedLater(
    async () => (await import('@/profile/devices/DeviceManagementScreen')).DeviceManagementScreen,
  ),
  Contact: loadedLater(async () => (await import('@/settings/contact/ContactScreen')).ContactScreen),
  Rankings: loadedLater(async () => (await import('@/profile/rankings/RankScreen')).RankScreen),
  AnchorReward: promoter,
  Changelog: loadedLater(async () => (await import('@/settings/changelog/ChangelogScreen')).ChangelogScreen),
  WordLibraryDetail: pack,
  CoursePacksDetail: pack,
  CourseDetail: pack,

  Landing: loadedLater(async () => (await import('./auth/LandingScreen')).LandingScreen),
  Login: loadedLater(async () => (await import('./auth/LoginScreen')).LoginScreen),
  Register: loadedLater(async () => (await import('./auth/LoginScreen')).RegisterScreen),

  AiTalkSession: loadedLater(async () => (await import('@/aitalk/chat/AiTalkSessionScreen')).AiTalkSessionScreen),
  Lesson: lesson,
  WordLearn: wordPractice,
  MobileWordLibraryLearn: loadedLater(
    async () => (await import('@/wordteaching/WordLibraryLearnScreen')).MobileWordLibraryLearnScreen,
  ),
  Result: result,
  PracticeMethodGuide: loadedLater(
    async () => (await import('@/practice/guide/PracticeMethodGuideScreen')).PracticeMethodGuideScreen,
  ),
  Assistant: loadedLater(async () => (await import('@/results/assistant/AssistantScreen')).AssistantScreen),
  WebView: loadedLater(async () => (await import('@/dialogs/WebViewScreen')).WebViewScreen),
  AnchorRewardPreview: promoter,
};

/** Going back closes only dialogs that call `useBackLayer`, as `DialogWindow` does. */
export const overlays: Record<OverlayName, View<LayerProps>> = {
  Settings: loadedLater(async () => (await import('@/settings/SettingsScreen')).SettingsOverlay),
  Contact: loadedLater(async () => (await import('@/settings/contact/ContactOverlay')).ContactOverlay),
  Feedback: loadedLater(async () => (await import('@/dialogs/FormOverlays')).FeedbackOverlay),
  AddBook: loadedLater(async () => (await import('@/dialogs/FormOverlays')).AddBookOverlay),
};
