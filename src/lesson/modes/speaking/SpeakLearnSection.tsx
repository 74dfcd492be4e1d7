/*
 * Runs one speaking question: the learner reads a text aloud, and the score appears in a dialog.
 * The button and the key both go through `toggle`, which asks for consent before it starts a
 * recording. The speech hook then supplies the state that the text, the wave, the dock and the
 * dialogs draw. A score is passed to the parent as soon as it arrives, but the next question comes
 * only when the learner goes on with a passing score.
 */
import { useEffect, useEffectEvent } from 'react';
import { StyleSheet, View } from 'react-native';
import { QuestionCard } from '@/app/components/DialogCard';
import { DialogWindow, useLast } from '@/app/components/DialogWindow';
import { useWindow } from '@/app/screen/useWindow';
import { useAppTheme } from '@/app/theme/themes';
import { useVoiceConsent } from '@/speaking/consent';
import { useSpeakingKeys } from '@/speaking/keys';
import { TOO_SHORT } from '@/speaking/microphoneErrors';
import { SpeakingAssessmentResultModal } from '@/speaking/result/SpeakingAssessmentResultModal';
import { PASS_MARK, type SoeEvaluation } from '@/speaking/score';
import { useSoeSpeechEvaluation } from '@/speaking/useSoeSpeechEvaluation';
import { VoiceConsentDialog } from '@/speaking/VoiceConsentDialog';
import { LiveWaveform } from '@/speaking/waves/RecordingWaveform';
import { useRecordingWaveStyle } from '@/speaking/waves/waveStyles';
import { RecordDock } from './RecordDock';
import { SpokenText } from './SpokenText';

/** In a lower window the sound wave is hidden, because the text needs its room. */
const LEAST_HEIGHT_WITH_WAVE = 480;

/**
 * The parent owns the measured height of the text: it arrives as `textHeight`, and new
 * measurements go back through `onTextHeight`.
 */
type SpeakLearnSectionProps = {
  englishText: string;
  chineseText: string;
  userId: string | null;
  isScreenFocused: boolean;
  /** Height of the text; 0 until it's measured. */
  textHeight: number;
  onTextHeight: (height: number) => void;
  onBeforeRecordStart: () => unknown;
  onRecordEnd: () => void;
  /** Called once for each score. */
  onEvaluation: (evaluation: SoeEvaluation) => void;
  onNextQuestion: () => void;
};

/** Remounted for each question, which ends a recording that is still running. */
export function SpeakLearnSection(props: SpeakLearnSectionProps) {
  const { englishText, chineseText, userId, isScreenFocused, onBeforeRecordStart, onRecordEnd, onNextQuestion } = props;
  const { dark } = useAppTheme();
  const { height } = useWindow();
  const waveStyle = useRecordingWaveStyle();
  const speech = useSoeSpeechEvaluation({ userId, englishText, onBeforeRecordStart, onRecordEnd });
  const consent = useVoiceConsent();
  const { evaluation, resetCurrentSentence: reset } = speech;

  // Calls the newest `onEvaluation` without making it a dependency. Otherwise a parent that passes
  // a new function on each render would be told the same score again.
  const tell = useEffectEvent((arrived: SoeEvaluation) => props.onEvaluation(arrived));
  useEffect(() => {
    if (evaluation) tell(evaluation);
  }, [evaluation]);

  // Discards the recording and its score when the text changes or the page loses the focus.
  useEffect(() => reset, [isScreenFocused, englishText, reset]);

  // True while a dialog waits for an answer, about consent or a microphone problem. The button and
  // the key then do nothing.
  const isAsked = consent.isAsking || speech.micCaptureErrorMessage !== '';
  function toggle(): void {
    if (isAsked || !isScreenFocused) return;
    // A second press ends the recording. While the hook is busy otherwise, such as with scoring, a
    // press is ignored, so two attempts can't overlap.
    if (speech.isRecording) speech.handlePressOut();
    else if (!speech.isBusy) consent.ask(speech.handlePressIn);
  }
  // The keys are off while the result is open, so the speaking key can't start a recording behind
  // it. During a question they stay on but without an action.
  useSpeakingKeys(isScreenFocused && !evaluation, isAsked ? {} : { speak: toggle }, { passesOn: !isAsked });

  // Going on with a score equal to the pass mark is enough. Below it, this only clears the
  // attempt, so the same sentence can be tried again.
  function goOn(): void {
    const hasPassed = evaluation !== null && evaluation.total >= PASS_MARK;
    reset();
    if (hasPassed) onNextQuestion();
  }
  return (
    <View style={styles.page}>
      <SpokenText
        english={englishText}
        chinese={chineseText}
        evaluation={evaluation}
        problem={speech.micCaptureErrorMessage ? '' : speech.errorMessage}
        hint={speech.showTooShortHint ? TOO_SHORT : ''}
        height={props.textHeight}
        onHeight={props.onTextHeight}
      />
      {height >= LEAST_HEIGHT_WITH_WAVE && (
        <View style={styles.wave}>
          {speech.isRecording && (
            <LiveWaveform meter={speech.meter} waveStyle={waveStyle} isDarkMode={dark} height={56} compact />
          )}
        </View>
      )}
      <RecordDock speech={speech} isDisabled={isAsked} onPress={toggle} />

      <VoiceConsentDialog consent={consent} />
      <MicrophoneAlert text={speech.micCaptureErrorMessage} onClose={speech.dismissMicCaptureError} />
      <SpeakingAssessmentResultModal
        visible={evaluation !== null}
        evaluation={evaluation}
        englishText={englishText}
        replay={speech.replay}
        onRetry={reset}
        onEnterAction={goOn}
        onClose={reset}
      />
    </View>
  );
}

const ALERT_TITLE = '麦克风提醒';

/**
 * The empty text closes the dialog, so visibility follows `text` itself. The message comes from
 * `useLast` instead, because `text` is already empty when the dialog closes.
 */
function MicrophoneAlert({ text, onClose }: { text: string; onClose: () => void }) {
  const { colors } = useAppTheme();
  const shown = useLast(text);
  return (
    <DialogWindow visible={text !== ''} title={ALERT_TITLE} onClose={onClose}>
      <QuestionCard
        title={ALERT_TITLE}
        message={shown}
        answers={[{ label: '我知道了', onPress: onClose, color: colors.primary }]}
      />
    </DialogWindow>
  );
}

/**
 * The wave's box keeps its height of 60 between recordings, so the text above doesn't jump when
 * the wave, 56 high, appears.
 */
const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center' },
  wave: { height: 60, width: '100%', maxWidth: 480, alignItems: 'center', justifyContent: 'center' },
});
