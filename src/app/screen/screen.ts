import { Dimensions } from 'react-native';
import { clamp } from '@/app/values/values';

/** A window up to this width counts as a phone's, a wider one as a tablet's. */
export const MOBILE_MAX_WIDTH = 767;
const TABLET_MAX_WIDTH = 1024;

/** A wider window shows empty space on both sides. */
export const PAGE_MAX_CONTENT_WIDTH = 1400;

/** The sidebar's largest width. */
export const SIDEBAR_WIDTH = 236;

export type WindowSize = { width: number; height: number };

/** Browsers can report half pixels, which would fall between two width limits. */
export const roundWindow = ({ width, height }: WindowSize): WindowSize => ({
  width: Math.round(width),
  height: Math.round(height),
});

export const isMobileWidth = (width: number): boolean => Math.round(width) <= MOBILE_MAX_WIDTH;
/** Layouts already use a desktop's look at a tablet's largest width. */
export const isDesktopWidth = (width: number): boolean => Math.round(width) >= TABLET_MAX_WIDTH;

/** Phones have no sidebar. */
export const sidebarWidthIn = (width: number): number =>
  isMobileWidth(width) ? 0 : clamp(width * 0.22, 200, SIDEBAR_WIDTH);

/** Whether the picture of a keyboard fits below a lesson's card. */
export const hasRoomForKeyboard = ({ width, height }: WindowSize): boolean => width >= 760 && height >= 860;

const atStart = roundWindow(Dimensions.get('window'));

export const isDesktop = atStart.width > TABLET_MAX_WIDTH;

export const onScreenChange = (listener: (window: WindowSize) => void) =>
  Dimensions.addEventListener('change', ({ window }: { window: WindowSize }) => listener(roundWindow(window)));
