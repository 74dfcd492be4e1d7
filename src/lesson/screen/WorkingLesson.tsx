/*
 * Lays out the lesson while it is being worked on: bar, exercise, on-screen keyboard and tips,
 * with the layers on top. The mode picks the exercise, and window, mode and settings together
 * decide the margins and the keyboard. Focus mode swaps the bar and the tips for its own buttons.
 * Key handling, the told answer and the unfinished state are hooks that run beside the layout.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useResolvedSafeAreaInsets } from '@/app/components/safeArea';
import { useUnfinished } from '@/app/screen/useUnfinished';
import { useIsLowRoom, useWindow } from '@/app/screen/useWindow';
import { useLearnSettings } from '@/app/settings/useLearnSettings';
import { TypingKeyboard } from '@/lesson/chrome/keyboard/TypingKeyboard';
import { useLesson } from '@/lesson/machine/lessonContext';
import { useLessonPanels } from '@/lesson/machine/lessonPanels';
import { covered } from '@/platform/covered';
import { useKeyboardHeight } from '@/platform/keyboard';
import { hasHalfAnswered } from '../engine/goToItem';
import { exercises } from '../modes/exercises';
import { FocusModeButtons } from './FocusModeButtons';
import { lessonLayout } from './layout';
import { LessonBar } from './LessonBar';
import { LessonLayers } from './LessonLayers';
import { LessonTips } from './LessonTips';
import { useLessonKeys } from './useLessonKeys';
import { useToldAnswer } from './useToldAnswer';

/** Room at the top for the buttons of the focus mode. */
const FOCUS_TOP_PADDING = 58;
/**
 * Passed on as the minimum for the bottom inset.
 */
const LEAST_BOTTOM_PADDING = 8;

export function WorkingLesson() {
  const mode = useLesson((lesson) => lesson.mode);
  const isPaused = useLesson((lesson) => lesson.isPaused);
  const isFocusMode = useLessonPanels((panels) => panels.isFocusMode);
  const insets = useResolvedSafeAreaInsets({ minimumBottomInset: LEAST_BOTTOM_PADDING });
  const keyboardHeight = useKeyboardHeight();
  // Stays 0 until the first layout has been measured, so an exercise must cope with a height of 0
  // on its first render.
  const [height, setHeight] = useState(0);
  const withKeyboard = useLearnSettings(({ bookSettings }) => bookSettings.withKeyboard);
  const isTyped = useLesson((lesson) => lesson.mode.typing !== null && lesson.question.phase === 'asking');
  // The tips give way only if room is low and the learner is typing an answer. In the answer phase
  // they come back even on a low window.
  const hasTips = !useIsLowRoom() || !isTyped;
  const window = useWindow();
  const { sideMargin, showsKeyboard, keyboardScale } = lessonLayout(window, mode, withKeyboard);
  useLessonKeys();
  useToldAnswer();
  useUnfinished(useLesson(hasHalfAnswered));
  // If a new mode maps to another component, React mounts it afresh and the old exercise's local
  // state is gone.
  const Exercise = exercises[mode.id];
  // `LessonLayers` is a sibling of the page, not a child, so that pausing covers and hides the
  // page without hiding the layers. The keyboard height replaces the bottom inset instead of
  // adding to it: with a keyboard of 300 and an inset of 34 the padding is 300, and with no
  // keyboard it is 34.
  return (
    <View style={styles.page}>
      <View
        aria-hidden={isPaused}
        style={[
          styles.page,
          { paddingTop: insets.top, paddingLeft: insets.left, paddingRight: insets.right },
          { paddingBottom: keyboardHeight || insets.bottom },
          isPaused && covered,
        ]}
      >
        {!isFocusMode && <LessonBar />}
        <View style={[styles.page, { paddingHorizontal: sideMargin, paddingTop: isFocusMode ? FOCUS_TOP_PADDING : 0 }]}>
          <View style={styles.page} onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}>
            <Exercise height={height} sideMargin={sideMargin} />
          </View>
        </View>
        {showsKeyboard && <TypingKeyboard scale={keyboardScale} />}
        {isFocusMode ? <FocusModeButtons /> : hasTips && <LessonTips />}
      </View>
      <LessonLayers />
    </View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1 } });
