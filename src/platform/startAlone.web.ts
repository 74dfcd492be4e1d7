import type { startAlone as contract } from './startAlone';

// Two tabs of a browser share one disk and are one device to the cloud. Each would write what it remembers over what was
// learned in the other: so only one has the app, the one that was opened or continued last.

const LOCK = 'lexivo';
/** Left for this tab's next page: the app has moved to another one. */
const MOVED = 'lexivo-moved';

function offerToContinue(onContinue: () => void): void {
  const offer = document.querySelector<HTMLTemplateElement>('#elsewhere')?.content.cloneNode(true);
  if (offer) document.querySelector('#root')?.replaceChildren(offer);
  document.querySelector('#root button')?.addEventListener('click', onContinue, { once: true });
}

/** Asked for as soon as this file is read: the browser answers while the rest of the script is. */
const hasTurn = new Promise<void>((begin) => {
  const { locks } = navigator;
  if (!locks) return begin(); // plain http from another machine

  const take = (options: LockOptions) =>
    void locks
      .request(LOCK, options, () => {
        begin();
        return new Promise<never>(() => {}); // held until this page ends, or another takes it
      })
      .catch((error: unknown) => {
        if (!(error instanceof DOMException && error.name === 'AbortError')) return begin();
        // Whatever this page remembers is out of date from here on.
        sessionStorage.setItem(MOVED, 'true');
        window.location.reload();
      });

  const hasMoved = sessionStorage.getItem(MOVED) !== null;
  sessionStorage.removeItem(MOVED);
  // A tab that was opened in the background takes nothing from the one in use.
  if (!hasMoved && document.visibilityState === 'visible') return take({ steal: true });
  offerToContinue(() => take({ steal: true }));
  take({}); // the other one may be closed
});

export const startAlone = ((start) =>
  void hasTurn.then(() => {
    document.querySelector('#root')?.replaceChildren();
    start();
  })) satisfies typeof contract;
