/*
 * Shows the first look at a word: its written form, phonetics, meaning and examples, with sounds
 * to tap. LearnStep decides between a plain title and a row of syllables, and useSyllables owns
 * the player and the flag that moves the syllables apart. Taps and the first automatic sound go
 * through the same play functions, and SyllableRow animates whatever the flag says. The examples
 * receive the same player, so the step has one sound state for everything.
 */
import { Fragment, useEffect, useState } from 'react';
import { Animated, Easing, Pressable, StyleSheet, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { useWindow } from '@/app/screen/useWindow';
import { ON_MAIN } from '@/app/theme/roles';
import { useWordSound } from '@/dictionary/useWordSound';
import { SECOND_SYLLABLE, usePalette } from '../colors';
import { syllableSpan, type TaughtWord } from '../taughtWord';
import { PracticalExamples } from './PracticalExamples';
import { StepFrame, type StepProps } from './StepFrame';
import { useFirstSound } from './useFirstSound';
import { wordSize, wordStyle, WordTitle } from './WordTitle';

/**
 * Phonetics, meaning and examples are each left out when empty. The button doesn't change the step
 * here but sends nextStep.
 */
export function LearnStep({ word, isMoving, send }: StepProps) {
  const palette = usePalette();
  const { sound, isApart, playWholeWord, playSyllables, playSyllable } = useSyllables(word);
  // Any white space makes the text a phrase, which is shown whole and never played by syllables,
  // even if it has them.
  const isPhrase = /\s/.test(word.text);
  const isWhole = isPhrase || word.syllables.length < 2;
  // Asks for the divided recording, not for the number of syllables: a word of one syllable with
  // such a recording is shown as a title but still starts with that recording.
  const hasSyllables = !isPhrase && word.splitUrl !== null;
  // The first sound is wanted only if there is something to play. The divided recording has
  // priority; without it, the whole word is said twice, while a tap on the phonetics says it once.
  useFirstSound(hasSyllables || word.wholeUrl !== null, () => {
    if (sound.playing) return; // the learner has started a sound already
    if (hasSyllables) playSyllables();
    else playWholeWord(2);
  });
  return (
    <StepFrame step="learn" isMoving={isMoving} button="开始练习" onButtonPress={() => send({ type: 'nextStep' })}>
      <View style={[styles.focus, { backgroundColor: palette.focusCard, borderColor: palette.focusBorder }]}>
        {isWhole ? (
          <WordTitle text={word.text} />
        ) : (
          <SyllableRow syllables={word.syllables} isApart={isApart} onPress={playSyllable} />
        )}
        {word.phonetic ? (
          <Pressable
            role="button"
            aria-label="播放整词发音"
            disabled={sound.playing === 'whole'}
            hitSlop={6}
            onPress={() => playWholeWord(1)}
            style={({ pressed }) => [styles.pill, { backgroundColor: palette.phoneticPill }, pressed && styles.pressed]}
          >
            <Label style={[styles.phonetic, { color: palette.phoneticText }]}>{word.phonetic}</Label>
            <View style={[styles.speaker, { backgroundColor: palette.primary }]}>
              <Icon name="volume-high" size={16} color={ON_MAIN} />
            </View>
          </Pressable>
        ) : null}
      </View>
      {word.meaning ? (
        <View style={styles.meaning}>
          <Label style={[styles.caption, { color: palette.muted }]}>核心意思</Label>
          <Label style={[styles.meaningText, { color: palette.text }]}>{word.meaning}</Label>
        </View>
      ) : null}
      {word.examples.length > 0 && <PracticalExamples key={word.text} examples={word.examples} sound={sound} />}
    </StepFrame>
  );
}

/** The written syllables move apart when the recording comes to the first one. */
function useSyllables(word: TaughtWord) {
  const { wholeUrl, splitUrl, segments } = word;
  const sound = useWordSound();
  const [isApart, setIsApart] = useState(false);
  // Set during render, which React answers by rendering again at once; the check of isApart
  // prevents a loop. The flag stays set when the light goes out, so the syllables don't close up
  // again at the end of the sound.
  if (sound.litKey === 'parts' && !isApart) setIsApart(true);

  // Repeats by listing the same address several times: 2 gives two spans, played as one sound
  // under the key `whole`. Without an address nothing happens.
  const playWholeWord = (times: number) => {
    if (wholeUrl) void sound.play('whole', { spans: Array.from({ length: times }, () => ({ address: wholeUrl })) });
  };
  // Closes the syllables first so that they can part again in time with the recording. Only the
  // first segment is made a light, as its start is the one moment needed; with no segments there
  // is no light and the syllables stay together.
  const playSyllables = () => {
    if (!splitUrl) return playWholeWord(1);
    setIsApart(false);
    const lights = segments.slice(0, 1).map((first) => ({ key: 'parts', ...first }));
    sound.stop(); // a second tap restarts the sound instead of stopping it
    void sound.play('syllables', { spans: [{ address: splitUrl }] }, lights);
  };
  // Plays just the span of the tapped syllable. If that span is unknown, the whole divided
  // recording is played instead. The syllables part at once here, because this sound has no light
  // to wait for.
  const playSyllable = (index: number) => {
    const span = syllableSpan(word, index);
    if (!span) return playSyllables();
    setIsApart(true);
    sound.stop(); // a second tap restarts the sound instead of stopping it
    void sound.play(`syllable-${index}`, { spans: [span] });
  };
  return { sound, isApart, playWholeWord, playSyllables, playSyllable };
}

/**
 * Full width of the gap between two syllables, used both for the animation and for working out the
 * font size.
 */
const DOT_WIDTH = 22;

/** Long words get smaller letters; below this font size, their syllables wrap instead. */
const LEAST_SIZE = 22;

type SyllableRowProps = { syllables: readonly string[]; isApart: boolean; onPress: (index: number) => void };

/**
 * Each syllable is a button of its own, and the dots between them grow from nothing. The alternate
 * colour of every second syllable also appears only once they are apart.
 */
function SyllableRow({ syllables, isApart, onPress }: SyllableRowProps) {
  const palette = usePalette();
  // The initialiser function runs only on the first render, so the same animated value lasts as
  // long as the row.
  const [gap] = useState(() => new Animated.Value(0));
  // When isApart changes midway, the cleanup stops the running movement and the next one goes on
  // from the width reached. Parting takes 420 ms to be noticed, closing only 160.
  useEffect(() => {
    const move = Animated.timing(gap, {
      toValue: isApart ? 1 : 0,
      duration: isApart ? 420 : 160,
      easing: isApart ? Easing.out(Easing.cubic) : Easing.inOut(Easing.quad),
      useNativeDriver: false, // it drives a width
    });
    move.start();
    return () => move.stop();
  }, [gap, isApart]);
  // Room for the dots is reserved even while they are closed: three syllables need 2 * 22 = 44.
  // The font size therefore stays the same when the syllables move apart.
  const dots = DOT_WIDTH * (syllables.length - 1);
  const fontSize = Math.max(LEAST_SIZE, wordSize(syllables.join('').length, useWindow().width, dots));
  // At a gap of 0.5 the dot's box is 11 wide. The same value serves as its opacity, so the dot
  // fades in while it widens.
  const width = gap.interpolate({ inputRange: [0, 1], outputRange: [0, DOT_WIDTH] });
  return (
    <View style={styles.syllables}>
      {syllables.map((syllable, index) => (
        <Fragment key={`${index}-${syllable}`}>
          {index > 0 && (
            <Animated.View style={[styles.dot, { width, opacity: gap }]}>
              <Label style={[wordStyle, { fontSize, color: palette.muted }]}>·</Label>
            </Animated.View>
          )}
          <Pressable
            role="button"
            aria-label={`播放${syllable}`}
            hitSlop={6}
            onPress={() => onPress(index)}
            style={({ pressed }) => pressed && styles.pressed}
          >
            <Label style={[wordStyle, { fontSize, color: isApart && index % 2 ? SECOND_SYLLABLE : palette.text }]}>
              {syllable}
            </Label>
          </Pressable>
        </Fragment>
      ))}
    </View>
  );
}

/**
 * The dot's box hides its overflow, without which the sign would stick out over the letters while
 * the box is narrow. Wrapping in `syllables` is what takes over when the font can't shrink
 * further.
 */
const styles = StyleSheet.create({
  focus: { alignItems: 'center', gap: 14, marginTop: 16, padding: 20, borderRadius: 20, borderWidth: 1 },
  syllables: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center' },
  dot: { alignItems: 'center', overflow: 'hidden' },
  pill: {
    minHeight: 40,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingLeft: 16,
    paddingRight: 6,
    borderRadius: 20,
  },
  phonetic: { flexShrink: 1, fontSize: 17, lineHeight: 24 },
  speaker: { width: 28, height: 28, borderRadius: 14, alignItems: 'center', justifyContent: 'center' },
  meaning: { marginTop: 18, gap: 4 },
  caption: { fontSize: 13, lineHeight: 18, fontWeight: '600' },
  meaningText: { fontSize: 19, lineHeight: 28, fontWeight: '600' },
  pressed: { opacity: 0.58, transform: [{ scale: 0.94 }] },
});
