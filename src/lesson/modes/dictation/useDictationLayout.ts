import { useMemo } from 'react';
import { useWindow } from '@/app/screen/useWindow';
import { useLearnSettings } from '@/app/settings/useLearnSettings';
import { currentItem } from '../../engine/answering';
import { useLesson } from '../../machine/lessonContext';
import { useLessonHost } from '../../machine/lessonHost';
import { useLessonSizes, useWordStyle } from '../../views/lessonSizes';
import { useHasKeyboard } from '../../views/useHasKeyboard';
import { type Closeness, type DictationLayout, layOutDictation } from './cardLayout';

export function useDictationLayout(closeness: Closeness): DictationLayout {
  const isSentenceLesson = useLessonHost().place.courseMode === 'sentenceMode';
  const item = useLesson(currentItem);
  const words = useLesson(({ question }) => question.words);
  const window = useWindow();
  const sizes = useLessonSizes();
  const font = useWordStyle();
  const wordFontSizeLevel = useLearnSettings(({ bookSettings }) => bookSettings.wordFontSizeLevel);
  const hasKeyboard = useHasKeyboard(useLesson(({ isFocused }) => isFocused));
  return useMemo(
    () =>
      layOutDictation({
        item: item ?? {},
        words,
        isSentenceLesson,
        hasKeyboard,
        closeness,
        window,
        sizes,
        font,
        wordFontSizeLevel,
      }),
    [item, words, isSentenceLesson, hasKeyboard, closeness, window, sizes, font, wordFontSizeLevel],
  );
}
