/*
 * Draws a pill under a sentence that starts and stops a recording of the learner, and shows the
 * score in a modal. A press goes through the consent check before it opens the overlay and starts
 * the hook's recording, and a second press ends that recording. Only `isOpen` is kept here;
 * recording, scoring and the result come from the hook, and the two together decide whether the
 * overlay or the result modal is visible. Leaving the result therefore has to clear both.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { readableOn } from '@/app/theme/contrast';
import { useAppTheme } from '@/app/theme/themes';
import { withSentenceViewAlpha } from '@/text/colors';
import { PROMPT } from './colors';
import { useVoiceConsent } from './consent';
import { SPEAKING_KEY, useSpeakingKeys, withKeysAtHand } from './keys';
import { PromptOverlay } from './PromptOverlay';
import { SpeakingAssessmentResultModal } from './result/SpeakingAssessmentResultModal';
import { useSoeSpeechEvaluation } from './useSoeSpeechEvaluation';
import { VoiceConsentDialog } from './VoiceConsentDialog';

/**
 * Recording needs both `englishText` and `userId`; without either the pill is drawn but disabled.
 * The two recording callbacks go straight on to the hook.
 */
type SpeakingAssessmentPromptProps = {
  englishText?: string;
  userId?: string | null;
  accentColor?: string;
  marginTop?: number;
  onBeforeRecordStart?: () => unknown;
  onRecordEnd?: () => void;
  /** Goes on to the next question. */
  onEnterAction?: () => unknown;
};

/** A small button under a sentence, to read it aloud for a score. */
export function SpeakingAssessmentPrompt(props: SpeakingAssessmentPromptProps) {
  const { englishText = '', userId, accentColor, marginTop = 14, onEnterAction } = props;
  const { onBeforeRecordStart, onRecordEnd } = props;
  const speech = useSoeSpeechEvaluation({ userId, englishText, onBeforeRecordStart, onRecordEnd });
  const consent = useVoiceConsent();
  const [isOpen, setIsOpen] = useState(false);
  const { colors } = useAppTheme();
  const color = accentColor ?? colors.primary;
  const canSpeak = Boolean(englishText.trim() && userId);
  const isResultShown = isOpen && speech.isEvaluated;
  // A finished score blocks the toggle just like a pending one, so a press can't start a recording
  // on top of a result.
  const isBusy = speech.isEvaluated || speech.isScoring;

  function toggle(): void {
    if (isBusy || !canSpeak) return;
    // Comes before the consent question, so that a running recording can be ended at once.
    if (speech.isRecording) return speech.handlePressOut();
    // The callback may run much later, when the learner has agreed. The overlay is opened inside
    // it, so it stays shut if they decline.
    consent.ask(() => {
      setIsOpen(true);
      if (speech.micCaptureErrorMessage) speech.dismissMicCaptureError(); // whoever tries again has read the message
      speech.handlePressIn();
    });
  }
  // Hiding the overlay alone isn't enough: with a score left in the hook `isBusy` would stay true,
  // and the pill would ignore presses.
  function close(): void {
    setIsOpen(false);
    speech.resetCurrentSentence();
  }
  // Closes first, so that this sentence's overlay and score are dismissed before the next question
  // is asked for.
  function goOn(): void {
    close();
    onEnterAction?.();
  }

  // No key works while the learner is asked for consent to recording.
  const keys = consent.isAsking ? {} : { speak: toggle, enter: isOpen || isBusy ? undefined : onEnterAction && goOn };
  // While the overlay or the question for consent is open, no key reaches the page behind.
  useSpeakingKeys(!isResultShown, keys, { passesOn: !isOpen && !consent.isAsking });

  // `onRetry` leaves `isOpen` true, so the overlay takes the modal's place once the score is
  // cleared, while the modal's other two actions set `isOpen` to false.
  return (
    <>
      <PromptPill color={color} isDisabled={!canSpeak} marginTop={marginTop} onPress={toggle} />
      <VoiceConsentDialog consent={consent} />
      {isOpen && !isResultShown && (
        <PromptOverlay englishText={englishText} color={color} speech={speech} onToggle={toggle} onClose={close} />
      )}
      <SpeakingAssessmentResultModal
        visible={isResultShown}
        evaluation={speech.evaluation}
        englishText={englishText}
        replay={speech.replay}
        enterActionMode="next"
        onRetry={speech.resetCurrentSentence}
        onEnterAction={goOn}
        onClose={close}
      />
    </>
  );
}

const TITLE = `口语评测 点击或按“${SPEAKING_KEY}”开始录音`;

type PromptPillProps = { color: string; isDisabled: boolean; marginTop: number; onPress: () => void };

function PromptPill({ color, isDisabled, marginTop, onPress }: PromptPillProps) {
  const { dark } = useAppTheme();
  const title = withKeysAtHand(TITLE);
  const alpha = (share: number) => withSentenceViewAlpha(color, share);
  // Dark mode ignores `color` and takes fixed values. In light mode the parts derive from it, and
  // the text is computed against `PROMPT.lightGround`, because the real background is translucent
  // and has no single colour to compare with.
  const look = dark
    ? PROMPT.dark
    : {
        text: readableOn(PROMPT.lightGround, color),
        icon: color,
        border: alpha(0.38),
        background: alpha(0.12),
        well: alpha(0.2),
      };
  return (
    <Pressable
      role="button"
      aria-label={title}
      disabled={isDisabled}
      onPress={onPress}
      hitSlop={6}
      style={({ pressed }) => [
        styles.pill,
        { marginTop, borderColor: look.border, backgroundColor: look.background },
        pressed && styles.pressed,
        isDisabled && styles.disabled,
      ]}
    >
      <View style={[styles.well, { backgroundColor: look.well }]}>
        <Icon name="microphone" size={13} color={look.icon} />
      </View>
      <Label style={[styles.title, { color: look.text }]}>{title}</Label>
    </Pressable>
  );
}

/**
 * A radius of 999 is more than half the pill's height, which makes its ends round. `flexShrink`
 * lets a long title wrap inside the 88% instead of pushing past it.
 */
const styles = StyleSheet.create({
  pill: {
    alignSelf: 'center',
    maxWidth: '88%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingVertical: 8,
    paddingHorizontal: 14,
    borderWidth: 1,
    borderRadius: 999,
  },
  pressed: { opacity: 0.92, transform: [{ scale: 0.98 }] },
  disabled: { opacity: 0.56 },
  well: { width: 20, height: 20, borderRadius: 10, alignItems: 'center', justifyContent: 'center' },
  title: { flexShrink: 1, fontSize: 14, lineHeight: 20, fontWeight: '700' },
});
