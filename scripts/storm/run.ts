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

/** For how long after a start the app may still be busy with synchronisation, in ms. */
const CALM = 60_000;

/** How long after a lesson the learner closes the app at the latest, in ms. */
const LATEST_CLOSING = 40_000;

/** How long a request without a failure takes at most, in ms. */
const LONGEST_REQUEST = 1000;

/** The longest lesson, in seconds. */
const LONGEST_LESSON = 600;

/** How often the study time of an open lesson is stored. */
const SECONDS_UNTIL_SAVED = 10;

/** Ignores what the learner does in a lesson, since `watch` already records what the lesson stores. */
const UNSEEN = { missed() {}, learned() {}, answered() {}, completed() {} };

const PHONES = { anna: '13800000001', ben: '13800000002' };
type Learner = keyof typeof PHONES;
const learners = Object.keys(PHONES) as Learner[];

/** An error of the app that a random test has found, such as missing data. */
export class Loss extends Error {}

/** A change, and whether it's still on its device and in the cloud. */
type KeptDeed = Deed & {
  who: string;
  on: Device;
  during: object | undefined;
  isInCloud: boolean;
  /** The cloud got the change at this time or earlier. */
  inCloudSince: number;
  /** The services lost the change with their reset to a backup, but its device doesn't know that yet. */
  mayBeForgotten: boolean;
  /** The device has lost the change, so only the cloud may still have it. */
  isGoneHere: boolean;
  /** When the change was stored on the disk. */
  keptAt: number;
  /** What this change removed or replaced may be back for good, restored by a device with older data. */
  metOldCopy: boolean;
  /** The change was made on a disk that had been reset to an earlier state. */
  isOnOldDisk: boolean;
};

/**
 * Data of which only a total is stored. Where the totals of two devices may include the same practice, the larger total
 * is kept and not the sum.
 */
const COUNTS: readonly Kind[] = ['completions', 'practice', 'sessions'];

/** Whether a device with older data may bring back what this change has removed. */
const canReturn = (deed: Deed): boolean => isReplacement(deed) && KEPT_UNDER[deed.kind] !== '@course_progress';

/** Settings: their pending uploads are only noted on the disk, and unknown to `hasSentAll`. */
const isSetting = ({ kind }: Deed): boolean => kind === 'settings' || kind === 'opened' || kind === 'days';

/** Whether a setting exists only in a later version of the app than this device has. */
const isUnknownTo = (device: Device, kind: Kind, key: string): boolean =>
  kind === 'settings' && key !== 'volume' && !device.isLater;

export class Storm {
  readonly world: World;
  /** Who learns on each device. */
  readonly learnerOn = new Map<Device, Learner>();
  phone: Device;
  /** A copy of the phone with the same name and data. The learner uses the phone and its copy in turn. */
  twin: Device | undefined;
  readonly tablet: Device;
  readonly laptop: Device;
  readonly deeds: KeptDeed[] = [];
  /** For each device, the stored keys that were damaged since its last synchronisation. */
  readonly damage = new Map<Device, string>();
  /**
   * Devices whose disk may have been reset to an earlier state, with the learners who haven't synchronised there since.
   */
  readonly behind = new Map<Device, Set<string>>();
  hasLostProgress = false;
  servicesFellBackAt = -Infinity;
  /** `act` is changing the data and records the change, so `watch` must not record it again. */
  isActing = false;
  readonly started = new Set<Device>();
  /** For each device, the app's current session: it begins with a start or a sign-in. */
  readonly sessions = new Map<Device, { began: number }>();
  /** How many synchronisations are running on each device. */
  readonly exchanges = new Map<Device, number>();

  /** The name of each account, by its id. */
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

  /** Names an account: "anna", or "anna2" after she has deleted the first one, whose data must not appear again. */
  whoOn(device: Device): string {
    const learner = this.learnerOn.get(device)!;
    const id = device.run?.app.accountId?.(); // an earlier version of the app has no `accountId`
    if (!id) return this.lastAccountOn.get(device) ?? learner;
    const earlier = [...this.accounts.values()].filter((name) => name.startsWith(learner)).length;
    const name = this.accounts.get(id) ?? (earlier ? `${learner}${earlier + 1}` : learner);
    this.accounts.set(id, name);
    // A new name such as "anna2" means that the first account was deleted: no snapshot may restore its data.
    if (name !== learner && name !== this.lastAccountOn.get(device)) device.forgetEarlier();
    this.lastAccountOn.set(device, name);
    return name;
  }

  /** Waits for `work`. Gives undefined if the app is killed meanwhile. */
  async wait<Result>(device: Device, name: string, work: Promise<Result>): Promise<Result | undefined> {
    const killed = new Promise<undefined>((resolve) => {
      device.onKill = () => resolve(undefined);
    });
    return this.world.time.until(Promise.race([work, killed]), WORK_TIMEOUT_MS, `${device.name}: ${name}`);
  }

  /** Starts the app and signs in its learner, unless that has happened. Gives false if it fails. */
  async open(device: Device): Promise<boolean> {
    if (!device.run) {
      this.judgeDisk(device);
      if (this.started.has(device) && this.world.random() < 0.5) device.update();
      this.started.add(device);
      device.start();
      this.sessions.set(device, { began: this.world.time.now });
      this.watch(device);
      await this.wait(device, 'the start', device.app.start());
      // A disk that was reset to an earlier state may hold the session of another learner.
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

  /** Opens the app, and signs in again if the services sign the learner out soon after the start. */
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

  /** A learner gives up while signing in takes long, and another one signs in. */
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
    this.whoOn(device); // names the account, so that the learner's next account gets another name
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
      const moment = device.isUpToDate ? device.fallBack(choice) : undefined; // earlier versions don't notice it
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
    this.isActing = true;
    const saved = work(this.whoOn(device));
    this.isActing = false;
    this.record(device, changesBetween(before, device.app.look()), saved);
  }

  /** Records the changes that lessons store, except in an earlier version of the app, which can't report them. */
  watch(device: Device): void {
    device.app.watchRecords?.((before, after, saved) => {
      if (this.isActing) return;
      // If the learner was signed out during a lesson, its last seconds may be lost, so they don't count as saved.
      this.record(device, changesBetween(before, after), device.app.learner() ? saved : undefined);
    });
  }

  async learn(device: Device, choice: number): Promise<void> {
    const who = this.whoOn(device);
    const words = [0, 1, 2].map((place) => word(who, place));
    const options = { pack: 'pack', course: `Text of ${course(who, choice)}`, words, stopsAfter: 1 + (choice % 12) };
    const mode = LESSON_MODES[choice % LESSON_MODES.length]!;
    await this.count(device, LONGEST_LESSON, () =>
      device.app.learnLesson({ ...options, mode, wrongShare: 0.3 }, UNSEEN),
    );
  }

  study(device: Device, seconds: number): Promise<void> {
    return this.count(device, seconds, () => device.app.study(seconds));
  }

  /** Records the study time that the app counts during `work`: it must not get lost, nor be more than `seconds`. */
  async count(device: Device, seconds: number, work: () => Promise<void>): Promise<void> {
    const { time } = this.world;
    const days = new Set([0, seconds * 1000].map((later) => shanghaiDay(time.now + later)));
    const counted = [...days].map((key): Deed => ({ kind: 'days', key, before: 0, after: seconds + 1, isSure: false }));
    this.record(device, counted);
    await work();
    // If the next lesson is already open, its first seconds aren't stored yet.
    const unsaved = device.app.isStudying() ? SECONDS_UNTIL_SAVED : 0;
    const kept = Object.entries(device.app.look().days).map(([key, seconds]): Deed => {
      const value = Math.max(0, seconds - unsaved);
      return { kind: 'days', key, before: value, after: value, isSure: false };
    });
    this.record(device, kept, Promise.resolve());
  }

  /** Records changes that must not get lost once `saved` has resolved. */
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

  /** Records that a value on the device's disk was damaged, so changes may be lost and removed entries may return. */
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

  /** Records that the device's disk was reset to an older state, so later changes may be missing or undone. */
  fallBehind(device: Device, moment = Infinity): void {
    this.behind.set(device, new Set([...learners, ...this.accounts.values()]));
    for (const deed of this.deeds) {
      deed.metOldCopy ||= canReturn(deed);
      const isLost = deed.on === device && deed.keptAt > moment;
      if (isReplacement(deed) || (isLost && !deed.isInCloud)) deed.isSure = false;
      deed.isGoneHere ||= isLost;
    }
  }

  /** Resets the services to a backup, so entries that learners removed after the backup may come back. */
  letServicesFallBack(choice: number): void {
    const devices = [...this.learnerOn.keys()];
    if (!hasMarks || !devices.every(({ isUpToDate }) => isUpToDate)) return; // earlier versions don't notice it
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

  /** Whether a disk that was reset may still bring back what this learner has removed. */
  hasOldCopy = (who: string): boolean => [...this.behind.values()].some((learnersThere) => learnersThere.has(who));

  /** Notes which counts may be missing, because the device's disk was damaged or reset before they were uploaded. */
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
      this.phone.kill(); // the data are copied while the app is closed
      this.twin = this.phone.copy();
      this.learnerOn.set(this.twin, this.learnerOn.get(this.phone)!);
      this.lastAccountOn.set(this.twin, this.whoOn(this.phone));
      this.started.add(this.twin);
    }
    [this.phone, this.twin] = [this.twin, this.phone];
    for (const device of [this.phone, this.twin]) this.fallBehind(device);
  }

  /** Whether the services may confuse counts of the phone and of its copy, since both have the same device name. */
  mayBeTakenForOther = ({ kind, on }: KeptDeed): boolean =>
    this.twin !== undefined && on.name === this.twin.name && COUNTS.includes(kind);

  /** Runs a synchronisation, and notes which changes of this device the services have afterwards. */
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

  /** Whether a synchronisation that begins now has to succeed, unless the disk is full. */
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
      // False if nobody is signed in any more, or if an older version of the app lacks the function `hasSentAll`.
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

  /** Synchronises the devices until nothing changes any more. */
  async bringToRest(devices: readonly Device[]): Promise<void> {
    for (const device of devices) {
      if (!(await this.openForGood(device))) throw new Loss(`${device.name}: nobody can sign in`);
      // If the services have signed the learner out, the synchronisation fails: a restart signs the learner in again.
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
      await this.world.time.pass(1000); // until the app shows the new data
      change = differenceBetween(look(), seen);
    }
  }

  /** Synchronises the devices until nothing changes any more, and checks all that they show. */
  async settle(devices: readonly Device[]): Promise<void> {
    await this.bringToRest(devices);
    for (const device of devices) {
      if (!device.app.isAtRest()) throw new Loss(`${device.name}: something waits for ever`);
      await this.check(device);
    }
  }

  async leaveTwin(): Promise<void> {
    if (!this.twin) return;
    await this.bringToRest([this.twin]);
    this.twin.kill();
  }

  /** Signs in on a new device, which has to show the same as the others. */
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
    // Without marks (version numbers of the data), the services may count twice what a reset disk uploads again.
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

  /** Whether a change may be missing although it was saved. */
  isMissable = (deed: KeptDeed): boolean =>
    this.isShorterVisit(deed) || this.isSmallerCount(deed) || this.isOfFinishedPass(deed);

  /** After the services were reset to a backup, merging keeps only the larger count of two devices. */
  isSmallerCount = ({ kind, key, who, on }: KeptDeed): boolean =>
    this.servicesFellBackAt > 0 &&
    COUNTS.includes(kind) &&
    this.deeds.some((other) => other.kind === kind && other.key === key && other.who === who && other.on !== on);

  /** After course progress was damaged on a disk, merging keeps only the longer practice time of two devices. */
  isShorterVisit = ({ kind }: KeptDeed): boolean => this.hasLostProgress && kind === 'practice';

  /** Completing a course on one device also deletes earlier answers that a reset disk uploads later. */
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

/** Runs a random test. Gives the first error, such as missing data, if there is one. */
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
