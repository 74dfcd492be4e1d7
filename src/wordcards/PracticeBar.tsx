/*
 * Shows the bar over a practice: the buttons for going back and for settings, with the progress
 * between them, and two switches once the intro is done. Progress and Switches select what they
 * need from the practice and the panel store. No state is kept here; presses go out through
 * onBack, openPanel and updateBookSettings.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import { Icon, type IconName } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { whenPressed } from '@/app/components/whenPressed';
import { useWindow } from '@/app/screen/useWindow';
import { updateBookSettings } from '@/app/settings/useLearnSettings';
import { keepFocus } from '@/platform/keepFocus';
import { modeOption } from './intro/modes';
import { PROGRESS, usePracticeColors } from './colors';
import { openPanel, usePracticePanels } from './panels';
import { cardModeOf } from './practice';
import { usePractice } from './practiceContext';

type RoundButtonProps = { icon: IconName; label: string; onPress: () => void };

/**
 * keepFocus is spread first, so the button's own role, label and handler win over props of the
 * same name.
 */
export function RoundButton({ icon, label, onPress }: RoundButtonProps) {
  const colors = usePracticeColors();
  return (
    <Pressable
      {...keepFocus}
      role="button"
      aria-label={label}
      onPress={onPress}
      style={whenPressed([styles.round, { backgroundColor: colors.button, borderColor: colors.buttonBorder }])}
    >
      <Icon name={icon} size={24} color={colors.icon} />
    </Pressable>
  );
}

/** The bar at the top: back, progress and settings, and during practice the accent and the way to practise. */
export function PracticeBar({ onBack }: { onBack: () => void }) {
  // The switches are placed absolutely and add no height to the bar, so withSwitches adds padding
  // below while they are shown.
  const isPractising = usePractice(({ introPhase }) => introPhase === 'done');
  return (
    <View style={[styles.bar, isPractising && styles.withSwitches]}>
      <View style={styles.row}>
        <RoundButton icon="arrow-left" label="返回" onPress={onBack} />
        <Progress />
        <RoundButton icon="cog-outline" label="设置" onPress={() => openPanel('settings')} />
      </View>
      {isPractising ? <Switches /> : null}
    </View>
  );
}

function Progress() {
  // The track takes half the window up to 480: 400 in a window of 800, but 480 in one of 1200.
  const { width } = useWindow();
  const colors = usePracticeColors();
  // An empty lesson has a count of 0, and the bar's width is then set to 0% instead of dividing by
  // zero. Otherwise 3 of 12 words give 25%.
  const count = usePractice(({ words }) => words.length);
  // Stays at 0 until the intro is done, whatever index the practice already has.
  const typed = usePractice(({ introPhase, index }) => (introPhase === 'done' ? index : 0));
  // A heard place goes before the typed index, even during the intro. With `??` a place of 0
  // counts as well; `||` would fall back to the typed index there.
  const done = usePracticePanels(({ heard }) => heard?.place) ?? typed;
  return (
    <View
      role="progressbar"
      aria-label="学习进度"
      aria-valuemin={0}
      aria-valuemax={count}
      aria-valuenow={done}
      style={[
        styles.track,
        { width: Math.min(width * 0.5, 480), backgroundColor: colors.track, borderColor: colors.trackBorder },
      ]}
    >
      <View style={[styles.progress, { width: `${count ? (done / count) * 100 : 0}%` }]} />
    </View>
  );
}

function Switches() {
  const colors = usePracticeColors();
  const accent = usePractice((practice) => practice.accent);
  // The walkman flag is asked first, because cardModeOf tells only the mode of the cards.
  const mode = usePractice((practice) => (practice.isWalkmanMode ? 'walkman' : cardModeOf(practice)));
  const pill = whenPressed([styles.pill, { backgroundColor: colors.pill, borderColor: colors.cardBorder }]);
  const { icon, title } = modeOption(mode);
  // The accent button is left out in walkman mode. Its text follows the accent of the practice
  // while a press writes the book setting, so the text changes only when the practice has a new
  // accent. Any accent but 'us' is shown as British.
  return (
    <View style={styles.switches}>
      {mode === 'walkman' ? null : (
        <Pressable
          {...keepFocus}
          role="button"
          aria-label={accent === 'us' ? '美音，切换到英音' : '英音，切换到美音'}
          hitSlop={{ top: 6, bottom: 6 }}
          onPress={() => updateBookSettings({ pronunciation: accent === 'us' ? 'british' : 'american' })}
          style={pill}
        >
          <Label style={[styles.pillText, { color: colors.icon }]}>{accent === 'us' ? '美音' : '英音'}</Label>
        </Pressable>
      )}
      <Pressable
        {...keepFocus}
        role="button"
        aria-label={`练习模式：${title}`}
        hitSlop={{ top: 6, bottom: 6 }}
        onPress={() => openPanel('modes')}
        style={pill}
      >
        <Icon name={icon} size={16} color={colors.icon} />
        <Label style={[styles.pillText, { color: colors.icon }]}>{title}</Label>
      </Pressable>
    </View>
  );
}

/**
 * With 'box-none' the bar and its rows let touches between the buttons through to what lies
 * beneath. A pill is 36 high, and its hitSlop of 6 above and below makes 48 to press.
 */
const styles = StyleSheet.create({
  bar: { width: '100%', paddingTop: 10, zIndex: 380, pointerEvents: 'box-none' },
  withSwitches: { paddingBottom: 10 },
  row: { flexDirection: 'row', justifyContent: 'space-between', pointerEvents: 'box-none' },
  round: {
    width: 44,
    height: 44,
    borderRadius: 22,
    borderWidth: 1,
    alignItems: 'center',
    justifyContent: 'center',
  },
  track: { height: 6, borderRadius: 3, borderWidth: 1, overflow: 'hidden' },
  progress: { height: '100%', backgroundColor: PROGRESS },
  switches: {
    position: 'absolute',
    top: 26,
    alignSelf: 'center',
    flexDirection: 'row',
    gap: 10,
    pointerEvents: 'box-none',
  },
  pill: {
    height: 36,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 14,
    borderRadius: 18,
    borderWidth: 1,
  },
  pillText: { fontSize: 13, lineHeight: 20, fontWeight: '600' },
});
