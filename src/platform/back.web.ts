import type { whenBack as contract } from './back';

// The browser's back button leaves the current entry of its history: so each open layer stands on an entry of its own,
// with the page's address. Entries carry their number of layers; `settle` brings entries and layers together again.

const layers: (() => void)[] = [];

const entryLayers = (): number => history.state?.layers ?? 0;

function settle(): void {
  const surplus = entryLayers() - layers.length;
  if (surplus > 0) {
    isLeavingEntries = true;
    history.go(-surplus);
  }
  for (let number = entryLayers() + 1; number <= layers.length; number += 1) {
    history.pushState({ ...history.state, layers: number }, '');
  }
}

/** The page's own way back from the entries of closed layers; the navigators must not see it. */
let isLeavingEntries = false;

/** Longer than a layer takes to close; one that stays open gets its entry back. */
const CLOSING_TIME = 300;

function onPopState(event: PopStateEvent): void {
  const surplus = entryLayers() - layers.length;
  if (surplus === 0 && !isLeavingEntries) return;
  event.stopImmediatePropagation();
  // An entry between two pages whose layer closed as the second one opened: on to the page itself.
  if (surplus > 0) history.go(-surplus);
  if (surplus < 0) {
    layers.at(-1)?.();
    setTimeout(settle, CLOSING_TIME);
  }
  isLeavingEntries = false;
}

function onKeyDown(event: KeyboardEvent): void {
  // Escape also puts away the suggestions of a Chinese keyboard.
  if (event.key !== 'Escape' || event.isComposing || event.defaultPrevented) return;
  layers.at(-1)?.();
}

// Ahead of the navigators, which listen on the window too.
window.addEventListener('popstate', onPopState, { capture: true });
window.addEventListener('keydown', onKeyDown);

export const whenBack = ((onBack) => {
  const layer = () => onBack();
  layers.push(layer);
  settle();
  return () => {
    layers.splice(layers.indexOf(layer), 1);
    // A page that opens in the same moment gets its entry first.
    setTimeout(settle, 0);
  };
}) satisfies typeof contract;
