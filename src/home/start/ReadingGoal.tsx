/*
 * Draws the goal card: a half ring that fills with today's study time, a button to the library and
 * a small button for changing the target. It holds no state. Seconds and target come in from
 * HomeScreen, and both buttons only call back, so a changed target shows up here when the parent
 * renders again with new props.
 */
import { Pressable, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { useAppTheme } from '@/app/theme/themes';
import { HalfRing } from './Arcs';
import { formatStudyClock } from '../shared/durations';
import { useHomeColors } from './colors';
import { homeStyles } from './homeStyles';

type ReadingGoalProps = {
  /**
   * In seconds, unlike the target. The same value fills the ring and is formatted as the clock
   * text.
   */
  todaySeconds: number;
  /**
   * Multiplied by 60 to match todaySeconds: 900 seconds against 20 minutes give 900 / 1200 = 0.75.
   * A target of 0 would make the divisor 0, so Math.max raises it to 1. The share is not capped
   * here, so 1800 seconds against 20 minutes pass 1.5 to HalfRing.
   */
  targetMinutes: number;
  /**
   * HomeScreen passes target.open, which leads to ReadingTargetDialog.
   */
  onChangeTarget: () => void;
  /**
   * HomeScreen passes the same callback that the shelf uses for adding books.
   */
  onExplore: () => void;
};

/** Today's study time as a share of the learner's daily target. */
export function ReadingGoal({ todaySeconds, targetMinutes, onChangeTarget, onExplore }: ReadingGoalProps) {
  // Renamed to `theme` because `colors` below is the home palette. Only the filled library button
  // uses the app theme.
  const { colors: theme } = useAppTheme();
  const colors = useHomeColors();
  return (
    <>
      <View style={homeStyles.sectionHead}>
        <Label role="heading" style={[homeStyles.sectionTitle, { color: colors.title }]}>
          学习目标
        </Label>
        <Label style={[homeStyles.tiny, { color: colors.muted }]}>
          选一本英语教材，设定每日目标，养成稳定学习和复习的习惯。
        </Label>
      </View>
      <View
        style={[
          homeStyles.card,
          homeStyles.readingGoalCard,
          { backgroundColor: colors.panelBg, borderColor: colors.border },
        ]}
      >
        <HalfRing
          track={colors.footprintRingTrack}
          color={colors.footprintRingProgress}
          progress={todaySeconds / Math.max(1, targetMinutes * 60)}
        >
          <Label style={[homeStyles.small, { color: colors.muted }]}>今日学习时长</Label>
          <Label style={[homeStyles.readingGoalTime, { color: colors.title }]}>{formatStudyClock(todaySeconds)}</Label>
          <Label style={[homeStyles.small, { color: colors.muted }]}>{`(目标 ${targetMinutes} 分钟)`}</Label>
        </HalfRing>
        <Pressable
          role="button"
          onPress={onExplore}
          style={({ pressed }) => [
            homeStyles.readingGoalExploreButton,
            { backgroundColor: theme.primary },
            pressed && homeStyles.newHomePressed,
          ]}
        >
          <Label style={[homeStyles.readingGoalExploreButtonText, { color: theme.onPrimary }]}>探索书库</Label>
        </Pressable>
        <Pressable
          role="button"
          aria-label="设置阅读目标时长"
          hitSlop={6}
          onPress={onChangeTarget}
          style={({ pressed }) => [
            homeStyles.readingGoalIconButton,
            { backgroundColor: colors.accentBg },
            pressed && homeStyles.newHomePressed,
          ]}
        >
          <Icon name="tune-variant" size={20} color={colors.accent} />
        </Pressable>
      </View>
    </>
  );
}
