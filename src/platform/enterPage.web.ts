import { announce } from './announce';
import type { enterPage as contract } from './enterPage';

const LOOK_INTERVAL_MS = 100;
/** How long to look for the new page's heading, which gets the focus. */
const PAGE_TIMEOUT_MS = 5000;
/** How long to look for the control that was pressed last. It appears later than the heading, with the page's data. */
const RETURN_TIMEOUT_MS = 1000;

const PAGE = '[role=main]';

/** A `WeakRef`, so that a closed page can be removed from memory. */
type Pressed = { control: WeakRef<HTMLElement>; label: string | null };

/** The control pressed last on each page, by the page's address. */
const left = new Map<string, Pressed>();
let entered: string | null = null;
let timer: ReturnType<typeof setInterval>;

const isSeen = (element: Element): boolean =>
  element.getClientRects().length > 0 && !element.closest('[aria-hidden=true]');

// Listen in the capture phase, before the clicked button reacts: the button may open another page.
document.addEventListener(
  'click',
  ({ target }) => {
    const control = target instanceof Element && target.closest<HTMLElement>('button, a, [tabindex="0"]');
    if (control && control.closest(PAGE) && entered !== null)
      left.set(entered, { control: new WeakRef(control), label: control.getAttribute('aria-label') });
  },
  { capture: true },
);

/**
 * Finds the control again, also when the page was rendered anew and its label has changed from "开始学习：在机场" to
 * "继续学习：在机场".
 */
function findAgain({ control, label }: Pressed, page: Element): HTMLElement | undefined {
  const subject = label?.replace(/^.+?(?=：)/, '');
  const alike = subject ? page.querySelectorAll<HTMLElement>(`[aria-label$=${JSON.stringify(subject)}]`) : [];
  return [control.deref(), ...alike].find((one) => one && page.contains(one) && isSeen(one));
}

function findHeading(page: Element): HTMLElement | undefined {
  const heading = [...page.querySelectorAll<HTMLElement>('h1, h2, [role=heading]')].find(isSeen);
  if (!heading) return undefined;
  heading.tabIndex = -1;
  heading.style.outline = 'none'; // it can't be operated
  return heading;
}

export const enterPage = ((address, title, { isBegunAnew }) => {
  if (entered === address) return;
  const isFirst = entered === null; // screen readers read the first page by themselves
  entered = address;
  clearInterval(timer);
  if (isFirst) return;

  const last = left.get(address);
  const pressed = isBegunAnew && !last?.control.deref()?.isConnected ? undefined : last;
  const startedAt = performance.now();
  timer = setInterval(() => {
    const waited = performance.now() - startedAt;
    const page = [...document.querySelectorAll(PAGE)].findLast(isSeen);
    const focused = document.activeElement;
    // The new page has the focus: a text field took it, or an earlier run of this timer moved it there.
    if (page?.contains(focused)) {
      clearInterval(timer);
      if (!focused?.textContent?.includes(title)) announce(title);
    } else if (waited > PAGE_TIMEOUT_MS) clearInterval(timer);
    // A closing dialog keeps the focus until it has faded out: wait for that.
    else if (page && !focused?.closest('[aria-modal]')) {
      const isControlDue = pressed && waited < RETURN_TIMEOUT_MS;
      const goal = (pressed && findAgain(pressed, page)) ?? (isControlDue ? undefined : findHeading(page));
      goal?.focus({ preventScroll: true });
    }
  }, LOOK_INTERVAL_MS);
}) satisfies typeof contract;
