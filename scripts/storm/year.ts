// A simulated year of learning on two devices. Every month, each number that the app shows must be right.

import { seededRandom } from '../../services/faults.ts';
import { DAY } from '../../src/app/values/days.ts';
import type { PracticeListener } from './app.ts';
import { CHINA_UTC_OFFSET_MINUTES, type Device, servicesKnowVersions } from './device.ts';
import { differenceBetween } from './difference.ts';
import { AppFault, faultIn, Simulation } from './run.ts';
import type { World } from './world.ts';
import { ExpectedFigures } from './expectedFigures.ts';
import { dayOf, CHECK, STEPS, type YearStep } from './yearSteps.ts';

const PACK = 'pack';
const WORDS_PER_COURSE = 6;
const DAYS_PER_COURSE = 3;

/** Words have no digits, because word practice accepts only letters. */
const wordNamed = (number: number): string => {
  // Writes the number in base 26 with the letters a to z as digits: 27 is "11" in base 26 and
  // becomes "wbb", 0 becomes "wa".
  const letters = [...number.toString(26)].map((digit) => String.fromCharCode(97 + Number.parseInt(digit, 26)));
  return `w${letters.join('')}`;
};

/**
 * The inverse of `wordNamed`: "wbb" gives "11" in base 26, which is 27.
 */
const numberOf = (word: string): number =>
  Number.parseInt(Array.from(word.slice(1), (letter) => (letter.charCodeAt(0) - 97).toString(26)).join(''), 26);

/**
 * Reads the first word in the text, which must come from `wordNamed`. Words 24 to 29 belong to
 * course 4, so "wbb" gives 4.
 */
const courseNumberOf = (text: string): number => Math.floor(numberOf(/\w+/.exec(text)![0]) / WORDS_PER_COURSE);

/**
 * Plays the steps of a year and keeps the figures that the app should show beside it. Practices
 * write to `expected` through the listener, while study and talking time are taken from the app
 * after a plausibility check.
 */
export class Year extends Simulation {
  readonly expected = new ExpectedFigures();
  readonly begin = this.world.time.now;
  /**
   * Below 0, no kill is planned. With 2, the third answer from now plans the kill.
   */
  answersUntilKill = -1;
  /**
   * The study time shown just before a planned kill, or undefined if the current practice had
   * none.
   */
  #daysAtKill: Seconds | undefined;
  #syncCount = 0;

  /** Only one device uses a word or course until the next synchronisation, to avoid merge conflicts. */
  isUsedOn(device: Device, thing: number): boolean {
    // Course 4 belongs to the phone at first, and to the tablet after the first monthly check, as
    // 4 + 1 is odd.
    return (thing + this.#syncCount) % 2 === (device === this.phone ? 0 : 1);
  }

  /**
   * Both the course and the word must belong to the device. A course with a date in its name goes
   * by the number of that day, one without a date counts as 0.
   */
  isAtHand(device: Device, course: string, word: string): boolean {
    const day = /\d{4}-\d\d-\d\d/.exec(course)?.[0];
    return this.isUsedOn(device, day ? Date.parse(day) / DAY : 0) && this.isUsedOn(device, courseNumberOf(word));
  }

  #recentCourseNumber(device: Device, choice: number): number {
    // A new course appears every three days. On day 10 the newest is 3 + 2 = 5, and a choice of 2
    // gives 3. If that is the other device's, the next number has the other parity and so is this
    // device's.
    const newest = Math.floor((this.world.time.now - this.begin) / DAY / DAYS_PER_COURSE) + 2;
    const number = Math.max(0, newest - (choice % 8));
    return this.isUsedOn(device, number) ? number : number + 1;
  }

  courseFor(device: Device, choice: number) {
    const number = this.#recentCourseNumber(device, choice);
    const words = Array.from({ length: WORDS_PER_COURSE }, (_, at) => wordNamed(number * WORDS_PER_COURSE + at));
    return { pack: PACK, course: `${number % 2 ? 'Text' : 'words'} ${number}`, words };
  }

  wordFor(device: Device, choice: number): string {
    return wordNamed(this.#recentCourseNumber(device, choice) * WORDS_PER_COURSE + (choice % WORDS_PER_COURSE));
  }

  oneOf(device: Device, words: Iterable<string>, choice: number): string | undefined {
    const own = [...words].filter((word) => this.isUsedOn(device, courseNumberOf(word)));
    // Without own words the index is NaN, so the result is undefined.
    return own[choice % own.length];
  }

  habits(choice: number) {
    // At most a third of the answers are wrong. A choice of 8 gives a share of 3/12 and a stop
    // after 8; choices that 4 does not divide give 99.
    return { wrongShare: (choice % 5) / 12, stopsAfter: choice % 4 ? 99 : choice % 9 };
  }

  // ---- Practices

  /** Does nothing here, since `#listener` already records what the learner does. */
  override watch(): void {}

  #listener(device: Device): PracticeListener {
    const { time } = this.world;
    // Uses the device's own clock, which may be ahead of the world's.
    const { missed, learned, answered, completed } = this.expected.listener(() => time.now + device.clock.aheadMs);
    let lastActionAt = time.now;
    const noted =
      <Given extends string[]>(what: string, write: (...given: Given) => void) =>
      (...given: Given) => {
        this.world.log('  ', device.name, what, ...given);
        lastActionAt = time.now;
        write(...given);
      };
    const killWhenSaved = () => {
      // Any action in the meantime postpones the kill: after answers at 0 ms and 400 ms it comes
      // at 1400 ms. Killing earlier could lose answers that `expected` already contains.
      const left = lastActionAt + SAVED_AFTER_MS - time.now;
      if (left > 0) return void time.after(left, killWhenSaved);
      // Must be read before the kill, while the app still runs.
      this.#daysAtKill = device.run?.app.look().days;
      device.kill();
    };
    return {
      missed: noted('misses', missed),
      learned: noted('learns', learned),
      completed: noted('completes', completed),
      answered: noted('answers', (place, question) => {
        answered(place, question);
        // Tested before counting down, so that the kill is planned once and the counter then rests
        // at -1.
        if (this.answersUntilKill === 0) killWhenSaved();
        if (this.answersUntilKill >= 0) this.answersUntilKill -= 1;
      }),
    };
  }

  async practise(
    device: Device,
    work: (listener: PracticeListener) => Promise<void>,
    countsStudyTime = true,
  ): Promise<void> {
    const { time } = this.world;
    const before = device.app.look();
    // Must begin before the work, since it tells this practice's time from time that is downloaded
    // meanwhile.
    const own = device.app.watchStudyTime();
    const began = time.now;
    this.#daysAtKill = undefined;
    await this.waitUnlessKilled(device, 'a practice', work(this.#listener(device)));
    const seconds = (time.now - began) / 1000;
    await time.pass(SAVED_AFTER_MS);
    const isOut = !device.run?.app.learner(); // killed or signed out
    if (isOut && !(await this.openAndStaySignedIn(device))) {
      // The app shows study time only after a sign-in, which needs a working network.
      device.recover();
      await this.openAndStaySignedIn(device);
    }
    const after = device.app.look();
    const maxLostSeconds = isOut ? 30 : 8;
    if (countsStudyTime && servicesKnowVersions) {
      const days = this.#expectedDaysAfter(own, before.days, after.days, isOut);
      // The copy of the expected days serves as `before`, so no time counts as already known and
      // any surplus must come from this practice.
      this.#recordTime(this.expected.days, Object.fromEntries(this.expected.days), days, seconds, maxLostSeconds);
    } else if (countsStudyTime) {
      this.#recordTime(this.expected.days, before.days, after.days, seconds, maxLostSeconds);
    }
    this.#recordTime(this.expected.sessions, before.sessions, after.sessions, seconds, maxLostSeconds);
  }

  /**
   * The study time that each day should show after this practice. If the app was killed (`isOut`), some seconds may be
   * lost.
   */
  #expectedDaysAfter(practice: Seconds, before: Seconds, after: Seconds, isOut: boolean): Seconds {
    const days = Object.fromEntries(this.expected.days);
    for (const [day, counted] of Object.entries(practice)) {
      const expected = days[day] ?? 0;
      const shown = after[day] ?? 0;
      // What was shown at the kill includes this practice: 160 s with 60 s counted means 100 s
      // without it.
      const shownBefore = this.#daysAtKill ? (this.#daysAtKill[day] ?? 0) - counted : (before[day] ?? 0);
      const gained = shown - shownBefore;
      // How much of this practice was saved, without time that was downloaded from the other device.
      const kept = gained > counted ? shown - expected : gained;
      // Example of a kill: 100 s shown before, 140 s expected because the other device added 40,
      // 60 s counted, 190 s shown now. The gain of 90 exceeds 60, so 190 - 140 = 50 s were kept.
      days[day] = expected + (isOut ? kept : counted); // a killed app loses the last seconds
    }
    return days;
  }

  async talk(device: Device, seconds: number): Promise<void> {
    await this.waitUnlessKilled(device, 'a conversation', device.app.openTalks());
    // Read after the page has opened, so that time which arrives on opening is not counted for
    // this conversation.
    const before = device.app.talked();
    await this.waitUnlessKilled(device, 'a conversation', device.app.talk(seconds));
    this.#recordTime(this.expected.talk, before, device.app.talked(), seconds, 1);
  }

  /** Fails if the app has counted more or less time than has passed. */
  #recordTime(
    expected: Map<string, number>,
    before: Seconds,
    after: Seconds,
    seconds: number,
    maxLostSeconds: number,
  ): void {
    let [counted, known] = [0, 0];
    for (const [name, value] of Object.entries(after)) {
      counted += value - (before[name] ?? 0);
      // Time that was expected already but not yet shown here may arrive during the practice. With
      // 100 s before, 140 expected and 200 after, 100 s are counted and 40 known, which fits a
      // practice of 60 s.
      known += Math.max(0, (expected.get(name) ?? 0) - (before[name] ?? 0));
      // Expected values only grow here, so a device that lacks some time cannot lower them.
      if (value) expected.set(name, Math.max(value, expected.get(name) ?? 0));
    }
    this.world.log('  counted', counted, 'of', seconds);
    if (counted > known + seconds + 1) throw new AppFault(`${counted} s were counted of ${seconds} s`);
    if (counted < seconds - maxLostSeconds) throw new AppFault(`only ${counted} s were counted of ${seconds} s`);
  }

  // ---- What the learner sees

  async #checkEverything(): Promise<void> {
    const devices = [this.phone, this.tablet];
    for (const device of devices) {
      device.recover();
      // The expected figures are computed for the world's time, so the device clocks must agree
      // with it.
      Object.assign(device.clock, { aheadMs: 0, utcOffsetMinutes: CHINA_UTC_OFFSET_MINUTES });
      // The page of all conversations uploads the talking time that was counted offline.
      if (await this.openAndStaySignedIn(device))
        await this.waitUnlessKilled(device, 'the conversations', device.app.openTalks());
    }
    await this.synchroniseAndCheck(devices);
    // Swaps the courses between the devices only after both have synchronised.
    this.#syncCount += 1;
  }

  override async check(device: Device): Promise<void> {
    device.leaveAppBriefly();
    const figures = await this.waitUnlessKilled(device, 'a look at everything', device.app.figures());
    const difference = differenceBetween(figures, this.expected.figures(this.world.time.now, device.app));
    if (difference) throw new AppFault(`${device.name}: ${difference}`);
  }

  async live(steps: readonly YearStep[]): Promise<void> {
    const { world } = this;
    for (const { msSinceStart, on, what, choice, seed } of steps) {
      // Times count from the beginning, so a step that takes long, or one that is left out, does
      // not shift the later ones. An overdue step starts at once.
      await world.time.pass(Math.max(0, this.begin + msSinceStart - world.time.now));
      // Each step has its own seed, so it keeps its random numbers when `shorten` removes others.
      world.random = seededRandom(seed);
      world.log(what, on, choice);
      const device = on ? this.tablet : this.phone;
      if (what === CHECK) await this.#checkEverything();
      else if (device.run?.app.learner() || (await this.openAndStaySignedIn(device)))
        await STEPS[what][1](this, device, choice);
      await world.time.pass(SAVED_AFTER_MS);
    }
    // Runs for an empty list of steps, too.
    await this.#checkEverything();
    await this.checkNewDevice();
  }
}

type Seconds = Record<string, number>;

const SAVED_AFTER_MS = 1000;

/**
 * Creates a fresh world for each call, so lists can be tried repeatedly. A fault is prefixed with
 * the simulated day on which the run stopped.
 */
export async function findYearFault(steps: readonly YearStep[], log?: World['log']): Promise<string | undefined> {
  const year = new Year(log);
  const fault = await faultIn(year, year.live(steps));
  return fault && `${dayOf(year.world.time.now)}: ${fault}`;
}
