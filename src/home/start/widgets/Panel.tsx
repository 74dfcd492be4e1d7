import type { ReactNode } from 'react';
import { View } from 'react-native';
import { Label } from '@/app/components/Label';
import { useHomeColors } from '../colors';
import { homeStyles } from '../homeStyles';

type PanelProps = {
  title: string;
  /** Stands at the other end of the title's line. */
  aside?: ReactNode;
  /** For a panel with much in it: it takes a row of its own where there is little room. */
  isLarge?: boolean;
  children: ReactNode;
};

/** A card of the statistics. */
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
