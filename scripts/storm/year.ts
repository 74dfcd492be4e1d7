import { seededRandom } from '../../services/faults.ts';
import { DAY } from '../../src/app/values/days.ts';
import type { Witness } from './app.ts';
import { type Device, hasMarks } from './device.ts';
import { differenceBetween } from './difference.ts';
import { Loss, Storm } from './run.ts';
import type { World } from './world.ts';
import { YearDiary } from './yearDiary.ts';
import { dayOf, LOOK, STEPS, type YearStep } from './yearSteps.ts';

// A learner's year on two devices. Now and then both are synchronised, and then every figure in the app must be what the
// learner's diary says.

const PACK = 'pack';
const WORDS = 6;

/** Makes a word of letters alone from a number, since digits can't be typed in word practice. */
const wordNamed = (number: number): string => {
  const letters = [...number.toString(26)].map((digit) => String.fromCharCode(97 + Number.parseInt(digit, 26)));
  return `w${letters.join('')}`;
};

const numberOf = (word: string): number =>
  Number.parseInt(Array.from(word.slice(1), (letter) => (letter.charCodeAt(0) - 97).toString(26)).join(''), 26);

/** The number of the course to which a word or sentence belongs. */
const courseOf = (text: string): number => Math.floor(numberOf(/\w+/.exec(text)![0]) / WORDS);

export class Year extends Storm {
  readonly diary = new YearDiary();
  readonly begin = this.world.time.now;
  answersUntilKill = -1;
  /** For each day, the seconds of study that the device showed before the app was killed during a practice. */
  #daysAtKill: Seconds | undefined;
  /** How often both devices were synchronised. */
  #looks = 0;

  /** Between two synchronisations, a word or course is used on one device only, so that just one result is right. */
  isOn(device: Device, thing: number): boolean {
    return (thing + this.#looks) % 2 === (device === this.phone ? 0 : 1);
  }

  isAtHand(device: Device, course: string, word: string): boolean {
    const day = /\d{4}-\d\d-\d\d/.exec(course)?.[0];
    return this.isOn(device, day ? Date.parse(day) / DAY : 0) && this.isOn(device, courseOf(word));
  }

  /** Picks one of the latest courses. Every three days there is a new one. */
  #courseNumber(device: Device, choice: number): number {
    const newest = Math.floor((this.world.time.now - this.begin) / DAY / 3) + 2;
    const number = Math.max(0, newest - (choice % 8));
    return this.isOn(device, number) ? number : number + 1;
  }

  courseFor(device: Device, choice: number) {
    const number = this.#courseNumber(device, choice);
    const words = Array.from({ length: WORDS }, (_, at) => wordNamed(number * WORDS + at));
    return { pack: PACK, course: `${number % 2 ? 'Text' : 'words'} ${number}`, words };
  }

  wordFor(device: Device, choice: number): string {
    return wordNamed(this.#courseNumber(device, choice) * WORDS + (choice % WORDS));
  }

  oneOf(device: Device, words: Iterable<string>, choice: number): string | undefined {
    const own = [...words].filter((word) => this.isOn(device, courseOf(word)));
    return own[choice % own.length];
  }

  habits(choice: number) {
    return { wrongShare: (choice % 5) / 12, stopsAfter: choice % 4 ? 99 : choice % 9 };
  }

  // ---- Practices

  /** Records nothing, since `#witness` already notes what the learner does. */
  override watch(): void {}

  /** Notes what the learner does, and kills the app after as many answers as `answersUntilKill` says. */
  #witness(device: Device): Witness {
    const { time } = this.world;
    const { missed, learned, answered, completed } = this.diary.witness(() => time.now + device.clock.ahead);
    let told = time.now;
    const noted =
      <Given extends string[]>(what: string, write: (...given: Given) => void) =>
      (...given: Given) => {
        this.world.note('  ', device.name, what, ...given);
        told = time.now;
        write(...given);
      };
    // Kills the app as soon as everything that the learner did is on the disk.
    const kill = () => {
      const left = told + SAVED_AFTER - time.now;
      if (left > 0) return void time.after(left, kill);
      this.#daysAtKill = device.run?.app.look().days;
      device.kill();
    };
    return {
      missed: noted('misses', missed),
      learned: noted('learns', learned),
      completed: noted('completes', completed),
      answered: noted('answers', (place, question) => {
        answered(place, question);
        if (this.answersUntilKill === 0) kill();
        if (this.answersUntilKill >= 0) this.answersUntilKill -= 1;
      }),
    };
  }

  async practise(device: Device, work: (witness: Witness) => Promise<void>, isDayTime = true): Promise<void> {
    const { time } = this.world;
    const before = device.app.look();
    const own = device.app.watchClock();
    const began = time.now;
    this.#daysAtKill = undefined;
    await this.wait(device, 'a practice', work(this.#witness(device)));
    const seconds = (time.now - began) / 1000;
    await time.pass(SAVED_AFTER);
    const isOut = !device.run?.app.learner(); // killed or signed out
    if (isOut && !(await this.openForGood(device))) {
      // Signs in again without failures of the network, since the app only shows study time to a signed-in learner.
      device.recover();
      await this.openForGood(device);
    }
    const after = device.app.look();
    const lost = isOut ? 30 : 8;
    if (isDayTime && hasMarks) {
      const days = this.#daysWith(own, before.days, after.days, isOut);
      this.#write(this.diary.days, Object.fromEntries(this.diary.days), days, seconds, lost);
    } else if (isDayTime) {
      // Services without marks (version numbers of the data) keep only the larger study time of two devices.
      this.#write(this.diary.days, before.days, after.days, seconds, lost);
    }
    this.#write(this.diary.sessions, before.sessions, after.sessions, seconds, lost);
  }

  /** Gives the study time of both devices by day: the diary's, plus what this device has counted in a practice. */
  #daysWith(own: Seconds, before: Seconds, after: Seconds, isOut: boolean): Seconds {
    const days = Object.fromEntries(this.diary.days);
    for (const [day, counted] of Object.entries(own)) {
      const noted = days[day] ?? 0;
      const seen = after[day] ?? 0;
      // Leaves out study time that this device had downloaded from the other device before the app was killed.
      const known = this.#daysAtKill ? (this.#daysAtKill[day] ?? 0) - counted : (before[day] ?? 0);
      const gained = seen - known;
      // If the app shows more new time than it has counted, it has downloaded time of the other device, which the diary
      // already includes.
      const kept = gained > counted ? seen - noted : gained;
      days[day] = noted + (isOut ? kept : counted); // a killed app loses the last seconds that it has counted
    }
    return days;
  }

  async talk(device: Device, seconds: number): Promise<void> {
    await this.wait(device, 'a conversation', device.app.openTalks());
    const before = device.app.talked();
    await this.wait(device, 'a conversation', device.app.talk(seconds));
    this.#write(this.diary.talk, before, device.app.talked(), seconds, 1);
  }

  /** Writes the study time into the diary. Fails if the app has counted more or less time than has passed. */
  #write(diary: Map<string, number>, before: Seconds, after: Seconds, seconds: number, lost: number): void {
    let [counted, known] = [0, 0];
    for (const [name, value] of Object.entries(after)) {
      counted += value - (before[name] ?? 0);
      known += Math.max(0, (diary.get(name) ?? 0) - (before[name] ?? 0));
      if (value) diary.set(name, Math.max(value, diary.get(name) ?? 0));
    }
    this.world.note('  counted', counted, 'of', seconds);
    if (counted > known + seconds + 1) throw new Loss(`${counted} s were counted of ${seconds} s`);
    if (counted < seconds - lost) throw new Loss(`only ${counted} s were counted of ${seconds} s`);
  }

  // ---- What the learner sees

  async #look(): Promise<void> {
    const devices = [this.phone, this.tablet];
    for (const device of devices) {
      device.recover();
      Object.assign(device.clock, { ahead: 0, zone: 480 });
      // The page of all conversations uploads the talking time that was counted offline.
      if (await this.openForGood(device)) await this.wait(device, 'the conversations', device.app.openTalks());
    }
    await this.settle(devices);
    this.#looks += 1;
  }

  override async check(device: Device): Promise<void> {
    device.leaveScreen(); // and comes back to it
    const figures = await this.wait(device, 'a look at everything', device.app.figures());
    const difference = differenceBetween(figures, this.diary.figures(this.world.time.now, device.app));
    if (difference) throw new Loss(`${device.name}: ${difference}`);
  }

  async live(steps: readonly YearStep[]): Promise<void> {
    const { world } = this;
    for (const { at, on, what, choice, seed } of steps) {
      await world.time.pass(Math.max(0, this.begin + at - world.time.now));
      world.random = seededRandom(seed);
      world.note(what, on, choice);
      const device = on ? this.tablet : this.phone;
      if (what === LOOK) await this.#look();
      else if (device.run?.app.learner() || (await this.openForGood(device)))
        await STEPS[what][1](this, device, choice);
      await world.time.pass(SAVED_AFTER);
    }
    await this.#look();
    await this.checkCloud();
  }
}

type Seconds = Record<string, number>;

/** Within this time, in ms, an answer is stored. */
const SAVED_AFTER = 1000;

/** Simulates a year. Gives the first fault with its day, if there is one. */
export async function faultIn(steps: readonly YearStep[], note: World['note'] = () => {}): Promise<string | undefined> {
  const year = new Year(note);
  try {
    await year.live(steps);
    return undefined;
  } catch (error) {
    return `${dayOf(year.world.time.now)}: ${error instanceof Loss ? error.message : error instanceof Error ? error.stack : String(error)}`;
  } finally {
    year.end();
  }
}
