/*
 * Fits the dictation card, with its hints and the answer above it, into the height of the page.
 * Lesson state, settings and window are collected into one card, and `fitCard` moves it closer
 * together until its estimated height fits. If the drawn card still overflows, `onOverflow`
 * records a smaller room, which makes the fit run again with a tighter layout. That record is
 * dropped as soon as the question, its answer or the window changes.
 */
import { useMemo, useState } from 'react';
import { useWindow } from '@/app/screen/useWindow';
import { useLearnSettings } from '@/app/settings/useLearnSettings';
import { letterScale } from '@/platform/letterScale';
import { pronunciationAccent } from '@/dictionary/addresses';
import { normalizeLearnSentenceDisplayText } from '@/text/tokens';
import { buildSentenceStructureData } from '../../views/answer/sentenceStructure';
import { currentItem } from '../../engine/answering';
import { useLesson, useLessonMachine } from '../../machine/lessonContext';
import { useLessonHost } from '../../machine/lessonHost';
import { useLessonSizes, useWordStyle } from '../../views/lessonSizes';
import { useHasKeyboard } from '../../views/useHasKeyboard';
import { estimateCardHeight } from './cardHeight';
import { type DictationCard, layOutDictation, MAX_CLOSENESS } from './cardLayout';
import { type Answer, layOutHint } from './hintLayout';
import { meaningsOf, phoneticsOf, type WordHints } from './wordHints';

/** Chooses the largest sizes at which the card fits into `height`, which is 0 until it's measured. */
export function useDictationLayout(height: number, sideMargin: number) {
  const isSentenceLesson = useLessonHost().place.courseMode === 'sentenceMode';
  const item = useLesson(currentItem);
  const words = useLesson(({ question }) => question.words);
  const hasMissed = useLesson(({ question }) => question.errorCount > 0);
  const hints = useHints(words);
  const answer = useShownAnswer();
  const window = useWindow();
  const sizes = useLessonSizes();
  const font = useWordStyle();
  const wordFontSizeLevel = useLearnSettings(({ bookSettings }) => bookSettings.wordFontSizeLevel);
  const physicalKeyboardConnected = useHasKeyboard(useLesson(({ isFocused }) => isFocused));
  const { getState } = useLessonMachine();
  const { drawn, setDrawn } = useDrawn(window.width, height);
  const scale = letterScale();
  // Memoized because the fit below depends on this object: a new one in each render would repeat
  // all the estimates.
  const card = useMemo(
    () => ({
      item: item ?? {},
      words,
      isSentenceLesson,
      physicalKeyboardConnected,
      window,
      sizes,
      font,
      wordFontSizeLevel,
      letterScale: scale,
    }),
    [item, words, isSentenceLesson, physicalKeyboardConnected, window, sizes, font, wordFontSizeLevel, scale],
  );
  const { layout, hint, heightWith, canShrink } = useMemo(() => {
    const page = { width: window.width - 2 * sideMargin, height };
    return fitCard({ card, hints, hasMissed, answer, page, drawn });
  }, [card, hints, hasMissed, answer, window, sideMargin, height, drawn]);
  function onOverflow(hiddenHeight: number): void {
    // Read at the moment of the overflow instead of through `useLesson`, so that typing a letter
    // doesn't by itself run the fit again.
    const { wordInputs } = getState().question;
    // If the card was estimated at 400 with these texts and 30 are hidden, the room becomes 370.
    // The present layout then no longer fits, and the next fit has to go at least one step closer.
    setDrawn({ texts: wordInputs, room: heightWith(wordInputs) - hiddenHeight });
  }
  // Once the card can't shrink, there is no handler, so an overflow can't cause further rounds.
  return { layout, hints, hint, onOverflow: canShrink ? onOverflow : undefined };
}

type Page = {
  card: Omit<DictationCard, 'closeness'>;
  hints: WordHints;
  hasMissed: boolean;
  answer: Answer | null;
  page: { width: number; height: number };
  drawn: Drawn;
};

function fitCard({ card, hints, hasMissed, answer, page, drawn }: Page) {
  const most = card.physicalKeyboardConnected ? MAX_CLOSENESS : 1; // beside an on-screen keyboard, the words are small already
  // A height of 0 means not measured yet and counts as unlimited, so the first layout is the
  // loosest one.
  const room = Math.min(page.height || Infinity, drawn.room);
  // The loop needs no end condition: at `most`, `canShrink` is false and the layout is returned
  // even if it's too tall.
  for (let closeness = 0; ; closeness += 1) {
    const layout = layOutDictation({ ...card, closeness });
    // Laid out again at each step, because the size of the answer's letters follows the size of
    // the field.
    const hint = answer && layOutHint(answer, layout, page);
    // Tied to the layout of this step. It's returned as well, so that `onOverflow` can estimate
    // the same layout with the texts typed by then.
    const heightWith = (texts: readonly string[]) =>
      estimateCardHeight(layout, { words: card.words, texts, hints, hasMissed }) + (hint?.height ?? 0);
    const canShrink = closeness < most;
    if (!canShrink || heightWith(drawn.texts) <= room) return { layout, hint, heightWith, canShrink };
  }
}

type Drawn = {
  /** The height for the card. It's less than the page's if the card, once drawn, was higher than estimated. */
  room: number;
  /** What was typed then: long words make their fields wider. */
  texts: readonly string[];
};

const NOT_DRAWN: Drawn = { room: Infinity, texts: [] };

/** What was learnt from drawing the card, until the question, its answer or the window changes. */
function useDrawn(width: number, height: number) {
  const state = useLesson(({ question }) => `${question.number}:${question.showsMeaning}`);
  // Anything that makes an earlier measurement useless is part of this key, such as
  // "3:true:1366:700".
  const place = `${state}:${width}:${height}`;
  const [last, setLast] = useState({ place, drawn: NOT_DRAWN });
  // Setting state while rendering makes React render this component again at once, before its
  // children, so the old room is never drawn for a new question. The comparison keeps this from
  // looping.
  if (last.place !== place) setLast({ place, drawn: NOT_DRAWN });
  return {
    drawn: last.drawn,
    // A report that arrives after the place has changed is ignored; otherwise an old question's
    // overflow would shrink the new one.
    setDrawn: (drawn: Drawn) => setLast((now) => (now.place === place ? { place, drawn } : now)),
  };
}

/** The answer above the question, while it's shown. */
function useShownAnswer(): Answer | null {
  const { place } = useLessonHost();
  const item = useLesson(currentItem);
  const isShown = useLesson(({ question }) => question.showsMeaning);
  const { withPhonetic, withExplanation, pronunciation, answerHintViewMode } = useLearnSettings(
    ({ bookSettings }) => bookSettings,
  );
  // The same condition as in `useHints`, so the answer has phonetics and meanings only where the
  // question can have them.
  const hasLines = place.courseMode === 'sentenceMode' && !place.isReview;
  const showsPhonetic = hasLines && withPhonetic;
  const showsMeaning = hasLines && withExplanation;
  return useMemo(() => {
    // Null takes no height in `fitCard`, so the card has the whole page while the answer is
    // hidden.
    if (!isShown || !item) return null;
    const options = {
      pronunciation: pronunciationAccent(pronunciation),
      showPhonetic: showsPhonetic,
      showMeaningText: showsMeaning,
    };
    // An answer without a known structure gets an empty list of chunks, which `layOutHint` shows
    // as plain text even if the learner prefers the grammar.
    return {
      text: normalizeLearnSentenceDisplayText(item.english),
      chunks: buildSentenceStructureData(item, options) ?? [],
      wantsSyntax: answerHintViewMode === 'syntax',
      showsPhonetic,
      showsMeaning,
    };
  }, [isShown, item, pronunciation, answerHintViewMode, showsPhonetic, showsMeaning]);
}

/** The phonetics above the words and the meanings below them, only in sentence lessons. */
function useHints(words: readonly string[]): WordHints {
  const { place } = useLessonHost();
  const item = useLesson(currentItem);
  const { withPhonetic, withExplanation, pronunciation } = useLearnSettings(({ bookSettings }) => bookSettings);
  const isShown = place.courseMode === 'sentenceMode' && !place.isReview;
  return useMemo(() => {
    // A list with only empty strings becomes undefined, so it counts as no line at all. A list
    // with some gaps is kept whole, because its indexes must match the words.
    const some = (hints: readonly string[]) => (hints.some(Boolean) ? hints : undefined);
    return {
      phonetics: isShown && withPhonetic ? some(phoneticsOf(item, words, pronunciation)) : undefined,
      meanings: isShown && withExplanation ? some(meaningsOf(item, words)) : undefined,
    };
  }, [isShown, item, words, withPhonetic, withExplanation, pronunciation]);
}
