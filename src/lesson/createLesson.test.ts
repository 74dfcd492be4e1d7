/*
 * Drives a whole lesson through its events and checks what reaches its ports: the sounds it asks
 * for and the things it saves. Lesson time comes from a test clock, while promises settle in real
 * time, so tests alternate between advancing the clock and awaiting. Further tests cover the
 * phonics flag, the meaning of key presses in a given lesson state, and the counting of study
 * seconds.
 */
import { describe, expect, it } from 'vitest';
import type { KeyPress } from '@/app/keys/keyPress';
import { createTestClock } from '@/study/testClock';
import { createVisit } from '@/study/visit';
import { createLesson, type LessonPorts } from './machine/createLesson';
import { desiredSound } from './engine/desiredSound';
import { modes } from './modes';
import { preparedItems } from '@/study/content/items';
import type { LessonSettings } from './engine/lesson';
import { readLessonKey } from './engine/lessonKeys';
import { openLesson, testSettings } from './testLesson';

const place = {
  courseId: 'unit1',
  coursePackId: '1',
  courseMode: 'wordMode',
  courseTitle: '',
  coursePackName: '',
  courseContent: '',
  isReview: false,
} as const;

function open(changed: Partial<LessonSettings> = {}) {
  // The lesson reads this same object through its settings function, so a test can change a
  // setting while the lesson runs.
  const settings = { ...testSettings, ...changed };
  const clock = createTestClock();
  // Each entry is a word with "?" for a question or "!" for an answer, and "-" stands for silence.
  const heard: string[] = [];
  const saved: string[] = [];
  const ports: LessonPorts = {
    isMastered: () => false,
    record: (_, { item }) => void saved.push(item.key),
    mistake: () => {},
    learned: () => {},
    // Stays pending until the test advances the clock by 400 ms, as if the effect sound were still
    // playing.
    effectSound: () => new Promise((resolve) => clock.after(400, resolve)),
    say: (sound) => void heard.push(sound ? `${sound.item.english}${sound.isAnswer ? '!' : '?'}` : '-'),
    prepare: () => {},
    setStudying: (isStudying) => void saved.push(isStudying ? 'studying' : 'resting'),
    leaveMode: () => {},
    complete: async () => void saved.push('complete'),
    resetProgress: () => {},
    // Apple is already answered, so the lesson opens at pear, index 1.
    loadAnswers: async () => ({ 'word:apple:apple': { accuracyRate: 1 } }),
  };
  const lesson = createLesson({ place, mode: modes.dictation, ports, clock, settings: () => settings });
  const words = ['apple', 'pear', 'plum'].map((english) => ({ id: english, english, chinese: '果' }));
  // The items alone leave the lesson restoring. The saved answers come through a promise, so a
  // test has to await settled() before it can answer a question.
  lesson.send({ type: 'itemsArrived', items: preparedItems(words, place.courseId) });
  return { lesson, clock, heard, saved, settings };
}

/**
 * Uses a real timer, not the test clock, so that promise callbacks already waiting run first.
 */
const settled = () => new Promise((resolve) => setTimeout(resolve));

describe('an open lesson', () => {
  it('goes on where the learner stopped, says each question and each answer once, and counts only studied time', async () => {
    const { lesson, clock, heard, saved } = open();
    await settled();
    expect(lesson.getState()).toMatchObject({ index: 1, stage: 'working' });
    lesson.send({ type: 'typed', word: 0, text: 'pear' });
    lesson.send({ type: 'submitted' });
    lesson.send({ type: 'focusChanged', isFocused: false });
    lesson.send({ type: 'focusChanged', isFocused: true });
    lesson.send({ type: 'soundAsked' });
    clock.advance(500);
    lesson.send({ type: 'next' });
    // Losing focus gives "-", and coming back adds nothing because the answer was already said.
    // The second "pear!" comes from the sound button.
    expect(heard).toEqual(['pear?', 'pear!', '-', 'pear!', 'plum?']);
    expect(saved).toEqual(['studying', 'word:pear:pear', 'resting', 'studying']);
  });

  it('reads aloud from the next question on, once that is turned on', async () => {
    const { lesson, heard, settings } = open({ autoPlayEnglish: false });
    await settled();
    settings.autoPlayEnglish = true;
    // The setting is on by now, but this letter still belongs to pear's question, which must stay
    // silent to its end.
    lesson.send({ type: 'typed', word: 0, text: 'p' });
    expect(heard).toEqual([]);
    lesson.send({ type: 'next' });
    expect(heard).toEqual(['plum?']);
  });

  it.each(['soundAsked', 'soundStopped'] as const)('says nothing of a question that is right (%s)', async (type) => {
    const { lesson, heard } = open({ autoNextQuestion: true });
    await settled();
    lesson.send({ type: 'soundAsked' });
    lesson.send({ type });
    // A copy, because heard grows in place and would otherwise be compared with itself.
    const before = [...heard];
    lesson.send({ type: 'typed', word: 0, text: 'pear' });
    lesson.send({ type: 'submitted' });
    expect(lesson.getState().question.result).toBe('right');
    // With auto-next a right answer doesn't move the question to its answer phase, so there is no
    // new sound to say.
    expect(heard).toEqual(before);
  });

  it('says nothing while the microphone listens, and can be heard again afterwards', async () => {
    const { lesson, heard } = open();
    await settled();
    for (const type of ['speechBegan', 'soundAsked', 'speechEnded'] as const) lesson.send({ type });
    // Asking for the sound while the microphone listens adds nothing, and the end of speech
    // doesn't make up for it.
    expect(heard).toEqual(['pear?', '-']);
    lesson.send({ type: 'soundAsked' });
    expect(heard).toEqual(['pear?', '-', 'pear?']);
  });

  it('ends by itself after the last answer', async () => {
    const { lesson, clock, saved } = open({ autoNextQuestion: true });
    await settled();
    for (const word of ['pear', 'plum']) {
      lesson.send({ type: 'typed', word: 0, text: word });
      lesson.send({ type: 'submitted' });
      // Ends the effect sound. Its promise callback has to run before the next question is
      // scheduled, hence the await before the clock moves again, far beyond the short auto-next
      // delay.
      clock.advance(400);
      await settled();
      clock.advance(10_000);
    }
    // Completing is asynchronous too, so the last stage is reached only after another wait.
    await settled();
    expect(saved).toContain('complete');
    expect(lesson.getState().stage).toBe('completed');
  });
});

it('an answer is spelled by its sounds in a word lesson, and not in a book of the learner, whose words come from anywhere', () => {
  const hasPhonics = (isReview: boolean, type: 'soundAsked' | 'submitted') => {
    const learner = openLesson(['apple'], 'dictation', {}, { courseMode: 'wordMode', isReview }).type('apple');
    // Without a desired sound this would be undefined and fail against false, so the expected
    // values also prove that a sound is wanted. Submitting the right answer reaches the answer
    // phase, while asking for the sound stays in the question.
    return desiredSound(learner.send({ type }).lesson, testSettings)?.hasPhonics;
  };
  expect([hasPhonics(false, 'submitted'), hasPhonics(true, 'submitted'), hasPhonics(false, 'soundAsked')]).toEqual([
    true,
    false,
    false,
  ]);
});

describe('a key', () => {
  const press = (key: string, held: Partial<KeyPress> = {}): KeyPress => ({
    key,
    code: '',
    isRepeat: false,
    ctrlKey: false,
    metaKey: false,
    altKey: false,
    shiftKey: false,
    ...held,
  });
  // Each row has a name, the key press, whether a field has the focus, and the expected meaning.
  // Null means that the lesson does nothing with the key.
  it.each([
    [
      'a letter with no field in focus',
      press('p'),
      false,
      { event: { type: 'typed', word: 0, text: 'p', isUnaimed: true } },
    ],
    ['a letter that is also a shortcut, typed into a field', press('m'), true, null],
    ['the same with no field in focus', press('m'), false, { action: 'mastered' }],
    ['a shortcut with Ctrl, also while typing', press(';', { ctrlKey: true }), true, { action: 'answer' }],
    ['an arrow, also while typing', press('ArrowDown'), true, { action: 'skip' }],
    [
      'an arrow that is held down, which runs through the questions',
      press('ArrowDown', { isRepeat: true }),
      true,
      { action: 'skip' },
    ],
    ['a toggle that is held down', press(';', { ctrlKey: true, isRepeat: true }), true, null],
    ['Enter', press('Enter'), false, { event: { type: 'submitted', revealAnswerOnIncorrect: false } }],
    ['Backspace in the first word, still empty', press('Backspace'), false, { event: { type: 'wordChosen', word: 0 } }],
  ])('%s', async (_, pressed, isFieldFocused, meaning) => {
    const { lesson, settings } = open();
    await settled();
    // Sets the shortcuts that the rows rely on, whatever the test settings contain.
    const shortcutKeys = { ...settings.shortcutKeys, mastered: 'M', answer: 'Ctrl+;', skip: 'ArrowDown' };
    expect(readLessonKey(pressed, lesson.getState(), { ...settings, shortcutKeys }, isFieldFocused)).toEqual(meaning);
  });

  it('Backspace with no field in focus goes on from an empty word to the letters before it', async () => {
    const { lesson, settings } = open();
    await settled();
    // The active word and the comma before it are both empty, so Backspace reaches word 0 and
    // shortens "an" to "a".
    const words = {
      words: ['an', ',', 'apple'],
      skipWordMask: [false, false, false],
      wordInputs: ['an', '', ''],
      activeWordIndex: 2,
    };
    const typing = { ...lesson.getState(), question: { ...lesson.getState().question, ...words } };
    expect(readLessonKey(press('Backspace'), typing, settings, false)).toEqual({
      event: { type: 'typed', word: 0, text: 'a', isUnaimed: true },
    });
  });
});

it('the seconds of a visit are handed out once, and none while it is paused', () => {
  const clock = createTestClock();
  const reported: number[] = [];
  // The callback uses visit, so it may run only after createVisit has returned.
  const visit = createVisit({ clock, save: () => reported.push(visit.consumeSessionDurationDelta()) });
  visit.setStudying(true);
  clock.advance(25_000);
  visit.setStudying(false);
  clock.advance(60_000);
  visit.setStudying(true);
  clock.advance(4_000);
  expect(reported.length).toBeGreaterThan(0);
  // 25 and 4 studied seconds make 29, and the paused 60 are left out. What was reported along the
  // way and what is still left must add up exactly, with nothing counted twice.
  expect([...reported, visit.consumeSessionDurationDelta()].reduce((sum, seconds) => sum + seconds)).toBe(29);
  expect(visit.consumeSessionDurationDelta()).toBe(0);
  // Handing out the seconds empties only the delta, not the visit's total.
  expect(visit.seconds()).toBe(29);
});
