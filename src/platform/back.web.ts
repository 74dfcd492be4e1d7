import type {
  dropPageBelowFromBrowserHistory as dropContract,
  modalBack as modalContract,
  whenBack as contract,
  whenBackKey as keyContract,
} from './back';
import { composition } from './composition';

// The browser's back button also closes layers: dialogs, menus and questions. For this, each open layer has an entry of
// its own in the history, with the page's address. A question over a lesson's menu looks like this:
//
//   /books    /lesson/1    /lesson/1 { layers: 1 }    /lesson/1 { layers: 2 }
//
// Browsers change their history asynchronously, so `settle` adapts the entries after a layer has opened or closed.
//
// React Navigation doesn't know these entries, so this module replaces the `history` methods that it calls. `App.tsx`
// imports this module before React Navigation, so that its listener for `popstate` is called first.
//
// So package.json names an exact version of React Navigation. After an update, run `npm run e2e -- randomWalk`.

const layers: (() => void)[] = [];

/** The `history.state` of an entry. `below` is the previous page's address. */
type Entry = { id?: string; layers?: number; below?: string; loadedAt?: number } | null;

const loadedAt = performance.timeOrigin;

const entryLayers = (): number => (history.state as Entry)?.layers ?? 0;

/** True while this module itself goes back: React Navigation must not see the `popstate` event. */
let isGoingBack = false;

/** React Navigation's calls wait here while the browser goes back, or they would change the wrong history entry. */
const delayedCalls: (() => void)[] = [];

/** The entry that this module saw last. React Navigation can have overwritten it since. */
let lastEntry: Entry = history.state;

/** Whether React Navigation has replaced an open dialog's entry in the browser's history by a new page. */
function isLayerOverwritten(): boolean {
  const entry: Entry = history.state;
  return Boolean(lastEntry?.layers && !entry?.layers && entry?.id === lastEntry.id);
}

/** A page that overwrites the previous entry as soon as the browser has gone back. */
let replacement: { entry: Entry; address: string } | undefined;

const browserGo = (entries: number): void => History.prototype.go.call(history, entries);

function goBack(entries: number): void {
  isGoingBack = true;
  browserGo(-entries);
}

const goForward = (): void => goBack(-1);

/** Stops waiting for the browser, which fires no event if its history has no page to go to. */
let navigationTimeout: ReturnType<typeof setTimeout> | undefined;
const NAVIGATION_TIMEOUT_MS = 1000;

function endNavigation(): void {
  clearTimeout(navigationTimeout);
  navigationTimeout = undefined;
  settleSoon();
}

const browserHistory = { pushState: history.pushState.bind(history), replaceState: history.replaceState.bind(history) };

const addressOf = (url: string | URL): string => {
  const { pathname, search } = new URL(url, location.href);
  return pathname + search;
};

history.pushState = (state, title, url) => {
  if (isGoingBack) return void delayedCalls.push(() => history.pushState(state, title, url));
  const entry = { ...state, below: addressOf(location.href), loadedAt };
  // A page opened from a dialog overwrites the dialog's entry, or going back would take two presses.
  if (entryLayers()) browserHistory.replaceState(entry, title, url);
  else browserHistory.pushState(entry, title, url);
  lastEntry = history.state;
};

history.replaceState = (state, title, url) => {
  if (isGoingBack) return void delayedCalls.push(() => history.replaceState(state, title, url));
  const { below, ...opened } = (history.state as Entry) ?? {};
  const address = addressOf(url ?? location.href);
  const isSamePage = address === addressOf(location.href);
  // After a reload, React Navigation goes back by overwriting the current entry. Really go back instead.
  if (address === below && opened.loadedAt !== loadedAt && !isSamePage && !entryLayers()) {
    replacement = { entry: state, address };
    return goBack(1);
  }
  // Keeps the number of open dialogs in the history entry, since React Navigation would overwrite it.
  const layersKept = isSamePage && entryLayers() ? { layers: entryLayers() } : {};
  browserHistory.replaceState({ ...state, below, loadedAt: opened.loadedAt, ...layersKept }, title, url);
};

history.go = (pages = 0) => {
  if (isGoingBack) return void delayedCalls.push(() => history.go(pages));
  const above = isLayerOverwritten() ? lastEntry?.layers : entryLayers();
  navigationTimeout = setTimeout(endNavigation, NAVIGATION_TIMEOUT_MS);
  browserGo(pages < 0 ? pages - (above ?? 0) : pages);
};

function settle(): void {
  if (isGoingBack || navigationTimeout) return; // going back twice could leave the app
  if (isLayerOverwritten()) {
    replacement = { entry: history.state, address: location.href };
    return goBack(lastEntry?.layers ?? 0);
  }
  const surplus = entryLayers() - layers.length;
  if (surplus > 0) return goBack(surplus);
  for (let number = entryLayers() + 1; number <= layers.length; number += 1) {
    browserHistory.pushState({ ...history.state, layers: number }, '');
  }
  lastEntry = history.state;
}

let settleTimeout: ReturnType<typeof setTimeout> | undefined;

/** Updates the browser's history a moment later, since a closing dialog often opens a page that replaces its entry. */
function settleSoon(delay = 50): void {
  clearTimeout(settleTimeout);
  settleTimeout = setTimeout(settle, delay);
}

function arrive(): void {
  isGoingBack = false;
  const page = replacement;
  replacement = undefined;
  if (page) history.replaceState(page.entry, '', page.address);
  lastEntry = history.state;
  for (const work of delayedCalls.splice(0)) work();
  settle();
}

function onPopState(event: PopStateEvent): void {
  if (isGoingBack) {
    event.stopImmediatePropagation();
    return arrive();
  }
  const pageBefore = lastEntry?.id;
  lastEntry = history.state;
  if (navigationTimeout) return endNavigation();
  const surplus = entryLayers() - layers.length;
  if (surplus === 0) return;
  event.stopImmediatePropagation();
  // The forward button has led to a closed layer's entry: go back to the page's entry.
  if (surplus > 0) return browserGo(-surplus);
  layers.at(-1)?.();
  const hasLeftPage = pageBefore && pageBefore !== lastEntry?.id;
  if (hasLeftPage) goForward();
  else settleSoon(500); // restores the entry of a layer that has stayed open
}

function onKeyDown(event: KeyboardEvent): void {
  // With a Chinese keyboard, Escape only closes its list of suggestions.
  if (event.key !== 'Escape' || composition.isComposing(event) || event.defaultPrevented || !layers.length) return;
  event.preventDefault(); // otherwise this key press also closes a question that the layer asks
  layers.at(-1)?.();
}

window.addEventListener('popstate', onPopState);
// In the capture phase, since text fields stop the propagation of key events.
document.addEventListener('keydown', onKeyDown, { capture: true });
// Removes the history entries of dialogs that were open before a reload.
settle();

export const whenBack = ((onBack) => {
  const layer = () => onBack();
  layers.push(layer);
  settleSoon();
  return () => {
    layers.splice(layers.indexOf(layer), 1);
    settleSoon();
  };
}) satisfies typeof contract;

export const dropPageBelowFromBrowserHistory = (() => {
  if (!isGoingBack) goBack(1);
}) satisfies typeof dropContract;

export const hasBackKey = false;

export const whenBackKey = (() => () => {}) satisfies typeof keyContract;

/** Empty in a browser, where `onKeyDown` closes the top dialog on Escape: a second handler would close another. */
export const modalBack = {} satisfies typeof modalContract;
