/*
 * Opens a real lesson of four words, answers the first one and waits until the lesson moves on by
 * itself. Then it presses keys and buttons at set milliseconds and checks which word is current.
 * Timers are faked, so those moments are exact. The lesson's machine is made first and given its
 * items, and only then is the page drawn around it; the ports do nothing, so no answer is
 * recorded.
 */
import { NavigationContext } from '@react-navigation/native';
import { act, createEvent, fireEvent, screen } from '@testing-library/react';
import { afterAll, afterEach, beforeAll, expect, it, vi } from 'vitest';
import { updateBookSettings } from '@/app/settings/useLearnSettings';
import { preparedItems } from '@/study/content/items';
import { draw, resizeWindow } from '@/testing/render';
import { PauseModal } from '../chrome/dialogs/PauseModal';
import { createLesson, type LessonPorts } from '../machine/createLesson';
import { LessonProvider } from '../machine/lessonContext';
import { type LessonHost, LessonHostProvider } from '../machine/lessonHost';
import { closePanel, useLessonPanels } from '../machine/lessonPanels';
import { modes } from '../modes';
import { exercises } from '../modes/exercises';
import { SpeakingAssessmentPrompt } from '../views/answer/ReadAloud';
import { WorkingLesson } from './WorkingLesson';

beforeAll(async () => {
  // The views are loaded before the timers are faked, so that no test has to wait for a lazy
  // import while it counts milliseconds.
  resizeWindow(1280);
  vi.spyOn(console, 'warn').mockReturnValue(); // nothing can be heard here
  await Promise.all([exercises.copy, exercises.choose, SpeakingAssessmentPrompt].map((view) => view.preload()));
  vi.useFakeTimers();
});
// The open panel is kept in a store that outlives a test. A favorite panel left open would add "
// ☆" to the next outcome.
afterEach(closePanel);
afterAll(() => void vi.useRealTimers());

const pass = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms));
/**
 * Takes the last button of that name, since more than one can be on the page. It throws if there
 * is none.
 */
const click = (name: string) => fireEvent.click(screen.getAllByRole('button', { name }).at(-1)!);

async function openLesson(mode: 'copy' | 'choose') {
  const place = { courseId: 'unit1', coursePackId: '', courseMode: 'wordMode' } as LessonHost['place'];
  const titles = { courseBookTitle: '', courseUnitTitle: '', fallback: '' };
  const host = { place, titles, params: {}, seconds: () => 0 } as unknown as LessonHost;
  const nothing = () => {};
  const ports = { record: nothing, learned: nothing, say: nothing, prepare: nothing, setStudying: nothing };
  const answers = { isMastered: () => false, effectSound: async () => {}, loadAnswers: async () => ({}) };
  const lesson = createLesson({ place, mode: modes[mode], ports: { ...ports, ...answers } as unknown as LessonPorts });
  const words = ['one', 'two', 'three', 'four'].map((english) => ({ id: english, english, chinese: '数' }));
  lesson.send({ type: 'itemsArrived', items: preparedItems(words, place.courseId) });
  await pass(1000);
  draw(
    <NavigationContext value={{ isFocused: () => true, addListener: () => nothing } as never}>
      <LessonProvider value={lesson}>
        <LessonHostProvider value={host}>
          <WorkingLesson />
        </LessonHostProvider>
      </LessonProvider>
    </NavigationContext>,
  );
  // Lets a second pass after the first drawing, so that what the page starts on opening doesn't
  // mix with the moments counted after the answer.
  await pass(1000);
  return lesson;
}

/** Answers the first word. What follows comes by itself. */
const answers = {
  'the answer': { mode: 'copy', autoNextQuestion: false },
  'the next word': { mode: 'copy', autoNextQuestion: true },
  'the next sentence to put in order': { mode: 'choose', autoNextQuestion: false },
} as const;

/**
 * Returns within a millisecond of the change that the lesson makes by itself, which is the zero
 * from which the presses are timed. Copying answers with one typed event; ordering needs a click
 * on the word, a pause and a click on the submit button.
 */
async function answerFirstWord(what: keyof typeof answers) {
  const { mode, autoNextQuestion } = answers[what];
  updateBookSettings({ autoNextQuestion });
  const lesson = await openLesson(mode);
  const { number, phase } = lesson.getState().question;
  if (mode === 'copy') act(() => lesson.send({ type: 'typed', word: 0, text: 'one' }));
  else {
    click('one');
    await pass(1000);
    click('提交练习');
  }
  // Either a higher question number or another phase counts, because with some settings the answer
  // comes first and with others the next word.
  const isThere = () => lesson.getState().question.number > number || lesson.getState().question.phase !== phase;
  while (!isThere()) await pass(1);
  return lesson;
}

function press(what: string): void {
  if (what === '›') return void click('下一题');
  if (what === '☆') return void click('收藏');
  // The event is created and fired in two steps, because its time has to be replaced before a
  // handler reads it.
  const event = createEvent.keyDown(document.activeElement!, { key: what });
  Object.defineProperty(event, 'timeStamp', { value: performance.now() }); // the simulated browser's is the real time
  fireEvent(document.activeElement!, event);
}

// The times count from the moment of the change, not from the press before. In "100 Enter, 230
// Enter" the second press comes 130 ms after the first. A star in the outcome means that the
// favorite panel is open.
it.each([
  ['the answer', '100 Enter', 'one'],
  ['the answer', '100 Enter, 230 Enter', 'two'],
  ['the answer', '100 Enter, 130 Enter', 'one'], // reported twice
  ['the answer', '510 Enter', 'two'],
  ['the answer', '100 v, 200 Enter', 'one'], // V has no late meaning, so Enter is the first
  ['the answer', '100 ›', 'two'],
  ['the answer', '100 ArrowDown', 'two'],
  ['the answer', '100 ›, 350 ›', 'three'],
  ['the answer', '100 ☆', 'one ☆'],
  ['the next word', '100 ›, 300 ›', 'two'],
  ['the next word', '300 ArrowDown', 'two'],
  ['the next word', '100 ☆', 'two'],
  ['the next word', '510 ☆', 'two ☆'],
  ['the next word', '510 ›', 'three'],
  ['the next sentence to put in order', '100 ☆, 300 ›', 'two'],
] as const)('%s comes by itself; after ms: %s → %s', async (what, presses, outcome) => {
  const lesson = await answerFirstWord(what);
  let passed = 0;
  for (const [at, key] of presses.split(', ').map((one) => one.split(' ') as [string, string])) {
    // Waits only for the difference: "100 ›, 350 ›" passes 100 ms and then 250 ms.
    await pass(Number(at) - passed);
    act(() => press(key));
    passed = Number(at);
  }
  const { items, index } = lesson.getState();
  expect(items[index]!.english + (useLessonPanels.getState().open === 'favorite' ? ' ☆' : '')).toBe(outcome);
});

it('a learner who pauses just after the next word came goes on with Enter at once', async () => {
  await answerFirstWord('the next word');
  const goOn = vi.fn<() => void>();
  // In the lesson a press 100 ms after the next word came is still held to be late. The dialog
  // must take the same Enter at once, and only once.
  draw(<PauseModal visible onResume={goOn} onExit={() => {}} />);
  await pass(100);
  act(() => press('Enter'));
  expect(goOn).toHaveBeenCalledOnce();
});
