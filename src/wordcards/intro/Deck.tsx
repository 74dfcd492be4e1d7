/*
 * Draws the lesson's words as a fan of cards that flies in, waits and flies out. `fanOf` chooses
 * the cards that fit and their places; on each render `poseInDeck` and `timeInDeck` turn the intro
 * phase and the picked word into a target and a timing for every card, and `AnimatedView` moves it
 * there. The only state kept here is the picked word.
 */
import { memo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Label } from '@/app/components/Label';
import { useWindow } from '@/app/screen/useWindow';
import { headingSizeFor } from '@/dictionary/headingSize';
import { CARD_COUNT, type PracticeColors, SHEET_BORDER, usePracticeColors } from '../colors';
import { AnimatedView } from '../motion/AnimatedView';
import { usePractice } from '../practiceContext';
import { comesFrom, DECK_CARD, DECK_SHIFT, deckScale, fanOf, poseInDeck, timeInDeck } from './deckLayout';

/**
 * Limits the number of views, as each card has up to six sheets. The text above the deck still
 * counts all words: a lesson of 120 shows at most 40 cards, but the number 120.
 */
const MOST_CARDS = 40;
/** A card is drawn as six sheets of paper, one behind the other. */
const SHEETS = [5, 4, 3, 2, 1, 0] as const;

/** The lesson's words as a fan of cards, shown before a practice. The learner can tap a card to look at it. */
export const Deck = memo(function Deck() {
  const colors = usePracticeColors();
  const { width, height } = useWindow();
  const scale = deckScale(height);
  const phase = usePractice(({ introPhase }) => introPhase);
  const words = usePractice((practice) => practice.words);
  // The empty string means that no card is picked.
  const [picked, setPicked] = useState('');
  // A pick counts only while the deck waits. When the phase changes, the card gets back its sheets
  // and its place in the stack without a reset of the state.
  const selected = phase === 'waiting' ? picked : '';
  // The result is reversed and can be shorter than the input, 12 of 40 words in a window 390 px
  // wide. So the count and places used below come from `cards`, not from `words`.
  const cards = fanOf(
    words.slice(0, MOST_CARDS).map(({ display }) => display),
    width,
  );
  // The shift stands before the scale in the transform and isn't shrunk by it, so it is multiplied
  // by the scale here. A window 340 px high gives (340 - 158) / 364 = 0.5 and a shift of 19 px.
  return (
    <View
      style={[
        styles.deck,
        scale < 1 && [styles.lowDeck, { transform: [{ translateY: DECK_SHIFT * scale }, { scale }] }],
      ]}
    >
      <AnimatedView
        initial={{ opacity: 0, y: -50 }}
        animate={phase === 'out' ? { opacity: 0, y: -300 } : { opacity: 1, y: -190 }}
        transition={{ type: 'spring', delay: phase === 'in' ? 0.2 : 0 }}
        style={styles.count}
      >
        <Label style={[styles.countText, { color: colors.text }]}>
          本章共 <Label style={styles.countNumber}>{words.length}</Label> 个单词
        </Label>
      </AnimatedView>
      {cards.map(({ word, x }, place) => {
        const isPicked = selected === word;
        // While a card is picked the others turn transparent, and a tap on a card then clears the
        // pick instead of choosing another.
        const flight = { x, place, count: cards.length, phase, isPicked, isOtherPicked: selected !== '' && !isPicked };
        return (
          <AnimatedView
            key={word}
            initial={comesFrom(x)}
            animate={poseInDeck(flight)}
            transition={timeInDeck(flight)}
            aria-label={word}
            role="button"
            tabIndex={-1}
            onPress={() => phase === 'waiting' && setPicked(selected ? '' : word)}
            style={[styles.card, { zIndex: isPicked ? 1000 : place + 1 }]}
          >
            <Pile isSingle={isPicked} colors={colors} />
            <Label
              numberOfLines={3}
              adjustsFontSizeToFit
              style={[styles.word, { fontSize: headingSizeFor(word, 32, DECK_CARD.width - 24), color: colors.text }]}
            >
              {word}
            </Label>
          </AnimatedView>
        );
      })}
    </View>
  );
});

/**
 * A picked card faces the learner, so only its front sheet is drawn. `SHEETS` runs from 5 to 0
 * because later siblings are painted on top. Equal and opposite offsets move a sheet without
 * resizing it: sheet 5 lies 7.5 px to the left and 0.75 px lower, with opacity 1 - 0.15 = 0.85.
 */
const Pile = memo(function Pile({ isSingle, colors }: { isSingle: boolean; colors: PracticeColors }) {
  return SHEETS.map((sheet) =>
    isSingle && sheet > 0 ? null : (
      <View
        key={sheet}
        style={[
          styles.sheet,
          { left: -1.5 * sheet, right: 1.5 * sheet, top: 0.15 * sheet, bottom: -0.15 * sheet },
          { opacity: sheet ? Math.max(0.82, 1 - 0.03 * sheet) : 1 },
          { backgroundColor: sheet ? colors.deckSide : colors.card },
        ]}
      />
    ),
  );
});

/**
 * `count` lies at 1100, above a picked card at 1000, and ignores touches so that they reach the
 * cards beneath it.
 */
const styles = StyleSheet.create({
  deck: { flex: 1, alignSelf: 'stretch', alignItems: 'center', justifyContent: 'center' },
  /** Keeps a small deck above the start button. */
  lowDeck: { marginBottom: 80 },
  count: { position: 'absolute', zIndex: 1100, pointerEvents: 'none' },
  countText: { fontSize: 28, lineHeight: 60, fontWeight: '500' },
  countNumber: { fontSize: 48, fontWeight: '900', letterSpacing: -2.4, color: CARD_COUNT },
  card: { position: 'absolute', ...DECK_CARD, alignItems: 'center', justifyContent: 'center' },
  sheet: {
    position: 'absolute',
    borderWidth: 2,
    borderColor: SHEET_BORDER,
    borderTopLeftRadius: 6,
    borderBottomLeftRadius: 6,
    borderTopRightRadius: 18,
    borderBottomRightRadius: 18,
  },
  word: { paddingHorizontal: 12, lineHeight: 40, fontWeight: '700', textAlign: 'center' },
});
