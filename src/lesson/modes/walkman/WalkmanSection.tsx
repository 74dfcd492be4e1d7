/*
 * Draws the walkman page from its props: the current sentence or a music disc, and below it the
 * text switch, the play counter and three playback buttons. It keeps no state of its own; a press
 * calls a handler of the parent, which answers with new props. Sizes follow the window: a narrow
 * one gets smaller letters, and a low one lays out everything below the text as a row.
 */
import { Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';
import { Icon, type IconName } from '@/app/components/Icon';
import { isMobileWidth } from '@/app/screen/screen';
import { useWindow } from '@/app/screen/useWindow';
import { useAppTheme } from '@/app/theme/themes';
import { PlayCount } from '@/practice/walkman/PlayCount';
import { useLessonSizes, useWordStyle } from '../../views/lessonSizes';

/** In a lower window, all buttons share one row to leave room for the sentence. */
const LEAST_HEIGHT_WITH_ROWS = 500;

type Props = {
  englishText: string;
  chineseText: string;
  showsText: boolean;
  playCount: number;
  /** How often the item was played before, from 0. */
  repeat: number;
  /**
   * The parent passes true only while the player is playing, so a paused walkman isn't shown as
   * waiting.
   */
  isWaiting: boolean;
  /**
   * Only 'playing' shows the pause button. 'paused' and 'stopped' look the same here; the parent's
   * `onPlay` decides whether to resume or to begin.
   */
  state: 'playing' | 'paused' | 'stopped';
  onToggleShowText(): void;
  onPlay(): void;
  onPrevQuestion(): void;
  onNextQuestion(): void;
};

/**
 * The rest parameter `on` gathers the four handlers, so a handler added to `Props` is reached
 * through `on` without being named here.
 */
export function WalkmanSection({
  englishText,
  chineseText,
  showsText,
  state,
  playCount,
  repeat,
  isWaiting,
  ...on
}: Props) {
  const { colors } = useAppTheme();
  const { width, height } = useWindow();
  const { english } = useLessonSizes();
  const wordStyle = useWordStyle();
  const isNarrow = isMobileWidth(width);
  // In a narrow window, a size of 40 becomes round(28.8) = 29.
  const englishSize = isNarrow ? Math.min(english, Math.round(english * 0.72)) : english;
  // Kept between 14 and 16 in a narrow window: an English size of 29 gives 17, which is cut to 16,
  // and one of 22 gives 13, which is raised to 14.
  const chineseSize = isNarrow ? Math.max(14, Math.min(16, Math.round(englishSize * 0.6))) : 16;
  return (
    <View style={styles.page}>
      <View style={[styles.column, { maxWidth: Math.round(width * 0.9) }]}>
        {showsText ? (
          // The `key` makes each sentence begin at its top.
          <ScrollView key={englishText} style={styles.scrolled} contentContainerStyle={styles.texts}>
            <Text
              style={[
                styles.english,
                wordStyle,
                { color: colors.onBackground, fontSize: englishSize, lineHeight: Math.round(englishSize * 1.4) },
              ]}
            >
              {englishText || '暂无英文文本'}
            </Text>
            {chineseText !== '' && (
              <Text style={[styles.chinese, { color: colors.onSurfaceVariant, fontSize: chineseSize }]}>
                {chineseText}
              </Text>
            )}
          </ScrollView>
        ) : (
          <View style={styles.texts}>
            <View style={[styles.disc, { backgroundColor: colors.primaryContainer }]}>
              <Icon name="music-note" size={44} color={colors.onPrimaryContainer} />
            </View>
            <Text style={[styles.chinese, { color: colors.onSurfaceVariant }]}>纯音频模式</Text>
          </View>
        )}
        <View style={[styles.below, height < LEAST_HEIGHT_WITH_ROWS && styles.inRow]}>
          <Pressable
            role="button"
            onPress={on.onToggleShowText}
            style={({ pressed }) => [styles.pill, { borderColor: colors.outline }, pressed && styles.pressed]}
          >
            <Icon name={showsText ? 'eye-off-outline' : 'eye-outline'} size={18} color={colors.onSurfaceVariant} />
            <Text style={[styles.pillText, { color: colors.onSurfaceVariant }]}>
              {showsText ? '隐藏文字' : '显示文字'}
            </Text>
          </Pressable>
          <Text style={[styles.counter, { color: colors.onSurfaceVariant }]}>
            <PlayCount isWaiting={isWaiting} repeat={repeat} playCount={playCount} />
          </Text>
          <View style={styles.controls}>
            <Control name="skip-previous" label="上一句" onPress={on.onPrevQuestion} />
            <Control
              name={state === 'playing' ? 'pause' : 'play'}
              label={state === 'playing' ? '暂停播放' : '开始播放'}
              isMain
              onPress={on.onPlay}
            />
            <Control name="skip-next" label="下一句" onPress={on.onNextQuestion} />
          </View>
        </View>
      </View>
    </View>
  );
}

/**
 * The button shows only an icon, so `label` is what a screen reader says. It has to change
 * together with `name`, as it does for play and pause.
 */
type ControlProps = { name: IconName; label: string; isMain?: boolean; onPress(): void };

function Control({ name, label, isMain = false, onPress }: ControlProps) {
  const { colors } = useAppTheme();
  // Half of the size is the corner radius, which makes a circle. The `hitSlop` of 12 widens the
  // touch area of a 48 button to 72; two neighbours together reach 24 into the gap of 28 between
  // them, so their areas don't overlap.
  const size = isMain ? 64 : 48;
  return (
    <Pressable
      role="button"
      aria-label={label}
      hitSlop={12}
      onPress={onPress}
      style={({ pressed }) => [
        styles.control,
        { width: size, height: size, borderRadius: size / 2 },
        { backgroundColor: isMain ? colors.primary : colors.surfaceVariant },
        pressed && styles.pressed,
      ]}
    >
      <Icon name={name} size={isMain ? 34 : 26} color={isMain ? colors.onPrimary : colors.onSurfaceVariant} />
    </Pressable>
  );
}

/**
 * `scrolled` may shrink but not grow: a short sentence takes only its own height and stays centred
 * with the buttons, while a long one gives up height and scrolls. `column` has to shrink as well,
 * or the buttons would be pushed out of the page. In `counter`, digits of equal width keep the
 * text from moving as the numbers change.
 */
const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', paddingVertical: 12 },
  column: { flexShrink: 1, alignItems: 'center', gap: 20, width: '100%' },
  scrolled: { flexGrow: 0, flexShrink: 1 },
  texts: { alignItems: 'center', gap: 12 },
  english: { fontWeight: '700', textAlign: 'center' },
  chinese: { lineHeight: 24, textAlign: 'center' },
  below: { alignItems: 'center', gap: 20 },
  inRow: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center' },
  disc: { width: 96, height: 96, borderRadius: 48, alignItems: 'center', justifyContent: 'center' },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 40,
    paddingHorizontal: 16,
    borderWidth: 1,
    borderRadius: 20,
  },
  pillText: { fontSize: 14 },
  counter: { fontSize: 14, fontVariant: ['tabular-nums'] },
  controls: { flexDirection: 'row', alignItems: 'center', gap: 28 },
  control: { alignItems: 'center', justifyContent: 'center' },
  pressed: { opacity: 0.7, transform: [{ scale: 0.95 }] },
});
