import { SIDEBAR_WIDTH } from '@/app/screen/screen';
import { useFreeHeight } from '@/app/screen/useWindow';

/** What stands beside the conversation, by the width of the window. */
export type WidthClass = 'wide' | 'medium' | 'narrow' | 'compact';

export const hasHistoryColumn = (width: number): boolean => width >= 1280;
export const hasCoachColumn = (width: number): boolean => width >= 1024;

/** Below it a phone on its side, one with its keyboard open, or a page twice its size has no room for a header. */
const LEAST_HEIGHT_WITH_HEADER = 480;
export const useIsLowWindow = (): boolean => useFreeHeight() < LEAST_HEIGHT_WITH_HEADER;

export const widthClass = (width: number): WidthClass =>
  hasHistoryColumn(width) ? 'wide' : hasCoachColumn(width) ? 'medium' : width >= 760 ? 'narrow' : 'compact';

const COLUMN_WIDTH = 340;

/** Of the conversation before it has been measured: what is drawn first should be what stays. */
export const expectedWidth = (width: number): number =>
  width -
  (widthClass(width) === 'compact' ? 0 : SIDEBAR_WIDTH) -
  COLUMN_WIDTH * (Number(hasHistoryColumn(width)) + Number(hasCoachColumn(width)));
