/*
 * Renders the field for one word inside a WordStack, which adds the hints and the wrong text
 * around it. The width is worked out from the expected word and the text typed so far, then shared
 * by the cell and by useLook, which draws a frame or a line. Keys take the other direction:
 * readWordKey turns a key into an event or null, and events are sent to the lesson machine.
 */
import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useLearnSettings } from '@/app/settings/useLearnSettings';
import { useAppTheme } from '@/app/theme/themes';
import { isGradable } from '../../engine/compareAnswers';
import { useLesson, useLessonMachine } from '../../machine/lessonContext';
import { wordColors } from '@/text/colors';
import { isHandwritingWordFontStyle } from '@/text/handwriting';
import {
  getWordInputGlassFill,
  getWordInputStyleFrameStyle,
  getWordInputStylePalette,
  resolveWordInputStyleType,
} from '@/text/inputStyles';
import { WordInputStylePreviewLine } from '@/text/WordInputStylePreviewLine';
import { AnswerField } from '../../views/AnswerField';
import { useWordStyle } from '../../views/lessonSizes';
import { WordStack, type WordCellProps } from './FixedWord';
import { fieldWidthOf } from './inputWidths';
import { readWordKey } from './wordKeys';

/** Typing re-renders a word's field only when the text needs a wider one. */
export function WordCell(props: WordCellProps) {
  const { word, expected, layout } = props;
  const { fontFamily, size, lineHeight, height, padding, least } = layout.field;
  const machine = useLessonMachine();
  const font = useWordStyle();
  const { dark } = useAppTheme();
  const words = useLesson(({ question }) => question.words);
  const skipWordMask = useLesson(({ question }) => question.skipWordMask);
  const missed = useLesson(({ question }) => question.wrongWords);
  // The field that gets the "done" key instead of "next": after a mistake the last entry of
  // wrongWords, otherwise the last gradable word that isn't skipped. If the final word is skipped,
  // the word to type before it gets the key.
  const last = missed.at(-1)?.word ?? words.findLastIndex((text, place) => isGradable(text) && !skipWordMask[place]);
  // Counts the gradable words up to and including this one, so the spoken number starts at 1 and
  // passes over punctuation: in "Hi", ",", "Tom", the index of "Tom" is 2 and its number is 2.
  // Skipped words are counted too.
  const number = words.slice(0, word + 1).filter(isGradable).length;
  const isOnly = words.length < 2;
  const wrong = missed.find((one) => one.word === word)?.text;
  // fieldWidthOf returns a function from typed text to width. It is kept between renders because
  // the selector below calls it for each state it reads, and it is rebuilt only when the word or a
  // size changes.
  const widthOf = useMemo(
    () =>
      fieldWidthOf({
        expected,
        size,
        padding: 2 * padding,
        least: isOnly ? Math.max(56, least) : least,
        fontFamily,
      }),
    [expected, size, padding, least, isOnly, fontFamily],
  );
  // The selector has to return the width, not the text: subscribing to the text would render this
  // cell again at each key.
  const wanted = useLesson(({ question }) => widthOf(question.wordInputs[word] ?? ''));
  // Long input can't make the field wider than a row.
  const width = Math.min(wanted, layout.rowWidth);
  const look = useLook(word, width);
  const color = isHandwritingWordFontStyle(font) ? wordColors[dark ? 'dark' : 'light'].default : font.color;

  return (
    <WordStack {...props} repeatsFieldLabel>
      <View style={[styles.cell, { width, height }, look.frame]}>
        <AnswerField
          word={word}
          label={[isOnly ? '输入英文' : `第${number}个单词`, props.meaning, wrong && `刚才输入 ${wrong}`]
            .filter(Boolean)
            .join('，')}
          leadsBack={word > 0}
          onKey={(key) => {
            // The question is read from the machine when the key arrives, so the handler sees the
            // latest state without the cell subscribing to the whole question. The result tells
            // AnswerField whether the key led to an event.
            const event = readWordKey(machine.getState().question, word, key);
            if (event) machine.send(event);
            return event !== null;
          }}
          returnKeyType={word === last ? 'done' : 'next'}
          selectionColor={look.activeColor}
          style={[font, styles.field, { color, fontSize: size, lineHeight, height, paddingHorizontal: padding }]}
        />
        {look.line}
      </View>
    </WordStack>
  );
}

/** The style that the learner chose, with colours for the active word and for wrong ones. */
function useLook(word: number, inputWidth: number) {
  const { custom, dark: isDarkMode } = useAppTheme();
  const type = useLearnSettings(({ bookSettings }) => resolveWordInputStyleType(bookSettings.wordInputStyle));
  const isActive = useLesson(({ question }) => question.activeWordIndex === word);
  // A wrong word has the error colour only while its field is empty; the first character typed
  // takes the colour away.
  const isToTypeAnew = useLesson(
    ({ question }) => !question.wordInputs[word] && question.wrongWords.some((wrong) => wrong.word === word),
  );
  const state = { type, isActive, isDarkMode };
  const { activeColor } = getWordInputStylePalette(state);
  const error = isToTypeAnew ? custom.roles.wrongAnswer : undefined;
  const isFramed = type === 'glass' || type === 'bracket';
  // Exactly one of frame and line is drawn. The other is false, which both a style array and JSX
  // skip.
  return {
    activeColor,
    frame: isFramed && [
      getWordInputStyleFrameStyle({ ...state, minWidth: null, height: null, borderColor: error }),
      type === 'glass' && getWordInputGlassFill(state),
    ],
    line: !isFramed && (
      <WordInputStylePreviewLine {...state} color={error} inputWidth={inputWidth} style={styles.line} />
    ),
  };
}

const styles = StyleSheet.create({
  cell: { maxWidth: '100%', justifyContent: 'flex-end' },
  field: { width: '100%' },
  line: { position: 'absolute', bottom: 0, left: 0, right: 0 },
});
