import { SIDEBAR_WIDTH } from '@/app/screen/screen';
import { useFreeHeight } from '@/app/screen/useWindow';

/** Window widths, by the side panels that fit beside the conversation. */
export type WidthClass = 'wide' | 'medium' | 'narrow' | 'compact';

export const hasHistoryColumn = (width: number): boolean => width >= 1280;
export const hasCoachColumn = (width: number): boolean => width >= 1024;

/** A window less tall than this (px), such as on a phone held sideways, has no room for the header. */
const LEAST_HEIGHT_WITH_HEADER = 480;
export const useIsLowWindow = (): boolean => useFreeHeight() < LEAST_HEIGHT_WITH_HEADER;

/** In a chat less tall than this (px), such as on a small phone, the header would hide the suggested answers. */
const LEAST_TALK_HEIGHT_WITH_HEADER = 721;
export const useIsLowTalk = (): boolean => useFreeHeight() < LEAST_TALK_HEIGHT_WITH_HEADER;

export const widthClass = (width: number): WidthClass =>
  hasHistoryColumn(width) ? 'wide' : hasCoachColumn(width) ? 'medium' : width >= 760 ? 'narrow' : 'compact';

const COLUMN_WIDTH = 340;

/** The conversation's estimated width, for the first render. */
export const expectedWidth = (width: number): number =>
  width -
  (widthClass(width) === 'compact' ? 0 : SIDEBAR_WIDTH) -
  COLUMN_WIDTH * (Number(hasHistoryColumn(width)) + Number(hasCoachColumn(width)));
