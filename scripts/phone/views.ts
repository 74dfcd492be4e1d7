// Simulates Android's views, without a layout: a view has the size in its props, or that of the window.

import { PHONE } from '../../e2e/phoneSize.ts';

/** React sends a view's events to this object. */
type Handle = object;
type Props = Record<string, unknown>;

/**
 * React clones a view for each change, and the clone keeps its `tag`. Views must therefore be
 * compared by tag, never as objects.
 */
export type View = { tag: number; kind: string; props: Props; children: View[]; handle: Handle };

export type Name = string | RegExp;

type Send = (target: Handle | null, event: string, details: object) => void;

/**
 * The list of children is copied, too, so that appending to the clone doesn't change the tree that
 * is on the screen.
 */
const copy = (view: View, changes: Partial<View>): View => ({ ...view, children: [...view.children], ...changes });

/** On Android, an open `Modal` is a separate window. */
export const isWindow = ({ kind }: View): boolean => kind === 'ModalHostView';
/** Android needs some time to move the focus to another window. */
const WINDOW_FOCUS_MS = 30;

type Reports = { onKeyboard(isOpen: boolean): void; onPageFocus(hasFocus: boolean): void };

export function createViews({ onKeyboard, onPageFocus }: Reports) {
  // Events go nowhere until React registers its handler.
  let send: Send = () => {};
  const screens = new Map<number, View[]>();
  // Made anew with each commit, from all screens. It leads from a tag to the newest clone and its
  // parent, which a view held from earlier may no longer have.
  let shownByTag = new Map<number, { view: View; parent?: View }>();
  let focused: View | undefined;

  // Only numbers count: a width such as `'50%'` gives the full width of the window.
  function sizeOf({ props }: View): { x: number; y: number; width: number; height: number } {
    const { width, height } = props;
    return {
      x: 0,
      y: 0,
      width: typeof width === 'number' ? width : PHONE.width,
      height: typeof height === 'number' ? height : PHONE.height,
    };
  }

  const emit = (view: View, event: string, details: object = {}) =>
    send(view.handle, event, { target: view.tag, ...details });

  // True only while React handles a touch, because that is when it asks for the current event's
  // priority.
  let isTouched = false;
  function emitTouch(view: View, event: string, details?: object): void {
    isTouched = true;
    emit(view, event, details);
    isTouched = false;
  }

  // Takes over a finished tree from React. The map must be complete before the focus and the
  // windows are checked, since both look up parents and newest props in it.
  function show(root: number, views: View[]): void {
    screens.set(root, views);
    const before = shownByTag;
    shownByTag = new Map();
    const visit = (view: View, parent?: View): void => {
      shownByTag.set(view.tag, { view, parent });
      for (const child of view.children) visit(child, view);
    };
    for (const each of screens.values()) for (const view of each) visit(view);
    // The view is gone, so `focus` sends it no `topBlur`, but closes the keyboard.
    if (focused && !shownByTag.has(focused.tag)) focus(undefined);
    // A disabled field keeps the focus, but the keyboard closes.
    if (isDisabledField(focused)) setImmediate(() => isDisabledField(focused) && setKeyboard(false));
    followWindows();
    for (const [tag, { view }] of shownByTag) {
      // Only views new to the screen report a layout or take the focus; a later change of size
      // isn't reported.
      if (before.has(tag)) continue;
      // Waits for the next turn, since React is still in its commit here. A view removed by then
      // stays silent.
      if (view.props.onLayout)
        setImmediate(() => shownByTag.has(tag) && emit(view, 'topLayout', { layout: sizeOf(view) }));
      if (view.props.autoFocus) setImmediate(() => focus(view));
    }
  }

  let hasModal = false;
  // Follows `hasModal` with a delay, so for a while after a change the two may not fit together.
  let isPageFocused = true;
  function followWindows(): void {
    const hadModal = hasModal;
    hasModal = findTopmost(isWindow) !== undefined;
    if (hadModal === hasModal) return;
    const report = () => {
      // The two are opposites once the focus has moved. If a modal opens and closes within 30 ms,
      // both timers find `true` and `false` here and report nothing.
      if (isPageFocused !== hasModal) return;
      isPageFocused = !hasModal;
      // The page's field loses its keyboard to the new window, but stays `focused`.
      if (hasModal && focused && !isInWindow(focused)) setKeyboard(false);
      onPageFocus(isPageFocused);
    };
    setTimeout(report, WINDOW_FOCUS_MS);
  }
  const isInWindow = (view: View): boolean => {
    const parent = shownByTag.get(view.tag)?.parent;
    return isWindow(view) || (parent !== undefined && isInWindow(parent));
  };

  // Looks up the newest clone, since `focused` may hold the props of an earlier commit.
  const isDisabledField = (view: View | undefined) => view && shownByTag.get(view.tag)?.view.props.editable === false;

  let isKeyboardOpen = false;
  function setKeyboard(isOpen: boolean): void {
    if (isOpen === isKeyboardOpen) return;
    isKeyboardOpen = isOpen;
    onKeyboard(isOpen);
  }

  // Fields are compared by tag, so focusing a newer clone of the same field does nothing. The
  // keyboard opens for a field on the page while `isPageFocused` is true, and for one in a modal
  // while it is false. In a modal that has just opened, it therefore stays closed.
  function focus(view: View | undefined): void {
    if (focused?.tag === view?.tag) return;
    const last = focused;
    // Set before the events are sent, so that their handlers already see the new focus.
    focused = view;
    if (last && shownByTag.has(last.tag)) emit(last, 'topBlur');
    if (view) emit(view, 'topFocus');
    // Like Android, opens the keyboard only if the field's window has the focus.
    setKeyboard(view !== undefined && isPageFocused !== isInWindow(view));
  }

  /** Simplified: the browser's function has more results. */
  function compareDocumentPosition(view: View, other: View): number {
    const holds = (outer: View, inner: View): boolean => {
      const parent = shownByTag.get(inner.tag)?.parent;
      return parent !== undefined && (parent.tag === outer.tag || holds(outer, parent));
    };
    // These are the bits of the DOM standard: 16 if `other` lies within `view`, 8 if it is the
    // other way round. Views that don't contain each other give 0, whatever their order.
    return holds(view, other) ? 16 : holds(other, view) ? 8 : 0;
  }

  // The functions that React's renderer calls. It creates or clones views, gathers the top ones in
  // a child set and hands that to `completeRoot`; until then nothing is on the screen.
  const manager = {
    createNode: (tag: number, kind: string, _root: number, props: Props, handle: Handle): View => ({
      tag,
      kind,
      props: { ...props },
      children: [],
      handle,
    }),
    cloneNode: (view: View) => copy(view, {}),
    cloneNodeWithNewChildren: (view: View, children: View[] = []) => copy(view, { children }),
    cloneNodeWithNewProps: (view: View, props: Props) => copy(view, { props: { ...view.props, ...props } }),
    // With one argument it is the props, and the clone has no children. With two, the children
    // come first and the props last.
    cloneNodeWithNewChildrenAndProps: (view: View, ...rest: [Props] | [View[], Props]) =>
      copy(view, { props: { ...view.props, ...rest.at(-1) }, children: rest.length > 1 ? (rest[0] as View[]) : [] }),
    createChildSet: (): View[] => [],
    appendChild: (parent: View, child: View) => void parent.children.push(child),
    appendChildToSet: (set: View[], child: View) => void set.push(child),
    completeRoot: show,
    registerEventHandler: (handler: Send) => void (send = handler),
    measure(view: View, answer: (...numbers: number[]) => void) {
      const { x, y, width, height } = sizeOf(view);
      // Answers in a later turn, and each view is said to lie at 0, 0.
      setImmediate(() => answer(x, y, width, height, x, y));
    },
    measureInWindow(view: View, answer: (...numbers: number[]) => void) {
      const { x, y, width, height } = sizeOf(view);
      setImmediate(() => answer(x, y, width, height));
    },
    measureLayout(view: View, _ancestor: View, _fail: () => void, answer: (...numbers: number[]) => void) {
      const { x, y, width, height } = sizeOf(view);
      setImmediate(() => answer(x, y, width, height));
    },
    getBoundingClientRect(view: View) {
      const { x, y, width, height } = sizeOf(view);
      return [x, y, width, height];
    },
    dispatchCommand(view: View, command: string) {
      if (command === 'focus') focus(view);
      // A late `blur` from a field that has already lost the focus must not take it from the next
      // one.
      if (command === 'blur' && focused?.tag === view.tag) focus(undefined);
    },
    findShadowNodeByTag_DEPRECATED: (tag: number) => shownByTag.get(tag)?.view ?? null,
    compareDocumentPosition,
    configureNextLayoutAnimation() {},
    sendAccessibilityEvent() {},
    setNativeProps() {},
    setIsJSResponder() {},
    unstable_DefaultEventPriority: 0,
    unstable_DiscreteEventPriority: 1,
    unstable_ContinuousEventPriority: 2,
    unstable_IdleEventPriority: 3,
    // Touches have the priority `Discrete` (1), so that React renders first what they change.
    unstable_getCurrentEventPriority: () => (isTouched ? 1 : 0),
  };

  const isShown = (view: View): boolean => shownByTag.has(view.tag);

  const { getBoundingClientRect, measure, measureInWindow, measureLayout, setNativeProps } = manager;
  const domModule = {
    compareDocumentPosition,
    getBoundingClientRect,
    measure,
    measureInWindow,
    measureLayout,
    setNativeProps,
    linkRootNode: (root: number, handle: Handle) => ({ tag: root, kind: 'Root', props: {}, children: [], handle }),
    isConnected: isShown,
    getParentNode: (view: View) => shownByTag.get(view.tag)?.parent?.handle ?? null,
    getChildNodes: (view: View) => (shownByTag.get(view.tag)?.view.children ?? []).map(({ handle }) => handle),
  };

  /** Gives the topmost view last, and leaves out pages that are prepared in the background. */
  function* visible(views = [...screens.values()].flat()): Generator<View> {
    for (const view of views) {
      // Skips the view with all that is in it, so `findNamed` can't find a button of a hidden
      // page.
      if (view.props.display === 'none' || view.props.activityState === 0) continue;
      yield view;
      yield* visible(view.children);
    }
  }

  // One disabled ancestor is enough to turn a view off.
  const isOn = ({ tag, props }: View): boolean => {
    const { disabled } = (props.accessibilityState ?? {}) as { disabled?: boolean };
    const parent = shownByTag.get(tag)?.parent;
    return !disabled && (!parent || isOn(parent));
  };

  const findTopmost = (isWanted: (view: View) => boolean): View | undefined => [...visible()].filter(isWanted).at(-1);

  return {
    manager,
    domModule,
    visible,
    findTopmost,
    findNamed: (name: Name) =>
      findTopmost((view) => (typeof name === 'string' ? nameOf(view) === name : name.test(nameOf(view) ?? ''))),
    isOn,
    isShown,
    texts: () => [...visible()].map(nameOf).filter(Boolean),
    headings: () => [...visible()].filter(({ props }) => props.role === 'heading').map(nameOf),
    focused: () => focused && shownByTag.get(focused.tag)?.view,
    isKeyboardOpen: () => isKeyboardOpen,
    /** Without a distance, the touch is a tap. */
    touch(view: View, distance: readonly [right: number, down: number] = [0, 0]): void {
      const report = (event: string, share: number, isDown = true) => {
        // Each event lies at a share of the way from 1, 1. With a distance of 100 to the right,
        // `pageX` is 1 at the start, then 31, 61 and 101, and 101 again at the end.
        const [pageX, pageY] = distance.map((whole) => 1 + whole * share);
        const touch = {
          target: view.tag,
          identifier: 0,
          pageX,
          pageY,
          locationX: 1,
          locationY: 1,
          timestamp: Date.now(),
        };
        // `touches` lists the fingers still on the screen, so it is empty at the end of the touch.
        emitTouch(view, event, { ...touch, touches: isDown ? [touch] : [], changedTouches: [touch] });
      };
      report('topTouchStart', 0);
      if (distance.some(Boolean)) for (const share of [0.3, 0.6, 1]) report('topTouchMove', share);
      report('topTouchEnd', 1, false);
    },
    emit: emitTouch,
  };
}

/**
 * A view with its own `text` gives just that; otherwise the texts of its children are joined
 * without spaces.
 */
const textOf = (view: View): string => String(view.props.text ?? view.children.map(textOf).join(''));

/** The name for screen readers. */
function nameOf(view: View): string | undefined {
  // A label goes before a placeholder, and both before the text. A view without any of them that
  // isn't an `RCTText` has no name, even if there is text within it.
  const label = view.props.accessibilityLabel ?? view.props.placeholder;
  if (label) return String(label);
  return view.kind === 'RCTText' ? textOf(view) : undefined;
}
