import { useEffect, useMemo, useRef, useState } from 'react';
import { StyleSheet, Vibration, View } from 'react-native';
import { Label } from '@/app/components/Label';
import { useWindow } from '@/app/screen/useWindow';
import { useLearnSettings } from '@/app/settings/useLearnSettings';
import { useAppTheme, useRoles } from '@/app/theme/themes';
import { useLesson, useSendLesson } from '../../machine/lessonContext';
import { announce } from '@/platform/announce';
import { ASK_FOR_ENGLISH_KEYBOARD } from '@/platform/answerTyping';
import { ToldAsOne } from '@/platform/toldAsOne';
import { UNSEEN_TEXT } from '@/platform/unseenText';
import { roundHalfUp } from '@/text/rounding';
import { unbrokenSize } from '@/text/wordWidth';
import { AnswerField } from '../../views/AnswerField';
import { useIsTypedInChinese } from '../../views/KeyboardNote';
import { useWordStyle } from '../../views/lessonSizes';
import { findSlip } from './copyTyping';
import { copyLooks, CopyWord } from './CopyWord';
import { ErrorsAllowedDialog } from './ErrorsAllowedDialog';
import { useCopyEnter } from './useCopyEnter';

const REFUSED_MS = 20;

/** Screen readers announce a wrong letter only if it isn't corrected within this time. */
const SLIP_DEBOUNCE_MS = 700;

const CARET_HEIGHT = 4;

/** Each word includes the space after it. */
function placesOfWords(text: string): { start: number; word: string }[] {
  return Array.from(text.matchAll(/\S+\s*|^\s+/g), ({ 0: word, index }) => ({ start: index, word }));
}

/** The margins, and the space after the last word of a line. */
const SIDES = 60;
/** Extra width of each letter, for bold type and padding, as a share of the font size. */
const LETTER_GAP = 0.1;

type CopyInputProps = { englishFontSize: number; compactScale: number };

/** The text to copy, under an invisible answer field that opens the keyboard when it's tapped. */
export function CopyInputSection({ englishFontSize, compactScale }: CopyInputProps) {
  const text = useLesson(({ question }) => question.words[0] ?? '');
  const words = useMemo(() => placesOfWords(text), [text]);
  const { fontFamily } = useWordStyle();
  const room = useWindow().width - SIDES;
  const fontSize = unbrokenSize(text, englishFontSize, fontFamily, room, LETTER_GAP);
  const theme = useAppTheme();
  const looks = useMemo(() => copyLooks(theme), [theme]);
  const { press, isEarly, enter, dialog } = useCopyEnter();
  useRefusal();
  useMatchMode();
  const [height, setHeight] = useState(0);
  return (
    <View style={[styles.section, { marginVertical: Math.max(6, roundHalfUp(18 * compactScale)) }]}>
      <View onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}>
        <ToldAsOne text={text} style={styles.words}>
          {words.map(({ start, word }) => (
            <CopyWord key={start} start={start} text={word} fontSize={fontSize} looks={looks} />
          ))}
        </ToldAsOne>
        <AnswerField
          word={0}
          label="照着输入英文"
          keepsFocus
          onKey={press}
          // Keeps the caret below the text, because Chinese keyboards open their word list at the caret.
          style={[styles.field, { paddingTop: Math.max(0, height - CARET_HEIGHT) }]}
        />
      </View>
      <SlipLine isEarly={isEarly} />
      <ErrorsAllowedDialog {...dialog} onAllow={enter} />
    </View>
  );
}

/** Tells why letters are red, or why Enter did nothing. */
function SlipLine({ isEarly }: { isEarly: boolean }) {
  const { quiet } = useRoles();
  const matchMode = useLearnSettings(({ bookSettings }) => bookSettings.matchMode);
  const slip = useLesson(({ question }) => explainSlip(findSlip(question, matchMode)));
  const isInChinese = useIsTypedInChinese();
  const text = isInChinese ? ASK_FOR_ENGLISH_KEYBOARD : slip || (isEarly ? '还没抄完，接着输入' : '');
  useEffect(() => {
    if (!text) return;
    const timer = setTimeout(() => announce(text), SLIP_DEBOUNCE_MS);
    return () => clearTimeout(timer);
  }, [text]);
  return <Label style={[styles.slip, { color: quiet }]}>{text}</Label>;
}

const nameOf = (letter: string): string => (letter.trim() ? letter : '空格');

const explainSlip = (slip: ReturnType<typeof findSlip>): string =>
  slip ? `输入了 ${nameOf(slip.typed)}，这里是 ${nameOf(slip.expected)}，按退格键改正` : '';

/** Vibrates when a letter is rejected because the text has no place left for it. */
function useRefusal(): void {
  const refusals = useLesson(({ question }) => question.copied?.refusals);
  useEffect(() => {
    if (refusals) Vibration.vibrate(REFUSED_MS);
  }, [refusals]);
}

/** Tells the lesson when the learner changes whether upper and lower case matter. */
function useMatchMode(): void {
  const send = useSendLesson();
  const matchMode = useLearnSettings(({ bookSettings }) => bookSettings.matchMode);
  const known = useRef(matchMode);
  useEffect(() => {
    if (known.current !== matchMode) send({ type: 'matchModeChanged' });
    known.current = matchMode;
  }, [matchMode, send]);
}

const styles = StyleSheet.create({
  section: { width: '100%', paddingHorizontal: 8, paddingVertical: 4 },
  words: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    alignContent: 'center',
    justifyContent: 'center',
    rowGap: 8,
    minHeight: 72,
  },
  slip: { minHeight: 20, marginTop: 6, fontSize: 14, lineHeight: 20, textAlign: 'center' },
  field: { ...StyleSheet.absoluteFill, ...UNSEEN_TEXT, opacity: 0.01, textAlign: 'left' },
});
