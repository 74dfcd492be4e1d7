import type {
  leavePageBelow as leaveContract,
  modalBack as modalContract,
  whenBack as contract,
  whenBackKey as keyContract,
} from './back';
import { composition } from './composition';

// The browser's back button leads to the previous entry of the history. So that it can close an open layer, such as a
// menu or a question, each layer gets an entry with the page's address. For a question over a lesson's menu there are:
//
//   /books    /lesson/1    /lesson/1 { layers: 1 }    /lesson/1 { layers: 2 }
//
// Layers open and close at once, but a browser changes its history asynchronously: `settle` adapts the entries later.
// React Navigation knows only pages. So this module replaces the `history` methods that React Navigation calls, with
// methods that skip the entries of layers.
// `App.tsx` imports this module before React Navigation, so that its listener for `popstate` is called first.

const layers: (() => void)[] = [];

/**
 * What the app stores in `history.state`, which outlasts a reload. `below` is the previous page's address, and
 * `loadedAt` tells which load of the app has written the entry.
 */
type Entry = { id?: string; layers?: number; below?: string; loadedAt?: number } | null;

const loadedAt = performance.timeOrigin;

const entryLayers = (): number => (history.state as Entry)?.layers ?? 0;

/**
 * This module is going back past the entries of closed layers. React Navigation must not see the `popstate` event that
 * follows.
 */
let isLeavingEntries = false;

/**
 * Calls by React Navigation while the browser goes back. They are delayed, or they would change the entry that is being
 * left.
 */
const waiting: (() => void)[] = [];

/** The current entry as this module last saw it. React Navigation may have rewritten it since. */
let lastEntry: Entry = history.state;

/**
 * Whether React Navigation has written a new page over the history entry of an open layer, such as a dialog, instead of
 * over the entry of the page below the layer.
 */
function isReplacedAbove(): boolean {
  const entry: Entry = history.state;
  return Boolean(lastEntry?.layers && !entry?.layers && entry?.id === lastEntry.id);
}

/** The page that `arrive` writes over the history entry to which the browser is going back. */
let replacement: { entry: Entry; address: string } | undefined;

/** The browser's own `history.go`; `history.go` itself is replaced below. */
const travel = (entries: number): void => History.prototype.go.call(history, entries);

function goBack(entries: number): void {
  isLeavingEntries = true;
  travel(-entries);
}

/**
 * Set while React Navigation goes back or forward in the history. The timeout clears it when there is no entry to go
 * to, since browsers fire no event then.
 */
let turning: ReturnType<typeof setTimeout> | undefined;
const TURN_TIMEOUT_MS = 1000;

function endTurn(): void {
  clearTimeout(turning);
  turning = undefined;
  settleSoon();
}

/** The browser's own methods, which are replaced below. */
const writes = { pushState: history.pushState.bind(history), replaceState: history.replaceState.bind(history) };

const addressOf = (url: string | URL): string => {
  const { pathname, search } = new URL(url, location.href);
  return pathname + search;
};

history.pushState = (state, title, url) => {
  if (isLeavingEntries) return void waiting.push(() => history.pushState(state, title, url));
  const entry = { ...state, below: addressOf(location.href), loadedAt };
  // A page opened from a dialog replaces the dialog's history entry: otherwise going back would need an extra press.
  if (entryLayers()) writes.replaceState(entry, title, url);
  else writes.pushState(entry, title, url);
  lastEntry = history.state;
};

history.replaceState = (state, title, url) => {
  if (isLeavingEntries) return void waiting.push(() => history.replaceState(state, title, url));
  const { below, ...opened } = (history.state as Entry) ?? {};
  const address = addressOf(url ?? location.href);
  const isSamePage = address === addressOf(location.href);
  // After a reload, React Navigation goes back by writing the previous page into the current entry of the history. The
  // previous page still has an entry of its own, so go back to that entry instead.
  if (address === below && opened.loadedAt !== loadedAt && !isSamePage && !entryLayers()) {
    replacement = { entry: state, address };
    return goBack(1);
  }
  // React Navigation also rewrites the current history entry while it preloads a page: keep the entry's number of open
  // dialogs and menus.
  const layersKept = isSamePage && entryLayers() ? { layers: entryLayers() } : {};
  writes.replaceState({ ...state, below, loadedAt: opened.loadedAt, ...layersKept }, title, url);
};

history.go = (pages = 0) => {
  if (isLeavingEntries) return void waiting.push(() => history.go(pages));
  const above = isReplacedAbove() ? lastEntry?.layers : entryLayers();
  turning = setTimeout(endTurn, TURN_TIMEOUT_MS);
  travel(pages < 0 ? pages - (above ?? 0) : pages);
};

function settle(): void {
  if (isLeavingEntries || turning) return; // going back twice could lead out of the app
  if (isReplacedAbove()) {
    // React Navigation has written a new page over a dialog's history entry. Write the new page over the entry of the
    // page below the dialog instead, or the back button would need an extra press.
    replacement = { entry: history.state, address: location.href };
    return goBack(lastEntry?.layers ?? 0);
  }
  const surplus = entryLayers() - layers.length;
  if (surplus > 0) return goBack(surplus);
  for (let number = entryLayers() + 1; number <= layers.length; number += 1) {
    writes.pushState({ ...history.state, layers: number }, '');
  }
  lastEntry = history.state;
}

let settling: ReturnType<typeof setTimeout> | undefined;

/**
 * Matches the browser's history to the open layers after a short delay, in which a new page can write its own history
 * entry.
 */
function settleSoon(delay = 50): void {
  clearTimeout(settling);
  settling = setTimeout(settle, delay);
}

function arrive(): void {
  isLeavingEntries = false;
  const page = replacement;
  replacement = undefined;
  if (page) history.replaceState(page.entry, '', page.address);
  lastEntry = history.state;
  for (const work of waiting.splice(0)) work();
  settle();
}

function onPopState(event: PopStateEvent): void {
  if (isLeavingEntries) {
    event.stopImmediatePropagation();
    return arrive();
  }
  const page = lastEntry?.id;
  lastEntry = history.state;
  if (turning) return endTurn();
  const surplus = entryLayers() - layers.length;
  if (surplus === 0) return;
  event.stopImmediatePropagation();
  // The forward button has led to the entry of a layer that is closed: go back to the page's own entry.
  if (surplus > 0) return travel(-surplus);
  layers.at(-1)?.();
  // After two quick presses of the back button, the browser has left the page although the first press opened a dialog
  // there. `goBack(-1)` goes forward to that page.
  if (page && page !== lastEntry?.id) goBack(-1);
  else settleSoon(500); // a layer that stays open gets its history entry back
}

function onKeyDown(event: KeyboardEvent): void {
  // With a Chinese keyboard, Escape closes its list of suggestions and no layer.
  if (event.key !== 'Escape' || composition.isComposing(event) || event.defaultPrevented || !layers.length) return;
  event.preventDefault(); // else the browser closes the question that this layer asks with the same key
  layers.at(-1)?.();
}

window.addEventListener('popstate', onPopState);
// In the capture phase, since text fields stop key events before they would reach the document.
document.addEventListener('keydown', onKeyDown, { capture: true });
// After a reload no layer is open, but the history may still have a layer's entry, which would cost an extra press of
// back.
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

/** Takes the previous page out of the browser's history: the next page is written over the previous page's entry. */
export const leavePageBelow = (() => {
  if (!isLeavingEntries) goBack(1);
}) satisfies typeof leaveContract;

/** A browser's back button isn't a key: it follows the history, which this module manages. */
export const hasBackKey = false;

export const whenBackKey = (() => () => {}) satisfies typeof keyContract;

/** Nothing for `Modal` to do: `onKeyDown` handles Escape. If both did, one press would close two layers. */
export const modalBack = {} satisfies typeof modalContract;
