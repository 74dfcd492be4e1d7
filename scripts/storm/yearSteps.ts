/*
 * Draws up a timetable of one learner's practice and mishaps, and holds the code that carries out
 * each entry. `makeYear` turns numbers from `random` into plain data, so the same sequence of
 * numbers gives the same year. A step's `what` is a key of `STEPS` or `CHECK`. The function stored
 * under that key gets the year, a device and the step's `choice`, and derives its variations from
 * that one number.
 */
import { DAY } from '../../src/app/values/days.ts';
import type { BookName } from './app.ts';
import { CHINA_UTC_OFFSET_MINUTES, type Device } from './device.ts';
import { requestFailure } from './steps.ts';
import { LESSON_MODES } from './ways.ts';
import { BEGIN } from './world.ts';
import type { Year } from './year.ts';

// The steps of a simulated year: what a learner practises, and what happens to their devices.

export type YearStep = {
  /**
   * Can reach past its own day: practice begins as late as hour 26, which is 2 a.m. on the next
   * day.
   */
  msSinceStart: number;
  on: 0 | 1;
  what: Name;
  choice: number;
  seed: number;
};

const DAYS = 365;
const HOUR = 3_600_000;

type Act = (year: Year, device: Device, choice: number) => void | Promise<unknown>;

const TYPING_MODES = ['recall', 'both', 'copy'] as const;

const readBook =
  (name: BookName): Act =>
  (year, device, choice) =>
    year.practise(device, (listener) =>
      device.app.learnBook(name, (course, word) => year.isAtHand(device, course, word), year.habits(choice), listener),
    );

const addWord =
  (list: 'favourites' | 'mastered', deed: 'favour' | 'master'): Act =>
  (year, device, choice) => {
    // The expected list changes before the app is asked, so it already holds the word while the
    // deed runs.
    const word = year.wordFor(device, choice);
    year.expected[list].add(word);
    return year.waitUnlessKilled<unknown>(device, `${deed} ${word}`, device.app.deeds[deed](word));
  };

const removeWord =
  (list: 'favourites' | 'mastered' | 'misses', deed: 'unfavour' | 'unmaster' | 'forgive'): Act =>
  (year, device, choice) => {
    const word = year.oneOf(device, year.expected[list].keys(), choice);
    // With no word to remove, the step does nothing.
    if (!word) return;
    year.expected[list].delete(word);
    return year.waitUnlessKilled<unknown>(device, `${deed} ${word}`, device.app.deeds[deed](word));
  };

/**
 * The first number is a weight relative to the other rows, not a percentage. `satisfies` checks
 * the rows but keeps their keys, from which `Name` is made.
 */
export const STEPS = {
  lesson: [
    6,
    (year, device, choice) =>
      year.practise(device, (listener) => {
        const course = year.courseFor(device, choice);
        // Two of three choices give dictation. The rest are multiples of 3, so they are divided by
        // 3 before picking a mode: 6 gives index 2, 9 gives index 3, each wrapped at the list's
        // length.
        const mode = choice % 3 ? 'dictation' : LESSON_MODES[Math.floor(choice / 3) % LESSON_MODES.length]!;
        return device.app.learnLesson({ ...year.habits(choice), ...course, mode }, listener);
      }),
  ],
  typing: [
    4,
    (year, device, choice) =>
      year.practise(device, (listener) => {
        const { course, ...rest } = year.courseFor(device, choice);
        const mode = TYPING_MODES[choice % TYPING_MODES.length]!;
        return device.app.typeWords({ ...year.habits(choice), ...rest, course: `unit ${course}`, mode }, listener);
      }),
  ],
  wordLibrary: [
    1,
    (year, device, choice) =>
      year.practise(
        device,
        (listener) => {
          const { course, ...rest } = year.courseFor(device, choice);
          return device.app.teachWords({ ...year.habits(choice), ...rest, course: `unit ${course}` }, listener);
        },
        false,
      ),
  ],
  reviewBook: [4, readBook('review')],
  mistakeBook: [2, readBook('mistakes')],
  favouriteBook: [1, readBook('favourites')],
  talk: [1, (year, device, choice) => year.talk(device, 60 + (choice % 400))],
  favour: [2, addWord('favourites', 'favour')],
  unfavour: [1, removeWord('favourites', 'unfavour')],
  master: [2, addWord('mastered', 'master')],
  unmaster: [1, removeWord('mastered', 'unmaster')],
  forgive: [2, removeWord('misses', 'forgive')],
  setTarget: [
    0.2,
    (year, device, choice) => {
      if (!year.isUsedOn(device, 0)) return;
      // From 15 to 74 minutes: a choice of 130 gives 15 + 10 = 25.
      year.expected.targetMinutes = 15 + (choice % 60);
      return year.waitUnlessKilled(device, 'a new target', device.app.deeds.setTarget(year.expected.targetMinutes));
    },
  ],
  kill: [3, (_year, device) => device.kill()],
  killInPractice: [1, (year, _device, choice) => void (year.answersUntilKill = choice % 9)],
  leaveAppBriefly: [2, (_year, device) => device.leaveAppBriefly()],
  failRequests: [2, (_year, device, choice) => void device.requestFailures.push(requestFailure(choice))],
  offline: [
    1,
    (year, device) => {
      device.isOnline = false;
      year.world.time.after(20 * HOUR, () => {
        device.isOnline = true;
      });
    },
  ],
  travel: [
    0.2,
    (year, device, choice) => {
      // A choice of 12 gives index 2, an offset of 60 minutes, for 1 + 3 = 4 days.
      device.clock.utcOffsetMinutes = [-480, 0, 60, 540, 780][choice % 5]!;
      year.world.time.after((1 + (choice % 9)) * DAY, () => {
        device.clock.utcOffsetMinutes = CHINA_UTC_OFFSET_MINUTES;
      });
    },
  ],
  wrongClock: [
    0.2,
    (year, device, choice) => {
      // Negative values put the clock behind. A choice of 10 gives index 3, one day ahead, for 11
      // hours.
      device.clock.aheadMs = [-400, -30, -1, 1, 3, 40, 400][choice % 7]! * DAY;
      year.world.time.after(((choice % 30) + 1) * HOUR, () => {
        device.clock.aheadMs = 0;
      });
    },
  ],
} satisfies Record<string, [frequency: number, Act]>;

/**
 * Stands outside `STEPS`, so `pick` can't draw it.
 */
export const CHECK = 'check';
type Name = keyof typeof STEPS | typeof CHECK;

/**
 * The order of the rows matters: moving one changes what `pick` returns for the same random
 * numbers.
 */
const rows = Object.entries(STEPS) as [keyof typeof STEPS, [number, Act]][];

/** Each simulated learner has their own habits. */
export function makeYear(random: () => number): YearStep[] {
  const below = (limit: number) => Math.floor(random() * limit);
  // Scales each weight by 0.2 to 2, so a lesson's 6 becomes 1.2 to 12.
  const weights = rows.map(([name, [weight]]) => [name, weight * (0.2 + random() * 1.8)] as const);
  const sum = weights.reduce((all, [, weight]) => all + weight, 0);
  const pick = () => {
    let place = random() * sum;
    // Subtracts weights until the place falls below zero. With weights 6, 4 and 1, a place of 7
    // becomes 1, then -3, and the second row wins. The fallback covers rounding that leaves a
    // remainder after the last row.
    return weights.find(([, weight]) => (place -= weight) < 0)?.[0] ?? 'lesson';
  };
  const [studyDayShare, firstHour, tabletShare] = [0.4 + random() * 0.6, 6 + random() * 17, random() * 0.5];
  const steps: YearStep[] = [];
  for (let day = 0; day < DAYS; day += 1) {
    const isCheckDay = day % 28 === 27;
    const count = random() < studyDayShare ? 1 + below(4) : 0;
    const times = Array.from({ length: count }, () => (firstHour + random() * 3) * HOUR).sort(
      (one, next) => one - next,
    );
    // Each step draws `on`, `choice` and `seed` in this order, after the draw in `pick`. Another
    // order would change the year for the same random numbers.
    const add = (at: number, what: Name) =>
      steps.push({
        msSinceStart: day * DAY + at,
        on: random() < tabletShare ? 1 : 0,
        what,
        choice: below(1e6),
        seed: below(2 ** 31),
      });
    for (const at of times) add(at, pick());
    // Hour 27 comes after this day's practice, which starts before hour 26, and before the next
    // day's, which starts at hour 30 or later. So the steps stay in order of time without another
    // sort.
    if (isCheckDay) add(27 * HOUR, CHECK);
  }
  return steps;
}

export const dayOf = (time: number) => new Date(time).toISOString().slice(0, 16).replace('T', ' ');

/**
 * The space after `phone` makes it as wide as `tablet`, so the columns line up.
 */
export const describeDay = ({ msSinceStart, on, what, choice }: YearStep): string =>
  `${dayOf(Date.parse(BEGIN) + msSinceStart)} ${on ? 'tablet' : 'phone '} ${what} (${choice})`;
