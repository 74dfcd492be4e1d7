/*
 * Plays whole cases through the app on a simulated phone. The tests act by the texts on the
 * screen, and `see` or `until` waits for the outcome. In between they change the device itself
 * through `phone.state`: the network, the key store or the files. `reopen` takes a phone and
 * returns the next one, and its callback can alter the storage before the app runs again. A
 * favorite book with a known name serves as the learner's work that has to survive.
 */
import { closeSync, openSync, readdirSync, writeFileSync, writeSync } from 'node:fs';
import { join } from 'node:path';
import { DatabaseSync } from 'node:sqlite';
import { pathToFileURL } from 'node:url';
import { setTimeout as wait } from 'node:timers/promises';
import { gunzipSync } from 'node:zlib';
import { expect, onTestFinished, test, vi } from 'vitest';
import { takePhoto } from '../../services/photos/testPhoto.ts';
import { until } from './phone.ts';
import { newNumber, openFirst, openSignedIn, openWithMode, type Phone, reopen, signInElsewhere } from './session.ts';

// Cases that only phones have, for example a broken key store or an app that Android ends.

const photo = await takePhoto();

/**
 * The tests can't see on the screen when a book is stored, so makeFavoriteBook waits this long
 * before a test may reopen the phone.
 */
const TIME_TO_SAVE_MS = 500;
const TIME_TO_UPLOAD_MS = 3000;

async function makeFavoriteBook(phone: Phone, name: string): Promise<void> {
  phone.open('lexivo://favoriteBook');
  await phone.press('新建收藏本');
  // Typing needs a focused field, and the open keyboard is the sign of it.
  await until(phone.views.isKeyboardOpen, () => 'the keyboard');
  await phone.type(name);
  await phone.press('确认创建');
  await phone.see(name);
  await wait(TIME_TO_SAVE_MS);
}

async function seeFavoriteBook(phone: Phone, name: string): Promise<void> {
  await phone.press('我的藏书');
  await phone.press('收藏本');
  await phone.see(name);
}

test('what a learner has goes up packed', async () => {
  const phone = await openSignedIn();
  onTestFinished(() => phone.close());
  await makeFavoriteBook(phone, '出国');
  // Spying starts after the book was made, so the calls searched below are those from signing out.
  const network = vi.spyOn(globalThis, 'fetch');
  for (const name of ['我的', '退出登录', '确认退出']) await phone.press(name);
  await phone.see('登录您的账号');
  const [, upload] = network.mock.calls.find(([address]) => String(address).includes('favoriteBook'))!;
  network.mockRestore();
  // gunzipSync throws for a body that isn't packed, so this line checks the packing as well as the
  // content.
  expect(gunzipSync(upload!.body as Uint8Array).toString()).toContain('出国');
});

test('a key store that breaks, and works again later, keeps nobody out or in, and costs no work', async () => {
  const phone = await openSignedIn(undefined, ({ state: { storage } }) => {
    storage.keyStore.isBroken = true;
  });
  await makeFavoriteBook(phone, '出国');
  const again = reopen(phone);
  await seeFavoriteBook(again, '出国');
  const repaired = reopen(again, ({ keyStore }) => {
    keyStore.isBroken = false;
  });
  await seeFavoriteBook(repaired, '出国');
  await until(
    () => repaired.state.storage.keyStore.secrets.size,
    () => 'the learner in the key store again',
  );
  const broken = reopen(repaired, ({ keyStore }) => {
    keyStore.isBroken = true;
  });
  onTestFinished(() => broken.close());
  // Without a network the book can only come from the phone itself, though the key store fails
  // again.
  broken.state.network = 'gone';
  await seeFavoriteBook(broken, '出国');
  broken.state.network = 'there';
  await makeFavoriteBook(broken, '旅行');
  // Clears the secrets but leaves `isBroken` alone. Reading a name without a value then returns
  // null instead of an error, so the app meets an empty key store rather than a failing one.
  const last = reopen(broken, ({ keyStore }) => keyStore.secrets.clear());
  await seeFavoriteBook(last, '旅行');
  for (const name of ['我的', '退出登录', '确认退出']) await last.press(name);
  await last.see('登录您的账号');
  // After signing out, no file whose name starts with "secure-" may stay in the cache.
  expect(readdirSync(last.state.storage.cache).filter((name) => name.startsWith('secure-'))).toEqual([]);
});

test('whoever opens the app on a damaged database is in, with what can still be read', async () => {
  const phone = await openSignedIn();
  await makeFavoriteBook(phone, '出国');
  const again = reopen(phone, ({ files }) => {
    const path = join(files, 'SQLite/lexivo.db');
    const database = new DatabaseSync(path);
    // Moves the write-ahead log into the main file and empties it. Otherwise SQLite could read the
    // page from the log and never meet the damage.
    database.exec('PRAGMA wal_checkpoint(TRUNCATE)');
    const { rootpage } = database.prepare("SELECT rootpage FROM sqlite_schema WHERE type = 'index'").get()!;
    database.close();
    const file = openSync(path, 'r+');
    // SQLite counts pages from 1, so with pages of 4096 bytes page 5 starts at 4 * 4096 = 16384.
    // The page belongs to an index, and overwriting its header leaves the rows of the table
    // readable.
    writeSync(file, Buffer.alloc(100, 77), 0, 100, (Number(rootpage) - 1) * 4096);
    closeSync(file);
  });
  onTestFinished(() => again.close());
  await seeFavoriteBook(again, '出国');
});

test('what was kept outside of a lesson is in the cloud before Android ends the app in the background', async () => {
  const number = newNumber();
  const phone = await openSignedIn(number);
  onTestFinished(() => phone.close());
  await makeFavoriteBook(phone, '出国');
  phone.switchScreen(false);
  // The upload has to happen in this time, after the screen went off and before the app ends.
  await wait(TIME_TO_UPLOAD_MS);
  phone.end();
  const { data } = await (await signInElsewhere(number)).call('favorite', 'getAllFavoriteBooks');
  // Demands exactly two books: the first may be anything, the second is the new one.
  expect(data).toMatchObject([{}, { name: '出国' }]);
});

test('a question that comes up while the app is away waits for the learner', async () => {
  const phone = await openWithMode('walkman');
  onTestFinished(() => phone.close());
  phone.open('lexivo://lesson/Text_airport?coursePackId=lexivo_book1012');
  await phone.press('开始播放');
  phone.switchScreen(false);
  await wait(500);
  phone.switchScreen(true);
  await phone.press('暂不允许');
  await until(
    () => phone.state.playedSounds.length,
    () => 'a sentence',
  );
});

test('two quick taps on the microphone send nothing', async () => {
  const phone = await openSignedIn();
  onTestFinished(() => phone.close());
  phone.open('lexivo://ai-talk');
  await phone.press('聊聊音乐');
  await phone.press('开始录音');
  await phone.press('同意并开始录音');
  await phone.press(/已录制/);
  await phone.see('没有录到声音，请再说一次。');
  // The recorder creates its folder and an empty file while it prepares. So an empty folder shows
  // that the recording was begun and its file deleted; without the folder, readdirSync would
  // throw.
  expect(readdirSync(join(phone.state.storage.cache, 'Audio'))).toEqual([]);
});

test('customer service opens in the browser, though the app has pages on the same site', async () => {
  const phone = await openFirst();
  onTestFinished(() => phone.close());
  await phone.press('验证码登录');
  await phone.press('联系我们');
  await until(
    () => phone.state.openedOutside.some((address) => address.endsWith('/support.html')),
    () => 'customer service',
  );
});

test('a picture is there for whoever chose it when Android ended the app meanwhile', async () => {
  // The picture is put into the storage before the app starts, where getPendingResultAsync hands
  // it out once.
  const phone = reopen(await openSignedIn(), (storage) => {
    const file = join(storage.cache, 'photo.jpg');
    writeFileSync(file, photo);
    storage.pendingPicture = { uri: pathToFileURL(file).href, mimeType: 'image/jpeg' };
  });
  onTestFinished(() => phone.close());
  await phone.press('我的');
  await phone.press('编辑');
  await phone.press('更换头像');
  await phone.press('继续'); // to the access to pictures
  // ImageManipulator is the cache folder for converted pictures, so an address with this name
  // means that the form shows the converted one.
  await until(
    () => phone.views.findTopmost(({ props }) => JSON.stringify(props).includes('ImageManipulator')),
    () => 'the picture in the form',
  );
});

test.each(['gone', 'hanging'] as const)(
  'with the screen off and the network %s, no lesson is passed over',
  async (tunnel) => {
    const phone = await openWithMode('walkman', { completionBehavior: 'nextLesson' });
    onTestFinished(() => phone.close());
    const { state } = phone;
    const [first, titles] = ['Excuse me, where is the check-in desk?', [] as string[]];
    // Notes a title only when it differs from the last one, so `times` counts separate
    // appearances: A, A, B, A holds A twice. `titles` is shared by all calls, so earlier
    // appearances count too.
    const hear = (title: string, times = 1) =>
      until(
        () => {
          const now = state.lockScreen?.title;
          if (now && now !== titles.at(-1)) titles.push(now);
          return titles.filter((heard) => heard === title).length >= times;
        },
        () => `"${title}" ${times} times, not only ${titles.join(' | ')}`,
      );
    phone.open('lexivo://lesson/Text_airport?coursePackId=lexivo_book1012');
    await phone.press('开始播放');
    await phone.press('暂不允许');
    await hear(first);
    state.network = tunnel;
    phone.switchScreen(false);
    // The third appearance means that the sentences came round again without a network, instead of
    // stopping or moving on.
    await hear(first, 3);
    state.network = 'there';
    await hear('Excuse me, I think this is my seat.');
  },
);
