import type { ReactNode } from 'react';
import { type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native';
import { Label } from '@/app/components/Label';
import { homeStyles } from '../homeStyles';

/** What a panel looks like in this window. */
export type PanelLook = {
  panelDynamicStyle: StyleProp<ViewStyle>;
  panelHeaderDynamicStyle: StyleProp<ViewStyle>;
  panelTitleDynamicStyle: StyleProp<TextStyle>;
};

type PanelProps = PanelLook & {
  title: string;
  /** Stands at the other end of the title's line. */
  aside?: ReactNode;
  children: ReactNode;
};

/** A card of the statistics. */
export const Panel = ({ title, aside, children, ...look }: PanelProps) => (
  <View style={[homeStyles.panel, look.panelDynamicStyle]}>
    <View style={[aside ? homeStyles.panelHeaderInline : homeStyles.panelHeader, look.panelHeaderDynamicStyle]}>
      <Label role="heading" style={[homeStyles.panelTitle, look.panelTitleDynamicStyle]}>
        {title}
      </Label>
      {aside}
    </View>
    {children}
  </View>
);
