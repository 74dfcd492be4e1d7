import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Line } from 'react-native-svg';
import { Label } from '@/app/components/Label';
import { useWindow } from '@/app/screen/useWindow';
import { useLearnSettings } from '@/app/settings/useLearnSettings';
import { ON_MAIN } from '@/app/theme/roles';
import { BlurredText } from '@/platform/blurredText';
import { type Sign, signsOf } from '../letters';
import { BADGE, RIGHT, usePracticeColors, WRONG } from '../colors';
import { isCardLeaving, type Practice, type TaskMode } from '../practice';
import { usePractice } from '../practiceContext';
import { BlinkingCaret } from './BlinkingCaret';
import { getNativeLetterBlurModel, type LetterLayout, letterLayout, rowsOf } from './letterLayout';

type LettersProps = { spelling: string; mode: TaskMode };

/** The word on the front card, letter by letter. Each letter follows the practice by itself. */
export const Letters = memo(function Letters({ spelling, mode }: LettersProps) {
  const window = useWindow();
  const signs = signsOf(spelling);
  const layout = letterLayout(signs.length, window.width);
  const { width, height, margin, cell } = layout;
  const hasErrors = usePractice(({ errors }) => errors.length > 0);
  const hidesHint = usePractice((practice) => practice.hidesHint);
  const hint = mode === 'copy' ? 'ghost' : hidesHint ? 'none' : 'blurred';
  const rows = rowsOf(signs, layout.perRow);
  return (
    <View style={[styles.letters, hasErrors && styles.roomForBadges]}>
      {rows.map((row, place) => {
        const gap = place === rows.length - 1 ? 0 : hasErrors ? layout.gapWithErrors : layout.gap;
        return (
          // Android would make a row only as wide as its card, and letters that reach beyond that leave their lines.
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

/** Four lines to write on, as in a copybook. */
const GuideLines = memo(function GuideLines({ count, layout }: { count: number; layout: LetterLayout }) {
  const { line } = usePracticeColors();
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

/** As a text, so that only what has changed is drawn again; "wrong:x" has what was typed in its place. */
function stateOf(practice: Practice, letter: number | null): string {
  if (letter === null || isCardLeaving(practice)) return 'right';
  const { typed, errors } = practice;
  if (letter >= typed.length) return 'open';
  const error = errors.find(({ index }) => index === letter);
  return error ? `wrong:${error.actual}` : 'right';
}

type LetterProps = { sign: Sign; hint: 'ghost' | 'blurred' | 'none'; layout: LetterLayout };

const Letter = memo(function Letter({ sign, hint, layout }: LetterProps) {
  const colors = usePracticeColors();
  const state = usePractice((practice) => stateOf(practice, sign.letter));
  const isOpen = state === 'open';
  if (isOpen && hint === 'none') return null;
  if (isOpen && hint === 'blurred') return <Hint text={sign.text} layout={layout} />;
  const isWrong = state.startsWith('wrong');
  const ink = sign.letter === null ? colors.quiet : isWrong ? WRONG : RIGHT;
  const { width, height, fontSize, lift, badgeTop } = layout;
  const look = { width, lineHeight: height, fontSize, top: -lift, color: isOpen ? colors.ghost : ink };
  const actual = state.slice('wrong:'.length);
  return (
    <>
      <Label style={[styles.letter, look]}>{sign.text}</Label>
      {isWrong && (
        <View style={[styles.badgePlace, { top: badgeTop }]}>
          <Label style={styles.badge}>{actual === ' ' ? '␣' : actual}</Label>
        </View>
      )}
    </>
  );
});

type CaretProps = { row: readonly Sign[]; layout: LetterLayout };

/** Before the next letter, if that is in this row. It stands beside the letters: none is drawn for it. */
function Caret({ row, layout }: CaretProps) {
  const column = usePractice((practice) =>
    isCardLeaving(practice) ? -1 : row.findIndex(({ letter }) => letter === practice.typed.length),
  );
  if (column < 0) return null;
  const { margin, cell, caret } = layout;
  return <BlinkingCaret key={column} style={{ ...caret, left: margin + column * cell }} />;
}

/** The letter as a mere shade: the learner sees how long the word is, and little else. */
function Hint({ text, layout }: { text: string; layout: LetterLayout }) {
  const { hint } = usePracticeColors();
  const level = useLearnSettings(({ bookSettings }) => bookSettings.wordLearnBlur);
  const { width, height, fontSize, lift, scale } = layout;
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
  badgePlace: { position: 'absolute', left: -8, right: -8, height: 40, alignItems: 'center', zIndex: 8 },
  badge: {
    minWidth: 34,
    height: 28,
    paddingHorizontal: 10,
    borderRadius: 8,
    backgroundColor: BADGE,
    fontSize: 16,
    lineHeight: 28,
    fontWeight: '700',
    textAlign: 'center',
    color: ON_MAIN,
  },
});
