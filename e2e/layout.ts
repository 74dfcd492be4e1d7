/** Runs in the page. Finds texts and controls that are cut off, covered or too small. */
export function findLayoutFaults(): string[] {
  // Tolerance for edges: with a container ending at 100, a box ending at 102 passes and one ending
  // at 103 counts as cut off.
  const SLACK_PX = 2;
  /** Two lines of text and a control. */
  const MIN_LIST_HEIGHT_PX = 90;
  const MIN_CONTROL_SIZE_PX = 24;
  /** An iPhone zooms in on fields with a smaller font. */
  const MIN_FIELD_FONT_SIZE_PX = 16;
  const CONTROLS =
    'button, input, textarea, a[href], [role=button], [role=tab], [role=radio], [role=switch], [role=checkbox]';
  type Box = { left: number; top: number; right: number; bottom: number };
  // A set, so that several text nodes with the same fault under the same name give one message.
  const faults = new Set<string>();
  // With several modal dialogs open, the last visible one in the document is taken. Texts,
  // controls and lists are then checked only inside it, because what lies behind is meant to be
  // covered.
  const dialog = [...document.querySelectorAll('[aria-modal=true]')].findLast((one) => one.checkVisibility());

  const isSeen = (element: Element) =>
    element.checkVisibility({ opacityProperty: true, visibilityProperty: true }) &&
    !element.closest('[aria-hidden=true]');
  const nameOf = (element: Element) => {
    const text = element.getAttribute('aria-label') ?? element.textContent ?? '';
    return `${element.getAttribute('role') ?? element.localName} "${text.trim().slice(0, 40)}"`;
  };

  /** `cutBy` names the element that hides a part of the box, if scrolling can't reveal that part. */
  function findVisiblePart(element: Element, box: Box): { seen: Box; cutBy?: string } {
    // Copied field by field: the coordinates of a `DOMRect` are getters on its prototype, which
    // the object spread further down would not carry over.
    let seen: Box = { left: box.left, top: box.top, right: box.right, bottom: box.bottom };
    // Set once a scrolling ancestor has been passed. From then on, edges farther out no longer
    // count in that direction, since scrolling can bring the rest into view.
    let [isAcross, isDown] = [false, false];
    const reaches = (edge: Box) =>
      (!isAcross && (box.left < edge.left - SLACK_PX || box.right > edge.right + SLACK_PX)) ||
      (!isDown && (box.top < edge.top - SLACK_PX || box.bottom > edge.bottom + SLACK_PX));
    const through = (edge: Box) => ({
      left: Math.max(seen.left, edge.left),
      top: Math.max(seen.top, edge.top),
      right: Math.min(seen.right, edge.right),
      bottom: Math.min(seen.bottom, edge.bottom),
    });
    for (let around: Element | null = element; around; around = around.parentElement) {
      const { overflowX, overflowY, position, textOverflow, webkitLineClamp } = getComputedStyle(around);
      if (overflowX !== 'visible' || overflowY !== 'visible') {
        const edge = around.getBoundingClientRect();
        // Has to come before `reaches`, so that a scrolling container isn't itself reported for
        // content that it can scroll to.
        if (/auto|scroll/.test(overflowX)) isAcross = true;
        if (/auto|scroll/.test(overflowY)) isDown = true;
        const isShortened = textOverflow === 'ellipsis' || webkitLineClamp !== 'none';
        // Returns an empty area without `cutBy`, which callers neither report nor test further. It
        // must precede the next check, which would call such text cut off.
        if (edge.width <= 1) return { seen: { ...seen, right: seen.left } }; // only for screen readers
        if (reaches(edge) && !isShortened) return { seen, cutBy: nameOf(around) };
        // An ellipsis shortens text on purpose, so the ancestors are compared with the shortened
        // box; the full one would be reported by the next container out.
        if (isShortened) box = edge;
        seen = through(edge);
      }
      // A fixed element is normally placed against the window, so the containers around it don't
      // clip it.
      if (position === 'fixed') break;
    }
    const page = { left: 0, top: 0, right: innerWidth, bottom: innerHeight };
    return reaches(page) ? { seen, cutBy: 'the window' } : { seen: through(page) };
  }

  const texts: { element: Element; seen: Box }[] = [];
  const walker = document.createTreeWalker(dialog ?? document.body, NodeFilter.SHOW_TEXT);
  while (walker.nextNode()) {
    const element = walker.currentNode.parentElement!;
    if (!walker.currentNode.textContent!.trim() || !isSeen(element)) continue;
    // Measures the letters themselves; the parent's box can be wider than its text or hold other
    // nodes.
    const range = document.createRange();
    range.selectNodeContents(walker.currentNode);
    const box = range.getBoundingClientRect();
    if (!box.width) continue;
    const { seen, cutBy } = findVisiblePart(element, box);
    if (cutBy) faults.add(`${nameOf(element)} is cut off by ${cutBy}`);
    else if (seen.right > seen.left && seen.bottom > seen.top) texts.push({ element, seen });
  }

  for (const [index, { element, seen }] of texts.entries())
    for (const other of texts.slice(index + 1)) {
      const [left, top] = [Math.max(seen.left, other.seen.left), Math.max(seen.top, other.seen.top)];
      const width = Math.min(seen.right, other.seen.right) - left;
      const height = Math.min(seen.bottom, other.seen.bottom) - top;
      // Lets fonts and line boxes touch slightly: a shared area of 3 × 20 px is ignored, one of 4
      // × 6 px is looked into. Nested elements share their area by nature.
      if (width <= 3 || height <= 5 || element.contains(other.element) || other.element.contains(element)) continue;
      // Tests the middle of the shared area: from 10 to 30 across and 40 to 50 down, that is (20,
      // 45). Only if both elements are hit there is the pair reported.
      const there = document.elementsFromPoint(left + width / 2, top + height / 2);
      const isBehind = !there.includes(element) || !there.includes(other.element);
      if (!isBehind) faults.add(`${nameOf(element)} overlaps ${nameOf(other.element)}`);
    }

  for (const control of (dialog ?? document.body).querySelectorAll(CONTROLS)) {
    const box = control.getBoundingClientRect();
    if (!isSeen(control) || !box.width || !box.height) continue;
    const { seen, cutBy } = findVisiblePart(control, box);
    const [x, y] = [(box.left + box.right) / 2, (box.top + box.bottom) / 2];
    if (Math.min(box.width, box.height) < MIN_CONTROL_SIZE_PX)
      faults.add(`${nameOf(control)} is only ${Math.round(box.width)} × ${Math.round(box.height)} px`);
    // The middle is tested only while it lies in the visible part. For a control scrolled out of
    // its list, the point would hit something unrelated.
    if (cutBy) faults.add(`${nameOf(control)} is cut off by ${cutBy}`);
    else if (x > seen.left && x < seen.right && y > seen.top && y < seen.bottom) {
      const there = document.elementFromPoint(x, y);
      // A hit on an icon inside the control, or on an element wrapped around it, doesn't count as
      // covering.
      if (there && !control.contains(there) && !there.contains(control))
        faults.add(`${nameOf(control)} is covered by ${nameOf(there)}`);
    }
  }

  // Unlike the other checks, this one goes through the whole document, also behind an open dialog.
  for (const field of document.querySelectorAll('textarea, input:not([type=checkbox], [type=range], [type=file])')) {
    const { fontSize } = getComputedStyle(field);
    if (parseFloat(fontSize) < MIN_FIELD_FONT_SIZE_PX) faults.add(`${nameOf(field)} has letters of ${fontSize}`);
  }

  for (const list of (dialog ?? document.body).querySelectorAll('*')) {
    if (list.scrollHeight <= list.clientHeight + SLACK_PX || list.clientHeight >= MIN_LIST_HEIGHT_PX) continue;
    // A list showing 60 of 300 px is reported; one showing 60 of 80 px is not, as its whole
    // content is shorter than the minimum.
    if (/auto|scroll/.test(getComputedStyle(list).overflowY) && list.scrollHeight > MIN_LIST_HEIGHT_PX && isSeen(list))
      faults.add(`only ${list.clientHeight} px are seen of ${nameOf(list)}`);
  }
  return [...faults];
}
