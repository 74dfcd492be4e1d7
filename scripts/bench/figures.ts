/*
 * Lists what the benchmark measures: each figure has a title, a unit, a target and a function that
 * gets the stage and returns samples. The stage offers functions that provide learners' phones and
 * the bare page, and a figure calls those it needs when it is measured. `blockedBy`, `coldStart`
 * and `withoutJit` build figures that differ in little more than an action, a kind of start or a
 * task. main.ts runs the figures in the order of their keys, which are also the names for
 * `--only`.
 */
import { PHONE } from '../../e2e/phoneSize.ts';
import { openings, searches, sortings } from './books.ts';
import { blockedMoments } from './blockedMoments.ts';
import { processorMsOf } from './engine.ts';
import type { Task } from './engineTasks.ts';
import { memoryGrowth } from './hourOfUse.ts';
import type { Learner } from './pages/withLearner.ts';
import { openPhone } from './phone.ts';
import { lessonLetters, lessonOpening, practiceLetters } from './lesson.ts';
import { bareLetters, scroll, searchLetters, searchResults } from './search.ts';
import { newLearner } from './site.ts';
import { bareText, firstLesson, onSlowLine } from './slowLine.ts';
import { newVeteran, type Stage } from './stage.ts';
import { completion, home, layout, start, text } from './start.ts';
import { liveTwoYears } from './twoYears.ts';

/**
 * A figure is reached if the median of its samples is at most the target. A baseline without
 * `timesBaseline` is printed for comparison but doesn't change the target.
 */
export type Figure = {
  title: string;
  unit: 's' | 'ms' | 'MB';
  /** The highest median that is good enough. */
  target: number;
  /**
   * Returns the samples of one run, in the figure's unit. Samples of all runs are put together
   * before the median is taken, so a run may return one or several.
   */
  measure(stage: Stage): Promise<number[]>;
  /** If set, the target is this many times the baseline's median, and `target` is ignored. */
  timesBaseline?: number;
  /** For comparison, measures the same or a similar action, usually on a page without the app. */
  baseline?(stage: Stage): Promise<number[]>;
  /**
   * If true, `measure` runs once, whatever `--runs` says.
   */
  isMeasuredOnce?: boolean;
};

/**
 * `keyof Learner` ties the action to a function in pages/withLearner.ts, so a wrong name doesn't
 * compile. Figures that need another title, target or measurement spread the result and override
 * that part.
 */
const blockedBy = (action: keyof Learner, title: string): Figure => ({
  title: `${title}: longest blocked moment`,
  unit: 'ms',
  target: 16,
  measure: async ({ veteranWithActions }) => blockedMoments(await veteranWithActions(), action),
  baseline: async ({ bare }) => blockedMoments(await bare(), action),
});

/**
 * `who` selects the function of the stage that provides the phone. The bare page has nothing but
 * one text, so its start is measured with `text` in place of `isOfUse`.
 */
const coldStart = (title: string, target: number, who: 'newcomer' | 'veteran', isOfUse: typeof home): Figure => ({
  title: `cold start to ${title}`,
  unit: 's',
  target,
  measure: async (stage) => [(await start(await stage[who](), isOfUse)).seconds],
  baseline: async ({ bare }) => [(await start(await bare(), text)).seconds],
});

/** Measures the task without a JIT compiler, as Android runs it, and once more with one for comparison. */
const withoutJit = (title: string, target: number, task: Task): Figure => ({
  title,
  unit: 'ms',
  target,
  // Each sample bundles the tasks anew and starts a new process, so no run profits from code that
  // an earlier one has warmed up.
  measure: async () => [await processorMsOf(task)],
  baseline: async () => [await processorMsOf(task, true)],
});

/**
 * `satisfies` checks each entry but keeps the exact keys in the type, which a plain annotation as
 * a Record would lose.
 */
export const figures = {
  layout: coldStart('the signed-in layout', 1.8, 'newcomer', layout),
  start: coldStart('a usable Home, new learner', 1.8, 'newcomer', home),
  startLater: coldStart('a usable Home, two years', 2.3, 'veteran', home),
  complete: {
    title: 'from the layout to a complete Home, two years',
    unit: 's',
    target: 1,
    measure: async ({ veteran }) => [await completion(await veteran(), PHONE, ['小学英语同步课文'])],
  },
  completeWide: {
    title: 'the same on a tablet, which counts all books',
    unit: 's',
    target: 1,
    measure: async ({ veteran }) => [
      await completion(await veteran(), { width: 820, height: 1180 }, ['已掌握3000', '2000个', '5000道']),
    ],
  },
  script: {
    title: 'compressed script until Home',
    unit: 'MB',
    target: 0.6,
    // A cold start as above, of which the megabytes count instead of the seconds.
    measure: async ({ newcomer }) => [(await start(await newcomer(), home)).megabytes],
    baseline: async ({ bare }) => [(await start(await bare(), text)).megabytes],
  },
  answer: blockedBy('answer', 'recording an answer'),
  answerLater: {
    ...blockedBy('answer', ''),
    title: 'the 2,000th answer since the last upload, two years: the same',
    // Replaces just the measurement; unit, target and baseline come from `blockedBy`.
    // answer2000Times saves 1,999 answers, so the next one is the 2,000th.
    measure: async ({ veteranWithActions }) =>
      blockedMoments(await veteranWithActions(), 'answer', 6, 'answer2000Times'),
  },
  endLesson: { ...blockedBy('endLesson', 'the end of a lesson, two years'), target: 50 },
  mistake: blockedBy('miss', 'adding a mistake'),
  favourite: blockedBy('favour', 'adding a favourite'),
  mastered: blockedBy('master', 'adding a mastered word'),
  sync: {
    title: 'first synchronisation of two years: longest blocked moment',
    unit: 'ms',
    target: 100,
    // Each run gets a learner and a phone of its own, because a first synchronisation can't be
    // repeated with the same ones.
    async measure({ browser, withLearner }) {
      const learner = await newLearner(withLearner);
      const phone = await openPhone(browser, withLearner, learner);
      // Comes after the phone has loaded the app and become idle. In the other order, that first
      // load could already fetch the two years, and nothing would be left to measure.
      await liveTwoYears(learner);
      return blockedMoments(phone, 'signIn', 1);
    },
    baseline: async ({ bare }) => blockedMoments(await bare(), 'signIn', 1),
  },
  joinDaily: {
    ...blockedBy('joinDaily', 'two years joined with the cloud, once a day'),
    target: 100, // no lesson is open at that time
  },
  letter: {
    title: 'a letter typed into the search of 5,000 packs, until drawn',
    unit: 'ms',
    target: 16,
    measure: async ({ newcomer }) => searchLetters(await newcomer()),
    baseline: async ({ bare }) => bareLetters(await bare()),
  },
  dictation: {
    title: 'a letter typed into a dictated sentence, until drawn',
    unit: 'ms',
    target: 16,
    timesBaseline: 1.5,
    // The target follows from the baseline here: if a letter on the bare page takes 8 ms, this one
    // may take 12 ms, and the 16 above isn't used.
    measure: async ({ newcomer }) => lessonLetters(await newcomer(), 'dictation'),
    baseline: async ({ bare }) => bareLetters(await bare()),
  },
  copy: {
    title: 'a letter typed over a text to copy, until drawn',
    unit: 'ms',
    target: 16,
    timesBaseline: 1.5,
    measure: async ({ newcomer }) => lessonLetters(await newcomer(), 'copy'),
    baseline: async ({ bare }) => bareLetters(await bare()),
  },
  practice: {
    title: 'a letter typed in word practice, until drawn',
    unit: 'ms',
    target: 16,
    timesBaseline: 1.5,
    measure: async ({ newcomer }) => practiceLetters(await newcomer()),
    baseline: async ({ bare }) => bareLetters(await bare()),
  },
  lesson: {
    title: 'from the tap to a lesson in which an answer can be typed',
    unit: 's',
    target: 0.4,
    timesBaseline: 1.3,
    measure: async ({ newcomer }) => [await lessonOpening(await newcomer())],
    // A different action from the measured one: the cold start of the bare page serves as a
    // yardstick for the computer's speed. If it takes 0.5 s, the lesson may take 0.65 s.
    baseline: async ({ bare }) => [(await start(await bare(), text)).seconds],
  },
  slowLine: {
    title: 'a new browser with 600 ms a request, until its first lesson',
    unit: 's',
    target: 11,
    // Gets the browser and the site instead of a phone from the stage, since this is about a
    // browser that has never seen the app.
    measure: async ({ browser, app }) => [await onSlowLine(browser, app, firstLesson)],
    baseline: async ({ browser, barePage }) => [await onSlowLine(browser, barePage, bareText)],
  },
  list: {
    title: 'the list that follows the letter',
    unit: 'ms',
    target: 100,
    // Without a baseline the column for the bare page stays empty, and the fixed target counts.
    measure: async ({ newcomer }) => searchResults(await newcomer()),
  },
  scroll: {
    title: 'scrolling that list: longest blocked moment of a second',
    unit: 'ms',
    target: 50, // the browser scrolls on another thread
    measure: async ({ newcomer }) => scroll(await newcomer()),
  },
  openBook: {
    title: 'opening a mistake book of two years; "bare": one of ten words',
    unit: 'ms',
    target: 300,
    timesBaseline: 1.5,
    measure: async ({ veteran }) => openings(await veteran()),
    // The baseline is the app itself with a small book, so the target limits what the size of the
    // book adds: if ten words open in 100 ms, two years must open in 150 ms.
    baseline: async ({ learnerWithTenMistakes }) => openings(await learnerWithTenMistakes()),
  },
  sortBook: {
    title: 'sorting its 5,000 words, until drawn',
    unit: 'ms',
    target: 100,
    measure: async ({ veteran }) => sortings(await veteran()),
  },
  searchBook: {
    title: 'a letter typed into its search, until the list has followed',
    unit: 'ms',
    target: 100,
    measure: async ({ veteran }) => searches(await veteran()),
  },
  readAloud: withoutJit('Android, 10 s read aloud: longest blocked moment', 50, 'readAloud'),
  readTwoYears: withoutJit('Android, two years read from the disk', 150, 'readTwoYears'),
  memory: {
    title: 'memory that an hour of use adds after its first ten minutes',
    unit: 'MB',
    target: 3, // compiled code takes 1.6 MB, and the learner's new data 0.3 MB
    // Makes a new veteran instead of taking the stage's, because the simulated hour adds answers
    // and words to the learner's data.
    measure: async ({ browser, withLearner }) => [await memoryGrowth(browser, await newVeteran(withLearner))],
    isMeasuredOnce: true,
  },
} satisfies Record<string, Figure>;
