/*
 * Sends a seeded random walk through the app on a simulated phone and expects it to reach more
 * than one page. `onPhone` translates between the two: the walk asks what is on the screen, gets
 * the names of the controls, and taps one by its index. The views behind these names are kept
 * between the calls, so `controlNames` has to come before `tap`.
 */
import { setTimeout as wait } from 'node:timers/promises';
import { expect, test } from 'vitest';
import { addressOf } from '../../e2e/addresses.ts';
import { type Walkable, walk } from '../../e2e/walk.ts';
import { routeEntry, routesAt } from '../../src/app/routeTable.ts';
import { openSignedIn, type Phone } from './session.ts';
import { isWindow, type View } from './views.ts';

// `WALKS=200 SEED=1 npx vitest run --project phone randomWalk` tests more walks. `STEPS='[…]'` repeats a failed one.

const WALKS = Number(process.env.WALKS ?? 2);
const FIRST_SEED = Number(process.env.SEED ?? 1);
/**
 * Either a number of random steps or the list of steps to repeat.
 */
const STEPS = process.env.STEPS ? (JSON.parse(process.env.STEPS) as string[]) : 100;

const PAUSE_AFTER_TAP_MS = 60;

/**
 * Tapping one of these would end the session that the rest of the walk needs.
 */
const SIGN_OUT_BUTTONS = /^(确认退出|验证并注销)/;

const CONTROLS = new Set(['button', 'tab', 'radio', 'switch', 'checkbox', 'link', 'menuitem']);

const routes = routesAt('main', 'signedIn', 'always', 'overlay');
const titles = new Set(routes.map((name) => routeEntry(name).title));
const links = routes.flatMap((name) => {
  const { path } = routeEntry(name);
  // No link can open a conversation.
  return path === undefined || name === 'AiTalkSession' ? [] : [`lexivo:/${addressOf(path)}`];
});

/**
 * A label wins over the view's own text, and that over the joined texts of its children. Even an
 * empty label counts, because `??` skips only null and undefined.
 */
const textOf = ({ props, children }: View): string =>
  String(props.accessibilityLabel ?? props.text ?? children.map(textOf).join(''));

function onPhone(phone: Phone): Walkable {
  const { views, state } = phone;
  let found: View[] = [];
  // Only the topmost window can be tapped, or without one the last screen. If there is neither,
  // all visible views count.
  function viewsInFront(): View[] {
    const all = [...views.visible()];
    const top = all.findLast(isWindow) ?? all.findLast(({ kind }) => kind === 'RNSScreen');
    return top ? [...views.visible(top.children)] : all;
  }
  async function open(link: string): Promise<void> {
    phone.open(link);
    await wait(PAUSE_AFTER_TAP_MS);
  }
  // All links together get 12 percent of the steps: with 24 links, each would get 0.5.
  const others = Object.fromEntries(
    links.map((link) => [`<${link}>`, { percent: 12 / links.length, run: () => open(link) }]),
  );
  return {
    async look() {
      const texts = [...(state.alert?.keys() ?? []), ...views.texts()];
      const page = state.announcements.findLast((text) => titles.has(text)) ?? '首页';
      // Reading the errors also removes them, so each is reported for the step after which it
      // appeared. The checks below fill in a fault only if there is none yet.
      let fault = phone.consoleErrors().join('\n');
      if (texts.includes('出错了')) fault ||= `${page} can't be drawn.`;
      if (!texts.length) fault ||= `${page} is empty.`;
      return { page, fault, contents: [state.hasLeft, ...texts].join('\n'), hasLeftApp: state.hasLeft };
    },
    async controlNames() {
      found = viewsInFront().filter(
        (view) => CONTROLS.has(String(view.props.role ?? view.props.accessibilityRole)) && views.isOn(view),
      );
      // An open dialog covers everything else, so only its buttons are offered.
      return state.alert ? [...state.alert.keys()] : found.map((view) => textOf(view).slice(0, 30));
    },
    // False tells the walk that nothing was tapped, for example because the view went away after
    // `controlNames`.
    async tap(name, index) {
      if (SIGN_OUT_BUTTONS.test(name)) return false;
      if (state.alert) await phone.press(name);
      else if (!(await phone.touch(found[index]!))) return false;
      await wait(PAUSE_AFTER_TAP_MS);
      return true;
    },
    async back() {
      await phone.back();
      return false;
    },
    async returnToApp() {
      state.hasLeft = false;
    },
    others: {
      ...others,
      '<off and on>': {
        percent: 1,
        async run() {
          phone.switchScreen(false);
          phone.switchScreen(true);
        },
      },
      '<drawn anew>': { percent: 0.5, run: () => phone.drawAgain() },
    },
    staysInHistory: () => false,
  };
}

// `WALKS=3 SEED=5` runs the seeds 5, 6 and 7. A given list of steps runs once.
for (let seed = FIRST_SEED; seed < FIRST_SEED + (typeof STEPS === 'number' ? WALKS : 1); seed += 1) {
  test(`walk ${seed}: from wherever a learner goes, there is a way on`, async () => {
    const phone = await openSignedIn();
    await phone.see('我的书架');
    const pages = await walk(onPhone(phone), seed, STEPS);
    // A walk that stays on its first page would prove nothing.
    expect(pages.size).toBeGreaterThan(1);
    phone.close();
  }, 600_000);
}
