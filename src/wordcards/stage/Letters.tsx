/*
 * Draws the spelling as rows of letters on guide lines, with hints for what is still to be typed,
 * badges for errors and a caret at the next letter. `Letters` computes the layout once for a
 * spelling and window width and passes it down. Below it, `stateOf` turns the practice into the
 * state of one letter, from which both the colours and the badge follow. Colours and the caret's
 * position are applied through `useLook`, so they follow the practice machine without a new
 * layout.
 */
import { memo, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Line } from 'react-native-svg';
import { Label } from '@/app/components/Label';
import { useWindow } from '@/app/screen/useWindow';
import { useLearnSettings } from '@/app/settings/useLearnSettings';
import { ON_MAIN } from '@/app/theme/roles';
import { BlurredText } from '@/platform/blurredText';
import { fixedLetters } from '@/platform/fixedLetters';
import { movedRight, SEEN, UNSEEN, useLook } from '@/platform/look';
import { ownColors } from '@/platform/ownColors';
import { type Sign, signsOf } from '../letters';
import { BADGE, usePracticeColors } from '../colors';
import { isFrontCardExiting, type Practice, type TaskMode } from '../practice';
import { usePractice, usePracticeHost } from '../practiceContext';
import { BlinkingCaret } from './BlinkingCaret';
import { getNativeLetterBlurModel, type LetterLayout, letterLayout, rowsOf } from './letterLayout';

type LettersProps = { spelling: string; mode: TaskMode };

/** Each letter subscribes to the practice, so that typing re-renders only that letter. */
export const Letters = memo(function Letters({ spelling, mode }: LettersProps) {
  const window = useWindow();
  // The same array is kept while the spelling stays the same. The layout and the rows depend on
  // it, and a new one would defeat the `memo` of the letters.
  const signs = useMemo(() => signsOf(spelling), [spelling]);
  const layout = useMemo(() => letterLayout(signs, window.width), [signs, window.width]);
  const { width, height, margin, cell } = layout;
  // Selects a boolean, so the rows are rendered again when the first error appears or the last one
  // goes, but not for errors in between.
  const hasErrors = usePractice(({ letterErrors }) => letterErrors.length > 0);
  const hidesHint = usePractice((practice) => practice.hideDictationHint);
  // Copying shows the letters faintly. Dictation blurs them, or shows nothing if the learner has
  // hidden the hint.
  const hint = mode === 'copy' ? 'ghost' : hidesHint ? 'none' : 'blurred';
  const rows = useMemo(() => rowsOf(signs, layout.perRow), [signs, layout]);
  return (
    <View aria-hidden style={[styles.letters, ownColors, hasErrors && styles.roomForBadges]}>
      {rows.map((row, place) => {
        // Errors widen the gap so that badges fit between rows. The last row has none, as
        // `roomForBadges` makes the space below it.
        const gap = place === rows.length - 1 ? 0 : hasErrors ? layout.gapWithErrors : layout.gap;
        return (
          // Without `width`, Android would cut the guide lines of a long word at the card's width.
          <View key={place} style={[styles.row, { width: row.length * cell, minHeight: height, marginBottom: gap }]}>
            <GuideLines count={row.length} layout={layout} />
            {row.map((sign, column) => (
              <View key={column} style={{ width, height, marginHorizontal: margin }}>
                <Letter sign={sign} hint={hint} layout={layout} />
              </View>
            ))}
            <Caret row={row} layout={layout} />
          </View>
        );
      })}
    </View>
  );
});

/** Four guide lines to write on, as in an exercise book. */
const GuideLines = memo(function GuideLines({ count, layout }: { count: number; layout: LetterLayout }) {
  const { line } = usePracticeColors();
  // Equal to the row's width, so the lines run under all its letters. A stroke 1 wide at `y + 0.5`
  // covers the span from `y` to `y + 1`.
  const width = count * layout.cell;
  return (
    <Svg width={width} height={layout.height} style={styles.lines}>
      {layout.lines.map((y) => (
        <Line
          key={y}
          x1={0}
          x2={width}
          y1={y + 0.5}
          y2={y + 0.5}
          stroke={line}
          strokeWidth={1}
          strokeDasharray={[layout.dash.length, layout.dash.gap]}
        />
      ))}
    </Svg>
  );
});

type LetterState = 'open' | 'right' | 'wrong';

/**
 * Signs that aren't typed count as right from the start, and so does the whole word while the card
 * leaves. The null check must come first, since `null >= 0` is true in JavaScript. With two
 * letters typed and an error at index 1, letter 0 is 'right', 1 is 'wrong' and 2 is 'open'.
 */
function stateOf(practice: Practice, letter: number | null): LetterState {
  if (letter === null || isFrontCardExiting(practice)) return 'right';
  if (letter >= practice.typedText.length) return 'open';
  return practice.letterErrors.some(({ index }) => index === letter) ? 'wrong' : 'right';
}

type LetterProps = { sign: Sign; hint: 'ghost' | 'blurred' | 'none'; layout: LetterLayout };

/** A letter, or the hint in its place until the letter is typed. */
const Letter = memo(function Letter({ sign, hint, layout }: LetterProps) {
  const colors = usePracticeColors();
  const { machine } = usePracticeHost();
  const level = useLearnSettings(({ bookSettings }) => bookSettings.wordLearnBlur);
  const { width, height, fontSize, lift } = layout;
  const { useSvgBlur, stdDeviation, filterPadding, opacity } = getNativeLetterBlurModel(level, layout.letterScale);
  // If the model rules out the SVG blur, the letter itself serves as the hint, in the hint's
  // colour.
  const isBlurred = hint === 'blurred' && useSvgBlur;
  // One object for each state, built ahead, so that a look that hasn't changed is the same object.
  const looks = useMemo(() => {
    // The letter is hidden here in a blurred hint because `BlurredText` is drawn in its place.
    const isHidden = isBlurred || hint === 'none';
    return {
      open: { color: hint === 'ghost' ? colors.ghost : colors.hint, ...(isHidden ? UNSEEN : SEEN) },
      right: { color: sign.letter === null ? colors.quiet : colors.right, ...SEEN },
      wrong: { color: colors.wrong, ...SEEN },
    };
  }, [colors, hint, isBlurred, sign.letter]);
  const letter = useLook(machine, () => looks[stateOf(machine.getState(), sign.letter)]);
  // The reverse of the letter's look: the blurred copy disappears in the same step in which the
  // typed letter becomes visible.
  const shade = useLook(machine, () => (stateOf(machine.getState(), sign.letter) === 'open' ? SEEN : UNSEEN));
  return (
    <>
      <Label
        ref={letter.ref}
        style={[styles.letter, { width, ...fixedLetters(fontSize, height), top: -lift }, letter.style]}
      >
        {sign.text}
      </Label>
      {isBlurred && sign.letter !== null && (
        <View ref={shade.ref} style={[StyleSheet.absoluteFill, shade.style]}>
          <BlurredText
            text={sign.text}
            width={width}
            height={height}
            fontSize={fontSize}
            color={colors.hint}
            opacity={opacity}
            deviation={stdDeviation}
            padding={filterPadding}
          />
        </View>
      )}
      <Badge letter={sign.letter} layout={layout} />
    </>
  );
});

/** The wrong letter that was typed in this place. */
function Badge({ letter, layout: { badgeTop, cell } }: { letter: number | null; layout: LetterLayout }) {
  // Goes through `stateOf` rather than straight to the errors, so that the badge vanishes when the
  // card leaves, even if the error is still listed. The selector returns just this letter's value,
  // so errors elsewhere don't render this badge again.
  const actual = usePractice((practice) =>
    stateOf(practice, letter) === 'wrong'
      ? practice.letterErrors.find(({ index }) => index === letter)?.actual
      : undefined,
  );
  if (actual === undefined) return null;
  return (
    <View style={[styles.badgePlace, { top: badgeTop }]}>
      {/* Narrower than a letter's cell, so that it doesn't cover the badge of the next letter. */}
      <Label style={[styles.badge, fixedLetters(16, BADGE_HEIGHT), { width: Math.min(WIDEST_BADGE, cell - 1) }]}>
        {actual === ' ' ? '␣' : actual}
      </Label>
    </View>
  );
}

type CaretProps = { row: readonly Sign[]; layout: LetterLayout };

/** The caret before the next letter, if that letter is in this row. */
function Caret({ row, layout }: CaretProps) {
  const { machine } = usePracticeHost();
  const { margin, cell, caret } = layout;
  // One position for each column, counted in cells: with a cell of 30, column 2 is moved by 60.
  const places = useMemo(() => row.map((_, column) => ({ ...movedRight(column * cell), ...SEEN })), [row, cell]);
  const { ref, style } = useLook(machine, () => {
    const practice = machine.getState();
    // The count of typed letters is also the number of the next one. In a row with letters 8 to
    // 11, nine typed letters give column 1. If the next letter is in another row or the word is
    // complete, the result is -1, for which `places` has no entry, and the caret is put away.
    const column = row.findIndex(({ letter }) => letter === practice.typedText.length);
    return (!isFrontCardExiting(practice) && places[column]) || AWAY;
  });
  return (
    <View ref={ref} style={[styles.caretPlace, { left: margin }, caret, style]}>
      <BlinkingCaret />
    </View>
  );
}

/**
 * The upper limit for wide cells: a cell of 30 gets a badge of 29, a cell of 40 one of 34.
 */
const WIDEST_BADGE = 34;
const BADGE_HEIGHT = 28;

/**
 * Each row has a caret of its own, and this look hides it where the next letter isn't.
 */
const AWAY = { ...movedRight(0), ...UNSEEN };

/**
 * Badges are positioned absolutely and take up no space themselves, hence the margin in
 * `roomForBadges`. `badgePlace` reaches 8 beyond the letter on both sides, so a badge can be wider
 * than the letter and still be centred on it.
 */
const styles = StyleSheet.create({
  letters: {
    maxWidth: '92%',
    alignItems: 'center',
    marginTop: 8,
    paddingTop: 4,
    paddingHorizontal: 8,
    paddingBottom: 2,
  },
  roomForBadges: { marginBottom: 44 },
  row: { flexDirection: 'row' },
  lines: { position: 'absolute', top: 0, left: 0 },
  letter: { position: 'absolute', left: 0, textAlign: 'center', includeFontPadding: false, userSelect: 'none' },
  caretPlace: { position: 'absolute', pointerEvents: 'none', zIndex: 9 },
  badgePlace: { position: 'absolute', left: -8, right: -8, height: 40, alignItems: 'center', zIndex: 8 },
  badge: {
    height: BADGE_HEIGHT,
    borderRadius: 8,
    backgroundColor: BADGE,
    fontWeight: '700',
    textAlign: 'center',
    color: ON_MAIN,
  },
});
