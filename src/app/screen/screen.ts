import { Dimensions } from 'react-native';

/**
 * Widths up to this are a phone's, up to the next a tablet's, above a desktop's. Whatever else changes with the width has a
 * limit of its own beside it, named for what it has room for.
 */
const MOBILE_MAX_WIDTH = 767;
export const TABLET_MAX_WIDTH = 1024;

/** In a wide window; in others it's a part of them. */
export const SIDEBAR_WIDTH = 236;

export type WindowSize = { width: number; height: number };

/**
 * Window sizes are whole points everywhere: a browser reports halves, and every "exactly 768" must mean
 * the same width.
 */
export const roundWindow = ({ width, height }: WindowSize): WindowSize => ({
  width: Math.round(width),
  height: Math.round(height),
});

export const isMobileWidth = (width: number): boolean => Math.round(width) <= MOBILE_MAX_WIDTH;

/** For the pictured keyboard below a lesson's card. */
export const hasRoomForKeyboard = ({ width, height }: WindowSize): boolean => width >= 760 && height >= 860;

const atStart = roundWindow(Dimensions.get('window'));

export const isDesktop = atStart.width > TABLET_MAX_WIDTH;

/** Calls the listener at every change of the window's size until the subscription is removed. */
export const onScreenChange = (listener: (window: WindowSize) => void) =>
  Dimensions.addEventListener('change', ({ window }: { window: WindowSize }) => listener(roundWindow(window)));
