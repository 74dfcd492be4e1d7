/*
 * Opens one word practice and draws the page that fits its current intro phase. `Typing3DInline`
 * creates the practice host from the lesson's start data and shares it through a context, from
 * which the components below read state and send events. The choice of a mode fills the page in
 * 'mode-selection', the deck of cards in the other phases before 'done', and the walkman or the
 * card stage from 'done' on. The panels are drawn beside the page, as its sibling.
 */
import { StyleSheet, View } from 'react-native';
import type { AppNavigation } from '@/app/navigation';
import { useResolvedSafeAreaInsets } from '@/app/components/safeArea';
import { usePageBack } from '@/app/screen/useBackLayer';
import { useKeyboardHeight } from '@/platform/keyboard';
import { BackgroundParticles } from './BackgroundParticles';
import { Deck } from './intro/Deck';
import { ModeCard } from './intro/ModeCard';
import { StartButton } from './intro/StartButton';
import { usePracticeColors } from './colors';
import { openPanel } from './panels';
import { PracticeActions } from './PracticeActions';
import { PracticeBar, RoundButton } from './PracticeBar';
import { PracticeLayers } from './PracticeLayers';
import { PracticeProvider, usePractice, usePracticeHost, useSendPractice } from './practiceContext';
import { CardStage } from './stage/CardStage';
import { useOpenPractice } from './useOpenPractice';
import { usePracticeResult } from './usePracticeResult';
import type { PracticeStart, WordLearnRouteParams } from './useWordLesson';
import { WordWalkmanSession } from './walkman/WordWalkmanSession';

type Typing3DInlineProps = {
  start: PracticeStart;
  params: WordLearnRouteParams;
  navigation: AppNavigation;
  /** Moves the cards up, because an on-screen keyboard covers their lower part. */
  shouldLiftCardsStage: boolean;
};

/** The practice of one word lesson. */
export function Typing3DInline({ start, params, navigation, shouldLiftCardsStage }: Typing3DInlineProps) {
  const host = useOpenPractice(start, params, navigation);
  // Takes the host as an argument, because the provider is rendered below this component and so
  // its context can't be read here.
  usePracticeResult(host);
  return (
    <PracticeProvider value={host}>
      <PracticePage isLifted={shouldLiftCardsStage} />
    </PracticeProvider>
  );
}

/**
 * A component of its own, because its practice hooks need the provider that `Typing3DInline`
 * renders above it.
 */
function PracticePage({ isLifted }: { isLifted: boolean }) {
  const colors = usePracticeColors();
  const insets = useResolvedSafeAreaInsets({
    minimumTopInset: 12,
    minimumBottomInset: 12,
    minimumLeftInset: 12,
    minimumRightInset: 12,
  });
  const phase = usePractice(({ introPhase }) => introPhase);
  const isWalkman = usePractice((practice) => practice.isWalkmanMode);
  // Both closing phases count, so the action buttons go as soon as the practice starts to finish,
  // while the walkman or the stage stays drawn.
  const isEnding = usePractice((practice) => practice.phase === 'finishing' || practice.phase === 'finished');
  const { navigateBackFromPractice } = usePracticeHost();
  // In 'done' this only opens the 'exit' panel; in earlier phases it leaves at once. The system's
  // back action and the bar's button share it, so both behave alike.
  const goBack = () => (phase === 'done' ? openPanel('exit') : void navigateBackFromPractice());
  usePageBack(goBack); // without this, going back could leave the app
  const keyboardHeight = useKeyboardHeight();

  // An open keyboard replaces the bottom inset instead of adding to it: a keyboard of 300 px with
  // an inset of 34 gives 300, and a height of 0 gives 34.
  const edges = {
    paddingTop: insets.top,
    paddingBottom: keyboardHeight || insets.bottom,
    paddingLeft: insets.left,
    paddingRight: insets.right,
  };
  // Has to stay below all hooks: the phase changes while this component is mounted, and React
  // needs the same hooks on each render.
  if (phase === 'mode-selection') return <ModeSelection edges={edges} onBack={goBack} />;
  return (
    <View style={styles.whole}>
      <View style={[styles.page, edges, { backgroundColor: colors.page }]}>
        <BackgroundParticles />
        <PracticeBar onBack={goBack} />
        {phase !== 'done' ? <Deck /> : isWalkman ? <WordWalkmanSession /> : <CardStage isLifted={isLifted} />}
        {phase === 'in' || phase === 'waiting' ? <StartButton /> : null}
        {phase === 'done' && !isEnding ? <PracticeActions /> : null}
      </View>
      {/* Outside the page's view: inside it, Android would pass the panels' touches to the cards below. */}
      <PracticeLayers />
    </View>
  );
}

/**
 * Only sends the chosen mode. The page is replaced when the practice's `introPhase` leaves
 * 'mode-selection', so nothing has to be closed here.
 */
function ModeSelection({ edges, onBack }: { edges: object; onBack: () => void }) {
  const colors = usePracticeColors();
  const send = useSendPractice();
  return (
    <View style={[styles.page, edges, { backgroundColor: colors.page }]}>
      <View style={styles.back}>
        <RoundButton icon="arrow-left" label="返回" onPress={onBack} />
      </View>
      <View style={styles.choice}>
        <ModeCard titleDelay={0.3} rowDelay={0.4} onChoose={(mode) => send({ type: 'modeChosen', mode })} />
      </View>
    </View>
  );
}

/**
 * `page` cuts off what overflows, since the deck's cards begin and end their flight 1500 px to the
 * side.
 */
const styles = StyleSheet.create({
  whole: { flex: 1 },
  page: { flex: 1, alignItems: 'center', overflow: 'hidden' },
  back: { alignSelf: 'flex-start', paddingTop: 10 },
  choice: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
