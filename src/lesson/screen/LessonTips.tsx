/*
 * Connects the tips bar to the running lesson. State flows in through selectors on the lesson, the
 * settings and the sound, and presses flow out as events sent to the lesson, as item actions or as
 * navigation steps. Nothing is stored here, so a press shows its effect only once the state behind
 * it has changed.
 */
import { lessonPractice, useLearnSettings } from '@/app/settings/useLearnSettings';
import { TipsBar } from '@/practice/tips/TipsBar';
import { canSubmit } from '@/lesson/engine/answering';
import { useIsMastered, useItemActions } from '@/lesson/machine/itemActions';
import { useLesson, useSendLesson } from '@/lesson/machine/lessonContext';
import { useLessonHost } from '@/lesson/machine/lessonHost';
import { findPreviousItem } from '../engine/goToItem';
import { useItemNavigation } from '../machine/useItemNavigation';
import { useLessonSound } from '@/lesson/machine/voice';
import { asksWholeSentences } from './useCourseData';
import { useSegmentPlace } from './useLessonProgress';

export function LessonTips() {
  const send = useSendLesson();
  const steps = useItemNavigation();
  const actions = useItemActions();
  const isMastered = useIsMastered();
  const { place } = useLessonHost();
  const mode = useLesson((lesson) => lesson.mode);
  // Whether whole sentences are asked depends on the mode as well as the learner's settings, so
  // the selector combines both and yields a plain boolean.
  const isWhole = useLearnSettings((settings) => asksWholeSentences(mode, lessonPractice(settings)));
  // Several props below call hooks in place. They must stay unconditional and in a fixed order, so
  // don't move them behind a condition or an early return. For `hasPrevItem`, index 0 is a valid
  // earlier item, hence `>= 0`; a mode that plays by itself skips the search.
  return (
    <TipsBar
      isFromMemory={Boolean(mode.typing?.isFromMemory)}
      hasSound={!mode.playsByItself}
      isSentenceMode={place.courseMode === 'sentenceMode'}
      sentenceLearningMode={isWhole ? 'whole' : 'progressive'}
      {...useSegmentPlace()}
      isAnswerPhase={useLesson(({ question }) => question.phase === 'answer')}
      showMeaning={useLesson(({ question }) => question.showsMeaning)}
      canSubmitAnswer={useLesson(canSubmit)}
      hasPrevItem={useLesson((lesson) => lesson.mode.playsByItself || findPreviousItem(lesson, isMastered) >= 0)}
      isPlayingSound={useLessonSound(({ isSounding }) => isSounding)}
      isPreparingSound={useLessonSound(({ isPreparing }) => isPreparing)}
      isCurrentFavorited={actions.isFavorite}
      isMastered={actions.isMastered}
      handlePlaySound={() => send({ type: 'soundAsked' })}
      handleStopSound={() => send({ type: 'soundStopped' })}
      toggleShowMeaning={() => send({ type: 'meaningToggled' })}
      handleFavoritePress={() => void actions.pressFavorite()}
      handleMarkMastered={() => void actions.pressMastered()}
      handleSubmitAnswer={() => send({ type: 'submitted' })}
      goToNext={steps.leave}
      goToPrev={steps.previous}
    />
  );
}
