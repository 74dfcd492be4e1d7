import { REQUEST_FAILURES, type Device, type RequestFailure } from './device.ts';

// The steps of a simulated run: what learners do, and what goes wrong.

export type Step = {
  /** 0: phone, 1: tablet. */
  on: 0 | 1;
  what: Name;
  /** A random number that picks the step's word, course or request. */
  choice: number;
  msUntilNextStep: number;
  /** For all random numbers until the next step. */
  seed: number;
};

/** Names contain their owner, for example "anna's course 3", to notice them in other accounts. */
const thing = (who: string, kind: string, choice: number, count: number) => `${who}'s ${kind} ${choice % count}`;

const WORDS = ['word', 'Café crème', '汉语 naïve'];
export const word = (who: string, choice: number) => `${who}'s ${WORDS[choice % WORDS.length]}`;
export const course = (who: string, choice: number) => thing(who, 'course', choice, 6);

/** Nobody creates 'no book', so that some words are put into a missing book. */
const BOOKS = ['phone book', 'tablet book', 'no book', 'phone choice', 'tablet choice'];

/** Becomes the default book. Nobody removes it: if another device did so, the first default book would be it again. */
export const chosenBook = (who: string, device: Device) => thing(who, `${device.name} choice`, 0, 1);

type Action = (device: Device, who: string, choice: number) => Promise<unknown>;

export const ACTIONS = {
  answer: [4, ({ app }, who, choice) => app.deeds.answer(course(who, choice), `question ${choice % 7}`)],
  practise: [1, ({ app }, who, choice) => app.deeds.practise(course(who, choice), 10 + (choice % 90))],
  complete: [1, ({ app }, who, choice) => app.deeds.complete(course(who, choice))],
  miss: [4, ({ app }, who, choice) => app.deeds.miss(word(who, choice))],
  forgive: [1, ({ app }, who, choice) => app.deeds.forgive(word(who, choice))],
  learn: [2, ({ app }, who, choice) => app.deeds.learn(word(who, choice))],
  favour: [2, ({ app }, who, choice) => app.deeds.favour(word(who, choice))],
  unfavour: [1, ({ app }, who, choice) => app.deeds.unfavour(word(who, choice))],
  createBook: [1, ({ app, name }, who, choice) => app.deeds.createBook(thing(who, `${name} book`, choice, 1))],
  file: [
    2,
    ({ app }, who, choice) => app.deeds.file(word(who, choice), thing(who, BOOKS[choice % BOOKS.length]!, 0, 1)),
  ],
  removeBook: [1, ({ app }, who, choice) => app.deeds.removeBook(thing(who, BOOKS[choice % 2]!, 0, 1))],
  master: [2, ({ app }, who, choice) => app.deeds.master(word(who, choice))],
  undoMaster: [1, ({ app }) => app.deeds.undoMaster()],
  unmaster: [1, ({ app }, who, choice) => app.deeds.unmaster(word(who, choice))],
  open: [1, ({ app }, who, choice) => app.deeds.open(thing(who, 'pack', choice, 2), course(who, choice >> 1))],
  setVolume: [1, ({ app }, _who, choice) => app.deeds.setVolume(choice)],
  setFutureSettings: [1, ({ app }, _who, choice) => app.deeds.setFutureSettings(choice)],
  addTime: [1, ({ app }, _who, choice) => app.deeds.addTime(10 + (choice % 90))],
} satisfies Record<string, [frequency: number, Action]>;

/** Parts of the names of the requests that fail. An empty text fits every name. */
const REQUESTS = ['', 'get', 'sync', 'sync', 'cosUpload', 'file', 'log', 'user'];

export const requestFailure = (choice: number): { request: string; outcome: RequestFailure; times: number } => ({
  request: REQUESTS[choice % REQUESTS.length]!,
  outcome: REQUEST_FAILURES[Math.floor(choice / REQUESTS.length) % REQUEST_FAILURES.length]!,
  times: 1 + (choice % 7),
});

type Event = (device: Device, choice: number) => void;

export const EVENTS = {
  leaveAppBriefly: [1, (device) => device.leaveAppBriefly()],
  changeNetwork: [
    2,
    (device) => {
      device.isOnline = !device.isOnline;
    },
  ],
  failRequests: [
    6,
    (device, choice) => {
      device.requestFailures.push(requestFailure(choice));
    },
  ],
  kill: [1, (device) => device.kill()],
  killSoon: [
    3,
    (device, choice) => {
      device.repliesUntilKill = choice % 60;
    },
  ],
  fillDisk: [
    2,
    (device, choice) => {
      device.isDiskFull = true;
      device.world.time.after((choice % 600) * 1000, () => {
        device.isDiskFull = false;
      });
    },
  ],
  misread: [
    1,
    (device) => {
      device.truncatesNextRead = true;
    },
  ],
  signOtherOut: [1, ({ world, name }) => world.dataFile.endSessionOn(name === 'phone' ? 'tablet' : 'phone')],
} satisfies Record<string, [frequency: number, Event]>;

/** The frequency of the steps that `run.ts` carries out. */
const OTHER_STEPS = {
  synchronise: 4,
  endLesson: 3,
  closeAfterLesson: 3,
  study: 2,
  lesson: 3,
  changeLearner: 2,
  giveUpSignIn: 2,
  chooseDefaultBook: 1,
  deleteAccount: 1,
  failPower: 1,
  restoreSnapshot: 2,
  switchToClone: 2,
};

const RESTORE_BACKUP = 'restoreBackup';
const MOST_RESTORED_BACKUPS = 3;

type Name = keyof typeof ACTIONS | keyof typeof EVENTS | keyof typeof OTHER_STEPS | typeof RESTORE_BACKUP;

const names = Object.entries({ ...ACTIONS, ...EVENTS, ...OTHER_STEPS }).flatMap(
  ([name, row]) => Array(Array.isArray(row) ? row[0] : row).fill(name) as Name[],
);

/** Most pauses are so short that steps overlap. */
const PAUSES_MS = [0, 0, 5, 20, 50, 100, 300, 1000, 3000, 10_000, 60_000, 300_000, 20 * 3_600_000];

/** Each run has only a few kinds of steps and choices, so that steps often change the same data. */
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
    msUntilNextStep: Math.round(pick(PAUSES_MS) * (0.5 + random())),
    seed: below(2 ** 31),
  });
  const steps = Array.from({ length: 20 + below(50) }, () => makeStep());
  for (let backups = below(2) * below(MOST_RESTORED_BACKUPS + 1); backups; backups -= 1)
    steps.splice(below(steps.length), 0, makeStep(RESTORE_BACKUP));
  return steps;
}

export function describe({ on, what, choice, msUntilNextStep }: Step): string {
  const { request, outcome, times } = requestFailure(choice);
  const failure = what === 'failRequests' ? `: "${request}" ${outcome}, ${times} times` : '';
  return `${['phone ', 'tablet'][on]} ${what}${failure} (${choice}), ${msUntilNextStep} ms`;
}
