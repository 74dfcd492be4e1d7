import { Suspense, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useLesson } from '@/lesson/engine/lessonContext';
import { exercises } from './exercises';
import { LessonWaiting } from './LessonStates';

/** The toolbar above, the exercise, the tips bar below. */
export function WorkingLesson() {
  const mode = useLesson((lesson) => lesson.mode);
  const [height, setHeight] = useState(0);
  const Exercise = exercises[mode];
  return (
    <View style={styles.page}>
      <View style={styles.page} onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}>
        <Suspense fallback={<LessonWaiting />}>
          <Exercise height={height} />
        </Suspense>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1 } });
