import type { startAlone as contract } from './startAlone';

// Only one tab runs the app: several would overwrite each other's data.

/** Defined in `public/index.html`: shows a message with a button to try again. */
declare const offerRetry: (reason: string) => void;

const LOCK = 'lexivo';
/** Tells this tab after a reload that another tab has taken over the app. */
const TAKEN_OVER = 'lexivo-moved';

const FIELDS = 'input:not([role=searchbox]), textarea';
const typedInto = new WeakSet<EventTarget>();

const isInClosingDialog = (field: Element): boolean => field.closest('[aria-modal=false]') !== null;

/** Whether `page.askBeforeLeaving` is on, since a lesson could be saved nowhere. */
const isUnsaved = (): boolean => !window.dispatchEvent(new Event('beforeunload', { cancelable: true }));

/** Whether `markUnfinished` has left a mark. */
const isMarked = (): boolean => document.querySelector('meta[name=unfinished]') !== null;

const isHalfWritten = (): boolean =>
  [...document.querySelectorAll<HTMLInputElement | HTMLTextAreaElement>(FIELDS)].some(
    (field) => typedInto.has(field) && field.value.trim() && field.getClientRects().length && !isInClosingDialog(field),
  );

/** Tells a new tab whether something unfinished in this one would be lost if the new tab took over the app. */
function answerOtherTabs(): void {
  // In the capture phase, since fields for answers stop these events.
  window.addEventListener('input', ({ target }) => void typedInto.add(target!), { capture: true });
  const tabs = new BroadcastChannel(LOCK);
  tabs.addEventListener(
    'message',
    ({ data }) => data === 'asking' && tabs.postMessage(isUnsaved() || isMarked() || isHalfWritten()),
  );
}

const ANSWER_TIMEOUT_MS = 300;

/** Asks the tab that runs the app whether it has something unfinished. */
async function wouldLoseWork(): Promise<boolean> {
  const tabs = new BroadcastChannel(LOCK);
  const answer = await new Promise<boolean>((resolve) => {
    tabs.addEventListener('message', ({ data }) => resolve(data === true));
    tabs.postMessage('asking');
    setTimeout(resolve, ANSWER_TIMEOUT_MS, false);
  });
  tabs.close();
  return answer;
}

/** Offers to continue in this tab. `losesWork`: the other tab has something unfinished. */
function offerToContinue(losesWork: boolean, onContinue: () => void): void {
  const offer = document.querySelector<HTMLTemplateElement>('#elsewhere')?.content.cloneNode(true);
  if (offer) document.querySelector('#root')?.replaceChildren(offer);
  const warning = document.querySelector<HTMLElement>('#unfinished')!;
  const button = document.querySelector<HTMLButtonElement>('#root button')!;
  warning.hidden = !losesWork;
  button.addEventListener('click', async () => {
    button.disabled = true;
    if (!warning.hidden || !(await wouldLoseWork())) return onContinue();
    warning.hidden = false;
    button.disabled = false;
  });
}

/** Resolves when this tab has the lock that only one tab can hold. */
const hasTurn = new Promise<void>((begin) => {
  const wasTakenOver = sessionStorage.getItem(TAKEN_OVER) !== null; // throws if the browser blocks all website data
  sessionStorage.removeItem(TAKEN_OVER);
  const { locks } = navigator;
  if (!locks) return begin(); // missing over plain http

  const take = (options: LockOptions, onTaken = () => {}) =>
    void locks
      .request(LOCK, options, (lock) => {
        if (!lock) return onTaken();
        begin();
        answerOtherTabs();
        return new Promise<never>(() => {}); // keeps the lock until the page closes or another tab takes it
      })
      .catch((error: unknown) => {
        if (!(error instanceof DOMException && error.name === 'AbortError')) return begin();
        // Another tab has taken the lock: this tab's data in memory are outdated from now on.
        sessionStorage.setItem(TAKEN_OVER, 'true');
        window.location.reload();
      });
  const steal = () => take({ steal: true });
  const wait = (losesWork: boolean) => {
    offerToContinue(losesWork, steal);
    take({}); // continues here as soon as the other tab is closed
  };

  // A tab opened in the background doesn't interrupt the tab that the learner uses.
  if (wasTakenOver || document.visibilityState !== 'visible') return wait(false);
  take({ ifAvailable: true }, () => void wouldLoseWork().then((losesWork) => (losesWork ? wait(true) : steal())));
});

export const startAlone = ((start) =>
  void hasTurn.then(
    () => {
      document.querySelector('#root')?.replaceChildren();
      start();
    },
    () => offerRetry('浏览器不允许保存学习数据。请在浏览器设置中允许 Cookie 和网站数据，再重新加载'),
  )) satisfies typeof contract;
