import { create } from 'zustand';

// What lies over the main pages, whichever of them is in front: any screen may open it, the layout draws it.

export type OverlayName = 'Settings' | 'Contact' | 'Feedback' | 'AddBook';

/** The open ones, the topmost last. */
export const useOverlays = create<{ open: readonly OverlayName[] }>()(() => ({ open: [] }));

export const closeOverlay = (name: OverlayName): void =>
  useOverlays.setState(({ open }) => ({ open: open.filter((other) => other !== name) }));

export const openOverlay = (name: OverlayName): void =>
  useOverlays.setState(({ open }) => ({ open: [...open.filter((other) => other !== name), name] }));
