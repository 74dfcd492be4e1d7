import { create } from 'zustand';
import type { WordLearnWord } from '@/study/content/wordLesson';

// The panel that is open over a practice. One store is enough, since only one practice is visible at a time.

export type PracticePanel = 'exit' | 'modes' | 'settings' | 'card' | 'favorite';

type PracticePanels = {
  open: PracticePanel | null;
  /** The word that the open panel is about. It stays the same while the practice goes on to other words. */
  word: WordLearnWord | null;
  /**
   * The word that the walkman (the hands-free player) is playing, and its position in the lesson; null without the
   * walkman.
   */
  heard: { word: WordLearnWord; place: number } | null;
};

const CLOSED: PracticePanels = { open: null, word: null, heard: null };

export const usePracticePanels = create<PracticePanels>()(() => CLOSED);

const { setState } = usePracticePanels;

export const openPanel = (open: PracticePanel, word: WordLearnWord | null = null): void => setState({ open, word });
export const closePanel = (): void => setState({ open: null });
/** Call this when the learner leaves the page of the practice. */
export const closeAllPanels = (): void => setState({ open: null });
