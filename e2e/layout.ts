/**
 * Runs in the page: what a learner can't read or can't reach. Only the topmost dialog counts where one is open.
 * Whatever stands in a list that scrolls counts as reached.
 */
export function findLayoutFaults(): string[] {
  const SLACK_PX = 2;
  const CONTROLS = 'button, input, textarea, a[href], [role=button], [role=tab], [role=radio], [role=switch], [role=checkbox]';
  type Box = { left: number; top: number; right: number; bottom: number };
  const faults = new Set<string>();
  const dialogs = [...document.querySelectorAll('[aria-modal=true]')].filter((dialog) => dialog.checkVisibility());
  const top: Element = dialogs.at(-1) ?? document.body;

  const isSeen = (element: Element) =>
    element.checkVisibility({ opacityProperty: true, visibilityProperty: true }) && !element.closest('[aria-hidden=true]');
  const nameOf = (element: Element) =>
    `${element.getAttribute('role') ?? element.localName} "${(element.getAttribute('aria-label') ?? element.textContent ?? '').trim().slice(0, 40)}"`;

  /** What holds a box without letting it be scrolled to, if anything does. */
  function cutOff(element: Element, box: Box): string | undefined {
    let { left, top: upper, right, bottom } = box;
    for (let around: Element | null = element; around && around !== document.documentElement; around = around.parentElement) {
      const style = getComputedStyle(around);
      const edge = around.getBoundingClientRect();
      if (style.overflowX === 'auto' || style.overflowX === 'scroll') [left, right] = [edge.left, edge.right];
      else if (style.overflowX !== 'visible' && (left < edge.left - SLACK_PX || right > edge.right + SLACK_PX))
        return `across by ${nameOf(around)}`;
      if (style.overflowY === 'auto' || style.overflowY === 'scroll') [upper, bottom] = [edge.top, edge.bottom];
      else if (style.overflowY !== 'visible' && (upper < edge.top - SLACK_PX || bottom > edge.bottom + SLACK_PX))
        return `down by ${nameOf(around)}`;
      if (style.position === 'fixed') break;
    }
    if (left < -SLACK_PX || right > innerWidth + SLACK_PX) return 'across by the window';
    if (upper < -SLACK_PX || bottom > innerHeight + SLACK_PX) return 'down by the window';
    return undefined;
  }

  const texts: { element: Element; box: Box }[] = [];
  const walker = document.createTreeWalker(top, NodeFilter.SHOW_TEXT);
  while (walker.nextNode()) {
    const element = walker.currentNode.parentElement!;
    if (!walker.currentNode.textContent!.trim() || !isSeen(element)) continue;
    const range = document.createRange();
    range.selectNodeContents(walker.currentNode);
    const box = range.getBoundingClientRect();
    if (!box.width) continue;
    const cut = cutOff(element, box);
    if (cut) faults.add(`text ${nameOf(element)} is cut off ${cut}`);
    else texts.push({ element, box });
  }

  const inView = ({ left, top: upper, right, bottom }: Box) =>
    left >= 0 && upper >= 0 && right <= innerWidth && bottom <= innerHeight;
  for (const [index, { element, box }] of texts.entries())
    for (const other of texts.slice(index + 1)) {
      const width = Math.min(box.right, other.box.right) - Math.max(box.left, other.box.left);
      const height = Math.min(box.bottom, other.box.bottom) - Math.max(box.top, other.box.top);
      if (width <= 3 || height <= 5 || !inView(box) || !inView(other.box)) continue;
      if (element.contains(other.element) || other.element.contains(element)) continue;
      const at = document.elementsFromPoint(
        Math.max(box.left, other.box.left) + width / 2,
        Math.max(box.top, other.box.top) + height / 2,
      );
      if (at.includes(element) && at.includes(other.element))
        faults.add(`text ${nameOf(element)} overlaps ${nameOf(other.element)}`);
    }

  for (const control of top.querySelectorAll(CONTROLS)) {
    const box = control.getBoundingClientRect();
    if (!isSeen(control) || !box.width || !box.height) continue;
    const cut = cutOff(control, box);
    if (cut) faults.add(`${nameOf(control)} is cut off ${cut}`);
    const at = document.elementFromPoint((box.left + box.right) / 2, (box.top + box.bottom) / 2);
    if (cut || !at || !inView(box)) continue;
    if (!control.contains(at) && !at.contains(control)) faults.add(`${nameOf(control)} is covered by ${nameOf(at)}`);
  }
  return [...faults];
}
