import { NavigationContext } from '@react-navigation/native';
import { act, createEvent, fireEvent, screen } from '@testing-library/react';
import { afterAll, afterEach, beforeAll, expect, it, vi } from 'vitest';
import { updateBookSettings } from '@/app/settings/useLearnSettings';
import { preparedItems } from '@/study/content/items';
import { draw, resizeWindow } from '@/testing/render';
import { createLesson, type LessonPorts } from '../machine/createLesson';
import { LessonProvider } from '../machine/lessonContext';
import { type LessonHost, LessonHostProvider } from '../machine/lessonHost';
import { closePanel, useLessonPanels } from '../machine/lessonPanels';
import { modes } from '../modes';
import { SUBMIT_DELAY_MS } from '../modes/copy/overText';
import { ReadAloud, SpeakingAssessmentPrompt } from '../views/answer/ReadAloud';
import { LessonTips } from './LessonTips';
import { useLessonKeys } from './useLessonKeys';

const place = { courseId: 'unit1', coursePackId: '', courseMode: 'wordMode' } as LessonHost['place'];

function Page() {
  useLessonKeys();
  return <LessonTips />;
}

beforeAll(async () => {
  await SpeakingAssessmentPrompt.preload(); // hears Enter before the lesson does
  vi.useFakeTimers();
});
afterEach(closePanel);
afterAll(() => void vi.useRealTimers());

const pass = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms));

/** A copied word has submitted itself, and its answer or the next word has just come. */
async function openLesson(isNextShown: boolean) {
  updateBookSettings({ autoNextQuestion: isNextShown });
  resizeWindow(1280);
  const nothing = () => {};
  const ports = { record: nothing, learned: nothing, say: nothing, prepare: nothing, setStudying: nothing };
  const answers = { isMastered: () => false, effectSound: async () => {}, loadAnswers: async () => ({}) };
  const lesson = createLesson({ place, mode: modes.copy, ports: { ...ports, ...answers } as unknown as LessonPorts });
  const words = ['one', 'two', 'three', 'four'].map((english) => ({ id: english, english, chinese: '数' }));
  lesson.send({ type: 'itemsArrived', items: preparedItems(words, place.courseId) });
  await pass(1000);
  draw(
    <NavigationContext value={{ isFocused: () => true, addListener: () => () => {} } as never}>
      <LessonProvider value={lesson}>
        <LessonHostProvider value={{ place, userId: null } as LessonHost}>
          <Page />
          {!isNextShown && <ReadAloud marginTop={0} />}
        </LessonHostProvider>
      </LessonProvider>
    </NavigationContext>,
  );
  act(() => lesson.send({ type: 'typed', word: 0, text: 'one' }));
  await pass(SUBMIT_DELAY_MS);
  while (isNextShown && lesson.getState().index === 0) await pass(1);
  return lesson;
}

function press(what: string): void {
  if (what.length === 1)
    return void fireEvent.click(screen.getByRole('button', { name: { '›': '下一题', '☆': '收藏' }[what] }));
  const event = createEvent.keyDown(document.body, { key: what });
  Object.defineProperty(event, 'timeStamp', { value: performance.now() }); // the simulated browser's is the real time
  fireEvent(document.body, event);
}

it.each([
  ['the answer', [[100, 'Enter']], 'one'],
  [
    'the answer',
    [
      [100, 'Enter'],
      [230, 'Enter'],
    ],
    'two',
  ],
  [
    'the answer',
    [
      [100, 'Enter'],
      [130, 'Enter'],
    ],
    'one',
  ],
  ['the answer', [[510, 'Enter']], 'two'],
  ['the answer', [[100, '›']], 'two'],
  ['the answer', [[100, 'ArrowDown']], 'two'],
  [
    'the answer',
    [
      [100, '›'],
      [350, '›'],
    ],
    'three',
  ],
  ['the answer', [[100, '☆']], 'one ☆'],
  [
    'the next word',
    [
      [100, '›'],
      [300, '›'],
    ],
    'two',
  ],
  ['the next word', [[300, 'ArrowDown']], 'two'],
  ['the next word', [[100, '☆']], 'two'],
  ['the next word', [[510, '☆']], 'two ☆'],
  ['the next word', [[510, '›']], 'three'],
] as [string, [number, string][], string][])('%s comes by itself, then %o: %s', async (what, presses, outcome) => {
  const lesson = await openLesson(what === 'the next word');
  let passed = 0;
  for (const [at, key] of presses) {
    await pass(at - passed);
    act(() => press(key));
    passed = at;
  }
  const { items, index } = lesson.getState();
  const isFavoriteAsked = useLessonPanels.getState().open === 'favorite';
  expect(`${items[index]!.english}${isFavoriteAsked ? ' ☆' : ''}`).toBe(outcome);
});
