import { create } from 'zustand';
import type { Notice } from '@/study/markMastered';

// What is open over a lesson, and what the learner is told for a moment. One lesson is seen at a time.

export type LessonPanel =
  'options' | 'exit' | 'restart' | 'contents' | 'practiceModes' | 'learningMode' | 'settings' | 'report' | 'favorite';

type LessonPanels = {
  open: LessonPanel | null;
  notice: (Notice & { number: number }) | null;
  /** Nothing but the question is shown. */
  isFocusMode: boolean;
  showsSideAnswer: boolean;
  /** For the pictured keyboard. */
  lastKey: string;
};

const CLOSED: LessonPanels = {
  open: null,
  notice: null,
  isFocusMode: false,
  showsSideAnswer: false,
  lastKey: '',
};

export const useLessonPanels = create<LessonPanels>()(() => CLOSED);

const { setState } = useLessonPanels;

export const openPanel = (open: LessonPanel): void => setState({ open });
export const closePanel = (): void => setState({ open: null });

export const toggleFocusMode = (): void => setState(({ isFocusMode }) => ({ isFocusMode: !isFocusMode }));

export const toggleSideAnswer = (): void => setState(({ showsSideAnswer }) => ({ showsSideAnswer: !showsSideAnswer }));
export const hideSideAnswer = (): void => setState({ showsSideAnswer: false });

let notices = 0;

export function showNotice(notice: Notice): void {
  notices += 1;
  setState({ notice: { ...notice, number: notices } });
}

export const dismissNotice = (): void => setState({ notice: null });

/** Another lesson, or the page has lost the focus. */
export const closeAllPanels = (): void => setState({ ...CLOSED, notice: useLessonPanels.getState().notice });
