/*
 * Shows the shortcuts of the profile page as cards, and reports a press by passing the item's
 * route to the parent. Wide layouts put MENU_ITEMS into a single view, while phones split
 * MOBILE_MENU_ITEMS, which also has Contact, into rows.
 */
import { Pressable, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { whenPressed } from '@/app/components/whenPressed';
import { splitIntoRows } from '@/app/values/lists';
import { useProfileColors } from '../colors';
import { useProfileStyles } from '../styles';
import { MENU_ITEMS, type MenuItem, MOBILE_MENU_ITEMS } from './profileTexts';

/**
 * Used on phones only.
 */
const ITEMS_PER_ROW = 3;

type QuickMenuProps = { onNavigate: (route: MenuItem['route']) => void; isMobile: boolean };

export function QuickMenu({ onNavigate, isMobile }: QuickMenuProps) {
  const { styles } = useProfileStyles();
  // Both layouts build their cards here, so `item.key` must be unique within each list.
  const card = (item: MenuItem) => (
    <MenuCard key={item.key} item={item} isMobile={isMobile} onPress={() => onNavigate(item.route)} />
  );
  if (!isMobile) return <View style={styles.menu}>{MENU_ITEMS.map(card)}</View>;
  // The index will do as a key, since the rows come from a constant list and never change places.
  return splitIntoRows(MOBILE_MENU_ITEMS, ITEMS_PER_ROW).map((row, index) => (
    <View key={index} style={styles.menuRow}>
      {row.map(card)}
    </View>
  ));
}

type MenuCardProps = { item: MenuItem; isMobile: boolean; onPress: () => void };

function MenuCard({ item: { key, label, icon }, isMobile, onPress }: MenuCardProps) {
  const { styles, look } = useProfileStyles();
  const { contact } = useProfileColors();
  // Every `MenuItem` key needs a pair here, icon colour first and background second; without one
  // there would be nothing to destructure.
  const [color, backgroundColor] = {
    mistake: [look.menuMistakeIcon, look.menuMistakeBg],
    mastered: [look.menuMasteredIcon, look.menuMasteredBg],
    review: [look.menuReviewIcon, look.menuReviewBg],
    contact: [contact.sign, contact.ground],
  }[key];
  return (
    <Pressable role="button" onPress={onPress} style={whenPressed([styles.menuCard, isMobile && styles.menuCardPhone])}>
      <View style={[styles.menuIcon, isMobile && styles.menuIconPhone, { backgroundColor }]}>
        <Icon name={icon} size={isMobile ? 20 : 24} color={color} />
      </View>
      <Label style={styles.menuLabel}>{label}</Label>
    </Pressable>
  );
}
