import type { Browser, CDPSession } from '@playwright/test';
import { leaveSession, type Tab } from '../../e2e/session.ts';
import { Device } from '../../services/testDevice.ts';
import { calm, type Site, SLOWER, WINDOW } from './phone.ts';
import { addSeen } from './seen.ts';

// Playwright watches its pages: it keeps a copy of every reply, and takes the whole script apart again at the first
// exception, a caught one too. That is a fifth of a start. These pages are only told what to do.

export type UnwatchedPhone = {
  /** Does something in a page of its own, slowed down, with nothing in the browser's cache. */
  onPage<Result>(work: (page: Tab) => Promise<Result>): Promise<Result>;
  site: Site;
};

/** A phone on which nobody has learned yet, or on which this learner has signed in. */
export async function takeUnwatchedPhone(browser: Browser, site: Site, learner?: Device): Promise<UnwatchedPhone> {
  const tools = await browser.newBrowserCDPSession();
  const { browserContextId } = await tools.send('Target.createBrowserContext');

  async function onPage<Result>(work: (page: Tab) => Promise<Result>): Promise<Result> {
    const { targetId } = await tools.send('Target.createTarget', { url: 'about:blank', browserContextId });
    try {
      const send = await attach(tools, targetId);
      const page = tabOf(send);
      await send('Page.enable');
      const source = `(${addSeen})(); delete Navigator.prototype.serviceWorker`;
      await send('Page.addScriptToEvaluateOnNewDocument', { source });
      await send('Emulation.setDeviceMetricsOverride', { ...WINDOW, deviceScaleFactor: 1, mobile: true });
      await send('Emulation.setTouchEmulationEnabled', { enabled: true });
      await page.goto(`${site.url}/favicon.ico`); // a new process is the browser's affair
      await send('Network.clearBrowserCache');
      await send('Emulation.setCPUThrottlingRate', { rate: SLOWER });
      return await work(page);
    } finally {
      await tools.send('Target.closeTarget', { targetId });
    }
  }

  if (learner) {
    await onPage(async (page) => {
      await leaveSession(page, await Device.signIn(site.url, learner.phone, site.codes));
      await page.goto(site.url);
      await page.evaluate(() => seen(() => document.querySelector('[role=main]')), null);
      await page.evaluate(calm, null);
    });
  }
  return { onPage, site };
}

type Send = <Result>(method: string, params?: object) => Promise<Result>;

async function attach(tools: CDPSession, targetId: string): Promise<Send> {
  const { sessionId } = await tools.send('Target.attachToTarget', { targetId });
  const waiting = new Map<number, PromiseWithResolvers<never>>();
  tools.on('Target.receivedMessageFromTarget', (event) => {
    if (event.sessionId !== sessionId) return;
    const { id, result, error } = JSON.parse(event.message);
    if (error) waiting.get(id)?.reject(new Error(error.message));
    else waiting.get(id)?.resolve(result as never);
  });
  return async (method, params) => {
    const [id, answer] = [waiting.size + 1, Promise.withResolvers<never>()];
    waiting.set(id, answer);
    await tools.send('Target.sendMessageToTarget', { sessionId, message: JSON.stringify({ id, method, params }) });
    return answer.promise;
  };
}

/** How long, in ms, a page may take for anything. */
const PATIENCE = 60_000;

type Evaluated = { result: { value: never }; exceptionDetails?: { exception: { description: string } } };

const tabOf = (send: Send): Tab => ({
  goto: (url) => send('Page.navigate', { url }),
  async evaluate(work, argument) {
    const late = `new Promise((_, reject) => setTimeout(reject, ${PATIENCE}, new Error('the page took too long')))`;
    const { result, exceptionDetails } = await send<Evaluated>('Runtime.evaluate', {
      expression: `Promise.race([(${work})(${JSON.stringify(argument)}), ${late}])`,
      awaitPromise: true,
      returnByValue: true,
    });
    if (exceptionDetails) throw new Error(exceptionDetails.exception.description);
    return result.value;
  },
});
