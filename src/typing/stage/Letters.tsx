/*
 * Draws a word as rows of signs over ruled lines. Letters works out the signs, the layout and the
 * kind of hint for the whole word; each Letter then gets its own state from the practice through
 * stateOf. A letter still to be typed shows a ghost, a blurred shade or nothing, and the next one
 * carries the caret. A typed letter shows in the colour of its result, with a badge for what was
 * typed wrongly.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Line } from 'react-native-svg';
import { Label } from '@/app/components/Label';
import { useWindow } from '@/app/screen/useWindow';
import { useLearnSettings } from '@/app/settings/useLearnSettings';
import { BlurredText } from '@/platform/blurredText';
import { type Sign, signsOf } from '../letters';
import { BADGE, RIGHT, usePracticeColors, WRONG } from '../look';
import { isCardLeaving, type Practice, type TaskMode } from '../practice';
import { usePractice } from '../practiceContext';
import { BlinkingCaret } from './BlinkingCaret';
import { getNativeLetterBlurModel, type LetterLayout, letterLayout, rowsOf } from './letterLayout';

type LettersProps = { spelling: string; mode: TaskMode };

/** The word on the front card, letter by letter. Each letter follows the practice by itself. */
export const Letters = memo(function Letters({ spelling, mode }: LettersProps) {
  const { width } = useWindow();
  const signs = signsOf(spelling);
  // Signs that are not typed count too, because each sign takes a box of the same width in its
  // row.
  const layout = letterLayout(signs.length, width);
  // Selected as a boolean, so a second mistake doesn't change the value: only the first one and
  // the removal of the last one do.
  const hasErrors = usePractice(({ errors }) => errors.length > 0);
  const hidesHint = usePractice((practice) => practice.hidesHint);
  // Copying ignores hidesHint: the ghost is what the learner copies. In the other modes hidesHint
  // decides between the shade and nothing.
  const hint = mode === 'copy' ? 'ghost' : hidesHint ? 'none' : 'blurred';
  const rows = rowsOf(signs, layout.perRow);
  return (
    <View style={[styles.letters, hasErrors && styles.roomForBadges]}>
      {rows.map((row, place) => {
        // The last row needs no gap below it. Between rows the gap changes with errors, since
        // badges need room there; below the word roomForBadges provides it.
        const gap = place === rows.length - 1 ? 0 : hasErrors ? layout.gapWithErrors : layout.gap;
        return (
          <View key={place} style={[styles.row, { minHeight: layout.height, marginBottom: gap }]}>
            <GuideLines count={row.length} layout={layout} />
            {row.map((sign, column) => (
              <Letter key={column} sign={sign} hint={hint} layout={layout} />
            ))}
          </View>
        );
      })}
    </View>
  );
});

/** Four lines to write on, as in a copybook. */
const GuideLines = memo(function GuideLines({ count, layout }: { count: number; layout: LetterLayout }) {
  const { line } = usePracticeColors();
  // Has to match the boxes of the letters, whose margin lies on both sides: 5 letters of width 30
  // with margin 2 give 5 * 34 = 170.
  const width = count * (layout.width + 2 * layout.margin);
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

/** As a text, so that only what has changed is drawn again; "wrong:x" has what was typed in its place. */
function stateOf(practice: Practice, letter: number | null): string {
  // A sign without a letter number is never waited for. On a leaving card everything counts as
  // right, so caret and badges are gone at once.
  if (letter === null || isCardLeaving(practice)) return 'right';
  const { typed, errors } = practice;
  // With two letters typed, letter 2 is next and letter 3 is open, while 0 and 1 are looked up
  // among the errors.
  if (letter === typed.length) return 'next';
  if (letter > typed.length) return 'open';
  const error = errors.find(({ index }) => index === letter);
  return error ? `wrong:${error.actual}` : 'right';
}

type LetterProps = { sign: Sign; hint: 'ghost' | 'blurred' | 'none'; layout: LetterLayout };

const Letter = memo(function Letter({ sign, hint, layout }: LetterProps) {
  const colors = usePracticeColors();
  const state = usePractice((practice) => stateOf(practice, sign.letter));
  // Splits "wrong:x" into "wrong" and "x". The other states have at most five characters, so they
  // stay whole and leave `actual` empty; a longer state name would be cut off here.
  const [result, actual] = [state.slice(0, 5), state.slice(6)];
  const { width, height, margin, fontSize, lift, badgeTop } = layout;
  const look = { width, lineHeight: height, fontSize, top: -lift };
  const isOpen = result === 'next' || result === 'open';
  // The null test comes first because stateOf calls such signs "right", which would give them the
  // colour of a correct letter.
  const ink = sign.letter === null ? colors.quiet : result === 'wrong' ? WRONG : RIGHT;
  return (
    <View style={{ width, height, marginHorizontal: margin }}>
      {!isOpen && <Label style={[styles.letter, look, { color: ink }]}>{sign.text}</Label>}
      {isOpen && hint === 'ghost' && <Label style={[styles.letter, look, { color: colors.ghost }]}>{sign.text}</Label>}
      {isOpen && hint === 'blurred' && <Hint text={sign.text} layout={layout} />}
      {result === 'next' && (
        <BlinkingCaret style={{ width: layout.caret.width, height, bottom: layout.caret.bottom }} />
      )}
      {result === 'wrong' && (
        <View style={[styles.badgePlace, { top: badgeTop }]}>
          <View style={styles.badge}>
            <Label style={styles.badgeText}>{actual === ' ' ? '␣' : actual}</Label>
          </View>
        </View>
      )}
    </View>
  );
});

/** The letter as a mere shade: the learner sees how long the word is, and little else. */
function Hint({ text, layout }: { text: string; layout: LetterLayout }) {
  const { hint } = usePracticeColors();
  const level = useLearnSettings(({ bookSettings }) => bookSettings.wordLearnBlur);
  const { width, height, fontSize, lift, scale } = layout;
  // The learner's blur level and the layout's scale together decide how the shade is made. Without
  // the SVG blur, a plain label in the hint colour takes its place.
  const { useSvgBlur, stdDeviation, filterPadding, opacity } = getNativeLetterBlurModel(level, scale);
  if (!useSvgBlur) {
    return (
      <Label style={[styles.letter, { width, lineHeight: height, fontSize, top: -lift, color: hint }]}>{text}</Label>
    );
  }
  return (
    <BlurredText
      text={text}
      width={width}
      height={height}
      fontSize={fontSize}
      color={hint}
      opacity={opacity}
      deviation={stdDeviation}
      padding={filterPadding}
    />
  );
}

/**
 * Text and badges are placed absolutely and add no height, so the margin of 44 has to be reserved
 * for the badges. badgePlace reaches 8 beyond the letter on both sides, which keeps a wide badge
 * centred on a narrow letter.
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
  row: { flexDirection: 'row', justifyContent: 'center' },
  lines: { position: 'absolute', top: 0, left: 0 },
  letter: { position: 'absolute', left: 0, textAlign: 'center', includeFontPadding: false, userSelect: 'none' },
  badgePlace: { position: 'absolute', left: -8, right: -8, height: 40, alignItems: 'center', zIndex: 8 },
  badge: {
    minWidth: 34,
    height: 28,
    paddingHorizontal: 10,
    borderRadius: 8,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: BADGE,
  },
  badgeText: { fontSize: 16, lineHeight: 20, fontWeight: '700', color: '#ffffff' },
});
