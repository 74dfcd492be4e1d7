import { MISHAPS, type Device, type Mishap } from './device.ts';

// The steps of the random tests of synchronisation: what learners do, and what goes wrong.

export type Step = {
  /** 0 for the phone, 1 for the tablet. */
  on: 0 | 1;
  what: Name;
  /** A random number, from which the step takes its word, course or request. */
  choice: number;
  /** How long, in ms, until the next step begins. Work that this step has started goes on. */
  wait: number;
  /** The seed of all random numbers until the next step. */
  seed: number;
};

/** Names a word or course after its learner, as in "anna's course 3", so that a test notices it in another account. */
const thing = (who: string, kind: string, choice: number, count: number) => `${who}'s ${kind} ${choice % count}`;

const WORDS = ['word', 'Café crème', '汉语 naïve'];
export const word = (who: string, choice: number) => `${who}'s ${WORDS[choice % WORDS.length]}`;
export const course = (who: string, choice: number) => thing(who, 'course', choice, 6);

/**
 * The books into which learners put words. Nobody creates 'no book', so that some words are put into a missing book.
 */
const BOOKS = ['phone book', 'tablet book', 'no book'];

type Deed = (device: Device, who: string, choice: number) => Promise<unknown>;

/** What a learner does, with how often it happens compared to the others. */
export const DEEDS = {
  answer: [4, ({ app }, who, choice) => app.deeds.answer(course(who, choice), `question ${choice % 7}`)],
  practise: [1, ({ app }, who, choice) => app.deeds.practise(course(who, choice), 10 + (choice % 90))],
  complete: [1, ({ app }, who, choice) => app.deeds.complete(course(who, choice))],
  miss: [4, ({ app }, who, choice) => app.deeds.miss(word(who, choice))],
  forgive: [1, ({ app }, who, choice) => app.deeds.forgive(word(who, choice))],
  learn: [2, ({ app }, who, choice) => app.deeds.learn(word(who, choice))],
  favour: [2, ({ app }, who, choice) => app.deeds.favour(word(who, choice))],
  unfavour: [1, ({ app }, who, choice) => app.deeds.unfavour(word(who, choice))],
  createBook: [1, ({ app, name }, who, choice) => app.deeds.createBook(thing(who, `${name} book`, choice, 1))],
  file: [2, ({ app }, who, choice) => app.deeds.file(word(who, choice), thing(who, BOOKS[choice % 3]!, 0, 1))],
  removeBook: [1, ({ app }, who, choice) => app.deeds.removeBook(thing(who, BOOKS[choice % 2]!, 0, 1))],
  master: [2, ({ app }, who, choice) => app.deeds.master(word(who, choice))],
  undoMaster: [1, ({ app }) => app.deeds.undoMaster()],
  unmaster: [1, ({ app }, who, choice) => app.deeds.unmaster(word(who, choice))],
  open: [1, ({ app }, who, choice) => app.deeds.open(thing(who, 'pack', choice, 2), course(who, choice >> 1))],
  setVolume: [1, ({ app }, _who, choice) => app.deeds.setVolume(choice)],
  setLater: [1, ({ app }, _who, choice) => app.deeds.setLater?.(choice)], // earlier versions have none
  addTime: [1, ({ app }, _who, choice) => app.deeds.addTime(10 + (choice % 90))],
} satisfies Record<string, [number, Deed]>;

/** Parts of the names of requests that go wrong. The first one means any request. */
const REQUESTS = ['', 'get', 'sync', 'sync', 'cosUpload', 'file', 'log', 'user'];

export const mishap = (choice: number): { request: string; outcome: Mishap; times: number } => ({
  request: REQUESTS[choice % REQUESTS.length]!,
  outcome: MISHAPS[Math.floor(choice / REQUESTS.length) % MISHAPS.length]!,
  times: 1 + (choice % 7),
});

type Event = (device: Device, choice: number) => void | Promise<unknown>;

/** What happens to a device, with how often it happens compared to the others. */
export const EVENTS = {
  leaveScreen: [1, (device) => device.leaveScreen()],
  changeNetwork: [
    2,
    (device) => {
      device.isOnline = !device.isOnline;
    },
  ],
  mishap: [
    6,
    (device, choice) => {
      device.mishaps.push(mishap(choice));
    },
  ],
  kill: [1, (device) => device.kill()],
  killSoon: [
    3,
    (device, choice) => {
      device.killAfter = choice % 60;
    },
  ],
  fillDisk: [
    2,
    (device, choice) => {
      device.isFull = true;
      device.world.time.after((choice % 600) * 1000, () => {
        device.isFull = false;
      });
    },
  ],
  misread: [
    1,
    (device) => {
      device.tearsNext = true;
    },
  ],
  signOtherOut: [1, ({ app, name }) => app.signOtherOut(name === 'phone' ? 'tablet' : 'phone')],
} satisfies Record<string, [number, Event]>;

/** Steps that `run.ts` carries out itself, with how often they happen compared to the others. */
const TURNS = {
  synchronise: 4,
  endLesson: 3,
  closeAfterLesson: 3,
  study: 2,
  lesson: 3,
  changeLearner: 2,
  giveUpSignIn: 2,
  deleteAccount: 1,
  failPower: 1,
  fallBack: 2,
  useTwin: 2,
};

/** The step in which the services are reset to a backup. Only some random tests have this step. */
const SERVICES_FALL_BACK = 'servicesFallBack';
const MOST_FALLS = 3;

type Name = keyof typeof DEEDS | keyof typeof EVENTS | keyof typeof TURNS | typeof SERVICES_FALL_BACK;

const names = Object.entries({ ...DEEDS, ...EVENTS, ...TURNS }).flatMap(
  ([name, row]) => Array(Array.isArray(row) ? row[0] : row).fill(name) as Name[],
);

/** Pauses between two steps, in ms. Most are so short that steps overlap; a few let everything end, or last a night. */
const WAITS = [0, 0, 5, 20, 50, 100, 300, 1000, 3000, 10_000, 60_000, 300_000, 20 * 3_600_000];

/** Each random test repeats a few kinds of steps with a few choices, so that the steps often change the same data. */
export function makeSteps(random: () => number): Step[] {
  const below = (limit: number) => Math.floor(random() * limit);
  const pick = <One>(list: readonly One[]): One => list[below(list.length)]!;
  const some = new Set(Array.from({ length: 12 }, () => pick(names)));
  const kinds = names.filter((name) => some.has(name));
  const choices = Array.from({ length: 5 }, () => below(1e6));
  const makeStep = (what = pick(kinds)): Step => ({
    on: below(2) as 0 | 1,
    what,
    choice: pick(choices),
    wait: Math.round(pick(WAITS) * (0.5 + random())),
    seed: below(2 ** 31),
  });
  const steps = Array.from({ length: 20 + below(50) }, () => makeStep());
  for (let falls = below(2) * below(MOST_FALLS + 1); falls; falls -= 1)
    steps.splice(below(steps.length), 0, makeStep(SERVICES_FALL_BACK));
  return steps;
}

export function describe({ on, what, choice, wait }: Step): string {
  const { request, outcome, times } = mishap(choice);
  const struck = what === 'mishap' ? `: "${request}" ${outcome}, ${times} times` : '';
  return `${['phone ', 'tablet'][on]} ${what}${struck} (${choice}), ${wait} ms`;
}
