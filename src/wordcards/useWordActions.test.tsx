/*
 * Checks that presses made just after a card has changed by itself do nothing, and that the same
 * presses work once the waiting time is over. The clock is mocked, so no real time has to pass.
 */
import { act, renderHook } from '@testing-library/react';
import type { PropsWithChildren } from 'react';
import { expect, it, vi } from 'vitest';
import { type User, useLearner } from '@/data/learner/learner';
import { useLearningStore } from '@/data/time/useLearningStore';
import { cameByItself, LATE_PRESS_MS } from '@/platform/latePresses';
import { extractWordsFromStatements } from '@/study/content/wordLesson';
import { createPractice, type PracticePorts } from './createPractice';
import { usePracticePanels } from './panels';
import { type PracticeHost, PracticeProvider } from './practiceContext';
import { useWordActions } from './useWordActions';

it('the next card is neither marked nor kept by a press that was meant for the last one', async () => {
  const words = extractWordsFromStatements([{ english: 'dog' }]);
  const machine = createPractice({ ports: {} as PracticePorts, words, initialWordIndex: 0, answers: {} });
  const host = { machine, place: () => ({ courseId: 'unit1' }) } as PracticeHost;
  const wrapper = ({ children }: PropsWithChildren) => <PracticeProvider value={host}>{children}</PracticeProvider>;
  const mark = vi.fn(async () => ({ success: true }));
  // Without a learner's id, marking returns early, and the zero calls expected below would prove
  // nothing.
  useLearner.setState({ learner: { id: 'learner' } as User });
  useLearningStore.setState({ addMasteredWord: mark });
  const { result } = renderHook(useWordActions, { wrapper });
  const pressBoth = () =>
    act(async () => {
      await result.current.toggleWordMastered();
      await result.current.toggleWordFavorite();
    });

  // The clock must stand still before `cameByItself` is called, so that the first presses come 0
  // ms after it.
  const passed = vi.spyOn(performance, 'now').mockReturnValue(1e9);
  cameByItself();
  await pressBoth();
  expect([mark.mock.calls.length, usePracticePanels.getState().open]).toEqual([0, null]);
  // Exactly `LATE_PRESS_MS` later a press counts again, which pins the limit itself.
  passed.mockReturnValue(1e9 + LATE_PRESS_MS);
  await pressBoth();
  // The word is in no favourite book, so the second action opens the panel and stores nothing yet.
  expect([mark.mock.calls.length, usePracticePanels.getState().open]).toEqual([1, 'favorite']);
  passed.mockRestore();
});
