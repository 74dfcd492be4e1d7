import { create } from 'zustand';
import { showToast, type NoticeType } from '@/app/components/notify';
import type { WordLearnWord } from '@/study/content/wordLesson';

// The panel that is open over a practice.

export type PracticePanel = 'exit' | 'modes' | 'settings' | 'card' | 'favorite';

type PracticePanels = {
  open: PracticePanel | null;
  /** The panel's word, even when the practice goes on to other words. */
  word: WordLearnWord | null;
  /** The word that the walkman (the hands-free player) is playing, and its position in the lesson. */
  heard: { word: WordLearnWord; place: number } | null;
};

const CLOSED: PracticePanels = { open: null, word: null, heard: null };

export const usePracticePanels = create<PracticePanels>()(() => CLOSED);

const { setState } = usePracticePanels;

export const openPanel = (open: PracticePanel, word: WordLearnWord | null = null): void => setState({ open, word });
export const closePanel = (): void => setState({ open: null });

export const showSessionNotice = (message: string, type: NoticeType = 'error'): void =>
  showToast(message || '学习记录已更新', type);
