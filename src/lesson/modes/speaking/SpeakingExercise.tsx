import { useIsFocused } from '@react-navigation/native';
import { useState } from 'react';
import { currentItem } from '../../engine/answering';
import { displayTextsOf } from '../../engine/displayTexts';
import { useLesson, useSendLesson } from '../../machine/lessonContext';
import { useLessonHost } from '../../machine/lessonHost';
import { useLessonPanels } from '../../machine/lessonPanels';
import { useItemNavigation } from '../../machine/useItemNavigation';
import { stopKeyboardAudio } from '@/sound/effects';
import { PASS_MARK } from '@/speaking/score';
import { roundDecimal } from '@/text/rounding';
import { SpeakLearnSection } from './SpeakLearnSection';

/** Reading aloud (口语): an item is done when its score is high enough. */
export function SpeakingExercise() {
  const send = useSendLesson();
  const steps = useItemNavigation();
  const { userId } = useLessonHost();
  const question = useLesson((lesson) => lesson.question.number);
  const { english, chinese } = displayTextsOf(useLesson(currentItem));

  // Not the lesson's `isFocused`, which is false while Android asks for permission to use the microphone.
  const isSeen = useIsFocused();
  const isPaused = useLesson((lesson) => lesson.isPaused);
  // While a panel such as the settings is open, nothing is recorded and no score is shown.
  const isCovered = useLessonPanels(({ open }) => open !== null);
  const [textHeight, setTextHeight] = useState(0); // here, because each question mounts the text anew
  return (
    <SpeakLearnSection
      key={question}
      englishText={english}
      chineseText={chinese}
      userId={userId}
      isScreenFocused={isSeen && !isPaused && !isCovered}
      textHeight={textHeight}
      onTextHeight={setTextHeight}
      onBeforeRecordStart={() => {
        send({ type: 'speechBegan' });
        stopKeyboardAudio();
      }}
      onRecordEnd={() => send({ type: 'speechEnded' })}
      onEvaluation={({ total }) =>
        send({ type: 'judged', rate: roundDecimal(total / 100, 3), isPassed: total >= PASS_MARK })
      }
      onNextQuestion={steps.leave}
    />
  );
}
