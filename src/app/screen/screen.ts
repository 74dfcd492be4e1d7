import { Dimensions } from 'react-native';
import { clamp } from '@/app/values/values';

/**
 * Widths up to the first are a phone's, from the second on a desktop's, between them a tablet's. Whatever else changes with
 * the width has a limit of its own beside it, named for what it has room for.
 */
export const MOBILE_MAX_WIDTH = 767;
const DESKTOP_MIN_WIDTH = 1024;

/** A wider window has empty sides around its page. */
export const PAGE_MAX_CONTENT_WIDTH = 1400;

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
export const isDesktopWidth = (width: number): boolean => Math.round(width) >= DESKTOP_MIN_WIDTH;

/** Of the sidebar in a window; a phone has none. */
export const sidebarWidthIn = (width: number): number =>
  isMobileWidth(width) ? 0 : clamp(width * 0.22, 200, SIDEBAR_WIDTH);

/** For the pictured keyboard below a lesson's card. */
export const hasRoomForKeyboard = ({ width, height }: WindowSize): boolean => width >= 760 && height >= 860;

const atStart = roundWindow(Dimensions.get('window'));

export const isDesktop = isDesktopWidth(atStart.width);

/** Calls the listener at every change of the window's size until the subscription is removed. */
export const onScreenChange = (listener: (window: WindowSize) => void) =>
  Dimensions.addEventListener('change', ({ window }: { window: WindowSize }) => listener(roundWindow(window)));
