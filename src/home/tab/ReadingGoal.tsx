/*
 * Draws the reading goal card: a half ring filled by today's study time, with the time, the target
 * and a button to the library over it, and a settings button. Sizes and offsets come from
 * readingGoalSizes and are handed down to Centre and SettingsButton. No state is kept here: both
 * buttons just call back to the owner, and a changed target arrives as a prop.
 */
import { useMemo } from 'react';
import { Pressable, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { useAppTheme } from '@/app/theme/themes';
import { HalfRing } from './Arcs';
import { useHomeColors } from './homeColors';
import { type HomeFrame, readingGoalSizes, type ReadingGoalSizes } from './homeLayout';
import { homeStyles } from './homeStyles';
import { formatStudyClock } from './readingTarget';

type ReadingGoalProps = {
  frame: HomeFrame;
  /**
   * In seconds, while the target is in minutes; the two are brought together only where the ring's
   * progress is worked out.
   */
  todaySeconds: number;
  targetMinutes: number;
  onChangeTarget: () => void;
  onExplore: () => void;
};

/** Today's study time on its way to the learner's daily target. */
export function ReadingGoal({ frame, todaySeconds, targetMinutes, onChangeTarget, onExplore }: ReadingGoalProps) {
  const { dark, colors: theme } = useAppTheme();
  const colors = useHomeColors();
  // Worked out again only when the frame is a different object, so the owner should keep the same
  // frame while nothing in it changes.
  const sizes = useMemo(() => readingGoalSizes(frame), [frame]);
  const { arc } = sizes;
  // The ring's progress is seconds over target seconds: 900 seconds of a 20 minute target give 900
  // / 1200 = 0.75. The divisor is at least 1, so a target of 0 doesn't divide by zero. Time beyond
  // the target gives more than 1, which HalfRing clamps to a full arc; at 0 it draws the track
  // alone.
  return (
    <View style={sizes.section}>
      <Label role="heading" style={[homeStyles.readingGoalTitle, sizes.title, { color: colors.title }]}>
        学习目标
      </Label>
      <Label style={[sizes.subtitle, { color: colors.muted }]}>
        选一本英语教材，设定每日目标，养成稳定学习和复习的习惯。
      </Label>
      <View
        style={[
          homeStyles.readingGoalCard,
          sizes.card,
          { marginTop: sizes.titleGap, backgroundColor: colors.panelBg },
          dark && { borderWidth: 1, borderColor: colors.border },
        ]}
      >
        <View style={[homeStyles.readingGoalGaugeWrap, { height: sizes.innerHeight }]}>
          <View style={[homeStyles.readingGoalArc, { top: arc.top }]}>
            <HalfRing
              {...arc}
              track={dark ? 'rgba(139, 124, 246, 0.18)' : '#E9E3FF'}
              color={theme.primary}
              progress={todaySeconds / Math.max(1, targetMinutes * 60)}
            />
          </View>
          <Centre {...{ sizes, todaySeconds, targetMinutes, onExplore }} />
        </View>
        <SettingsButton sizes={sizes} onPress={onChangeTarget} />
      </View>
    </View>
  );
}

/**
 * Picked from the card's own props, so a change to their types carries over to Centre.
 */
type CentreProps = Pick<ReadingGoalProps, 'todaySeconds' | 'targetMinutes' | 'onExplore'> & { sizes: ReadingGoalSizes };

function Centre({ sizes: { centre }, todaySeconds, targetMinutes, onExplore }: CentreProps) {
  const { colors: theme } = useAppTheme();
  const colors = useHomeColors();
  // The time goes through formatStudyClock, but the target is printed as it is, so it should be a
  // number of minutes fit to show.
  return (
    <View style={[homeStyles.readingGoalCenter, { top: centre.top }]}>
      <Label style={[homeStyles.readingGoalProgressLabel, centre.label, { color: colors.title }]}>今日学习时长</Label>
      <Label style={[homeStyles.readingGoalTime, centre.time, { color: colors.title }]}>
        {formatStudyClock(todaySeconds)}
      </Label>
      <Label style={[centre.target, { color: colors.text }]}>{`(目标 ${targetMinutes} 分钟)`}</Label>
      <Pressable
        role="button"
        hitSlop={8}
        onPress={onExplore}
        style={({ pressed }) => [
          homeStyles.readingGoalExploreButton,
          centre.button,
          { backgroundColor: theme.primary },
          pressed && homeStyles.newHomePressed,
        ]}
      >
        <Label style={[homeStyles.readingGoalExploreButtonText, centre.buttonText, { color: theme.onPrimary }]}>
          探索书库
        </Label>
      </Pressable>
    </View>
  );
}

function SettingsButton({ sizes, onPress }: { sizes: ReadingGoalSizes; onPress: () => void }) {
  const { dark } = useAppTheme();
  const { muted } = useHomeColors();
  const { top, right, iconSize } = sizes.settings;
  // The button holds nothing but an icon, so its `aria-label` is the only name a screen reader can
  // give it. The offsets go on the outer View and leave the pressed style to the button.
  return (
    <View style={[homeStyles.readingGoalActions, { top, right }]}>
      <Pressable
        role="button"
        aria-label="设置阅读目标时长"
        hitSlop={8}
        onPress={onPress}
        style={({ pressed }) => [homeStyles.readingGoalIconButton, pressed && homeStyles.newHomePressed]}
      >
        <Icon name="tune-variant" size={iconSize} color={dark ? muted : '#858585'} />
      </Pressable>
    </View>
  );
}
