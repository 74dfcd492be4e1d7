/*
 * Tells the user that a feature is reserved for 达人 and shows three commission shares. The shares
 * are formatted once, when the module loads, from the sample `promoterSummary`, so the sentence
 * and the row of figures quote the same strings. The component keeps no state: the caller decides
 * `visible`, and the window and the round close button both report through the same `onClose`. Its
 * colours come from `TALENT_CARD` and `ON_MAIN` and not from the themed palette.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { DialogCard } from '@/app/components/DialogCard';
import { DialogWindow } from '@/app/components/DialogWindow';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { whenPressed } from '@/app/components/whenPressed';
import { ON_MAIN } from '@/app/theme/roles';
import { TALENT_CARD } from './colors';
import { promoterSummary } from './promoterRecords';
import { formatPercent } from './promoterRules';

/**
 * A rate of 0.6 becomes "60%": formatPercent writes no decimals from 0.1 upwards.
 */
const FIRST = formatPercent(promoterSummary.directRate);
const RENEWAL = formatPercent(promoterSummary.renewalRate);
/**
 * This is a share of the company's part, not of the price: 10% of the company's 40% is 4% of what
 * the buyer paid. The text below therefore has to name the company's income beside this figure.
 */
const REWARD = formatPercent(promoterSummary.indirectRewardRate);

/**
 * `as const` keeps each entry a pair, so that `value` and `label` can be taken apart with their
 * own types. The labels also serve as React keys below and must stay different from each other.
 */
const SHARES = [
  [FIRST, '首购佣金'],
  [RENEWAL, '续费佣金'],
  [REWARD, '长尾奖励'],
] as const;

/**
 * The gradient and the two glows stand before the ScrollView because later siblings are drawn on
 * top; moved after it, they would cover the text. In the first row the empty `space` view takes
 * the remaining width and so pushes the close button to the far edge.
 */
export const TalentOnlyModal = ({ visible, onClose }: { visible: boolean; onClose: () => void }) => (
  <DialogWindow visible={visible} title="达人专属" onClose={onClose}>
    <DialogCard veil={TALENT_CARD.veil} style={styles.card}>
      <LinearGradient colors={TALENT_CARD.sky} start={{ x: 0, y: 0 }} end={{ x: 1, y: 1 }} style={styles.fill} />
      <View style={[styles.glow, styles.topGlow]} />
      <View style={[styles.glow, styles.bottomGlow]} />
      <ScrollView contentContainerStyle={styles.content}>
        <View style={styles.row}>
          <LinearGradient colors={TALENT_CARD.sign} style={styles.tile}>
            <Icon name="account-group-outline" size={26} color={ON_MAIN} />
          </LinearGradient>
          <Label style={styles.pill}>达人专属</Label>
          <View style={styles.space} />
          <Pressable role="button" aria-label="关闭" hitSlop={8} onPress={onClose} style={whenPressed(styles.close)}>
            <Icon name="close" size={20} color={ON_MAIN} />
          </Pressable>
        </View>
        <Label role="heading" style={styles.title}>
          该功能仅对Korrin生态达人开放
        </Label>
        <Label style={styles.text}>
          {`加入Korrin生态达人，解锁高达 ${FIRST} 的丰厚推广佣金（续费仍有 ${RENEWAL}），外加下级达人出单公司收益 ${REWARD} 的长尾奖励，轻松实现睡后收入！`}
        </Label>
        <View style={styles.row}>
          {SHARES.map(([value, label]) => (
            <View key={label} style={styles.rate}>
              <Label style={styles.value}>{value}</Label>
              <Label style={styles.label}>{label}</Label>
            </View>
          ))}
        </View>
      </ScrollView>
    </DialogCard>
  </DialogWindow>
);

/**
 * A glow is a circle, as its radius of 90 is half of its 180 side, and the negative offsets push
 * part of it past the card's edge. `rate` has `flex: 1`, which gives the three figures equal
 * columns whatever their text.
 */
const styles = StyleSheet.create({
  fill: { ...StyleSheet.absoluteFill },
  card: { maxWidth: 520, backgroundColor: TALENT_CARD.ground },
  glow: { position: 'absolute', width: 180, height: 180, borderRadius: 90, opacity: 0.18 },
  topGlow: { top: -70, right: -50, backgroundColor: TALENT_CARD.topGlow },
  bottomGlow: { bottom: -90, left: -60, backgroundColor: TALENT_CARD.bottomGlow },
  content: { gap: 16, padding: 22 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  space: { flex: 1 },
  tile: { width: 50, height: 50, borderRadius: 16, alignItems: 'center', justifyContent: 'center' },
  pill: {
    paddingHorizontal: 12,
    paddingVertical: 5,
    borderRadius: 14,
    overflow: 'hidden',
    fontSize: 13,
    lineHeight: 18,
    fontWeight: '700',
    color: TALENT_CARD.badge,
    backgroundColor: TALENT_CARD.badgeGround,
  },
  close: {
    width: 36,
    height: 36,
    borderRadius: 18,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: TALENT_CARD.closeGround,
  },
  title: { fontSize: 21, lineHeight: 30, fontWeight: '800', color: ON_MAIN },
  text: { fontSize: 14, lineHeight: 23, color: TALENT_CARD.text },
  rate: {
    flex: 1,
    alignItems: 'center',
    gap: 2,
    paddingVertical: 12,
    borderRadius: 14,
    backgroundColor: TALENT_CARD.figureGround,
  },
  value: { fontSize: 22, lineHeight: 30, fontWeight: '800', color: ON_MAIN },
  label: { fontSize: 12, lineHeight: 17, color: TALENT_CARD.text },
});
