import { seededRandom } from '../../services/faults.ts';
import { DAY, shanghaiDay } from '../../src/app/values/days.ts';
import { Device, hasMarks, SECOND_TRY } from './device.ts';
import { changesBetween, type Deed, faultsIn, isReplacement, KEPT_UNDER, type Kind } from './diary.ts';
import { differenceBetween } from './difference.ts';
import { course, DEEDS, EVENTS, type Step, word } from './steps.ts';
import { LESSON_MODES } from './ways.ts';
import { createWorld, type World } from './world.ts';

/** How long a start, a sign-in or a synchronisation may take on a bad network. */
const WORK_TIMEOUT_MS = 10 * 60_000;

/** So long, in ms, a start may go on in the background. */
const CALM = 60_000;

/** So long after a lesson, in ms, somebody may still close the app. */
const LATEST_CLOSING = 40_000;

/** How long a request takes at most without a mishap, in ms. */
const LONGEST_REQUEST = 1000;

/** In seconds. */
const LONGEST_LESSON = 600;

/** A running clock writes this often. */
const SECONDS_UNTIL_SAVED = 10;

/** A lesson needs no witness here: `watch` sees what it writes. */
const UNSEEN = { missed() {}, learned() {}, answered() {}, completed() {} };

const PHONES = { anna: '13800000001', ben: '13800000002' };
type Learner = keyof typeof PHONES;
const learners = Object.keys(PHONES) as Learner[];

/** What a storm has done that it must not do. */
export class Loss extends Error {}

/** A deed, with what keeps it when the device fails. */
type KeptDeed = Deed & {
  who: string;
  on: Device;
  during: object | undefined;
  isInCloud: boolean;
  /** Since when the cloud has it, at the latest. */
  inCloudSince: number;
  /** Services that fell back lack it, and its device takes it for sent until it hears of that. */
  mayBeForgotten: boolean;
  /** Its device has been emptied since, or has lost it: it's in the cloud alone. */
  isGoneHere: boolean;
  /** When the disk had it. */
  keptAt: number;
  /** The deed removed or replaced something, which an older copy still had and may have brought back for good. */
  metOldCopy: boolean;
  /** Done on a disk that had fallen back. */
  isOnOldDisk: boolean;
};

/** Nothing tells one count from another: where nobody knows how far two devices agree, the larger one holds. */
const COUNTS: readonly Kind[] = ['completions', 'practice', 'sessions'];

/** What was removed may come back from an older copy. Not in a course: its completions tell which answers are over. */
const canReturn = (deed: Deed): boolean => isReplacement(deed) && KEPT_UNDER[deed.kind] !== '@course_progress';

/** Waits for its upload on the disk alone: `hasSentAll` doesn't know of it. */
const isSetting = ({ kind }: Deed): boolean => kind === 'settings' || kind === 'opened' || kind === 'days';

/** Settings that came with a later version than the device's. */
const isUnknownTo = (device: Device, kind: Kind, key: string): boolean =>
  kind === 'settings' && key !== 'volume' && !device.isLater;

export class Storm {
  readonly world: World;
  /** Who learns on each device. */
  readonly learnerOn = new Map<Device, Learner>();
  phone: Device;
  /** A copy of the phone with its name, as of a browser's profile: the learner uses them by turns. */
  twin: Device | undefined;
  readonly tablet: Device;
  readonly laptop: Device;
  readonly deeds: KeptDeed[] = [];
  /** Keys that were damaged on a device since it last agreed with the cloud. */
  readonly damage = new Map<Device, string>();
  /** Devices whose disk may be older than what the cloud has from them, with the learners who haven't synchronised there since. */
  readonly behind = new Map<Device, Set<string>>();
  hasLostProgress = false;
  servicesFellBackAt = -Infinity;
  /** The storm itself is changing the data now, so `watch` must not record the change once more. */
  isByHand = false;
  readonly started = new Set<Device>();
  /** What the app has in memory since its start and its learner's sign-in, by device. */
  readonly sessions = new Map<Device, { began: number }>();
  /** How many exchanges with the cloud each device has underway. */
  readonly exchanges = new Map<Device, number>();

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
    // The disk must not fall back to what a deleted account had left on it.
    if (name !== learner && name !== this.lastAccountOn.get(device)) device.forgetEarlier();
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
      this.judgeDisk(device);
      if (this.started.has(device) && this.world.random() < 0.5) device.update();
      this.started.add(device);
      device.start();
      this.sessions.set(device, { began: this.world.time.now });
      this.watch(device);
      await this.wait(device, 'the start', device.app.start());
      // A disk that fell back may have an earlier session on it.
      const known = learners.find((learner) => PHONES[learner] === device.run?.app.learner());
      if (known) this.learnerOn.set(device, known);
    }
    if (device.run && !device.app.learner()) {
      const entry = this.signIn(device, this.learnerOn.get(device)!);
      await this.wait(device, 'signing in', entry);
    }
    return Boolean(device.run?.app.learner());
  }

  /** On a slow network several learners may try to sign in on one device: it belongs to the last who entered a code. */
  async signIn(device: Device, learner: Learner): Promise<void> {
    const enterCode = () => {
      this.learnerOn.set(device, learner);
      this.sessions.set(device, { began: this.world.time.now });
      return this.world.codes.get(PHONES[learner]) ?? '';
    };
    await device.app.signIn(PHONES[learner], enterCode).catch((error) => this.world.note(device.name, error));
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
    const who = this.whoOn(device);
    await this.wait(device, 'signing out', device.app.signOut());
    for (const deed of this.deeds) if (deed.on === device && deed.who === who) deed.isGoneHere = true;
    if (device.run && !device.app.learner()) this.learnerOn.set(device, learner);
  }

  /** Somebody doesn't wait until they are in, and the next one comes. */
  async giveUpSignIn(device: Device): Promise<void> {
    const next = this.learnerOn.get(device)!;
    const first = device === this.tablet && next === 'anna' ? 'ben' : 'anna';
    await this.change(device, next).catch((error) => this.world.note(device.name, error));
    if (!device.run || device.app.learner()) return;
    device.mishaps.unshift({ request: 'login', outcome: 'is slow', times: 1 });
    void this.signIn(device, first);
    await this.world.time.pass(LONGEST_REQUEST); // the request for the code
    if (device.run) await this.wait(device, 'signing in', this.signIn(device, next));
  }

  async deleteAccount(device: Device): Promise<void> {
    if (![this.phone, this.tablet].every(({ isUpToDate }) => isUpToDate)) return;
    this.whoOn(device); // gives the account its name, by which the next one is told from it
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
    } else if (what === 'giveUpSignIn') {
      await this.giveUpSignIn(device);
    } else if (what === 'deleteAccount') {
      await this.deleteAccount(device).catch((error) => this.world.note(device.name, error));
    } else if (what === 'failPower') {
      device.kill();
      this.damageText(device, device.damage(choice / 1e6));
    } else if (what === 'fallBack') {
      const moment = device.isUpToDate ? device.fallBack(choice) : undefined; // an earlier version has no way to tell
      if (moment !== undefined) this.fallBehind(device, moment);
    } else if (what === 'servicesFallBack') {
      this.letServicesFallBack(choice);
    } else if (what === 'useTwin') {
      this.useTwin();
    } else if (what === 'endLesson') {
      void this.endLesson(device);
    } else if (what === 'closeAfterLesson') {
      void this.endLesson(device);
      const { run } = device;
      this.world.time.after(choice % LATEST_CLOSING, () => {
        if (device.run === run) device.kill();
      });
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
      this.record(device, changesBetween(before, after), device.app.learner() ? saved : undefined);
    });
  }

  /** A text lesson, which goes on while other things happen. */
  async learn(device: Device, choice: number): Promise<void> {
    const who = this.whoOn(device);
    const words = [0, 1, 2].map((place) => word(who, place));
    const options = { pack: 'pack', course: `Text of ${course(who, choice)}`, words, stopsAfter: 1 + (choice % 12) };
    const mode = LESSON_MODES[choice % LESSON_MODES.length]!;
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
    this.record(device, counted);
    await work();
    // The next lesson may have begun by now: the first seconds that its clock counts aren't on the disk yet.
    const unsaved = device.app.isStudying() ? SECONDS_UNTIL_SAVED : 0;
    const kept = Object.entries(device.app.look().days).map(([key, seconds]): Deed => {
      const value = Math.max(0, seconds - unsaved);
      return { kind: 'days', key, before: value, after: value, isSure: false };
    });
    this.record(device, kept, Promise.resolve());
  }

  /** The deeds are sure once they're on the disk or in the cloud; never without `saved`. */
  record(device: Device, deeds: readonly Deed[], saved?: Promise<unknown>): void {
    const who = this.whoOn(device);
    const during = saved && this.sessions.get(device);
    const isDamaged = (kind: Kind) => [...this.damage.values()].some((keys) => keys.includes(KEPT_UNDER[kind]));
    const mayReturn = (deed: Deed) => isReplacement(deed) && (isDamaged(deed.kind) || this.hasOldCopy(who));
    const changes = deeds.map((deed): KeptDeed => ({
      ...deed,
      who,
      on: device,
      during,
      isInCloud: false,
      inCloudSince: Infinity,
      mayBeForgotten: false,
      isGoneHere: false,
      keptAt: Infinity,
      metOldCopy: canReturn(deed) && mayReturn(deed),
      isOnOldDisk: this.behind.get(device)?.has(who) ?? false,
    }));
    for (const { kind, key, before, after } of changes)
      this.world.note('  ', device.name, kind, key, before, '->', after);
    this.deeds.push(...changes);
    const { run } = device;
    const settle = (since: number) => {
      if (device.run !== run || !device.app.learner() || this.whoOn(device) !== who) return;
      if (device.isFull || device.refusedAt >= since)
        this.world.time.after(SECOND_TRY, () => settle(this.world.time.now - SECOND_TRY));
      else
        for (const change of changes) {
          change.keptAt = this.world.time.now;
          change.isSure = !change.metOldCopy && !mayReturn(change) && !this.mayBeTakenForOther(change);
        }
    };
    const began = this.world.time.now;
    void saved?.then(() => settle(began));
  }

  /**
   * What only stood in a damaged text is lost. And as long as the device doesn't know what it has in common with the
   * cloud, it may bring back what was there before.
   */
  damageText(device: Device, key = ''): void {
    this.world.note('  damaged:', key);
    this.damage.set(device, `${this.damage.get(device)} ${key}`);
    this.hasLostProgress ||= key.includes(KEPT_UNDER.answers);
    for (const deed of this.deeds.filter(({ kind }) => key.includes(KEPT_UNDER[kind]))) {
      deed.metOldCopy ||= canReturn(deed);
      if (isReplacement(deed) || (deed.on === device && !deed.isInCloud)) deed.isSure = false;
      deed.isGoneHere ||= deed.on === device;
    }
  }

  /** The disk is older than what the cloud has from this device, for all who learn on it. */
  fallBehind(device: Device, moment = Infinity): void {
    this.behind.set(device, new Set([...learners, ...this.accounts.values()]));
    for (const deed of this.deeds) {
      deed.metOldCopy ||= canReturn(deed);
      const isLost = deed.on === device && deed.keptAt > moment;
      if (isReplacement(deed) || (isLost && !deed.isInCloud)) deed.isSure = false;
      deed.isGoneHere ||= isLost;
    }
  }

  /** The services go on from a backup. What it lacks is still on the devices; what was removed since may come back. */
  letServicesFallBack(choice: number): void {
    const devices = [...this.learnerOn.keys()];
    if (!hasMarks || !devices.every(({ isUpToDate }) => isUpToDate)) return; // an earlier version has no way to tell
    const moment = this.world.dataFile.fallBack(choice);
    if (moment === undefined) return;
    this.servicesFellBackAt = this.world.time.now;
    for (const deed of this.deeds) {
      if (deed.inCloudSince <= moment) continue;
      Object.assign(deed, { isInCloud: false, inCloudSince: Infinity, mayBeForgotten: true });
      if (deed.isGoneHere || deed.keptAt === Infinity) deed.isSure = false;
    }
    for (const device of devices) {
      device.disturbedAt = this.world.time.now;
      this.fallBehind(device);
    }
  }

  /** Whether an old disk may still bring back what this learner has removed. */
  hasOldCopy = (who: string): boolean => [...this.behind.values()].some((learnersThere) => learnersThere.has(who));

  /** Before the app starts with this disk: whether counts on it are still sure. */
  judgeDisk(device: Device): void {
    if (device.endedBehind) this.fallBehind(device);
    device.endedBehind = false;
    const isBehind = Boolean(this.behind.get(device)?.size);
    const isDoubtful = ({ kind }: Deed) =>
      COUNTS.includes(kind) && (isBehind || this.damage.get(device)?.includes(KEPT_UNDER[kind]));
    for (const deed of this.deeds) if (deed.on === device && !deed.isInCloud && isDoubtful(deed)) deed.isSure = false;
  }

  useTwin(): void {
    if (!hasMarks || !this.phone.isUpToDate || !this.phone.run?.app.learner()) return;
    if (!this.twin) {
      this.phone.kill(); // nobody copies what is in use
      this.twin = this.phone.copy();
      this.learnerOn.set(this.twin, this.learnerOn.get(this.phone)!);
      this.lastAccountOn.set(this.twin, this.whoOn(this.phone));
      this.started.add(this.twin);
    }
    [this.phone, this.twin] = [this.twin, this.phone];
    for (const device of [this.phone, this.twin]) this.fallBehind(device);
  }

  /** After an upload without an answer nobody knows whether the cloud has a count from this copy of a device or the other. */
  mayBeTakenForOther = ({ kind, on }: KeptDeed): boolean =>
    this.twin !== undefined && on.name === this.twin.name && COUNTS.includes(kind);

  /** What is done on a device until an exchange begins is in the cloud once that has ended well, whatever the disk did. */
  async exchange(device: Device, work: () => Promise<(deed: KeptDeed) => boolean>): Promise<void> {
    const who = this.whoOn(device);
    const session = this.sessions.get(device);
    const known = this.deeds.filter(
      (deed) => deed.who === who && deed.on === device && (deed.isSure || deed.during === session),
    );
    this.exchanges.set(device, (this.exchanges.get(device) ?? 0) + 1);
    const began = this.world.time.now;
    const isSent = await work().finally(() => this.exchanges.set(device, this.exchanges.get(device)! - 1));
    if (this.servicesFellBackAt >= began) return;
    for (const deed of known.filter(isSent)) {
      deed.isInCloud = true;
      deed.inCloudSince = Math.min(deed.inCloudSince, this.world.time.now);
      const mayReturn = deed.metOldCopy || (isReplacement(deed) && this.hasOldCopy(who));
      deed.isSure ||= !mayReturn && !this.mayBeTakenForOther(deed);
    }
  }

  /** Whether an exchange that begins now has to end well, unless the disk refuses something. */
  hasGoodNetwork = (device: Device): boolean =>
    hasMarks &&
    device.isUpToDate &&
    device.isOnline &&
    !device.mishaps.some(({ times }) => times > 0) &&
    Boolean(device.run?.app.learner()) &&
    this.world.time.now - this.sessions.get(device)!.began > CALM &&
    device.signedOutAt < this.sessions.get(device)!.began &&
    this.exchanges.get(device) === 1;

  endLesson = (device: Device): Promise<void> =>
    this.exchange(device, async () => {
      const wasGood = this.hasGoodNetwork(device);
      const began = this.world.time.now;
      const isDone = await device.app.endLesson();
      // An earlier version doesn't tell, and once a session has ended nothing waits in memory.
      const hasSentAll = device.app.learner() !== null && (device.app.hasSentAll?.() ?? false);
      const mustBeSent = wasGood && this.hasGoodNetwork(device) && device.disturbedAt < began;
      return (deed) => !deed.mayBeForgotten && (isDone === true || ((hasSentAll || mustBeSent) && !isSetting(deed)));
    });

  async synchronise(device: Device): Promise<void> {
    const who = this.whoOn(device);
    await this.exchange(device, async () => {
      await device.app.synchronise();
      return () => true;
    });
    this.damage.delete(device);
    if (!this.twin) this.behind.get(device)?.delete(who);
  }

  /** Full synchronisations until nothing changes any more. */
  async bringToRest(devices: readonly Device[]): Promise<void> {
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
  }

  /** Brings the devices to rest, and then everything must be right. */
  async settle(devices: readonly Device[]): Promise<void> {
    await this.bringToRest(devices);
    for (const device of devices) {
      if (!device.app.isAtRest()) throw new Loss(`${device.name}: something waits for ever`);
      await this.check(device);
    }
  }

  /** The copy of the phone sends what only it has, and isn't used any more. */
  async leaveTwin(): Promise<void> {
    if (!this.twin) return;
    await this.bringToRest([this.twin]);
    this.twin.kill();
  }

  /** Who signs in on a new device sees what the others show. */
  async checkCloud(): Promise<void> {
    if (!(await this.open(this.laptop))) throw new Loss('nobody can sign in on a new device');
    await this.world.time.pass(CALM);
    for (const device of [this.phone, this.tablet])
      for (const { kind, key, before, after } of changesBetween(device.app.look(), this.laptop.app.look()))
        if (!isUnknownTo(device, kind, key))
          throw new Loss(`${kind}: "${key}" is ${before} on the ${device.name}, but ${after} in the cloud`);
  }

  async check(device: Device): Promise<void> {
    const who = this.whoOn(device);
    const oldest = new Date(this.world.time.now - 6 * DAY).toISOString();
    // Without marks nobody knows what an old disk has sent already: its counts may count twice.
    const hasDoubtfulCounts = !hasMarks && this.behind.size > 0;
    const isDue = (kind: Kind, key: string) =>
      !isUnknownTo(device, kind, key) &&
      !(hasDoubtfulCounts && COUNTS.includes(kind)) &&
      (kind !== 'reviews' || key > oldest);
    const deeds = this.deeds
      .filter((deed) => deed.who === who)
      .map((deed) => (this.isMissable(deed) ? { ...deed, isSure: false } : deed));
    const [fault] = faultsIn(device.app.look(), deeds, isDue);
    if (fault) throw new Loss(`${device.name} of ${who}: ${fault}`);
  }

  isMissable = (deed: KeptDeed): boolean =>
    this.isShorterVisit(deed) || this.isSmallerCount(deed) || this.isOfFinishedPass(deed);

  /** Services that have forgotten what two devices had in common take the larger of their counts. */
  isSmallerCount = ({ kind, key, who, on }: KeptDeed): boolean =>
    this.servicesFellBackAt > 0 &&
    COUNTS.includes(kind) &&
    this.deeds.some((other) => other.kind === kind && other.key === key && other.who === who && other.on !== on);

  /** When nobody knows any more what two devices have in common, the longer of two visits holds. */
  isShorterVisit = ({ kind }: KeptDeed): boolean => this.hasLostProgress && kind === 'practice';

  /** What was answered on an old disk counts as older than a completion of the course that follows on another device. */
  isOfFinishedPass = (answer: KeptDeed): boolean =>
    answer.kind === 'answers' &&
    answer.isOnOldDisk &&
    this.deeds
      .slice(this.deeds.indexOf(answer))
      .some(
        ({ kind, key, who, on }) =>
          kind === 'completions' && answer.key.startsWith(`${key} `) && who === answer.who && on !== answer.on,
      );

  checkForStrangers(device: Device): void {
    const phone = device.run?.app.learner();
    if (!phone) return;
    const who = this.whoOn(device);
    if (phone !== PHONES[this.learnerOn.get(device)!]) throw new Loss(`${device.name}: ${phone} is in, not ${who}`);
    const seen = JSON.stringify(device.app.look()).match(/\b(anna|ben)\d*(?='s)/g) ?? [];
    const stranger = seen.find((other) => other !== who);
    if (stranger) throw new Loss(`${device.name}: ${who} sees what is ${stranger}'s`);
  }

  async run(steps: readonly Step[]): Promise<void> {
    const { time } = this.world;
    const isFallingBack = steps.some(({ what }) => what === 'fallBack');
    const areServicesFallingBack = steps.some(({ what }) => what === 'servicesFallBack');
    for (const step of steps) {
      this.world.random = seededRandom(step.seed);
      this.world.note(step);
      if (isFallingBack) for (const device of [this.phone, this.tablet]) device.remember();
      if (areServicesFallingBack) this.world.dataFile.backUp(time.now);
      await this.take(step);
      await time.pass(step.wait);
      for (const device of [this.phone, this.tablet]) this.checkForStrangers(device);
    }
    const devices = [this.phone, this.tablet];

    this.world.note('calm');
    for (const device of this.learnerOn.keys()) device.recover();
    await time.pass(WORK_TIMEOUT_MS);
    for (const device of this.learnerOn.keys()) device.update();
    await this.leaveTwin();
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
