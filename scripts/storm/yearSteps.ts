import { DAY } from '../../src/app/values/days.ts';
import type { BookName } from './app.ts';
import type { Device } from './device.ts';
import { mishap } from './steps.ts';
import { LESSON_MODES } from './ways.ts';
import { BEGIN } from './world.ts';
import type { Year } from './year.ts';

// What can happen in a year: what a learner practises, and what happens to their devices meanwhile.

export type YearStep = {
  /** When the step happens: so many ms after the year's beginning. */
  at: number;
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
    year.practise(device, (witness) =>
      device.app.learnBook(name, (course, word) => year.isAtHand(device, course, word), year.habits(choice), witness),
    );

const addWord =
  (list: 'favourites' | 'mastered', deed: 'favour' | 'master'): Act =>
  (year, device, choice) => {
    const word = year.wordFor(device, choice);
    year.diary[list].add(word);
    return year.wait<unknown>(device, `${deed} ${word}`, device.app.deeds[deed](word));
  };

const removeWord =
  (list: 'favourites' | 'mastered' | 'misses', deed: 'unfavour' | 'unmaster' | 'forgive'): Act =>
  (year, device, choice) => {
    const word = year.oneOf(device, year.diary[list].keys(), choice);
    if (!word) return;
    year.diary[list].delete(word);
    return year.wait<unknown>(device, `${deed} ${word}`, device.app.deeds[deed](word));
  };

/** What happens in a year, with how often it happens compared to the others. */
export const STEPS = {
  lesson: [
    6,
    (year, device, choice) =>
      year.practise(device, (witness) => {
        const course = year.courseFor(device, choice);
        const mode = choice % 3 ? 'dictation' : LESSON_MODES[Math.floor(choice / 3) % LESSON_MODES.length]!;
        return device.app.learnLesson({ ...year.habits(choice), ...course, mode }, witness);
      }),
  ],
  typing: [
    4,
    (year, device, choice) =>
      year.practise(device, (witness) => {
        const { course, ...rest } = year.courseFor(device, choice);
        const mode = TYPING_MODES[choice % TYPING_MODES.length]!;
        return device.app.typeWords({ ...year.habits(choice), ...rest, course: `unit ${course}`, mode }, witness);
      }),
  ],
  wordLibrary: [
    1,
    (year, device, choice) =>
      year.practise(
        device,
        (witness) => {
          const { course, ...rest } = year.courseFor(device, choice);
          return device.app.teachWords({ ...year.habits(choice), ...rest, course: `unit ${course}` }, witness);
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
      if (!year.isOn(device, 0)) return;
      year.diary.target = 15 + (choice % 60);
      return year.wait(device, 'a deed', device.app.deeds.setTarget(year.diary.target));
    },
  ],
  kill: [3, (_year, device) => device.kill()],
  killInPractice: [1, (year, _device, choice) => void (year.answersUntilKill = choice % 9)],
  leaveScreen: [2, (_year, device) => device.leaveScreen()],
  mishap: [2, (_year, device, choice) => void device.mishaps.push(mishap(choice))],
  /** The device has no network until the next day. */
  offline: [
    1,
    (year, device) => {
      device.isOnline = false;
      year.world.time.after(20 * HOUR, () => {
        device.isOnline = true;
      });
    },
  ],
  /** The device is in another time zone for some days. */
  travel: [
    0.2,
    (year, device, choice) => {
      device.clock.zone = [-480, 0, 60, 540, 780][choice % 5]!;
      year.world.time.after((1 + (choice % 9)) * DAY, () => {
        device.clock.zone = 480;
      });
    },
  ],
  /** The device's clock is wrong by days, for some hours. */
  wrongClock: [
    0.2,
    (year, device, choice) => {
      device.clock.ahead = [-400, -30, -1, 1, 3, 40, 400][choice % 7]! * DAY;
      year.world.time.after(((choice % 30) + 1) * HOUR, () => {
        device.clock.ahead = 0;
      });
    },
  ],
} satisfies Record<string, [number, Act]>;

/** Both devices are synchronised, and the learner looks at everything. */
export const LOOK = 'look';
type Name = keyof typeof STEPS | typeof LOOK;

const rows = Object.entries(STEPS) as [keyof typeof STEPS, [number, Act]][];

/** Makes the steps of a year. Each learner has their own habits: how often, when and on which device they learn. */
export function makeYear(random: () => number): YearStep[] {
  const below = (limit: number) => Math.floor(random() * limit);
  const weights = rows.map(([name, [weight]]) => [name, weight * (0.2 + random() * 1.8)] as const);
  const sum = weights.reduce((all, [, weight]) => all + weight, 0);
  const pick = () => {
    let place = random() * sum;
    return weights.find(([, weight]) => (place -= weight) < 0)?.[0] ?? 'lesson';
  };
  const [diligence, hour, other] = [0.4 + random() * 0.6, 6 + random() * 17, random() * 0.5];
  const steps: YearStep[] = [];
  for (let day = 0; day < DAYS; day += 1) {
    const isLooking = day % 28 === 27;
    const count = random() < diligence ? 1 + below(4) : 0;
    const times = Array.from({ length: count }, () => (hour + random() * 3) * HOUR).sort((one, next) => one - next);
    const add = (at: number, what: Name) =>
      steps.push({ at: day * DAY + at, on: random() < other ? 1 : 0, what, choice: below(1e6), seed: below(2 ** 31) });
    for (const at of times) add(at, pick());
    if (isLooking) add(27 * HOUR, LOOK);
  }
  return steps;
}

export const dayOf = (time: number) => new Date(time).toISOString().slice(0, 16).replace('T', ' ');

export const describeDay = ({ at, on, what, choice }: YearStep): string =>
  `${dayOf(Date.parse(BEGIN) + at)} ${on ? 'tablet' : 'phone '} ${what} (${choice})`;
