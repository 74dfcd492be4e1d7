import type { Page } from './page';

/** Keys that press views with these roles, since browsers do so only for real buttons, links and inputs. */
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

// Hides the focus ring after a tap: browsers show it when the learner has typed before.
for (const type of ['pointerdown', 'keydown']) {
  const isPointing = type === 'pointerdown';
  window.addEventListener(type, () => void document.documentElement.classList.toggle('pointing', isPointing), {
    capture: true,
  });
}

const PAGE_TIMEOUT_MS = 3000;

/** Storing the app for offline use fails while a new build is being uploaded, so it's tried again after this time. */
const UPLOAD_WAIT_MS = 60_000;

function ask(event: BeforeUnloadEvent): void {
  event.preventDefault();
  event.returnValue = 'unsaved'; // needed by Chrome before 119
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
      // A hotel's sign-in page has no such script.
      return text.includes('/index-') ? Boolean(script) && !text.includes(script!) : undefined;
    } catch {
      return undefined; // no network
    }
  },
  async storeNewestBuild() {
    try {
      const registration = await navigator.serviceWorker?.getRegistration();
      await registration?.update();
      const worker = registration?.installing;
      if (worker) await new Promise((resolve) => worker.addEventListener('statechange', resolve, { once: true }));
    } catch {} // no network, or a private window
  },
  async fetchAnew(failure) {
    const [address] = /https?:\S+\.js(?= did not finish)/.exec(String(failure)) ?? [];
    const stalled = new AbortController();
    setTimeout(() => stalled.abort(), PAGE_TIMEOUT_MS);
    if (address)
      await fetch(address, { cache: 'reload', signal: stalled.signal })
        .then((file) => file.text())
        .catch(() => {}); // the retry then uses the browser's cache
  },
  stopWhenStalled(timeoutMs) {
    const wait = () => setTimeout(() => window.stop(), timeoutMs);
    let timer = wait();
    // Each script that arrives restarts the timer, so that a slow network isn't taken for a stalled one.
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
    // The browser's bar, which has one colour for light devices and one for dark ones.
    for (const bar of document.querySelectorAll('meta[name=theme-color]')) bar.setAttribute('content', background);
  },
  registerServiceWorker() {
    // A failure is only logged, since browsers refuse service workers over plain http and in some private windows.
    const keep = () =>
      navigator.serviceWorker?.register('/offline.js').catch((error) => console.warn('离线缓存不可用:', error));
    void keep();
    setTimeout(keep, UPLOAD_WAIT_MS); // does nothing if the first attempt has succeeded
  },
  // Listens only while work is unsaved: with this listener, browsers reload the page when "back" returns to it.
  askBeforeLeaving(isAsking) {
    if (isAsking) window.addEventListener('beforeunload', ask);
    else window.removeEventListener('beforeunload', ask);
  },
  leave() {
    window.close();
    // `close` only works for windows that a script has opened.
    window.location.replace('about:blank');
  },
} satisfies Page;
