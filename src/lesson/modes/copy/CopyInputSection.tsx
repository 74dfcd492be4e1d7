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

/** A slip that is corrected at once is nothing to be told of. */
const SLIP_DEBOUNCE_MS = 700;

/** Of the unseen field. */
const LINE_HEIGHT = 4;

/** Where each word of the text begins, with the blank that follows it. */
function placesOfWords(text: string): { start: number; word: string }[] {
  return Array.from(text.matchAll(/\S+\s*|^\s+/g), ({ 0: word, index }) => ({ start: index, word }));
}

/** What is free beside the text, with the blank that follows a word. */
const SIDES = 60;
/** A heavy letter with its padding takes so much more, at a font size of 1. */
const LETTER_GAP = 0.1;

type CopyInputProps = { englishFontSize: number; compactScale: number };

/** The English text, typed over letter by letter. The field lies unseen over it: a tap anywhere brings the keyboard. */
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
          // A Chinese keyboard opens its list below the caret: that stands at the lower edge, not in the text.
          style={[styles.field, { paddingTop: Math.max(0, height - LINE_HEIGHT) }]}
        />
      </View>
      <SlipLine isEarly={isEarly} />
      <ErrorsAllowedDialog {...dialog} onAllow={enter} />
    </View>
  );
}

/** Why letters are red, or an Enter did nothing. Its room is kept free, so that nothing moves while the learner types. */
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

/** A letter that no longer fits in is felt. */
function useRefusal(): void {
  const refusals = useLesson(({ question }) => question.copied?.refusals);
  useEffect(() => {
    if (refusals) Vibration.vibrate(REFUSED_MS);
  }, [refusals]);
}

/** Tells the lesson when capitals begin or cease to count: letters that were wrong by them alone may be right now. */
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
