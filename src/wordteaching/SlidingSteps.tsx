import { type ReactNode, useEffect, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { useWindow } from '@/app/screen/useWindow';
import { DoubleTapShield, LatePressShield } from '@/app/screen/DoubleTapShield';
import type { WordLearnWord } from '@/study/content/wordLesson';
import { useNativeDriver } from '@/platform/animation';
import { announce } from '@/platform/announce';
import { LearnStep } from './steps/LearnStep';
import { PhonicsStep, SplitStep } from './steps/PuzzleSteps';
import { SpellStep } from './steps/SpellStep';
import type { StepProps } from './steps/StepFrame';
import { TranslateStep } from './steps/TranslateStep';
import { SLIDE_MS, type StepName, type Teaching, teachingSteps } from './teaching';
import type { TranslateQuestion } from './translateQuestion';
import { useTaughtWord } from './useTaughtWord';

const VIEWS: Record<StepName, (props: StepProps) => ReactNode> = {
  learn: LearnStep,
  translate: TranslateStep,
  split: SplitStep,
  phonics: PhonicsStep,
  spell: SpellStep,
};

type SlidingStepsProps = {
  word: WordLearnWord;
  teaching: Teaching;
  question: TranslateQuestion;
  send: StepProps['send'];
};

/** Shows the current step of a word, which slides in while the previous step slides out. */
export function SlidingSteps({ word, teaching, question, send }: SlidingStepsProps) {
  const { taught, isLoading } = useTaughtWord(word);
  const { step, leaving, direction } = teaching;
  const shown = leaving ? [leaving, step] : [step];
  useToldStep(step, word);
  // Only this step never comes by itself: 开始练习 has asked for it.
  const Shield = step === 'translate' ? DoubleTapShield : LatePressShield;
  return (
    <View style={styles.area}>
      {shown.map((name) => {
        const Step = VIEWS[name];
        return (
          <Layer key={name} isLeaving={name === leaving} isMoving={leaving !== null} direction={direction}>
            <Step
              word={taught}
              isWordDetailLoading={isLoading}
              question={question}
              isMoving={leaving !== null}
              send={send}
            />
          </Layer>
        );
      })}
      {/* A finished word goes on by itself, to a page whose button is in the same place. */}
      <Shield key={`${teaching.index} ${step}`} />
    </View>
  );
}

/** Screen readers announce each new step, since the button that they were on is gone. */
function useToldStep(step: StepName, { display, chinese }: WordLearnWord): void {
  const { label, description } = teachingSteps[step];
  const asked = { learn: display, translate: display, split: '', phonics: '', spell: chinese }[step];
  const text = [label, description, asked].filter(Boolean).join('，');
  useEffect(() => announce(text), [text]);
}

type LayerProps = { isLeaving: boolean; isMoving: boolean; direction: 1 | -1; children: ReactNode };

/** Slides a step in or out, except the first step of a word. */
function Layer({ isLeaving, isMoving, direction, children }: LayerProps) {
  const { width } = useWindow();
  const [place] = useState(() => new Animated.Value(isMoving ? direction : 0));
  useEffect(() => {
    const toValue = isLeaving ? -direction : 0;
    const slide = Animated.timing(place, { toValue, duration: SLIDE_MS, useNativeDriver });
    slide.start();
    return () => slide.stop();
  }, [place, isLeaving, direction]);
  const translateX = place.interpolate({ inputRange: [-1, 1], outputRange: [-width, width] });
  const opacity = isLeaving ? place.interpolate({ inputRange: [-1, 0, 1], outputRange: [0.72, 1, 0.72] }) : 1;
  return (
    <Animated.View
      style={[styles.layer, isMoving && styles.untouchable, { opacity, transform: [{ translateX }] }]}
      aria-hidden={isLeaving}
    >
      {children}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  area: { flex: 1, overflow: 'hidden' },
  layer: { ...StyleSheet.absoluteFill },
  untouchable: { pointerEvents: 'none' },
});
