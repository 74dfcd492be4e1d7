/*
 * Opens pages that behave as on a cheap phone. `openPhone` creates one browser context; each call
 * of `onNewPage` opens a page in it, prepares it, hands it to the given work and closes it.
 * Commands pass from the methods made by `pageOf` to the function from `attach`, which wraps them
 * as messages to that page and matches the answers by id. Pages of one phone share storage, so a
 * learner who is signed in once stays so on later pages.
 */
import type { Browser, CDPSession } from '@playwright/test';
import { PHONE } from '../../e2e/phoneSize.ts';
import { storeSession, type Tab } from '../../e2e/session.ts';
import { Device } from '../../services/testDevice.ts';
import { addWaitUntilDrawn } from './waitUntilDrawn.ts';
import type { Site } from './site.ts';

// DevTools commands control the pages, because Playwright would take a fifth of the measured time.

/** A cheap phone is about this many times slower than the computer that runs the benchmark. */
export const CPU_SLOWDOWN = 4;

export type PhonePage = Tab & {
  /**
   * Runs `work` in each document that the page loads from now on, before the document's own
   * scripts.
   */
  runBeforeEachPage<Argument>(work: (argument: Argument) => void, argument: Argument): Promise<unknown>;
  /** Inserts text without key events, as a phone's keyboard does. */
  type(text: string): Promise<unknown>;
  slowDown(times: number): Promise<unknown>;
  resize(window: typeof PHONE): Promise<unknown>;
};

export type Phone = {
  browser: Browser;
  /** The new page is slowed down and has an empty cache. */
  onNewPage<Result>(work: (page: PhonePage) => Promise<Result>): Promise<Result>;
};

export async function openPhone(browser: Browser, site: Site, learner?: Device): Promise<Phone> {
  const tools = await browser.newBrowserCDPSession();
  // A context of its own keeps cookies and storage apart from those of other phones.
  const { browserContextId } = await tools.send('Target.createBrowserContext');

  async function onNewPage<Result>(work: (page: PhonePage) => Promise<Result>): Promise<Result> {
    const { targetId } = await tools.send('Target.createTarget', { url: 'about:blank', browserContextId });
    try {
      const send = await attach(tools, targetId);
      const page = pageOf(send, site);
      await send('Page.enable');
      await page.resize(PHONE);
      await send('Emulation.setTouchEmulationEnabled', { enabled: true });
      // The page counts as focused even if another one is in front, so fields can receive the
      // focus that the benchmarks wait for.
      await send('Emulation.setFocusEmulationEnabled', { enabled: true });
      await page.runBeforeEachPage(addWaitUntilDrawn, null);
      // A page that looks for service workers then finds no support for them; a worker could
      // answer requests from a cache that the command below doesn't clear.
      await page.runBeforeEachPage(() => Reflect.deleteProperty(Navigator.prototype, 'serviceWorker'), null);
      await page.goto('/favicon.ico'); // starts the page's process before the measurement
      // Earlier pages of the same phone may have filled the cache.
      await send('Network.clearBrowserCache');
      // Comes last, so that the preparation itself isn't slowed down.
      await page.slowDown(CPU_SLOWDOWN);
      return await work(page);
    } finally {
      await tools.send('Target.closeTarget', { targetId });
    }
  }

  if (learner) {
    await onNewPage(async (page) => {
      // Lifts the slowdown that `onNewPage` has just set, because signing in isn't measured.
      await page.slowDown(1);
      await storeSession(page, await Device.signIn(site.url, learner.phone, site.smsCodesByPhone));
      // Loads the app once with the stored session and lets it finish, so that its first downloads
      // don't fall into a later measurement.
      await page.goto('/');
      await page.evaluate(waitUntilIdle, null);
    });
  }
  return { browser, onNewPage };
}

/** Runs in the page. A page is idle after two seconds without downloads and long tasks. */
export async function waitUntilIdle(): Promise<void> {
  const timeout = performance.now() + 20_000;
  let idleSince = performance.now();
  // An entry is reported when a download has ended, which starts the two seconds anew.
  new PerformanceObserver(() => (idleSince = performance.now())).observe({ type: 'resource' });
  // Gives up after 20 s even if the page never comes to rest.
  while (performance.now() < Math.min(idleSince + 2000, timeout)) {
    const due = performance.now() + 50;
    await new Promise((resolve) => setTimeout(resolve, 50));
    // A timer that fires over 5 ms late shows that the thread was busy: if it is due at 50 ms but
    // runs at 80 ms, the two seconds start anew.
    if (performance.now() > due + 5) idleSince = performance.now();
  }
}

type Send = <Result>(method: string, params?: object) => Promise<Result>;

async function attach(tools: CDPSession, targetId: string): Promise<Send> {
  const { sessionId } = await tools.send('Target.attachToTarget', { targetId });
  const waiting = new Map<number, PromiseWithResolvers<never>>();
  tools.on('Target.receivedMessageFromTarget', (event) => {
    // Messages of all pages attached through the same browser session arrive here, so those of
    // other pages are skipped.
    if (event.sessionId !== sessionId) return;
    const { id, result, error } = JSON.parse(event.message);
    // Events carry no id, find no entry and are thereby ignored.
    if (error) waiting.get(id)?.reject(new Error(error.message));
    else waiting.get(id)?.resolve(result as never);
  });
  return async (method, params) => {
    // Answered commands stay in the map, so its size grows with each command and the next id is
    // new. If entries were deleted, an id could be given twice.
    const [id, answer] = [waiting.size + 1, Promise.withResolvers<never>()];
    // Must precede the sending, because the answer can arrive before `send` itself resolves.
    waiting.set(id, answer);
    await tools.send('Target.sendMessageToTarget', { sessionId, message: JSON.stringify({ id, method, params }) });
    return answer.promise;
  };
}

const PAGE_TIMEOUT_MS = 60_000;

type Evaluated = { result: { value: never }; exceptionDetails?: { exception: { description: string } } };

/**
 * Sends a function as source text, with its argument as JSON. It therefore can't use variables
 * from its surroundings in Node, and the argument must survive JSON.
 */
const call = (work: unknown, argument: unknown): string => `(${work})(${JSON.stringify(argument)})`;

const pageOf = (send: Send, site: Site): PhonePage => ({
  // Doesn't wait until the page has loaded; code that needs its content has to wait for it
  // afterwards.
  goto: (address) => send('Page.navigate', { url: new URL(address, site.url).href }),
  runBeforeEachPage: (work, argument) =>
    send('Page.addScriptToEvaluateOnNewDocument', { source: call(work, argument) }),
  type: (text) => send('Input.insertText', { text }),
  slowDown: (rate) => send('Emulation.setCPUThrottlingRate', { rate }),
  resize: (window) => send('Emulation.setDeviceMetricsOverride', { ...window, deviceScaleFactor: 1, mobile: true }),
  async evaluate(work, argument) {
    // Makes a condition that is never met end in an error after a minute instead of blocking the
    // benchmark.
    const late = `new Promise((_, reject) => setTimeout(reject, ${PAGE_TIMEOUT_MS}, new Error('the page took too long')))`;
    const { result, exceptionDetails } = await send<Evaluated>('Runtime.evaluate', {
      expression: `Promise.race([${call(work, argument)}, ${late}])`,
      awaitPromise: true,
      returnByValue: true,
    });
    // An error in the page arrives as part of a successful answer, so it has to be thrown again
    // here.
    if (exceptionDetails) throw new Error(exceptionDetails.exception.description);
    return result.value;
  },
});
