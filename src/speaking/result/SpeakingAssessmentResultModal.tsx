/*
 * Shows an evaluation in a layer above the page and connects it to the keys, the back action,
 * sounds and the word popup. The exported component renders nothing until it is visible and has an
 * evaluation, then mounts the inner one under a key. Mounting plays the sound for a pass or a
 * failure, and a separate effect plays the recording once there is one. Buttons and keys alike end
 * in the caller's three actions, and the modal never hides itself.
 */
import { useEffect, useEffectEvent } from 'react';
import { StyleSheet, View } from 'react-native';
import { Portal } from 'react-native-paper';
import { useStore } from 'zustand';
import { Veil } from '@/app/components/DialogCard';
import { KeysPassOn } from '@/app/components/DialogWindow';
import { useResolvedSafeAreaInsets } from '@/app/components/safeArea';
import { showToast } from '@/app/components/notify';
import { LatePressShield } from '@/app/screen/DoubleTapShield';
import { useBackLayer } from '@/app/screen/useBackLayer';
import { useAppTheme } from '@/app/theme/themes';
import { asRecord, toText } from '@/app/values/values';
import { PageLayer } from '@/platform/pageLayer';
import { playEffectSound } from '@/sound/effects';
import { cleanWordForLookup } from '@/dictionary/cleanWord';
import { useWordOverlays } from '@/dictionary/useWordOverlays';
import { WordOverlays } from '@/dictionary/WordOverlays';
import { useSpeakingColors } from '../colors';
import { useSpeakingKeys } from '../keys';
import type { Replay } from '../replay';
import { PASS_MARK, type SoeEvaluation } from '../score';
import { ResultCard } from './ResultCard';

/**
 * `onEnterAction` is called for Enter in either mode. `enterActionMode` only changes what the card
 * offers, so the caller's action has to agree with it.
 */
export type ResultActions = { onRetry: () => void; onEnterAction: () => void; onClose: () => void };

type ResultProps = ResultActions & {
  evaluation: SoeEvaluation;
  englishText: string;
  replay: Replay;
  /** "score": Enter goes on after a pass, and otherwise tries again. */
  enterActionMode?: 'score' | 'next';
};

type ResultModalProps = Omit<ResultProps, 'evaluation'> & { visible: boolean; evaluation: SoeEvaluation | null };

/**
 * The early return is kept apart from `ShownResult`, whose hooks can then rely on an evaluation
 * and run only while the result is shown.
 */
export function SpeakingAssessmentResultModal({ visible, evaluation, ...props }: ResultModalProps) {
  if (!visible || !evaluation) return null;
  // Tells apart two attempts at the same sentence with equal totals, which would otherwise share a
  // key and not be mounted anew.
  const session = toText(asRecord(evaluation.finalMessage).sessionId);
  // A new `key` for each score mounts the result anew, so that it plays its sound again.
  return <ShownResult key={`${session}:${evaluation.total}:${props.englishText}`} {...props} evaluation={evaluation} />;
}

/** In "May I", a tap on "May" looks up the verb "may" instead of the month "May". */
const MAY_ASKS = /\bMay (I|we|you|he|she|it|they)\b/;

function ShownResult({ evaluation, englishText, replay, enterActionMode = 'score', ...actions }: ResultProps) {
  const { dark } = useAppTheme();
  const { resultVeil } = useSpeakingColors();
  const { top, bottom } = useResolvedSafeAreaInsets({ minimumTopInset: 12, minimumBottomInset: 12 });
  const words = useWordOverlays();
  // A total equal to the pass mark is a pass, just as in the choice of the tier.
  const hasPassed = evaluation.total >= PASS_MARK;
  useBackLayer(true, actions.onClose);
  // The speaking key does the same as the retry button, and Enter the same as the Enter hint.
  useSpeakingKeys(true, { speak: actions.onRetry, enter: actions.onEnterAction }, { passesOn: false });
  useReplayOnce(replay);

  // As an effect event this sees current values without being a dependency, so the effect below
  // can keep its empty list and run once per mount.
  const celebrate = useEffectEvent(() => {
    void playEffectSound(hasPassed ? 'right' : 'word-error-complete');
    if (!hasPassed) showToast('口语评测未达标，请重新评测', 'error');
  });
  useEffect(() => celebrate(), []);

  function openWord(word: string): void {
    const isVerb = word === 'May' && MAY_ASKS.test(englishText);
    // A tap does nothing if no word is left to look up after cleaning.
    if (cleanWordForLookup(word)) words.openPopup({ word: isVerb ? 'may' : word });
  }
  // Later siblings lie on top, so the veil comes first and takes only the presses beside the card,
  // which close the result. The next item is also offered after a failure if the mode is 'next'.
  return (
    <>
      <Portal>
        <PageLayer title="测评">
          <View style={[StyleSheet.absoluteFill, styles.window, { paddingTop: top, paddingBottom: bottom }]}>
            <Veil color={resultVeil} onPress={actions.onClose} />
            <ResultCard
              {...actions}
              evaluation={evaluation}
              englishText={englishText}
              replay={replay}
              offersNext={hasPassed || enterActionMode === 'next'}
              onWordPress={openWord}
            />
            <LatePressShield />
          </View>
        </PageLayer>
      </Portal>
      <KeysPassOn value>
        <WordOverlays words={words} isDark={dark} />
      </KeysPassOn>
    </>
  );
}

/** Plays the learner's recording once, as soon as it's ready. */
function useReplayOnce(replay: Replay): void {
  // Selects just this flag, so that progress during playback doesn't re-render the whole result.
  const hasRecordedAudio = useStore(replay, (state) => state.hasRecordedAudio);
  // Runs on mount if there is a recording already, or else when the flag turns true. While it
  // stays true, re-renders don't start the sound again.
  useEffect(() => {
    if (hasRecordedAudio) void replay.playRecordedAudio();
  }, [replay, hasRecordedAudio]);
}

const styles = StyleSheet.create({ window: { alignItems: 'center', justifyContent: 'center' } });
