import { seededRandom } from '../../services/faults.ts';
import { DAY, shanghaiDay } from '../../src/app/values/days.ts';
import { Device } from './device.ts';
import { changesBetween, type Deed, faultsIn, isReplacement, KEPT_UNDER, type Kind } from './diary.ts';
import { differenceBetween } from './difference.ts';
import { course, DEEDS, EVENTS, type Step, word } from './steps.ts';
import { createWorld, type World } from './world.ts';

/** How long anything may take on a bad network. */
const WORK_TIMEOUT_MS = 10 * 60_000;

/** So long, in ms, a start may go on in the background. */
const CALM = 60_000;

/** After so long, in ms, an app has tried again to save what its disk had refused. */
const SECOND_TRY = 90_000;

/** In seconds. */
const LONGEST_LESSON = 600;

/** A running clock writes this often. */
const SECONDS_UNTIL_SAVED = 10;

const MODES = ['dictation', 'copy', 'choose', 'speaking', 'learn', 'dictation'] as const;

/** What lessons write down is watched on its way to the disk. */
const UNSEEN = { missed() {}, learned() {}, answered() {}, completed() {} };

const PHONES = { anna: '13800000001', ben: '13800000002' };
type Learner = keyof typeof PHONES;
const learners = Object.keys(PHONES) as Learner[];

/** What a storm has done that it must not do. */
export class Loss extends Error {}

/** A deed, with what keeps it when the device fails. */
type KeptDeed = Deed & { who: string; on: Device; isInCloud: boolean };

export class Storm {
  readonly world: World;
  /** Who learns on each device. */
  readonly learnerOn = new Map<Device, Learner>();
  readonly phone: Device;
  readonly tablet: Device;
  readonly laptop: Device;
  readonly deeds: KeptDeed[] = [];
  /** Keys that were damaged on a device since it last agreed with the cloud. */
  readonly damage = new Map<Device, string>();
  hasLostProgress = false;
  /** What is written down now is a deed of its own, not a practice's. */
  isByHand = false;
  readonly started = new Set<Device>();

  /** What each account is called, by its id. */
  readonly accounts = new Map<string, string>();
  readonly lastAccountOn = new Map<Device, string>();

  constructor(note: World['note']) {
    this.world = createWorld(note);
    const newDevice = (name: string) => {
      const device = new Device(this.world, name);
      this.learnerOn.set(device, 'anna');
      return device;
    };
    [this.phone, this.tablet, this.laptop] = [newDevice('phone'), newDevice('tablet'), newDevice('laptop')];
  }

  /** "anna", or "anna2" once she has deleted her account and has another one: nothing of the first may be in that. */
  whoOn(device: Device): string {
    const learner = this.learnerOn.get(device)!;
    const id = device.run?.app.accountId?.(); // an earlier version of the app doesn't tell
    if (!id) return this.lastAccountOn.get(device) ?? learner;
    const earlier = [...this.accounts.values()].filter((name) => name.startsWith(learner)).length;
    const name = this.accounts.get(id) ?? (earlier ? `${learner}${earlier + 1}` : learner);
    this.accounts.set(id, name);
    this.lastAccountOn.set(device, name);
    return name;
  }

  /** Undefined when the app is killed meanwhile. */
  async wait<Result>(device: Device, name: string, work: Promise<Result>): Promise<Result | undefined> {
    const killed = new Promise<undefined>((resolve) => {
      device.onKill = () => resolve(undefined);
    });
    return this.world.time.until(Promise.race([work, killed]), WORK_TIMEOUT_MS, `${device.name}: ${name}`);
  }

  /** The app runs, and its learner is signed in. Gives false when that can't be done now. */
  async open(device: Device): Promise<boolean> {
    if (!device.run) {
      if (this.started.has(device) && this.world.random() < 0.5) device.update();
      this.started.add(device);
      device.start();
      this.watch(device);
      await this.wait(device, 'the start', device.app.start());
    }
    const phone = PHONES[this.learnerOn.get(device)!];
    if (device.run && !device.app.learner()) {
      const entry = device.app.signIn(phone, () => this.world.codes.get(phone) ?? '');
      await this.wait(device, 'signing in', entry).catch((error) => this.world.note(device.name, error));
    }
    return Boolean(device.run?.app.learner());
  }

  /** The service may say only after the start that the session has ended: then the learner signs in once more. */
  async openForGood(device: Device): Promise<boolean> {
    await this.open(device);
    await this.world.time.pass(CALM);
    if (device.run?.app.learner()) return true;
    if (!(await this.open(device))) return false;
    await this.world.time.pass(CALM);
    return true;
  }

  async change(device: Device, learner: Learner): Promise<void> {
    await this.wait(device, 'signing out', device.app.signOut());
    if (device.run && !device.app.learner()) this.learnerOn.set(device, learner);
  }

  async deleteAccount(device: Device): Promise<void> {
    if (![this.phone, this.tablet].every(({ isUpToDate }) => isUpToDate)) return;
    this.whoOn(device); // the first account has to be known as such
    const phone = PHONES[this.learnerOn.get(device)!];
    const deletion = device.app.deleteAccount(() => this.world.codes.get(phone) ?? '');
    await this.wait(device, 'deleting the account', deletion);
  }

  async take({ on, what, choice }: Step): Promise<void> {
    const device = on ? this.tablet : this.phone;
    if (!(await this.open(device))) return;
    if (what === 'changeLearner') {
      const next = on ? learners[choice % 2]! : 'anna';
      await this.change(device, next).catch((error) => this.world.note(device.name, error));
    } else if (what === 'deleteAccount') {
      await this.deleteAccount(device).catch((error) => this.world.note(device.name, error));
    } else if (what === 'failPower') {
      device.kill();
      this.damageText(device, device.damage(choice / 1e6));
    } else if (what in EVENTS) {
      const event = EVENTS[what as keyof typeof EVENTS][1](device, choice);
      if (event) event.catch(() => {});
    } else if (what === 'synchronise') void this.synchronise(device).catch(() => {});
    else if (what === 'lesson') void this.learn(device, choice).catch(() => {});
    else if (what === 'study') void this.study(device, choice % 400).catch(() => {});
    else this.act(device, (who) => DEEDS[what as keyof typeof DEEDS][1](device, who, choice));
  }

  act(device: Device, work: (who: string) => Promise<unknown>): void {
    const before = device.app.look();
    this.isByHand = true;
    const saved = work(this.whoOn(device));
    this.isByHand = false;
    this.record(device, changesBetween(before, device.app.look()), saved);
  }

  /** Lessons write down what the learner does in them; an earlier version of the app has no way to tell. */
  watch(device: Device): void {
    device.app.watchRecords?.((before, after, saved) => {
      if (this.isByHand) return;
      // When a session has just ended, the last seconds of an open lesson may be lost.
      const kept = device.app.learner() ? saved : new Promise(() => {});
      this.record(device, changesBetween(before, after), kept);
    });
  }

  /** A text lesson, which goes on while other things happen. */
  async learn(device: Device, choice: number): Promise<void> {
    const who = this.whoOn(device);
    const words = [0, 1, 2].map((place) => word(who, place));
    const options = { pack: 'pack', course: `Text of ${course(who, choice)}`, words, stopsAfter: 1 + (choice % 12) };
    const mode = MODES[choice % MODES.length]!;
    await this.count(device, LONGEST_LESSON, () =>
      device.app.learnLesson({ ...options, mode, wrongShare: 0.3 }, UNSEEN),
    );
  }

  /** The clock counts on its own: what it shows in the end holds, and never more than went by. */
  study(device: Device, seconds: number): Promise<void> {
    return this.count(device, seconds, () => device.app.study(seconds));
  }

  async count(device: Device, seconds: number, work: () => Promise<void>): Promise<void> {
    const { time } = this.world;
    const days = new Set([0, seconds * 1000].map((later) => shanghaiDay(time.now + later)));
    const counted = [...days].map((key): Deed => ({ kind: 'days', key, before: 0, after: seconds + 1, isSure: false }));
    this.record(device, counted, new Promise(() => {}));
    await work();
    // The clock of the next lesson may run by now: its first seconds aren't on the disk.
    const unsaved = device.app.isStudying() ? SECONDS_UNTIL_SAVED : 0;
    const kept = Object.entries(device.app.look().days).map(([key, seconds]): Deed => {
      const value = Math.max(0, seconds - unsaved);
      return { kind: 'days', key, before: value, after: value, isSure: false };
    });
    this.record(device, kept, Promise.resolve());
  }

  /** The deeds are sure once they're on the disk. */
  record(device: Device, deeds: readonly Deed[], saved: Promise<unknown>): void {
    const who = this.whoOn(device);
    const changes = deeds.map((deed) => ({ ...deed, who, on: device, isInCloud: false }));
    for (const { kind, key, before, after } of changes)
      this.world.note('  ', device.name, kind, key, before, '->', after);
    this.deeds.push(...changes);
    const { run } = device;
    const isDamaged = (kind: Kind) => [...this.damage.values()].some((keys) => keys.includes(KEPT_UNDER[kind]));
    const settle = (since: number) => {
      if (device.run !== run || !device.app.learner() || this.whoOn(device) !== who) return;
      if (device.isFull || device.refusedAt >= since)
        this.world.time.after(SECOND_TRY, () => settle(this.world.time.now - SECOND_TRY));
      else for (const change of changes) change.isSure = !isReplacement(change) || !isDamaged(change.kind);
    };
    const began = this.world.time.now;
    void saved.then(() => settle(began));
  }

  /**
   * What only stood in a damaged text is lost. And as long as the device doesn't know what it has in common with the
   * cloud, it may bring back what was there before.
   */
  damageText(device: Device, key = ''): void {
    this.world.note('  damaged:', key);
    this.damage.set(device, `${this.damage.get(device)} ${key}`);
    this.hasLostProgress ||= key.includes(KEPT_UNDER.answers);
    for (const deed of this.deeds.filter(({ kind }) => key.includes(KEPT_UNDER[kind])))
      if (isReplacement(deed) || (deed.on === device && !deed.isInCloud)) deed.isSure = false;
  }

  async synchronise(device: Device): Promise<void> {
    const who = this.whoOn(device);
    const deeds = this.deeds.filter((deed) => deed.who === who && deed.on === device);
    await device.app.synchronise();
    for (const deed of deeds) deed.isInCloud = true;
    this.damage.delete(device);
  }

  /** Full synchronisations until nothing changes any more, and then everything must be right. */
  async settle(devices: readonly Device[]): Promise<void> {
    for (const device of devices) {
      if (!(await this.openForGood(device))) throw new Loss(`${device.name}: nobody can sign in`);
      // A session that has ended lets its learner in again after a new start.
      await this.wait(device, 'the synchronisation', this.synchronise(device)).catch(async () => {
        device.kill();
        if (!(await this.openForGood(device))) throw new Loss(`${device.name}: nobody can sign in again`);
      });
    }
    const look = () => devices.map(({ app }) => app.look());
    let seen: unknown;
    for (let rounds = 0, change: string | undefined = 'anything'; change; rounds += 1) {
      if (rounds > 6) throw new Loss(`the devices never come to rest: ${change}`);
      seen = look();
      for (const device of devices) await this.wait(device, 'the synchronisation', this.synchronise(device));
      await this.world.time.pass(1000); // what is shown follows
      change = differenceBetween(look(), seen);
    }
    for (const device of devices) {
      if (!device.app.isAtRest()) throw new Loss(`${device.name}: something waits for ever`);
      await this.check(device);
    }
  }

  /** Who signs in on a new device sees what the others show. */
  async checkCloud(): Promise<void> {
    if (!(await this.open(this.laptop))) throw new Loss('nobody can sign in on a new device');
    await this.world.time.pass(CALM);
    for (const device of [this.phone, this.tablet])
      for (const { kind, key, before, after } of changesBetween(device.app.look(), this.laptop.app.look()))
        throw new Loss(`${kind}: "${key}" is ${before} on the ${device.name}, but ${after} in the cloud`);
  }

  async check(device: Device): Promise<void> {
    const who = this.whoOn(device);
    const oldest = new Date(this.world.time.now - 6 * DAY).toISOString();
    const isDue = (kind: Kind, key: string) => kind !== 'reviews' || key > oldest;
    const deeds = this.deeds
      .filter((deed) => deed.who === who)
      .map((deed) => (this.isShorterVisit(deed) ? { ...deed, isSure: false } : deed));
    const [fault] = faultsIn(device.app.look(), deeds, isDue);
    if (fault) throw new Loss(`${device.name} of ${who}: ${fault}`);
  }

  /** When nobody knows any more what two devices have in common, the longer of two visits holds. */
  isShorterVisit = ({ kind }: KeptDeed): boolean => this.hasLostProgress && kind === 'practice';

  checkForStrangers(device: Device): void {
    if (!device.run?.app.learner()) return;
    const who = this.whoOn(device);
    const seen = JSON.stringify(device.app.look()).match(/\b(anna|ben)\d*(?='s)/g) ?? [];
    const stranger = seen.find((other) => other !== who);
    if (stranger) throw new Loss(`${device.name}: ${who} sees what is ${stranger}'s`);
  }

  async run(steps: readonly Step[]): Promise<void> {
    const { time } = this.world;
    const devices = [this.phone, this.tablet];
    for (const step of steps) {
      this.world.random = seededRandom(step.seed);
      this.world.note(step);
      await this.take(step);
      await time.pass(step.wait);
      for (const device of devices) this.checkForStrangers(device);
    }

    this.world.note('calm');
    for (const device of devices) device.recover();
    await time.pass(WORK_TIMEOUT_MS);
    for (const device of [...devices, this.laptop]) device.update();
    const [first] = new Set([this.learnerOn.get(this.tablet)!, 'anna']);
    if (first === 'ben') {
      await this.settle([this.tablet]);
      await this.change(this.tablet, 'anna');
    }
    await this.settle(devices);
    await this.checkCloud();
    if (this.deeds.some(({ who }) => who.startsWith('ben'))) {
      await this.change(this.tablet, 'ben');
      await this.settle([this.tablet]);
    }
  }

  end(): void {
    for (const device of this.learnerOn.keys()) device.kill();
    void this.world.services.close();
  }
}

/** Gives what was lost, if anything. */
export async function lossIn(steps: readonly Step[], note: World['note'] = () => {}): Promise<string | undefined> {
  const storm = new Storm(note);
  try {
    await storm.run(steps);
    return undefined;
  } catch (error) {
    return error instanceof Loss ? error.message : error instanceof Error ? error.stack : String(error);
  } finally {
    storm.end();
  }
}
