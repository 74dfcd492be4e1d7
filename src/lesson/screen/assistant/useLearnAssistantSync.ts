/*
 * Ties an assistant session to the life of a component: it starts on mount, closes on unmount and
 * gets a new payload whenever the item, its index or the total changes.
 */
import { useEffect, useMemo, useState } from 'react';
import { useStore } from 'zustand';
import type { JsonRecord } from '@/app/values/values';
import { answerPayload } from './answerPayload';
import { createAssistantSession } from './assistantSession';
import type { StreamedLesson } from '@/study/learnAssistantApi';

type Shown = StreamedLesson & {
  currentWord: JsonRecord | undefined;
  currentIndex: number;
  totalCount: number;
  onBindingLost: () => void;
};

/** Sends the lesson's answers to a second device, where somebody who streams the lesson live can read them. */
export function useLearnAssistantSync({ currentWord, currentIndex, totalCount, onBindingLost, ...lesson }: Shown) {
  // Created once, with the lesson and callback of the first render; later values of these don't
  // reach the session.
  const [session] = useState(() => createAssistantSession(lesson, onBindingLost));
  const answer = useMemo(
    () => answerPayload(currentWord, currentIndex, totalCount),
    [currentWord, currentIndex, totalCount],
  );
  // Runs before `start` on mount, which is fine: the session keeps the answer and publishes it
  // once it is open.
  useEffect(() => session.show(answer), [session, answer]);
  useEffect(() => {
    session.start();
    return () => void session.closeSession();
  }, [session]);
  const shortCode = useStore(session.store, (state) => state.shortCode);
  return { shortCode, recreateSession: session.recreateSession };
}
