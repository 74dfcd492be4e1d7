/*
 * Turns a typed amount into an estimate of tax and of the sum that arrives, without sending
 * anything. The text belongs to the caller: each edit goes out through `onAmountChange`, comes
 * back as `amount`, and the figures are worked out again during that render. The month's earlier
 * withdrawals and the tax rate come from `summary`. The only state held here is whether the submit
 * button has been pressed, which brings up the notice that nothing was submitted.
 */
import { useState } from 'react';
import { StyleSheet, TextInput, View } from 'react-native';
import { DialogButton } from '@/app/components/DialogButton';
import { Label } from '@/app/components/Label';
import { usePromoterColors } from './colors';
import { PromoterDialog } from './PromoterDialog';
import type { PromoterSummary } from './promoterRecords';
import { estimateWithdrawal, formatCurrency, UNTAXED_AMOUNT } from './promoterRules';

/**
 * `visible` and `onClose` go to the dialog; the rest is spread into `Estimate`, so a property
 * added here reaches it without further wiring.
 */
type WithdrawModalProps = {
  visible: boolean;
  summary: PromoterSummary;
  /**
   * Kept as text, so that a half-typed "12." stays in the field as written; only the calculation
   * turns it into a number.
   */
  amount: string;
  onAmountChange: (amount: string) => void;
  onClose: () => void;
};

/** Only an estimate: there is no service for withdrawals yet. */
export const WithdrawModal = ({ visible, onClose, ...estimate }: WithdrawModalProps) => (
  <PromoterDialog
    visible={visible}
    title="申请提现"
    subtitle="实际到账金额以后端个人所得税计算结果为准"
    maxWidth={440}
    onClose={onClose}
  >
    <Estimate {...estimate} />
  </PromoterDialog>
);

/**
 * `amount` is not copied into state here, so the field and the figures cannot drift apart.
 */
function Estimate({ summary, amount, onAmountChange }: Omit<WithdrawModalProps, 'visible' | 'onClose'>) {
  const colors = usePromoterColors();
  // Nothing sets this back to false, so the notice stays for as long as this component is mounted,
  // even when the amount is edited.
  const [isRefused, setIsRefused] = useState(false);
  const { monthWithdrawnAmount, taxRate } = summary;
  // With 900 already withdrawn, a rate of 0.106 and "100" typed, the whole 100 lies above the
  // untaxed 800: the tax is 10.6 and 89.4 arrives. Text that is no number gives NaN, which
  // formatCurrency later shows as ¥0.00.
  const estimate = estimateWithdrawal({ amount, monthWithdrawnAmount, taxRate });
  // The values stay plain numbers until `CalcItem` formats them. The labels are the React keys, so
  // no two may be equal.
  const figures = [
    ['本月已提现金额', monthWithdrawnAmount],
    ['当前提现金额', estimate.currentAmount],
    ['当前应税金额', estimate.taxableAmount],
    ['预扣个税', estimate.withholdingTax],
  ] as const;
  return (
    <>
      <Label style={[styles.label, { color: colors.text }]}>提现金额</Label>
      <TextInput
        aria-label="提现金额"
        value={amount}
        onChangeText={onAmountChange}
        inputMode="decimal"
        placeholder="请输入提现金额"
        placeholderTextColor={colors.muted}
        allowFontScaling={false}
        style={[styles.field, { color: colors.title, backgroundColor: colors.inputBg, borderColor: colors.border }]}
      />
      <View style={[styles.box, { borderColor: colors.border }]}>
        <View style={styles.figures}>
          {figures.map(([label, value]) => (
            <CalcItem key={label} label={label} value={value} />
          ))}
        </View>
        <View style={[styles.arrival, { borderColor: colors.border }]}>
          <Label style={[styles.label, { color: colors.text }]}>预估到账</Label>
          <Label style={[styles.large, { color: colors.green }]}>{formatCurrency(estimate.arrivalAmount)}</Label>
        </View>
        <Label style={[styles.note, { color: colors.muted }]}>
          {`按国家规定，单月累计提现超过 ${formatCurrency(UNTAXED_AMOUNT)} 的部分需要预扣个人所得税，年底汇算时多退少补（若全年综合所得不超过 6 万元，已预扣的个人所得税通常可在年度汇算时申请退回）。`}
        </Label>
      </View>
      {isRefused && (
        <Label role="alert" style={[styles.label, { color: colors.danger }]}>
          暂时还不能在线提现：本页为示例数据，没有提交任何申请。
        </Label>
      )}
      <DialogButton label="提交申请" color={colors.primary} onPress={() => setIsRefused(true)} />
    </>
  );
}

function CalcItem({ label, value }: { label: string; value: number }) {
  const colors = usePromoterColors();
  return (
    <View style={styles.figure}>
      <Label style={[styles.note, { color: colors.muted }]}>{label}</Label>
      <Label style={[styles.value, { color: colors.title }]}>{formatCurrency(value)}</Label>
    </View>
  );
}

/**
 * Two figures share a line, since three with a basis of 40% would exceed the width, and `flexGrow`
 * lets them fill it. Below 252 (twice the `minWidth` of 120 plus the gap of 12) they wrap to one
 * per line.
 */
const styles = StyleSheet.create({
  label: { fontSize: 14, lineHeight: 21, fontWeight: '600' },
  field: { height: 48, paddingHorizontal: 14, borderWidth: 1, borderRadius: 12, fontSize: 18 },
  box: { gap: 12, padding: 12, borderWidth: 1, borderRadius: 14 },
  figures: { flexDirection: 'row', flexWrap: 'wrap', gap: 12 },
  figure: { flexGrow: 1, flexBasis: '40%', minWidth: 120, gap: 2 },
  value: { fontSize: 16, lineHeight: 23, fontWeight: '700' },
  arrival: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingTop: 12,
    borderTopWidth: 1,
  },
  large: { fontSize: 26, lineHeight: 34, fontWeight: '800' },
  note: { fontSize: 12, lineHeight: 18 },
});
