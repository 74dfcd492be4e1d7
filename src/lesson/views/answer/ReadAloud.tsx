/*
 * Shows the speaking prompt for the current item's English text and reports its progress to the
 * lesson as events: speechBegan, speechEnded, then next. The prompt's module is loaded through a
 * dynamic import.
 */
import { Keyboard } from 'react-native';
import { withAsyncContent } from '@/app/components/withAsyncContent';
import { useLessonHost } from '@/lesson/machine/lessonHost';
import { useLesson, useSendLesson } from '@/lesson/machine/lessonContext';
import { currentItem } from '@/lesson/engine/answering';
import { stopKeyboardAudio } from '@/sound/effects';
import { normalizeLearnSentenceDisplayText } from '@/text/tokens';

export const SpeakingAssessmentPrompt = withAsyncContent(
  async () => (await import('@/speaking/SpeakingAssessmentPrompt')).SpeakingAssessmentPrompt,
  [],
  { isPart: true },
);

/** A button below the answer: the learner reads it aloud and gets a score. */
export function ReadAloud({ marginTop }: { marginTop: number }) {
  const send = useSendLesson();
  const { userId } = useLessonHost();
  // The fallback matters: without it, a lesson with no current item would pass through
  // String(undefined) and offer the word "undefined" to read.
  const english = useLesson((lesson) => normalizeLearnSentenceDisplayText(String(currentItem(lesson)?.english ?? '')));
  return (
    <SpeakingAssessmentPrompt
      englishText={english}
      userId={userId}
      marginTop={marginTop}
      onBeforeRecordStart={() => {
        // Keyboard and key sounds go first, so that neither is still there once recording starts.
        Keyboard.dismiss();
        stopKeyboardAudio();
        send({ type: 'speechBegan' });
      }}
      onRecordEnd={() => send({ type: 'speechEnded' })}
      onEnterAction={() => send({ type: 'next' })}
    />
  );
}
