/*
 * Offers the ways to reach customer service as rows in a dialog and opens the chosen one through
 * openInBrowser. The chat row goes through openContactSupportLink, whereas phone and email first
 * ask getContactActionUrl for an address. Visibility belongs to the parent: the veil, the close
 * button and the window all report to onClose, and the overlay never hides itself. Choosing a row
 * doesn't call onClose either, so the dialog stays until the parent closes it.
 */
import { Pressable, StyleSheet, useWindowDimensions, View } from 'react-native';
import { DialogCard } from '@/app/components/DialogCard';
import { DialogWindow } from '@/app/components/DialogWindow';
import { Icon, type IconName } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { whenPressed } from '@/app/components/whenPressed';
import {
  canOpenPhoneLink,
  CONTACT_EMAIL_ADDRESS,
  CONTACT_PHONE_NUMBER,
  getContactActionUrl,
  openContactSupportLink,
} from '@/app/supportLinks';
import { useAppTheme } from '@/app/theme/themes';
import type { LayerProps } from '@/app/components/withAsyncContent';
import { openInBrowser } from '@/platform/browser';
import { CONTACT_VEIL, useSettingsColors } from '../colors';
import { PAGE_CONFIG } from './contactTexts';

/** A dialog with the quickest ways to contact customer service: chat, phone and email. */
export function ContactOverlay({ visible, onClose }: LayerProps) {
  const { dark, colors, custom } = useAppTheme();
  const { card, page } = custom.contactLegacy;
  // Follows the window's width and is used twice, to disable the phone row and to build the
  // address, so the two can't disagree.
  const canCallPhone = canOpenPhoneLink(useWindowDimensions().width);
  const open = (action: string) => {
    const url = getContactActionUrl(action, { canCallPhone });
    // Without an address the press does nothing. The promise is dropped on purpose, since nothing
    // here waits for the browser.
    if (url) void openInBrowser(url);
  };
  // In the light theme the dark entry is false and is skipped, so the card keeps its usual ground
  // and gets no extra border.
  return (
    <DialogWindow visible={visible} title={PAGE_CONFIG.TITLE} onClose={onClose}>
      <DialogCard
        veil={CONTACT_VEIL}
        onVeilPress={onClose}
        style={[styles.card, dark && { backgroundColor: page.bgMid, borderColor: card.border, borderWidth: 1 }]}
      >
        <View style={styles.header}>
          <Label role="heading" style={[styles.title, { color: colors.onSurface }]}>
            {PAGE_CONFIG.TITLE}
          </Label>
          <Pressable
            role="button"
            aria-label="关闭"
            hitSlop={10}
            onPress={onClose}
            style={whenPressed([styles.close, { backgroundColor: colors.surfaceVariant }])}
          >
            <Icon name="close" size={20} color={colors.onSurfaceVariant} />
          </Pressable>
        </View>
        <ContactActionRow
          featured
          icon="face-agent"
          label="在线客服"
          onPress={() => void openContactSupportLink(openInBrowser)}
        />
        {CONTACT_PHONE_NUMBER !== '' && (
          <ContactActionRow
            icon="phone-outline"
            label="客服电话"
            value={CONTACT_PHONE_NUMBER}
            disabled={!canCallPhone}
            onPress={() => open('phone')}
          />
        )}
        {CONTACT_EMAIL_ADDRESS !== '' && (
          <ContactActionRow
            icon="email-outline"
            label="联系邮箱"
            value={CONTACT_EMAIL_ADDRESS}
            onPress={() => open('email')}
          />
        )}
      </DialogCard>
    </DialogWindow>
  );
}

/**
 * Left out, disabled and featured count as false, and a row without a value shows its label alone.
 */
type ContactActionRowProps = {
  icon: IconName;
  label: string;
  value?: string;
  disabled?: boolean;
  featured?: boolean;
  onPress: () => void;
};

/**
 * One row for all ways of contact. A disabled row becomes a plain View instead of a button, so it
 * takes no presses and has no button role.
 */
function ContactActionRow({ icon, label, value, disabled, featured, onPress }: ContactActionRowProps) {
  const { colors } = useAppTheme();
  const { contact, mainContact } = useSettingsColors();
  const ink = featured ? contact.mainSign : contact.sign;
  // The featured styles come last and therefore win: the height grows from 58 to 78, and the
  // border colour of mainContact replaces the outline colour.
  const row = [styles.row, { borderColor: colors.outlineVariant }, featured && [styles.featured, mainContact]];
  // Built once for both results below, so a disabled row keeps the same layout. It loses the
  // chevron, which would promise that something opens.
  const content = (
    <>
      <View style={[styles.tile, featured && styles.featuredTile, { backgroundColor: colors.surfaceVariant }]}>
        <Icon name={icon} size={featured ? 30 : 22} color={ink} />
      </View>
      <View style={styles.texts}>
        <Label style={[styles.label, featured && styles.featuredLabel, { color: colors.onSurface }]}>{label}</Label>
        {value ? <Label style={[styles.value, { color: colors.onSurfaceVariant }]}>{value}</Label> : null}
      </View>
      {!disabled && (
        <Icon name="chevron-right" size={featured ? 26 : 22} color={featured ? ink : colors.onSurfaceVariant} />
      )}
    </>
  );
  // Devices with a wide window can't call, so the phone number can't be pressed.
  if (disabled) return <View style={[row, styles.disabled]}>{content}</View>;
  // The name for screen readers joins label and value, so the number or address is read together
  // with what it is for.
  return (
    <Pressable
      role="button"
      aria-label={value ? `${label} ${value}` : label}
      onPress={onPress}
      style={whenPressed(row)}
    >
      {content}
    </Pressable>
  );
}

/**
 * The close button is drawn at 28, and its hitSlop of 10 on each side makes an area of 48 to
 * touch. Changing one calls for a look at the other.
 */
const styles = StyleSheet.create({
  card: { width: '100%', maxWidth: 640, gap: 10, padding: 20, borderRadius: 24 },
  header: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', marginBottom: 6 },
  title: { fontSize: 22, lineHeight: 30, fontWeight: '700' },
  close: { width: 28, height: 28, borderRadius: 14, alignItems: 'center', justifyContent: 'center' },
  row: {
    minHeight: 58,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 12,
    paddingVertical: 8,
    borderWidth: 1,
    borderRadius: 14,
  },
  featured: { minHeight: 78, borderRadius: 18 },
  disabled: { opacity: 0.8 },
  tile: { width: 38, height: 38, borderRadius: 19, alignItems: 'center', justifyContent: 'center' },
  featuredTile: { width: 52, height: 52, borderRadius: 18 },
  /** A long address wraps to the line below its label. */
  texts: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 12 },
  label: { fontSize: 15, lineHeight: 22, fontWeight: '700' },
  featuredLabel: { fontSize: 18, lineHeight: 26 },
  value: { fontSize: 14, lineHeight: 20 },
});
