import { create } from 'zustand';

// Dialogs that any screen can open over the main pages.

export type OverlayName = 'Settings' | 'Contact' | 'Feedback' | 'AddBook';

/** The names of the open dialogs, the topmost last. */
export const useOverlays = create<{ open: readonly OverlayName[] }>()(() => ({ open: [] }));

export const closeOverlay = (name: OverlayName): void =>
  useOverlays.setState(({ open }) => ({ open: open.filter((other) => other !== name) }));

export const openOverlay = (name: OverlayName): void =>
  useOverlays.setState(({ open }) => ({ open: [...open.filter((other) => other !== name), name] }));
