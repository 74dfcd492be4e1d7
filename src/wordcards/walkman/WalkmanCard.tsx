/*
 * Draws the current word as a card and animates the change from one word to the next. The parent
 * passes the word and its place; useWordDetails adds the dictionary's texts and picture, and both
 * go into a snapshot with an id. When that id changes, the old snapshot moves to a second card
 * that fades out above the new one and then removes itself. The width is worked out from the
 * window, so that the controls fit below or beside the card.
 */
import { useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { Label } from '@/app/components/Label';
import { isMobileWidth } from '@/app/screen/screen';
import { useWindow } from '@/app/screen/useWindow';
import { clamp } from '@/app/values/values';
import { formatPhonetic } from '@/dictionary/phonetics';
import { headingSizeFor } from '@/dictionary/headingSize';
import { usePracticeColors } from '../colors';
import { AnimatedView } from '../motion/AnimatedView';
import { useWordDetails } from './useWordDetails';
import type { WordWalkmanItem } from './walkmanItems';

/** In windows lower than this (px), the controls need the picture's space. */
const LEAST_HEIGHT_WITH_PICTURE = 700;
/** How far (points) cards slide when the word changes. */
const SHIFT = 28;

/**
 * Used both in the card's style and in the width left for the heading, so the two stay in step.
 */
const PADDING = 16;
/** Width of the controls beside the card on a phone held sideways, gaps included. */
const CONTROLS_WIDTH = 276;

type Window = { width: number; height: number };

/** A phone held sideways has no room for the controls below the card. */
export const isSideways = ({ width, height }: Window): boolean => width > height && height < 500;

/**
 * A window of 390 x 844 gives 390 - 48 = 342. One of 844 x 390 is sideways and gives 844 - 276 =
 * 568, which is cut to 420.
 */
const cardWidth = (window: Window): number =>
  clamp(window.width - (isSideways(window) ? CONTROLS_WIDTH : 48), 240, 420);

type Shown = { id: string; item: WordWalkmanItem | null; picture: string };
type WalkmanCardProps = { entry: WordWalkmanItem | null; place: number; showsText: boolean; direction: 1 | -1 };

/** The card of the word that the walkman is playing. The previous card fades out on top of it. */
export function WalkmanCard({ entry, place, showsText, direction }: WalkmanCardProps) {
  const width = cardWidth(useWindow());
  const details = useWordDetails(entry);
  // The place is part of the id, so the same word at two places in a lesson still counts as a
  // change and slides.
  const shown: Shown = { id: `${place}:${entry?.wid ?? entry?.word}`, ...details };
  const [last, setLast] = useState(shown);
  const [leaving, setLeaving] = useState<Shown | null>(null);
  // State is set during rendering, so React renders again at once with the old card already
  // leaving. The ids are equal in that second pass, which ends the loop. Otherwise only the
  // pictures are compared: shown is a new object in each render, and comparing objects would never
  // settle. A picture that loads late is thus kept for the card when it leaves.
  if (last.id !== shown.id) {
    setLeaving(last);
    setLast(shown);
  } else if (last.picture !== shown.picture) setLast(shown);

  // A new key mounts a new AnimatedView, which is what starts the entrance. With direction 1 the
  // new card moves from -28 to 0 and the old one from 0 to 28, so both go right. If the word
  // changes again during a fade, the leaving card is replaced and its own new key starts another
  // fade.
  return (
    <View style={[styles.place, { width }]}>
      <AnimatedView
        key={shown.id}
        initial={{ opacity: 0, x: -direction * SHIFT }}
        animate={{ opacity: 1, x: 0 }}
        transition={{ duration: 0.24 }}
      >
        <Face {...shown} showsText={showsText} />
      </AnimatedView>
      {leaving ? (
        <AnimatedView
          key={`leaving ${leaving.id}`}
          aria-hidden
          initial={{ opacity: 1, x: 0 }}
          animate={{ opacity: 0, x: direction * SHIFT }}
          transition={{ duration: 0.18, ease: 'easeIn' }}
          onAnimationComplete={() => setLeaving(null)}
          style={styles.leaving}
        >
          <Face {...leaving} showsText={showsText} />
        </AnimatedView>
      ) : null}
    </View>
  );
}

function Face({ item, picture, showsText }: Shown & { showsText: boolean }) {
  const colors = usePracticeColors();
  const window = useWindow();
  const { width, height } = window;
  const isSmall = isMobileWidth(width);
  // On a small screen of width 320 the picture is (320 - 48) * 0.42, rounded to 114 high; at 390
  // the result of 144 is cut to 132. Larger screens derive the height from the card's width.
  const pictureSize = isSmall ? { height: clamp(Math.round((width - 48) * 0.42), 0, 132) } : { aspectRatio: 1.78 };
  const [largest, phonetic, meaning] = isSmall ? [34, 18, 15] : [42, 22, 16];
  // The heading may use the card's width without the padding on both sides.
  const word = headingSizeFor(item?.english ?? '', largest, cardWidth(window) - 2 * PADDING);
  return (
    <View style={[styles.card, { backgroundColor: colors.card }]}>
      {picture && height >= LEAST_HEIGHT_WITH_PICTURE ? (
        <Image source={{ uri: picture }} aria-hidden resizeMode="cover" style={[styles.picture, pictureSize]} />
      ) : null}
      {showsText && item ? (
        <View style={styles.texts}>
          <Label role="heading" style={[styles.word, { color: colors.strong, fontSize: word, lineHeight: word + 8 }]}>
            {item.english}
          </Label>
          {item.us ? (
            <Label style={{ color: colors.quiet, fontSize: phonetic, lineHeight: phonetic + 6 }}>
              {formatPhonetic(item.us)}
            </Label>
          ) : null}
          {item.chinese ? (
            <Label style={[styles.meaning, { color: colors.text, fontSize: meaning, lineHeight: meaning + 7 }]}>
              {item.chinese}
            </Label>
          ) : null}
        </View>
      ) : null}
    </View>
  );
}

/**
 * The minimum heights keep the card from shrinking when the text is hidden or a word has no
 * phonetics or meaning. The leaving card lets presses through while it lies on top.
 */
const styles = StyleSheet.create({
  place: { maxWidth: '100%' },
  leaving: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  card: {
    minHeight: 230,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 12,
    padding: PADDING,
    borderRadius: 24,
    boxShadow: '0 10px 30px rgba(15, 23, 42, 0.12)',
  },
  picture: { width: '100%', borderRadius: 16 },
  texts: { minHeight: 124, alignItems: 'center', justifyContent: 'center', gap: 6, paddingVertical: 12 },
  word: { fontWeight: '600', textAlign: 'center' },
  meaning: { textAlign: 'center' },
});
