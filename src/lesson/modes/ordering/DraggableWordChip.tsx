/*
 * Draws one word as a button that can be tapped and, once it's in the sentence, dragged. The chip
 * is moved through a handle rather than by its style. During a drag the touch handlers move it,
 * and `useFlight` keeps out of the way; otherwise `useFlight` sends it to the `place` it was
 * given. When a drag ends, the same effect takes the word from under the finger to wherever it now
 * belongs.
 */
import { type RefObject, useLayoutEffect, useRef } from 'react';
import { type GestureResponderEvent, Pressable, StyleSheet, View } from 'react-native';
import { Label } from '@/app/components/Label';
import { useAppTheme } from '@/app/theme/themes';
import { fixedLetters } from '@/platform/fixedLetters';
import { type MovingHandle, MovingView, type ScaleStep } from '@/platform/movingView';
import { isMotionReduced } from '@/platform/reduceMotion';
import type { WordFontFamilyStyle } from '@/text/fonts';
import { getHandwritingTextLineBoxStyle } from '@/text/handwriting';
import { resolvePOSPalette } from '@/text/labels';
import type { ChipSize } from './boardLayout';
import type { Rect } from './dropHint';
import { buildPalette } from './colors';
import type { WordChipItem } from './wordChips';

/**
 * How long a word takes to fly into the sentence or back to the pool.
 */
const FLIGHT_MS = 520;
/** How long the other words take to move aside for a dragged one. */
const MAKE_ROOM_MS = 160;
/**
 * The shortest move, for a word whose place changes just before its flight ends.
 */
const LEAST_MS = 16;

/**
 * The steps [scale, ms] in which a word enters the sentence. They add up to 354 + 166 = 520, the
 * length of the flight, so the word has its normal size again as it lands.
 */
const INTO_SENTENCE: readonly ScaleStep[] = [
  [1.06, 354],
  [1, 166],
];
/** The steps [scale, ms] in which a word returns to the words to choose from. */
const INTO_POOL: readonly ScaleStep[] = [...INTO_SENTENCE, [1.22, 65], [0.94, 90], [1, 80]];
/**
 * The size of a word while it's dragged; its time also serves for the way back to 1.
 */
const LIFTED: ScaleStep = [1.08, 160];

/** A touch that moves further than this is a drag, not a tap. */
const SLOP = 4;

type DragHandlers = {
  onDragStart(): void;
  /**
   * `dx` and `dy` count from where the touch began, not from the last move.
   */
  onDragMove(dx: number, dy: number): void;
  onDragEnd(dx: number, dy: number): void;
};

type DraggableWordChipProps = {
  word: WordChipItem;
  place: Rect;
  size: ChipSize;
  font: WordFontFamilyStyle;
  isPlaced: boolean;
  isDragged: boolean;
  /**
   * A locked word can be neither tapped nor dragged.
   */
  isLocked: boolean;
  /** The `zIndex`: which word is drawn over the others. */
  level: number;
  onChipPress(): void;
  drag: DragHandlers;
};

export function DraggableWordChip({
  word,
  place,
  isPlaced,
  isDragged,
  isLocked,
  level,
  onChipPress,
  drag,
  ...look
}: DraggableWordChipProps) {
  const { left, top, width, height } = place;
  const mover = useRef<MovingHandle>(null);
  const isFlying = useFlight(mover, { left, top, isPlaced, isDragged });
  const touch = useRef({ x: 0, y: 0 });
  const wayOf = ({ nativeEvent: { pageX, pageY } }: GestureResponderEvent) =>
    [pageX - touch.current.x, pageY - touch.current.y] as const;
  // Words in the pool can only be tapped.
  const canDrag = isPlaced && !isLocked;

  // Adds the whole way of the finger to the place where the drag began, so that no error builds
  // up. From left 100, a touch that went from 50 to 80 puts the word at 130.
  function follow(event: GestureResponderEvent): void {
    const [dx, dy] = wayOf(event);
    mover.current?.moveTo({ x: start.current.left + dx, y: start.current.top + dy });
    drag.onDragMove(dx, dy);
  }
  const start = useRef({ left, top });

  return (
    <MovingView
      ref={mover}
      start={{ x: left, y: top }}
      isDraggable={canDrag}
      style={[styles.chip, { width, height, zIndex: level }]}
      onStartShouldSetResponderCapture={({ nativeEvent: { pageX, pageY } }) => {
        // Noted for every touch, before it's known whether it's a tap or a drag. Returning false
        // leaves the touch to the button, so that a tap still works.
        touch.current = { x: pageX, y: pageY };
        return false;
      }}
      onMoveShouldSetResponderCapture={(event) => canDrag && wayOf(event).some((way) => Math.abs(way) > SLOP)}
      onResponderTerminationRequest={() => false}
      onResponderGrant={(event) => {
        // Kept for the whole drag, because `place` can change when the words are arranged anew,
        // and the word would then jump away from the finger. It has to be set before `follow`
        // reads it.
        start.current = { left, top };
        drag.onDragStart();
        follow(event);
        return true; // otherwise a scrolling page on Android takes over the touch
      }}
      onResponderMove={follow}
      onResponderRelease={(event) => drag.onDragEnd(...wayOf(event))}
      onResponderTerminate={(event) => drag.onDragEnd(...wayOf(event))}
    >
      <Pressable
        role="button"
        aria-label={word.text}
        aria-pressed={isPlaced}
        disabled={isLocked}
        onPress={() => !isFlying() && onChipPress()}
        style={({ pressed }) => pressed && styles.pressed}
      >
        <WordChipContent word={word} isPlaced={isPlaced} isLifted={isDragged} height={height} {...look} />
      </Pressable>
    </MovingView>
  );
}

type Way = { left: number; top: number; isPlaced: boolean; isDragged: boolean };

/** Animates the word to its place. The returned function tells whether the word is still moving. */
function useFlight(mover: RefObject<MovingHandle | null>, { left, top, isPlaced, isDragged }: Way): () => boolean {
  // A ref, as a change of it needs no new render. It starts with the current side and an end of 0,
  // so a word doesn't fly when it first appears.
  const flight = useRef({ isPlaced, endsAt: 0 });
  useLayoutEffect(() => {
    // Held in a variable for the clean-up, when the ref may already be empty.
    const chip = mover.current;
    if (!isDragged) return;
    chip?.scaleTo(LIFTED);
    return () => chip?.scaleTo([1, LIFTED[1]]);
  }, [mover, isDragged]);
  // Also runs when `isDragged` turns false. The clean-up above has then already asked for scale 1,
  // so the steps chosen here come last and win.
  useLayoutEffect(() => {
    if (isDragged) return;
    const now = performance.now();
    // Only a change between pool and sentence starts a flight. A word that just moves aside keeps
    // its size.
    if (flight.current.isPlaced !== isPlaced) {
      flight.current = { isPlaced, endsAt: now + (isMotionReduced() ? 0 : FLIGHT_MS) };
      mover.current?.scaleTo(...(isPlaced ? INTO_SENTENCE : INTO_POOL));
    }
    // If the place changes 200 ms into a flight, 320 ms remain, so the word still lands on time.
    // With no flight going on, or with reduced motion, the rest is 0 or less and `MAKE_ROOM_MS`
    // applies.
    const rest = flight.current.endsAt - now;
    mover.current?.moveTo({ x: left, y: top }, rest > 0 ? Math.max(LEAST_MS, rest) : MAKE_ROOM_MS);
  }, [mover, left, top, isPlaced, isDragged]);
  // Compares with the clock when it's called, so a press sees the state at that moment, not at the
  // last render.
  return () => performance.now() < flight.current.endsAt;
}

type WordChipContentProps = Pick<DraggableWordChipProps, 'word' | 'size' | 'font' | 'isPlaced'> & {
  isLifted: boolean;
  height: number;
};

/**
 * A placed word gets other colours and a bar at the bottom, which shows its part of speech, or the
 * accent colour if it has none.
 */
function WordChipContent({ word, size, font, isPlaced, isLifted, height }: WordChipContentProps) {
  const { dark } = useAppTheme();
  const palette = buildPalette(dark);
  const look = isPlaced ? palette.selected : palette.pool;
  return (
    <View
      style={[
        styles.face,
        { height, backgroundColor: look.background, borderColor: look.border },
        isPlaced && styles.glowing,
        isLifted && styles.lifted,
      ]}
    >
      <ChipText text={word.text} size={size} font={font} color={look.text} />
      {isPlaced ? (
        <View
          style={[styles.bar, { backgroundColor: word.pos ? resolvePOSPalette(word.pos, dark).bg : palette.accent }]}
        />
      ) : null}
    </View>
  );
}

type ChipTextProps = { text: string; size: ChipSize; font: WordFontFamilyStyle; color: string };

/**
 * Also draws the words in Board's empty slots, so that they match the chips. A text that is too
 * wide gets smaller instead of wrapping. The colour comes last in the style, because `font` can
 * bring a colour of its own.
 */
export function ChipText({ text, size, font, color }: ChipTextProps) {
  const letters = fixedLetters(size.fontSize, size.lineHeight);
  return (
    <Label
      numberOfLines={1}
      adjustsFontSizeToFit
      style={[
        styles.text,
        letters,
        { maxWidth: size.maxTextWidth },
        font,
        getHandwritingTextLineBoxStyle(font, letters.fontSize),
        { color },
      ]}
    >
      {text}
    </Label>
  );
}

const styles = StyleSheet.create({
  chip: { position: 'absolute', left: 0, top: 0 },
  pressed: { opacity: 0.86, transform: [{ scale: 0.98 }] },
  face: { alignItems: 'center', justifyContent: 'center', borderWidth: 2, borderRadius: 12, overflow: 'hidden' },
  glowing: { boxShadow: '0 4px 10px rgba(6, 182, 212, 0.12)' },
  lifted: { boxShadow: '0 10px 22px rgba(0, 0, 0, 0.22)' },
  bar: { position: 'absolute', left: 0, right: 0, bottom: 0, height: 6, opacity: 0.4 },
  text: { textAlign: 'center' },
});
