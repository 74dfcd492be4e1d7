/*
 * Shows a card with one example sentence at a time and lets the learner page through the others
 * with arrows or a horizontal swipe. Both ways of paging go through `showPracticalExample`, which
 * stops the sound and sets the place and the direction together. The new place remounts
 * `SlidingIn` through its key, so the sentence enters from the side the learner is moving towards.
 * While a recording plays, the sound reports the key of the current segment, and `LitTokens`
 * highlights the token with the same key.
 */
import { type ReactNode, useEffect, useMemo, useState } from 'react';
import { Animated, PanResponder, Pressable, StyleSheet, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { whenPressed } from '@/app/components/whenPressed';
import { useNativeDriver } from '@/platform/animation';
import type { WordSound } from '@/dictionary/useWordSound';
import { SAID_WORD, usePalette } from '../colors';
import { getPracticalSentenceTokens, isSpace, type PracticalExample } from '../practicalExamples';
import { SoundButton } from './StepFrame';

const SLIDE_MS = 220;
const SLIDE_WIDTH = 340;
/** Shorter movements of a finger are taps, not swipes to the next example. */
const SWIPE_START = 8;
/**
 * A released finger must have moved further than this to change the example. A move of 20 is
 * claimed as a swipe, but leaves the same example in place.
 */
const SWIPE_LENGTH = 35;

type PracticalExamplesProps = { examples: readonly PracticalExample[]; sound: WordSound };

/** Shows one example sentence at a time, and highlights the word being said. */
export function PracticalExamples({ examples, sound }: PracticalExamplesProps) {
  const palette = usePalette();
  const [place, setPlace] = useState(0);
  // 1 after a move forward and -1 after a move back. It starts at 1, so with several examples the
  // first sentence slides in from the right.
  const [direction, setDirection] = useState(1);
  const total = examples.length;
  // Undefined when the list is empty, or when it has become shorter than the current place.
  const example = examples[place];

  const showPracticalExample = (by: 1 | -1) => {
    // Nothing wraps around at the ends: at place 0 a step back looks up `examples[-1]`, which is
    // undefined. Swipes rely on this check, since only the arrows are disabled at the ends.
    if (!examples[place + by]) return;
    // The token keys don't say which example they belong to, so a recording left playing could
    // highlight words in the next sentence.
    sound.stop();
    setDirection(by);
    setPlace(place + by);
  };
  // The handlers keep the `place` of the render that made them, so they are made again when it
  // changes. With an old place of 0, each swipe to the left would lead to example 1 again.
  const swipe = useMemo(
    () =>
      PanResponder.create({
        // The movement must be clearly sideways, so that vertical scrolling still works. With dx
        // 30 and dy 20 the card takes the gesture, as 30 is more than 24; with dy 26 it doesn't,
        // as the limit is then 31.2.
        onMoveShouldSetPanResponder: (_event, { dx, dy }) =>
          total > 1 && Math.abs(dx) > SWIPE_START && Math.abs(dx) > 1.2 * Math.abs(dy),
        // A finger moving left gives a negative dx and brings the next example, as when turning a
        // page.
        onPanResponderRelease: (_event, { dx }) => {
          if (Math.abs(dx) > SWIPE_LENGTH) showPracticalExample(dx < 0 ? 1 : -1);
        },
      }),
    // eslint-disable-next-line react/exhaustive-deps -- `showPracticalExample` works differently only if these values change
    [total, place],
  );

  // This return has to come after the hooks above, because React needs the same hooks to run in
  // each render.
  if (!example) return null;
  return (
    <View {...swipe.panHandlers} style={[styles.card, { backgroundColor: palette.practicalCard }]}>
      <View style={styles.header}>
        <Label style={[styles.title, { color: palette.muted }]}>实用例句</Label>
        {total > 1 && (
          <Arrow icon="chevron-left" label="上一条例句" disabled={!place} onPress={() => showPracticalExample(-1)} />
        )}
        <Label
          aria-label={`第 ${place + 1} 条，共 ${total} 条`}
          style={[styles.count, { color: palette.primary }]}
        >{`${place + 1} / ${total}`}</Label>
        {total > 1 && (
          <Arrow
            icon="chevron-right"
            label="下一条例句"
            disabled={place + 1 === total}
            onPress={() => showPracticalExample(1)}
          />
        )}
      </View>
      <SlidingIn key={place} from={total > 1 ? direction : 0}>
        <Sentence example={example} sound={sound} />
      </SlidingIn>
      {total > 1 && (
        <View style={styles.footer}>
          <View style={styles.dots}>
            {examples.map((_example, index) => (
              <View
                key={index}
                style={[
                  styles.dot,
                  { backgroundColor: index === place ? palette.primary : palette.pagination },
                  index === place && styles.currentDot,
                ]}
              />
            ))}
          </View>
          <Icon name="gesture-swipe-horizontal" size={16} color={palette.muted} />
          <Label style={[styles.hint, { color: palette.muted }]}>左右滑动切换</Label>
        </View>
      )}
    </View>
  );
}

/**
 * Slides and fades its children in once, when it mounts. The parent gives it a new key for each
 * place, and that is what starts the animation again.
 */
function SlidingIn({ from, children }: { from: number; children: ReactNode }) {
  // The state keeps one animated value for the life of the component; a value made in each render
  // would lose the progress.
  const [progress] = useState(() => new Animated.Value(0));
  useEffect(() => {
    const slide = Animated.timing(progress, { toValue: 1, duration: SLIDE_MS, useNativeDriver });
    slide.start();
    // Paging on before the slide has ended unmounts this component, and the animation must not run
    // on without it.
    return () => slide.stop();
  }, [progress]);
  // With `from` 1 the offset goes from 340 to 0, and with -1 from -340 to 0. With 0, for a single
  // example, the sentence only fades in.
  const translateX = progress.interpolate({ inputRange: [0, 1], outputRange: [from * SLIDE_WIDTH, 0] });
  return <Animated.View style={{ opacity: progress, transform: [{ translateX }] }}>{children}</Animated.View>;
}

/**
 * The English and Chinese texts are each left out when empty, and the button is disabled when
 * there is no recording.
 */
function Sentence({ example, sound }: { example: PracticalExample; sound: WordSound }) {
  const palette = usePalette();
  const { english, chinese, audioUrl, speechPoints } = example;
  const playPracticalExample = () => {
    if (!audioUrl) return;
    // Turns start and end times into start and duration: a point with index 2 from 400 to 650 ms
    // becomes `token-2` with a duration of 250. The index has to count tokens without the spaces,
    // as `LitTokens` does.
    const highlightSegments = speechPoints.map(({ index, startMs, endMs }) => ({
      key: `token-${index}`,
      startMs,
      durationMs: endMs - startMs,
    }));
    sound.stop(); // a second tap restarts the sound instead of stopping it
    // The name `example` is also what the button compares with `sound.playing` to know whether it
    // is lit.
    void sound.play('example', { spans: [{ address: audioUrl }] }, highlightSegments);
  };
  return (
    <View style={styles.sentence}>
      <SoundButton
        label="播放例句"
        size={36}
        isLit={sound.playing === 'example'}
        disabled={!audioUrl}
        onPress={playPracticalExample}
      />
      <View style={styles.texts}>
        {english ? (
          <Label style={[styles.english, { color: palette.text }]}>
            <LitTokens text={english} litKey={sound.litKey} />
          </Label>
        ) : null}
        {chinese ? <Label style={[styles.chinese, { color: palette.muted }]}>{chinese}</Label> : null}
      </View>
    </View>
  );
}

function LitTokens({ text, litKey }: { text: string; litKey: string | null }) {
  // Counts only the tokens that aren't spaces, starting at 0. For the tokens "I", " " and "am" the
  // count is 0 for "I" and 1 for "am", while the index of "am" is 2.
  let count = -1;
  return getPracticalSentenceTokens(text).map((token, index) => {
    // Spaces are returned as plain strings and don't raise the count, so they are never
    // highlighted.
    if (isSpace(token)) return token;
    count += 1;
    return (
      <Label key={index} style={litKey === `token-${count}` && styles.lit}>
        {token}
      </Label>
    );
  });
}

type ArrowProps = { icon: 'chevron-left' | 'chevron-right'; label: string; disabled: boolean; onPress: () => void };

/**
 * The circle is 30 wide and takes taps up to 7 outside each edge, which makes the touch area 44
 * wide.
 */
function Arrow({ icon, label, disabled, onPress }: ArrowProps) {
  const palette = usePalette();
  return (
    <Pressable
      role="button"
      aria-label={label}
      disabled={disabled}
      hitSlop={7}
      onPress={onPress}
      style={whenPressed([styles.arrow, { backgroundColor: palette.soft }, disabled && styles.disabled])}
    >
      <Icon name={icon} size={20} color={palette.primary} />
    </Pressable>
  );
}

/**
 * The card's hidden overflow cuts off the sentence while it slides in from outside. `currentDot`
 * comes after `dot` in the style list, so its width of 14 replaces the 5.
 */
const styles = StyleSheet.create({
  card: { marginTop: 18, padding: 16, gap: 12, borderRadius: 18, overflow: 'hidden' },
  header: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  title: { flex: 1, fontSize: 13, lineHeight: 18, fontWeight: '600' },
  count: { fontSize: 13, lineHeight: 18, fontWeight: '700' },
  arrow: { width: 30, height: 30, borderRadius: 15, alignItems: 'center', justifyContent: 'center' },
  sentence: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  texts: { flex: 1, gap: 4 },
  english: { fontSize: 16, lineHeight: 24, fontWeight: '600' },
  lit: { ...SAID_WORD, borderRadius: 3 },
  chinese: { fontSize: 14, lineHeight: 20 },
  footer: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  dots: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', gap: 4 },
  dot: { width: 5, height: 5, borderRadius: 3 },
  currentDot: { width: 14 },
  hint: { fontSize: 12, lineHeight: 16 },
  disabled: { opacity: 0.34 },
});
