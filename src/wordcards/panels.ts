import { create } from 'zustand';
import type { WordLearnWord } from '@/study/content/wordLesson';

// What is open over a practice, and what the learner is told for a moment. One practice is seen at a time.

export type PracticePanel = 'exit' | 'modes' | 'settings' | 'card' | 'favorite';

type PracticePanels = {
  open: PracticePanel | null;
  /** What the open panel is about: below it the practice goes on to other words. */
  word: WordLearnWord | null;
  notice: { id: number; message: string } | null;
  /** What the walkman says, and how many words it has said before; null while nobody listens. */
  heard: { word: WordLearnWord; place: number } | null;
};

const CLOSED: PracticePanels = { open: null, word: null, notice: null, heard: null };

export const usePracticePanels = create<PracticePanels>()(() => CLOSED);

const { setState, getState } = usePracticePanels;

export const openPanel = (open: PracticePanel, word: WordLearnWord | null = null): void => setState({ open, word });
export const closePanel = (): void => setState({ open: null });
/** Another practice, or the page has lost the focus. */
export const closeAllPanels = (): void => setState({ open: null, notice: null });

const NOTICE_MS = 2500;

let notices = 0;

export function showSessionNotice(message: string): void {
  notices += 1;
  const id = notices;
  setState({ notice: { id, message: message || '学习记录已更新' } });
  setTimeout(() => {
    if (getState().notice?.id === id) setState({ notice: null });
  }, NOTICE_MS);
}
