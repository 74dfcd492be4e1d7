import { useMemo, useState } from 'react';
import { useWindow } from '@/app/screen/useWindow';
import { useLearnSettings } from '@/app/settings/useLearnSettings';
import { currentItem } from '../../engine/answering';
import { useLesson } from '../../machine/lessonContext';
import { useLessonHost } from '../../machine/lessonHost';
import { useLessonSizes, useWordStyle } from '../../views/lessonSizes';
import { useHasKeyboard } from '../../views/useHasKeyboard';
import { estimateCardHeight } from './cardHeight';
import { type DictationCard, layOutDictation, MAX_CLOSENESS } from './cardLayout';
import { meaningsOf, phoneticsOf, type WordHints } from './wordHints';

/** Chooses the largest sizes at which the card fits into `height`, which is 0 until it's measured. */
export function useDictationLayout(height: number) {
  const isSentenceLesson = useLessonHost().place.courseMode === 'sentenceMode';
  const item = useLesson(currentItem);
  const words = useLesson(({ question }) => question.words);
  const hints = useHints(words);
  const window = useWindow();
  const sizes = useLessonSizes();
  const font = useWordStyle();
  const wordFontSizeLevel = useLearnSettings(({ bookSettings }) => bookSettings.wordFontSizeLevel);
  const physicalKeyboardConnected = useHasKeyboard(useLesson(({ isFocused }) => isFocused));
  const { room, shrink } = useRoom(window.width, height);
  const { layout, estimate, canShrink } = useMemo(
    () =>
      fitCard(
        {
          item: item ?? {},
          words,
          isSentenceLesson,
          physicalKeyboardConnected,
          window,
          sizes,
          font,
          wordFontSizeLevel,
        },
        hints,
        room,
      ),
    [item, words, isSentenceLesson, physicalKeyboardConnected, window, sizes, font, wordFontSizeLevel, hints, room],
  );
  // A shown answer gets smaller together with the card, so the card has to shrink by about half of what is missing.
  const onOverflow = canShrink ? (visibleShare: number) => shrink((estimate * (1 + visibleShare)) / 2) : undefined;
  return { layout, hints, onOverflow };
}

function fitCard(card: Omit<DictationCard, 'closeness'>, hints: WordHints, room: number) {
  const most = card.physicalKeyboardConnected ? MAX_CLOSENESS : 1; // beside an on-screen keyboard, the words are small already
  for (let closeness = 0; ; closeness += 1) {
    const layout = layOutDictation({ ...card, closeness });
    const estimate = estimateCardHeight(layout, { words: card.words, hints });
    const canShrink = closeness < most;
    if (estimate <= room || !canShrink) return { layout, estimate, canShrink };
  }
}

/** The height for the card. It's less than `height` if the card, once drawn, didn't fit, as below a shown answer. */
function useRoom(width: number, height: number) {
  const state = useLesson(({ question }) => `${question.number}:${question.showsMeaning}`);
  const place = `${state}:${width}:${height}`;
  const [last, setLast] = useState({ place, room: Infinity });
  if (last.place !== place) setLast({ place, room: Infinity });
  return {
    room: Math.min(height || Infinity, last.room),
    shrink: (room: number) => setLast((now) => (now.place === place ? { place, room } : now)),
  };
}

/** The phonetics above the words and the meanings below them, only in sentence lessons. */
function useHints(words: readonly string[]): WordHints {
  const { place } = useLessonHost();
  const item = useLesson(currentItem);
  const { withPhonetic, withExplanation, pronunciation } = useLearnSettings(({ bookSettings }) => bookSettings);
  const isShown = place.courseMode === 'sentenceMode' && !place.isReview;
  return useMemo(() => {
    const some = (hints: readonly string[]) => (hints.some(Boolean) ? hints : undefined);
    return {
      phonetics: isShown && withPhonetic ? some(phoneticsOf(item, words, pronunciation)) : undefined,
      meanings: isShown && withExplanation ? some(meaningsOf(item, words)) : undefined,
    };
  }, [isShown, item, words, withPhonetic, withExplanation, pronunciation]);
}
