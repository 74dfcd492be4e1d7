/*
 * Plays whole lessons on the simulated phone, mostly from a link to the result on the screen. Each
 * test opens its own phone, uses it through gestures, and reads or sets `phone.state` for what no
 * view shows, such as sounds, the lock screen, permissions and the microphone. The waits of `see`,
 * `press` and `until` keep a test in step with the app, so their order is part of what is tested.
 * All tests but the one without notifications end by expecting no console errors.
 */
import { rmSync } from 'node:fs';
import { join } from 'node:path';
import { setTimeout as wait } from 'node:timers/promises';
import { expect, onTestFinished, test } from 'vitest';
import { questionsOf } from '../../e2e/scenes.ts';
import { speak } from '../../services/voices/speak.ts';
import { until } from './phone.ts';
import { openSignedIn, openWithMode, type Phone } from './session.ts';

/**
 * `onTestFinished` also closes the phone when a test fails. `open` only sends the link and doesn't
 * wait, so the lesson may not be there yet when this returns; callers begin with a wait.
 */
async function openLesson(course: string, mode: string): Promise<Phone> {
  const phone = await openWithMode(mode);
  onTestFinished(() => phone.close());
  phone.open(`lexivo://lesson/${course}?coursePackId=lexivo_book1012`);
  return phone;
}

test('an answer is typed on the screen, and the next question comes', async () => {
  const phone = await openLesson('unit_airport', 'normal');
  await phone.see('机场');
  // A Chinese character has to bring up the hint to switch the keyboard. `type` keeps that
  // character for as long as the field is the same view, so the app then gets "机a", "机ai" and so
  // on.
  await phone.type('机');
  await phone.see('请切换到英文输入法');
  await phone.type('airport');
  phone.pressDone();
  await phone.press('下一题');
  await phone.see('航班；飞行');
  // `arrayContaining` checks neither the order nor whether there were other announcements.
  expect(phone.state.announcements).toEqual(expect.arrayContaining(['课程学习', '机场', '航班；飞行']));
  // Leads back to the question before.
  phone.pressKey('ArrowUp');
  await phone.see('机场');
  expect(phone.consoleErrors()).toEqual([]);
});

test('a lesson goes on where it was when Android draws the app anew', async () => {
  const phone = await openLesson('unit_airport', 'normal');
  await phone.see('机场');
  await phone.type('airport');
  phone.pressDone();
  await phone.press('下一题');
  await phone.see('航班；飞行');
  await phone.drawAgain();
  // The second question, not the first, shows that the progress outlived the drawing.
  await phone.see('航班；飞行');
  await phone.type('flight');
  phone.pressDone();
  await phone.press('下一题');
  await phone.see('登机牌');
  expect(phone.consoleErrors()).toEqual([]);
});

test.each([
  ['unit_airport', 'dictation'],
  ['Text_airport', 'copy'],
])('the keyboard comes back once a dialog has closed (%s, %s)', async (course, mode) => {
  const phone = await openLesson(course, mode);
  const { isKeyboardOpen } = phone.views;
  await until(isKeyboardOpen, () => 'the keyboard');
  // Each list is a path of presses from the lesson to a dialog. A single `back` must close what
  // the last press opened, and it must end in the lesson, where the next round starts.
  for (const names of [['学习选项'], ['学习选项', '重新开始'], ['学习选项', '暂停']]) {
    for (const name of names) await phone.press(name);
    // Without this wait, the one after `back` could be satisfied by a keyboard that had never
    // closed.
    await until(
      () => !isKeyboardOpen(),
      () => 'the keyboard to go',
    );
    await phone.back();
    await until(isKeyboardOpen, () => `the keyboard again after ${names.join(' › ')}`);
  }
  expect(phone.consoleErrors()).toEqual([]);
});

test('no keyboard opens over a page that is read in between', async () => {
  const phone = await openLesson('Text_airport', 'dictation');
  const { isKeyboardOpen } = phone.views;
  await until(isKeyboardOpen, () => 'the keyboard');
  await phone.press('学习选项');
  await phone.press('练习模式');
  await phone.press('查看拆分法的概念');
  await phone.see('骨干拆分法');
  await new Promise((resolve) => setTimeout(resolve, 1000)); // a lesson can open the keyboard a moment later
  // Checked once, after the pause. An `until` for a closed keyboard would be content with the very
  // first moment and miss one that opens late.
  expect(isKeyboardOpen()).toBe(false);
  await phone.back();
  await phone.see('选择练习模式');
  // The first `back` led from the page to the mode picker, this one leads to the lesson.
  await phone.back();
  await until(isKeyboardOpen, () => 'the keyboard again');
  expect(phone.consoleErrors()).toEqual([]);
});

test('a lesson is heard with the screen off, and a headset leads on', async () => {
  const phone = await openLesson('Text_airport', 'walkman');
  await phone.press('开始播放');
  await phone.press('继续'); // to notifications
  const { state } = phone;
  const isOnLockScreen = (title: string) =>
    until(
      () => state.lockScreen?.title === title,
      () => `${title} on the lock screen`,
    );
  await isOnLockScreen('Excuse me, where is the check-in desk?');
  // From here on the app's timers stand still, so the next sentence has to come without them.
  phone.switchScreen(false);
  state.playlist!.pressNext();
  await isOnLockScreen('Here is my passport with my student visa.');
  expect(state.permissions).toContain('android.permission.POST_NOTIFICATIONS');
  expect(state.playedSounds.length).toBeGreaterThan(1);
  // Accepts 4 to 9 seconds of learning time. The screen is still off, but the views can be read
  // all the same.
  await phone.see(/今日学习时间 00:0[4-9]/);
  expect(phone.consoleErrors()).toEqual([]);
});

test('whoever wants no notifications is asked once, and hears each lesson all the same', async () => {
  const phone = await openLesson('Text_airport', 'walkman');
  const { state } = phone;
  // Counts when it is called: after three sounds it waits for a fourth. Sounds from before the
  // call don't help.
  const hearNext = () => {
    const heard = state.playedSounds.length;
    return until(
      () => state.playedSounds.length > heard,
      () => 'a sentence',
    );
  };
  await phone.press('开始播放');
  await phone.press('暂不允许');
  await hearNext();
  await phone.back();
  phone.open('lexivo://lesson/Text_hotel?coursePackId=lexivo_book1012');
  // No answer to a question about notifications follows here, so the second lesson has to play
  // without one.
  await phone.press('开始播放');
  await hearNext();
  expect(state.permissions).not.toContain('android.permission.POST_NOTIFICATIONS');
});

test('with the screen off, a lesson goes on when a full phone clears its cache, and after a broken recording', async () => {
  const phone = await openLesson('Text_airport', 'walkman');
  await phone.press('开始播放');
  await phone.press('继续'); // to notifications
  const { state } = phone;
  // Counts different files, as a sentence can be played more than once. The number must match
  // exactly, so a count that has already been passed is waited for in vain.
  const hearSentences = (count: number) =>
    until(
      () => new Set(state.playedSounds.filter((file) => file.endsWith('.mp3'))).size === count,
      () => `${count} sentences`,
    );
  await hearSentences(1);
  phone.switchScreen(false);
  // Stands after the first sentence, since `rmSync` without `force` fails if the folder doesn't
  // exist.
  rmSync(join(state.storage.cache, 'sounds'), { recursive: true });
  await hearSentences(8);
  // One of the 8 recordings can't be played any more, which leaves the 7 that each round below
  // waits for.
  state.unplayableSounds.add(state.playedSounds[0]!);
  for (let round = 0; round < 2; round += 1) {
    // Empties the same array instead of replacing it, because the native modules share it. The
    // second round shows that the lesson goes on past the broken recording again.
    state.playedSounds.length = 0;
    await hearSentences(7);
  }
  expect(phone.consoleErrors()).toEqual([]);
});

test('a word is typed on its card, and the others are heard', async () => {
  const phone = await openSignedIn();
  onTestFinished(() => phone.close());
  phone.open('lexivo://wordlearn/unit_airport?coursePackId=lexivo_book1012');
  await phone.press('仅默写');
  await phone.press('开始学习');
  await phone.see('机场');
  await phone.type('airport');
  await phone.see('航班；飞行');
  await phone.press('练习模式：仅默写');
  await phone.press('随身听');
  await phone.press('播放');
  await phone.press('继续'); // to notifications
  await until(
    () => phone.state.lockScreen?.title === 'flight',
    () => 'the second word on the lock screen',
  );
  expect(phone.consoleErrors()).toEqual([]);
});

test('words are put in order, and one is dragged to its place', async () => {
  const phone = await openLesson('Text_airport', 'choose');
  await phone.see('请选择单词拼成句子...');
  // "me," is pressed before "Excuse", so the sentence begins with "me, Excuse where".
  for (const word of ['me,', 'Excuse', 'where', 'is', 'the', 'check-in', 'desk?']) await phone.press(word);
  await phone.see('提交练习');
  // 150 dp to the left brings "Excuse" to the front, which makes the sentence right.
  await phone.drag('Excuse', -150, 0);
  await phone.press('提交练习');
  await phone.see('听音选词 正确！');
  expect(phone.consoleErrors()).toEqual([]);
});

test('a sentence is read aloud and scored', async () => {
  const phone = await openLesson('Text_airport', 'speaking');
  // Set before the recording starts, so that the microphone has the spoken sentence from the
  // beginning.
  phone.state.microphoneInput = await speak('Excuse me, where is the check-in desk?', 'aria');
  await phone.press('开始录音');
  await phone.press('同意并开始评测');
  await until(
    () => phone.state.reasonsToKeepScreenOn.has('speaking'),
    () => 'a screen that stays on while the learner speaks',
  );
  // Any score from 60 to 100 passes, as the exact one depends on the voice and the scoring.
  await phone.see(/^总分 ([6-9]\d|100)$/);
  expect(phone.state.reasonsToKeepScreenOn).not.toContain('speaking');
  expect(phone.consoleErrors()).toEqual([]);
});

test('a coach understands what was said', async () => {
  const phone = await openSignedIn();
  onTestFinished(() => phone.close());
  phone.open('lexivo://ai-talk');
  await phone.press('聊聊音乐');
  const [first, second] = questionsOf('聊聊音乐');
  // Speaks the second of the answers that belong to the first question.
  phone.state.microphoneInput = await speak(first!.answers[1]!.english, 'ryan');
  await phone.press('开始录音');
  await phone.press('同意并开始录音');
  await phone.see(/已录制 [1-9]/);
  expect(phone.state.reasonsToKeepScreenOn).toContain('speaking');
  // The button's name contains the growing length of the recording, so it can only be found with a
  // pattern.
  await phone.press(/已录制 [1-9]/);
  // `RegExp.escape` keeps a question mark from acting as part of the pattern.
  await phone.see(new RegExp(RegExp.escape(second!.question.english)));
  expect(phone.consoleErrors()).toEqual([]);
});

test('a lesson that was made ready behind the mode picker takes answers, and the way back is that of any other', async () => {
  const phone = await openSignedIn();
  onTestFinished(() => phone.close());
  phone.open('lexivo://course/lexivo_book133');
  const { isKeyboardOpen } = phone.views;
  // The first round leaves 1.5 s for the lesson to get ready behind the picker, the second goes on
  // at once. The button has another name in the second round because the lesson has been started
  // by then.
  for (const [way, pause] of [
    ['立即学习', 1500],
    ['继续学习', 0],
  ] as const) {
    await phone.press(way);
    await phone.see('选择练习模式');
    await wait(pause);
    await phone.press('开始学习');
    await until(isKeyboardOpen, () => 'the keyboard');
    await phone.back();
    await phone.press('退出');
    await phone.see('中小学情景课文大全');
  }
  expect(phone.consoleErrors()).toEqual([]);
});
