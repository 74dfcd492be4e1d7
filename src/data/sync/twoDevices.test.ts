/*
 * Checks that two devices signed in to the same learner end up with equal data after each has
 * worked on its own. Both start from one shared state, go offline, add and remove different
 * things, then come back and synchronise at the same time. The helpers run one action of a store
 * on a given device, and `everything` reduces the five stores to sorted texts that can be compared
 * between devices.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { createDevice, type Device } from '@/testing/devices';

/**
 * The modules are imported when the function is called, not when the test file loads. Their
 * exports are spread into one object, so of two equal names the later module's would win.
 */
const load = async () => ({
  ...(await import('@/data/sync')),
  ...(await import('@/data/books/useMistakeBooksStore')),
  ...(await import('@/data/books/useReviewBooksStore')),
  ...(await import('@/data/books/useFavoriteBooksStore')),
  ...(await import('@/data/books/useMasteredElementsStore')),
  ...(await import('@/data/courses/useCourseStore')),
  ...(await import('@/data/user/learner')),
  ...(await import('@/testing/learner')),
});
type App = Awaited<ReturnType<typeof load>>;
type Phone = Device<App>;

/**
 * Zustand replaces its state on a change, so the data fields here are those of the moment of the
 * call. Take them anew after an action.
 */
const stores = (app: App) => ({
  mistakes: app.useMistakeBooksStore.getState(),
  reviews: app.useReviewBooksStore.getState(),
  favorites: app.useFavoriteBooksStore.getState(),
  mastered: app.useMasteredElementsStore.getState(),
  courses: app.useCourseStore.getState(),
});

/** The road of the sign-in screen. */
const signIn = (device: Phone, phone?: string) =>
  device.run(async (app) => {
    // Returns the phone number, so that a second device can sign in as the same learner.
    const learner = await app.signIn(phone);
    await app.persistUserInfo({ ...learner, id: learner.userId });
    await app.AppSyncService.initialSync(true);
    return learner.phone;
  });

/** The full synchronisation of the settings panel. */
const sync = (device: Phone) =>
  device.run(async (app) => {
    const { mistakes, reviews, favorites } = stores(app);
    // Mastered words and course answers have no call of their own in this list, yet the test
    // expects them to arrive too.
    await Promise.all([
      app.UserDataSyncService.manualFullSync(),
      mistakes.manualFullSync(),
      reviews.manualFullSync(),
      favorites.manualFullSync(),
    ]);
  });

const word = (english: string) => ({ english, chinese: `${english}的意思` });

const miss = (device: Phone, english: string) => device.run((app) => stores(app).mistakes.addMistake(word(english)));
const learn = (device: Phone, english: string) =>
  device.run((app) => stores(app).reviews.addLearningRecords('p', 'c', 't', '', [word(english)]));
const star = (device: Phone, english: string) => device.run((app) => stores(app).favorites.addFavorite(word(english)));
const master = (device: Phone, english: string) => device.run((app) => stores(app).mastered.addElement(word(english)));
const answer = (device: Phone, question: string) =>
  device.run((app) => stores(app).courses.updateCompletedQuestions('p', 'c', { [question]: {} }));

/**
 * Sorted, because the devices may hold the same entries in a different order.
 */
const everything = (device: Phone) =>
  device.run((app) => {
    const { mistakes, reviews, favorites, mastered, courses } = stores(app);
    return {
      mistakes: mistakes.mistakeList.map(({ english, wrongCount }) => `${english} ${wrongCount}`).sort(),
      reviews: reviews.reviewBooks.flatMap(({ items }) => items.map(({ english }) => english)).sort(),
      favorites: favorites.favoriteList.map(({ english, bookName }) => `${bookName} ${english}`).sort(),
      mastered: mastered.masteredElements.map(({ content }) => content.english).sort(),
      answers: courses.progress.flatMap(({ completedQuestions }) => Object.keys(completedQuestions)).sort(),
    };
  });

beforeEach(() => {
  for (const method of ['log', 'info', 'warn', 'error'] as const)
    vi.spyOn(console, method).mockImplementation(() => {});
});

describe('two devices of one learner', () => {
  test('hold the same after a full synchronisation on each, whatever was done when', async () => {
    const [phone, tablet] = [await createDevice(load), await createDevice(load)];
    const number = await signIn(phone);
    await Promise.all([
      miss(phone, 'cat'),
      learn(phone, 'cat'),
      star(phone, 'cat'),
      master(phone, 'cat'),
      answer(phone, 'q1'),
    ]);
    // The phone has to finish before the tablet signs in, since the tablet's first synchronisation
    // fetches what is there by then.
    await sync(phone);
    await signIn(tablet, number);
    expect(await everything(tablet)).toEqual(await everything(phone));

    phone.isOffline = true;
    tablet.isOffline = true;
    for (const [device, english] of [
      [phone, 'dog'],
      [tablet, 'pig'],
    ] as const) {
      // Both devices miss "cat" once more, from 1 to 2 on each. The merged count must be 1 + 1 + 1
      // = 3; taking the larger count would give 2.
      await miss(device, 'cat');
      await miss(device, english);
      await learn(device, english);
      await star(device, english);
      await master(device, english);
      await answer(device, english);
    }
    await phone.run((app) => stores(app).favorites.removeFavorite('cat'));
    // New elements stand in front, so the last one is the oldest, "cat". The phone still has it,
    // and the removal must win there.
    await tablet.run((app) => stores(app).mastered.removeElement(stores(app).mastered.masteredElements.at(-1)!.id));
    phone.isOffline = false;
    tablet.isOffline = false;

    // Run at the same time, either device may read before the other has written. The phone's
    // second run fetches what it could have missed, and the tablet's comes before the last
    // comparison.
    await Promise.all([sync(phone), sync(tablet)]);
    await sync(phone);
    expect(await everything(phone)).toEqual({
      mistakes: ['cat 3', 'dog 1', 'pig 1'],
      reviews: ['cat', 'dog', 'pig'],
      favorites: ['默认收藏本 dog', '默认收藏本 pig'],
      mastered: ['dog', 'pig'],
      answers: ['dog', 'pig', 'q1'],
    });
    await sync(tablet);
    expect(await everything(tablet)).toEqual(await everything(phone));
  });
});
