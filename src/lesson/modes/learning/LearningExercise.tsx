/*
 * Shows the current lesson item for study: its English and Chinese texts, its word rows, and the
 * theme and font sizes all go to one sentence view. It only reads the lesson's state and sends no
 * event back.
 */
import { useMemo } from 'react';
import { useLearnSettings } from '@/app/settings/useLearnSettings';
import { useAppTheme } from '@/app/theme/themes';
import { currentItem } from '../../engine/answering';
import { displayTextsOf } from '../../engine/displayTexts';
import { useLesson } from '../../machine/lessonContext';
import { useLessonSizes, useWordStyle } from '../../views/lessonSizes';
import { pronunciationAccent } from '@/dictionary/addresses';
import SentenceLearnView from '@/dictionary/sentence/SentenceStructureView';
import { sentenceWordsOf } from './sentenceWords';

/** Learning (学习): the learner reads and hears a sentence, and nothing is asked. */
export function LearningExercise() {
  const { dark } = useAppTheme();
  const item = useLesson(currentItem);
  const pronunciation = useLearnSettings(({ bookSettings }) => pronunciationAccent(bookSettings.pronunciation));
  const sizes = useLessonSizes();
  // The colour is taken out, so that the view gets only the rest of the word style.
  const { color: _, ...font } = useWordStyle();
  // The accent counts as well as the item: another accent gives other phonetics for the same
  // words.
  const words = useMemo(() => sentenceWordsOf(item, pronunciation), [item, pronunciation]);
  const { english, chinese } = displayTextsOf(item);
  return (
    <SentenceLearnView
      englishSentence={english}
      chineseSentence={chinese}
      isDarkMode={dark}
      sentenceWordsData={words}
      wordFontFamilyStyle={font}
      englishFontSize={sizes.english}
      adaptiveEnglishFontSize={sizes.english}
      adaptiveTranslationTitleFontSize={sizes.title}
      adaptivePosFontSize={sizes.pos}
      adaptivePhoneticFontSize={sizes.phonetic}
    />
  );
}
