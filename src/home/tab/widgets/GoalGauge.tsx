/*
 * Draws the progress towards a daily goal as a half ring with a label and a fixed caption.
 * Positions and text sizes come from goalGaugeSizes, while the colours are chosen here by theme.
 */
import { useMemo } from 'react';
import { View } from 'react-native';
import { Label } from '@/app/components/Label';
import { useAppTheme } from '@/app/theme/themes';
import { HalfRing } from '../Arcs';
import { homeStyles } from '../homeStyles';
import { goalGaugeSizes } from './goalGaugeSizes';

type GoalGaugeProps = {
  /** 1 is the whole goal. */
  progress: number;
  label: string;
  panelWidth: number;
  panelHeight: number;
  /** Makes the texts smaller, never larger. */
  scale?: number;
};

export function GoalGauge({ progress, label, panelWidth, panelHeight, scale }: GoalGaugeProps) {
  // These three numbers alone decide the sizes, so a change of progress or label reuses the last
  // result.
  const { marginTop, ring, caption, value } = useMemo(
    () => goalGaugeSizes(panelWidth, panelHeight, scale),
    [panelWidth, panelHeight, scale],
  );
  const { dark } = useAppTheme();
  return (
    <View style={[homeStyles.goalGaugeWrap, { marginTop }]}>
      <HalfRing {...ring} track={dark ? '#343450' : '#E5E8F5'} color="#6D5AF6" progress={progress} />
      <Label style={[homeStyles.goalGaugeValue, value, dark && homeStyles.goalGaugeValueDark]}>{label}</Label>
      <Label style={[homeStyles.goalGaugeDesc, caption, dark && homeStyles.goalGaugeDescDark]}>每日词汇</Label>
    </View>
  );
}
