import { announce } from './announce';
import type { enterPage as contract } from './enterPage';

const LOOK_INTERVAL_MS = 100;
const HEADING_TIMEOUT_MS = 5000;
const CONTROL_TIMEOUT_MS = 1000;

const PAGE = '[role=main]';

/** A `WeakRef` lets closed pages be removed from memory. */
type Pressed = { control: WeakRef<HTMLElement>; label: string | null };

const lastPressed = new Map<string, Pressed>();
let entered: string | null = null;
let timer: ReturnType<typeof setInterval>;

const isSeen = (element: Element): boolean =>
  element.getClientRects().length > 0 && !element.closest('[aria-hidden=true]');

// Remembers the button that was pressed last, so that it gets the focus when the learner returns to the page.
document.addEventListener(
  'click',
  ({ target }) => {
    const control = target instanceof Element && target.closest<HTMLElement>('button, a, [tabindex="0"]');
    if (control && control.closest(PAGE) && entered !== null)
      lastPressed.set(entered, { control: new WeakRef(control), label: control.getAttribute('aria-label') });
  },
  { capture: true }, // before the button opens another page
);

/** Finds the control even if a new render has changed its label from 开始学习 to 继续学习. */
function findAgain({ control, label }: Pressed, page: Element): HTMLElement | undefined {
  const subject = label?.replace(/^.+?(?=：)/, '');
  const alike = subject ? page.querySelectorAll<HTMLElement>(`[aria-label$=${JSON.stringify(subject)}]`) : [];
  return [control.deref(), ...alike].find((one) => one && page.contains(one) && isSeen(one));
}

function findHeading(page: Element): HTMLElement | undefined {
  const heading = [...page.querySelectorAll<HTMLElement>('h1, h2, [role=heading]')].find(isSeen);
  if (!heading) return undefined;
  heading.tabIndex = -1;
  heading.style.outline = 'none'; // a heading isn't a control
  return heading;
}

export const enterPage = ((address, title, { isBegunAnew }) => {
  if (entered === address) return;
  const isFirst = entered === null; // screen readers announce the first page themselves
  entered = address;
  clearInterval(timer);
  if (isFirst) return;

  const last = lastPressed.get(address);
  const pressed = isBegunAnew && !last?.control.deref()?.isConnected ? undefined : last;
  const startedAt = performance.now();
  timer = setInterval(() => {
    const waited = performance.now() - startedAt;
    const page = [...document.querySelectorAll(PAGE)].findLast(isSeen);
    const focused = document.activeElement;
    // A text field or an earlier run of this timer has taken the focus.
    if (page?.contains(focused)) {
      clearInterval(timer);
      if (!focused?.textContent?.includes(title)) announce(title);
    } else if (waited > HEADING_TIMEOUT_MS) clearInterval(timer);
    // Moves the focus to the new page, but not out of a dialog that is still open or fading out.
    else if (page && !focused?.closest('[aria-modal]')) {
      const isControlDue = pressed && waited < CONTROL_TIMEOUT_MS;
      const goal = (pressed && findAgain(pressed, page)) ?? (isControlDue ? undefined : findHeading(page));
      goal?.focus({ preventScroll: true });
    }
  }, LOOK_INTERVAL_MS);
}) satisfies typeof contract;
