import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';
import { currentItem } from '@/lesson/engine/answering';
import type { Lesson } from '@/lesson/engine/lesson';
import { useLesson } from '@/lesson/machine/lessonContext';
import { announce } from '@/platform/announce';
import { normalizeLearnSentenceDisplayText } from '@/text/tokens';

/** What screen readers say about the answer; empty until there is one. */
function verdictOf(lesson: Lesson): string {
  const { result, phase, showsMeaning } = lesson.question;
  if (result === 'right') return '回答正确';
  const isShown = phase === 'answer' || showsMeaning;
  const answer = isShown ? `答案：${normalizeLearnSentenceDisplayText(currentItem(lesson)?.english)}` : '请再试一次';
  if (result === 'wrong') return `回答错误，${answer}`;
  return isShown ? answer : '';
}

/** Makes screen readers say whether an answer was right, and the right answer once it's shown. */
export function useToldAnswer(): void {
  const verdict = useLesson(verdictOf);
  const turn = useLesson(({ question }) => question.number * 1000 + question.errorCount);
  const isSeen = useIsFocused();
  useEffect(() => {
    if (isSeen && verdict) announce(verdict);
  }, [isSeen, verdict, turn]);
}
