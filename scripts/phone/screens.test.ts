/*
 * Walks through the app's pages by links, presses, typing and the back key, and checks what is
 * then visible. Most tests share one `phone`, which is signed in before the first of them, so each
 * begins with a link that leads away from wherever the last one ended. Tests that need a fresh
 * history or storage open a phone of their own. After every test, the shared phone must have no
 * console errors but those of a slow voice.
 */
import { existsSync, mkdirSync, utimesSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { setTimeout as wait } from 'node:timers/promises';
import { afterAll, afterEach, beforeAll, expect, test, vi } from 'vitest';
import { addressOf } from '../../e2e/addresses.ts';
import { look, sizeWithin, takePhoto } from '../../services/photos/testPhoto.ts';
import { LONGEST_AVATAR_SIDE } from '../../services/files.ts';
import { LONGEST_PICTURE_SIDE } from '../../src/app/values/pictureSize.ts';
import { routeEntry, routesAt } from '../../src/app/routeTable.ts';
import { until } from './phone.ts';
import { openFirst, openSignedIn, type Phone } from './session.ts';

const linkTo = (path: string) => `lexivo:/${addressOf(path.replace('legacy/:packId', 'legacy/lexivo_book1012'))}`;

let phone: Phone;
beforeAll(async () => {
  phone = await openSignedIn();
});
/** The tests ignore this error: on a busy machine, the services sometimes generate a word's sound too late. */
const isSlowVoice = (complaint: string) => /音频准备失败.*aborted/.test(complaint);
afterEach(() => expect(phone.consoleErrors().filter((complaint) => !isSlowVoice(complaint))).toEqual([]));
// `phone` is still undefined if signing in has failed.
afterAll(() => phone?.close());

// The loop runs while the tests are collected, before `beforeAll`, so only the tests' bodies may
// use `phone`.
for (const name of routesAt('main', 'signedIn', 'always', 'overlay')) {
  const { path, title } = routeEntry(name);
  // No link can open a conversation.
  if (path === undefined || name === 'AiTalkSession') continue;
  test(`opens ${title} (${name}) by its link`, async () => {
    const headings = () => phone.views.headings().join();
    // Any change of the headings counts as another page. Two pages that follow each other in this
    // loop must therefore differ in their headings, or the wait never ends well.
    const before = headings();
    phone.open(linkTo(path));
    await until(
      () => headings() !== before,
      () => `another page than that of ${before}`,
    );
  });
}

// Each row has a path, the names to press in order, and last a name that only the open dialog
// shows. In the row of `练习模式`, two names are pressed and `选择练习模式` is what must appear and then go.
for (const [path, ...names] of [
  ['settings', '界面设置'],
  ['wordlibrary', '求辞书', '确认提交'],
  ['home', '设置阅读目标时长', '保存目标'],
  ['profile', '编辑', '保存修改'],
  ['profile', '学习身份', '确认选择'],
  ['profile', '登录密码', '确认设置'],
  ['profile', '意见反馈', '确认提交'],
  ['profile', '投诉', '投诉邮箱:'],
  ['profile', '退出登录', '确认退出'],
  ['profile', '注销账号', '验证并注销'],
  ['lesson/unit_airport', '学习设置', '发音设置'],
  ['lesson/unit_airport', '学习选项', '练习模式', '选择练习模式'],
  ['lesson/unit_airport', '学习选项', '暂停', '继续学习'],
  ['lesson/unit_airport', '学习选项', '重新开始', '确认从头再来'],
  ['lesson/unit_airport', '学习选项', '内容纠错', '确认提交'],
  ['lesson/unit_airport', '返回', '退出'],
]) {
  test(`the back key closes ${names.join(' › ')} (${path})`, async () => {
    phone.open(`lexivo://${path}`);
    const inside = names.at(-1)!;
    for (const name of names.slice(0, -1)) await phone.press(name);
    await phone.see(inside);
    await phone.back();
    await until(
      () => !phone.views.findNamed(inside),
      () => `"${inside}" to go`,
    );
  });
}

// `way` is pressed forwards, and `wayBack` has one name for each press of the back key. The first
// row leaves `设备管理` by its button before it opens `更新日志`, so the back key must not show that page
// again.
test.each([
  [
    'through the pages visited',
    () => openSignedIn(),
    ['我的', '设备管理', '返回', '更新日志', '产品更新'],
    ['编辑', '我的书架'],
  ],
  ['to the start from what a link has opened', () => openFirst('lexivo://assistant'), ['绑定助手'], ['验证码登录']],
])('the back key leads %s, and then out of the app', async (_where, open, way, wayBack) => {
  // Needs a phone of its own, since the test ends outside the app.
  const walker = await open();
  for (const name of way) await walker.press(name);
  for (const inside of wayBack) {
    await walker.back();
    await walker.see(inside);
  }
  // The last name of `wayBack` is on the first page, so the app is still open here and only one
  // more press leaves it.
  expect(walker.state.hasLeft).toBe(false);
  await walker.back();
  expect(walker.state.hasLeft).toBe(true);
  walker.close();
});

// The back key is pressed three times: the first press returns to the page with its dialog still
// open, the second closes the dialog, and the third leaves the app.
test('a link that comes while a dialog is open leads to its page, and the back key to the dialog again', async () => {
  const walker = await openSignedIn();
  await walker.press('设置阅读目标时长');
  await walker.see('保存目标');
  walker.open('lexivo://assistant');
  await walker.see('绑定助手');
  await wait(800); // until the former page is frozen
  expect(walker.views.findNamed('保存目标')).toBeUndefined();
  await walker.back();
  await walker.see('保存目标');
  await walker.back();
  await until(
    () => !walker.views.findNamed('保存目标'),
    () => 'the dialog to close',
  );
  expect(walker.state.hasLeft).toBe(false);
  await walker.back();
  expect(walker.state.hasLeft).toBe(true);
  walker.close();
});

test('the keyboard on the screen takes the room of the main menu, and goes with its page', async () => {
  const isThere = () => phone.views.findNamed('主菜单') !== undefined;
  phone.open('lexivo://wordlibrary');
  await phone.press('搜索教材、版本');
  await until(
    () => !isThere(),
    () => 'the menu to go',
  );
  await phone.press('三年级上册同步词汇'); // the first book, which the list draws at once
  await phone.see('立即学习');
  // Compares only the kind, so that a failure prints a short name instead of a whole tree of
  // views.
  expect(phone.views.focused()?.kind).toBeUndefined();
});

test('beside an open keyboard, a button of a list takes the first tap', async () => {
  phone.open('lexivo://wordlibrary');
  await phone.press('求辞书');
  await phone.press('我没资源，求收录');
  await phone.press('ISBN 码');
  await phone.type('978');
  // No step before this closes the keyboard, so the question about pictures comes only if this one
  // tap reaches the button.
  await phone.press('上传封面');
  await phone.press('暂不允许'); // to the access to pictures
  await phone.back();
  await phone.press('离开');
});

test('a dialog that begins with a field brings the keyboard', async () => {
  phone.open('lexivo://favoriteBook');
  await phone.press('新建收藏本');
  await until(phone.views.isKeyboardOpen, () => 'the keyboard');
  await phone.type('出国');
  await phone.press('确认创建');
  await phone.see('出国');
});

test('from one exercise to the next the keyboard comes back', async () => {
  phone.open('lexivo://knowledgebase/some-any/practice');
  for (let place = 1; place <= 5; place += 1) {
    // Waits for the new number first, or the next line could find an option of the exercise
    // before.
    await phone.see(`题目 ${place} / 5`);
    // An exercise has either options, the first of which starts with `A` and a space, or a field
    // to type in.
    const option = phone.views.findNamed(/^A ./);
    if (option) phone.views.touch(option);
    else {
      // The field isn't pressed, so the keyboard can only come from a focus that the app has set
      // itself.
      await until(phone.views.isKeyboardOpen, () => `the keyboard for exercise ${place}`);
      await phone.type('some');
    }
    await phone.press('提交并继续');
    await phone.press(place < 5 ? '下一题' : '完成练习');
  }
});

test('a film that begins before its page is drawn is seen, and can be seen again', async () => {
  phone.open('lexivo://knowledgebase/handbook/british');
  await phone.press('重新播放视频');
  await phone.press('/ɑː/');
  for (const isWide of [true, false]) {
    // The button is found before the turn and touched after it, so the touch goes to the same view
    // and not to one drawn anew.
    const replay = await phone.see('重新播放视频');
    phone.turn(isWide);
    expect(await phone.touch(replay), 'a turned phone goes on with its film').toBe(true);
  }
});

test('a key of a keyboard becomes a shortcut', async () => {
  phone.open('lexivo://settings');
  await phone.press('快捷键');
  await phone.press('编辑');
  await until(
    () => {
      // Presses the key again on each try, since the field may not listen yet on the first.
      phone.pressKey('F2');
      return phone.views.findTopmost(({ props }) => props.text === 'F2');
    },
    () => 'the key in its field',
  );
  await phone.press('保存');
  await phone.see('F2');
  await phone.back();
});

test('a picture of their own goes to the cloud, and nothing that their phone knows of it', async () => {
  const file = join(phone.state.storage.cache, 'photo.jpg');
  writeFileSync(file, await takePhoto());
  phone.state.nextPicture = { uri: pathToFileURL(file).href, mimeType: 'image/jpeg' };
  // The spy only records: the requests still reach the services, which the fetch below relies on.
  const network = vi.spyOn(globalThis, 'fetch');
  phone.open('lexivo://profile');
  await phone.press('编辑资料');
  await phone.press('更换头像');
  await phone.press('继续'); // to the access to pictures
  await phone.press('保存修改');
  await phone.see('保存成功！');
  // Of all requests, the upload is the one whose headers name an image type.
  const [address, upload] = network.mock.calls.find(([, init]) => /image/.test(JSON.stringify(init?.headers)))!;
  network.mockRestore();
  expect(await look(upload!.body as Uint8Array)).toEqual(sizeWithin(LONGEST_PICTURE_SIDE));
  // Without its query, the upload's address gives the stored picture. It is measured against the
  // limit of the services, whereas the upload is measured against that of the app.
  const shown = await fetch(String(address).split('?')[0]!);
  expect(await look(await shown.bytes())).toEqual(sizeWithin(LONGEST_AVATAR_SIDE));
});

test('pictures and voices of the last run are removed, and none of this one', async () => {
  const inCache = (name: string) => ['Audio', 'ImageManipulator', 'ImagePicker'].map((folder) => join(folder, name));
  // The files must be there before the app starts its cleaning, so they are written in `prepare`.
  const { state } = await openFirst(null, ({ state: { storage } }) => {
    for (const [name, changedAt] of [
      ['left', 0],
      ['picked', 4_000_000_000], // in the year 2096, so after the app's start
    ] as const)
      for (const file of inCache(name)) {
        mkdirSync(join(storage.cache, dirname(file)), { recursive: true });
        writeFileSync(join(storage.cache, file), '');
        // `utimesSync` takes seconds, so 0 is the year 1970, long before the app's start.
        utimesSync(join(storage.cache, file), 0, changedAt);
      }
  });
  const isThere = (file: string) => existsSync(join(state.storage.cache, file));
  await until(
    () => !inCache('left').some(isThere),
    () => 'them to go',
  );
  // Checked only once the old files are gone: before that, the new ones would be there even if the
  // cleaning removed everything.
  expect(inCache('picked').every(isThere)).toBe(true);
});

test('whose work is in the app stands in it, with the licence of each package', async () => {
  phone.open('lexivo://profile');
  await phone.press('开源许可');
  await phone.see(/Lin Wei/);
  await phone.see(/react-native-paper/);
  await phone.back();
});

// A link opens the pack directly, so library and home must come from the pack's place in the app,
// not from the pages that earlier tests visited. Three pages are seen, and the back key on the
// third ends the app.
test('after a lesson the back key leads from its pack to the library and home, and only then out of the app', async () => {
  phone.open('lexivo://word-course/s_2');
  await phone.press('立即学习');
  await phone.press('返回');
  for (const page of ['考研英语核心词汇', '筛选', '我的书架']) {
    await phone.see(page);
    expect(phone.state.hasLeft).toBe(false);
    await phone.back();
  }
  await until(
    () => phone.state.hasLeft,
    () => 'the end of the app',
  );
});
