/*
 * Connects the lesson's words, the stored listening position and the playback with the controls on
 * the screen. The words become walkman items; playback runs through them and reports each index
 * change, which is saved as the learner's place. Playback and place depend on each other: one
 * reports indexes to save, the other seeks to the stored index. Automatic start waits until that
 * seek is done. The word being played is also published to the panels' store for other parts of
 * the practice.
 */
import { useEffect, useEffectEvent, useMemo, useRef, useState } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { Icon, type IconName } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { whenPressed } from '@/app/components/whenPressed';
import { useWindow } from '@/app/screen/useWindow';
import type { WalkmanSettings } from '@/app/settings/learnSettings';
import { updateWalkmanSettings, useLearnSettings } from '@/app/settings/useLearnSettings';
import { ON_MAIN } from '@/app/theme/roles';
import { firstNonEmpty } from '@/app/values/values';
import { cameByItself } from '@/platform/latePresses';
import { PlayCount } from '@/practice/walkman/PlayCount';
import { useResolvedWalkmanPlayback } from '@/practice/walkman/useResolvedWalkmanPlayback';
import { DONE, usePracticeColors } from '../colors';
import { showSessionNotice, usePracticePanels } from '../panels';
import { usePractice, usePracticeHost } from '../practiceContext';
import { useNextLesson } from './useNextLesson';
import { useWalkmanPlace } from './useWalkmanPlace';
import { isSideways, WalkmanCard } from './WalkmanCard';
import { createWordWalkmanItems } from './walkmanItems';

/** The walkman for word cards: plays the lesson's words, so that learners can listen hands-free. */
export function WordWalkmanSession() {
  const { params, place } = usePracticeHost();
  const colors = usePracticeColors();
  const window = useWindow();
  const words = usePractice((practice) => practice.words);
  // The array must stay the same between renders, because useWalkmanPlace reads the stored place
  // again whenever it gets a new one.
  const entries = useMemo(() => createWordWalkmanItems(words), [words]);
  const settings = useLearnSettings(({ practiceSettings }) => practiceSettings.walkmanSettings);
  const pronunciation = useLearnSettings(({ bookSettings }) => bookSettings.pronunciation);
  /** Cards slide to the right (1) for the next word, to the left (-1) for the previous one. */
  const [direction, setDirection] = useState<1 | -1>(-1);

  const { next, goOn } = useNextLesson(pronunciation);
  const walkman = useResolvedWalkmanPlayback({
    sentences: entries,
    settings,
    pronunciation,
    lessonTitle: firstNonEmpty(place().courseTitle, place().coursePackName) || '单词库随身听',
    // savePlace is declared further down, since its hook needs walkman.seekTo. The arrow function
    // looks it up only when it is called, so it must not be called before this render has passed
    // that declaration.
    onIndexChange: (index) => savePlace(index),
    onComplete: handleWalkmanComplete,
    onFailure: showSessionNotice,
    next,
  });
  const { isReady, savePlace } = useWalkmanPlace(place(), entries, walkman.seekTo);
  const { currentIndex, currentRepeatIndex, isPaused, isPlaying } = walkman;
  // Before playback has a current word, the card shows the first one; an empty lesson gives null.
  const entry = walkman.currentSentence ?? entries[0] ?? null;

  // Tells the practice's buttons and progress bar which word is playing.
  useEffect(() => {
    usePracticePanels.setState({ heard: entry && { word: entry, place: currentIndex } });
    // Without this cleanup the store would go on naming a word after the walkman has closed.
    return () => usePracticePanels.setState({ heard: null });
  }, [entry, currentIndex]);

  // As an effect event it uses the latest playback functions, without making the effect below run
  // again when they change.
  const start = useEffectEvent(() => void walkman.startPlaying());
  const hasStarted = useRef(false);
  useEffect(() => {
    // Starting before isReady would play the first word instead of the stored one. An empty lesson
    // returns before the flag is set, so playback can still start when its words arrive. Once the
    // flag is set, later changes of the words don't start it again.
    if (!params.autoStartWalkman || !isReady || hasStarted.current || !entries.length) return;
    hasStarted.current = true;
    cameByItself();
    start();
  }, [params.autoStartWalkman, isReady, entries]);

  // Runs after the last word. The place is reset for this lesson before goOn leaves it; with any
  // other completionBehavior nothing more happens here.
  function handleWalkmanComplete({ completionBehavior }: Pick<WalkmanSettings, 'completionBehavior'>): void {
    savePlace(0); // the lesson was heard to its end, so next time it starts at the first word
    if (completionBehavior === 'nextLesson') void goOn();
  }

  function move(way: 1 | -1): void {
    // The direction is set before playback moves, so that the new card enters from the matching
    // side.
    setDirection(way);
    void (way === 1 ? walkman.goToNext() : walkman.goToPrev());
  }

  function togglePlayback(): void {
    // Paused is tested first, because isPlaying may be true at the same time, as isRunning below
    // allows for. With the tests swapped, such a session would be paused again instead of resumed.
    if (isPaused) void walkman.resumePlaying();
    else if (isPlaying) void walkman.pausePlaying();
    else void walkman.startPlaying();
  }

  const { showText, playCount } = settings;
  const isRunning = isPlaying && !isPaused;
  // A window of 390 x 844 gets the tall style, and one of 844 x 390 puts the card and controls
  // side by side; 1200 x 800 gets neither. The counter shows 5 / 20 for index 4 of 20 words, and
  // its limit makes an empty lesson show 0 / 0 rather than 1 / 0.
  return (
    <ScrollView
      style={styles.scroll}
      contentContainerStyle={[
        styles.session,
        window.width <= window.height && styles.tall,
        isSideways(window) && styles.sideways,
      ]}
      showsVerticalScrollIndicator={false}
    >
      <WalkmanCard entry={entry} place={currentIndex} showsText={showText} direction={direction} />
      <View style={styles.panel}>
        <Pressable
          role="button"
          onPress={() => updateWalkmanSettings({ showText: !showText })}
          style={whenPressed([styles.textSwitch, { backgroundColor: colors.pill, borderColor: colors.cardBorder }])}
        >
          <Label style={[styles.switchText, { color: colors.text }]}>{showText ? '◎ 隐藏文字' : '◉ 显示文字'}</Label>
        </Pressable>
        <Label style={[styles.line, { color: colors.quiet }]}>
          <PlayCount isWaiting={walkman.isWaiting && isRunning} repeat={currentRepeatIndex} playCount={playCount} />
        </Label>
        <View style={styles.controls}>
          <Control icon="skip-previous-outline" label="上一个单词" onPress={() => move(-1)} />
          <Pressable
            role="button"
            aria-label={isRunning ? '暂停' : '播放'}
            onPress={togglePlayback}
            style={whenPressed(styles.play)}
          >
            <Icon name={isRunning ? 'pause' : 'play'} size={34} color={ON_MAIN} />
          </Pressable>
          <Control icon="skip-next-outline" label="下一个单词" onPress={() => move(1)} />
        </View>
        <Label style={[styles.line, { color: colors.quiet }]}>
          {Math.min(currentIndex + 1, entries.length)} / {entries.length}
        </Label>
      </View>
    </ScrollView>
  );
}

/**
 * The button shows only an icon, so the label is what a screen reader has to announce.
 */
function Control({ icon, label, onPress }: { icon: IconName; label: string; onPress: () => void }) {
  const colors = usePracticeColors();
  return (
    <Pressable role="button" aria-label={label} onPress={onPress} style={whenPressed(styles.control)}>
      <Icon name={icon} size={28} color={colors.icon} />
    </Pressable>
  );
}

/**
 * The widths here add up to CONTROLS_WIDTH in WalkmanCard: the row of controls is 48 + 18 + 64 +
 * 18 + 48 = 196, the side padding 2 * 24 = 48 and the sideways gap 32, together 276. Change them
 * together, or the card and controls no longer fit side by side. In the style list, sideways must
 * come after session to override its gap.
 */
const styles = StyleSheet.create({
  scroll: { flex: 1, alignSelf: 'stretch' },
  session: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 16,
    paddingHorizontal: 24,
    paddingVertical: 12,
  },
  tall: { minHeight: 430 },
  sideways: { flexDirection: 'row', gap: 32 },
  panel: { alignItems: 'center', gap: 16 },
  textSwitch: { minHeight: 44, justifyContent: 'center', paddingHorizontal: 18, borderRadius: 22, borderWidth: 1 },
  switchText: { fontSize: 14, lineHeight: 20, fontWeight: '600' },
  line: { fontSize: 14, lineHeight: 20 },
  controls: { flexDirection: 'row', alignItems: 'center', gap: 18 },
  control: { width: 48, height: 48, alignItems: 'center', justifyContent: 'center' },
  play: {
    width: 64,
    height: 64,
    borderRadius: 32,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: DONE,
  },
});
