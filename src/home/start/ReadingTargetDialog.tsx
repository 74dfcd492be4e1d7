/*
 * Lets the learner pick a daily target from fixed options or type one of their own. All state and
 * actions sit in the ReadingTarget object from useReadingTarget, which HomeScreen spreads into the
 * dialog and the dialog passes on to its parts. Options and text field both end in target.save,
 * the first with a number and the second with the text as typed. Closing, by whichever way, goes
 * through target.close.
 */
import { Pressable, ScrollView, TextInput, View } from 'react-native';
import { DialogCard } from '@/app/components/DialogCard';
import { DialogWindow } from '@/app/components/DialogWindow';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { useAppTheme } from '@/app/theme/themes';
import { useHomeColors } from './colors';
import { homeStyles as styles } from './homeStyles';
import { LEAST_MINUTES, READING_TARGET_OPTIONS } from './readingTarget';
import type { ReadingTarget } from './useReadingTarget';

/**
 * Used twice, as the window's title and as the visible heading, so that both stay the same.
 */
const TITLE = '设置每日目标';

/**
 * Visibility follows target.isOpen alone. HomeScreen renders this component all the time once its
 * books are ready, and the dialog keeps no open flag of its own.
 */
export const ReadingTargetDialog = (target: ReadingTarget) => (
  <DialogWindow visible={target.isOpen} title={TITLE} onClose={target.close}>
    <TargetCard {...target} />
  </DialogWindow>
);

/**
 * A press on the veil around the card closes the dialog just like the button in the header.
 * `handled` on the scroll view lets a tap reach an option or the save button while the keyboard is
 * up; by default the first tap would only dismiss the keyboard. An option is marked when its
 * minutes equal the saved target exactly, so a custom value outside the list marks none.
 */
function TargetCard(target: ReadingTarget) {
  // Dark styles are added after the light ones throughout these components. In a style array later
  // entries win and `false` is skipped, so the light theme simply keeps the base style.
  const { dark } = useAppTheme();
  return (
    <DialogCard
      sideMargin={28}
      onVeilPress={target.close}
      style={[styles.readingGoalModalCard, dark && styles.readingGoalModalCardDark]}
    >
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.readingGoalModalContent}>
        <Header onClose={target.close} />
        <View style={styles.readingGoalModalOptions}>
          {READING_TARGET_OPTIONS.map((minutes) => (
            <Option
              key={minutes}
              minutes={minutes}
              isActive={minutes === target.minutes}
              onPress={() => target.save(minutes)}
            />
          ))}
        </View>
        <CustomTarget {...target} />
      </ScrollView>
    </DialogCard>
  );
}

/**
 * Gets only the close callback, since nothing in the header depends on the target itself.
 */
function Header({ onClose }: { onClose: () => void }) {
  const { dark } = useAppTheme();
  const { muted } = useHomeColors();
  return (
    <View style={styles.readingGoalModalHeader}>
      <View style={styles.readingGoalModalHeaderCopy}>
        <Label role="heading" style={[styles.readingGoalModalTitle, dark && styles.readingGoalModalTitleDark]}>
          {TITLE}
        </Label>
        <Label style={[styles.readingGoalModalSubtitle, dark && styles.readingGoalModalSubtitleDark]}>
          选择一个每天容易坚持的学习时长。
        </Label>
      </View>
      <Pressable
        role="button"
        aria-label="关闭阅读目标设置"
        hitSlop={6}
        onPress={onClose}
        style={({ pressed }) => [
          styles.readingGoalModalClose,
          dark && styles.readingGoalModalCloseDark,
          pressed && styles.newHomePressed,
        ]}
      >
        <Icon name="close" size={20} color={muted} />
      </Pressable>
    </View>
  );
}

/**
 * The option knows nothing of the saved target: the parent compares the minutes and binds the
 * value to onPress.
 */
type OptionProps = { minutes: number; isActive: boolean; onPress: () => void };

/**
 * The style entries go from general to specific: base, dark, active, then pressed. Moving the
 * active entry before the dark one would let the dark colours cover the mark of the chosen option.
 */
function Option({ minutes, isActive, onPress }: OptionProps) {
  const { dark, colors } = useAppTheme();
  // Is `false` for options that are not chosen. It stands last in both text styles so that it also
  // overrides the dark text colour.
  const chosenText = isActive && styles.readingGoalSelectorTextActive;
  return (
    <Pressable
      role="button"
      aria-label={`设置阅读目标 ${minutes} 分钟`}
      aria-pressed={isActive}
      onPress={onPress}
      style={({ pressed }) => [
        styles.readingGoalModalOption,
        dark && styles.readingGoalModalOptionDark,
        isActive && styles.readingGoalModalOptionActive,
        isActive && { borderColor: colors.primary, backgroundColor: colors.primary },
        pressed && styles.newHomePressed,
      ]}
    >
      <Label style={[styles.readingGoalModalOptionValue, dark && styles.readingGoalModalOptionValueDark, chosenText]}>
        {minutes}
      </Label>
      <Label style={[styles.readingGoalModalOptionUnit, dark && styles.readingGoalModalOptionUnitDark, chosenText]}>
        分钟
      </Label>
    </Pressable>
  );
}

/**
 * The field is controlled: each change goes to `type`, and the text shown is whatever comes back
 * as customText. inputMode only suggests a number keyboard and does not filter pasted text.
 * Nothing is parsed here, so the text reaches save as a string, and the minimum appears only in
 * the label.
 */
function CustomTarget({ customText, type, save }: ReadingTarget) {
  const { dark, colors } = useAppTheme();
  const { muted } = useHomeColors();
  // Shared by the keyboard's done key and the save button, so both submit the same text. It is
  // made anew on each render and therefore sees the latest customText.
  const saveText = () => save(customText);
  return (
    <View style={styles.readingGoalCustomWrap}>
      <Label style={[styles.readingGoalCustomLabel, dark && styles.readingGoalCustomLabelDark]}>
        自定义（至少 {LEAST_MINUTES} 分钟）
      </Label>
      <View style={[styles.readingGoalCustomPanel, dark && styles.readingGoalCustomPanelDark]}>
        <View style={[styles.readingGoalCustomInputWrap, dark && styles.readingGoalCustomInputWrapDark]}>
          <TextInput
            aria-label="自定义阅读目标分钟数"
            allowFontScaling={false}
            placeholder="输入时长"
            placeholderTextColor={muted}
            inputMode="numeric"
            returnKeyType="done"
            autoCorrect={false}
            value={customText}
            onChangeText={type}
            onSubmitEditing={saveText}
            style={[styles.readingGoalCustomInput, dark && styles.readingGoalCustomInputDark]}
          />
          <Label style={[styles.readingGoalCustomUnit, dark && styles.readingGoalCustomUnitDark]}>分钟</Label>
        </View>
        <Pressable
          role="button"
          aria-label="确认自定义阅读目标"
          onPress={saveText}
          style={({ pressed }) => [
            styles.readingGoalCustomConfirm,
            { backgroundColor: colors.primary },
            pressed && styles.newHomePressed,
          ]}
        >
          <Label style={styles.readingGoalCustomConfirmText}>保存目标</Label>
        </Pressable>
      </View>
    </View>
  );
}
