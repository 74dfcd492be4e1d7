/*
 * Opens a lesson page and chooses its view by the stage of the lesson. `openLessons` prepares the
 * settings and the exercise before the page is shown, and `LessonScreen` waits until the settings
 * are there. `OpenLesson` then creates the machine and its host, connects the course data and the
 * result to them, and hands both to the views below through providers.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStore } from 'zustand';
import { withAsyncContent } from '@/app/components/withAsyncContent';
import type { RouteProps } from '@/app/navigation';
import { usePageBack } from '@/app/screen/useBackLayer';
import { useWasSeen } from '@/app/screen/useWasSeen';
import { loadLearnSettings, useLearnSettings } from '@/app/settings/useLearnSettings';
import { useAppTheme } from '@/app/theme/themes';
import { useLearner } from '@/data/learner/learner';
import { LessonProvider } from '@/lesson/machine/lessonContext';
import { LessonHostProvider } from '@/lesson/machine/lessonHost';
import { openPanel } from '@/lesson/machine/lessonPanels';
import { isStreamer } from './assistant/answerPayload';
import { modeNamed } from '../modes';
import { exercises } from '../modes/exercises';
import { EmptyLesson, LessonWaiting } from './LessonStates';
import { useCourseData } from './useCourseData';
import { useOpenLesson } from './useOpenLesson';
import { useResult } from './useResult';
import { WorkingLesson } from './WorkingLesson';

/** Loaded separately, because few learners stream their lessons. */
const StreamerAssistant = withAsyncContent(
  async () => (await import('./assistant/StreamerAssistant')).StreamerAssistant,
  [],
  { isPart: true },
);

/** Loads the lesson page, with only the exercise that the learner has chosen. */
export async function openLessons() {
  // The settings must be loaded first, because the mode stored in them decides which exercise is
  // preloaded.
  await loadLearnSettings();
  const { mode } = useLearnSettings.getState().practiceSettings;
  await exercises[modeNamed(mode).id].preload().catch(() => {}); // the lesson loads it again, and reports failures
  return LessonScreen;
}

function LessonScreen(props: RouteProps<'Lesson'>) {
  const hasSettings = useLearnSettings(({ hasHydratedPreferences }) => hasHydratedPreferences);
  // Asks for the settings here too, so that the page doesn't depend on `openLessons` having run
  // before it.
  useEffect(() => void loadLearnSettings(), []);
  // A change in any one of these four discards the old lesson and mounts a new one. A missing
  // value becomes an empty part of the key.
  const { coursePackId, courseId, source, lessonSessionId } = props.route.params;
  // The `key` gives each lesson a state of its own.
  const lessonKey = [coursePackId, courseId, source, lessonSessionId].join('::');
  return hasSettings ? <OpenLesson key={lessonKey} {...props} /> : <LessonWaiting />;
}

function OpenLesson(props: RouteProps<'Lesson'>) {
  const { machine, host } = useOpenLesson(props);
  const content = useCourseData(machine, host.place, host.params);
  const stage = useStore(machine, (lesson) => lesson.stage);
  const { colors } = useAppTheme();
  const wasSeen = useWasSeen(); // a lesson that was only preloaded isn't streamed
  // Selects the id instead of the learner, so other changes to the learner don't render the lesson
  // again.
  const streamerId = useLearner(({ learner }) => (isStreamer(learner) ? learner?.id : null));
  useResult(machine, host);
  // Only a working lesson asks before it is left; in the other stages, going back leaves at once.
  usePageBack(() => (stage === 'working' ? openPanel('exit') : void host.leave()));
  // The stages "working" and "completing" share one branch, so the exercise stays mounted while
  // the lesson is being completed.
  return (
    <LessonProvider value={machine}>
      <LessonHostProvider value={host}>
        <View style={[styles.page, { backgroundColor: colors.background }]}>
          {stage === 'empty' && <EmptyLesson content={content} />}
          {stage === 'loading' && <LessonWaiting onLeave={() => void host.leave()} />}
          {stage === 'restoring' && <LessonWaiting text="正在恢复学习进度" />}
          {stage === 'completed' && <LessonWaiting text="" />}
          {(stage === 'working' || stage === 'completing') && <WorkingLesson />}
          {wasSeen && streamerId && <StreamerAssistant userId={streamerId} />}
        </View>
      </LessonHostProvider>
    </LessonProvider>
  );
}

const styles = StyleSheet.create({ page: { flex: 1 } });
