import { createRandom } from '../src/testing/random.ts';

// A learner who goes anywhere, in a browser and on the played phone: taps on whatever can be tapped, and ways back.

/** What a walk sees of a device. */
export type Sight = {
  /** Which page is in front. */
  page: string;
  /** Everything that would tell a learner that something has happened. */
  all: string;
  /** Why nobody could go on from here, if so. */
  fault?: string;
  /** The way back has led out of the app. */
  isOut?: boolean;
};

export type Walkable = {
  look(): Promise<Sight>;
  /** The names of whatever can be tapped. */
  controls(): Promise<string[]>;
  /** Taps one of them: false where a finger doesn't reach it. */
  tap(name: string, index: number): Promise<boolean>;
  back(): Promise<void>;
  /** Into the app again. */
  enter(): Promise<void>;
  /** What else may happen, with how often: of 100 steps. */
  others: Record<string, { share: number; run: () => Promise<void> }>;
  /** Whether the way back from a page that was just opened leads to the one before: a lesson leaves nothing below it. */
  isKept(page: string): boolean;
};

const BACK = '<back>';
const PAUSE = '<pause>';
const BACK_SHARE = 14;
const PAUSE_SHARE = 8;
/** A page is frozen half a second after it was left. */
const PAUSE_MS = 700;

/** How long a page may be without anything to tap: the app itself waits 30 s for its code. */
const LONGEST_WAIT_MS = 35_000;
/** How soon something has to happen, on a busy machine too. */
const ANSWER_MS = 10_000;
/** So many taps, each on something else if there is anything else, that have led to no other page. */
const MOST_STEPS_ON_A_PAGE = 60;

/** Lead up and not on: from there the way back doesn't lead to the page that was left. */
const RETURNS = /^(返回|首页|关闭|退出)/;

async function until(isSo: () => Promise<boolean>, ms: number): Promise<boolean> {
  for (const end = Date.now() + ms; Date.now() < end;) {
    if (await isSo()) return true;
    await new Promise((resolve) => setTimeout(resolve, 25));
  }
  return false;
}

/** `steps`: how many, or those that a failure has told. Gives the pages that were seen. */
export async function walk(device: Walkable, seed: number, steps: number | readonly string[]): Promise<Set<string>> {
  const random = createRandom(seed);
  const taken: string[] = [];
  const taps = new Map<string, number>();
  const pages = new Set<string>();
  let stepsOnPage = 0;

  /** What was seldom tapped comes first: so a walk sees everything. -1 when all are among the `missed`. */
  function pick(names: readonly string[], missed: ReadonlySet<string>): number {
    const weights = names.map((name) => (missed.has(name) ? 0 : 1 / (1 + (taps.get(name) ?? 0)) ** 2));
    let rest = random() * weights.reduce((sum, weight) => sum + weight, 0);
    return weights.findIndex((weight) => (rest -= weight) < 0);
  }

  async function tap(wanted?: string): Promise<string> {
    let [name, names]: [string | undefined, string[]] = [undefined, []];
    const missed = new Set<string>(); // most of them, where a question lies over a page
    const hasTapped = await until(async () => {
      names = await device.controls();
      const index = wanted === undefined ? pick(names, missed) : names.indexOf(wanted);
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

  async function goBack(expected?: string): Promise<void> {
    const before = await device.look();
    async function hasMoved(): Promise<boolean> {
      await device.back();
      return until(async () => (await device.look()).all !== before.all, ANSWER_MS);
    }
    // The first one may close what has opened in the same moment: then all is as before.
    if (!(await hasMoved()) && !(await hasMoved())) throw new Error('The way back does nothing.');
    if ((await device.look()).isOut) return device.enter();
    if (expected !== undefined && !(await until(async () => (await device.look()).page === expected, ANSWER_MS)))
      throw new Error(`The way back leads to ${(await device.look()).page} in place of ${expected}.`);
  }

  function choose(): string | undefined {
    let rest = random() * 100;
    if ((rest -= BACK_SHARE) < 0) return BACK;
    if ((rest -= PAUSE_SHARE) < 0) return PAUSE;
    return Object.keys(device.others).find((name) => (rest -= device.others[name]!.share) < 0);
  }

  async function check(): Promise<Sight> {
    let sight = await device.look();
    // A page that loads may be empty for a moment.
    await until(async () => !(sight = await device.look()).fault, sight.fault ? ANSWER_MS : 0);
    if (sight.fault) throw new Error(sight.fault);
    return sight;
  }

  try {
    const isReplay = typeof steps !== 'number';
    let before = await check();
    /** The page from which a tap has just opened another one for the first time. */
    let opener: string | undefined;
    while (taken.length < (isReplay ? steps.length : steps)) {
      const step = isReplay ? steps[taken.length] : opener !== undefined && random() < 0.3 ? BACK : choose();
      taken.push(step ?? '');
      before = await device.look(); // an address may come a moment after its page
      if (step === BACK) await goBack(opener);
      else if (step === PAUSE) await new Promise((resolve) => setTimeout(resolve, PAUSE_MS));
      else if (step && device.others[step]) await device.others[step].run();
      else taken[taken.length - 1] = await tap(step);
      const sight = await check();
      const isOther = sight.page !== before.page;
      const hasOpened =
        isOther && !pages.has(sight.page) && !RETURNS.test(taken.at(-1)!) && !taken.at(-1)!.startsWith('<');
      opener = hasOpened && device.isKept(sight.page) && device.isKept(before.page) ? before.page : undefined;
      stepsOnPage = isOther ? 0 : stepsOnPage + 1;
      if (stepsOnPage > MOST_STEPS_ON_A_PAGE) throw new Error(`Nothing leads away from ${sight.page}.`);
      pages.add(sight.page);
    }
  } catch (error) {
    throw new Error(`Walk ${seed}: ${(error as Error).message}\nSTEPS='${JSON.stringify(taken)}'`, { cause: error });
  }
  return pages;
}
