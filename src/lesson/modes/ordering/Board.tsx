/*
 * Draws the board on which the learner taps or drags words into a sentence and then submits it.
 * `useOrdering` holds the order and the drag, and `layOutBoard` turns the words and the available
 * space into rectangles. Each word is drawn at its place in the sentence or, if it has none, in
 * its slot below. Taps and drags go back to `useOrdering`; the changed sentence gives new places,
 * to which the chips then move. The parent hears of attempts and drags, and answers with
 * `isJudged`.
 */
import { type ComponentRef, useEffect, useMemo, useRef, useState } from 'react';
import { Animated, Easing, Pressable, StyleSheet, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { useKeys } from '@/app/keys/keyLayers';
import { useWindow } from '@/app/screen/useWindow';
import { ON_MAIN } from '@/app/theme/roles';
import { useAppTheme } from '@/app/theme/themes';
import { useLessonSizes, useWordStyle } from '../../views/lessonSizes';
import { useNativeDriver } from '@/platform/animation';
import { hardwareKeys } from '@/platform/hardwareKeys';
import { letterScale } from '@/platform/letterScale';
import { ToldAsOne } from '@/platform/toldAsOne';
import { layOutBoard } from './boardLayout';
import { ChipText, DraggableWordChip } from './DraggableWordChip';
import type { Rect } from './dropHint';
import { buildPalette, SUBMIT } from './colors';
import { useOrdering } from './useOrdering';

type BoardProps = {
  /**
   * At 0 the height isn't known yet, and the layout then doesn't shrink words to fit it.
   */
  height: number;
  /** `sentence`: the words in the order in which the learner has put them. */
  onSubmitAttempt(isRight: boolean, sentence: string): void;
  /** The result card covers the board. */
  isJudged: boolean;
  /**
   * Called with true when a drag starts and false when it ends, so that the parent can hold the
   * page still meanwhile.
   */
  onDrag(isDragging: boolean): void;
};

/** The sentence that the learner builds, and below it the words to choose from. */
export function Board({ height, onSubmitAttempt, isJudged, onDrag }: BoardProps) {
  const { dark } = useAppTheme();
  const palette = buildPalette(dark);
  const ordering = useOrdering();
  const { words, slots, sentence, dragged, isLocked, isComplete } = ordering;
  const { width } = useWindow();
  const wordSize = useLessonSizes().english * letterScale();
  const font = useWordStyle();
  // The learner's order is needed here, not just the words: it can wrap into more rows than the
  // right order does, which makes the box higher and moves the pool down.
  const layout = useMemo(
    () => layOutBoard({ words, slots, width, height, wordSize, font, sentence }),
    [words, slots, width, height, wordSize, font, sentence],
  );
  // Holds only the words that are in the sentence, so `places.has(id)` tells a placed word from
  // one still in the pool.
  const places = useMemo(() => layout.placesOf(sentence), [layout, sentence]);
  const text = sentence.map((id) => words.find((word) => word.id === id)?.text).join(' ');
  // Shared by the Enter key and the button, so that both report the same attempt.
  const submit = () => onSubmitAttempt(ordering.isRight, text);

  // The handler returns `submit` for Enter and false for other keys, and doesn't call it itself.
  // It's off while the result card is up, because Enter closes that card and must not submit the
  // same sentence again.
  useKeys(isComplete && !isJudged, ({ key }) => key === 'Enter' && submit, { passesOn: true });

  return (
    <View style={{ width: layout.boardWidth, height: layout.height }}>
      <View
        style={[
          styles.box,
          frame(layout.box),
          { backgroundColor: palette.target.background, borderColor: palette.target.border },
        ]}
      >
        {sentence.length ? (
          // Tells screen readers the sentence so far: the buttons of its words aren't in that order.
          <ToldAsOne text={`已选：${text}`} style={StyleSheet.absoluteFill} />
        ) : (
          <Label style={[styles.empty, { color: palette.dimText }]}>
            {words.length ? '请选择单词拼成句子...' : '暂无句子'}
          </Label>
        )}
      </View>
      <View style={[styles.pool, frame(layout.pool), ordering.isOverPool && { backgroundColor: palette.hovered }]}>
        {words.length ? null : <Label style={[styles.empty, { color: palette.dimText }]}>词池已清空</Label>}
      </View>
      {slots.map(({ id, text }) => (
        <View
          key={id}
          aria-hidden
          style={[
            styles.slot,
            frame(layout.slots.get(id)!),
            { borderColor: palette.placeholder.border, backgroundColor: palette.placeholder.background },
            isComplete && styles.faint,
          ]}
        >
          <ChipText text={text} size={layout.chip} font={font} color={palette.placeholder.text} />
        </View>
      ))}
      {slots.map((word) => {
        // The chips follow the fixed order of the slots, not that of the sentence, and are keyed
        // by id. So a chip stays mounted when its word changes sides, and can fly from its old
        // place to the new one. The layout has a slot for each of these ids, so a word without a
        // place in the sentence still has a rectangle.
        const { id } = word;
        const isPlaced = places.has(id);
        return (
          <DraggableWordChip
            key={id}
            word={word}
            place={(places.get(id) ?? layout.slots.get(id))!}
            size={layout.chip}
            font={font}
            isPlaced={isPlaced}
            isDragged={dragged === id}
            isLocked={isLocked}
            level={ordering.latest === id ? 3 : isPlaced ? 2 : 1}
            onChipPress={() => ordering.tap(id)}
            drag={{
              onDragStart() {
                // Must be paired with `onDrag(false)` below: the page can't be scrolled in
                // between.
                onDrag(true);
                ordering.startDrag(id, layout);
              },
              onDragMove: (dx, dy) => ordering.moveDrag(dx, dy, layout),
              onDragEnd(dx, dy) {
                // The chip calls this for a touch that was taken away, too, so the page doesn't
                // stay locked.
                onDrag(false);
                ordering.endDrag(dx, dy, layout);
              },
            }}
          />
        );
      })}
      {sentence.length && !ordering.isSolved ? (
        <Pressable
          role="button"
          aria-label="重置已选单词"
          hitSlop={8}
          disabled={dragged !== null}
          onPress={ordering.reset}
          style={({ pressed }) => [
            styles.reset,
            { backgroundColor: palette.reset.background, borderColor: palette.reset.border },
            pressed && styles.pressed,
          ]}
        >
          <Icon name="restore" size={16} color={palette.accent} />
        </Pressable>
      ) : null}
      {isComplete && !dragged && !isJudged ? <SubmitButton area={layout.pool} onPress={submit} /> : null}
    </View>
  );
}

/**
 * The rectangles of the box, the pool and the slots all count from the board's top left corner, so
 * they can be used as they are.
 */
const frame = ({ left, top, width, height }: Rect) => ({ position: 'absolute', left, top, width, height }) as const;

/** Takes the place of the words to choose from, once all of them are in the sentence. */
function SubmitButton({ area, onPress }: { area: Rect; onPress(): void }) {
  // Created once and kept: a new value at each render would start the fade again from 0.
  const [shown] = useState(() => new Animated.Value(0));
  const button = useRef<ComponentRef<typeof Pressable>>(null);
  // Runs at each mount. Board removes the button while a word is dragged, so after a drag that
  // leaves the sentence complete, it fades in and takes the focus again.
  useEffect(() => {
    button.current?.focus(); // so that keyboard users can submit at once
    const easing = Easing.out(Easing.cubic);
    Animated.timing(shown, { toValue: 1, duration: 220, easing, useNativeDriver }).start();
  }, [shown]);
  // The button rises as it appears: halfway through, at 0.5, it's still 5 below its final
  // position.
  const translateY = shown.interpolate({ inputRange: [0, 1], outputRange: [10, 0] });
  return (
    <Animated.View style={[styles.submitArea, frame(area), { opacity: shown, transform: [{ translateY }] }]}>
      <Pressable
        ref={button}
        role="button"
        aria-label="提交练习"
        hitSlop={8}
        onPress={onPress}
        style={({ pressed }) => [styles.submit, pressed && styles.submitPressed]}
      >
        <Icon name="check-circle-outline" size={24} color={ON_MAIN} />
        <Label style={styles.submitText}>提交练习</Label>
        {hardwareKeys.hasKeyboard() ? <Label style={styles.key}>Enter ↵</Label> : null}
      </Pressable>
    </Animated.View>
  );
}

/**
 * `reset` and `submitArea` lie at 4, above the chips, whose level is 1 to 3. `submitArea` covers
 * the whole pool, but with 'box-none' only the button in it takes touches.
 */
const styles = StyleSheet.create({
  box: { alignItems: 'center', justifyContent: 'center', borderWidth: 2, borderRadius: 24 },
  pool: { alignItems: 'center', justifyContent: 'center', borderRadius: 16 },
  empty: { paddingHorizontal: 12, fontSize: 18, lineHeight: 28, fontWeight: '500', textAlign: 'center' },
  slot: { alignItems: 'center', justifyContent: 'center', borderWidth: 2, borderStyle: 'dashed', borderRadius: 12 },
  faint: { opacity: 0.25 },
  /** Further to the right, the page would cut the reset button off. */
  reset: {
    position: 'absolute',
    top: -14,
    right: 0,
    zIndex: 4,
    alignItems: 'center',
    justifyContent: 'center',
    width: 30,
    height: 30,
    borderWidth: 1,
    borderRadius: 15,
  },
  pressed: { opacity: 0.88, transform: [{ scale: 0.95 }] },
  submitArea: { zIndex: 4, alignItems: 'center', justifyContent: 'center', pointerEvents: 'box-none' },
  submit: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: 56,
    paddingHorizontal: 28,
    borderRadius: 28,
    backgroundColor: SUBMIT.ground,
    boxShadow: '0 8px 20px rgba(6, 182, 212, 0.32)',
  },
  submitPressed: { backgroundColor: SUBMIT.pressed, transform: [{ scale: 0.95 }] },
  submitText: { color: ON_MAIN, fontSize: 18, fontWeight: '900' },
  key: {
    paddingHorizontal: 8,
    paddingVertical: 2,
    borderRadius: 6,
    backgroundColor: SUBMIT.key,
    color: ON_MAIN,
    fontSize: 12,
  },
});
