import { LinearGradient } from 'expo-linear-gradient';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { DialogCard } from '@/app/components/DialogCard';
import { DialogWindow } from '@/app/components/DialogWindow';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { whenPressed } from '@/app/components/whenPressed';

const RATES = [
  ['60%', '首购佣金'],
  ['50%', '续费佣金'],
  ['10%', '长尾奖励'],
] as const;

/** For everybody who is no promoter. */
export const TalentOnlyModal = ({ visible, onClose }: { visible: boolean; onClose: () => void }) => (
  <DialogWindow visible={visible} title="达人专属" onClose={onClose}>
    <DialogCard veil="rgba(0, 0, 0, 0.54)" style={styles.card}>
      <LinearGradient colors={['#0B1B3F', '#312E81']} start={{ x: 0, y: 0 }} end={{ x: 1, y: 1 }} style={styles.fill} />
      <View style={[styles.glow, styles.topGlow]} />
      <View style={[styles.glow, styles.bottomGlow]} />
      <ScrollView contentContainerStyle={styles.content}>
        <View style={styles.row}>
          <LinearGradient colors={['#8B5CF6', '#3B82F6']} style={styles.tile}>
            <Icon name="account-group-outline" size={26} color="#FFFFFF" />
          </LinearGradient>
          <Label style={styles.pill}>达人专属</Label>
          <View style={styles.space} />
          <Pressable role="button" aria-label="关闭" hitSlop={8} onPress={onClose} style={whenPressed(styles.close)}>
            <Icon name="close" size={20} color="#FFFFFF" />
          </Pressable>
        </View>
        <Label role="heading" style={styles.title}>
          该功能仅对Korrin生态达人开放
        </Label>
        <Label style={styles.text}>
          加入Korrin生态达人，解锁高达 60% 的丰厚推广佣金（续费仍有 50%），外加下级达人出单公司收益 10%
          的长尾奖励，轻松实现睡后收入！
        </Label>
        <View style={styles.row}>
          {RATES.map(([value, label]) => (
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

const styles = StyleSheet.create({
  fill: { ...StyleSheet.absoluteFill },
  card: { maxWidth: 520, backgroundColor: '#0B1B3F' },
  glow: { position: 'absolute', width: 180, height: 180, borderRadius: 90, opacity: 0.18 },
  topGlow: { top: -70, right: -50, backgroundColor: '#A78BFA' },
  bottomGlow: { bottom: -90, left: -60, backgroundColor: '#38BDF8' },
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
    color: '#FDE68A',
    backgroundColor: 'rgba(253, 230, 138, 0.16)',
  },
  close: {
    width: 36,
    height: 36,
    borderRadius: 18,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(255, 255, 255, 0.14)',
  },
  title: { fontSize: 21, lineHeight: 30, fontWeight: '800', color: '#FFFFFF' },
  text: { fontSize: 14, lineHeight: 23, color: '#D5DCF5' },
  rate: {
    flex: 1,
    alignItems: 'center',
    gap: 2,
    paddingVertical: 12,
    borderRadius: 14,
    backgroundColor: 'rgba(255, 255, 255, 0.1)',
  },
  value: { fontSize: 22, lineHeight: 30, fontWeight: '800', color: '#FFFFFF' },
  label: { fontSize: 12, lineHeight: 17, color: '#D5DCF5' },
});
