/*
 * Plays whole word lessons with a seeded random learner, who mistypes, deletes letters, switches
 * modes, loses focus and reopens the practice. Each step sends an event to the practice and then
 * moves a test clock on, while simulated ports store answers and report back after a delay.
 * Alongside, the test keeps its own set of missed words, worked out from the state after each
 * letter. At the end, that set must agree with the stored answers.
 */
import { expect, it } from 'vitest';
import {
  buildWordLearnQuestionKey,
  extractWordsFromStatements,
  resolveInitialWordIndex,
  type WordLearnWord,
} from '@/study/content/wordLesson';
import { CARD_MODES } from '@/app/routeTable';
import { freshProgressItem } from '@/data/courses/progressRecords';
import type { QuestionRecord } from '@/study/records';
import { createTestClock } from '@/study/testClock';
import { openContent } from '@/testing/content';
import { createRandom } from '@/testing/random';
import { createPractice } from './createPractice';
import { lettersToType } from './letters';
import { currentWord, type PracticeEvent } from './practice';

// Simulates random learners in real word lessons. `PRACTICES=2000 SEED=1` simulates more.

const PRACTICES = Number(process.env.PRACTICES ?? 100);
const FIRST_SEED = Number(process.env.SEED ?? 1);
/**
 * Stops a practice that hangs, so that it fails the check for `finished` and shows its story
 * instead of looping forever.
 */
const MOST_STEPS = 20_000;

const library = openContent();
/**
 * Lesson files that can't be found are dropped here, so the test below checks that at least one
 * remains.
 */
const lessons = ['unit_airport', 'unit_animals', 'unit_travel']
  .map((id) => library.file(`courses/${id}.json`))
  .flatMap((file) => (file ? [extractWordsFromStatements(JSON.parse(String(file.body))).slice(0, 12)] : []));

const place = { courseId: 'unit', coursePackId: 'pack' };

function play(seed: number): void {
  const random = createRandom(seed);
  const pick = <Value>(values: readonly Value[]): Value => values[Math.floor(random() * values.length)]!;
  const chance = (share: number) => random() < share;
  const words = pick(lessons);
  const clock = createTestClock();
  const steps: PracticeEvent[] = [];

  /** The answers that the simulated device has stored. */
  const stored: Record<string, QuestionRecord> = {};
  const saveCounts = new Map<string, number>();
  /** The words that the simulated learner got wrong. */
  const missed = new Set<string>();
  let completions = 0;

  // Calls back after 0 to 399 ms, so letters can arrive while a save is still pending.
  const write = (onWritten = () => {}) => void clock.after(Math.floor(random() * 400), onWritten);
  const nothing = () => {};

  // Also used to reopen midway: the new practice gets a copy of the stored answers, and its first
  // word is worked out from them.
  function open() {
    const progressList = [{ ...freshProgressItem({ ...place, type: 'word' }), completedQuestions: stored }];
    const initialWordIndex = resolveInitialWordIndex({ ...place, sourceWords: words, progressList });
    const practice = createPractice({
      words,
      initialWordIndex,
      answers: { ...stored },
      mode: pick(CARD_MODES),
      clock,
      ports: {
        sound: nothing,
        mistake: nothing,
        say: nothing,
        prepare: nothing,
        setStudying: nothing,
        // The answer is stored at once and only the callback is late, so a reopened practice
        // already sees it.
        record(word, record, onWritten) {
          const key = buildWordLearnQuestionKey(word);
          saveCounts.set(key, (saveCounts.get(key) ?? 0) + 1);
          stored[key] = record;
          write(onWritten);
        },
        complete(onSaved) {
          completions += 1;
          write(onSaved);
        },
      },
    });
    practice.send({ type: 'focusChanged', isFocused: true });
    return practice;
  }

  let practice = open();
  const send = (event: PracticeEvent) => {
    steps.push(event);
    practice.send(event);
  };
  const story = () =>
    `seed ${seed}\n${steps
      .slice(-30)
      .map((step) => JSON.stringify(step))
      .join('\n')}`;

  function typeLetter(word: WordLearnWord): void {
    const { typedText, taskQueue, mode, letterErrors } = practice.getState();
    const letters = lettersToType(word.display);
    // A random letter can happen to be right, so misses are read from `letterErrors`, not from
    // this draw.
    const letter = chance(0.96) ? letters[typedText.length]! : pick([...'qzx1']);
    send({ type: 'typed', text: typedText + letter });
    const now = practice.getState();
    const isOver = now.phase === 'checking' && typedText.length + 1 === letters.length;
    // With `both`, a wrong copy doesn't count because dictation follows. With `copy` alone, the
    // same mistake gives the word an accuracy of 0.
    const isFree = mode === 'both' && taskQueue[0]!.mode === 'copy';
    if (isOver && !isFree && (letterErrors.length || now.letterErrors.length))
      missed.add(buildWordLearnQuestionKey(word));
  }

  for (let step = 0; step < MOST_STEPS && practice.getState().phase !== 'finished'; step += 1) {
    const state = practice.getState();
    const word = currentWord(state)!;
    // One draw picks the action: below 0.002 switches mode, 0.03 deletes one to three letters, and
    // 0.5 types a letter.
    const whim = random();
    if (state.introPhase !== 'done') send({ type: 'started' });
    else if (whim < 0.002) {
      // Switching mode while typing sets the word up again as a first try, so an earlier miss no
      // longer counts.
      if (state.phase === 'typing') missed.delete(buildWordLearnQuestionKey(word));
      if (state.phase !== 'typing') continue;
      send({ type: 'modeChosen', mode: pick(CARD_MODES.filter((mode) => mode !== state.mode)) });
    } else if (whim < 0.004 && state.phase === 'typing') {
      practice.close();
      // The word being typed has no stored answer yet, so its mistakes are lost with the closed
      // practice.
      missed.delete(buildWordLearnQuestionKey(word));
      practice = open();
    } else if (whim < 0.01) {
      send({ type: 'focusChanged', isFocused: false });
      clock.advance(5000);
      send({ type: 'focusChanged', isFocused: true });
    } else if (whim < 0.02) {
      // Letters typed under a panel must be ignored. If they got in, they would cause mistakes
      // that `missed` doesn't know about.
      send({ type: 'covered', isCovered: true });
      send({ type: 'typed', text: 'zzz' });
      send({ type: 'covered', isCovered: false });
    } else if (whim < 0.06) send({ type: 'typed', text: state.typedText.slice(0, -1 - Math.floor(random() * 3)) });
    else typeLetter(word);
    clock.advance(Math.floor(random() * 120)); // up to 1,000 letters a minute
  }

  const end = practice.getState();
  expect(end.phase, story()).toBe('finished');
  expect(completions, story()).toBe(1);
  const keys = words.map(buildWordLearnQuestionKey);
  expect([...saveCounts.keys()].sort(), story()).toEqual([...keys].sort());
  // Reopening or switching modes must not save a word twice.
  expect(
    [...saveCounts.values()].every((times) => times === 1),
    story(),
  ).toBe(true);
  // Collects the keys with a wrong result, so that a failure names the words.
  expect(
    keys.filter((key) => stored[key]!.accuracyRate !== (missed.has(key) ? 0 : 1)),
    story(),
  ).toEqual([]);
  // A finished practice must ignore late letters, and no leftover timer may change it or complete
  // it again.
  practice.send({ type: 'typed', text: 'late' });
  clock.advance(10_000);
  expect([practice.getState(), completions], story()).toEqual([end, 1]);
}

it(`${PRACTICES} practices played at random end, and record what the learner did`, () => {
  expect(lessons.length).toBeGreaterThan(0);
  for (let seed = FIRST_SEED; seed < FIRST_SEED + PRACTICES; seed += 1) play(seed);
}, 120_000);
