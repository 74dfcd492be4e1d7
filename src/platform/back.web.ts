import type {
  leavePageBelow as leaveContract,
  modalBack as modalContract,
  whenBack as contract,
  whenBackKey as keyContract,
} from './back';
import { composition } from './composition';

// The browser's back button leaves the current entry of its history: so each open layer stands on an entry of its own,
// with the page's address. For a question over an open menu of a lesson the history reads:
//
//   /books    /lesson/1    /lesson/1 { layers: 1 }    /lesson/1 { layers: 2 }
//
// Layers come and go at once, entries a moment later: `settle` brings them together again.
// The navigators know of pages only: what they do to the history is done here as if the entries of layers weren't there.
// `App.tsx` loads this module before the navigators: on the window, listeners are called in the order they joined.

const layers: (() => void)[] = [];

/**
 * `below`: the address of the page from which this one was opened, by the app as it was loaded at that time. Only the
 * browser's own entries outlast a reload.
 */
type Entry = { id?: string; layers?: number; below?: string; loadedAt?: number } | null;

const loadedAt = performance.timeOrigin;

const entryLayers = (): number => (history.state as Entry)?.layers ?? 0;

/** The page's own way back from the entries of closed layers, which takes a moment; the navigators must not see it. */
let isLeavingEntries = false;

/** What the navigators do meanwhile would start from an entry that is being left: it waits for the arrival. */
const waiting: (() => void)[] = [];

/** The entry as it was left here; the navigators write on it too. */
let lastEntry: Entry = history.state;

/** Whether a page has been replaced while a layer was open: on the layer's entry, so that its own is still below. */
function isReplacedAbove(): boolean {
  const entry: Entry = history.state;
  return Boolean(lastEntry?.layers && !entry?.layers && entry?.id === lastEntry.id);
}

/** A page on its way from a layer's entry down to the one of the page that it replaced. */
let replacement: { entry: Entry; address: string } | undefined;

/** The browser's own `history.go`, which counts the entries of layers too. */
const travel = (entries: number): void => History.prototype.go.call(history, entries);

function goBack(entries: number): void {
  isLeavingEntries = true;
  travel(-entries);
}

/** Runs while the navigators are on their way to another page. A browser that doesn't move says nothing. */
let turning: ReturnType<typeof setTimeout> | undefined;
const TURN_TIMEOUT_MS = 1000;

function endTurn(): void {
  clearTimeout(turning);
  turning = undefined;
  settleSoon();
}

/** The browser's own methods. Those that the navigators call are replaced below. */
const writes = { pushState: history.pushState.bind(history), replaceState: history.replaceState.bind(history) };

const addressOf = (url: string | URL): string => {
  const { pathname, search } = new URL(url, location.href);
  return pathname + search;
};

history.pushState = (state, title, url) => {
  if (isLeavingEntries) return void waiting.push(() => history.pushState(state, title, url));
  const entry = { ...state, below: addressOf(location.href), loadedAt };
  // A page that is opened from a layer takes the place of the layer's entry: between two pages it would be in the way.
  if (entryLayers()) writes.replaceState(entry, title, url);
  else writes.pushState(entry, title, url);
  lastEntry = history.state;
};

history.replaceState = (state, title, url) => {
  if (isLeavingEntries) return void waiting.push(() => history.replaceState(state, title, url));
  const { below, ...opened } = (history.state as Entry) ?? {};
  const address = addressOf(url ?? location.href);
  const isSamePage = address === addressOf(location.href);
  // After a reload the navigators don't know the page below, and would write it a second time.
  if (address === below && opened.loadedAt !== loadedAt && !isSamePage && !entryLayers()) {
    replacement = { entry: state, address };
    return goBack(1);
  }
  // The navigators also rewrite the entry of a page that stays, when another is made ready: a layer keeps its mark.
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
  if (isLeavingEntries || turning) return; // a second way back would add to the first, and end outside the app
  if (isReplacedAbove()) {
    // The old page's entry below would take a press of its own.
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

/** A page that opens together with a layer, or as one closes, writes its own entry first. */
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
  // The layer of this entry has closed, and the forward button leads here: on to the page itself.
  if (surplus > 0) return travel(-surplus);
  layers.at(-1)?.();
  // Pressed twice, before the question of the first press had its entry: the page below has been left as well.
  if (page && page !== lastEntry?.id) goBack(-1);
  else settleSoon(500); // one that doesn't close gets its entry back
}

function onKeyDown(event: KeyboardEvent): void {
  // Escape also puts away the suggestions of a Chinese keyboard.
  if (event.key !== 'Escape' || composition.isComposing(event) || event.defaultPrevented || !layers.length) return;
  event.preventDefault(); // else the browser closes the question that this layer asks with the same key
  layers.at(-1)?.();
}

window.addEventListener('popstate', onPopState);
// In the capture phase, since fields stop the event on its way up. Whoever takes a key on the window has it before.
document.addEventListener('keydown', onKeyDown, { capture: true });
// After a reload with an open layer, its entry would take a press of its own.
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

/** The page that takes their place is written on the lower one's entry: it waits for the arrival there. */
export const leavePageBelow = (() => {
  if (!isLeavingEntries) goBack(1);
}) satisfies typeof leaveContract;

/** A browser's button follows its own history. */
export const hasBackKey = false;

export const whenBackKey = (() => () => {}) satisfies typeof keyContract;

/** Escape reaches the open layers anyway; a `Modal` that listened too would close the next one with the same key. */
export const modalBack = {} satisfies typeof modalContract;
