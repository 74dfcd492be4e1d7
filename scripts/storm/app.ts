/*
 * Lets a program use the app as a learner would, by calling its stores and services directly.
 * `start` comes first, then `signIn`, and after that `deeds` and `study` change the stores of the
 * signed-in learner, while `synchronise` exchanges the data with the services. `look` and
 * `figures` turn the stores into plain records by name, which can be compared with those of
 * another device or moment. `watchRecords` reports such views from before and after an action.
 */
import { practiceTracker } from '@/aitalk/practice/practiceTracker';
import { AppState } from 'react-native';
import type { StoreApi } from 'zustand';
import { callAuthCloudFunction } from '@/app/requests/cloudFunctions';
import { DEFAULT_BOOK_SETTINGS } from '@/app/settings/learnSettings';
import { onLearnSettingsUpdate, readLearnSettings, updateLearnSettings } from '@/app/settings/updateLearnSettings';
import {
  loadLearnSettings,
  saveLearnSettings,
  updateBookSettings,
  useLearnSettings,
} from '@/app/settings/useLearnSettings';
import { useSettingsStore } from '@/app/settings/useSettingsStore';
import { shanghaiDay } from '@/app/values/days';
import type { JsonRecord } from '@/app/values/values';
import { getReviewBooksCompletedCount } from '@/books/reviewPractice';
import { DEFAULT_BOOK_ID, DEFAULT_BOOK_NAME, type FavoriteBook } from '@/data/books/favoriteRules';
import { useFavoriteBooksStore } from '@/data/books/useFavoriteBooksStore';
import { useMasteredElementsStore } from '@/data/books/useMasteredElementsStore';
import { useMistakeBooksStore } from '@/data/books/useMistakeBooksStore';
import { useReviewBooksStore } from '@/data/books/useReviewBooksStore';
import { findProgressIndex, type ProgressItem, progressPlace } from '@/data/courses/progressRecords';
import { useCourseStore } from '@/data/courses/useCourseStore';
import { UserDataSyncService } from '@/data/sync';
import { hasPendingUpload } from '@/data/sync/learnerStores';
import { useLearningStore } from '@/data/time/useLearningStore';
import { userDataApi } from '@/userDataApi';
import { markForClearing } from '@/data/user/session';
import { authApi } from '@/data/user/accountApi';
import { useUserStore } from '@/data/user/useUserStore';
import { useLearnerStores } from '@/home/start/useLearnerStores';
import { deriveLearningFigures } from '@/home/start/learningFigures';
import { normalizeReadingTargetMinutes } from '@/home/start/readingTarget';
import { useBookCounts } from '@/home/start/useBookCounts';
import { leaderboardUserId, readLeaderboard } from '@/profile/rankings/rankRules';
import { authenticate, giveUpSignIn, startSession } from '@/shell/auth/signIn';
import { agreeToTerms, startUp, useStartUp } from '@/shell/startUp';

import { leaveLessons, openTalks } from './practices';

export { DUE_AFTER_DAYS } from '@/data/books/reviewRules';
export { STATUSES, toHeatLevel, FOOTPRINT_WEEK_ROWS } from '@/home/start/learningFigures';
export { LONGEST_PAUSE_MS } from '@/study/reviewAnswers';
export { signOutAnyway } from '@/profile/signOutAnyway';
export { giveUpSignIn } from '@/shell/auth/signIn';
export { learnBook, learnLesson, openTalks, talk, teachWords, typeWords } from './practices';
export type { BookName, PracticeListener } from './practices';

// `--from` calls these functions of an earlier version of the app, so they and their options can't be renamed.

const mistakes = () => useMistakeBooksStore.getState();
/**
 * These getters fetch the state anew at each call. Zustand replaces the state object when
 * something changes, so a stored one would show old values.
 */
const reviews = () => useReviewBooksStore.getState();
const favourites = () => useFavoriteBooksStore.getState();
const mastered = () => useMasteredElementsStore.getState();
const courses = () => useCourseStore.getState();
const time = () => useLearningStore.getState();
const settings = () => useSettingsStore.getState();

/** While bundling, `device.ts` writes `true` here to simulate a future version, which stores more fields. */
const IS_FUTURE_VERSION = false;

/**
 * The phone number stands for the learner. It is null while nobody is signed in.
 */
export const learner = (): string | null => useUserStore.getState().user?.phone ?? null;

export const accountId = (): string => String(useUserStore.getState().user?._id ?? '');

/**
 * Returns nothing and doesn't wait, so it can also serve as a listener.
 */
const loadSettings = () => void settings().loadSettings();

/**
 * Loads what Home needs, and does nothing while nobody is signed in. The hook is called as a plain
 * function here, outside any component. Nothing is awaited, so the stores may still be loading
 * afterwards; `isAtRest` tells when they are done.
 */
function openHome(): void {
  if (!learner()) return;
  useLearnerStores();
  if (!settings().isLoaded) loadSettings();
  if (IS_FUTURE_VERSION) void loadLearnSettings();
}

/**
 * The listeners are set before `startUp`, so that they also notice what happens during it. A
 * learner who is still signed in from an earlier start gets to Home without `signIn`.
 */
export async function start(): Promise<void> {
  loadSettings();
  onLearnSettingsUpdate(loadSettings);
  AppState.addEventListener('change', (state) => {
    // Not awaited: the upload goes on by itself while the app is away.
    if (state === 'background') void UserDataSyncService.syncUpWhenAway();
  });
  await startUp();
  // The phase is read after `startUp`, which may have changed it. The terms are accepted only if
  // the app asks for them.
  if (useStartUp.getState().phase === 'asking') await agreeToTerms();
  openHome();
}

/**
 * `readCode` is a function because the code doesn't exist until `sendVerifyCode` has finished. A
 * finished code passed as a value would have to be known too early.
 */
export async function signIn(phone: string, readCode: () => string): Promise<void> {
  giveUpSignIn(); // as the app does when the learner types a phone number
  await authApi.sendVerifyCode(phone);
  await startSession(await authenticate('code', { phone, code: readCode(), password: '' }));
  openHome();
}

/**
 * Lessons are left first, while the learner is still signed in, so that whatever they save on
 * leaving belongs to the right account.
 */
export async function signOut(): Promise<void> {
  await leaveLessons();
  await useUserStore.getState().logout();
}

/**
 * Needs a signed-in learner, whose number is read at the beginning because both requests use it.
 * The first request sends a code and the second one deletes the account with it. If either fails,
 * the error goes to the caller, and the device is neither marked for clearing nor signed out.
 */
export async function deleteAccount(readCode: () => string): Promise<void> {
  const phone = learner()!;
  await callAuthCloudFunction('deleteAccount', { stage: 'sendCode', phone, code: undefined });
  await callAuthCloudFunction('deleteAccount', { stage: 'verifyAndDelete', phone, code: readCode() });
  await markForClearing();
  await useUserStore.getState().logout({ localOnly: true });
}

// ---- What a learner does

const PACK = 'pack';

/**
 * The meaning depends on the word alone, so all devices create the same entry: `cat` becomes
 * `cat的意思`.
 */
const item = (english: string) => ({ english, chinese: `${english}的意思` });

/**
 * Takes back the latest `master` that returned a function. Before the first one it does nothing.
 */
let undo = () => {};

/**
 * Gives an empty string if no book has this name. `file` turns that into null.
 */
const bookId = (name: string) => favourites().favoriteBooks.find((book) => book.name === name)?.id ?? '';

/** The first default book is renamed when another one is chosen. */
const isFirstDefaultBook = ({ id, firstId = id }: FavoriteBook): boolean => firstId === DEFAULT_BOOK_ID;

/**
 * Without a record the result is undefined, which `practise` counts as 0 seconds.
 */
const progressOf = (course: string): ProgressItem | undefined =>
  courses().progress[findProgressIndex(courses().progress, progressPlace(PACK, course, 'dictation')!)];

/**
 * Describes a session that ends now and began `seconds` ago, without letting any time pass.
 */
function session(seconds: number) {
  const now = Date.now();
  return {
    startedAt: new Date(now - seconds * 1000).toISOString(),
    endedAt: new Date(now).toISOString(),
    durationSeconds: seconds,
  };
}

/** Adds a random fraction, so that the checks can tell two changes apart by their values. */
const makeUnique = (value: number) => value + Math.random();

/**
 * Courses, words and books go by name here. Ids are looked up at the moment of the action, since
 * they can differ from device to device or change when another default book is chosen.
 */
export const deeds = {
  // The simulated future version files questions that end in 1 under `recite`, so a progress type
  // that the present version doesn't write here reaches the other devices.
  answer: (course: string, question: string) =>
    courses().updateCompletedQuestions(
      PACK,
      course,
      { [question]: { s: makeUnique(Date.now()) } },
      IS_FUTURE_VERSION && question.endsWith('1') ? 'recite' : 'dictation',
    ),
  // The store expects the new total and not the increase: with 30 seconds saved, 20 more are
  // passed on as 50, together with a session of 20.
  practise(course: string, seconds: number) {
    const before = progressOf(course)?.learnDurationSeconds ?? 0;
    return courses().setProgressLearnDuration(PACK, course, before + seconds, 'dictation', session(seconds));
  },
  complete: (course: string) => courses().markCourseCompleted(PACK, course),
  miss: (word: string) => mistakes().addMistake(item(word)),
  forgive: (word: string) => mistakes().removeMistake(word),
  learn: (word: string) => reviews().addLearningRecords(PACK, 'course', '', '', [item(word)]),
  favour: (word: string) => favourites().addFavorite(item(word)),
  unfavour: (word: string) => favourites().removeFavorite(word),
  createBook: (name: string) => favourites().createBook(name),
  file: (word: string, book: string) => favourites().addToBook(bookId(book) || null, item(word)),
  removeBook: (name: string) => favourites().removeBook(bookId(name)),
  // The id is looked up right after `createBook` has been called and before its promise settles,
  // so this relies on the new book being in the store at once.
  chooseDefaultBook: (name: string) =>
    Promise.all([favourites().createBook(name), favourites().setAsDefaultBook(bookId(name))]),
  // If no function comes back, `undo` keeps the one from an earlier word.
  async master(word: string) {
    const takeBack = await mastered().addElement(item(word));
    if (takeBack) undo = takeBack;
  },
  // Waits for the explicit save, so that the change is stored when the promise settles.
  undoMaster() {
    undo();
    return mastered().saveToStorage();
  },
  // A word that isn't mastered gives an empty id.
  unmaster: (word: string) =>
    mastered().removeElement(mastered().masteredElements.find(({ content }) => content.english === word)?.id ?? ''),
  open: (pack: string, course: string) => courses().updateActiveCourseMap(pack, course),
  setVolume: (volume: number) => settings().setKeyboardVolume(makeUnique(volume)),
  setTarget: (homeReadingTargetMinutes: number) => updateLearnSettings({ bookSettings: { homeReadingTargetMinutes } }),
  // Does nothing in the present version. The style follows from the value, so the two belong
  // together: 3 goes with `cloud` and 4 with `glass`. A view that shows 3 with `glass` has mixed
  // two changes.
  async setFutureSettings(value: number) {
    if (!IS_FUTURE_VERSION) return;
    updateBookSettings({ paper: value, wordInputStyle: value % 2 ? 'cloud' : 'glass' } as object);
    await saveLearnSettings();
  },
  addTime: (seconds: number) => time().addLearningTime(seconds),
};

/**
 * Waits on a timer while the store counts, unlike `practise` and `addTime`, which hand over the
 * seconds at once. The clock is paused before the time is saved.
 */
export async function study(seconds: number): Promise<void> {
  await time().startLearning();
  await new Promise((resolve) => setTimeout(resolve, seconds * 1000));
  time().pauseLearning();
  await time().saveTodayLearningTime();
}

/**
 * Seconds for each day, added up from the changes in the store and so independent of the list of
 * days that the store keeps. `watchStudyTime` begins a new object, and the one it returned earlier
 * stops changing.
 */
let counted: Record<string, number> = {};
useLearningStore.subscribe(({ learningDay, learningDailyTimeList, todayLearningTime }, before) => {
  if (learningDailyTimeList !== before.learningDailyTimeList) return; // the days were loaded or merged
  // Adds only the difference: when today's time goes from 40 to 45, the day gets 5 more.
  counted[learningDay] = (counted[learningDay] ?? 0) + todayLearningTime - before.todayLearningTime;
});

/** The returned object changes while the learner studies. */
export const watchStudyTime = (): Readonly<Record<string, number>> => (counted = {});

export const isStudying = () => time().isLearning;

export const endLesson = () => UserDataSyncService.syncUpAfterLesson();

/**
 * All four run at the same time. The first failure rejects the whole, while the others go on
 * unobserved.
 */
export async function synchronise(): Promise<void> {
  await Promise.all([
    UserDataSyncService.manualFullSync(),
    mistakes().manualFullSync(),
    reviews().manualFullSync(),
    favourites().manualFullSync(),
  ]);
}

export const hasSentAll = (): boolean => !hasPendingUpload();

/**
 * Describes this moment only: nothing waits for upload, and no store that is asked here is loading
 * or synchronising. Work that begins later isn't foreseen, so callers have to ask again after each
 * change.
 */
export const isAtRest = (): boolean =>
  hasSentAll() &&
  ![mistakes(), reviews(), favourites(), mastered()].some(({ isLoading, isSyncing }) => isLoading || isSyncing) &&
  !courses().isLoading;

// ---- The data that a learner sees, by name

/** `mood` is usually missing, since only the simulated future version of the app stores it. */
const describeEntry = ({ id, chinese, mood = '' }: JsonRecord) => [id, chinese, mood].join(' ').trim();

/**
 * A `paper` of 0 counts as not set. The present version gives an empty record, even if it has
 * received these fields.
 */
const futureSettings = (): Record<string, string> => {
  const { paper, wordInputStyle } = useLearnSettings.getState().bookSettings as JsonRecord;
  return IS_FUTURE_VERSION && paper ? { paper: String(paper), style: String(wordInputStyle) } : {};
};

/** Of two entries with the same name, the larger value counts. */
const byName = <Value extends string | number>(entries: readonly (readonly [string, Value])[]): Record<string, Value> =>
  Object.fromEntries(entries.toSorted(([, one], [, other]) => (one < other ? -1 : 1)));

/**
 * Today's running time replaces the saved entry of the same day, which can lag behind: with 100
 * saved and 130 running, the day shows 130. While the running time is 0, the saved entry stays.
 */
const days = () => {
  const { learningDailyTimeList, learningDay, todayLearningTime } = time();
  const seconds = byName(learningDailyTimeList.map(({ date, duration }) => [date, duration]));
  return todayLearningTime ? { ...seconds, [learningDay]: todayLearningTime } : seconds;
};

/**
 * Every part is a flat record, so that two views can be compared key by key. Each miss of a word
 * is an entry of its own, and its number stands in where `misses` has no value: a word missed
 * twice with one stored value `m` gives `miss m` and `miss 1`. A merge that loses a miss therefore
 * lacks a key, and not just a count. Volume appears only if it differs from the default.
 */
export const look = () => ({
  mistakes: byName(
    mistakes().mistakeList.flatMap(({ english, wrongCount, misses = [] }) =>
      Array.from({ length: wrongCount }, (_, index) => [`${english}, miss ${misses[index] ?? index}`, 1] as const),
    ),
  ),
  reviews: byName(
    reviews().reviewBooks.flatMap(({ date, items }) =>
      items.map((item) => [`${date} ${item.english}`, describeEntry(item)]),
    ),
  ),
  favourites: byName(
    favourites().favoriteBooks.flatMap((book) =>
      book.items.map((item) => [
        `${isFirstDefaultBook(book) ? DEFAULT_BOOK_NAME : book.name}: ${item.english}`,
        describeEntry(item),
      ]),
    ),
  ),
  books: byName(
    favourites().favoriteBooks.flatMap((book) => {
      // The first default book is left out, but its words still appear under `favourites` with the
      // fixed name, whatever it is called by now.
      if (isFirstDefaultBook(book)) return [];
      const { id, name, updatedAt } = book;
      // The book that is the default at present carries `DEFAULT_BOOK_ID`. If that is another book
      // than the first, it gets a second entry, so that a change of the default shows up in the
      // view.
      return [[name, updatedAt], ...(id === DEFAULT_BOOK_ID ? [['the default book', name] as const] : [])];
    }),
  ),
  mastered: byName(
    mastered().masteredElements.map(({ content, ...element }) => [
      content.english,
      describeEntry({ ...element, chinese: content.meaning }),
    ]),
  ),
  answers: byName(
    courses().progress.flatMap(({ courseId, type, completedQuestions }) =>
      Object.entries(completedQuestions).map(([question, { s }]) => [`${courseId} ${type} ${question}`, Number(s)]),
    ),
  ),
  completions: byName(
    courses().progress.flatMap(({ courseId, type, completionCount }) =>
      completionCount ? [[`${courseId} ${type}`, completionCount]] : [],
    ),
  ),
  practice: byName(
    courses().progress.flatMap(({ courseId, type, learnDurationSeconds }) =>
      learnDurationSeconds ? [[`${courseId} ${type}`, learnDurationSeconds]] : [],
    ),
  ),
  opened: byName(Object.entries(courses().activeCourseMap).map(([pack, { savedAt }]) => [pack, savedAt])),
  settings: {
    ...(settings().keyboardVolume !== DEFAULT_BOOK_SETTINGS.keyboardVolume && { volume: settings().keyboardVolume }),
    ...futureSettings(),
  } as Record<string, string | number>,
  sessions: byName(
    courses().progress.flatMap(({ sessions }) => sessions.map(({ id, durationSeconds }) => [id, durationSeconds])),
  ),
  days: days(),
});

export type View = ReturnType<typeof look>;

/**
 * `after` shows the stores before `saved` has settled. Whoever needs the stored data has to wait
 * for `saved`, which can also reject.
 */
type OnChange = (before: View, after: View, saved: Promise<unknown>) => void;

/**
 * Puts a wrapper around each named action in the store itself, so calls through `getState()` are
 * noticed, wherever they come from. Code that took the function out of the store earlier still
 * calls the old one. Watching the same store twice reports each call twice.
 */
function watchActions<State extends object>(
  store: StoreApi<State>,
  names: readonly (keyof State)[],
  onChange: OnChange,
): void {
  for (const name of names) {
    // Taken before the replacement: if `watched` looked it up by name, it would call itself
    // without end.
    const act = store.getState()[name] as (...given: unknown[]) => Promise<unknown>;
    const watched = (...given: unknown[]) => {
      const before = look();
      // Not awaited, so that the second view shows what the action changes at once, before
      // anything else can run. The caller gets the same promise as without the wrapper.
      const saved = act(...given);
      onChange(before, look(), saved);
      return saved;
    };
    store.setState({ [name]: watched } as Partial<State>);
  }
}

/**
 * Covers answers, practice time, completions, misses and learnt words. The matching `deeds` are
 * reported as well, since they fetch their actions from the same stores at each call.
 */
export function watchRecords(onChange: OnChange): void {
  watchActions(
    useCourseStore,
    ['updateCompletedQuestions', 'setProgressLearnDuration', 'markCourseCompleted'],
    onChange,
  );
  watchActions(useMistakeBooksStore, ['addMistake'], onChange);
  watchActions(useReviewBooksStore, ['addLearningRecords'], onChange);
}

export const talked = () => practiceTracker.store.getState().history;

// ---- The statistics on Home, in the books and in the ranking

export const FIRST_TARGET = DEFAULT_BOOK_SETTINGS.homeReadingTargetMinutes;

/**
 * The order matters: `ranking` in `figures` lists the seconds in this order, with the day first
 * and the year last.
 */
const PERIODS = ['daily', 'weekly', 'monthly', 'yearly'] as const;

/**
 * Gathers the numbers through the app's own functions where it has them, so that they can be
 * checked against the records in `look`. Needs the services, because the ranking is requested from
 * them.
 */
export async function figures() {
  time().calculateStats();
  await openTalks();
  // Read only now, since a state fetched before `calculateStats` wouldn't show what that has
  // changed.
  const { learningDailyTimeList, earlierDays, todayLearningTime } = time();
  // The day in Shanghai, whatever the time zone of this machine.
  const today = shanghaiDay(Date.now());
  const userId = leaderboardUserId(useUserStore.getState().user);
  // The four requests run at once, and `Promise.all` keeps their order. A learner without a place
  // in a ranking gets NaN there.
  const standings = await Promise.all(PERIODS.map((period) => userDataApi.getLeaderboard(userId, period)));
  const { reviewBooksToShow } = reviews();
  return {
    days: byName(
      [...earlierDays, ...Object.entries(days()).map(([date, duration]) => ({ date, duration }))].flatMap(
        ({ date, duration }) => (duration ? [[date, duration]] : []),
      ),
    ),
    today: todayLearningTime,
    target: normalizeReadingTargetMinutes((await readLearnSettings())?.bookSettings?.homeReadingTargetMinutes),
    ranking: standings.map((standing) => Number(readLeaderboard(standing).me?.scoreSeconds)),
    mistakes: byName(mistakes().mistakeList.map(({ english, wrongCount }) => [english, wrongCount])),
    due: byName(reviewBooksToShow.map(({ date, items }) => [date, items.length])),
    reviewed: getReviewBooksCompletedCount(reviewBooksToShow, courses().progress),
    favourites: byName(favourites().favoriteList.map(({ english }) => [english, 1])),
    mastered: byName(mastered().masteredElements.map(({ content }) => [content.english, 1])),
    completions: byName(
      courses().progress.flatMap(({ coursePackId, courseId, type, completionCount }) =>
        completionCount ? [[`${coursePackId} ${courseId} ${type}`, completionCount]] : [],
      ),
    ),
    answers: byName(
      courses().progress.flatMap(({ coursePackId, courseId, type, completedQuestions }) => {
        // Counts the answered questions instead of listing them as `look` does. Courses without
        // any are left out, so an empty record and a missing one look the same.
        const { length } = Object.keys(completedQuestions);
        return length ? [[`${coursePackId} ${courseId} ${type}`, length]] : [];
      }),
    ),
    sessions: byName(Object.entries(look().sessions).filter(([, seconds]) => seconds)),
    talk: talked(),
    counts: useBookCounts(today),
    habit: deriveLearningFigures([...earlierDays, ...learningDailyTimeList], todayLearningTime, today),
  };
}

export type Figures = Awaited<ReturnType<typeof figures>>;
