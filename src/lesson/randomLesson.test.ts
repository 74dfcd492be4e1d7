/*
 * Plays seeded random lessons of real courses through the lesson machine, on a test clock instead
 * of real time, and checks how they end. `play` draws a course, settings and modes from one random
 * source, then sends events until the lesson completes, proves empty or runs out of steps. Stored
 * answers and mastered items live outside the machine, so a lesson can be closed midway and opened
 * again from them. The machine's effects are answered by `perform`, which files the records and
 * sends back delayed events. Since the choices come from the seed, the same seed repeats the same
 * lesson.
 */
import { expect, it } from 'vitest';
import { type BookSettings, DEFAULT_BOOK_SETTINGS } from '@/app/settings/learnSettings';
import { asList, type JsonRecord } from '@/app/values/values';
import type { CompletedQuestions } from '@/data/courses/progressRecords';
import { createMachine } from '@/study/machine';
import { createTestClock } from '@/study/testClock';
import { openContent } from '@/testing/content';
import { createRandom } from '@/testing/random';
import {
  buildItems,
  type Item,
  preparedItems,
  resolveSentenceSplitCourseId,
  sanitizeCourseContentItems,
} from '@/study/content/items';
import {
  isAwake,
  type Lesson,
  type LessonEffect,
  type LessonEvent,
  type LessonPlace,
  startLesson,
  stepLesson,
} from './engine/lesson';
import { findOpenItem } from './engine/goToItem';
import type { PracticeMode } from '@/data/courses/practiceTypes';
import { isCopied, type Mode } from './engine/mode';
import { modes } from './modes';
import { isOpenWord } from './engine/question';
import { isExcludedBySkipRules, SKIP_OPTIONS } from './engine/skipRules';

// Plays lessons of the real content at random. `LESSONS=2000 SEED=1 vitest run randomLesson` plays more.

const LESSONS = Number(process.env.LESSONS ?? 100);
const FIRST_SEED = Number(process.env.SEED ?? 1);
/**
 * A lesson still unfinished after this many steps leaves the loop in the wrong stage and fails the
 * check, instead of hanging the run.
 */
const MOST_STEPS = 5000;
/** After this step the practice mode stays the same, so that a mode that never ends a lesson is noticed. */
const LAST_STEP_TO_CHANGE_MODE = 50;

const library = openContent();
/**
 * A course without a file counts as an empty list, whereas a missing book file below throws while
 * the module loads.
 */
const contentOf = (courseId: string): JsonRecord[] =>
  sanitizeCourseContentItems(JSON.parse(String(library.file(`courses/${courseId}.json`)?.body ?? '[]')));

const packs = ['s_394', 'lexivo_book8', 'lexivo_word113', 'lexivo_word502'].map(
  (id) => JSON.parse(String(library.file(`book/${id}.json`)!.body)) as { courses: unknown; sentenceCourses: unknown },
);
const courseIds = packs.flatMap(({ courses, sentenceCourses }) =>
  [...asList(courses), ...asList(sentenceCourses)].map((row) => String((row as JsonRecord).courseId)),
);

function play(seed: number): void {
  const random = createRandom(seed);
  // Relies on `random` staying below 1. With 3 values, 0.99 gives index 2, but 1 would give index
  // 3, past the end.
  const pick = <Value>(values: readonly Value[]): Value => values[Math.floor(random() * values.length)]!;
  const chance = (share: number) => random() < share;

  const courseId = pick(courseIds);
  const isReview = chance(0.1);
  // A review is always played in word mode, even if the drawn course id contains "Text". Its items
  // still come from the drawn course, although `place` names the mistake book.
  const courseMode = !isReview && courseId.includes('Text') ? 'sentenceMode' : 'wordMode';
  const place: LessonPlace = {
    courseId: isReview ? 'mistake-book-all' : courseId,
    coursePackId: 'pack',
    courseMode,
    courseTitle: '',
    coursePackName: '',
    courseContent: '',
    isReview,
  };
  // The drawn values come after the defaults, so they replace them; settings not listed here keep
  // their defaults.
  const settings: BookSettings = {
    ...DEFAULT_BOOK_SETTINGS,
    ...Object.fromEntries(SKIP_OPTIONS.map((option) => [option, chance(0.5)])),
    autoNextQuestion: chance(0.4),
    useSpaceSubmit: chance(0.4),
    matchMode: pick(['ignoreCase', 'exactCase']),
  };
  const sentenceSplitMethod = pick(['progressive', 'chunking', 'skeleton']);
  const ways = Object.values(modes);

  const steps: LessonEvent[] = [];
  const stored: Partial<Record<PracticeMode, CompletedQuestions>> = {};
  const mastered = new Set<string>();
  const clock = createTestClock();
  const answeredQuestions = new Set<string>();
  let recordedTwice = 0;
  let recordedAfterEnd = 0;
  let completions = 0;

  // The list is cut to 15 before the skip rules apply, so a mode typed from memory can get fewer
  // than 15 items, or none.
  function itemsFor(mode: Mode): Item[] {
    const entries = contentOf(resolveSentenceSplitCourseId({ courseId, courseMode, sentenceSplitMethod }));
    if (isReview) return preparedItems(entries.slice(0, 12), place.courseId);
    const build = { mode: mode.needsWholeSentences ? 'whole' : 'progressive', difficulty: 'easy' };
    const items = buildItems({ entries, courseId, courseMode, sentences: build }).slice(0, 15);
    return mode.typing?.isFromMemory ? items.filter((item) => !isExcludedBySkipRules(item, settings)) : items;
  }

  // Numbers the machines of this run. It is part of the key for recorded answers, so question 3 of
  // a reopened lesson isn't mistaken for question 3 of the one before.
  let opened = 0;
  function open(mode: Mode) {
    opened += 1;
    const machine = createMachine<Lesson, LessonEvent, LessonEffect, object>({
      start: startLesson({ place, mode, now: clock.now() }),
      step: (lesson, event, turn) =>
        stepLesson(lesson, event, { ...turn, settings, isMastered: (item) => mastered.has(item.key) }),
      context: () => ({}),
      isAwake,
      clock,
      random,
      perform(effect, send) {
        // Read when the effect runs, because a `modeChosen` event may have replaced the mode with
        // which the machine was opened.
        const { mode, stage } = machine.getState();
        const filedUnder = mode.id;
        if (effect.type === 'record') {
          if (stage === 'completed') recordedAfterEnd += 1;
          const name = `${opened}:${machine.getState().question.number}:${effect.record.e}`;
          if (answeredQuestions.has(name) && !mode.playsByItself) recordedTwice += 1;
          answeredQuestions.add(name);
          // Answers are kept per practice mode, so a change of mode doesn't restore those of
          // another. A later record of the same item replaces the earlier one.
          stored[filedUnder] = { ...stored[filedUnder], [effect.item.key]: effect.record };
        }
        if (effect.type === 'sound' && effect.name === 'right') {
          // Nothing is really played, so the end of the sound is reported after 300 ms on the test
          // clock, together with the question to which it belongs.
          clock.after(300, () => send({ type: 'rightSoundEnded', question: effect.question }));
        }
        if (effect.type === 'resetProgress') delete stored[filedUnder];
        if (effect.type === 'complete') {
          completions += 1;
          // The save is confirmed only once the clock moves on by 20 ms, so events can still
          // arrive between the completion and its confirmation.
          clock.after(20, () => send({ type: 'completionSaved' }));
        }
      },
    });
    const send = (event: LessonEvent) => {
      steps.push(event);
      machine.send(event);
    };
    // The items must arrive before the answers, which are stored under item keys. The index is
    // read between the two events, as the place from which the search for an open item starts.
    const restore = () => {
      const now = machine.getState();
      send({ type: 'itemsArrived', items: itemsFor(now.mode) });
      const from = machine.getState().index;
      send({ type: 'answersRestored', answers: stored[now.mode.id] ?? {} });
      const { items, index, stage } = machine.getState();
      if (stage !== 'working') return;
      const turn = {
        now: clock.now(),
        random,
        effects: [],
        settings,
        isMastered: (item: Item) => mastered.has(item.key),
      };
      const first = findOpenItem(machine.getState(), from, turn);
      // A negative result means that no open item was found, and then there is no position to
      // compare.
      if (first >= 0) expect(index, 'opens at the first open item').toBe(first);
      expect(items.length).toBeGreaterThan(0);
    };
    restore();
    return { machine, send, restore };
  }

  /** Answers like a learner who knows most of the words. */
  function answer({ mode, question, items, index }: Lesson, send: (event: LessonEvent) => void): void {
    const isRight = chance(0.75);
    if (mode.playsByItself) return send({ type: 'heard', item: index });
    if (mode.isOnlyRead) return send({ type: 'left' });
    if (!mode.typing) return send({ type: 'judged', rate: isRight ? 1 : 0.3, isPassed: isRight });
    // Copied text is typed one character at a time: "cat" is sent as "c", "ca" and "cat", then
    // submitted.
    if (isCopied(mode)) {
      const text = String(items[index]!.english);
      for (let length = 1; length <= text.length; length += 1)
        send({ type: 'typed', word: 0, text: text.slice(0, length) });
      return send({ type: 'submitted', revealAnswerOnIncorrect: true });
    }
    // Only the open words are typed. A wrong answer gets an extra "x" on each of them, so "cat"
    // becomes "catx".
    question.words.forEach((word, position) => {
      if (isOpenWord(question, position)) send({ type: 'typed', word: position, text: isRight ? word : `${word}x` });
    });
    send(chance(0.5) ? { type: 'submitted' } : { type: 'wordLeft', word: question.words.length - 1, key: 'Enter' });
  }

  let lesson = open(isReview ? modes.dictation : pick(ways));
  for (let step = 0; step < MOST_STEPS; step += 1) {
    const state = lesson.machine.getState();
    if (state.stage === 'empty' || state.stage === 'completed') break;
    // A mode that plays by itself needn't reach the completed stage, so its lesson counts as heard
    // once each item has an answer.
    if (state.mode.playsByItself && state.items.every(({ key }) => key in state.answers)) break;
    // One draw decides the whole chain, so each limit includes the shares before it: 0.03 means
    // `previous`. From step 50 on, 0.042 no longer changes the mode but falls through to reopening
    // a working lesson.
    const whim = random();
    if (state.stage === 'restoring') lesson.restore();
    else if (whim < 0.02) lesson.send({ type: 'jumped', index: Math.floor(random() * state.items.length) });
    else if (whim < 0.04) lesson.send({ type: 'previous' });
    else if (whim < 0.045 && step < LAST_STEP_TO_CHANGE_MODE) lesson.send({ type: 'modeChosen', mode: pick(ways) });
    else if (whim < 0.055 && state.stage === 'working') {
      // The old machine is closed before its successor opens, and only its mode is carried over.
      // The answers come back from `stored`.
      lesson.machine.close();
      lesson = open(lesson.machine.getState().mode);
    } else if (whim < 0.075) mastered.add(state.items[state.index]!.key);
    else if (whim < 0.1) {
      lesson.send({ type: 'focusChanged', isFocused: false });
      // Five seconds pass while the lesson is out of focus, so timers that are due then are tried
      // in that state too.
      clock.advance(5000);
      lesson.send({ type: 'focusChanged', isFocused: true });
    } else if (state.question.isDone || (state.items[state.index]!.key in state.answers && chance(0.8))) {
      // A finished question is always left. An unfinished one whose item already has an answer is
      // left four times out of five and otherwise answered again.
      lesson.send({ type: chance(0.5) ? 'next' : 'left' });
    } else answer(state, lesson.send);
    clock.advance(Math.floor(random() * 900));
  }

  const end = lesson.machine.getState();
  const story = () =>
    `seed ${seed}, ${end.mode.id}, ${courseId}\n${steps
      .slice(-30)
      .map((one) => JSON.stringify(one).slice(0, 200))
      .join('\n')}`;
  const isHeard = end.mode.playsByItself && end.stage === 'working';
  if (!isHeard && end.stage !== 'empty') {
    expect(end.stage, story()).toBe('completed');
    expect(completions, story()).toBe(1);
    // Mastered items may stay unanswered; any other item without an answer means that the lesson
    // ended too early.
    const open = end.items.filter(({ key }) => !(key in end.answers) && !mastered.has(key));
    expect(open, story()).toEqual([]);
  }
  // Late events and ten more seconds of the clock must leave the stored answers of a completed
  // lesson exactly as they are here.
  const before = JSON.stringify(stored);
  for (const event of [{ type: 'submitted' }, { type: 'left' }, { type: 'heard', item: 0 }] as const) {
    if (end.stage === 'completed') lesson.machine.send(event);
  }
  clock.advance(10_000);
  expect(recordedTwice, story()).toBe(0);
  expect(recordedAfterEnd, story()).toBe(0);
  if (end.stage === 'completed') expect(JSON.stringify(stored), story()).toBe(before);
}

it(`${LESSONS} lessons played at random come to their end, and nothing is recorded after it`, () => {
  // The seeds are consecutive: `SEED=5 LESSONS=3` plays 5, 6 and 7. To replay one failure, pass
  // its seed with `LESSONS=1`.
  for (let seed = FIRST_SEED; seed < FIRST_SEED + LESSONS; seed += 1) play(seed);
}, 120_000);
