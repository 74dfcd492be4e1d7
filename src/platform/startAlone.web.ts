import type { startAlone as contract } from './startAlone';

// Only one tab of a browser runs the app: the one that was opened or continued last. Tabs share their storage, and the
// cloud takes them for one device, so each would overwrite what was learned in the other.

/** Shows a message with a button to try again; defined in `public/index.html`. */
declare const offerRetry: (reason: string) => void;

const LOCK = 'lexivo';
/** Set in `sessionStorage` if another tab takes over the app: this tab then reloads, and must not take the app back. */
const MOVED = 'lexivo-moved';

const FIELDS = 'input:not([role=searchbox]), textarea';
const typedInto = new WeakSet<EventTarget>();

/** Whether the text field is in a dialog that is fading out, whose text has already been sent. */
const isClosing = (field: Element): boolean => field.closest('[aria-modal=false]') !== null;

const isHalfWritten = (): boolean =>
  [...document.querySelectorAll<HTMLInputElement | HTMLTextAreaElement>(FIELDS)].some(
    (field) => typedInto.has(field) && field.value.trim() && field.getClientRects().length && !isClosing(field),
  );

/** Runs in the tab that has the app: when a new tab asks, it answers whether half-written text would be lost. */
function answerNextWindow(): void {
  document.addEventListener('input', ({ target }) => void typedInto.add(target!));
  const windows = new BroadcastChannel(LOCK);
  windows.addEventListener('message', ({ data }) => data === 'asking' && windows.postMessage(isHalfWritten()));
}

const ANSWER_TIMEOUT_MS = 300;

/** Asks the tab that runs the app whether it has half-written text. */
async function wouldLoseText(): Promise<boolean> {
  const windows = new BroadcastChannel(LOCK);
  const answer = await new Promise<boolean>((resolve) => {
    windows.addEventListener('message', ({ data }) => resolve(data === true));
    windows.postMessage('asking');
    setTimeout(resolve, ANSWER_TIMEOUT_MS, false);
  });
  windows.close();
  return answer;
}

/**
 * Shows a button to continue in this tab, which closes the app in the tab that runs it. If half-written text would be
 * lost there, learners are warned first.
 */
function offerToContinue(isHalfWritten: boolean, onContinue: () => void): void {
  const offer = document.querySelector<HTMLTemplateElement>('#elsewhere')?.content.cloneNode(true);
  if (offer) document.querySelector('#root')?.replaceChildren(offer);
  const warning = document.querySelector<HTMLElement>('#unfinished')!;
  const button = document.querySelector<HTMLButtonElement>('#root button')!;
  warning.hidden = !isHalfWritten;
  button.addEventListener('click', async () => {
    button.disabled = true;
    if (!warning.hidden || !(await wouldLoseText())) return onContinue();
    warning.hidden = false;
    button.disabled = false;
  });
}

/** Resolves when this tab has the lock that only one tab can hold, and so may run the app. */
const hasTurn = new Promise<void>((begin) => {
  const hasMoved = sessionStorage.getItem(MOVED) !== null; // fails in a browser that keeps no data of websites
  sessionStorage.removeItem(MOVED);
  const { locks } = navigator;
  if (!locks) return begin(); // plain http from another machine

  const take = (options: LockOptions, onTaken = () => {}) =>
    void locks
      .request(LOCK, options, (lock) => {
        if (!lock) return onTaken();
        begin();
        answerNextWindow();
        return new Promise<never>(() => {}); // held until this page ends, or another takes it
      })
      .catch((error: unknown) => {
        if (!(error instanceof DOMException && error.name === 'AbortError')) return begin();
        // Another tab has taken the lock, so this one reloads: its data in memory are outdated from now on.
        sessionStorage.setItem(MOVED, 'true');
        window.location.reload();
      });
  const steal = () => take({ steal: true });
  const wait = (isHalfWritten: boolean) => {
    offerToContinue(isHalfWritten, steal);
    take({}); // the other one may be closed
  };

  // A tab that was opened in the background waits, so that the app keeps running in the tab that the learner uses.
  if (hasMoved || document.visibilityState !== 'visible') return wait(false);
  take(
    { ifAvailable: true },
    () => void wouldLoseText().then((isHalfWritten) => (isHalfWritten ? wait(true) : steal())),
  );
});

export const startAlone = ((start) =>
  void hasTurn.then(
    () => {
      document.querySelector('#root')?.replaceChildren();
      start();
    },
    () => offerRetry('浏览器不允许保存学习数据。请在浏览器设置中允许 Cookie 和网站数据，再重新加载'),
  )) satisfies typeof contract;
