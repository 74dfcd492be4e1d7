/*
 * Floats two round buttons over the question, to leave focus mode and to open the settings, and
 * adds a "next" button where no keyboard is present. The round buttons call the shared panel
 * actions, while "next" leaves the item through the lesson's navigation. What is shown follows
 * from the lesson, the window and the keyboard, so nothing here keeps state of its own.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import { Icon, type IconName } from '@/app/components/Icon';
import { useResolvedSafeAreaInsets } from '@/app/components/safeArea';
import { whenPressed } from '@/app/components/whenPressed';
import { useWindow } from '@/app/screen/useWindow';
import { TextActionButton } from '@/practice/tips/buttons';
import { tipsSizes } from '@/practice/tips/tipsRules';
import { useLesson } from '@/lesson/machine/lessonContext';
import { openPanel, toggleFocusMode } from '@/lesson/machine/lessonPanels';
import { useItemNavigation } from '../machine/useItemNavigation';
import { useHasKeyboard } from '@/lesson/views/useHasKeyboard';
import { keepFocus } from '@/platform/keepFocus';
import { useLessonColors } from '@/text/lessonStyles/colors';

/** The only buttons in focus mode, which hides everything but the question. */
export function FocusModeButtons() {
  // Keeps the row off the screen edges and cutouts: a top inset of 47 gives 55, and an inset of 0
  // gives the minimum of 12.
  const { top, right } = useResolvedSafeAreaInsets();
  return (
    <>
      <View {...keepFocus} style={[own.row, { top: Math.max(top + 8, 12), right: Math.max(right + 12, 12) }]}>
        <RoundButton label="退出专注模式" icon="image-filter-center-focus" onPress={toggleFocusMode} />
        <RoundButton label="学习设置" icon="cog" onPress={() => openPanel('settings')} />
      </View>
      <NextButton />
    </>
  );
}

/** For learners without a hardware keyboard, because focus mode hides the usual "next" button. */
function NextButton() {
  const { leave } = useItemNavigation();
  const { width } = useWindow();
  const hasKeyboard = useHasKeyboard(useLesson(({ isFocused }) => isFocused));
  // Other modes must reach the answer phase first, but a mode that is only read can be left at
  // once.
  const isWaiting = useLesson(({ mode, question }) => question.phase === 'answer' || mode.isOnlyRead);
  // This return must stay below the hooks, which React needs to run in the same order on each
  // render.
  if (hasKeyboard || !isWaiting) return null;
  return (
    <View style={own.wayOn}>
      <TextActionButton label="下一题" sizes={tipsSizes(width)} isPrimary onPress={leave} />
    </View>
  );
}

type RoundButtonProps = { label: string; icon: IconName; onPress: () => void };

/**
 * `hitSlop` widens the touch area by 4 on each side, from 38 to 46, without changing the layout.
 */
function RoundButton({ label, icon, onPress }: RoundButtonProps) {
  const colors = useLessonColors();
  return (
    <Pressable
      role="button"
      aria-label={label}
      hitSlop={4}
      onPress={onPress}
      style={whenPressed([own.button, { backgroundColor: colors.surface, borderColor: colors.outlineVariant }])}
    >
      <Icon name={icon} size={20} color={colors.onSurfaceVariant} />
    </Pressable>
  );
}

const own = StyleSheet.create({
  wayOn: { alignItems: 'center', paddingVertical: 8 },
  row: { position: 'absolute', zIndex: 60, flexDirection: 'row', gap: 8 },
  button: { width: 38, height: 38, borderRadius: 10, borderWidth: 1, alignItems: 'center', justifyContent: 'center' },
});
