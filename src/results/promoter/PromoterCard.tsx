/*
 * Shows who the promoter is and what they hand out: a promo code, an ID and a link, each with a
 * copy button, next to buttons for withdrawing and for the rules. It keeps no state: the values
 * come in as props, and the two action buttons call back to the parent, which opens the dialogs.
 * The same parts are stacked on a phone and set in two halves elsewhere.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { whenPressed } from '@/app/components/whenPressed';
import { ON_MAIN } from '@/app/theme/roles';
import { usePromoterColors } from './colors';
import { Badge, CopyButton } from './promoterElements';
import type { PromoterSummary } from './promoterRecords';

type PromoterCardProps = {
  /**
   * Passed apart from the summary, which has a nickname of its own, because the parent may prefer
   * the learner's.
   */
  nickname: string;
  summary: PromoterSummary;
  isPhone: boolean;
  /**
   * Only reports the tap; the amount is dealt with in the dialog that the parent opens.
   */
  onWithdraw: () => void;
  onOpenRules: () => void;
};

/**
 * The avatar's letter comes from Array.from, which splits by code point: for a name that starts
 * with an emoji, nickname[0] could be half a surrogate pair. An empty nickname gives undefined,
 * which draws nothing.
 */
export function PromoterCard({ nickname, summary, isPhone, onWithdraw, onOpenRules }: PromoterCardProps) {
  const colors = usePromoterColors();
  // The copy buttons get these whole values, so a link cut to one line on screen is still copied
  // in full.
  const { anchorId, promoCode, promotionUrl } = summary;
  // Colors are known only during render, while the style sheet is built once on load, so the two
  // are joined in the style arrays.
  const panel = { backgroundColor: colors.panelBg, borderColor: colors.border };
  // Later styles win: off a phone, `row` follows `card`, and its gap of 12 replaces the 14. There
  // `actions` also gets `fill`, so both halves have flex 1 and equal widths.
  return (
    <View style={[styles.card, panel, !isPhone && styles.row]}>
      <View style={[styles.row, styles.fill]}>
        <View style={[styles.avatar, { backgroundColor: colors.avatarBg }]}>
          <Label style={styles.initial}>{Array.from(nickname)[0]}</Label>
        </View>
        <View style={styles.fill}>
          <Label role="heading" numberOfLines={1} style={[styles.name, { color: colors.title }]}>
            {nickname}
          </Label>
          <View style={styles.line}>
            <Badge text={`优惠码 ${promoCode}`} tone="amber" />
            <CopyButton value={promoCode} name="优惠码" />
          </View>
          <View style={styles.line}>
            <Label style={[styles.text, { color: colors.muted }]}>{`主播ID ${anchorId}`}</Label>
            <CopyButton value={anchorId} name="主播ID" />
          </View>
        </View>
      </View>
      <View style={[styles.actions, !isPhone && styles.fill]}>
        <View style={[styles.link, { backgroundColor: colors.inputBg, borderColor: colors.border }]}>
          <Icon name="link-variant" size={16} color={colors.muted} />
          <View style={styles.fill}>
            <Label style={[styles.small, { color: colors.muted }]}>分享链接</Label>
            <Label numberOfLines={1} style={[styles.text, { color: colors.text }]}>
              {promotionUrl}
            </Label>
          </View>
          <CopyButton value={promotionUrl} name="分享链接" isFilled />
        </View>
        <View style={styles.row}>
          <Pressable
            role="button"
            onPress={onWithdraw}
            style={({ pressed }) => [
              styles.withdraw,
              { backgroundColor: pressed ? colors.withdrawCtaBgPressed : colors.withdrawCtaBg },
              { borderColor: colors.withdrawCtaBorder },
            ]}
          >
            <Icon name="wallet-outline" size={18} color={colors.withdrawCtaText} />
            <Label style={[styles.withdrawText, { color: colors.withdrawCtaText }]}>提现</Label>
          </Pressable>
          <Pressable
            role="button"
            aria-label="提现规则"
            onPress={onOpenRules}
            style={whenPressed([styles.rules, { borderColor: colors.border }])}
          >
            <Icon name="alert-circle-outline" size={20} color={colors.accent} />
          </Pressable>
        </View>
      </View>
    </View>
  );
}

/**
 * `minWidth: 0` lets a long name or link shrink below its text width and be cut to one line. The
 * rules button is a fixed square of 46, and the withdraw button, equally high, takes the rest of
 * the row.
 */
const styles = StyleSheet.create({
  card: { gap: 14, padding: 16, borderWidth: 1, borderRadius: 18 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  fill: { flex: 1, minWidth: 0 },
  avatar: { width: 56, height: 56, borderRadius: 18, alignItems: 'center', justifyContent: 'center' },
  initial: { fontSize: 24, lineHeight: 32, fontWeight: '800', color: ON_MAIN },
  name: { fontSize: 18, lineHeight: 26, fontWeight: '800' },
  line: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  text: { fontSize: 13, lineHeight: 19 },
  small: { fontSize: 12, lineHeight: 15 },
  actions: { gap: 10 },
  link: { flexDirection: 'row', alignItems: 'center', gap: 8, padding: 10, borderWidth: 1, borderRadius: 12 },
  withdraw: {
    flex: 1,
    height: 46,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    borderWidth: 1,
    borderRadius: 12,
  },
  withdrawText: { fontSize: 16, lineHeight: 22, fontWeight: '800' },
  rules: { width: 46, height: 46, borderWidth: 1, borderRadius: 12, alignItems: 'center', justifyContent: 'center' },
});
