import type { Page } from './page';

/** What browsers do only for controls of their own: Space ticks a box, Enter follows a link in a text. */
const KEYS: Record<string, string> = {
  ' ': '[role=checkbox], [role=radio], [role=switch], [role=tab]',
  Enter: '[role=link]',
};

window.addEventListener(
  'keydown',
  (event) => {
    const { key, target, repeat } = event;
    const controls = KEYS[key];
    if (!controls || !(target instanceof HTMLElement) || !target.matches(`:is(${controls}):not(a, button, input)`))
      return;
    event.preventDefault(); // Space scrolls the page
    if (!repeat) target.click();
  },
  { capture: true },
);

// After typing, browsers draw a focus ring even around what a tap has focused, such as a dialog's first button. It's
// meant for those who go by keys.
for (const type of ['pointerdown', 'keydown']) {
  const isPointing = type === 'pointerdown';
  window.addEventListener(type, () => void document.documentElement.classList.toggle('pointing', isPointing), {
    capture: true,
  });
}

const PAGE_TIMEOUT_MS = 3000;

/** While a build is uploaded, none can be kept. A minute later it's there. */
const UPLOAD_WAIT_MS = 60_000;

function ask(event: BeforeUnloadEvent): void {
  event.preventDefault();
  event.returnValue = 'unsaved'; // Chrome before 119 asks only for this
}

export const page = {
  reload() {
    window.location.reload();
    return true;
  },
  async isOutdated() {
    const script = document.querySelector('body > script[src*="/index-"]')?.getAttribute('src');
    const stalled = new AbortController();
    setTimeout(() => stalled.abort(), PAGE_TIMEOUT_MS);
    try {
      const newest = await fetch('/', { cache: 'no-cache', signal: stalled.signal });
      const text = newest.ok ? await newest.text() : '';
      return Boolean(script) && text.includes('/index-') && !text.includes(script!); // else a hotel's page for signing in
    } catch {
      return false; // nobody can tell without a network
    }
  },
  async fetchAnew(failure) {
    const [address] = /https?:\S+\.js(?= did not finish)/.exec(String(failure)) ?? [];
    const stalled = new AbortController();
    setTimeout(() => stalled.abort(), PAGE_TIMEOUT_MS);
    if (address)
      await fetch(address, { cache: 'reload', signal: stalled.signal })
        .then((file) => file.text())
        .catch(() => {}); // on a slow network, too, the other try goes on
  },
  stopWhenStalled(timeoutMs) {
    const wait = () => setTimeout(() => window.stop(), timeoutMs);
    let timer = wait();
    // A page is made of many files: over a slow network one after the other arrives, and the rest is on its way.
    const arrivals = new PerformanceObserver((files) => {
      if (!files.getEntries().some(({ name }) => name.endsWith('.js'))) return;
      clearTimeout(timer);
      timer = wait();
    });
    arrivals.observe({ type: 'resource' });
    return () => {
      clearTimeout(timer);
      arrivals.disconnect();
    };
  },
  setLook({ dark, background }) {
    document.documentElement.style.colorScheme = dark ? 'dark' : 'light';
    document.body.style.backgroundColor = background;
  },
  keepForOffline() {
    // Plain http from another machine has no workers, and a private window may refuse them: the app then needs a network.
    const keep = () =>
      navigator.serviceWorker?.register('/offline.js').catch((error) => console.warn('离线缓存不可用:', error));
    void keep();
    setTimeout(keep, UPLOAD_WAIT_MS); // it asks for nothing where all is kept
  },
  // A page that listens all the time isn't kept for the way back: each return would load it anew.
  askBeforeLeaving(isAsking) {
    if (isAsking) window.addEventListener('beforeunload', ask);
    else window.removeEventListener('beforeunload', ask);
  },
  leave() {
    window.close();
    // A browser closes only the windows that a page has opened itself.
    window.location.replace('about:blank');
  },
} satisfies Page;
