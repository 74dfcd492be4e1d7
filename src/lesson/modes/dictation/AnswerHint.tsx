/*
 * Shows the answer above a dictation question, either as plain text or divided into its
 * grammatical parts. `OpenHint` works out the room beside the padding and buttons, and
 * `useGrammar` uses it to lay out the parts. Without such a layout the plain text is shown and the
 * button to switch views is left out. Both views hand a tapped word to the same popup, and the
 * chosen view is kept in the settings.
 */
import { useMemo } from 'react';
import { Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';
import { Icon, type IconName } from '@/app/components/Icon';
import { useWindow } from '@/app/screen/useWindow';
import { updateBookSettings, useLearnSettings } from '@/app/settings/useLearnSettings';
import { useAppTheme } from '@/app/theme/themes';
import { toText } from '@/app/values/values';
import { currentItem } from '../../engine/answering';
import { useLesson, useSendLesson } from '../../machine/lessonContext';
import { useLessonHost } from '../../machine/lessonHost';
import { keepFocus } from '@/platform/keepFocus';
import { getHandwritingTextLineBoxStyle } from '@/text/handwriting';
import { normalizePOSLabel } from '@/text/labels';
import { keepHyphenated, normalizeLearnSentenceDisplayText } from '@/text/tokens';
import { pronunciationAccent } from '@/dictionary/addresses';
import { cleanWordForLookup } from '@/dictionary/cleanWord';
import type { TappedWord } from '@/dictionary/popup/popupWord';
import { useWordOverlays } from '@/dictionary/useWordOverlays';
import { WordOverlays } from '@/dictionary/WordOverlays';
import { buildSentenceStructureData, type SyntaxChunk } from '../../views/answer/sentenceStructure';
import { SyntaxStructure } from '../../views/answer/SyntaxStructure';
import { useWordStyle } from '../../views/lessonSizes';
import type { DictationLayout } from './cardLayout';
import { layOutGrammar, layOutText, piecesOf } from './hintLayout';

const PADDING_LEFT = 14;
/** Width of the hint card's padding and buttons. */
const BESIDE_ANSWER = PADDING_LEFT + 72;

type AnswerHintProps = {
  height: number;
  sideMargin: number;
  layout: DictationLayout;
};

/** The answer above the question, shown on request or after too many misses. */
export function AnswerHint(props: AnswerHintProps) {
  // The open hint is a component of its own, so the grammar is built and laid out only while the
  // hint is shown.
  const isShown = useLesson(({ question }) => question.showsMeaning);
  return isShown ? <OpenHint {...props} /> : null;
}

function OpenHint({ height, sideMargin, layout }: AnswerHintProps) {
  const send = useSendLesson();
  const { colors, dark } = useAppTheme();
  const { color: _, ...font } = useWordStyle();
  const settings = useLearnSettings(({ bookSettings }) => bookSettings);
  const { field, isAtStart, leading } = layout;
  // A `leading` of 40 gives a margin of 26, and the card's padding of 14 brings the text back to
  // 40.
  const marginLeft = isAtStart ? leading - PADDING_LEFT : 0; // aligns the answer with the question
  // In a window of 1000 with side margins of 50 and a left margin of 26, the answer gets 1000 -
  // 100 - 26 - 86 = 788.
  const width = useWindow().width - 2 * sideMargin - marginLeft - BESIDE_ANSWER;
  const room = { width, height, wordSize: field.size };
  const { chunks, look } = useGrammar(room);
  const text = useLesson((lesson) => normalizeLearnSentenceDisplayText(currentItem(lesson)?.english));
  const words = useWordOverlays();
  // The layout decides before the setting does. A stored 'syntax' survives a sentence that can't
  // be laid out, and applies again to the next one that can.
  const isSyntax = look !== null && settings.answerHintViewMode === 'syntax';
  // A word of which `cleanWordForLookup` leaves nothing opens no popup.
  const openWord = (word: TappedWord) => cleanWordForLookup(word.word) && words.openPopup(word);
  // Tapping a word shouldn't interrupt the typing below: `keyboardShouldPersistTaps="always"`
  // keeps the keyboard open and still passes the tap on to the word. The answer takes up at most
  // half of `height` and scrolls beyond that.
  return (
    <>
      <View
        {...keepFocus}
        role="group"
        aria-label="答案"
        style={[
          styles.card,
          { backgroundColor: colors.surface, borderColor: colors.outlineVariant, marginLeft },
          isAtStart && styles.atStart,
        ]}
      >
        <ScrollView keyboardShouldPersistTaps="always" style={[styles.answer, { maxHeight: height / 2 }]}>
          {isSyntax ? (
            <SyntaxStructure text={text} chunks={chunks} look={look} font={font} onWordPress={openWord} />
          ) : (
            <PlainAnswer {...room} isAtStart={isAtStart} chunks={chunks} onWordPress={openWord} />
          )}
        </ScrollView>
        {look && (
          <HintButton
            label={isSyntax ? '只看文字' : '查看句子成分'}
            icon="rotate-3d-variant"
            onPress={() => updateBookSettings({ answerHintViewMode: isSyntax ? 'text' : 'syntax' })}
          />
        )}
        <HintButton label="关闭答案" icon="close" onPress={() => send({ type: 'meaningToggled' })} />
      </View>
      <WordOverlays words={words} isDark={dark} />
    </>
  );
}

type Room = { width: number; height: number; wordSize: number };

/** Splits the sentence into its grammatical parts, and lays them out if there is enough room. */
function useGrammar({ width, height, wordSize }: Room) {
  const { place } = useLessonHost();
  const item = useLesson(currentItem);
  const { withPhonetic, withExplanation, pronunciation } = useLearnSettings(({ bookSettings }) => bookSettings);
  // Phonetics and meanings appear only in sentence mode and outside a review, even if their
  // settings are on.
  const hasLines = place.courseMode === 'sentenceMode' && !place.isReview;
  const showsPhonetic = hasLines && withPhonetic;
  const showsMeaning = hasLines && withExplanation;
  // Building and laying out the parts is repeated only when one of these inputs changes. Whatever
  // else the callback comes to use must join the list, or the hint would show an outdated layout.
  return useMemo(() => {
    const options = {
      pronunciation: pronunciationAccent(pronunciation),
      showPhonetic: showsPhonetic,
      showMeaningText: showsMeaning,
    };
    // Without an item, or without data for its structure, the list is empty. `look` is then null,
    // and the hint falls back to plain text.
    const chunks = (item && buildSentenceStructureData(item, options)) ?? [];
    const drawn = { chunks, width, height, wordSize, showsPhonetic, showsMeaning };
    return { chunks, look: chunks.length ? layOutGrammar(drawn) : null };
  }, [item, pronunciation, showsPhonetic, showsMeaning, width, height, wordSize]);
}

type PlainAnswerProps = Room & {
  isAtStart: boolean;
  chunks: readonly SyntaxChunk[];
  onWordPress: (word: TappedWord) => void;
};

/**
 * The answer without the colours of its grammar. Wrong words are highlighted, or all if the learner asked for the
 * answer.
 */
function PlainAnswer({ isAtStart, chunks, onWordPress, ...room }: PlainAnswerProps) {
  const { colors, custom } = useAppTheme();
  // The colour is left out because it's chosen below, depending on whether there are wrong words.
  const { color: _, ...font } = useWordStyle();
  const item = useLesson(currentItem);
  const text = normalizeLearnSentenceDisplayText(item?.english);
  const words = useLesson(({ question }) => question.words);
  const wrongWords = useLesson(({ question }) => question.wrongWords);
  const { fontSize, lineHeight } = layOutText({ text, fontFamily: font.fontFamily, ...room });
  const isAsked = !wrongWords.length;
  const accent = { color: custom.roles.mainText };

  function press(word: string): void {
    // The first token with the same spelling is taken, so a word that occurs twice opens with the
    // details of its first place.
    const token = chunks.flatMap(({ tokens }) => tokens).find((one) => one.word === word);
    const pos = normalizePOSLabel(token?.pos);
    // Without a token, the item's Chinese text serves as the translation only if the question has
    // a single word. In a longer one it would belong to the whole sentence, so the translation
    // stays empty.
    if (token) onWordPress({ ...token, posName: pos, posAbbr: pos });
    else onWordPress({ word, translation: words.length < 2 ? toText(item?.chinese) : '' });
  }
  // A piece without a `word` takes no taps. Wrong words are found by `word`, while a tap passes on
  // the text as it's shown. The nested style overrides the colour of the outer text, so the accent
  // stands out only where the rest is plain.
  return (
    <Text
      maxFontSizeMultiplier={1} // as large as what is typed below it
      style={[
        font,
        !isAtStart && styles.centred,
        { fontSize, lineHeight },
        getHandwritingTextLineBoxStyle(font, fontSize),
        isAsked ? accent : { color: colors.onSurface },
      ]}
    >
      {piecesOf(text, words).map((piece, place) => (
        <Text
          key={place}
          onPress={piece.word === undefined ? undefined : () => press(piece.text)}
          style={wrongWords.some(({ word }) => word === piece.word) && accent}
        >
          {keepHyphenated(piece.text)}
        </Text>
      ))}
    </Text>
  );
}

function HintButton({ label, icon, onPress }: { label: string; icon: IconName; onPress: () => void }) {
  const { colors } = useAppTheme();
  // `hitSlop` enlarges the area that takes touches from 28 by 28 to 38 wide and 56 high, while the
  // card stays as low as before.
  return (
    <Pressable
      role="button"
      aria-label={label}
      hitSlop={{ top: 14, bottom: 14, left: 5, right: 5 }}
      onPress={onPress}
      style={({ pressed }) => [styles.button, pressed && styles.pressed]}
    >
      <Icon name={icon} size={18} color={colors.onSurfaceVariant} />
    </Pressable>
  );
}

/**
 * `answer` doesn't grow, so the card is only as wide as its text needs. It can shrink, so a long
 * answer gives way to the buttons and doesn't push them out of the card.
 */
const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'center',
    gap: 4,
    maxWidth: '100%',
    marginVertical: 8,
    paddingLeft: PADDING_LEFT,
    paddingRight: 6,
    paddingVertical: 8,
    borderWidth: StyleSheet.hairlineWidth,
    borderRadius: 14,
  },
  atStart: { alignSelf: 'flex-start' },
  answer: { flexGrow: 0, flexShrink: 1 },
  centred: { textAlign: 'center' },
  button: { width: 28, height: 28, alignItems: 'center', justifyContent: 'center' },
  pressed: { opacity: 0.6 },
});
