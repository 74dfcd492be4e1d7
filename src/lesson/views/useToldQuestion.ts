import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';
import { useLesson } from '@/lesson/machine/lessonContext';
import { announce } from '@/platform/announce';

/** Makes screen readers say each new question. By themselves they only say what is typed into the focused field. */
export function useToldQuestion(...texts: string[]): void {
  const isSeen = useIsFocused();
  const number = useLesson(({ question }) => question.number);
  const text = texts.join(' ').trim();
  useEffect(() => {
    if (isSeen && text) announce(text);
  }, [isSeen, number, text]);
}
