/*
 * Explains withdrawals, commission and withheld income tax in a dialog. The two commission
 * examples are put together from the summary's rates and two orders in promoterRecords. The tax
 * part is plain text and nothing here computes tax, so a change to the tax rules has to be made in
 * the base rule's text, TAX_BANDS and EXAMPLES together.
 */
import { StyleSheet, View } from 'react-native';
import { Icon, type IconName } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { usePromoterColors } from './colors';
import { Panel } from './promoterElements';
import { PromoterDialog } from './PromoterDialog';
import { directOrder, promoterSummary as summary, talentOrder } from './promoterRecords';
import { formatCurrency, formatPercent } from './promoterRules';

/**
 * Pairs of label and text; the label is the React key and must not repeat.
 */
const RULES = [
  ['可提现范围', '已结算且未提现佣金'],
  ['个人所得税', '按国家法律法规规定，按劳务报酬规则预先扣除，年底汇算时多退少补。（可在个人所得税APP中查看）'],
  ['到账金额', '申请金额 - 预扣个税'],
] as const;

/**
 * The first row is the header, which TaxTable styles by its position. The cells serve as keys
 * within their row, so they must differ there. The deductions make neighboring bands meet: at
 * 50000, 30% - 2000 and 40% - 7000 both give 13000.
 */
const TAX_BANDS = [
  ['预扣应税所得', '预扣税率', '速算扣除数'],
  ['≤20000', '20%', '0'],
  ['20000～50000', '30%', '2000'],
  ['＞50000', '40%', '7000'],
] as const;

/**
 * They cover three paths. 3000 is at most 4000, so 3000 - 800 = 2200, taxed 440, leaving 2560.
 * 10000 counts at 80%, and its 8000 stays in the first band. 30000 gives 24000, in the second
 * band: 7200 - 2000 = 5200.
 */
const EXAMPLES = [
  '提现 3000 元：应税 2200，个税 2200 x 20% = 440，到手 2560。',
  '提现 10000 元：应税 8000，个税 8000 x 20% = 1600。',
  '提现 30000 元：应税 24000，个税 24000 x 30% - 2000 = 5200。',
] as const;

/**
 * Joins the order and its rates with " x " and ends with the order's own `gross`. That result is
 * read, not calculated, so the order must agree with the rates passed in. `map` also hands
 * formatPercent the index, which matters if that function ever takes a second parameter.
 */
const exampleOf = ({ spec, amount, gross }: typeof directOrder | typeof talentOrder, ...rates: number[]) =>
  `${[`${spec} ${formatCurrency(amount)}`, ...rates.map(formatPercent)].join(' x ')} = ${formatCurrency(gross)}`;

/**
 * Without isMobile the formula cards stand side by side.
 */
type RulesModalProps = { visible: boolean; isMobile?: boolean; onClose: () => void };

export function RulesModal({ visible, isMobile = false, onClose }: RulesModalProps) {
  const colors = usePromoterColors();
  const text = [styles.text, { color: colors.text }];
  return (
    <PromoterDialog
      visible={visible}
      title="提现规则"
      subtitle="佣金比例和个人所得税以后端返回为准，前端仅做展示和预估。"
      maxWidth={820}
      onClose={onClose}
    >
      <Panel title="提现说明">
        {RULES.map(([label, value]) => (
          <RuleLine key={label} label={label} value={value} />
        ))}
        <RuleLine label="服务费用" value="无任何技术服务费、平台服务费等其他扣费" highlighted />
      </Panel>
      <View style={[styles.formulas, isMobile && styles.stacked]}>
        <FormulaCard
          icon="trending-up"
          title="个人出单收益"
          expression="订单金额 x 直推比例"
          example={exampleOf(directOrder, summary.directRate)}
          isMobile={isMobile}
        />
        <FormulaCard
          icon="shield-check-outline"
          title="下级达人出单收益"
          expression="订单金额 x 公司收益比例 x 奖励比例"
          example={exampleOf(talentOrder, summary.indirectCompanyRate, summary.indirectRewardRate)}
          isMobile={isMobile}
        />
      </View>
      <Panel title="个人所得税预扣规则">
        <RuleLine label="计税基数" value="单次收入≤4000：应税 = 收入 - 800；单次收入＞4000：应税 = 收入 x 80%" />
        <TaxTable />
        <Label style={[text, styles.bold]}>举例</Label>
        {EXAMPLES.map((example) => (
          <Label key={example} style={text}>
            {example}
          </Label>
        ))}
      </Panel>
    </PromoterDialog>
  );
}

function RuleLine({ label, value, highlighted = false }: { label: string; value: string; highlighted?: boolean }) {
  const colors = usePromoterColors();
  // Comes after the normal color in the style arrays and so overrides it; null leaves that color
  // in place.
  const ink = highlighted ? { color: colors.amber } : null;
  const frame = { backgroundColor: colors.amberBg, borderColor: colors.amber };
  return (
    <View style={[styles.rule, highlighted && [styles.highlighted, frame]]}>
      <Label style={[styles.text, styles.ruleLabel, { color: colors.muted }, ink]}>{label}</Label>
      <Label style={[styles.text, styles.fill, { color: colors.text }, ink, highlighted && styles.larger]}>
        {value}
      </Label>
    </View>
  );
}

type FormulaCardProps = { icon: IconName; title: string; expression: string; example: string; isMobile: boolean };

/**
 * `beside` is left off on a phone: in a column its flexBasis of 0 would set the height instead of
 * the width.
 */
function FormulaCard({ icon, title, expression, example, isMobile }: FormulaCardProps) {
  const colors = usePromoterColors();
  return (
    <View style={[styles.formula, !isMobile && styles.beside, { borderColor: colors.border }]}>
      <View style={[styles.tile, { backgroundColor: colors.accentSoft }]}>
        <Icon name={icon} size={18} color={colors.accent} />
      </View>
      <Label style={[styles.text, styles.bold, { color: colors.title }]}>{title}</Label>
      <Label style={[styles.text, styles.bold, { color: colors.accent }]}>{expression}</Label>
      <Label style={[styles.text, { color: colors.muted }]}>{example}</Label>
    </View>
  );
}

/**
 * Every cell has flex 1, so the columns are equally wide in each row and line up without set
 * widths.
 */
function TaxTable() {
  const colors = usePromoterColors();
  return (
    <View role="table" style={[styles.table, { borderColor: colors.border }]}>
      {TAX_BANDS.map((band, place) => (
        <View key={band[0]} role="row" style={[styles.band, place === 0 && { backgroundColor: colors.segmentBg }]}>
          {band.map((cell) => (
            <Label
              key={cell}
              role={place ? 'cell' : 'columnheader'}
              style={[styles.text, styles.fill, { color: colors.text }, place === 0 && styles.bold]}
            >
              {cell}
            </Label>
          ))}
        </View>
      ))}
    </View>
  );
}

/**
 * The formula cards share a row from 260 + 12 + 260 = 532 and wrap in less. The fixed label width
 * of 82 makes the rule texts start at the same place.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  text: { fontSize: 13, lineHeight: 20 },
  larger: { fontSize: 14 },
  bold: { fontWeight: '700' },
  rule: { flexDirection: 'row', gap: 10 },
  highlighted: { padding: 10, borderWidth: 1, borderRadius: 10 },
  ruleLabel: { width: 82, fontWeight: '600' },
  formulas: { flexDirection: 'row', flexWrap: 'wrap', gap: 12 },
  stacked: { flexDirection: 'column', flexWrap: 'nowrap' }, // with `wrap`, it would be as narrow as its texts
  formula: { gap: 6, padding: 14, borderWidth: 1, borderRadius: 16 },
  beside: { flexGrow: 1, flexBasis: 0, minWidth: 260 },
  tile: { width: 34, height: 34, borderRadius: 10, alignItems: 'center', justifyContent: 'center' },
  table: { borderWidth: 1, borderRadius: 10, overflow: 'hidden' },
  band: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 34, paddingHorizontal: 10 },
});
