/*
 * Provides the frame and the small shared parts from which the teaching steps are built.
 * `StepFrame` puts a step's content into a scrolling card, with an optional heading above the
 * content and the main button below the card. `StepLine` and `SoundButton` are placed inside by
 * the steps themselves. Nothing here keeps state: the steps decide through props when the button
 * is enabled, when an answer counts as missed and which button is lit.
 */
import type { ReactNode } from 'react';
import { Pressable, ScrollView, type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { usePalette } from '../colors';
import type { TaughtWord } from '../taughtWord';
import { type StepName, type TeachingEvent, teachingSteps, titleOf } from '../teaching';
import type { TranslateQuestion } from '../translateQuestion';

/** Shown after a wrong answer, since some learners can't tell red from green. */
export const WRONG = '答案不对，请再试一次';

/**
 * The steps share one set of props, even where a step has no use for some of them; the spelling
 * step, for instance, ignores `question`.
 */
export type StepProps = {
  word: TaughtWord;
  /** The word's dictionary document is still loading. */
  isWordDetailLoading: boolean;
  question: TranslateQuestion;
  /** The step is sliding in or out, and takes no taps. */
  isMoving: boolean;
  /**
   * Tells the teaching flow what happened, for example `solved` when the learner has finished the
   * step.
   */
  send: (event: TeachingEvent) => void;
};

type StepFrameProps = {
  /**
   * Chooses the title and the description in the heading.
   */
  step: StepName;
  isMoving: boolean;
  /**
   * Both the visible text of the button and its name for screen readers.
   */
  button: string;
  /**
   * When false, the button stays visible but is faded and takes no presses. Steps that leave it
   * out have an enabled button.
   */
  isReady?: boolean;
  hasHeading?: boolean;
  /** Narrow margins and no button: for low windows, in steps that go on by themselves. */
  isBare?: boolean;
  /**
   * Never called in a bare frame, which has no button, so such a step needs another way to go on.
   */
  onButtonPress: () => void;
  children: ReactNode;
};

export function StepFrame(props: StepFrameProps) {
  const { step, isMoving, button, isReady = true, hasHeading = true, isBare, onButtonPress, children } = props;
  const palette = usePalette();
  // The two reasons for a disabled button look different: a step that isn't ready fades it to
  // 0.42, and a moving step hides it. `hidden` comes later in the style list, so its opacity of 0
  // wins when both apply.
  const isEnabled = isReady && !isMoving;
  // The hidden button keeps its place, so the card doesn't change height when the movement ends.
  // `keyboardShouldPersistTaps` lets a tap reach the buttons in the card while the keyboard is
  // open, instead of only closing it.
  return (
    <View style={styles.step}>
      <View style={[styles.card, { backgroundColor: palette.card, borderColor: palette.border }]}>
        <ScrollView
          nestedScrollEnabled
          keyboardShouldPersistTaps="handled"
          showsVerticalScrollIndicator={false}
          contentContainerStyle={[styles.content, isBare && styles.bareContent]}
        >
          {hasHeading && (
            <>
              <Label role="heading" style={[styles.title, { color: palette.primary }]}>
                {titleOf(step)}
              </Label>
              <Label style={[styles.description, { color: palette.muted }]}>{teachingSteps[step].description}</Label>
            </>
          )}
          {children}
        </ScrollView>
      </View>
      {isBare ? null : (
        <Pressable
          role="button"
          aria-label={button}
          disabled={!isEnabled}
          onPress={onButtonPress}
          style={({ pressed }) => [
            styles.button,
            { backgroundColor: palette.primary },
            !isReady && styles.disabled,
            isMoving && styles.hidden,
            pressed && styles.pressed,
          ]}
        >
          <Label style={[styles.buttonText, { color: palette.onPrimary }]}>{button}</Label>
          <Icon name="chevron-right" size={22} color={palette.onPrimary} />
        </Pressable>
      )}
    </View>
  );
}

/**
 * The content is a plain string because the line shows either it or the message for a wrong
 * answer, never both.
 */
type StepLineProps = { isMissed: boolean; style: StyleProp<TextStyle>; children: string };

/** The step's instruction; after a wrong answer it asks to try again, until the learner's next input. */
export function StepLine({ isMissed, style, children }: StepLineProps) {
  const palette = usePalette();
  return (
    <Label style={[style, { color: isMissed ? palette.feedbackWrongText : palette.muted }]}>
      {isMissed ? WRONG : children}
    </Label>
  );
}

type RoundButtonProps = {
  label: string;
  onPress: () => void;
  disabled?: boolean;
  /** Whether the button has the accent colour, as it has while its sound is playing. */
  isLit?: boolean;
  /**
   * The diameter of the circle. The icon is half as large, so 36 gives an icon of 18, and the
   * default 52 one of 26.
   */
  size?: number;
  style?: StyleProp<ViewStyle>;
};

/**
 * A button without `isLit` always has the accent colour; pass it to show whether the sound is
 * playing. The caller's `style` comes last and can override the look, including the opacity for
 * disabled and pressed.
 */
export function SoundButton({ label, onPress, disabled = false, isLit = true, size = 52, style }: RoundButtonProps) {
  const palette = usePalette();
  return (
    <Pressable
      role="button"
      aria-label={label}
      disabled={disabled}
      hitSlop={8}
      onPress={onPress}
      style={({ pressed }) => [
        styles.round,
        { width: size, height: size, borderRadius: size / 2 },
        { backgroundColor: isLit ? palette.primary : palette.compactAudio },
        disabled && styles.disabled,
        pressed && styles.pressed,
        style,
      ]}
    >
      <Icon name="volume-high" size={size / 2} color={isLit ? palette.onPrimary : palette.primary} />
    </Pressable>
  );
}

/**
 * The card takes the height that the button leaves, and on wide windows the step stays centred at
 * 640. `bareContent` has to repeat `paddingBottom`, because the 24 from `content` would otherwise
 * win over the general `padding`.
 */
const styles = StyleSheet.create({
  step: { flex: 1, width: '100%', maxWidth: 640, alignSelf: 'center', paddingHorizontal: 16, gap: 14 },
  card: { flex: 1, borderRadius: 24, borderWidth: 1, overflow: 'hidden' },
  content: { flexGrow: 1, padding: 20, paddingBottom: 24 },
  bareContent: { padding: 8, paddingBottom: 8 },
  title: { fontSize: 16, lineHeight: 24, fontWeight: '800' },
  description: { fontSize: 14, lineHeight: 20, marginTop: 2 },
  button: {
    height: 54,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    borderRadius: 18,
  },
  buttonText: { fontSize: 17, lineHeight: 24, fontWeight: '800' },
  round: { alignItems: 'center', justifyContent: 'center', alignSelf: 'center' },
  disabled: { opacity: 0.42 },
  hidden: { opacity: 0 },
  pressed: { opacity: 0.76, transform: [{ scale: 0.97 }] },
});
