// A simulated run: learners use several devices while disks, networks and services fail. In the end, no change may be
// missing, counted twice or undone.

import { seededRandom } from '../../services/faults.ts';
import { DAY, shanghaiDay } from '../../src/app/values/days.ts';
import { Device, servicesKnowVersions, WRITE_RETRY_MS } from './device.ts';
import { changesBetween, type Change, faultsIn, isDestructive, STORAGE_KEY_PARTS, type Kind } from './changes.ts';
import { differenceBetween } from './difference.ts';
import { chosenBook, course, ACTIONS, EVENTS, type Step, word } from './steps.ts';
import { LESSON_MODES } from './ways.ts';
import { createWorld, type World } from './world.ts';

/**
 * Ten minutes of simulated time, the limit for one piece of a device's work. `calmDownAndCheck`
 * lets the same span pass before the final checks.
 */
const WORK_TIMEOUT_MS = 10 * 60_000;

/**
 * Until a session is older than this, `mustSyncSucceed` demands nothing of it, and
 * `openAndStaySignedIn` waits this long to see whether the learner stays signed in.
 */
const LONGEST_STARTUP_SYNC_MS = 60_000;

/**
 * `closeAfterLesson` takes the remainder by this number: a choice of 50,000 closes the app after
 * 10,000 ms.
 */
const MAX_CLOSING_DELAY_MS = 40_000;

const LONGEST_REQUEST_MS = 1000;

/**
 * An upper limit for the study time that one lesson may add, not the length of a lesson.
 */
const LONGEST_LESSON_S = 600;

/**
 * `recordStudyTime` subtracts this from the shown seconds while another lesson is running.
 */
const SECONDS_BETWEEN_SAVES = 10;

/** Lessons need no listener here, because `watch` records what they store. */
const NO_LISTENER = { missed() {}, learned() {}, answered() {}, completed() {} };

/**
 * No name may be the beginning of another one, because accounts such as "anna2" are matched to
 * their learner with `startsWith`.
 */
const PHONES = { anna: '13800000001', ben: '13800000002' };
type Learner = keyof typeof PHONES;
const learners = Object.keys(PHONES) as Learner[];

/** A fault of the app, not of the simulation. */
export class AppFault extends Error {}

/**
 * A change together with what is known about its whereabouts. `storedAt` and `inCloudSince` are
 * Infinity until the change is on the disk or in the cloud, so comparing them with the moment of a
 * snapshot or backup also works for changes that never got there. `mayBeUndone`,
 * `wasLostByServices` and `isLostOnDevice` stay true once they are set. `mustBeKept` can go both
 * ways: saving and uploading can set it, and losses that the app can't prevent clear it.
 */
type TrackedChange = Change & {
  account: string;
  on: Device;
  session: object | undefined;
  isInCloud: boolean;
  inCloudSince: number;
  wasLostByServices: boolean;
  isLostOnDevice: boolean;
  storedAt: number;
  mayBeUndone: boolean;
  wasMadeOnResetDisk: boolean;
};

/** After a disk was damaged, reset or copied, these totals may be wrong, since merging can't always add them up. */
const TOTALS: readonly Kind[] = ['completions', 'practice', 'sessions'];

/** Whether a device with older data can bring back what this change has removed. Course progress stays removed. */
const canBeUndone = (change: Change): boolean =>
  isDestructive(change) && STORAGE_KEY_PARTS[change.kind] !== '@course_progress';

/**
 * For these kinds, `endLesson` doesn't take `hasSentAll` as proof of an upload; it needs the app's
 * own `true`.
 */
const isSetting = ({ kind }: Change): boolean => kind === 'settings' || kind === 'opened' || kind === 'days';

/**
 * A device without the future version isn't blamed for a setting other than the volume, whatever
 * it shows.
 */
const isUnknownSetting = (device: Device, kind: Kind, key: string): boolean =>
  kind === 'settings' && key !== 'volume' && !device.hasFutureVersion;

/**
 * Puts devices through the steps and keeps in `changes` what each learner has done and whether it
 * must still be there. Changes enter through `record`, `recordUploads` confirms them, and the
 * methods for damage, resets and backups excuse what may be missing or return. `check` finally
 * compares this list with what the app shows. An instance serves for one run, since `end` kills
 * its devices and closes its services.
 */
export class Simulation {
  readonly world: World;
  /**
   * Its keys also serve as the list of all devices: whatever has to recover, be updated or be
   * killed at the end must have an entry here.
   */
  readonly learnerOn = new Map<Device, Learner>();
  /**
   * `switchToClone` exchanges this with `clone`, so code that runs later must not assume it is
   * still the same device.
   */
  phone: Device;
  /** A second phone with the first one's data and device id. */
  clone: Device | undefined;
  readonly tablet: Device;
  readonly laptop: Device;
  readonly changes: TrackedChange[] = [];
  /**
   * Holds storage keys joined by spaces and searched with `includes`. An entry goes away once the
   * device has synchronised.
   */
  readonly damagedKeys = new Map<Device, string>();
  /** Devices whose disk was reset to older data, with the accounts that haven't synchronised there since. */
  readonly staleDevices = new Map<Device, Set<string>>();
  /**
   * Stays true for the rest of the run, unlike `damagedKeys`, because a wrong merge isn't repaired
   * by a later synchronisation.
   */
  wasProgressDamaged = false;
  /**
   * With -Infinity for "never", the comparisons in `recordUploads` and `canMergeDropTotal` need no
   * special case.
   */
  backupRestoredAt = -Infinity;
  /**
   * True just while `act` calls its work, so that the listener of `watch` doesn't record the same
   * change a second time.
   */
  isActing = false;
  readonly started = new Set<Device>();
  /**
   * Each start and each entered code stores a new object. Sessions are told apart by comparing
   * these objects, so an entry must be replaced and not modified.
   */
  readonly sessions = new Map<Device, { began: number }>();
  /**
   * Counts synchronisations under way, because steps start them without waiting and they can
   * overlap.
   */
  readonly runningSyncs = new Map<Device, number>();

  readonly accountNamesById = new Map<string, string>();
  /**
   * Names the account while the app is closed or signed out and `accountId` can't be asked.
   */
  readonly lastAccountOn = new Map<Device, string>();

  constructor(log?: World['log']) {
    this.world = createWorld(log);
    const newDevice = (name: string) => {
      const device = new Device(this.world, name);
      this.learnerOn.set(device, 'anna');
      return device;
    };
    [this.phone, this.tablet, this.laptop] = [newDevice('phone'), newDevice('tablet'), newDevice('laptop')];
  }

  /** Gives the account's name: "anna", or "anna2" after Anna has deleted her first account. */
  accountOn(device: Device): string {
    const learner = this.learnerOn.get(device)!;
    const id = device.run?.app.accountId();
    if (!id) return this.lastAccountOn.get(device) ?? learner;
    // Counts the learner's accounts so far: if "anna" is known and a new id appears, the count is
    // 1 and the name becomes "anna2", then "anna3".
    const earlier = [...this.accountNamesById.values()].filter((name) => name.startsWith(learner)).length;
    const name = this.accountNamesById.get(id) ?? (earlier ? `${learner}${earlier + 1}` : learner);
    this.accountNamesById.set(id, name);
    // Snapshots taken before the learner's new account appeared here can hold the deleted
    // account's data, so they must not be restored any more.
    if (name !== learner && name !== this.lastAccountOn.get(device)) device.deleteSnapshots();
    this.lastAccountOn.set(device, name);
    return name;
  }

  /**
   * Gives undefined if the device is killed first, since the work of a killed app may never end.
   * `device.onKill` holds one function, so a later call for the same device takes the place of an
   * earlier one.
   */
  async waitUnlessKilled<Result>(device: Device, name: string, work: Promise<Result>): Promise<Result | undefined> {
    const killed = new Promise<undefined>((resolve) => {
      device.onKill = () => resolve(undefined);
    });
    return this.world.time.until(Promise.race([work, killed]), WORK_TIMEOUT_MS, `${device.name}: ${name}`);
  }

  async start(device: Device): Promise<void> {
    // Has to come before the app reads the disk, because that is when unsaved or damaged totals
    // turn out to be lost.
    this.allowLostTotals(device);
    // About half of the later starts bring an update, but never a device's first one.
    if (this.started.has(device) && this.world.random() < 0.5) device.update();
    this.started.add(device);
    device.start();
    this.sessions.set(device, { began: this.world.time.now });
    // Listening begins before the app's own start, so that changes made during the start are
    // recorded too.
    this.watch(device);
    await this.waitUnlessKilled(device, 'the start', device.app.start());
    // An older snapshot of the disk can have another learner signed in, so `learnerOn` is corrected here.
    const known = learners.find((learner) => PHONES[learner] === device.run?.app.learner());
    if (known) this.learnerOn.set(device, known);
  }

  /** Returns false if the learner couldn't sign in. */
  async open(device: Device): Promise<boolean> {
    if (!device.run) await this.start(device);
    // The device can have been killed during the start above, so `run` is tested again.
    if (device.run && !device.app.learner()) {
      this.allowLostTotals(device); // signing in reads the disk again, as a start does
      const entry = this.signIn(device, this.learnerOn.get(device)!);
      await this.waitUnlessKilled(device, 'signing in', entry);
    }
    return Boolean(device.run?.app.learner());
  }

  /**
   * A failed sign-in is only logged. Callers have to look at `app.learner()` to learn whether it
   * worked.
   */
  async signIn(device: Device, learner: Learner, onCodeEntered = () => {}): Promise<void> {
    const enterCode = () => {
      onCodeEntered();
      // The app must sign in whoever entered a code last, even if an earlier learner's sign-in is still running.
      this.learnerOn.set(device, learner);
      // A new session makes `record` stop waiting for changes of the one before, and gives the
      // first synchronisation its time again.
      this.sessions.set(device, { began: this.world.time.now });
      return this.world.smsCodesByPhone.get(PHONES[learner]) ?? '';
    };
    await device.app.signIn(PHONES[learner], enterCode).catch((error) => this.world.log(device.name, error));
  }

  /**
   * The synchronisation after a start can end an outdated session, so being signed in counts only
   * after a wait. If the learner is out by then, a second sign-in follows.
   */
  async openAndStaySignedIn(device: Device): Promise<boolean> {
    await this.open(device);
    await this.world.time.pass(LONGEST_STARTUP_SYNC_MS);
    if (device.run?.app.learner()) return true;
    if (!(await this.open(device))) return false;
    await this.world.time.pass(LONGEST_STARTUP_SYNC_MS);
    return true;
  }

  async changeLearner(device: Device, learner: Learner): Promise<void> {
    const account = this.accountOn(device);
    await this.waitUnlessKilled(device, 'signing out', device.app.signOut());
    // Signing out takes the account's data off the device. If the services lose a change later,
    // this mark tells `restoreBackup` that the device can't bring it back.
    for (const change of this.changes)
      if (change.on === device && change.account === account) change.isLostOnDevice = true;
    // If the app was killed while signing out, the old learner may still be signed in, so the
    // entry stays.
    if (device.run && !device.app.learner()) this.learnerOn.set(device, learner);
  }

  /**
   * Starts one sign-in with a slow login and then a second one, which must win. On the tablet the
   * two learners differ: if Anna is to stay, Ben tries first, and the other way round. On the
   * phone it's Anna both times.
   */
  async giveUpSignIn(device: Device): Promise<void> {
    const next = this.learnerOn.get(device)!;
    const first = device === this.tablet && next === 'anna' ? 'ben' : 'anna';
    await this.changeLearner(device, next).catch((error) => this.world.log(device.name, error));
    if (!device.run || device.app.learner()) return;
    // Goes to the front of the list, so that it applies to the first login and not to one after
    // it.
    device.requestFailures.unshift({ request: 'login', outcome: 'is slow', times: 1 });
    void this.signIn(device, first);
    await this.world.time.pass(LONGEST_REQUEST_MS); // to request the code
    if (device.run) await this.waitUnlessKilled(device, 'signing in', this.signIn(device, next));
  }

  async deleteAccount(device: Device): Promise<void> {
    this.accountOn(device); // stores the name, so that the learner's next account gets another one
    const phone = PHONES[this.learnerOn.get(device)!];
    const deletion = device.app.deleteAccount(() => this.world.smsCodesByPhone.get(phone) ?? '');
    await this.waitUnlessKilled(device, 'deleting the account', deletion);
  }

  /**
   * Lessons and synchronisations are started without waiting, so that later steps can interrupt or
   * overlap them. Steps that change who is signed in are awaited, because the next step needs to
   * know the learner.
   */
  async takeStep({ on, what, choice }: Step): Promise<void> {
    const device = on ? this.tablet : this.phone;
    if (!(await this.open(device))) return;
    if (what === 'changeLearner') {
      // The phone always stays with Anna. On the tablet an even choice means Anna and an odd one
      // Ben.
      const next = on ? learners[choice % 2]! : 'anna';
      await this.changeLearner(device, next).catch((error) => this.world.log(device.name, error));
    } else if (what === 'giveUpSignIn') {
      await this.giveUpSignIn(device);
    } else if (what === 'deleteAccount') {
      await this.deleteAccount(device).catch((error) => this.world.log(device.name, error));
    } else if (what === 'chooseDefaultBook') {
      this.act(device, (account) => device.app.deeds.chooseDefaultBook(chosenBook(account, device)));
    } else if (what === 'failPower') {
      // The app is closed before its stored value is cut, and the key that comes back tells which
      // changes to excuse.
      device.kill();
      this.recordDamage(device, device.truncateStoredValue(choice / 1e6));
    } else if (what === 'restoreSnapshot') {
      const moment = device.restoreSnapshot(choice);
      if (moment !== undefined) this.recordDiskReset(device, moment);
    } else if (what === 'restoreBackup') {
      this.restoreBackup(choice);
    } else if (what === 'switchToClone') {
      this.switchToClone();
    } else if (what === 'endLesson') {
      void this.endLesson(device);
    } else if (what === 'closeAfterLesson') {
      void this.endLesson(device);
      // Remembers the run, so that the timer doesn't close an app that was started again in the
      // meantime.
      const { run } = device;
      this.world.time.after(choice % MAX_CLOSING_DELAY_MS, () => {
        if (device.run === run) device.kill();
      });
    } else if (what in EVENTS) {
      EVENTS[what as keyof typeof EVENTS][1](device, choice);
    } else if (what === 'synchronise') void this.synchronise(device).catch(() => {});
    else if (what === 'lesson') void this.learn(device, choice).catch(() => {});
    else if (what === 'study') void this.study(device, choice % 400).catch(() => {});
    else this.act(device, (account) => ACTIONS[what as keyof typeof ACTIONS][1](device, account, choice));
  }

  /**
   * Compares what the app shows directly before and after the call. The work must therefore change
   * the app's data before it returns its promise; the promise only tells when they are saved.
   */
  act(device: Device, work: (account: string) => Promise<unknown>): void {
    const before = device.app.look();
    this.isActing = true;
    const saved = work(this.accountOn(device));
    this.isActing = false;
    this.record(device, changesBetween(before, device.app.look()), saved);
  }

  /**
   * Has to be called at each start, before the app can change anything. It catches what lessons
   * and synchronisations do on their own, while `act` handles the learner's single actions.
   */
  watch(device: Device): void {
    device.app.watchRecords((before, after, saved) => {
      if (this.isActing) return; // `act` records the change
      // If the learner was signed out during a lesson, accepts that its last seconds get lost.
      this.record(device, changesBetween(before, after), device.app.learner() ? saved : undefined);
    });
  }

  async learn(device: Device, choice: number): Promise<void> {
    const account = this.accountOn(device);
    const words = [0, 1, 2].map((place) => word(account, place));
    const options = {
      pack: 'pack',
      course: `Text of ${course(account, choice)}`,
      words,
      stopsAfter: 1 + (choice % 12),
    };
    const mode = LESSON_MODES[choice % LESSON_MODES.length]!;
    await this.recordStudyTime(device, LONGEST_LESSON_S, () =>
      device.app.learnLesson({ ...options, mode, wrongShare: 0.3 }, NO_LISTENER),
    );
  }

  study(device: Device, seconds: number): Promise<void> {
    return this.recordStudyTime(device, seconds, () => device.app.study(seconds));
  }

  /**
   * Records study time twice: first as a gain that may appear, so that a check during the lesson
   * accepts it, and afterwards as an amount that must stay.
   */
  async recordStudyTime(device: Device, maxSeconds: number, work: () => Promise<void>): Promise<void> {
    const { time } = this.world;
    // Work that runs past midnight in Shanghai can add to two days. A lesson begun five minutes
    // before it gets both keys; otherwise the set holds one.
    const days = new Set([0, maxSeconds * 1000].map((later) => shanghaiDay(time.now + later)));
    const counted = [...days].map((key): Change => ({
      kind: 'days',
      key,
      before: 0,
      after: maxSeconds + 1,
      mustBeKept: false,
    }));
    this.record(device, counted);
    await work();
    // If another lesson is running now, its latest seconds may not be saved yet.
    const unsaved = device.app.isStudying() ? SECONDS_BETWEEN_SAVES : 0;
    // Equal values before and after mean no further gain, just an amount that must not shrink. If
    // 95 seconds are shown while another lesson runs, 85 are required.
    const kept = Object.entries(device.app.look().days).map(([key, seconds]): Change => {
      const value = Math.max(0, seconds - unsaved);
      return { kind: 'days', key, before: value, after: value, mustBeKept: false };
    });
    this.record(device, kept, Promise.resolve());
  }

  /** Once `saved` has resolved, the changes must not get lost any more. */
  record(device: Device, newChanges: readonly Change[], saved?: Promise<unknown>): void {
    const account = this.accountOn(device);
    // Without `saved`, the change has no session and never becomes required through `settle`.
    const session = saved && this.sessions.get(device);
    // Looks at the damage on all devices, because a damaged one can also bring removed entries
    // back to the others.
    const isDamaged = (kind: Kind) =>
      [...this.damagedKeys.values()].some((keys) => keys.includes(STORAGE_KEY_PARTS[kind]));
    const isUndoable = (change: Change) =>
      isDestructive(change) && (isDamaged(change.kind) || this.hasStaleDevice(account));
    const changes = newChanges.map((change): TrackedChange => ({
      ...change,
      account,
      on: device,
      session,
      isInCloud: false,
      inCloudSince: Infinity,
      wasLostByServices: false,
      isLostOnDevice: false,
      storedAt: Infinity,
      mayBeUndone: canBeUndone(change) && isUndoable(change),
      wasMadeOnResetDisk: this.staleDevices.get(device)?.has(account) ?? false,
    }));
    for (const { kind, key, before, after } of changes)
      this.world.log('  ', device.name, kind, key, before, '->', after);
    // The changes join the list before they are saved, so that the checks accept them at once.
    // They are required only later.
    this.changes.push(...changes);
    const { run } = device;
    const entry = this.sessions.get(device);
    // Leaves the changes optional if the app was closed, the learner signed out or a new session
    // began, since then nobody knows whether they reached the disk.
    const settle = (since: number) => {
      if (device.run !== run || !device.app.learner() || this.sessions.get(device) !== entry) return;
      // After a full disk or a failed write, it looks again later. The new `since` is the moment
      // of this attempt, so another failure in between postpones it once more.
      if (device.isDiskFull || device.writeFailedAt >= since)
        this.world.time.after(WRITE_RETRY_MS, () => settle(this.world.time.now - WRITE_RETRY_MS));
      else
        for (const change of changes) {
          change.storedAt = this.world.time.now;
          // `isUndoable` is asked again, because a disk may have been damaged or reset between the
          // change and its saving.
          change.mustBeKept = !change.mayBeUndone && !isUndoable(change) && !this.isTotalOfClonedPhone(change);
        }
    };
    const began = this.world.time.now;
    void saved?.then(() => settle(began));
  }

  /** Makes the checks accept what damaged data can cause: missing changes and removed entries that return. */
  recordDamage(device: Device, key = ''): void {
    this.world.log('  damaged:', key);
    this.damagedKeys.set(device, `${this.damagedKeys.get(device)} ${key}`);
    this.wasProgressDamaged ||= key.includes(STORAGE_KEY_PARTS.answers);
    // Looks at the changes of all accounts and devices, but only at kinds whose storage key was
    // hit. With an empty key it excuses nothing.
    for (const change of this.changes.filter(({ kind }) => key.includes(STORAGE_KEY_PARTS[kind]))) {
      change.mayBeUndone ||= canBeUndone(change);
      // A removal may be undone from anywhere. An addition is lost only if it was made on this
      // device and no upload has been confirmed.
      if (isDestructive(change) || (change.on === device && !change.isInCloud)) change.mustBeKept = false;
      change.isLostOnDevice ||= change.on === device;
    }
  }

  /** Makes the checks accept what a device with older data causes: missing changes and removed entries that return. */
  recordDiskReset(device: Device, snapshotAt = Infinity): void {
    // Each account has to synchronise on this device before it stops counting as stale, so all
    // names known so far go in.
    this.staleDevices.set(device, new Set([...learners, ...this.accountNamesById.values()]));
    for (const change of this.changes) {
      change.mayBeUndone ||= canBeUndone(change);
      // With a snapshot from 5000, a change stored at 7000 is lost and one stored at 4000 isn't.
      // The default of Infinity marks nothing as lost and only makes the device stale.
      const isLost = change.on === device && change.storedAt > snapshotAt;
      if (isDestructive(change) || (isLost && !change.isInCloud)) change.mustBeKept = false;
      change.isLostOnDevice ||= isLost;
    }
  }

  restoreBackup(choice: number): void {
    if (!servicesKnowVersions) return;
    const moment = this.world.dataFile.restore(choice);
    if (moment === undefined) return;
    this.backupRestoredAt = this.world.time.now;
    for (const change of this.changes) {
      // What was in the cloud when the backup was made is still there and needs no new upload.
      if (change.inCloudSince <= moment) continue;
      Object.assign(change, { isInCloud: false, inCloudSince: Infinity, wasLostByServices: true });
      // The services have lost the change, so it can return only from the disk of the device that
      // made it.
      if (change.isLostOnDevice || change.storedAt === Infinity) change.mustBeKept = false;
    }
    for (const device of this.learnerOn.keys()) {
      // Keeps `endLesson` from demanding success of an upload that was under way when the services
      // changed.
      device.networkFailedAt = this.world.time.now;
      // The older data of the services can bring removed entries back on any device, as a stale
      // disk would.
      this.recordDiskReset(device);
    }
  }

  /**
   * Asks about all devices, since one of them is enough to bring an account's removed entries back
   * to the others.
   */
  hasStaleDevice = (account: string): boolean =>
    [...this.staleDevices.values()].some((accounts) => accounts.has(account));

  /** Totals can get lost if the disk is damaged or reset before their upload. */
  allowLostTotals(device: Device): void {
    // Being killed before saving counts as a reset without a known moment. The mark is cleared
    // below, so that it's counted once.
    if (device.wasKilledBeforeSaving) this.recordDiskReset(device);
    device.wasKilledBeforeSaving = false;
    const isStale = Boolean(this.staleDevices.get(device)?.size);
    const isDoubtful = ({ kind }: Change) =>
      TOTALS.includes(kind) && (isStale || this.damagedKeys.get(device)?.includes(STORAGE_KEY_PARTS[kind]));
    for (const change of this.changes)
      if (change.on === device && !change.isInCloud && isDoubtful(change)) change.mustBeKept = false;
  }

  switchToClone(): void {
    if (!servicesKnowVersions || !this.phone.run?.app.learner()) return;
    if (!this.clone) {
      this.phone.kill(); // the data are copied while the app is closed
      this.clone = this.phone.clone();
      this.learnerOn.set(this.clone, this.learnerOn.get(this.phone)!);
      // The phone is closed by now, so `accountOn` gives the last name known there.
      this.lastAccountOn.set(this.clone, this.accountOn(this.phone));
      this.started.add(this.clone);
    }
    // From here on, the steps for the phone go to the other one. Calling this again switches back
    // without a new copy.
    [this.phone, this.clone] = [this.clone, this.phone];
    for (const device of [this.phone, this.clone]) this.recordDiskReset(device);
  }

  /**
   * Compares names and not devices, so that changes from before and after a switch are covered.
   * Phones with one device id can't have their totals told apart.
   */
  isTotalOfClonedPhone = ({ kind, on }: TrackedChange): boolean =>
    this.clone !== undefined && on.name === this.clone.name && TOTALS.includes(kind);

  /** `sync` tells afterwards which changes were uploaded. */
  async recordUploads(device: Device, sync: () => Promise<(change: TrackedChange) => boolean>): Promise<void> {
    const account = this.accountOn(device);
    const session = this.sessions.get(device);
    // Chosen before the synchronisation begins, because a change made during it may miss the
    // upload. Changes of this session count even if they aren't known to be on the disk, since the
    // app can send them from memory.
    const known = this.changes.filter(
      (change) =>
        change.account === account && change.on === device && (change.mustBeKept || change.session === session),
    );
    this.runningSyncs.set(device, (this.runningSyncs.get(device) ?? 0) + 1);
    const began = this.world.time.now;
    // The count goes down after a failure too. The error then leaves this method, and no change is
    // marked as uploaded.
    const isUploaded = await sync().finally(() => this.runningSyncs.set(device, this.runningSyncs.get(device)! - 1));
    // If the services were set back meanwhile, the upload may have gone into the data that were
    // replaced, so it proves nothing.
    if (this.backupRestoredAt >= began) return;
    for (const change of known.filter(isUploaded)) {
      change.isInCloud = true;
      change.inCloudSince = Math.min(change.inCloudSince, this.world.time.now);
      const isUndoable = change.mayBeUndone || (isDestructive(change) && this.hasStaleDevice(account));
      // An upload also makes a change required that was never seen to be saved on the device.
      change.mustBeKept ||= !isUndoable && !this.isTotalOfClonedPhone(change);
    }
  }

  /**
   * Tells whether a failed upload would be the app's fault. The count must be exactly 1, the
   * caller's own synchronisation, because another one running beside it could affect the result.
   */
  mustSyncSucceed = (device: Device): boolean =>
    servicesKnowVersions &&
    device.isOnline &&
    !device.requestFailures.some(({ times }) => times > 0) &&
    Boolean(device.run?.app.learner()) &&
    this.world.time.now - this.sessions.get(device)!.began > LONGEST_STARTUP_SYNC_MS &&
    device.unauthorizedAt < this.sessions.get(device)!.began &&
    this.runningSyncs.get(device) === 1;

  endLesson = (device: Device): Promise<void> =>
    this.recordUploads(device, async () => {
      // Tested before and after the lesson's end, because the network, the session or a second
      // synchronisation can change in between.
      const wasGood = this.mustSyncSucceed(device);
      const began = this.world.time.now;
      const isDone = await device.app.endLesson();
      const hasSentAll = device.app.learner() !== null && device.app.hasSentAll();
      const mustBeSent = wasGood && this.mustSyncSucceed(device) && device.networkFailedAt < began;
      // After a restored backup, the app may not know yet that the services lost a change, so its
      // word isn't enough; only `synchronise` confirms such a change. If an upload had to succeed,
      // the change counts as uploaded whatever the app says, and a missing one shows up in the
      // checks.
      return (change) =>
        !change.wasLostByServices && (isDone === true || ((hasSentAll || mustBeSent) && !isSetting(change)));
    });

  /**
   * If the app's synchronisation fails, the error goes to the caller and the device keeps its
   * marks for damage and old data.
   */
  async synchronise(device: Device): Promise<void> {
    const account = this.accountOn(device);
    await this.recordUploads(device, async () => {
      await device.app.synchronise();
      return () => true;
    });
    this.damagedKeys.delete(device);
    // While there is a clone, its older data can still bring removed entries back, so the device
    // stays stale.
    if (!this.clone) this.staleDevices.get(device)?.delete(account);
  }

  /**
   * Signs everybody in and synchronises once, then repeats rounds until one of them changes
   * nothing on any device.
   */
  async synchroniseUntilStable(devices: readonly Device[]): Promise<void> {
    for (const device of devices) {
      if (!(await this.openAndStaySignedIn(device))) throw new AppFault(`${device.name}: nobody can sign in`);
      // Fails if the services have signed the learner out.
      await this.waitUnlessKilled(device, 'the synchronisation', this.synchronise(device)).catch(async () => {
        // A fresh start makes the app sign in again. If that fails too, it's a fault of the app.
        device.kill();
        if (!(await this.openAndStaySignedIn(device))) throw new AppFault(`${device.name}: nobody can sign in again`);
      });
    }
    const look = () => devices.map(({ app }) => app.look());
    let seen: unknown;
    for (let rounds = 0, change: string | undefined = 'anything'; change; rounds += 1) {
      // Seven rounds are allowed, numbered 0 to 6. Devices that keep sending each other changes
      // would otherwise go on without end.
      if (rounds > 6) throw new AppFault(`the devices never come to rest: ${change}`);
      seen = look();
      for (const device of devices)
        await this.waitUnlessKilled(device, 'the synchronisation', this.synchronise(device));
      await this.world.time.pass(1000); // until the app shows the new data
      change = differenceBetween(look(), seen);
    }
  }

  async synchroniseAndCheck(devices: readonly Device[]): Promise<void> {
    await this.synchroniseUntilStable(devices);
    for (const device of devices) {
      if (!device.app.isAtRest()) throw new AppFault(`${device.name}: something waits for ever`);
      await this.check(device);
    }
  }

  /**
   * The clone's changes belong to the same account, so they must be uploaded before it is left;
   * the final checks look for them on the other devices.
   */
  async leaveClone(): Promise<void> {
    if (!this.clone) return;
    await this.synchroniseUntilStable([this.clone]);
    this.clone.kill();
  }

  /** A new device has to show the same data as the phone and the tablet. */
  async checkNewDevice(): Promise<void> {
    if (!(await this.open(this.laptop))) throw new AppFault('nobody can sign in on a new device');
    await this.world.time.pass(LONGEST_STARTUP_SYNC_MS);
    // Both devices must have Anna signed in by now, as the laptop has, or the comparison would be
    // between two learners.
    for (const device of [this.phone, this.tablet])
      for (const { kind, key, before, after } of changesBetween(device.app.look(), this.laptop.app.look()))
        if (!isUnknownSetting(device, kind, key))
          throw new AppFault(`${kind}: "${key}" is ${before} on the ${device.name}, but ${after} in the cloud`);
  }

  /** With `mayLack`, only looks for what isn't the learner's. */
  async check(device: Device, mayLack = false): Promise<void> {
    const account = this.accountOn(device);
    // Reviews from more than six days ago aren't checked. ISO times in one format sort as text in
    // the order of time.
    const oldest = new Date(this.world.time.now - 6 * DAY).toISOString();
    const hasDoubtfulCounts = !servicesKnowVersions && this.staleDevices.size > 0;
    const isChecked = (kind: Kind, key: string) =>
      !isUnknownSetting(device, kind, key) &&
      !(hasDoubtfulCounts && TOTALS.includes(kind)) &&
      (kind !== 'reviews' || key > oldest);
    // Works with copies, so that an excuse holds for this check and leaves the list as it is.
    const changes = this.changes
      .filter((change) => change.account === account)
      .map((change) => (mayLack || this.canMergeDrop(change) ? { ...change, mustBeKept: false } : change));
    const [fault] = faultsIn(device.app.look(), changes, isChecked);
    if (fault) throw new AppFault(`${device.name} of ${account}: ${fault}`);
  }

  canMergeDrop = (change: TrackedChange): boolean =>
    this.canMergeDropPracticeTime(change) || this.canMergeDropTotal(change) || this.canMergeDropAnswer(change);

  /**
   * After a restored backup, a total isn't required if another device has changed the same one for
   * the same account.
   */
  canMergeDropTotal = ({ kind, key, account, on }: TrackedChange): boolean =>
    this.backupRestoredAt > 0 &&
    TOTALS.includes(kind) &&
    this.changes.some(
      (other) => other.kind === kind && other.key === key && other.account === account && other.on !== on,
    );

  /** After damage to course progress, merging can't add up two devices' practice times, and drops the shorter one. */
  canMergeDropPracticeTime = ({ kind }: TrackedChange): boolean => this.wasProgressDamaged && kind === 'practice';

  /** An answer may get lost if another device has completed the course since, as completing deletes earlier answers. */
  canMergeDropAnswer = (answer: TrackedChange): boolean =>
    answer.kind === 'answers' &&
    answer.wasMadeOnResetDisk &&
    this.changes
      .slice(this.changes.indexOf(answer))
      .some(
        ({ kind, key, account, on }) =>
          kind === 'completions' && answer.key.startsWith(`${key} `) && account === answer.account && on !== answer.on,
      );

  checkForOtherAccounts(device: Device): void {
    const phone = device.run?.app.learner();
    if (!phone) return;
    const account = this.accountOn(device);
    if (phone !== PHONES[this.learnerOn.get(device)!])
      throw new AppFault(`${device.name}: ${phone} is in, not ${account}`);
    // Texts carry their owner's account name before "'s". The digits belong to the name, so
    // "anna2's" gives "anna2", which is a stranger to "anna".
    const seen = JSON.stringify(device.app.look()).match(/\b(anna|ben)\d*(?='s)/g) ?? [];
    const stranger = seen.find((other) => other !== account);
    if (stranger) throw new AppFault(`${device.name}: ${account} sees what is ${stranger}'s`);
  }

  /**
   * Follows each step with its pause and a look for other accounts' data. Missing or doubled
   * changes are looked for only at the end, when the devices have had the chance to synchronise.
   */
  async run(steps: readonly Step[]): Promise<void> {
    const { time } = this.world;
    const needsSnapshots = steps.some(({ what }) => what === 'restoreSnapshot');
    const needsBackups = steps.some(({ what }) => what === 'restoreBackup');
    for (const step of steps) {
      // With its own seed, a step draws the same random numbers to begin with, whichever steps
      // come before it.
      this.world.random = seededRandom(step.seed);
      this.world.log(step);
      // Taken before the step, so a step that restores can also pick the state directly before
      // itself.
      if (needsSnapshots) for (const device of [this.phone, this.tablet]) device.takeSnapshot();
      if (needsBackups) this.world.dataFile.backUp(time.now);
      await this.takeStep(step);
      await time.pass(step.msUntilNextStep);
      for (const device of [this.phone, this.tablet]) this.checkForOtherAccounts(device);
    }
    await this.calmDownAndCheck();
  }

  async calmDownAndCheck(): Promise<void> {
    const devices = [this.phone, this.tablet];
    this.world.log('calm');
    // Ends the simulated failures on all devices, the clone included, so that nothing excuses a
    // failed synchronisation from here on.
    for (const device of this.learnerOn.keys()) device.recover();
    await this.world.time.pass(WORK_TIMEOUT_MS);
    for (const device of this.learnerOn.keys()) device.update();
    await this.leaveClone();
    await this.open(this.tablet); // an older snapshot of its disk can have another learner signed in
    if (this.learnerOn.get(this.tablet) === 'ben') {
      // Ben's data are uploaded and checked first, because signing out takes them off the tablet.
      await this.synchroniseAndCheck([this.tablet]);
      await this.changeLearner(this.tablet, 'anna');
    }
    await this.synchroniseAndCheck(devices);
    await this.checkNewDevice();
    // Ben's data now have to come from the services, which shows that they outlived his sign-out.
    // The prefix also finds "ben2".
    if (this.changes.some(({ account }) => account.startsWith('ben'))) {
      await this.changeLearner(this.tablet, 'ben');
      await this.synchroniseAndCheck([this.tablet]);
    }
  }

  /**
   * Has to run after a fault too, so `faultIn` calls it in its `finally`. The closing of the
   * services isn't awaited.
   */
  end(): void {
    for (const device of this.learnerOn.keys()) device.kill();
    void this.world.services.close();
  }
}

/** Returns the fault, if there is one, and ends the simulation. */
export async function faultIn(simulation: Simulation, work: Promise<void>): Promise<string | undefined> {
  try {
    await work;
    return undefined;
  } catch (error) {
    // A fault of the app gives its message alone. Other errors come with their stack, because they
    // may lie in the simulation itself.
    return error instanceof AppFault ? error.message : error instanceof Error ? error.stack : String(error);
  } finally {
    simulation.end();
  }
}

/**
 * Each call builds its own world, so runs don't share devices or data. Undefined means that all
 * checks passed.
 */
export function findFault(steps: readonly Step[], log?: World['log']): Promise<string | undefined> {
  const simulation = new Simulation(log);
  return faultIn(simulation, simulation.run(steps));
}
