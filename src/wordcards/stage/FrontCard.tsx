/*
 * Fills the front card with the present word's picture, letters, transcription and meaning, adds
 * buttons in the corners, and shows the typing progress at the top. The word comes from the
 * practice, and the sizes from the window and the stage. Presses lead outwards: to the speech, to
 * the details panel, or through `onLettersPress` to the stage's text field. The progress cells
 * read the practice machine themselves, so the card needn't render again for a typed letter.
 */
import { memo, useMemo } from 'react';
import { Image, Pressable, StyleSheet, View, type ViewStyle } from 'react-native';
import { Icon, type IconName } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { whenPressed } from '@/app/components/whenPressed';
import { useWindow } from '@/app/screen/useWindow';
import { keepFocus } from '@/platform/keepFocus';
import { useLook } from '@/platform/look';
import { signsOf } from '../letters';
import { TYPED_CELLS, usePracticeColors } from '../colors';
import { openPanel } from '../panels';
import { currentWord, isFrontCardExiting, type TaskMode } from '../practice';
import { usePractice, usePracticeHost } from '../practiceContext';
import { frontCardLayout, meaningSize } from './cardLayout';
import { stripLayout } from './letterLayout';
import { Letters } from './Letters';
import { useWordLearnMeaningImage } from './meaningImage';
import { useRoomForActions } from './useRoomForActions';
import { useTranscription } from './useTranscription';

/**
 * `cardHeights` works out `hasPicture` and `paddingTop` from the stage's room. `hasPicture` alone
 * doesn't bring up a picture: the word must have an address for one as well.
 */
type FrontCardProps = { mode: TaskMode; hasPicture: boolean; paddingTop: number; onLettersPress: () => void };

/** The content of the front card: the word's picture, its meaning, and the letters to type. */
export const FrontCard = memo(function FrontCard({ mode, hasPicture, paddingTop, onLettersPress }: FrontCardProps) {
  const colors = usePracticeColors();
  const window = useWindow();
  const word = usePractice(currentWord);
  const index = usePractice((practice) => practice.index);
  const words = usePractice((practice) => practice.words);
  // The speaker button reads the accent from `machine` at the moment of the press, so the card
  // needs no subscription to it.
  const { machine, speech } = usePracticeHost();
  const hasActions = useRoomForActions();
  const transcription = useTranscription(word);
  // The second argument holds the three words that follow: at index 4 these are words 5, 6 and 7.
  // Near the end of the list `slice` returns fewer, and after the last word none.
  const picture = useWordLearnMeaningImage(word, words.slice(index + 1, index + 4));
  // This has to stay below the hooks, because React needs the same hooks in the same order at each
  // render. The hooks above must therefore cope with a missing word.
  if (!word) return null;

  // In copy mode the label of the letters' button includes the spelling. In dictation it is left
  // out, as a screen reader would otherwise give away the answer.
  const spelling = word.display;
  const sizes = frontCardLayout(window);
  // A font size based on the meaning's length and the window's width. The line height is 1.4 times
  // as much, rounded: a size of 20 gets 28.
  const meaning = meaningSize(word.chinese.length, window.width);
  return (
    <>
      {word.wid && !hasActions ? (
        <CornerButton
          icon="volume-high"
          label="播放发音"
          place={styles.left}
          onPress={() => speech.playWordPronunciation(word, machine.getState().accent)}
        />
      ) : null}
      {word.wid ? (
        <CornerButton
          icon="information-outline"
          label="单词详情"
          place={styles.right}
          onPress={() => openPanel('card', word)}
        />
      ) : null}
      <View
        style={[styles.letterProgressStrip, { left: sizes.stripInset, right: sizes.stripInset, height: sizes.button }]}
      >
        <LetterProgressStrip spelling={spelling} maxWidth={sizes.stripWidth} />
      </View>
      <View style={[styles.content, { paddingTop }]}>
        {picture && hasPicture ? (
          <Image
            source={{ uri: picture }}
            aria-hidden
            resizeMode="cover"
            style={[styles.picture, { width: sizes.pictureWidth }]}
          />
        ) : null}
        <Pressable
          {...keepFocus}
          role="button"
          tabIndex={-1}
          aria-label={mode === 'copy' ? `${spelling}，打开键盘` : '打开键盘'}
          onPress={onLettersPress}
          style={styles.letters}
        >
          <Letters spelling={spelling} mode={mode} />
        </Pressable>
        {transcription || word.chinese ? (
          <View style={styles.meta}>
            {transcription ? (
              <Label style={[styles.transcription, { color: colors.quiet }]}>{transcription}</Label>
            ) : null}
            {word.chinese ? (
              <Label
                role="heading"
                style={[
                  styles.meaning,
                  { color: colors.text, fontSize: meaning, lineHeight: Math.round(meaning * 1.4) },
                ]}
              >
                {word.chinese}
              </Label>
            ) : null}
          </View>
        ) : null}
      </View>
    </>
  );
});

/**
 * `place` names the side of the card, while the distance from the top is the same for both sides.
 */
type CornerButtonProps = { icon: IconName; label: string; place: ViewStyle; onPress: () => void };

function CornerButton({ icon, label, place, onPress }: CornerButtonProps) {
  const { strong } = usePracticeColors();
  // Takes the same layout as `FrontCard`, so the buttons are as tall as the strip between them.
  // `hitSlop` widens the touch area by 8 on each side: a button of 40 reacts within 56.
  const { button, buttonIcon } = frontCardLayout(useWindow());
  return (
    <Pressable
      {...keepFocus}
      role="button"
      aria-label={label}
      hitSlop={8}
      onPress={onPress}
      style={whenPressed([styles.corner, place, { width: button, height: button }])}
    >
      <Icon name={icon} size={buttonIcon} color={strong} />
    </Pressable>
  );
}

/** A small cell for each letter, which shows whether the letter was typed right. */
function LetterProgressStrip({ spelling, maxWidth }: { spelling: string; maxWidth: number }) {
  // Signs that aren't typed get a cell too. Their `letter` is null, so the position in the strip
  // and the number of the letter can differ.
  const signs = signsOf(spelling);
  const { width, height, gap } = stripLayout(signs.length, maxWidth);
  return (
    <View style={[styles.cells, { gap }]}>
      {signs.map(({ letter }, place) => (
        <Cell key={place} letter={letter} size={{ width, height }} />
      ))}
    </View>
  );
}

const Cell = memo(function Cell({ letter, size }: { letter: number | null; size: { width: number; height: number } }) {
  const { cell } = usePracticeColors();
  const { machine } = usePracticeHost();
  // Kept between calls, so that an untyped cell gets the same style object until the colour
  // changes.
  const open = useMemo(() => ({ backgroundColor: cell, borderColor: cell }), [cell]);
  // The order of the checks matters. A card on its way out turns the whole strip right, including
  // cells of untyped signs, which are open until then. Before that, two typed letters with an
  // error at index 1 give right, wrong, and open for the rest.
  const { ref, style } = useLook(machine, () => {
    const practice = machine.getState();
    if (isFrontCardExiting(practice)) return TYPED_CELLS.right;
    if (letter === null || letter >= practice.typedText.length) return open;
    return TYPED_CELLS[practice.letterErrors.some(({ index }) => index === letter) ? 'wrong' : 'right'];
  });
  return <View ref={ref} style={[size, styles.cell, style]} />;
});

/**
 * The strip and the corner buttons share `top: 24` to stand in one line, and `zIndex` keeps the
 * buttons above the content.
 */
const styles = StyleSheet.create({
  corner: { position: 'absolute', top: 24, zIndex: 12, alignItems: 'center', justifyContent: 'center' },
  left: { left: 24 },
  right: { right: 24 },
  letterProgressStrip: { position: 'absolute', top: 24, alignItems: 'center', justifyContent: 'center' },
  cells: { flexDirection: 'row', justifyContent: 'center' },
  cell: { borderWidth: 1, borderRadius: 3 },
  content: {
    width: '100%',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 12,
    paddingBottom: 20,
  },
  picture: { aspectRatio: 16 / 9, borderRadius: 12 },
  letters: { width: '100%', alignItems: 'center' },
  meta: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'center',
    columnGap: 10,
    rowGap: 6,
    maxWidth: '90%',
  },
  transcription: { fontSize: 18, lineHeight: 26, letterSpacing: 0.5, textAlign: 'center' },
  meaning: { fontWeight: '600', textAlign: 'center', maxWidth: '100%' },
});
