import type { startAlone as contract } from './startAlone';

// Two tabs of a browser share one disk and are one device to the cloud. Each would write what it remembers over what was
// learned in the other: so only one has the app, the one that was opened or continued last.

/** Defined in `public/index.html`. */
declare const offerRetry: (reason: string) => void;

const LOCK = 'lexivo';
/** Kept for this tab's next page: another tab has taken the app over. */
const MOVED = 'lexivo-moved';

const FIELDS = 'input:not([role=searchbox]), textarea';
const typedInto = new WeakSet<EventTarget>();

/** A form that was sent fades out, and is no half-written text. In a window behind others that lasts for long. */
const isClosing = (field: Element): boolean => field.closest('[aria-modal=false]') !== null;

const isHalfWritten = (): boolean =>
  [...document.querySelectorAll<HTMLInputElement | HTMLTextAreaElement>(FIELDS)].some(
    (field) => typedInto.has(field) && field.value.trim() && field.getClientRects().length && !isClosing(field),
  );

/** This window has the app, and tells the next one whether something would be lost. */
function answerNextWindow(): void {
  document.addEventListener('input', ({ target }) => void typedInto.add(target!));
  const windows = new BroadcastChannel(LOCK);
  windows.addEventListener('message', ({ data }) => data === 'asking' && windows.postMessage(isHalfWritten()));
}

const ANSWER_TIMEOUT_MS = 300;

/** Whether something is half written in the window that has the app. */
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

/** Nobody takes the app over without having read that the other window would lose a text. */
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

/** Asked for as soon as this file is read: the browser answers while the rest of the script is. */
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
        // Whatever this page remembers is out of date from here on.
        sessionStorage.setItem(MOVED, 'true');
        window.location.reload();
      });
  const steal = () => take({ steal: true });
  const wait = (isHalfWritten: boolean) => {
    offerToContinue(isHalfWritten, steal);
    take({}); // the other one may be closed
  };

  // A tab that was opened in the background takes nothing from the one in use.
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
