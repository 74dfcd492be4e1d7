/*
 * Draws a half ring filled to `progress`, with the caller's text and a fixed caption as its
 * children. The text isn't worked out from `progress`, so the caller has to keep the two in step.
 */
import { View } from 'react-native';
import { Label } from '@/app/components/Label';
import { HalfRing } from '../Arcs';
import { useHomeColors } from '../colors';
import { homeStyles } from '../homeStyles';

/** `progress` is 1 when the daily goal is reached. */
export function GoalGauge({ progress, label }: { progress: number; label: string }) {
  const colors = useHomeColors();
  return (
    <View style={homeStyles.goalGaugeWrap}>
      <HalfRing track={colors.footprintRingTrack} color={colors.footprintRingProgress} progress={progress}>
        <Label style={[homeStyles.goalGaugeValue, { color: colors.title }]}>{label}</Label>
        <Label style={[homeStyles.small, { color: colors.muted }]}>每日词汇</Label>
      </HalfRing>
    </View>
  );
}
