/*
 * Shows dialogs in containers of their own at the end of the body, and keeps the focus and
 * everything outside the topmost one in step. The windows share `openWindows` and `openers`: a
 * layout effect enters a window there when it becomes visible, and its cleanup takes it out, makes
 * the rest usable again and returns the focus. A closed window stays in the document until its
 * animation ends.
 */
import { type CSSProperties, useEffect, useInsertionEffect, useLayoutEffect, useRef, useState } from 'react';
import { createPortal } from 'react-dom';
import type { ModalWindow as contract, ModalWindowProps } from './modalWindow';
import { isMotionReduced } from './reduceMotion';

/**
 * Entries outlive the closing of a window, since `findOpener` may still have to go through it.
 */
const openers = new WeakMap<Element, Element | null>();
const openWindows = new Set<Element>();

const FOCUSABLE = 'input, textarea, button, a[href], [tabindex="0"]';

/**
 * The last in the document is on top. Windows that are fading out still match the selector, hence
 * the check in `openWindows`.
 */
const topWindow = (): Element | undefined =>
  [...document.querySelectorAll('[aria-modal]')].findLast((element) => openWindows.has(element));

function setInert(element: Element | null | undefined, isInert: boolean): void {
  // Sets the property, not the attribute, which the polyfill for old browsers handles only after the next `focus`.
  if (element instanceof HTMLElement) element.inert = isInert;
}

function makeOthersInert(): void {
  const top = topWindow();
  setInert(document.getElementById('root'), top !== undefined);
  // The parent is the window's container, so the focus guards beside the dialog become inert with
  // it.
  for (const element of openWindows) setInert(element.parentElement, element !== top);
}

function focus(element: Element | null | undefined): boolean {
  if (element instanceof HTMLElement) element.focus({ preventScroll: true });
  return element === document.activeElement;
}

/**
 * Stops at the first element that really takes the focus, since a disabled or hidden one refuses
 * it.
 */
const focusOneOf = (elements: Element[]): boolean => elements.some(focus);
const controlsIn = (window: Element) => [...window.querySelectorAll(FOCUSABLE)];

/** The focus returns to the button that opened a dialog or, if that's in a closed dialog, to that dialog's opener. */
function findOpener(opener: Element | null | undefined): Element | null {
  const from = opener?.closest('[aria-modal]');
  // If a button in window A opens B and A closes first, closing B leads to the button that opened
  // A.
  return from && openers.has(from) && !openWindows.has(from) ? findOpener(openers.get(from)) : (opener ?? null);
}

function openWindow(element: HTMLElement, opener: Element | null): () => void {
  openers.set(element, opener);
  openWindows.add(element);
  makeOthersInert();
  // Leaves the focus alone if `autoFocus` has already put it inside; a window without usable
  // controls takes it itself.
  const enter = (entered: Element) =>
    entered.contains(document.activeElement) || focusOneOf([...controlsIn(entered), entered]);
  if (element === topWindow()) enter(element);
  return () => {
    openWindows.delete(element);
    const { activeElement } = document;
    // Read before the window becomes inert, which would take the focus away. The body has it when
    // the focused element is gone.
    const isFocusFree = element.contains(activeElement) || activeElement === document.body;
    setInert(element.parentElement, true);
    makeOthersInert();
    // Only now can the opener take the focus, since until `makeOthersInert` it may have been
    // inert.
    if (isFocusFree) focus(findOpener(openers.get(element)));
    const top = topWindow();
    if (top) enter(top);
  };
}

const MOTIONS = {
  none: null,
  fade: [{ opacity: 0 }, { opacity: 1 }],
  slide: [{ transform: 'translateY(100%)' }, { transform: 'none' }],
};
const MOTION_MS = 250;

export const ModalWindow = (({ visible = true, title, motion = 'none', children }: ModalWindowProps) => {
  const [isShown, setIsShown] = useState(visible);
  // Set during the render, so that the dialog is in the document when the layout effect below
  // opens it.
  if (visible && !isShown) setIsShown(true);
  // Created during the render, so that a window inside this one comes later in the document.
  const [place] = useState(() => document.body.appendChild(document.createElement('div')));
  useEffect(() => () => place.remove(), [place]);

  const dialog = useRef<HTMLDivElement>(null);
  const opener = useRef<Element>(null);
  // Remembers which button opened the window, in an insertion effect: later, `autoFocus` has moved the focus.
  useInsertionEffect(() => {
    if (visible) opener.current = document.activeElement;
  }, [visible]);
  useLayoutEffect(() => (visible ? openWindow(dialog.current!, opener.current) : undefined), [visible]);
  useLayoutEffect(() => {
    const end = () => setIsShown(visible);
    const frames = isMotionReduced() ? null : MOTIONS[motion];
    if (!frames || !dialog.current) return end();
    // Closing plays the same frames backwards and holds the last one, or the window would flash up
    // again before it is removed.
    const moving = dialog.current.animate(frames, {
      duration: MOTION_MS,
      easing: 'cubic-bezier(0.215, 0.61, 0.355, 1)',
      direction: visible ? 'normal' : 'reverse',
      fill: visible ? 'none' : 'forwards',
    });
    moving.finished.then(end, () => {}); // rejects when it's cancelled
    // A window reopened while closing cancels the old animation, whose `end` would otherwise hide
    // it.
    return () => moving.cancel();
  }, [visible, motion]);

  if (!isShown) return null;
  // The two outer elements keep Tab inside: going back past the first control reaches the upper
  // one, which focuses the last control, and the lower one leads to the first.
  return createPortal(
    <>
      <div role="none" tabIndex={0} onFocus={() => focusOneOf(controlsIn(dialog.current!).toReversed())} />
      <div ref={dialog} role="dialog" aria-modal={visible} aria-label={title} tabIndex={-1} style={WINDOW}>
        {children}
      </div>
      <div role="none" tabIndex={0} onFocus={() => focusOneOf(controlsIn(dialog.current!))} />
    </>,
    place,
  );
}) satisfies typeof contract;

const WINDOW: CSSProperties = {
  position: 'fixed',
  inset: 0,
  zIndex: 9999,
  display: 'flex',
  flexDirection: 'column',
  outline: 'none',
};
