/*
 * Tests copying from the layout of its card up to the messages a learner reads. `openCopying`
 * makes a real lesson with stubbed ports, and `drawCopying` renders the input section over it. The
 * tests then send the whole text of the field, not single keys, and check the explanation on the
 * screen or the lesson's state.
 */
import { NavigationContext } from '@react-navigation/native';
import { act, screen, waitFor } from '@testing-library/react';
import { expect, it } from 'vitest';
import { updateBookSettings } from '@/app/settings/useLearnSettings';
import { copyAccuracy, typedLength } from './copyTyping';
import { overText } from './overText';
import { createLesson, type LessonPorts } from '../../machine/createLesson';
import { preparedItems } from '@/study/content/items';
import { LessonProvider } from '../../machine/lessonContext';
import { closePanel, openPanel } from '../../machine/lessonPanels';
import { draw } from '@/testing/render';
import { lessonSizesOf } from '../../views/lessonSizes';
import { modes } from '..';
import { CopyInputSection } from './CopyInputSection';
import { layOutCopy } from './CopySection';

it('a card for copying is set smaller while the keyboard is on the screen', () => {
  // Both layouts get the same sizes and width, so only the soft keyboard can make the difference.
  const sizes = lessonSizesOf(0, { width: 360, height: 640 }, true);
  const layOut = (hasSoftKeyboard: boolean) => layOutCopy({ sizes, width: 360, hasSoftKeyboard, chinese: '苹果' });
  expect(layOut(true)).toMatchObject({ englishSize: 24, title: { fontSize: 17 } });
  expect(layOut(false)).toMatchObject({ englishSize: 34, title: { fontSize: 24 } });
});

// A punctuation mark is dropped together with one space behind it, since both are filled in.
// "Hello, m" leaves 6 characters. In "It's " a letter follows the apostrophe, so the last space
// still counts: 4.
it.each([
  ['Hello, ', 5],
  ['Hello, m', 6],
  ["It's ", 4],
])('of "%s" only what was typed sounds', (text, length) => {
  expect(typedLength(text)).toBe(length);
});

function openCopying(english: string) {
  const ports = {
    isMastered: () => false,
    record: () => {},
    learned: () => {},
    // This promise never settles, so whatever waits for the end of a sound goes on waiting.
    effectSound: () => new Promise<void>(() => {}),
    say: () => {},
    prepare: () => {},
    setStudying: () => {},
  };
  const place = { courseId: 'Text1', coursePackId: '', courseMode: 'sentenceMode' } as never;
  const loadAnswers = async () => ({});
  const lesson = createLesson({ place, mode: modes.copy, ports: { ...ports, loadAnswers } as unknown as LessonPorts });
  // The second text gives 'next' a question to go to.
  const items = [english, 'The end.'].map((text) => ({ id: text, english: text, chinese: '句子' }));
  lesson.send({ type: 'itemsArrived', items: preparedItems(items, 'Text1') });
  return lesson;
}

async function drawCopying(english: string) {
  const lesson = openCopying(english);
  // Lets promises that are already resolved, such as the one from `loadAnswers`, take effect
  // before the first render.
  await act(async () => {});
  draw(
    <NavigationContext value={{ isFocused: () => true, addListener: () => () => {} } as never}>
      <LessonProvider value={lesson}>
        <CopyInputSection englishFontSize={30} compactScale={1} />
      </LessonProvider>
    </NavigationContext>,
  );
  return lesson;
}

/**
 * Finds either ending of the message, and gives an empty string while no message is shown.
 */
const explanation = () => screen.queryByText(/，(按退格键改正|接着输入)$/)?.textContent ?? '';
const pressEnter = () =>
  act(
    () => void screen.getByRole('textbox').dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter', bubbles: true })),
  );

// The space lands at index 1, where "o" is due, and the later letters fall into place again. The
// first text becomes "S , how was it?", already as long as the text to copy, while the second
// stays shorter. Both must name the same slip.
it.each([
  ['has no room to go on', 'S how was it'],
  ['hands it in before its end', 'S how'],
])('whoever left out a letter, and %s, reads how to mend it', async (_, typed) => {
  const lesson = await drawCopying('So, how was it?');
  for (const text of ['S', 'S ', typed]) act(() => lesson.send({ type: 'typed', word: 0, text }));
  pressEnter();
  expect(explanation()).toBe('输入了 空格，这里是 o，按退格键改正');
});

it('a slip is explained where it happened, and Backspace takes it back', async () => {
  const lesson = await drawCopying('a red bus');
  const type = (text: string) => act(() => lesson.send({ type: 'typed', word: 0, text }));
  const dueKey = () => overText.dueKey?.(lesson.getState().question, 'ignoreCase');
  type('a re');
  expect([explanation(), dueKey()]).toEqual(['', 'd']);
  // The second "e" is at index 4, where "d" is due. Every later letter is off by one as well, but
  // only the first slip is named, and the key due is Backspace until it's gone.
  type('a reed bu');
  expect([explanation(), dueKey()]).toEqual(['输入了 e，这里是 d，按退格键改正', 'Backspace']);
  type('ar');
  expect(explanation()).toBe('输入了 r，这里是 空格，按退格键改正');

  // Enter remembers the array that holds this empty text, not the text itself. The next question
  // has an array of its own, so the hint doesn't carry over to it.
  type('');
  pressEnter();
  expect(explanation()).toBe('还没抄完，接着输入');
  type('a');
  expect(explanation()).toBe('');
  act(() => lesson.send({ type: 'next' }));
  expect(explanation(), 'the next text is empty too').toBe('');
});

it('Enter asks nothing about a corrected slip once the text has submitted itself', async () => {
  updateBookSettings({ autoNextQuestion: true });
  const lesson = await drawCopying('Good.');
  // The corrected "b" leaves the accuracy at 0.75, which could open the dialog if the question
  // weren't done already.
  for (const text of ['b', '', 'good']) act(() => lesson.send({ type: 'typed', word: 0, text }));
  await waitFor(() => expect(lesson.getState().question.isDone).toBe(true));
  pressEnter();
  expect(screen.queryByText('输入内容有错误')).toBeNull();
});

it('a flawed copy stays flawed, whatever is opened or chosen: only capitals are forgiven once they no longer count', async () => {
  updateBookSettings({ matchMode: 'exactCase' });
  const lesson = await drawCopying('Good.');
  const accuracy = () => copyAccuracy(lesson.getState().question);
  const type = (text: string) => act(() => lesson.send({ type: 'typed', word: 0, text }));
  type('g');
  type('gp');
  type('g');
  // Two of the four letters were wrong at first: "g" for "G", and "p" for "o".
  expect(accuracy()).toBe(0.5);
  act(() => openPanel('report'));
  act(closePanel);
  expect(accuracy()).toBe(0.5);
  act(() => updateBookSettings({ matchMode: 'ignoreCase' }));
  // Only the "p" still counts, so 3 of 4 letters are right. The change replaced the stored slips
  // with those in any case, which is why going back to 'exactCase' doesn't bring the capital back.
  expect(accuracy()).toBe(0.75);
  act(() => updateBookSettings({ matchMode: 'exactCase' }));
  expect(accuracy()).toBe(0.75);
  expect(lesson.getState().question.wordInputs).toEqual(['g']);
});
