import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';
import { useLesson } from '@/lesson/machine/lessonContext';
import { announce } from '@/platform/announce';

/** Announces each new question, since screen readers by themselves only say what the learner types. */
export function useToldQuestion(...texts: string[]): void {
  const isSeen = useIsFocused();
  const number = useLesson(({ question }) => question.number);
  const text = texts.join(' ').trim();
  useEffect(() => {
    if (isSeen && text) announce(text);
  }, [isSeen, number, text]);
}
