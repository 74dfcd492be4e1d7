import { blockedMoments } from './deeds.ts';
import { memoryGrowth } from './hourOfUse.ts';
import type { Learner } from './pages/withLearner.ts';
import { newLearner, takePhone } from './phone.ts';
import { search, typeIntoField } from './search.ts';
import type { Stage } from './stage.ts';
import { home, layout, start, text } from './start.ts';
import { liveTwoYears } from './twoYears.ts';

export type Figure = {
  title: string;
  unit: 's' | 'ms' | 'MB';
  /** What it has to reach. */
  target: number;
  /** One sample or several. */
  measure(stage: Stage): Promise<number[]>;
  /** The same of the bare page, where it has something to compare. */
  floor?(stage: Stage): Promise<number[]>;
  /** It takes too long to be measured several times. */
  isLong?: boolean;
};

const blockedBy = (deed: keyof Learner, title: string): Figure => ({
  title: `${title}: longest blocked moment`,
  unit: 'ms',
  target: 16,
  measure: async ({ veteranWithDeeds }) => blockedMoments(await veteranWithDeeds(), deed),
  floor: async ({ bare }) => blockedMoments(await bare(), deed),
});

export const figures = {
  layout: {
    title: 'cold start to the signed-in layout',
    unit: 's',
    target: 1.9,
    measure: async ({ unwatched }) => [(await start(await unwatched.newcomer(), layout)).seconds],
    floor: async ({ unwatched }) => [(await start(await unwatched.bare(), text)).seconds],
  },
  start: {
    title: 'cold start to a usable Home, new learner',
    unit: 's',
    target: 1.9,
    measure: async ({ unwatched }) => [(await start(await unwatched.newcomer(), home)).seconds],
    floor: async ({ unwatched }) => [(await start(await unwatched.bare(), text)).seconds],
  },
  startLater: {
    title: 'cold start to a usable Home, two years',
    unit: 's',
    target: 2.3,
    measure: async ({ unwatched }) => [(await start(await unwatched.veteran(), home)).seconds],
    floor: async ({ unwatched }) => [(await start(await unwatched.bare(), text)).seconds],
  },
  script: {
    title: 'compressed script until Home',
    unit: 'MB',
    target: 0.6,
    measure: async ({ unwatched }) => [(await start(await unwatched.newcomer(), home)).megabytes],
    floor: async ({ unwatched }) => [(await start(await unwatched.bare(), text)).megabytes],
  },
  answer: blockedBy('answer', 'recording an answer'),
  mistake: blockedBy('miss', 'adding a mistake'),
  favourite: blockedBy('favour', 'adding a favourite'),
  mastered: blockedBy('master', 'adding a mastered word'),
  sync: {
    title: 'first synchronisation of two years: longest blocked moment',
    unit: 'ms',
    target: 100,
    async measure({ browser, withLearner }) {
      const learner = await newLearner(withLearner);
      const phone = await takePhone(browser, withLearner, learner);
      await liveTwoYears(learner);
      const moments = await blockedMoments(phone, 'signIn', 1);
      await phone.context.close();
      return moments;
    },
    floor: async ({ bare }) => blockedMoments(await bare(), 'signIn', 1),
  },
  letter: {
    title: 'a letter typed into the search of 5,000 packs, until drawn',
    unit: 'ms',
    target: 16,
    measure: async ({ newcomer }) => (await search(await newcomer())).letters,
    floor: async ({ bare }) => (await typeIntoField(await bare())).letters,
  },
  list: {
    title: 'the list that follows the letter',
    unit: 'ms',
    target: 100,
    measure: async ({ newcomer }) => (await search(await newcomer())).lists,
  },
  memory: {
    title: 'memory that an hour of use adds after its first ten minutes',
    unit: 'MB',
    target: 3, // compiled code and the browser's own notes take 2 MB in that time
    measure: async ({ veteranWithDeeds }) => [await memoryGrowth(await veteranWithDeeds())],
    isLong: true,
  },
} satisfies Record<string, Figure>;
