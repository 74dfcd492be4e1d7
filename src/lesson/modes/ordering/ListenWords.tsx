/*
 * Runs one question in which words are put in order: a title, the board and, after an attempt, the
 * result card. Board reports each attempt to `submit`, which sends the score to the lesson and
 * opens the card. After a right answer the lesson moves on when the time is up or the card is
 * closed. After a wrong one, closing the card gives back the same board with the words as they
 * were.
 */
import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { Label } from '@/app/components/Label';
import { useWindow } from '@/app/screen/useWindow';
import { useAppTheme } from '@/app/theme/themes';
import { clamp, firstNonEmpty } from '@/app/values/values';
import { fixedLetters } from '@/platform/fixedLetters';
import { cameByItself } from '@/platform/latePresses';
import { letterScale } from '@/platform/letterScale';
import { currentItem } from '../../engine/answering';
import { useLesson, useSendLesson } from '../../machine/lessonContext';
import { useLessonSizes } from '../../views/lessonSizes';
import { useToldQuestion } from '../../views/useToldQuestion';
import { playEffectSound } from '@/sound/effects';
import { roundHalfUp } from '@/text/rounding';
import type { ExerciseProps } from '../exercises';
import { Board } from './Board';
import { buildPalette } from './colors';
import { ResultCard, type Result } from './ResultCard';

/** Time between a right answer and the next question, which comes by itself. */
const NEXT_DELAY_MS = 2000;

/** 听音选词: the learner hears a sentence, or reads it in Chinese, and puts its English words in order. */
export function ListenWords({ height }: Pick<ExerciseProps, 'height'>) {
  // The number as key gives each question a fresh `Sentence`, so no result, word order or timer is
  // carried over.
  const number = useLesson(({ question }) => question.number);
  return <Sentence key={number} height={height} />;
}

function Sentence({ height }: Pick<ExerciseProps, 'height'>) {
  const send = useSendLesson();
  const { dark } = useAppTheme();
  const title = useTitle();
  const [result, setResult] = useState<Result | null>(null);
  const [sentence, setSentence] = useState('');
  // False while a word is dragged, so that the page doesn't scroll along.
  const [isScrolling, setIsScrolling] = useState(true);
  useToldQuestion(title.text);

  useEffect(() => {
    if (result !== 'success') return;
    const timer = setTimeout(() => {
      send({ type: 'left' });
      cameByItself();
    }, NEXT_DELAY_MS);
    // Without this, a learner who goes on before the time is up would have the timer send a second
    // 'left', for the next question.
    return () => clearTimeout(timer);
  }, [result, send]);

  function submit(isRight: boolean, text: string): void {
    // Kept for the card, which shows the learner's own order.
    setSentence(text);
    // After a wrong order the sentence isn't done, but the score of this first attempt is kept.
    send({ type: 'judged', rate: isRight ? 1 : 0, isPassed: isRight });
    setResult(isRight ? 'success' : 'error');
    void playEffectSound(isRight ? 'right' : 'word-error-complete');
  }

  return (
    <>
      <ScrollView
        scrollEnabled={isScrolling}
        showsVerticalScrollIndicator={false}
        contentContainerStyle={[styles.page, { minHeight: height }, !height && styles.unmeasured]}
      >
        {title.text ? (
          <Label
            role="heading"
            style={[styles.title, title.letters, { maxWidth: title.maxWidth }, { color: buildPalette(dark).text }]}
          >
            {title.text}
          </Label>
        ) : null}
        <Board
          height={height && height - 2 * PADDING - title.height}
          onSubmitAttempt={submit}
          isJudged={result !== null}
          onDrag={(isDragging) => setIsScrolling(!isDragging)}
        />
      </ScrollView>
      {result ? (
        <ResultCard
          result={result}
          sentence={sentence}
          onClose={() => (result === 'success' ? send({ type: 'left' }) : setResult(null))}
        />
      ) : null}
    </>
  );
}

/**
 * Lies above and below the content, so it's taken off the board's height twice: a page of 700 with
 * a title of 68 leaves 600. A height of 0 is passed on as 0, which means not yet measured.
 */
const PADDING = 16;
const SIDES = 20;
/**
 * Counted in the title's height and also used as its margin; the two must agree.
 */
const BELOW_TITLE = 20;
const LEAST_TITLE_SIZE = 16;

/**
 * Works out the title's height before it's drawn, since the board needs to know what is left. Each
 * character counts as wide as the font size, which suits Chinese.
 */
function useTitle() {
  const text = useLesson((lesson) => firstNonEmpty(currentItem(lesson)?.chinese, currentItem(lesson)?.translation));
  const { width } = useWindow();
  const maxWidth = Math.min(width - 2 * SIDES, 896);
  const wanted = roundHalfUp(useLessonSizes().title * letterScale());
  // Makes the title smaller rather than leave a single character on the last line.
  const oneLine = Math.floor(maxWidth / Math.max(1, text.length));
  // In a width of 350 with a wanted size of 22, 20 characters get 17 and fit on one line. 30
  // characters would need 11, so they get 16 and two lines: 2 × 24 + 20 = 68. The inner `Math.min`
  // keeps the lower limit from passing the upper one if the wanted size is below 16.
  const fontSize = clamp(oneLine, Math.min(wanted, LEAST_TITLE_SIZE), wanted);
  const lineHeight = Math.max(24, roundHalfUp(fontSize * 1.36));
  const lines = Math.ceil((text.length * fontSize) / maxWidth);
  const height = text ? lines * lineHeight + BELOW_TITLE : 0;
  return { text, letters: fixedLetters(fontSize, lineHeight), maxWidth, height };
}

const styles = StyleSheet.create({
  page: { alignItems: 'center', justifyContent: 'center', paddingVertical: PADDING },
  // Invisible until the height is known, so that the board doesn't jump.
  unmeasured: { opacity: 0 },
  title: { marginBottom: BELOW_TITLE, fontWeight: '800', textAlign: 'center' },
});
