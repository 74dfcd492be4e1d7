/*
 * Plays the life of learners on simulated devices that share a test server, and compares what the
 * devices hold in the end. The helpers do what a learner does: sign in, study, end a lesson,
 * synchronise. The tests then disturb the sync with lost requests or replies, a killed app, a full
 * or damaged disk, or a disk that fell back to an older state. The expected result follows one
 * rule: work is neither lost nor counted twice, and a removal counts only when a learner made it.
 * Faults from `planFaults` apply until their `times` are used up or the next call replaces them.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { DAY } from '@/app/values/days';
import { createDevice, type Device } from '@/testing/devices';
import { planFaults } from '@/testing/learner';
import { serve } from '@/testing/server';

/**
 * The modules are imported when `load` is called, not together with this file. All their exports
 * land in one object, so tests reach everything through `app`.
 */
const load = async () => ({
  ...(await import('@/app/config/env')),
  ...(await import('@/app/storage')),
  ...(await import('@/platform/keyValueStore')),
  ...(await import('@/app/settings/useLearnSettings')),
  ...(await import('@/data/sync')),
  ...(await import('@/data/collections/DailySyncService')),
  ...(await import('@/data/collections/collections')),
  ...(await import('@/data/collections/learnerDataApi')),
  ...(await import('@/data/books/useMistakeBooksStore')),
  ...(await import('@/data/books/useReviewBooksStore')),
  ...(await import('@/data/books/useFavoriteBooksStore')),
  ...(await import('@/data/books/useMasteredElementsStore')),
  ...(await import('@/data/courses/useCourseStore')),
  ...(await import('@/data/time/useLearningStore')),
  ...(await import('@/data/learner/learner')),
  ...(await import('@/testing/learner')),
});
type App = Awaited<ReturnType<typeof load>>;
type Phone = Device<App>;

/**
 * Takes the states as they are at the call. A test that wants to see the result of a change has to
 * call this again.
 */
const stores = (app: App) => ({
  mistakes: app.useMistakeBooksStore.getState(),
  reviews: app.useReviewBooksStore.getState(),
  favorites: app.useFavoriteBooksStore.getState(),
  mastered: app.useMasteredElementsStore.getState(),
  courses: app.useCourseStore.getState(),
  time: app.useLearningStore.getState(),
});

/** Does what the sign-in screen does. */
const signIn = (device: Phone, phone?: string) =>
  device.run(async (app) => {
    // The learner is stored before the sync starts, as the sync works for the stored learner. The
    // returned number lets another device sign in as the same learner.
    const learner = await app.signIn(phone);
    await app.persistUserInfo({ ...learner, id: learner.userId });
    await app.AppSyncService.initialSync(true);
    return learner.phone;
  });

/** The service ends the session, but the data stay on the device. */
const loseSession = (device: Phone) =>
  device.run(async (app) => {
    // `forgetLearnerData` saves pending changes before it empties the stores, so unsent work waits
    // on the disk for the next sign-in.
    await app.secureStorage.remove('@user_info');
    await app.forgetLearnerData();
  });

/**
 * The learner is still stored, so this is a plain start and no sign-in. Part of the sync can go on
 * after it returns, which is why many tests wait for the result.
 */
const restart = async (device: Phone) => {
  await device.restart();
  await device.run((app) => app.AppSyncService.initialSync());
};

/** As if the last daily download had been yesterday. */
const passDay = (device: Phone) =>
  device.run(async ({ DailySyncService }) =>
    DailySyncService.saveSyncStatus({
      ...(await DailySyncService.ensureSyncStatusReady()),
      fullDownloadAt: Date.now() - DAY,
    }),
  );

/** Synchronises everything, as the button in the settings does. */
const sync = (device: Phone) =>
  device.run(async (app) => {
    const { mistakes, reviews, favorites } = stores(app);
    // Rejects at the first failure while the other syncs go on, so a test that expects a failure
    // can't assume that they have stopped.
    await Promise.all([
      app.UserDataSyncService.manualFullSync(),
      mistakes.manualFullSync(),
      reviews.manualFullSync(),
      favorites.manualFullSync(),
    ]);
  });

const wait = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

/**
 * Gives true when everything went up, and false, not an error, when an upload failed.
 */
const endLesson = (device: Phone) => device.run((app) => app.UserDataSyncService.syncUpAfterLesson());

/**
 * Each call counts one more completion of the same course. That makes it a good probe for double
 * counting: sent once but merged twice, it would show as 2.
 */
const complete = (device: Phone) => device.run((app) => stores(app).courses.markCourseCompleted('p', 'c'));

const countCompletions = (device: Phone) => device.run((app) => stores(app).courses.getCourseCompletionCount('p', 'c'));

/**
 * Fetches the course progress alone, without sending what is pending here.
 */
const bringProgressDown = (device: Phone) =>
  device.run(async (app) => stores(app).courses.loadFromServer((await app.readStoredLearner())!.userId));

const word = (english: string) => ({ english, chinese: `${english}的意思` });

const miss = (device: Phone, english: string) => device.run((app) => stores(app).mistakes.addMistake(word(english)));

/** Adds a word to all books and to the progress. */
const study = (device: Phone, english: string) =>
  device.run(async (app) => {
    const { mistakes, reviews, favorites, mastered, courses } = stores(app);
    // The word itself is the key of the answer, so `everything` can list answers and words in the
    // same way.
    await Promise.all([
      mistakes.addMistake(word(english)),
      reviews.addLearningRecords('p', 'c', '', '', [word(english)]),
      favorites.addFavorite(word(english)),
      mastered.addElement(word(english)),
      courses.updateCompletedQuestions('p', 'c', { [english]: {} }),
    ]);
  });

/**
 * The lists are sorted, since the order in which words arrive doesn't matter. Mistakes carry their
 * count, as in "cat 3", so that a miss counted twice shows up.
 */
const everything = (device: Phone) =>
  device.run((app) => {
    const { mistakes, reviews, favorites, mastered, courses } = stores(app);
    return {
      mistakes: mistakes.mistakeList.map(({ english, wrongCount }) => `${english} ${wrongCount}`).sort(),
      reviews: reviews.reviewBooks.flatMap(({ items }) => items.map(({ english }) => english)).sort(),
      favorites: favorites.favoriteList.map(({ english }) => english).sort(),
      mastered: mastered.masteredElements.map(({ content }) => content.english).sort(),
      answers: courses.progress.flatMap(({ completedQuestions }) => Object.keys(completedQuestions)).sort(),
    };
  });

/**
 * The words must be given in alphabetical order, as `everything` sorts its lists. Each is expected
 * to be missed exactly once.
 */
const studied = (...words: string[]) => ({
  mistakes: words.map((english) => `${english} 1`),
  reviews: words,
  favorites: words,
  mastered: words,
  answers: words,
});

// Many tests plan failures that the app logs, which would bury the report of the test run.
beforeEach(() => {
  for (const method of ['log', 'info', 'warn', 'error'] as const)
    vi.spyOn(console, method).mockImplementation(() => {});
});

describe('two devices of one learner', { timeout: 30_000 }, () => {
  test('hold the same after a full synchronisation on each, whatever was done when', async () => {
    const [phone, tablet] = [await createDevice(load), await createDevice(load)];
    const number = await signIn(phone);
    await study(phone, 'cat');
    await sync(phone);
    await signIn(tablet, number);
    expect(await everything(tablet)).toEqual(studied('cat'));

    // From here both devices work on the same base, "cat", without knowing of each other.
    phone.isOffline = true;
    tablet.isOffline = true;
    await study(phone, 'dog');
    await study(tablet, 'pig');
    // "cat" was missed once before the devices parted and once more on each, so 3 is expected.
    // Taking the higher count of the two would give 2.
    await miss(phone, 'cat');
    await miss(tablet, 'cat');
    await phone.run((app) => stores(app).time.addLearningTime(300));
    await tablet.run((app) => stores(app).time.addLearningTime(120));
    await phone.run((app) => stores(app).favorites.removeFavorite('cat'));
    // The last element of the list is the oldest, "cat". The other device still has it, and must
    // not bring it back.
    await tablet.run((app) =>
      stores(app).mastered.removeElement(stores(app).mastered.masteredElements.at(-1)?.id ?? ''),
    );
    phone.isOffline = false;
    tablet.isOffline = false;

    // Both go at once, so either may download before the other has uploaded. The second round
    // brings each device what it missed in the first.
    await Promise.all([sync(phone), sync(tablet)]);
    await sync(phone);
    await sync(tablet);
    expect(await everything(phone)).toEqual({
      ...studied('cat', 'dog', 'pig'),
      mistakes: ['cat 3', 'dog 1', 'pig 1'],
      favorites: ['dog', 'pig'],
      mastered: ['dog', 'pig'],
    });
    expect(await everything(tablet)).toEqual(await everything(phone));
    // The time of a day isn't added up like the misses: of 300 and 120 the greater one counts on
    // both devices.
    for (const device of [phone, tablet])
      expect(await device.run((app) => stores(app).time.todayLearningTime)).toBe(300);
  });

  // At the reply, the server has already answered but the app hasn't noted anything. The downloads
  // and uploads listed here must all survive that.
  test.each(['getMistakes', 'syncMistakes', 'getAllFavoriteBooks', 'getReviews', 'syncMasteredElements'])(
    'lose nothing when the app is killed at the reply to %s',
    async (request) => {
      const [phone, tablet] = [await createDevice(load), await createDevice(load)];
      await signIn(tablet, await signIn(phone));
      await study(tablet, 'cat');
      await sync(tablet);

      await study(phone, 'pig');
      // Names the request whose reply ends the app, so "pig" may or may not have reached the cloud
      // by then.
      phone.killedBy = request;
      await expect(sync(phone)).rejects.toThrow('killed');
      await restart(phone);
      await study(phone, 'dog');
      await phone.run((app) => app.UserDataSyncService.syncUpAfterLesson());
      await sync(tablet);
      // "pig" must be there with a count of 1: sending it again after the restart may neither lose
      // it nor add a second miss.
      expect(await everything(tablet)).toEqual(studied('cat', 'dog', 'pig'));
      await sync(phone);
      expect(await everything(phone)).toEqual(studied('cat', 'dog', 'pig'));
    },
  );

  test('count what both have done, though one is started anew before its own goes up', async () => {
    const [phone, tablet] = [await createDevice(load), await createDevice(load)];
    await signIn(tablet, await signIn(phone));
    await complete(phone);
    // The completion is now on the disk from an earlier run and might have been sent. In fact it
    // wasn't, and the download must find that out.
    await phone.restart();
    await complete(tablet);
    await endLesson(tablet);
    await bringProgressDown(phone);
    // One completion came from the tablet and one is still unsent here. Taking the tablet's for
    // the own one would leave 1.
    expect(await countCompletions(phone)).toBe(2);
  });

  test('practise as it was set on either of them', async () => {
    const [phone, tablet] = [await createDevice(load), await createDevice(load)];
    const number = await signIn(phone);
    await signIn(tablet, number);
    await phone.run(async (app) => {
      await app.loadLearnSettings();
      app.updateBookSettings({ autoNextQuestion: true });
      app.updateWalkmanSettings({ playCount: 7 });
      await app.saveLearnSettings();
    });
    // The order matters: the phone must have sent its choices before the tablet asks for them.
    await sync(phone);
    await sync(tablet);
    await tablet.run(async (app) => {
      // Loads the settings from the disk, so the test also shows that the download was saved
      // there.
      await app.loadLearnSettings();
      const { bookSettings, practiceSettings } = app.useLearnSettings.getState();
      expect(bookSettings.autoNextQuestion).toBe(true);
      expect(practiceSettings.walkmanSettings.playCount).toBe(7);
    });
  });

  test('a lesson that ends while the last one is still on its way up is taken up after it', async () => {
    const phone = await createDevice(load);
    await signIn(phone);
    await study(phone, 'cat');
    // The delay of 1200 ms keeps the first upload on its way while "dog" is studied 200 ms later.
    await planFaults({ route: 'syncMistakes', delayMs: 1200, times: 1 });
    const first = phone.run((app) => app.UserDataSyncService.syncUpAfterLesson());
    await new Promise((resolve) => setTimeout(resolve, 200));
    await study(phone, 'dog');
    // Two calls at once, as both have to wait for the running upload. Neither may be turned away
    // or report a failure.
    const both = [1, 2].map(() => phone.run((app) => app.UserDataSyncService.syncUpAfterLesson()));
    await first;
    expect(await Promise.all(both)).toEqual([true, true]);
  });

  test('find at the next start what was studied without a network', async () => {
    const [phone, tablet] = [await createDevice(load), await createDevice(load)];
    const number = await signIn(phone);
    // The file never arrives, as if there were no network. The fault stays until `planFaults()`
    // without arguments clears it.
    await planFaults({ route: 'cosUploadFile', outcome: 'lose request' });
    await study(phone, 'cat');
    expect(await phone.run((app) => app.UserDataSyncService.syncUpAfterLesson())).toBe(false);
    await planFaults();

    await restart(phone);
    // The start sends pending work without being asked and doesn't wait for it, so the status is
    // polled until nothing is pending.
    await vi.waitFor(async () => {
      expect(
        await phone.run(async (app) => (await app.DailySyncService.ensureSyncStatusReady()).hasPendingChanges),
      ).toBe(false);
    }, 10_000);
    // A device that never had "cat" proves that the cloud has it, not just that the phone believes
    // so.
    await signIn(tablet, number);
    expect(await everything(tablet)).toEqual(studied('cat'));
  });

  test('see the next day what was learned on the other one, without asking for it', async () => {
    const [phone, tablet] = [await createDevice(load), await createDevice(load)];
    await signIn(tablet, await signIn(phone));
    // Hides the outer helper on purpose of this test's steps: here a lesson also includes the
    // studied word.
    const endLesson = (english: string) =>
      study(phone, english).then(() => phone.run((app) => app.UserDataSyncService.syncUpAfterLesson()));
    const lastSync = () => tablet.run((app) => app.DailySyncService.formatLastSyncDate());
    await endLesson('cat');
    await passDay(tablet);
    await planFaults({ route: 'getMistakes', outcome: 500, times: 1 });
    await restart(tablet);
    // One failed request holds back its own collection only: all the others arrive, and the
    // mistakes stay empty.
    await vi.waitFor(async () => expect(await everything(tablet)).toEqual({ ...studied('cat'), mistakes: [] }), 5000);
    // The day may count as synchronised only when every part came down. Otherwise the mistakes
    // would not be fetched at the next start.
    expect(await lastSync()).not.toBe('今天');
    await restart(tablet);
    await vi.waitFor(async () => expect(await lastSync()).toBe('今天'), 5000);
    expect(await everything(tablet)).toEqual(studied('cat'));

    // The daily download waits until the lesson is over, and keeps what was done meanwhile.
    await endLesson('dog');
    await passDay(tablet);
    await tablet.restart();
    await tablet.run(async (app) => {
      await app.AppSyncService.prepareStart();
      // The lesson begins before the sync does, so the daily download that is due finds a lesson
      // running and has to wait.
      await stores(app).time.startLearning();
      await app.AppSyncService.initialSync();
    });
    await study(tablet, 'pig');
    await wait(500);
    // After half a second "dog" is still missing, which shows that the download really was held
    // back.
    expect(await everything(tablet)).toEqual(studied('cat', 'pig'));
    await planFaults({ route: 'getMistakes', delayMs: 500 });
    // The pause lets the waiting download start. Its reply takes 500 ms, so the miss of "dog"
    // after 250 ms falls right into it.
    await tablet.run((app) => stores(app).time.pauseLearning());
    await wait(250);
    await miss(tablet, 'dog');
    await vi.waitFor(async () => expect(await lastSync()).toBe('今天'), 5000);
    expect(await everything(tablet)).toEqual({
      ...studied('cat', 'dog', 'pig'),
      mistakes: ['cat 1', 'dog 2', 'pig 1'],
    });
  });

  test('find each word in the favourite book it was put into, whichever book became the default one', async () => {
    const devices = [await createDevice(load), await createDevice(load)] as const;
    const [phone, computer] = devices;
    const number = await signIn(phone);
    // Looks for the start of the name, because a former default book gets a name with digits that
    // aren't known beforehand.
    const idOf = (app: App, start: string) =>
      stores(app).favorites.favoriteBooks.find(({ name }) => name.startsWith(start))!.id;
    const choose = (device: Phone, name: string) =>
      device.run((app) => stores(app).favorites.setAsDefaultBook(idOf(app, name)));
    const file = (device: Phone, name: string, english: string) =>
      device.run((app) => stores(app).favorites.addToBook(idOf(app, name), word(english)));
    // Digits are cut from the names and the words are sorted, so both devices can be compared with
    // a fixed text. The default book is recognised by its id.
    const shelf = (device: Phone) =>
      device.run((app) =>
        stores(app)
          .favorites.favoriteBooks.map(({ id, name, items }) =>
            [name.replace(/\d+/, ''), id === 'default' && '(default)', ...items.map(({ english }) => english).sort()]
              .filter(Boolean)
              .join(' '),
          )
          .sort(),
      );
    const syncAll = async () => {
      // Two rounds: in the first one the phone syncs before the computer has sent anything.
      for (const device of [...devices, ...devices]) await sync(device);
      expect(await shelf(phone)).toEqual(await shelf(computer));
    };
    for (const name of ['旅行', '考试']) await phone.run((app) => stores(app).favorites.createBook(name));
    await file(phone, '旅行', 'train');
    await file(phone, '默认收藏本', 'cat');
    await sync(phone);
    await signIn(computer, number);

    await choose(phone, '旅行');
    await sync(phone);
    // The computer doesn't know yet that the phone has chosen another default book, so its "默认收藏本"
    // is still the old one.
    await file(computer, '旅行', 'apple');
    await file(computer, '默认收藏本', 'grape');
    await syncAll();
    // "grape" stays with "cat" in the book that was the default when it was filed. Going by the id
    // "default" alone would put it into "旅行".
    expect(await shelf(phone)).toEqual(['收藏本_ cat grape', '旅行 (default) apple train', '考试']);

    await choose(phone, '收藏本_');
    await file(phone, '旅行', 'plane');
    // Both devices now choose a different default. The computer's choice comes last and stays,
    // while words filed under either name keep their book.
    await choose(computer, '考试');
    await file(computer, '考试', 'exam');
    await file(computer, '旅行', 'hotel');
    await syncAll();
    const all = ['收藏本_ cat grape', '旅行 apple hotel plane train', '考试 (default) exam'];
    expect(await shelf(phone)).toEqual(all);
    // A new device has nothing of its own to merge, so it shows the cloud's state as it is.
    const tablet = await createDevice(load);
    await signIn(tablet, number);
    expect(await shelf(tablet)).toEqual(all);
  });

  test('settings that are damaged during their upload take nothing back', async () => {
    const phone = await createDevice(load);
    await signIn(phone);
    await phone.run((app) => stores(app).courses.updateActiveCourseMap('p', 'c'));
    // The upload reaches the cloud, but the phone doesn't learn of it, so its notes still list the
    // upload as open.
    await planFaults({ route: 'syncUserSettings', outcome: 'lose reply' });
    await phone.run((app) => app.UserDataSyncService.syncUpAfterLesson());
    await planFaults();
    await phone.run(async ({ keyValueStore }) => {
      // A text cut off in the middle, as a broken write leaves it. Settings that can't be read
      // must not pass for settings that the learner has emptied.
      await keyValueStore.set('learn_settings', '{"activeCourseMap":{');
    });
    await restart(phone);
    await sync(phone);
    expect(await phone.run((app) => stores(app).courses.loadActiveCourseMap())).toHaveProperty('p');
  });

  test('a list that the device has damaged comes back from the cloud', async () => {
    const phone = await createDevice(load);
    await signIn(phone);
    await study(phone, 'cat');
    await sync(phone);
    await phone.run(async ({ storage, keyValueStore }) => {
      // One list is unreadable and the other is gone. In both cases "cat" is missing on the disk
      // although nobody removed it.
      await keyValueStore.set('@mistake_books', '[{"id":"book-2026');
      await storage.remove('@favorite_books');
    });
    await restart(phone);
    await study(phone, 'dog');
    await phone.run((app) => app.UserDataSyncService.syncUpAfterLesson());
    // The upload after the lesson has to fetch the damaged lists first. Sent as they are, they
    // would tell the cloud to remove "cat".
    expect(await everything(phone)).toEqual(studied('cat', 'dog'));
  });

  test('an answer that the disk has lost alone was not taken back', async () => {
    const phone = await createDevice(load);
    await signIn(phone);
    const answer = (course: string) =>
      phone.run((app) =>
        stores(app).courses.updateCompletedQuestions('p', course, { [course]: { text: 'long'.repeat(2500) } }),
      );
    for (const course of ['c1', 'c2', 'c3']) await answer(course);
    await endLesson(phone);
    await phone.run(async ({ keyValueStore }) => {
      const beside = (await keyValueStore.keys()).filter((key) => key.includes('_row_'));
      // Guards the premise: if no answer were stored beside the list, nothing would be lost and
      // the test would prove nothing.
      expect(beside).not.toEqual([]);
      await keyValueStore.removeMany(beside.slice(0, 1));
    });
    await restart(phone);
    await answer('c4');
    await endLesson(phone);
    // The lost answer returns from the cloud, and the new one joins it. Counted as a removal, it
    // would be missing here.
    expect((await everything(phone)).answers).toEqual(['c1', 'c2', 'c3', 'c4']);
  });
});

type Texts = [key: string, text: string][];

const readDisk = (device: Phone): Promise<Texts> =>
  device.run(async ({ keyValueStore }) => {
    const keys = await keyValueStore.keys();
    // Pairs texts with keys by position, so it relies on `getMany` answering in the order of the
    // keys.
    return (await keyValueStore.getMany(keys)).map((text, index) => [keys[index]!, text!]);
  });

/** Restarts the app with an older state of the disk. */
async function fallBack(device: Phone, texts: Texts): Promise<void> {
  await device.run(async ({ keyValueStore }) => {
    // Cleared first, so that keys written after the backup vanish as well. The restart is needed
    // because the stores in memory still hold the newer state. No sync is started here; the tests
    // do that themselves.
    await keyValueStore.clear();
    await keyValueStore.setMany(texts);
  });
  await device.restart();
}

describe('a disk that is older than what the cloud has from it', { timeout: 30_000 }, () => {
  test.each(['on the same installation', 'on a new one'])('takes nothing from the cloud: %s', async (where) => {
    const [phone, tablet] = [await createDevice(load), await createDevice(load)];
    const number = await signIn(phone);
    await study(phone, 'cat');
    await sync(phone);
    // This state knows "cat" only. Later "owl" goes up from the tablet and "dog" from this phone.
    const backup = await readDisk(phone);
    await signIn(tablet, number);
    await study(tablet, 'owl');
    await sync(tablet);
    await study(phone, 'dog');
    await sync(phone);

    // The disk no longer knows "dog", which this same device has sent. Compared with its last
    // upload, that looks like a removal, and it must not be taken for one.
    await fallBack(phone, backup);
    await phone.run(async (app) => {
      const { deviceIdentity } = await import('@/platform/deviceIdentity');
      // Another time of installation makes the app take itself for a new installation, as after a
      // backup was restored to a fresh one.
      if (where === 'on a new one') vi.spyOn(deviceIdentity, 'installedAt').mockResolvedValue('today');
      await app.AppSyncService.initialSync();
    });
    await study(phone, 'pig');
    // The sync of the start may still be running, so the lesson is ended again until it succeeds.
    await vi.waitFor(async () => expect(await endLesson(phone)).toBe(true), 10_000);
    const all = studied('cat', 'dog', 'owl', 'pig');
    expect(await everything(phone)).toEqual(all);
    await sync(tablet);
    expect(await everything(tablet)).toEqual(all);
  });

  test('counts once what had gone up since, and keeps what was set since', async () => {
    const phone = await createDevice(load);
    await signIn(phone);
    const open = (course: string) => phone.run((app) => stores(app).courses.updateActiveCourseMap('p', course));
    const setVolume = (keyboardVolume: number) =>
      phone.run(async (app) => {
        await app.loadLearnSettings();
        app.updateBookSettings({ keyboardVolume });
        await app.saveLearnSettings();
      });
    await complete(phone);
    await open('c1');
    await setVolume(30);
    // In this state the completion, "c1" and the volume 30 are still unsent, although all of them
    // go up right afterwards.
    const pending = await readDisk(phone);
    await endLesson(phone);
    await open('c2');
    await setVolume(60);
    await endLesson(phone);

    await fallBack(phone, pending);
    await phone.run((app) => app.AppSyncService.initialSync());
    await complete(phone);
    await endLesson(phone);
    // The old disk offers its completion once more. The cloud already has it, so only the new one
    // adds to it: 2, not 3.
    expect(await countCompletions(phone)).toBe(2);
    const opened = await phone.run((app) => stores(app).courses.loadActiveCourseMap());
    // "c1" looks unsent on the old disk, but it's older than "c2". The same goes for the volume:
    // 60 stays, and 30 doesn't return.
    expect(opened).toMatchObject({ p: { courseId: 'c2' } });
    await phone.run((app) => app.loadLearnSettings());
    expect(await phone.run((app) => app.useLearnSettings.getState().bookSettings.keyboardVolume)).toBe(60);
  });

  test('brings back no answers of a course that was finished since', async () => {
    const phone = await createDevice(load);
    await signIn(phone);
    await study(phone, 'cat');
    // The answer is pending in this state. It goes up next, and finishing the course then clears
    // it.
    const pending = await readDisk(phone);
    await endLesson(phone);
    await complete(phone);
    await endLesson(phone);

    await fallBack(phone, pending);
    await phone.run((app) => app.AppSyncService.initialSync());
    await sync(phone);
    // The word remains in all the books; just the answer must not return, as it belongs to a round
    // that is finished.
    expect(await everything(phone)).toEqual({ ...studied('cat'), answers: [] });
  });

  /** Two devices with the same id, as the second one is a copy of the first. */
  async function copyProfile(): Promise<[Phone, Phone]> {
    const first = await createDevice(load);
    const number = await signIn(first);
    await study(first, 'cat');
    await sync(first);
    const profile = await readDisk(first);
    const second = await createDevice(load);
    // Signs in on its own first; then the disk of the first device replaces everything that this
    // stored.
    await signIn(second, number);
    await fallBack(second, profile);
    await second.run((app) => app.AppSyncService.initialSync());
    return [first, second];
  }

  test('as of two copies of one profile, which are used by turns', async () => {
    const [first, second] = await copyProfile();
    // Each upload makes the notes of the other copy outdated, so the next one has to be refused
    // and merged before it can go up.
    for (const [device, english] of [
      [second, 'dog'],
      [first, 'pig'],
      [second, 'owl'],
    ] as const) {
      await study(device, english);
      await vi.waitFor(async () => expect(await endLesson(device)).toBe(true), 10_000); // the start may still sync
    }
    await sync(first);
    expect(await everything(first)).toEqual(studied('cat', 'dog', 'owl', 'pig'));
  });

  test('counts once what both copies had at their start, and one has sent since', async () => {
    const [first, second] = await copyProfile();
    await complete(first);
    const profile = await readDisk(first);
    // Both copies start with the same unsent completion, as if each had made it.
    await fallBack(first, profile);
    await fallBack(second, profile);
    // The first copy fetches before the second one sends, so it goes on from a cloud that doesn't
    // have the completion yet.
    await bringProgressDown(first);
    expect(await endLesson(second)).toBe(true);
    expect(await endLesson(first)).toBe(true);
    // Both send the same completion. Since it was on the disk at the start of both, it must count
    // once, not twice.
    expect(await countCompletions(first)).toBe(1);
  });

  test('keeps an answer that is newer than what a copy of the device has sent, though its first upload was lost', async () => {
    const [first, second] = await copyProfile();
    const answer = (device: Phone, text: string) =>
      device.run((app) => stores(app).courses.updateCompletedQuestions('p', 'c', { cat: { text } }));
    await answer(second, 'older');
    await vi.waitFor(async () => expect(await endLesson(second)).toBe(true), 10_000);
    await answer(first, 'newer');
    // The request doesn't arrive, but the app can't tell that from a lost reply, so it has to
    // consider that its upload may be in the cloud.
    await planFaults({ route: 'syncAllCourseProgress', outcome: 'lose request', times: 1 });
    expect(await endLesson(first)).toBe(false);
    expect(await endLesson(first)).toBe(true);
    const [course] = await first.run((app) => stores(app).courses.progress);
    // What the cloud has under this device's id is the "older" answer of the copy. Mistaking it
    // for the own lost upload would replace "newer".
    expect(course!.completedQuestions.cat).toMatchObject({ text: 'newer' });
  });

  test('counts what the cloud has refused, also when a copy of the device has sent as much meanwhile', async () => {
    const [first, second] = await copyProfile();
    await complete(second);
    await vi.waitFor(async () => expect(await endLesson(second)).toBe(true), 10_000);
    // The first copy builds on an outdated version, so the cloud refuses its upload. It has to
    // remember that this completion never arrived.
    await complete(first);
    await planFaults({ route: 'getAllCourseProgress', outcome: 'lose request', times: 1 });
    expect(await endLesson(first)).toBe(false); // refused, and the download fails
    await complete(second);
    expect(await endLesson(second)).toBe(true);
    expect(await endLesson(first)).toBe(true);
    // Two completions from the second copy and the refused one make 3. If the refused one passed
    // for sent, because the cloud has as many, the count would be 2.
    expect(await countCompletions(first)).toBe(3);
  });
});

describe('with services that keep no version numbers', { timeout: 30_000 }, () => {
  // Cuts the version fields out of the JSON text, together with a comma that follows them.
  const withoutVersions = (text: string) =>
    text.replace(/"(?:version|lastUploadVersion)":\d+,?|"baseVersions":\[[\d,]*\],?/g, '');

  beforeEach(() => {
    const send = globalThis.fetch;
    // Works in both directions: the server never sees the versions of the app, and the app never
    // sees those of the server.
    vi.spyOn(globalThis, 'fetch').mockImplementation(async (address, options) => {
      const { body } = options ?? {};
      const reply = await send(address, {
        ...options,
        ...(typeof body === 'string' && { body: withoutVersions(body) }),
      });
      // If the last field was cut, a comma remains before the closing brace, which JSON doesn't
      // allow. The old reply is handed over to keep its status and headers.
      return new Response(withoutVersions(await reply.text()).replace(/,\}$/, '}'), reply);
    });
    // Vitest runs the returned function after each test, so the other groups get the real `fetch`
    // again.
    return () => void vi.mocked(globalThis.fetch).mockRestore();
  });

  // Lets every write to IndexedDB fail as on a full disk, while reading goes on. The caller has to
  // restore it.
  const fillDisk = () =>
    vi.spyOn(IDBObjectStore.prototype, 'put').mockImplementation(() => {
      throw new DOMException('', 'QuotaExceededError');
    });

  test('an old disk takes nothing from the cloud', async () => {
    const phone = await createDevice(load);
    await signIn(phone);
    const open = (course: string) => phone.run((app) => stores(app).courses.updateActiveCourseMap('p', course));
    await study(phone, 'cat');
    await open('c1');
    await sync(phone);
    const backup = await readDisk(phone);
    await study(phone, 'dog');
    await open('c2');
    await sync(phone);
    await fallBack(phone, backup);
    await phone.run((app) => app.AppSyncService.initialSync());
    await study(phone, 'pig');
    await vi.waitFor(async () => expect(await endLesson(phone)).toBe(true), 10_000);
    // No version tells the cloud that this upload comes from an old disk, so the app itself has to
    // download before it sends.
    expect(await everything(phone)).toEqual(studied('cat', 'dog', 'pig'));
    const opened = await phone.run((app) => stores(app).courses.loadActiveCourseMap());
    expect(opened).toMatchObject({ p: { courseId: 'c2' } });
  });

  test('nor do settings from a disk that fell back to the middle of their upload', async () => {
    const phone = await createDevice(load);
    const number = await signIn(phone);
    const open = (pack: string) => phone.run((app) => stores(app).courses.updateActiveCourseMap(pack, 'c'));
    const send = () => phone.run((app) => app.UserDataSyncService.syncLearnSettings(`user-${number}`));
    await open('p1');
    await planFaults({ route: 'syncUserSettings', outcome: 'lose reply', times: 1 });
    // The cloud has "p1" now, but the call fails as its reply is lost. The backup that follows is
    // therefore from the middle of an upload.
    await expect(send()).rejects.toThrow();
    const backup = await readDisk(phone);
    await open('p2');
    await send();
    await fallBack(phone, backup);
    await open('p3');
    await send();
    const opened = await phone.run((app) => stores(app).courses.loadActiveCourseMap());
    // The old disk knows "p1" as an open upload and nothing of "p2". Finishing that upload without
    // a download would drop "p2".
    expect(Object.keys(opened).sort()).toEqual(['p1', 'p2', 'p3']);
  });

  test('a copy that brings nothing new draws no page and writes no list anew', async () => {
    const phone = await createDevice(load);
    await signIn(phone);
    await miss(phone, 'cat');
    await sync(phone);
    await phone.run(async (app) => {
      const { mistakeBooks } = stores(app).mistakes;
      await stores(app).mistakes.refresh();
      // Compares the object itself, not its content: the same list means that nothing was set
      // anew, so no page has a reason to draw.
      expect(stores(app).mistakes.mistakeBooks).toBe(mistakeBooks);
    });
  });

  test('a full device sends nothing that it would know nothing of after a restart', async () => {
    const phone = await createDevice(load);
    const number = await signIn(phone);
    await study(phone, 'cat');
    await sync(phone);
    const refusal = fillDisk();
    await study(phone, 'dog');
    await phone.run(async (app) => {
      const { mistakes, courses } = stores(app);
      await courses.updateActiveCourseMap('p', 'c');
      // Without versions, an upload that can't be noted on the disk couldn't be recognised after a
      // restart. So it has to fail with a message about the storage.
      await expect(mistakes.syncToServer()).rejects.toThrow('请检查存储空间');
      await expect(app.UserDataSyncService.syncLearnSettings(`user-${number}`)).rejects.toThrow('请检查存储空间');
    });
    refusal.mockRestore();
  });

  test('nor does it take what it would not have after a restart', async () => {
    const [phone, tablet] = [await createDevice(load), await createDevice(load)];
    await signIn(tablet, await signIn(phone));
    await miss(phone, 'cat');
    // "cat" is in the cloud, but the phone still has it as possibly unsent.
    await planFaults({ route: 'syncMistakes', outcome: 'lose reply', times: 1 });
    await endLesson(phone);
    await miss(tablet, 'dog');
    await sync(tablet);
    const refusal = fillDisk();
    // The phone can't save the merged list, so it must refuse the download instead of going on as
    // if it had it.
    await phone.run((app) => expect(stores(app).mistakes.refresh()).rejects.toThrow('请检查存储空间'));
    refusal.mockRestore();
    await restart(phone);
    await vi.waitFor(async () => expect(await endLesson(phone)).toBe(true), 10_000);
    await sync(tablet);
    // After the restart the phone knows just its old state. "dog" must not be lost through it, and
    // "cat" must not be counted a second time.
    expect((await everything(tablet)).mistakes).toEqual(['cat 1', 'dog 1']);
  });
});

test('what only a later version of the app knows stays as it came', async () => {
  const [phone, tablet] = [await createDevice(load), await createDevice(load)];
  const number = await signIn(phone);
  await signIn(tablet, number);
  // `paper` and `mood` stand for fields, and "recite" for a course type, that this version has no
  // use for.
  const settings = { isNew: true, paper: 'blue', bookSettings: { wordInputStyle: 'cloud', paper: 'red' } };
  const recited = { coursePackId: 'p', courseId: 'c', type: 'recite', completionCount: 2, mood: 'good' };
  const stamp = { timestamp: Date.now() };
  // Written straight to the cloud, past the stores, which would shape the data in the way of this
  // version.
  await tablet.run(async ({ learnerDataApi }) => {
    await learnerDataApi.syncUserSettings(`user-${number}`, settings, stamp);
    await learnerDataApi.syncAllCourseProgressToCloud(`user-${number}`, number, [recited], stamp);
  });

  // The phone has to know the cloud's document before it changes a setting, or there would be
  // nothing to keep.
  await sync(phone);
  await phone.run(async (app) => {
    await app.loadLearnSettings();
    app.updateBookSettings({ keyboardVolume: 30 });
    await app.saveLearnSettings();
    await stores(app).courses.markCourseCompleted('p', 'c');
  });
  await sync(phone);

  // Reads the cloud's copy directly, since the stores of a device might leave the unknown fields
  // out.
  const { data, progress } = await tablet.run(async ({ learnerDataApi, lookAtCollection }) => ({
    ...(await learnerDataApi.getUserSettings(`user-${number}`, { timestamp: Date.now() })),
    progress: await lookAtCollection('courseProgress', `user-${number}`),
  }));
  expect(data).toEqual({ ...settings, bookSettings: { ...settings.bookSettings, keyboardVolume: 30 } });
  // The completion made here gets an entry of its own. It neither replaces the unknown one nor
  // adds to its count of 2.
  expect(progress).toMatchObject([recited, { type: 'dictation', completionCount: 1 }]);
});

test('a lesson on a full device reaches the cloud, and stays there when the app is closed', async () => {
  const [phone, tablet] = [await createDevice(load), await createDevice(load)];
  const number = await signIn(phone);
  await study(phone, 'cat');
  await sync(phone);
  // Unlike in the group above, the services keep versions here, so the app may send from memory:
  // the cloud can refuse an outdated disk later.
  const refusal = vi.spyOn(IDBObjectStore.prototype, 'put').mockImplementation(() => {
    throw new DOMException('', 'QuotaExceededError');
  });
  await study(phone, 'dog');
  await endLesson(phone);
  await restart(phone); // the disk is still full
  await study(phone, 'owl');
  await phone.run((app) => stores(app).time.addLearningTime(300));
  await vi.waitFor(async () => expect(await endLesson(phone)).toBe(true), 5000);
  // "dog", "owl" and the 300 seconds were never written to the disk, so after this the cloud alone
  // has them.
  await phone.restart();
  refusal.mockRestore();
  await phone.run((app) => app.AppSyncService.initialSync());
  await study(phone, 'pig');
  await endLesson(phone);
  await signIn(tablet, number);
  expect(await everything(tablet)).toEqual(studied('cat', 'dog', 'owl', 'pig'));
  expect(await tablet.run((app) => stores(app).time.todayLearningTime)).toBe(300);
  // The disk is three words behind. Its gaps must not count as removals when "pig" goes up.
  expect(await everything(phone)).toEqual(studied('cat', 'dog', 'owl', 'pig'));
});

test('a download that replaces drops what is only here, also when the cloud has nothing newer', async () => {
  const phone = await createDevice(load);
  await signIn(phone);
  await study(phone, 'cat');
  await sync(phone);
  await study(phone, 'dog');
  // The cloud's copy is the one this phone sent last, so its version isn't new. "dog" has to go
  // all the same, as the download is asked to replace.
  await phone.run((app) => app.UserDataSyncService.manualDownload());
  await phone.run((app) => stores(app).mistakes.loadFromServer({ force: true }));
  expect(await everything(phone)).toMatchObject({ mistakes: ['cat 1'], mastered: ['cat'] });
});

test('a choice that no full disk has kept is not taken back at the next start', async () => {
  const phone = await createDevice(load);
  await signIn(phone);
  const open = (course: string) => phone.run((app) => stores(app).courses.updateActiveCourseMap('p', course));
  await open('c1');
  await sync(phone);
  // The disk has room for the small sync state, but not for the settings themselves.
  const { put } = IDBObjectStore.prototype;
  // A plain function, as `put` needs the object store as its `this`.
  const refusal = vi.spyOn(IDBObjectStore.prototype, 'put').mockImplementation(function (
    this: IDBObjectStore,
    value,
    key,
  ) {
    if (key === 'learn_settings') throw new DOMException('', 'QuotaExceededError');
    return put.call(this, value, key);
  });
  await open('c2');
  // "c2" goes up from memory and is noted as sent, while the settings on the disk still say "c1".
  await endLesson(phone);
  refusal.mockRestore();
  await restart(phone);
  await endLesson(phone);
  const opened = await phone.run((app) => stores(app).courses.loadActiveCourseMap());
  // At the next start "c1" differs from the last upload and looks like a newer choice. It's only
  // what the disk was left with.
  expect(opened).toMatchObject({ p: { courseId: 'c2' } });
});

test.each(['refresh', 'discard'])('a cloud that has lost its copies takes nothing from the device: %s', async (how) => {
  const phone = await createDevice(load);
  const number = await signIn(phone);
  await study(phone, 'cat');
  await sync(phone);
  await phone.run(async (app) => {
    const { callAuthCloudFunction } = await import('@/app/requests/cloudFunctions');
    // Deletes the account and signs in again with the same number, so the cloud is empty while the
    // device still believes it has sent everything.
    await callAuthCloudFunction('deleteAccount', { stage: 'sendCode', phone: number, code: undefined });
    await callAuthCloudFunction('deleteAccount', {
      stage: 'verifyAndDelete',
      phone: number,
      code: app.smsCode(number),
    });
    await app.signIn(number);
    const { mistakes, reviews, favorites, mastered, courses } = stores(app);
    // Even a download that discards local changes must not empty the books when the cloud has lost
    // its copy.
    const down = { force: how === 'discard' };
    await Promise.all([mistakes, reviews, favorites, mastered].map((store) => store.loadFromServer(down)));
    await courses.loadFromServer(`user-${number}`);
  });
  expect(await everything(phone)).toEqual(studied('cat'));
  await phone.run((app) => app.UserDataSyncService.syncUpAfterLesson());
  const tablet = await createDevice(load);
  await signIn(tablet, number);
  // A new device gets "cat", so the phone has sent all of it again and not just what changed.
  expect(await everything(tablet)).toEqual(studied('cat'));
});

describe('signing in', { timeout: 30_000 }, () => {
  test('joins what is here with the cloud, also when the first attempt fails half way', async () => {
    const [phone, tablet] = [await createDevice(load), await createDevice(load)];
    const number = await signIn(phone);
    await study(phone, 'cat');
    await sync(phone);
    await signIn(tablet, number);
    await study(tablet, 'dog');
    // A removal made before the session was lost has to survive too, though the cloud still lists
    // "cat" as a favourite.
    await tablet.run((app) => stores(app).favorites.removeFavorite('cat'));
    await loseSession(tablet);
    await study(phone, 'pig');
    await sync(phone);

    await planFaults({ route: 'getAllFavoriteBooks', outcome: 500, times: 1 });
    // Other collections may have been joined already when this one fails. The next attempt must
    // not join them a second time.
    await expect(signIn(tablet, number)).rejects.toThrow();
    await restart(tablet);
    await signIn(tablet, number);
    const both = { ...studied('cat', 'dog', 'pig'), favorites: ['dog', 'pig'] };
    expect(await everything(tablet)).toEqual(both);
    // The tablet may still be sending after its sign-in, so the phone repeats its sync until it
    // has everything.
    await vi.waitFor(async () => {
      await sync(phone);
      expect(await everything(phone)).toEqual(both);
    });
  });

  test('goes on where the last attempt failed, and needs nothing twice from a bad network', async () => {
    const device = await createDevice(load);
    const number = await signIn(device);
    await study(device, 'cat');
    await loseSession(device);
    await planFaults({ route: 'getAllFavoriteBooks', outcome: 500 });
    await expect(signIn(device, number)).rejects.toThrow();
    // The mistakes came down in the first attempt, so the second one succeeds although they can't
    // be fetched now. If it started all over, it would fail.
    await planFaults({ route: 'getMistakes', outcome: 500 });
    await signIn(device, number);
    await planFaults();
    expect(await everything(device)).toEqual(studied('cat'));
  });

  test('brings by and by what a new device could not have at once', async () => {
    const [phone, tablet] = [await createDevice(load), await createDevice(load)];
    const number = await signIn(phone);
    await study(phone, 'cat');
    await phone.run((app) => stores(app).time.addLearningTime(300));
    await sync(phone);

    const missing = ['getReviews', 'getAllCourseProgress', 'getAllLearningTime'];
    // Each of the three fails once. The sign-in has to succeed without them, and the app fetches
    // them later with no further action.
    await planFaults(...missing.map((route) => ({ route, outcome: 500, times: 1 })));
    await signIn(tablet, number);
    await vi.waitFor(async () => {
      expect(await everything(tablet)).toEqual(studied('cat'));
      expect(await tablet.run((app) => stores(app).time.todayLearningTime)).toBe(300);
    }, 10_000);
  });

  test('brings everything, also when a page has asked for one book before', async () => {
    const [phone, tablet] = [await createDevice(load), await createDevice(load)];
    const number = await signIn(phone);
    await study(phone, 'cat');
    await phone.run((app) => stores(app).courses.updateActiveCourseMap('p', 'c'));
    await sync(phone);
    await tablet.run(async (app) => {
      const learner = await app.signIn(number);
      await app.persistUserInfo({ ...learner, id: learner.userId });
      // One book has now been fetched before the first sync. That must not pass for a device that
      // already has everything.
      await stores(app).reviews.setup(learner.userId);
      await app.AppSyncService.initialSync();
      // Checked inside the same run, right after the sync, because the active course has to be
      // there when the start is over.
      expect(stores(app).courses.activeCourseMap).toHaveProperty('p');
    });
    expect(await everything(tablet)).toEqual(studied('cat'));
  });

  test('sends what only this device had, at the next start if the app was ended before', async () => {
    const [phone, tablet] = [await createDevice(load), await createDevice(load)];
    const number = await signIn(phone);
    phone.isOffline = true;
    await study(phone, 'cat');
    await loseSession(phone);
    phone.isOffline = false;

    // Ends the app while it uploads "cat", which so far is only on this device.
    phone.killedBy = 'cosUploadFile';
    // The upload may run after the sign-in has returned, so it's open whether this call fails.
    await signIn(phone, number).catch(() => {});
    // The name is cleared once the app has been killed. Restarting before that would test an
    // ordinary start.
    await vi.waitFor(() => expect(phone.killedBy).toBeNull(), 5000);
    await restart(phone);
    await vi.waitFor(
      async () => expect(await phone.run((app) => stores(app).mistakes.hasPendingUpload)).toBe(false),
      10_000,
    );
    await signIn(tablet, number);
    expect((await everything(tablet)).mistakes).toEqual(['cat 1']);
  });

  test('shows nothing of another learner, whose work waits for them', async () => {
    const phone = await createDevice(load);
    const anna = await signIn(phone);
    phone.isOffline = true;
    await study(phone, 'cat');
    await loseSession(phone);
    phone.isOffline = false;

    const ben = await signIn(phone);
    expect(await everything(phone)).toEqual(studied());
    await study(phone, 'dog');
    // Upload, end of the session, clearing: the order of a real sign-out. The clearing must spare
    // what the other learner hasn't sent.
    await phone.run((app) => app.AppSyncService.uploadBeforeLogout());
    await loseSession(phone);
    await phone.run((app) => app.clearDevice());

    await signIn(phone, anna);
    // "cat" was studied offline and never went up before, so it can only come from what the device
    // kept for this learner.
    expect(await everything(phone)).toEqual(studied('cat'));
    await loseSession(phone);
    await signIn(phone, ben);
    expect(await everything(phone)).toEqual(studied('dog'));
  });

  test('counts a lesson once whose upload got no reply before another learner came and went', async () => {
    const phone = await createDevice(load);
    const anna = await signIn(phone);
    // The completion reaches the cloud, but the phone keeps it as an upload without a reply.
    await planFaults({ route: 'syncAllCourseProgress', outcome: 'lose reply' });
    await complete(phone);
    await phone.run((app) => app.UserDataSyncService.syncUpAfterLesson());
    await loseSession(phone);
    await planFaults();

    await signIn(phone);
    await loseSession(phone);
    await phone.run((app) => app.clearDevice());

    await signIn(phone, anna);
    // That note has to outlast the other learner's stay. Without it, the completion here would be
    // added to the same one in the cloud.
    expect(await countCompletions(phone)).toBe(1);
  });
});

test('a course opened while everything is synchronised, or after the session has ended, stays so', async () => {
  const phone = await createDevice(load);
  const number = await signIn(phone);
  const open = (course: string) => phone.run((app) => stores(app).courses.updateActiveCourseMap('p', course));
  const opened = async () => (await phone.run((app) => stores(app).courses.loadActiveCourseMap())).p?.courseId;
  await open('c1');
  await loseSession(phone);
  await signIn(phone, number);
  expect(await opened()).toBe('c1');

  const synchronised = sync(phone);
  // Gives the sync time to start, so that "c2" is chosen in the middle of it.
  await new Promise((resolve) => setTimeout(resolve, 5));
  await open('c2');
  await synchronised;
  await sync(phone);
  expect(await opened()).toBe('c2');
});

test('nobody is signed out while something of theirs is only here', { timeout: 30_000 }, async () => {
  const phone = await createDevice(load);
  await signIn(phone);
  const leave = () => phone.run((app) => app.AppSyncService.uploadBeforeLogout());
  await study(phone, 'cat');
  phone.isOffline = true;
  // "cat" is nowhere but here, so leaving must fail until it has gone up, first for want of a
  // network and then because of the server.
  await expect(leave()).rejects.toThrow('请检查网络后再退出登录');
  phone.isOffline = false;
  await planFaults({ route: 'syncMistakes', outcome: 500, times: 1 });
  await expect(leave()).rejects.toThrow('服务暂时不可用');
  await leave();
  expect(await phone.run((app) => stores(app).mistakes.hasPendingUpload)).toBe(false);
  // Before signing out, the app checks by a download whether the cloud has everything. Here this download fails.
  await planFaults({ route: 'getMistakes', outcome: 500 });
  await expect(leave()).rejects.toThrow('服务暂时不可用');
  await planFaults();
  await leave();
});

test('a book that never came down keeps nobody signed in who has nothing to send', async () => {
  const phone = await createDevice(load);
  await planFaults({ route: 'getReviews', outcome: 500 });
  // Whether this sign-in fails doesn't matter; what counts is that the reviews never arrive.
  await signIn(phone).catch(() => {});
  // Must not reject: a book that can't be fetched is no reason to stay when nothing waits to be
  // sent.
  await phone.run((app) => app.AppSyncService.uploadBeforeLogout());
  await planFaults();
});

test('a lesson that ends while its learner signs out goes up too', async () => {
  const phone = await createDevice(load);
  const number = await signIn(phone);
  const complete = (course: string) => phone.run((app) => stores(app).courses.markCourseCompleted('p', course));
  await complete('c1');
  // The upload of "c1" takes 600 ms, so "c2" is finished after 300 ms, while the sign-out is still
  // waiting.
  await planFaults({ route: 'syncAllCourseProgress', delayMs: 600, times: 1 });
  const left = phone.run((app) => app.AppSyncService.uploadBeforeLogout());
  await new Promise((resolve) => setTimeout(resolve, 300));
  await complete('c2');
  await left;
  await loseSession(phone);
  await phone.run((app) => app.clearDevice());

  await signIn(phone, number);
  // The device was cleared, so the completion comes from the cloud. The sign-out must therefore
  // have sent a second upload for "c2".
  expect(await phone.run((app) => stores(app).courses.getCourseCompletionCount('p', 'c2'))).toBe(1);
});

test('with services that just keep the last upload, two devices in turns lose nothing', async () => {
  let last = '';
  // Keeps a single file: a PUT replaces it and a GET returns it. Calls of cloud functions come as
  // POST and get just an address, to upload to or to download from.
  const address = await serve(({ method, path, body }) => {
    if (method === 'PUT') last = body;
    if (method !== 'POST') return [200, last];
    const { action, key } = JSON.parse(body);
    const data =
      action === 'cosUploadFile' ? `${address}/${key}` : action === 'getMistakes' && last ? address + path : null;
    return [200, { success: true, data }];
  });
  const devices = [await createDevice(load), await createDevice(load)] as const;
  let phone: string | undefined;
  for (const device of devices) {
    await device.run(({ env }) =>
      Object.assign(env, { MISTAKE_CLOUD_FUNCTION_URL: address, USER_DATA_CLOUD_FUNCTION_URL: address }),
    );
    phone = await signIn(device, phone);
  }
  const words = ['one', 'two', 'three', 'four'];
  for (const [turn, english] of words.entries()) {
    // The devices alternate, so from the second word on each has to fetch the other's list before
    // it replaces the file.
    const device = devices[turn % 2]!;
    await miss(device, english);
    await device.run((app) => stores(app).mistakes.syncToServer());
  }
  // The server merges nothing, so the last upload alone must contain all four words.
  for (const english of words) expect(last).toContain(`"${english}"`);
});
