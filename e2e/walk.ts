import { createRandom } from '../src/testing/random.ts';

// A random walk through the app, in a browser or on the simulated phone. It taps random controls, and goes back.
export type ScreenState = {
  page: string;
  /** Everything on the screen, as one text: if it's the same after Back, Back has done nothing. */
  contents: string;
  /** For example an error or an empty page. */
  fault?: string;
  hasLeftApp?: boolean;
};

export type Walkable = {
  look(): Promise<ScreenState>;
  controlNames(): Promise<string[]>;
  /** Gives false if something covers the control. */
  tap(name: string, index: number): Promise<boolean>;
  /** Goes back, and gives whether this only closes a dialog over the page. */
  back(): Promise<boolean>;
  returnToApp(): Promise<void>;
  others: Record<string, { percent: number; run: () => Promise<void> }>;
  /** Back never returns to some pages, for example to a lesson. */
  staysInHistory(page: string): boolean;
};

const BACK = '<back>';
const PAUSE = '<pause>';
const BACK_PERCENT = 14;
const PAUSE_PERCENT = 8;
/** On a page with many controls, random taps would rarely lead back. */
const BACK_BUTTON_PERCENT = 10;
const BACK_BUTTONS = /^(返回|首页)/;
/** Long enough for the app to freeze covered pages, so that Back is tested with frozen pages, too. */
const PAUSE_MS = 700;

/** The app waits up to 30 s for the JavaScript of a page. */
const PAGE_TIMEOUT_MS = 35_000;
/** Long enough for a busy machine. */
const REACTION_TIMEOUT_MS = 10_000;
/** After this many steps on one page, a walk fails, since nothing seems to lead away from the page. */
const MAX_STEPS_ON_A_PAGE = 60;

const CLOSING_BUTTONS = /^(返回|关闭|退出)/;

async function until(isSo: () => Promise<boolean>, ms: number): Promise<boolean> {
  for (const end = Date.now() + ms; Date.now() < end;) {
    if (await isSo()) return true;
    await new Promise((resolve) => setTimeout(resolve, 25));
  }
  return false;
}

/** Gives all visited pages. `steps` is a number, or the list that a failed walk has printed. */
export async function walk(device: Walkable, seed: number, steps: number | readonly string[]): Promise<Set<string>> {
  const random = createRandom(seed);
  const taken: string[] = [];
  const taps = new Map<string, number>();
  const pages = new Set<string>();
  /** Going back has to lead to the last page in this list, or, if it's empty, to any page. */
  let expectedHistory: string[] = [];
  let stepsOnPage = 0;

  /** Gives the index of a random control, preferably one that was seldom tapped, or -1 if none can be tapped. */
  function pickControl(names: readonly string[], missed: ReadonlySet<string>, prefersBackButton: boolean): number {
    const isOffered = prefersBackButton && names.some((name) => BACK_BUTTONS.test(name) && !missed.has(name));
    const weights = names.map((name) =>
      missed.has(name) || (isOffered && !BACK_BUTTONS.test(name)) ? 0 : 1 / (1 + (taps.get(name) ?? 0)) ** 2,
    );
    let rest = random() * weights.reduce((sum, weight) => sum + weight, 0);
    return weights.findIndex((weight) => (rest -= weight) < 0);
  }

  async function tap(wanted?: string): Promise<string> {
    let [name, names]: [string | undefined, string[]] = [undefined, []];
    const missed = new Set<string>(); // for example behind a dialog
    const prefersBackButton = random() * 100 < BACK_BUTTON_PERCENT;
    const hasTapped = await until(async () => {
      names = await device.controlNames();
      if (!names.length && (await device.look()).hasLeftApp) await device.returnToApp();
      const index = wanted === undefined ? pickControl(names, missed, prefersBackButton) : names.indexOf(wanted);
      name = names[index];
      if (name !== undefined && (await device.tap(name, index))) return true;
      if (name === undefined) missed.clear();
      else missed.add(name);
      return false;
    }, PAGE_TIMEOUT_MS);
    if (!hasTapped) throw new Error(`${wanted ?? 'Nothing'} can be tapped, of ${names.join(', ') || 'no controls'}`);
    taps.set(name!, (taps.get(name!) ?? 0) + 1);
    return name!;
  }

  async function goBack(before: ScreenState): Promise<void> {
    let isCovered = false;
    async function hasMoved(): Promise<boolean> {
      isCovered = await device.back();
      return until(async () => (await device.look()).contents !== before.contents, REACTION_TIMEOUT_MS);
    }
    // If a dialog has just opened, the first Back only closes the dialog, and nothing seems to change.
    if (!(await hasMoved()) && !(await hasMoved())) throw new Error('The way back does nothing.');
    const expected = isCovered && device.staysInHistory(before.page) ? before.page : expectedHistory.at(-1);
    let page = '';
    const hasArrived = async () => ({ page } = await device.look()).page === expected;
    // If the page hasn't changed, Back has only closed a dialog that had just opened, which is no fault.
    if (expected !== undefined && !(await until(hasArrived, REACTION_TIMEOUT_MS)) && page !== before.page)
      throw new Error(`The way back leads to ${page || 'outside'} in place of ${expected}.`);
  }

  function choose(): string | undefined {
    let rest = random() * 100;
    if ((rest -= BACK_PERCENT) < 0) return BACK;
    if ((rest -= PAUSE_PERCENT) < 0) return PAUSE;
    return Object.keys(device.others).find((name) => (rest -= device.others[name]!.percent) < 0);
  }

  async function check(): Promise<ScreenState> {
    while ((await device.look()).hasLeftApp) await device.returnToApp();
    let sight = await device.look();
    // A page can be empty while it loads.
    await until(async () => !(sight = await device.look()).fault, sight.fault ? REACTION_TIMEOUT_MS : 0);
    if (sight.fault) throw new Error(sight.fault);
    return sight;
  }

  function updateExpectedHistory(step: string, from: string, to: string): void {
    if (step === BACK) expectedHistory.pop();
    else if (CLOSING_BUTTONS.test(step) || !device.staysInHistory(from) || !device.staysInHistory(to))
      expectedHistory = [];
    else expectedHistory.push(from);
  }

  try {
    const isReplay = typeof steps !== 'number';
    let here = (await check()).page;
    while (taken.length < (isReplay ? steps.length : steps)) {
      const before = await check();
      // Updates the history only now, since a page can open some time after the tap.
      if (before.page !== here) updateExpectedHistory(taken.at(-1) ?? '', here, before.page);
      stepsOnPage = before.page === here ? stepsOnPage + 1 : 0;
      if (stepsOnPage > MAX_STEPS_ON_A_PAGE) throw new Error(`Nothing leads away from ${here}.`);
      const hasOpened = before.page !== here && expectedHistory.length > 0;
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
