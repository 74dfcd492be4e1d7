/*
 * Shows the queued tasks of a word as a pile of cards, along with the text field that takes the
 * typing and a check mark at the end. `CardStage` reads the practice and picks a movement for a
 * card, which `TaskCard` turns into a start, a target and a timing. Measured sizes go the other
 * way: the heights of the stage and of the front card are kept in the stage's state and handed
 * down again to place and scale the cards.
 */
import { memo, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useWindow } from '@/app/screen/useWindow';
import { Icon } from '@/app/components/Icon';
import { ON_MAIN } from '@/app/theme/roles';
import { useKeyboardHeight } from '@/platform/keyboard';
import { DONE, usePracticeColors } from '../colors';
import { AnimatedView } from '../motion/AnimatedView';
import type { MotionTarget, TransitionSpec } from '../motion/transition';
import { isFrontCardExiting, type PracticeTask, cardModeOf, showsCheckmark } from '../practice';
import { usePractice } from '../practiceContext';
import { WORD_TRANSITION_TIMING as timing } from '../timing';
import { cardAt, cardHeights, cardScale, stageLift, WIDEST_STAGE } from './cardLayout';
import { FrontCard } from './FrontCard';
import { TypingField, type TypingFieldHandle } from './TypingField';

/**
 * Transitions count in seconds, so the timings in milliseconds are divided by 1000.
 */
const EXIT = timing.exitDurationMs / 1000;
const ENTER_DELAY = timing.enterDelayMs / 1000;
const TRAVEL = timing.travelDurationMs / 1000;
const FOCUS = timing.focusDurationMs / 1000;
const AT_ONCE = { duration: 0 };

/**
 * With copy and dictation queued, the dictation card is 'behind' at depth 1. When the copy task
 * has left the queue, that card is alone at depth 0 and becomes 'promoted'. Its key is still the
 * task's id, so React keeps the same element, which moves on from where it was.
 */
type CardCase = 'promoted' | 'behind' | 'leaving' | 'coming';

/** The animation of a card, by the reason why it moves. */
const WAYS: Readonly<Record<CardCase, TransitionSpec>> = {
  promoted: {
    x: AT_ONCE,
    opacity: { duration: FOCUS, delay: ENTER_DELAY },
    scale: { duration: FOCUS, delay: ENTER_DELAY },
    y: { duration: FOCUS, delay: ENTER_DELAY },
  },
  behind: { x: AT_ONCE, opacity: { duration: FOCUS }, scale: AT_ONCE, y: AT_ONCE },
  leaving: { x: { duration: EXIT }, opacity: { duration: EXIT }, scale: AT_ONCE, y: AT_ONCE },
  coming: {
    x: { duration: TRAVEL, delay: ENTER_DELAY },
    opacity: { duration: TRAVEL + FOCUS, delay: ENTER_DELAY },
    scale: { duration: FOCUS, delay: ENTER_DELAY + TRAVEL },
    y: AT_ONCE,
  },
};

const FRONT: MotionTarget = { opacity: 1, x: 0, scale: 1, y: 0 };
const GONE: MotionTarget = { opacity: 0, x: -timing.exitFinalX, scale: 1, y: 0 };
const FRONT_COMES_FROM: MotionTarget = { opacity: 0, x: timing.travelStartX, scale: timing.travelScale };

/** The cards of the present word, one behind the other. */
export function CardStage({ isLifted }: { isLifted: boolean }) {
  // The window's height decides the lift, whereas the cards are sized by the measured `room`.
  const { height } = useWindow();
  const tasks = usePractice((practice) => practice.taskQueue);
  const isBoth = usePractice((practice) => cardModeOf(practice) === 'both');
  const isLeaving = usePractice(isFrontCardExiting);
  const isDone = usePractice(showsCheckmark);
  // Lets a press on the letters of a card reach the text field, which belongs to the stage and
  // outlives the cards.
  const field = useRef<TypingFieldHandle>(null);
  /** The id of the front card once it has stopped moving. Only then does the next card appear. */
  const [settled, setSettled] = useState('');
  // Filled in by `onLayout`, so it is 0 in the first render.
  const [room, setRoom] = useState(0);
  /** The front card's height, which the cards behind it get as well. */
  const [frontHeight, setFrontHeight] = useState(0);

  const [front] = tasks;
  // While a copy card 'a' is still moving, `settled` isn't 'a', and the queue [a, b] is cut to
  // [a]. Once 'a' has settled, both are shown. When 'b' moves to the front, `settled` still holds
  // 'a', but depth 0 passes the filter regardless.
  const isRevealed = !isBoth || settled === front?.id;
  const cards = tasks.filter((_, depth) => depth === 0 || isRevealed);
  const isKeyboardShown = useKeyboardHeight() > 0;
  // The lift becomes bottom padding, which the measured height includes, so the cards are given
  // `room - lift`. An open keyboard cancels the lift.
  const lift = isLifted && !isKeyboardShown ? stageLift(height) : 0;
  return (
    <View
      onLayout={({ nativeEvent }) => setRoom(nativeEvent.layout.height)}
      style={[styles.stage, { paddingBottom: lift }]}
    >
      <TypingField ref={field} />
      {cards
        .map((task, depth) => (
          <TaskCard
            key={task.id}
            task={task}
            depth={depth}
            motion={
              depth > 0
                ? 'behind'
                : isLeaving
                  ? 'leaving'
                  : isBoth && task.mode === 'dictation' && tasks.length === 1
                    ? 'promoted'
                    : 'coming'
            }
            room={room - lift}
            frontHeight={frontHeight}
            onHeight={setFrontHeight}
            onSettled={() => depth === 0 && task.mode === 'copy' && setSettled(task.id)}
            onLettersPress={() => field.current?.openKeyboard()}
          />
        ))
        .reverse()}
      {isDone ? <Checkmark /> : null}
    </View>
  );
}

type TaskCardProps = {
  task: PracticeTask;
  depth: number;
  motion: CardCase;
  /** The height available for cards. */
  room: number;
  /**
   * Stays 0 until the front card has been laid out.
   */
  frontHeight: number;
  /**
   * Reported by the front card alone, since its height follows its content.
   */
  onHeight: (height: number) => void;
  /**
   * Runs after any completed animation of the card. The stage takes notice just for a copy card at
   * the front.
   */
  onSettled: () => void;
  onLettersPress: () => void;
};

/**
 * The outer view runs the motion, and the inner one carries the size and the scale that fits the
 * room. A card behind is an empty box: its content is mounted when it gets to the front.
 */
function TaskCard({ task, depth, motion, room, frontHeight, onHeight, onSettled, onLettersPress }: TaskCardProps) {
  const colors = usePracticeColors();
  // The second argument is half the height that the front card leaves free: a room of 600 and a
  // card of 400 give 100.
  const { width, opacity, y } = cardAt(depth, (room - frontHeight) / 2);
  const isFront = depth === 0;
  // `minHeight` is for the card's box, and the remaining sizes are props of `FrontCard`.
  const { minHeight, ...sizes } = cardHeights(room);
  const look = { backgroundColor: isFront ? colors.card : colors.cardBehind, borderColor: colors.cardBorder };
  return (
    <AnimatedView
      initial={isFront ? FRONT_COMES_FROM : { opacity: 0, y }}
      animate={motion === 'leaving' ? GONE : isFront ? FRONT : { opacity, x: 0, scale: 1, y }}
      transition={WAYS[motion]}
      onAnimationComplete={onSettled}
      style={styles.place}
    >
      <View
        onLayout={({ nativeEvent }) => isFront && onHeight(nativeEvent.layout.height)}
        style={[
          styles.card,
          look,
          { width, minHeight, height: isFront ? undefined : frontHeight },
          { transform: [{ scale: cardScale(room, frontHeight) }] },
        ]}
      >
        {isFront ? <FrontCard {...sizes} mode={task.mode} onLettersPress={onLettersPress} /> : null}
      </View>
    </AnimatedView>
  );
}

/**
 * It has no props, so `memo` spares it the stage's renders. It lies over the cards but lets
 * presses through to them.
 */
const Checkmark = memo(function Checkmark() {
  return (
    <View style={styles.markPlace}>
      <AnimatedView
        initial={{ scale: 0, opacity: 0 }}
        animate={{ scale: 1, opacity: 1, rotate: [0, 10, -10, 0] }}
        transition={{ duration: 0.4 }}
        role="img"
        aria-label="拼写正确"
        style={styles.mark}
      >
        <Icon name="check" size={72} color={ON_MAIN} />
      </AnimatedView>
    </View>
  );
});

/**
 * `place` is absolute so that the cards overlap instead of lining up in a column.
 */
const styles = StyleSheet.create({
  stage: { flex: 1, width: '100%', maxWidth: WIDEST_STAGE, alignItems: 'center', justifyContent: 'center' },
  place: { position: 'absolute', width: '100%', alignItems: 'center' },
  card: { borderRadius: 32, borderWidth: 2 },
  markPlace: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    zIndex: 100,
    pointerEvents: 'none',
  },
  mark: {
    width: 128,
    height: 128,
    borderRadius: 64,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: DONE,
  },
});
