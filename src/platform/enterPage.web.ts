import { announce } from './announce';
import type { enterPage as contract } from './enterPage';

const LOOK_INTERVAL_MS = 100;
/** A page that isn't there by then has shown why, and told it. */
const PAGE_TIMEOUT_MS = 5000;
/** How long to look for the control that was pressed last: it comes with the page's data, after the heading. */
const RETURN_TIMEOUT_MS = 1000;

const PAGE = '[role=main]';

/** Weak: a page that was left for good would stay in memory with its control. */
type Pressed = { control: WeakRef<HTMLElement>; label: string | null };

/** What was pressed last, by the address of its page. */
const left = new Map<string, Pressed>();
let entered: string | null = null;
let timer: ReturnType<typeof setInterval>;

const isSeen = (element: Element): boolean =>
  element.getClientRects().length > 0 && !element.closest('[aria-hidden=true]');

// In the capture phase, since the press may lead away from the page. Keys click too.
document.addEventListener(
  'click',
  ({ target }) => {
    const control = target instanceof Element && target.closest<HTMLElement>('button, a, [tabindex="0"]');
    if (control && control.closest(PAGE) && entered !== null)
      left.set(entered, { control: new WeakRef(control), label: control.getAttribute('aria-label') });
  },
  { capture: true },
);

/** The same control, also on a page that was made anew, and where "开始学习：在机场" is "继续学习：在机场" by now. */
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
  const isFirst = entered === null; // readers begin there by themselves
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
    // The page has the focus: by one of the steps below, or since a field of its own took it.
    if (page?.contains(focused)) {
      clearInterval(timer);
      if (!focused?.textContent?.includes(title)) announce(title);
    } else if (waited > PAGE_TIMEOUT_MS) clearInterval(timer);
    // The dialog that led here keeps the focus until it has faded out.
    else if (page && !focused?.closest('[aria-modal]')) {
      const isControlDue = pressed && waited < RETURN_TIMEOUT_MS;
      const goal = (pressed && findAgain(pressed, page)) ?? (isControlDue ? undefined : findHeading(page));
      goal?.focus({ preventScroll: true });
    }
  }, LOOK_INTERVAL_MS);
}) satisfies typeof contract;
