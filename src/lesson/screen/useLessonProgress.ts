/*
 * Tells how far the learner is, both in the whole lesson and within the sentence that an item
 * belongs to. The numbers are derived from the lesson's items and answers, or from the listening
 * store when the mode plays by itself.
 */
import { useListening } from '@/practice/walkman/listening';
import { useMemo } from 'react';
import { useIsMastered } from '@/lesson/machine/itemActions';
import { type Item, sentenceKeyOf } from '@/study/content/items';
import { useLesson } from '@/lesson/machine/lessonContext';
import { useLessonHost } from '@/lesson/machine/lessonHost';

/** Mastered words aren't counted, because they aren't asked. */
export function useLessonCounts(): { completedCount: number; totalCount: number } {
  const isMastered = useIsMastered();
  const { place } = useLessonHost();
  const items = useLesson((lesson) => lesson.items);
  const answers = useLesson((lesson) => lesson.answers);
  const isListening = useLesson(({ mode }) => mode.playsByItself);
  const heard = useListening(({ heardCount }) => heardCount);
  if (isListening) return { completedCount: heard, totalCount: items.length };
  // In sentence mode the mastered items count too. With words, ten items of which two are mastered
  // give a total of eight.
  const counted = place.courseMode === 'sentenceMode' ? items : items.filter((item) => !isMastered(item));
  return { completedCount: counted.filter(({ key }) => key in answers).length, totalCount: counted.length };
}

/** Which part of its sentence an item is, counted from 1, and how many parts there are. */
export function segmentPlace(items: readonly Item[], index: number) {
  const sentence = sentenceKeyOf(items[index]);
  if (!sentence) return {};
  const parts = items.filter((item) => sentenceKeyOf(item) === sentence);
  // Looks for the text and not the index, so a part that occurs twice in its sentence gets the
  // place of the first.
  const place = parts.findIndex(({ english }) => english === items[index]?.english);
  return { segmentNumerator: place + 1, segmentDenominator: parts.length };
}

export function useSegmentPlace(): ReturnType<typeof segmentPlace> {
  const items = useLesson((lesson) => lesson.items);
  const index = useLesson((lesson) => lesson.index);
  // Keeps the same object until the items or the index change.
  return useMemo(() => segmentPlace(items, index), [items, index]);
}
