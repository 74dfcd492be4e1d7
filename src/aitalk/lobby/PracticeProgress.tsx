/*
 * Draws the progress card: a dot for each day in the week it is given, and today's minutes against
 * the goal. It keeps no state and works out its numbers from usage on each render.
 */
import { View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { ON_MAIN } from '@/app/theme/roles';
import type { Usage } from '../practice/practiceTime';
import { useIconColors } from '../styles/colors';
import { useAiTalkStyles } from '../theme';

export function PracticeProgress({ usage, isCompact }: { usage: Usage; isCompact: boolean }) {
  const s = useAiTalkStyles();
  const { accent } = useIconColors();
  const { week, todaySeconds, goalSeconds, isTodayComplete } = usage;
  // Counts finished minutes only and stops at the goal: with a goal of 600 s, 410 s shows 6, and
  // 725 s shows 10 instead of 12.
  const minutes = Math.min(goalSeconds / 60, Math.floor(todaySeconds / 60));
  // Uses the seconds, not the rounded minutes, so the bar also moves within a minute: 410 of 600 s
  // gives about 68%. The cap keeps the bar inside its track, and goalSeconds must be above zero
  // because it is the divisor.
  const percent = Math.min(100, (todaySeconds / goalSeconds) * 100);
  return (
    <View style={[s.progressCard, isCompact && s.progressCardCompact]}>
      <View style={[s.progressMain, isCompact && s.progressMainCompact]}>
        <View>
          <Label style={s.progressTitle}>本周学习进度</Label>
        </View>
        <View style={s.weekDots}>
          {week.map(({ key, label, isToday, isComplete }) => (
            <View key={key} style={s.weekDay}>
              <Label style={s.weekDayLabel}>{label}</Label>
              <View style={[s.weekDot, isComplete && s.weekDotComplete]}>
                {isComplete ? (
                  <Icon name="check" size={16} color={ON_MAIN} />
                ) : (
                  <Label style={s.weekDotToday}>{isToday ? '今' : '—'}</Label>
                )}
              </View>
            </View>
          ))}
        </View>
      </View>
      <View style={s.goalCard}>
        <View>
          <Label style={s.goalLabel}>{isTodayComplete ? '今日已打卡' : '今日目标'}</Label>
          <Label style={s.goalValue}>
            {minutes} <Label style={s.goalUnit}>{`/ ${goalSeconds / 60} 分钟`}</Label>
          </Label>
          <View style={s.goalTrack}>
            <View style={[s.goalProgress, { width: `${percent}%` }]} />
          </View>
        </View>
        <View style={s.goalIcon}>
          <Icon name={isTodayComplete ? 'check-circle' : 'target'} size={30} color={accent} />
        </View>
      </View>
    </View>
  );
}
