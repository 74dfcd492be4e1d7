// Two learners share a tablet. What one of them has begun there is still under way, and something hangs or fails, when
// the other one takes it. Each must have all of their own work in the end, and never see the other's.

import { seededRandom } from '../../services/faults.ts';
import { REQUEST_FAILURES } from './device.ts';
import { AppFault, faultIn, Simulation } from './run.ts';
import { ACTIONS } from './steps.ts';
import type { World } from './world.ts';

/** What the first learner begins. Only what comes before it is awaited, such as the code for signing in. */
const UNDER_WAY = {
  signIn: (simulation) => simulation.beginSignIn(),
  start: (simulation) => simulation.reload(),
  // Nothing awaits this promise, so without the catch a lesson that breaks off would end in an
  // unhandled rejection.
  lesson: (simulation) => void simulation.learn(simulation.tablet, 0).catch(() => {}),
  endLesson: (simulation) => void simulation.endLesson(simulation.tablet),
  synchronise: (simulation) => void simulation.synchronise(simulation.tablet).catch(() => {}),
  signOut: ({ tablet }) => void tablet.app.signOut().catch(() => {}),
  endSessionFromPhone: ({ tablet, world }) => world.dataFile.endSessionOn(tablet.name),
  deleteAccount: (simulation) => void simulation.deleteAccount(simulation.tablet).catch(() => {}),
} satisfies Record<string, (simulation: Handovers) => void | Promise<void>>;

/** What happens before the next learner signs in. */
const ARRIVALS = {
  comes: ['signOut'],
  'comes while a page of the first one still saves': ['signOut', 'doEverything'],
  reloads: ['reload', 'signOut'],
  'signs the first one out and reloads': ['signOut', 'reload', 'signOut'], // a reload resumes an interrupted sign-in
  'types a number and reloads': ['signOut', 'typeNumber', 'reload', 'expectNobody', 'signOut'],
} satisfies Record<string, readonly (keyof Handovers)[]>;

/** Parts of the names of requests, so that a collection's download fails as well as its upload. */
const REQUESTS = ['', 'log', 'user', 'Mistakes', 'Reviews', 'Favorite', 'Mastered', 'Progress', 'Time', 'Settings'];

/**
 * The last two are states of the tablet itself; the others are outcomes of single requests.
 * `handOver` has to tell them apart.
 */
const TROUBLES = [...REQUEST_FAILURES, 'the disk is full', 'there is no network'] as const;

/**
 * `makeHandovers` multiplies these by 0.5 to 1.5: a pause of 0 stays 0, while 60,000 becomes
 * 30,000 to 90,000.
 */
const PAUSES_MS = [0, 100, 1000, 5000, 20_000, 60_000];

const TIME_BETWEEN_CODES_MS = 60_000;

/**
 * They share one simulation, so what one handover leaves behind is still there in the next.
 */
const HANDOVERS_IN_A_RUN = 4;

/** How often it's a late reply, a sign-in under way, and somebody who just comes: the gravest faults were there. */
const SHARE_OF_GRAVEST = 0.4;

/**
 * Plain data that fully describes one handover, so it can be logged and played again.
 */
export type Handover = {
  underWay: keyof typeof UNDER_WAY;
  request: string;
  trouble: (typeof TROUBLES)[number];
  msUntilNext: number;
  arrival: keyof typeof ARRIVALS;
  seed: number;
};

export function makeHandovers(random: () => number): Handover[] {
  const pick = <One>(list: readonly One[]): One => list[Math.floor(random() * list.length)]!;
  // The gravest case is also in the list, so it comes up more often than the share says: "comes"
  // is one of 5 arrivals and has a chance of 0.4 + 0.6 / 5 = 0.52.
  const often = <One>(gravest: One, list: readonly One[]): One => (random() < SHARE_OF_GRAVEST ? gravest : pick(list));
  return Array.from({ length: HANDOVERS_IN_A_RUN }, () => ({
    underWay: often('signIn', Object.keys(UNDER_WAY) as Handover['underWay'][]),
    request: pick(REQUESTS),
    trouble: often('is late', TROUBLES),
    msUntilNext: Math.round(pick(PAUSES_MS) * (0.5 + random())),
    arrival: often('comes', Object.keys(ARRIVALS) as Handover['arrival'][]),
    seed: Math.floor(random() * 2 ** 31),
  }));
}

export const describeHandover = ({ underWay, request, trouble, msUntilNext, arrival }: Handover): string =>
  `${underWay}: "${request}" ${trouble}; ${msUntilNext} ms later the next one ${arrival}`;

/**
 * `ARRIVALS` names methods of this class, and `handOver` calls them one after the other without
 * arguments. A method listed there must therefore work without any and cope with the state that
 * the step before it left.
 */
class Handovers extends Simulation {
  async reload(): Promise<void> {
    this.tablet.kill();
    await this.start(this.tablet);
  }

  async signOut(): Promise<void> {
    const { tablet } = this;
    // Makes a second sign-out harmless, as in the arrivals that list it twice.
    if (!tablet.app.learner()) return;
    // If the regular way fails, for instance because of the trouble, the learner is signed out all
    // the same, so that the next one can take the tablet.
    await this.changeLearner(tablet, this.learnerOn.get(tablet)!).catch(() =>
      this.waitUnlessKilled(tablet, 'signing out anyway', tablet.app.signOutAnyway()),
    );
  }

  async beginSignIn(): Promise<void> {
    await this.signOut();
    const { tablet } = this;
    const learner = this.learnerOn.get(tablet)!;
    // Resolves when the sign-in calls back or when it ends, whichever comes first. The sign-in
    // itself goes on in the background; without the second way, one that ends before calling back
    // would be waited for in vain.
    const codeEntered = new Promise<void>((resolve) => void this.signIn(tablet, learner, resolve).then(resolve));
    await this.waitUnlessKilled(tablet, 'asking for a code', codeEntered);
  }

  async typeNumber(): Promise<void> {
    this.tablet.app.giveUpSignIn();
    await this.world.time.pass(1000);
  }

  expectNobody(): void {
    const { app, isDiskFull } = this.tablet;
    // A full disk is exempt, since the app may have been unable to store that the sign-in was
    // given up.
    if (app.learner() && !isDiskFull) throw new AppFault('who gave up on signing in is in after a reload');
  }

  /**
   * The number differs by moment: `handOver` passes 1 before the upload and 2 after it, and an
   * arrival uses 0.
   */
  doEverything(choice = 0): void {
    for (const what of ['miss', 'learn', 'favour', 'master', 'complete', 'open', 'setVolume', 'addTime'] as const)
      this.act(this.tablet, (account) => ACTIONS[what][1](this.tablet, account, choice));
  }

  async checkForOthersWork(): Promise<void> {
    this.checkForOtherAccounts(this.tablet);
    if (this.tablet.app.learner()) await this.check(this.tablet, true);
  }

  async handOver({ underWay, request, trouble, msUntilNext, arrival, seed }: Handover): Promise<void> {
    const { tablet, world } = this;
    // Seeding anew makes a handover draw the same numbers whichever handovers were played before
    // it.
    world.random = seededRandom(seed);
    if (!(await this.openAndStaySignedIn(tablet))) throw new AppFault('nobody can sign in');
    // Settled before anything is begun, because what is under way may change who is on the tablet.
    const next = this.learnerOn.get(tablet) === 'anna' ? 'ben' : 'anna';
    this.doEverything(1);
    await this.waitUnlessKilled(tablet, 'the upload', this.endLesson(tablet));
    this.doEverything(2);

    // Comes before the trouble is set, so that the first learner's step starts in good conditions
    // and the trouble hits it halfway.
    await UNDER_WAY[underWay](this);
    if (trouble === 'the disk is full') tablet.isDiskFull = true;
    else if (trouble === 'there is no network') tablet.isOnline = false;
    else tablet.requestFailures.push({ request, outcome: trouble, times: 1 + (seed % 3) });
    await world.time.pass(msUntilNext);

    for (const act of ARRIVALS[arrival]) await this[act]();
    await this.waitUnlessKilled(tablet, 'signing in', this.signIn(tablet, next));
    await this.checkForOthersWork();
    // The first check ran while the trouble could still last. The second one comes after the
    // tablet has recovered and time has passed, when late effects may have shown up.
    tablet.recover();
    await world.time.pass(TIME_BETWEEN_CODES_MS);
    await this.checkForOthersWork();
  }

  async play(handovers: readonly Handover[]): Promise<void> {
    for (const handover of handovers) {
      this.world.log(describeHandover(handover));
      await this.handOver(handover);
    }
    await this.calmDownAndCheck();
  }
}

/**
 * Each call builds its own simulation, so a list can be tried again or shortened without traces of
 * an earlier attempt.
 */
export function findHandoverFault(handovers: readonly Handover[], log?: World['log']): Promise<string | undefined> {
  const simulation = new Handovers(log);
  return faultIn(simulation, simulation.play(handovers));
}
