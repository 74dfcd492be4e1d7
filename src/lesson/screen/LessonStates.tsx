/*
 * Pages that take the place of an exercise: one while the content is being prepared, one when it
 * is empty or could not be loaded. The waiting page learns from its caller how to leave, while the
 * other page takes `leave` from the lesson host. Neither holds state of its own; what they show
 * follows from their props, the host's place and a timer hook.
 */
import { StyleSheet, Text, View } from 'react-native';
import { DialogButton } from '@/app/components/DialogButton';
import { Empty } from '@/app/components/Empty';
import { LoadFailure } from '@/app/components/LoadFailure';
import { Spinner } from '@/app/components/Spinner';
import { getUserFriendlyErrorMessage } from '@/app/requests/errorWording';
import { useIsLate } from '@/app/screen/useIsLate';
import { useAppTheme } from '@/app/theme/themes';
import { useLessonHost } from '@/lesson/machine/lessonHost';
import type { ContentState } from './useCourseData';

/** After this time a "back" button appears, because a hanging request takes half a minute to fail. */
const LONG_WAIT_MS = 3000;

type LessonWaitingProps = { text?: string; onLeave?: () => void };

/**
 * The default text applies only if `text` is undefined. An empty string is a choice of its own and
 * leaves the spinner alone on the page. The back button needs both the long wait and a handler, so
 * a caller without `onLeave` never gets one.
 */
export function LessonWaiting({ text = '正在准备学习内容', onLeave }: LessonWaitingProps) {
  const { colors } = useAppTheme();
  const isLong = useIsLate(LONG_WAIT_MS);
  return (
    <View style={[styles.page, { backgroundColor: colors.background }]} aria-busy>
      <Spinner size="large" color={colors.primary} />
      {text !== '' && (
        <View style={styles.texts}>
          <Text style={[styles.title, { color: colors.onBackground }]}>⌨️ 加载课程中...</Text>
          <Text style={[styles.line, { color: colors.onSurfaceVariant }]}>{text}</Text>
        </View>
      )}
      {isLong && onLeave && <DialogButton label="返回" onPress={onLeave} style={styles.back} />}
    </View>
  );
}

/** Shown if a lesson has no content, or if loading it has failed. */
export function EmptyLesson({ content }: { content: ContentState }) {
  const { place, leave } = useLessonHost();
  const back = () => void leave();
  // The failure has to be tested first: otherwise a failed request would look like a course
  // without content, and the learner would get no retry button.
  if (content.isFailed) {
    return (
      <LoadFailure
        title="课程内容没有加载成功"
        description={getUserFriendlyErrorMessage(content.failure, '请稍后重试')}
        error={content.failure}
        onRetry={content.retry}
        isLoading={content.isLoading}
        back={{ label: '返回', onPress: back }}
      />
    );
  }
  // Sentence mode can lack texts while the course still has words, so its hint points to the word
  // mode. Any other mode gets the general hint.
  const texts =
    place.courseMode === 'sentenceMode'
      ? { title: '暂无课文内容', description: '该课程暂不支持课文学习模式，请尝试学单词模式' }
      : { title: '暂无课程内容', description: '请选择其他课程或稍后再试' };
  return <Empty icon="book-off-outline" {...texts} buttonText="返回" onButtonPress={back} />;
}

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 12, padding: 32 },
  texts: { alignItems: 'center' },
  back: { flexGrow: 0, minWidth: 120, marginTop: 12 },
  title: { fontSize: 20, lineHeight: 28, fontWeight: '600', marginTop: 8 },
  line: { fontSize: 15, lineHeight: 24, textAlign: 'center' },
});
