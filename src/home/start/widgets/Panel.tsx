import type { ReactNode } from 'react';
import { View } from 'react-native';
import { Label } from '@/app/components/Label';
import { useHomeColors } from '../colors';
import { homeStyles } from '../homeStyles';

type PanelProps = {
  title: string;
  /** Shown on the right of the title. */
  aside?: ReactNode;
  /** In narrow windows, a large panel takes a row of its own. */
  isLarge?: boolean;
  children: ReactNode;
};

export function Panel({ title, aside, isLarge = false, children }: PanelProps) {
  const colors = useHomeColors();
  return (
    <View
      style={[
        homeStyles.card,
        homeStyles.panel,
        isLarge && homeStyles.largePanel,
        { backgroundColor: colors.panelBg, borderColor: colors.border },
      ]}
    >
      <View style={homeStyles.panelHeader}>
        <Label role="heading" style={[homeStyles.panelTitle, { color: colors.title }]}>
          {title}
        </Label>
        {aside}
      </View>
      {children}
    </View>
  );
}
