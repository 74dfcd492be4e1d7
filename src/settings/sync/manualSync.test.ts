/*
 * Runs manual synchronisation on simulated devices and disturbs it in controlled ways: a device
 * goes offline, or planFaults makes chosen server routes fail or answer late. The helpers at the
 * top run code inside a device, where the stores and services are those that `load` imported for
 * it. The tests check both what the learner is told and what is left on the device, such as
 * pending changes, settings and books.
 */
import { expect, test, vi } from 'vitest';
import { createDevice, type Device } from '@/testing/devices';
import { planFaults } from '@/testing/learner';

/**
 * The imports are made inside the function, so that they happen when a device loads its app and
 * not once at the top for all devices. The exports are merged into one flat object, in which a
 * later module would replace an equal name from an earlier one.
 */
const load = async () => ({
  ...(await import('./manualSync')),
  ...(await import('@/app/settings/updateLearnSettings')),
  ...(await import('@/data/books/useFavoriteBooksStore')),
  ...(await import('@/data/collections/DailySyncService')),
  ...(await import('@/data/books/useMasteredElementsStore')),
  ...(await import('@/data/learner/learner')),
  ...(await import('@/data/sync')),
  ...(await import('@/testing/learner')),
});
type Phone = Device<Awaited<ReturnType<typeof load>>>;

/**
 * Ends with a first synchronisation, so that a test begins with nothing unsent. The returned
 * number lets a second device sign in as the same learner.
 */
const signIn = (device: Phone, phone?: string) =>
  device.run(async (app) => {
    const learner = await app.signIn(phone);
    await app.persistUserInfo({ ...learner, id: learner.userId });
    await app.AppSyncService.initialSync(true);
    return learner.phone;
  });

/**
 * The word font is a small setting that is easy to compare between devices.
 */
const choose = (device: Phone, wordFontFamily: string) =>
  device.run((app) => app.updateLearnSettings({ bookSettings: { wordFontFamily } }));
const chosen = (device: Phone) =>
  device.run(async (app) => (await app.readLearnSettings())?.bookSettings?.wordFontFamily);
/**
 * The same check that decides whether the download button asks before overwriting.
 */
const isAsked = (device: Phone) => device.run((app) => app.hasUnsentChanges());

// Follows one setting through two devices: the phone uploads "serif", the tablet receives it and
// changes it to "rounded", and a download brings "serif" back.
test('a setting that only this device has is not dropped by a download unasked', { timeout: 30_000 }, async () => {
  for (const method of ['log', 'warn', 'error'] as const) vi.spyOn(console, method).mockImplementation(() => {});
  const [phone, tablet] = [await createDevice(load), await createDevice(load)];
  const number = await signIn(phone);
  expect(await isAsked(phone)).toBe(false);
  await choose(phone, 'serif');
  expect(await isAsked(phone)).toBe(true);

  // Without a network, both ways must report a failure. Only handleUpload puts the error's reason
  // into its message, so the wording about the network is expected there alone.
  phone.isOffline = true;
  expect(await phone.run((app) => app.handleUpload())).toMatchObject({
    title: '错误',
    message: expect.stringMatching(/网络/),
  });
  expect(await phone.run((app) => app.handleFullSync())).toMatchObject({ title: '错误' });
  phone.isOffline = false;
  expect(await phone.run((app) => app.handleUpload())).toMatchObject({ title: '成功' });
  expect(await isAsked(phone)).toBe(false);
  // A failed upload must not create pending changes out of nothing, or the next download would ask
  // about changes that don't exist.
  phone.isOffline = true;
  expect(await phone.run((app) => app.handleUpload())).toMatchObject({ title: '错误' });
  expect(await isAsked(phone)).toBe(false); // nothing has changed
  phone.isOffline = false;

  await signIn(tablet, number);
  expect(await chosen(tablet)).toBe('serif');
  await choose(tablet, 'rounded');
  expect(await isAsked(tablet)).toBe(true);
  // Calls downloadAll directly, without the question that the download button would ask at this
  // point, so "rounded" is dropped and nothing is left unsent.
  expect(await tablet.run((app) => app.downloadAll())).toMatchObject({ title: '成功' });
  expect([await chosen(tablet), await isAsked(tablet)]).toEqual(['serif', false]);
});

test.each(['handleUpload', 'handleFullSync'] as const)(
  'a book that did not go up is tried again at the next start, and the settings say so: %s',
  async (sync) => {
    for (const method of ['log', 'warn', 'error'] as const) vi.spyOn(console, method).mockImplementation(() => {});
    const phone = await createDevice(load);
    await signIn(phone);
    await phone.run((app) => app.useFavoriteBooksStore.getState().createBook('学校'));
    // Only the favourite books fail. The study records can still succeed and mark everything as
    // synchronised, which is the case that keepPendingChanges corrects.
    await planFaults({ route: 'syncAllFavoriteBooks', outcome: 500 });
    expect(await phone.run((app) => app[sync]())).toMatchObject({ title: '错误' });
    // This is the flag that the settings show as "未同步".
    expect(await phone.run((app) => app.DailySyncService.getSyncStatus().hasPendingChanges)).toBe(true);
  },
);

test('a full synchronisation waits for uploads and downloads that are still running', { timeout: 30_000 }, async () => {
  for (const method of ['log', 'warn', 'error'] as const) vi.spyOn(console, method).mockImplementation(() => {});
  const phone = await createDevice(load);
  await signIn(phone);
  await phone.run((app) => app.useFavoriteBooksStore.getState().createBook('学校'));
  // Slows down one upload and one download, so that both are still under way when the full
  // synchronisation begins.
  await planFaults(
    { route: 'syncAllFavoriteBooks', delayMs: 1500, times: 1 },
    { route: 'getMasteredElements', delayMs: 1500, times: 1 },
  );
  // Not awaited, since these transfers have to overlap with the full synchronisation.
  const others = phone.run((app) =>
    Promise.all([
      app.UserDataSyncService.syncUpAfterLesson(),
      app.useMasteredElementsStore.getState().loadFromServer(),
    ]),
  );
  // Records the end of both transfers. The spy must have been called by the time handleFullSync
  // returns, which shows that it didn't overtake them.
  const isDone = vi.fn();
  void others.then(isDone);
  expect(await phone.run((app) => app.handleFullSync())).toMatchObject({ title: '成功' });
  expect(isDone).toHaveBeenCalled();
});

test('once a download is said to have failed, it takes no book away any more', { timeout: 30_000 }, async () => {
  for (const method of ['log', 'warn', 'error'] as const) vi.spyOn(console, method).mockImplementation(() => {});
  const phone = await createDevice(load);
  await signIn(phone);
  const createBook = (name: string) => phone.run((app) => app.useFavoriteBooksStore.getState().createBook(name));
  await createBook('学校');
  await phone.run((app) => app.handleUpload());
  await createBook('旅行');
  // The mistakes fail at once, while the favourite books answer a second later. If downloadAll
  // reported the failure without waiting, that late answer could still replace the books after
  // they were read below.
  await planFaults({ route: 'getMistakes', outcome: 403, times: 1 }, { route: 'getAllFavoriteBooks', delayMs: 1000 });
  const books = () => phone.run((app) => app.useFavoriteBooksStore.getState().favoriteBooks.map(({ name }) => name));
  expect(await phone.run((app) => app.downloadAll())).toMatchObject({ title: '错误' });
  // Compared with itself later instead of with fixed names: the failed download may or may not
  // have replaced the books, but they must not change after the failure was reported.
  const shown = await books();
  await phone.run((app) => app.handleUpload());
  expect(await books()).toEqual(shown);
});
