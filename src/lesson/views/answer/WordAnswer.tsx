/*
 * Shows the English of an item either as one heading or letter by letter. Which one depends on
 * useLetterColors: null means a plain heading, and a list, even an empty one, means single
 * letters. Each Letter follows the lesson's sound state by its position: it is grey at first,
 * grows while its sound plays and keeps its colour afterwards. Colours and playback arrive
 * independently, so either may come first.
 */
import { useEffect, useState } from 'react';
import { Animated, Easing, StyleSheet, type TextStyle, View } from 'react-native';
import { Label } from '@/app/components/Label';
import { useAppTheme } from '@/app/theme/themes';
import { neutral } from '@/app/theme/tokens';
import { asRecord, clamp, toText } from '@/app/values/values';
import { courseApi } from '@/data/content/courseApi';
import type { Item } from '@/study/content/items';
import { useLesson } from '@/lesson/machine/lessonContext';
import { useLessonHost } from '@/lesson/machine/lessonHost';
import { useLessonSound } from '@/lesson/machine/voice';
import { useNativeDriver } from '@/platform/animation';
import { getHandwritingTextLineBoxStyle } from '@/text/handwriting';
import { keepHyphenated, normalizeLearnSentenceDisplayText } from '@/text/tokens';
import { unbrokenSize } from '@/text/wordWidth';
import { resolveNumericWid } from '@/dictionary/addresses';
import { unwrapWordDocument } from '@/dictionary/documentFields';
import { phonicsColors, phonicsPaletteOf } from './phonicsLetters';

type WordAnswerProps = { item: Item | undefined; wantedSize: number; font: TextStyle; room: number };

/** Gap between two letters, as a share of the font size. */
const LETTER_GAP = 0.07;

/** A word whose letters are coloured one after the other, while their sounds are played. */
export function WordAnswer({ item, wantedSize, font, room }: WordAnswerProps) {
  const { roles } = useAppTheme().custom;
  const { courseMode, isReview } = useLessonHost().place;
  const isSentence = courseMode === 'sentenceMode' || item?.type === 'sent';
  // Sentences are never shown in the colour for wrong answers.
  const isWrong = useLesson(({ question }) => question.result === 'wrong') && !isSentence;
  const english = toText(item?.english);
  // An empty id tells the hook to load nothing and return null. The hook is still called, as React
  // needs the same hooks in every render.
  const letters = useLetterColors(english, isSentence || isReview ? '' : resolveNumericWid(item?.wid));
  const size = unbrokenSize(english, wantedSize, font.fontFamily ?? '', room, LETTER_GAP);
  const style = [styles.text, { fontSize: size, lineHeight: Math.round(size * 1.36) }, font];
  // An empty list is truthy, so a word whose colours are still loading is already drawn as grey
  // letters and doesn't change its form when they arrive.
  if (!letters) {
    return (
      <Label
        role="heading"
        style={[
          ...style,
          styles.whole,
          getHandwritingTextLineBoxStyle(font, size),
          { color: isWrong ? roles.wrongAnswer : roles.mainText },
        ]}
      >
        {keepHyphenated(normalizeLearnSentenceDisplayText(english))}
      </Label>
    );
  }
  // Size 40 gives 2.8; size 24 would give 1.68 and is raised to 2.2; size 72 would give 5.04 and
  // is held at 4.2.
  const gap = clamp(size * LETTER_GAP, 2.2, 4.2);
  return (
    <View role="heading" aria-label={english} style={[styles.word, { columnGap: gap }]}>
      {Array.from(english, (letter, place) => (
        <Letter key={place} place={place} letter={letter} color={letters[place]} style={style} />
      ))}
    </View>
  );
}

/** The colour of each letter; empty while loading, null if the word has no colours. */
function useLetterColors(english: string, id: string): readonly string[] | null {
  const palette = useAppTheme().custom.learnLegacy.screen;
  // The id is kept with the data to show which word it belongs to.
  const [sounds, setSounds] = useState<{ id: string; wordInfo: unknown; table: unknown } | null>(null);
  useEffect(() => {
    if (!id) return;
    let isOvertaken = false;
    // A failed request counts as null, so Promise.all still resolves and the other file can be
    // used.
    const orNothing = (file: Promise<unknown>) => file.catch(() => null);
    void Promise.all([orNothing(courseApi.getWordDetail(id)), orNothing(courseApi.getPhonics())]).then(
      ([document, table]) => {
        if (!isOvertaken) setSounds({ id, wordInfo: unwrapWordDocument(document).wordInfo, table });
      },
    );
    // Runs when the id changes or the word disappears; a late answer for the old word is then
    // dropped instead of replacing newer data.
    return () => {
      isOvertaken = true;
    };
  }, [id]);
  if (!id) return null;
  // Right after a change of word, the state still holds the previous word's data. Comparing ids
  // keeps those colours off the new letters.
  if (sounds?.id !== id) return [];
  return phonicsColors(english, asRecord(sounds.wordInfo), sounds.table, phonicsPaletteOf(palette));
}

const GROWN = 1.22;

/** Offsets of a dark outline around coloured letters, so that pale colours can be read. */
const OUTLINE = [
  { left: -1, top: -1 },
  { left: 1, top: -1 },
  { left: -1, top: 1 },
  { left: 1, top: 1 },
] as const;

/**
 * The colour is undefined while the list is empty or has no entry for this place.
 */
type LetterProps = { place: number; letter: string; color: string | undefined; style: TextStyle[] };

function Letter({ place, letter, color, style }: LetterProps) {
  const grey = useAppTheme().custom.learnLegacy.screen.onSurfaceVariant;
  const isSounding = useLessonSound(({ currentPlayingPositions }) => currentPlayingPositions.includes(place));
  const wasHeard = useLessonSound(({ playedPositions }) => playedPositions.includes(place));
  // A letter that is mounted after its sound was played starts out lit.
  const [isLit, setIsLit] = useState(wasHeard);
  // Setting state while rendering is allowed here because the check on isLit lets it happen only
  // once; without it, React would render endlessly.
  if (isSounding && !isLit) setIsLit(true); // once coloured it stays so

  // A letter can be lit before its colour is loaded. It stays grey until then and takes the colour
  // without being played again.
  const hasColor = isLit && color !== undefined;

  // Created once and kept, so that a new render doesn't reset a running animation.
  const [scale] = useState(() => new Animated.Value(1));
  useEffect(() => {
    // Grows quickly and shrinks a little more slowly. A new animation takes over from the current
    // scale, so a short sound causes no jump.
    const [toValue, duration, easing] = isSounding
      ? [GROWN, 140, Easing.out(Easing.quad)]
      : [1, 180, Easing.inOut(Easing.quad)];
    Animated.timing(scale, { toValue, duration, easing, useNativeDriver }).start();
  }, [isSounding, scale]);

  return (
    <Animated.View style={{ transform: [{ scale }] }}>
      {hasColor &&
        OUTLINE.map((shift, corner) => (
          <Label key={corner} aria-hidden style={[style, styles.outline, shift]}>
            {letter}
          </Label>
        ))}
      <Label aria-hidden style={[style, { color: hasColor ? color : grey }]}>
        {letter}
      </Label>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  text: { fontWeight: '700', textAlign: 'center' },
  word: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'flex-end', justifyContent: 'center' },
  /** Without this, a long text would be cut off instead of wrapping. */
  whole: { maxWidth: '100%' },
  outline: { position: 'absolute', color: neutral.black },
});
