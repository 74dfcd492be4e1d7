import type { modalBack as modalContract, whenBack as contract, whenBackKey as keyContract } from './back';

// The browser's back button leaves the current entry of its history: so each open layer stands on an entry of its own,
// with the page's address. Entries carry their number of layers; `settle` brings entries and layers together again.

const layers: (() => void)[] = [];

const entryLayers = (): number => history.state?.layers ?? 0;

/** The page's own way back from the entries of closed layers; the navigators must not see it. */
let isLeavingEntries = false;

function settle(): void {
  const surplus = entryLayers() - layers.length;
  if (surplus > 0) {
    isLeavingEntries = true;
    history.go(-surplus);
    return;
  }
  for (let number = entryLayers() + 1; number <= layers.length; number += 1) {
    history.pushState({ ...history.state, layers: number }, '');
  }
}

let settling: ReturnType<typeof setTimeout> | undefined;

/** A page that opens together with a layer, or as one closes, writes its own entry first. */
function settleSoon(delay = 50): void {
  clearTimeout(settling);
  settling = setTimeout(settle, delay);
}

function onPopState(event: PopStateEvent): void {
  const surplus = entryLayers() - layers.length;
  if (surplus === 0 && !isLeavingEntries) return;
  event.stopImmediatePropagation();
  isLeavingEntries = false;
  // An entry between two pages, whose layer closed as the second one opened: on to the page itself.
  if (surplus > 0) history.go(-surplus);
  if (surplus < 0) {
    layers.at(-1)?.();
    settleSoon(500); // one that doesn't close gets its entry back
  }
}

function onKeyDown(event: KeyboardEvent): void {
  // Escape also puts away the suggestions of a Chinese keyboard.
  if (event.key === 'Escape' && !event.isComposing && !event.defaultPrevented) layers.at(-1)?.();
}

// Ahead of the navigators, which listen on the window too.
window.addEventListener('popstate', onPopState, { capture: true });
window.addEventListener('keydown', onKeyDown);

export const whenBack = ((onBack) => {
  const layer = () => onBack();
  layers.push(layer);
  settleSoon();
  return () => {
    layers.splice(layers.indexOf(layer), 1);
    settleSoon();
  };
}) satisfies typeof contract;

export const whenBackKey = (() => () => {}) satisfies typeof keyContract;

/** Escape reaches the open layers anyway; a `Modal` that listened too would close the next one with the same key. */
export const modalBack = {} satisfies typeof modalContract;
