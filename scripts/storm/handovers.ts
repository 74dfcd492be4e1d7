// Two learners share a tablet. What one of them has begun there is still under way, and something hangs or fails, when the
// other one takes it. Each must have all of their own work in the end, and never see the other's.

import { seededRandom } from '../../services/faults.ts';
import { type Device, REQUEST_FAILURES } from './device.ts';
import { AppFault, faultIn, Simulation } from './run.ts';
import { ACTIONS } from './steps.ts';
import type { World } from './world.ts';

type Act = (simulation: Handovers, tablet: Device) => unknown;

/** What the first learner begins. Nobody waits for its end. */
const UNDER_WAY = {
  signIn: [5, (simulation, tablet) => simulation.beginSignIn(tablet)],
  start: [1, (simulation, tablet) => simulation.restart(tablet)],
  endLesson: [2, (simulation, tablet) => void simulation.endLesson(tablet)],
  synchronise: [1, (simulation, tablet) => void simulation.synchronise(tablet).catch(() => {})],
  lesson: [1, (simulation, tablet) => void simulation.learn(tablet, 0).catch(() => {})],
  signOut: [2, (_simulation, { app }) => void app.signOut().catch(() => {})],
  deleteAccount: [1, (simulation, tablet) => void simulation.deleteAccount(tablet).catch(() => {})],
  endSessionFromPhone: [1, ({ world }, { name }) => world.dataFile.endSessionOn(name)],
} satisfies Record<string, [frequency: number, Act]>;

/** What the next learner does before signing in. */
const ARRIVALS = {
  'signs in': [3, (simulation, tablet) => simulation.leave(tablet)],
  reloads: [
    1,
    async (simulation, tablet) => {
      await simulation.restart(tablet);
      await simulation.leave(tablet);
    },
  ],
  'signs the first one out and reloads': [
    1,
    async (simulation, tablet) => {
      await simulation.leave(tablet);
      await simulation.restart(tablet);
      await simulation.leave(tablet); // an interrupted sign-in goes on after a reload
    },
  ],
  'types a number and reloads': [1, (simulation, tablet) => simulation.giveUpAndReload(tablet)],
  'comes while a page of the first one still saves': [
    1,
    async (simulation, tablet) => {
      await simulation.leave(tablet);
      simulation.doEverything(0);
    },
  ],
} satisfies Record<string, [frequency: number, Act]>;

/** Parts of the names of requests, so that a collection's download fails as well as its upload. */
const REQUESTS = [
  '',
  'log',
  'user',
  'Mistakes',
  'Reviews',
  'Favorite',
  'Mastered',
  'Progress',
  'Time',
  'Settings',
  'file',
];

const TROUBLES = [...REQUEST_FAILURES, 'is late', 'is late', 'the disk is full', 'there is no network'] as const;

const PAUSES_MS = [0, 100, 1000, 5000, 20_000, 60_000];

const TIME_BETWEEN_CODES_MS = 60_000;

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
  const pickName = <Name extends string>(table: Record<Name, [frequency: number, Act]>): Name =>
    pick((Object.keys(table) as Name[]).flatMap((name) => Array<Name>(table[name][0]).fill(name)));
  return Array.from({ length: 4 }, () => ({
    underWay: pickName(UNDER_WAY),
    request: pick(REQUESTS),
    trouble: pick(TROUBLES),
    msUntilNext: Math.round(pick(PAUSES_MS) * (0.5 + random())),
    arrival: pickName(ARRIVALS),
    seed: Math.floor(random() * 2 ** 31),
  }));
}

export const describeHandover = ({ underWay, request, trouble, msUntilNext, arrival }: Handover): string =>
  `${underWay}: "${request}" ${trouble}; ${msUntilNext} ms later the next one ${arrival}`;

class Handovers extends Simulation {
  async restart(tablet: Device): Promise<void> {
    tablet.kill();
    await this.start(tablet);
  }

  async leave(tablet: Device): Promise<void> {
    if (!tablet.app.learner()) return;
    await this.changeLearner(tablet, this.learnerOn.get(tablet)!).catch(() =>
      this.waitUnlessKilled(tablet, 'signing out anyway', tablet.app.signOutAnyway()),
    );
  }

  async beginSignIn(tablet: Device): Promise<void> {
    await this.leave(tablet);
    const learner = this.learnerOn.get(tablet)!;
    const codeEntered = new Promise<void>((resolve) => void this.signIn(tablet, learner, resolve).then(resolve));
    await this.waitUnlessKilled(tablet, 'asking for a code', codeEntered);
  }

  async giveUpAndReload(tablet: Device): Promise<void> {
    await this.leave(tablet);
    tablet.app.giveUpSignIn();
    await this.world.time.pass(1000);
    await this.restart(tablet);
    if (tablet.app.learner() && !tablet.isDiskFull)
      throw new AppFault('who gave up on signing in is in after a reload');
    await this.leave(tablet);
  }

  doEverything(choice: number): void {
    for (const what of ['miss', 'learn', 'favour', 'master', 'complete', 'open', 'setVolume', 'addTime'] as const)
      this.act(this.tablet, (account) => ACTIONS[what][1](this.tablet, account, choice));
  }

  async handOver({ underWay, request, trouble, msUntilNext, arrival, seed }: Handover): Promise<void> {
    const { tablet, world } = this;
    world.random = seededRandom(seed);
    if (!(await this.openAndStaySignedIn(tablet))) throw new AppFault('nobody can sign in');
    const next = this.learnerOn.get(tablet) === 'anna' ? 'ben' : 'anna';
    this.doEverything(1);
    await this.waitUnlessKilled(tablet, 'a lesson', this.endLesson(tablet));
    this.doEverything(2);

    await UNDER_WAY[underWay][1](this, tablet);
    if (trouble === 'the disk is full') tablet.isDiskFull = true;
    else if (trouble === 'there is no network') tablet.isOnline = false;
    else tablet.requestFailures.push({ request, outcome: trouble, times: 1 + (seed % 3) });
    await world.time.pass(msUntilNext);

    await ARRIVALS[arrival][1](this, tablet);
    await this.waitUnlessKilled(tablet, 'signing in', this.signIn(tablet, next));
    await this.checkForOthersWork();
    tablet.recover();
    await world.time.pass(TIME_BETWEEN_CODES_MS);
    await this.checkForOthersWork();
  }

  async checkForOthersWork(): Promise<void> {
    this.checkForOtherAccounts(this.tablet);
    if (this.tablet.app.learner()) await this.check(this.tablet, true);
  }

  async play(handovers: readonly Handover[]): Promise<void> {
    for (const handover of handovers) {
      this.world.log(describeHandover(handover));
      await this.handOver(handover);
    }
    await this.calmDownAndCheck();
  }
}

export function findHandoverFault(handovers: readonly Handover[], log?: World['log']): Promise<string | undefined> {
  const simulation = new Handovers(log);
  return faultIn(simulation, simulation.play(handovers));
}
