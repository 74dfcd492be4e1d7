import { create } from 'zustand';

// Which panel is open over the lesson. Global, since only one lesson is visible at a time.

export type LessonPanel =
  'options' | 'exit' | 'restart' | 'contents' | 'practiceModes' | 'learningMode' | 'settings' | 'report' | 'favorite';

type LessonPanels = {
  open: LessonPanel | null;
  /** Number of the question whose item was just added to the mistake book. */
  mistakenQuestion: number | null;
  /** Focus mode: everything but the question is hidden. */
  isFocusMode: boolean;
  showsSideAnswer: boolean;
  /** The last key pressed, which the pictured keyboard highlights. */
  lastPressedKey: string;
  /** The fields' texts when Chinese was last typed: a note is shown until they change. */
  textsInChinese: readonly string[] | null;
};

const CLOSED: LessonPanels = {
  open: null,
  mistakenQuestion: null,
  isFocusMode: false,
  showsSideAnswer: false,
  lastPressedKey: '',
  textsInChinese: null,
};

export const useLessonPanels = create<LessonPanels>()(() => CLOSED);

const { setState } = useLessonPanels;

export const openPanel = (open: LessonPanel): void => setState({ open });
export const closePanel = (): void => setState({ open: null });

export const toggleFocusMode = (): void => setState(({ isFocusMode }) => ({ isFocusMode: !isFocusMode }));

export const toggleSideAnswer = (): void => setState(({ showsSideAnswer }) => ({ showsSideAnswer: !showsSideAnswer }));
export const hideSideAnswer = (): void => setState({ showsSideAnswer: false });

/** Called when another lesson opens, or when the page loses the focus. */
export const closeAllPanels = (): void => setState(CLOSED);
