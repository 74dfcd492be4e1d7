import { createRandom } from '../src/testing/random.ts';

// A random walk through the app, in a browser or on the simulated phone: it taps any control, and goes back.

/** What a random walk reads from the screen. */
export type Sight = {
  /** Which page is in front. */
  page: string;
  /** All text on the screen, and other state that changes when a tap has had an effect. */
  all: string;
  /** An error or an empty page, from which no learner could go on. */
  fault?: string;
  /** Whether going back has left the app. */
  isOut?: boolean;
};

export type Walkable = {
  look(): Promise<Sight>;
  /** The names of all controls that can be tapped. */
  controls(): Promise<string[]>;
  /** Taps a control. Gives false if something covers it. */
  tap(name: string, index: number): Promise<boolean>;
  /** Goes back. Gives true if that only closes a dialog over the page. */
  back(): Promise<boolean>;
  /** Returns to the app after going back has left it. */
  enter(): Promise<void>;
  /** Other steps by name. `share`: how many of 100 steps are of this kind. */
  others: Record<string, { share: number; run: () => Promise<void> }>;
  /** Whether the page stays in the history once another has opened: a lesson doesn't. */
  isKept(page: string): boolean;
};

const BACK = '<back>';
const PAUSE = '<pause>';
const BACK_SHARE = 14;
const PAUSE_SHARE = 8;
/** How many of 100 taps must go to a button that leads back, which chance would rarely pick on a full page. */
const HOMEWARD_SHARE = 10;
const HOMEWARD = /^(返回|首页)/;
/**
 * How long the walk sometimes waits before its next step: longer than the half second after which the app freezes a
 * page that was left.
 */
const PAUSE_MS = 700;

/** How long a page may be without anything to tap: the app waits up to 30 s for the page's JavaScript to load. */
const LONGEST_WAIT_MS = 35_000;
/** Timeout for any reaction of the app, long enough for a busy machine. */
const ANSWER_MS = 10_000;
/** After more steps on one page the walk fails, since nothing there seems to lead away. */
const MOST_STEPS_ON_A_PAGE = 60;

/** Buttons that close a page: afterwards, Back doesn't return to it. */
const RETURNS = /^(返回|关闭|退出)/;

async function until(isSo: () => Promise<boolean>, ms: number): Promise<boolean> {
  for (const end = Date.now() + ms; Date.now() < end;) {
    if (await isSo()) return true;
    await new Promise((resolve) => setTimeout(resolve, 25));
  }
  return false;
}

/** `steps`: their number, or the list that an earlier failure has printed. Gives all visited pages. */
export async function walk(device: Walkable, seed: number, steps: number | readonly string[]): Promise<Set<string>> {
  const random = createRandom(seed);
  const taken: string[] = [];
  const taps = new Map<string, number>();
  const pages = new Set<string>();
  /** The expected history: Back should lead to the last page of this list. If the list is empty, any page is right. */
  let trail: string[] = [];
  let stepsOnPage = 0;

  /** Picks a random control, seldom tapped ones more often. Gives -1 if taps reach none of the controls. */
  function pick(names: readonly string[], missed: ReadonlySet<string>, isHomeward: boolean): number {
    const isOffered = isHomeward && names.some((name) => HOMEWARD.test(name) && !missed.has(name));
    const weights = names.map((name) =>
      missed.has(name) || (isOffered && !HOMEWARD.test(name)) ? 0 : 1 / (1 + (taps.get(name) ?? 0)) ** 2,
    );
    let rest = random() * weights.reduce((sum, weight) => sum + weight, 0);
    return weights.findIndex((weight) => (rest -= weight) < 0);
  }

  async function tap(wanted?: string): Promise<string> {
    let [name, names]: [string | undefined, string[]] = [undefined, []];
    const missed = new Set<string>(); // controls that couldn't be tapped, mostly since a dialog covers them
    const isHomeward = random() * 100 < HOMEWARD_SHARE;
    const hasTapped = await until(async () => {
      names = await device.controls();
      if (!names.length && (await device.look()).isOut) await device.enter(); // Back was slow to leave the app
      const index = wanted === undefined ? pick(names, missed, isHomeward) : names.indexOf(wanted);
      name = names[index];
      if (name !== undefined && (await device.tap(name, index))) return true;
      if (name === undefined) missed.clear();
      else missed.add(name);
      return false;
    }, LONGEST_WAIT_MS);
    if (!hasTapped) throw new Error(`${wanted ?? 'Nothing'} can be tapped, of ${names.join(', ') || 'no controls'}`);
    taps.set(name!, (taps.get(name!) ?? 0) + 1);
    return name!;
  }

  async function goBack(before: Sight): Promise<void> {
    let isCovered = false;
    async function hasMoved(): Promise<boolean> {
      isCovered = await device.back();
      return until(async () => (await device.look()).all !== before.all, ANSWER_MS);
    }
    // Tried twice: the first Back may only close a dialog that has just opened, and then nothing seems to have changed.
    if (!(await hasMoved()) && !(await hasMoved())) throw new Error('The way back does nothing.');
    const expected = isCovered && device.isKept(before.page) ? before.page : trail.at(-1);
    let page = '';
    const hasArrived = async () => ({ page } = await device.look()).page === expected;
    // Staying on the same page is no fault: then Back has closed a dialog that had just opened.
    if (expected !== undefined && !(await until(hasArrived, ANSWER_MS)) && page !== before.page)
      throw new Error(`The way back leads to ${page || 'outside'} in place of ${expected}.`);
  }

  function choose(): string | undefined {
    let rest = random() * 100;
    if ((rest -= BACK_SHARE) < 0) return BACK;
    if ((rest -= PAUSE_SHARE) < 0) return PAUSE;
    return Object.keys(device.others).find((name) => (rest -= device.others[name]!.share) < 0);
  }

  async function check(): Promise<Sight> {
    while ((await device.look()).isOut) await device.enter();
    let sight = await device.look();
    // A page may be empty for a moment while it loads.
    await until(async () => !(sight = await device.look()).fault, sight.fault ? ANSWER_MS : 0);
    if (sight.fault) throw new Error(sight.fault);
    return sight;
  }

  /** Updates `trail` after a step has led to another page. */
  function follow(step: string, from: string, to: string): void {
    if (step === BACK) trail.pop();
    else if (RETURNS.test(step) || !device.isKept(from) || !device.isKept(to)) trail = [];
    else trail.push(from);
  }

  try {
    const isReplay = typeof steps !== 'number';
    let here = (await check()).page;
    while (taken.length < (isReplay ? steps.length : steps)) {
      const before = await check();
      // Checked only before the next step, since a page may open a moment after the tap.
      if (before.page !== here) follow(taken.at(-1) ?? '', here, before.page);
      stepsOnPage = before.page === here ? stepsOnPage + 1 : 0;
      if (stepsOnPage > MOST_STEPS_ON_A_PAGE) throw new Error(`Nothing leads away from ${here}.`);
      const hasOpened = before.page !== here && trail.length > 0;
      here = before.page;
      pages.add(here);
      const step = isReplay ? steps[taken.length] : hasOpened && random() < 0.3 ? BACK : choose();
      taken.push(step ?? '');
      if (step === BACK) await goBack(before);
      else if (step === PAUSE) await new Promise((resolve) => setTimeout(resolve, PAUSE_MS));
      else if (step && device.others[step]) await device.others[step].run();
      else taken[taken.length - 1] = await tap(step);
    }
    await check();
  } catch (error) {
    throw new Error(`Walk ${seed}: ${(error as Error).message}\nSTEPS='${JSON.stringify(taken)}'`, { cause: error });
  }
  return pages;
}
