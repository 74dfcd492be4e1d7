import { announce } from './announce';
import type { enterPage as contract } from './enterPage';

const LOOK_INTERVAL_MS = 100;
/** A page that isn't there by then has told of itself why. */
const PAGE_TIMEOUT_MS = 5000;
/** What a page gives back comes with its data: the heading alone is there sooner. */
const RETURN_TIMEOUT_MS = 1000;

const PAGE = '[role=main]';

/** What was pressed last, by the address of its page. */
const left = new Map<string, HTMLElement>();
let entered: string | null = null;
let timer: ReturnType<typeof setInterval>;

const isSeen = (element: Element): boolean => element.checkVisibility() && !element.closest('[aria-hidden=true]');

// Keys click too. Before the press is heard: it may lead away.
document.addEventListener(
  'click',
  ({ target }) => {
    const control = target instanceof Element && target.closest<HTMLElement>('button, a, [tabindex="0"]');
    if (control && control.closest(PAGE) && entered !== null) left.set(entered, control);
  },
  { capture: true },
);

/** The same control, also on a page that was made anew, and where "开始学习：在机场" is "继续学习：在机场" by now. */
function findAgain(control: HTMLElement | undefined, page: Element): HTMLElement | undefined {
  if (!control) return undefined;
  const subject = control.ariaLabel?.replace(/^.+?(?=：)/, '');
  const alike = subject ? page.querySelectorAll<HTMLElement>(`[aria-label$=${JSON.stringify(subject)}]`) : [];
  return [control, ...alike].find((one) => page.contains(one) && isSeen(one));
}

/** Gives the heading the focus. It can't be operated, so nothing is drawn around it. */
function focusHeading(heading: HTMLElement, title: string): void {
  heading.tabIndex = -1;
  heading.style.outline = 'none';
  heading.focus({ preventScroll: true });
  if (!heading.textContent.includes(title)) announce(title);
}

export const enterPage = ((address, title) => {
  if (entered === address) return;
  const isFirst = entered === null; // readers begin there by themselves
  entered = address;
  clearInterval(timer);
  if (isFirst) return;

  const control = left.get(address);
  const startedAt = performance.now();
  timer = setInterval(() => {
    const waited = performance.now() - startedAt;
    const page = [...document.querySelectorAll(PAGE)].findLast(isSeen);
    const { activeElement } = document;
    const isTaken = page?.contains(activeElement); // by a field of the page itself
    if (isTaken || waited > PAGE_TIMEOUT_MS) return clearInterval(timer);
    // The dialog that led here keeps the focus until it has faded out.
    if (!page || activeElement?.closest('[aria-modal]')) return;

    const known = findAgain(control, page);
    if (known) known.focus({ preventScroll: true });
    if (known || (control && waited < RETURN_TIMEOUT_MS)) return;
    const heading = [...page.querySelectorAll<HTMLElement>('h1, h2, [role=heading]')].find(isSeen);
    if (heading) focusHeading(heading, title);
  }, LOOK_INTERVAL_MS);
}) satisfies typeof contract;
