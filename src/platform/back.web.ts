import type {
  modalBack as modalContract,
  whenBack as contract,
  whenBackKey as keyContract,
  whenLayersLeft as leftContract,
} from './back';

// The browser's back button leaves the current entry of its history: so each open layer stands on an entry of its own,
// with the page's address. Entries carry their number of layers; `settle` brings entries and layers together again.
// `App.tsx` loads this module before the navigators: on the window, listeners are called in the order they joined.

const layers: (() => void)[] = [];

type Entry = { id?: string; layers?: number } | null;

const entryLayers = (): number => (history.state as Entry)?.layers ?? 0;

/** The page's own way back from the entries of closed layers, which takes a moment; the navigators must not see it. */
let isLeavingEntries = false;

/** What the navigators write meanwhile would stand on an entry that is being left: it waits for the arrival. */
const waitingWrites: (() => void)[] = [];

for (const name of ['pushState', 'replaceState'] as const) {
  const write = history[name].bind(history);
  history[name] = (...entry) => {
    if (isLeavingEntries) waitingWrites.push(() => write(...entry));
    else write(...entry);
  };
}

/** The entry as it was left here; the navigators write on it too. */
let lastEntry: Entry = history.state;

/** A page on its way from a layer's entry down to the one of the page that it replaced. */
let replacement: { entry: Entry; address: string } | undefined;

function goBack(entries: number): void {
  isLeavingEntries = true;
  history.go(-entries);
}

function settle(): void {
  if (isLeavingEntries) return; // a second way back would add to the first, and end outside the app
  const entry: Entry = history.state;
  if (lastEntry?.layers && !entry?.layers && entry?.id === lastEntry.id) {
    // `replace`, or new parameters, while a layer was open: the old page's entry below would take a press of its own.
    replacement = { entry, address: location.href };
    return goBack(lastEntry.layers);
  }
  const surplus = entryLayers() - layers.length;
  if (surplus > 0) return goBack(surplus);
  for (let number = entryLayers() + 1; number <= layers.length; number += 1) {
    history.pushState({ ...history.state, layers: number }, '');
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
  if (replacement) history.replaceState(replacement.entry, '', replacement.address);
  replacement = undefined;
  lastEntry = history.state;
  for (const write of waitingWrites.splice(0)) write();
  settle();
}

function onPopState(event: PopStateEvent): void {
  if (isLeavingEntries) {
    event.stopImmediatePropagation();
    return arrive();
  }
  lastEntry = history.state;
  const surplus = entryLayers() - layers.length;
  if (surplus === 0) return;
  event.stopImmediatePropagation();
  // An entry between two pages, whose layer closed as the second one opened: on to the page itself.
  if (surplus > 0) return history.go(-surplus);
  layers.at(-1)?.();
  settleSoon(500); // one that doesn't close gets its entry back
}

function onKeyDown(event: KeyboardEvent): void {
  // Escape also puts away the suggestions of a Chinese keyboard.
  if (event.key === 'Escape' && !event.isComposing && !event.defaultPrevented) layers.at(-1)?.();
}

window.addEventListener('popstate', onPopState);
// On its way down: fields keep what comes up from them. Whoever takes a key has it before, on the window.
document.addEventListener('keydown', onKeyDown, { capture: true });
// Loaded again while something was open: its entry would take a press of its own.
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

const LEAVING_CHECK_MS = 20;

export const whenLayersLeft = ((work) => {
  if (!isLeavingEntries && entryLayers() <= layers.length) work();
  else setTimeout(whenLayersLeft, LEAVING_CHECK_MS, work);
}) satisfies typeof leftContract;

/** A browser's button follows its own history. */
export const hasBackKey = false;

export const whenBackKey = (() => () => {}) satisfies typeof keyContract;

/** Escape reaches the open layers anyway; a `Modal` that listened too would close the next one with the same key. */
export const modalBack = {} satisfies typeof modalContract;
