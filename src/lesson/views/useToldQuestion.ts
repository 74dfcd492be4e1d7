import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';
import { useLesson } from '@/lesson/machine/lessonContext';
import { announce } from '@/platform/announce';

/** Screen readers announce each new question. By themselves they only say what is typed. */
export function useToldQuestion(...texts: string[]): void {
  const isSeen = useIsFocused();
  const number = useLesson(({ question }) => question.number);
  const text = texts.join(' ').trim();
  useEffect(() => {
    if (isSeen && text) announce(text);
  }, [isSeen, number, text]);
}
