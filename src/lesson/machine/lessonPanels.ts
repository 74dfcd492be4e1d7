import { create } from 'zustand';

// What is open over a lesson. One lesson is seen at a time.

export type LessonPanel =
  'options' | 'exit' | 'restart' | 'contents' | 'practiceModes' | 'learningMode' | 'settings' | 'report' | 'favorite';

type LessonPanels = {
  open: LessonPanel | null;
  /** The question whose item the mistake book has just taken. */
  mistakenQuestion: number | null;
  /** Nothing but the question is shown. */
  isFocusMode: boolean;
  showsSideAnswer: boolean;
  /** For the pictured keyboard. */
  lastKey: string;
  /**
   * The question's texts when a Chinese keyboard kept something to itself: the note about it stays until they change.
   */
  textsInChinese: readonly string[] | null;
};

const CLOSED: LessonPanels = {
  open: null,
  mistakenQuestion: null,
  isFocusMode: false,
  showsSideAnswer: false,
  lastKey: '',
  textsInChinese: null,
};

export const useLessonPanels = create<LessonPanels>()(() => CLOSED);

const { setState } = useLessonPanels;

export const openPanel = (open: LessonPanel): void => setState({ open });
export const closePanel = (): void => setState({ open: null });

export const toggleFocusMode = (): void => setState(({ isFocusMode }) => ({ isFocusMode: !isFocusMode }));

export const toggleSideAnswer = (): void => setState(({ showsSideAnswer }) => ({ showsSideAnswer: !showsSideAnswer }));
export const hideSideAnswer = (): void => setState({ showsSideAnswer: false });

/** Another lesson, or the page has lost the focus. */
export const closeAllPanels = (): void => setState(CLOSED);
