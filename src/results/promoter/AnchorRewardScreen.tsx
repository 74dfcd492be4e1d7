/*
 * Lets a learner whom isPromoter accepts see the dashboard, and anyone else a notice that leads
 * away. Dashboard owns the page's state: the tab, the order filter, the withdrawal amount and the
 * open dialog. Its children get these as props and report back through callbacks. The order list
 * is filtered again during render, so a changed filter shows without further steps. Figures and
 * records come from promoterRecords, while the nickname can come from the learner.
 */
import { useState } from 'react';
import { Pressable, ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { isMobileWidth } from '@/app/screen/screen';
import { Label } from '@/app/components/Label';
import { useResolvedSafeAreaInsets } from '@/app/components/safeArea';
import { useAppNavigation } from '@/app/navigation';
import { firstNonEmpty } from '@/app/values/values';
import { useLearner } from '@/data/learner/learner';
import { CalendarPickerModal } from './CalendarPickerModal';
import { usePromoterColors } from './colors';
import { type DateTarget, OrderTools } from './OrderTools';
import { Choices, Panel, StatCard } from './promoterElements';
import { PromoterCard } from './PromoterCard';
import { commissionOrders, promoterSummary as summary, withdrawalRecords } from './promoterRecords';
import { filterOrders, formatCurrency, isPromoter, type OrderFilter, type StatusFilter } from './promoterRules';
import { Orders, Withdrawals } from './Records';
import { RulesModal } from './RulesModal';
import { TalentOnlyModal } from './TalentOnlyModal';
import { WithdrawModal } from './WithdrawModal';

/**
 * From this window width on, Figures puts its five cards in one container; below it, in two.
 */
const WIDE_FROM_WIDTH = 1120;

/** Shows promoters what they earn. */
export function AnchorRewardScreen() {
  const learner = useLearner((state) => state.learner);
  return isPromoter(learner) ? <Dashboard nickname={firstNonEmpty(learner?.nickname, summary.nickname)} /> : <Notice />;
}

/**
 * Leaving depends on sign-in: a signed-in learner goes to Home, a signed-out one to Auth.
 */
function Notice() {
  const colors = usePromoterColors();
  const navigation = useAppNavigation();
  const isSignedIn = useLearner(({ learner }) => learner !== null);
  // Starts open, so the notice shows on arrival without a tap.
  const [isOpen, setIsOpen] = useState(true);

  function leave(): void {
    // The page can stay mounted after leaving, and the notice would then still be visible if this
    // state were not cleared.
    setIsOpen(false);
    // The outer `pop` returns to a Main already in the stack instead of pushing a second one; the
    // inner `pop` asks the same for Home.
    if (isSignedIn) navigation.navigate('Main', { screen: 'Home', pop: true }, { pop: true });
    else navigation.reset({ index: 0, routes: [{ name: 'Auth' }] }); // resets, or signing in would lead back here
  }

  return (
    <View style={[styles.page, { backgroundColor: colors.pageBg }]}>
      {/* Under the notice, for whoever comes back to this page. */}
      <Pressable role="button" onPress={() => setIsOpen(true)} style={styles.again}>
        <Label role="heading" style={[styles.note, { color: colors.muted }]}>
          推广奖励仅对达人开放
        </Label>
      </Pressable>
      <TalentOnlyModal visible={isOpen} onClose={leave} />
    </View>
  );
}

/**
 * One value covers the dialogs, so two can't be open at once; null means none. The DateTarget
 * members are also the names of the filter fields they edit.
 */
type Dialog = 'withdraw' | 'rules' | DateTarget;

/**
 * Choices takes pairs of value and label; here the two are the same word. `as const` keeps the
 * literal types that StatusFilter needs.
 */
const FILTERS = (['全部', '可提现', '结算中', '已结算'] as const).map((name) => [name, name] as const);
const TABS = [
  ['orders', '出单明细'],
  ['withdrawals', '提现记录'],
] as const;

function Dashboard({ nickname }: { nickname: string }) {
  const colors = usePromoterColors();
  const { width } = useWindowDimensions();
  const isPhone = isMobileWidth(width);
  const insets = useResolvedSafeAreaInsets({ minimumBottomInset: 12 });
  const [tab, setTab] = useState<'orders' | 'withdrawals'>('orders');
  // An unset date or query is an empty string, not null; OrderTools tests the dates for that.
  const [filter, setFilter] = useState<OrderFilter>({ status: '全部', start: '', end: '', query: '' });
  // Held as text because it is edited in a field. It is seeded once, when Dashboard mounts, and
  // closing the dialog changes only `open`.
  const [amount, setAmount] = useState(String(summary.availableAmount));
  const [open, setOpen] = useState<Dialog | null>(null);
  const close = () => setOpen(null);
  // Merges the patch into the filter of the current render. Two calls in one event would start
  // from the same filter and the second would undo the first, so fields that change together
  // belong in one patch.
  const change = (patch: Partial<OrderFilter>) => setFilter({ ...filter, ...patch });
  // Narrows the open dialog to a date field. With 'end', the calendar marks filter.end; with
  // 'rules' or null, this is null and the calendar stays hidden.
  const date = open === 'start' || open === 'end' ? open : null;
  // The bottom adds the safe area to this: on a phone with an inset of 20, 12 + 20 = 32.
  const edge = isPhone ? 12 : 24;
  return (
    <ScrollView
      keyboardShouldPersistTaps="handled"
      style={{ backgroundColor: colors.pageBg }}
      contentContainerStyle={{ gap: isPhone ? 12 : 16, padding: edge, paddingBottom: edge + insets.bottom }}
    >
      <Label role="note" style={[styles.sample, { color: colors.amber, backgroundColor: colors.amberBg }]}>
        示例数据：以下金额、订单和提现记录仅供预览，不是你的真实收益。
      </Label>
      <PromoterCard
        nickname={nickname}
        summary={summary}
        isPhone={isPhone}
        onWithdraw={() => setOpen('withdraw')}
        onOpenRules={() => setOpen('rules')}
      />
      <Figures width={width} />
      <Choices isSolid values={TABS} chosen={tab} onChoose={setTab} />
      {tab === 'orders' ? (
        <>
          <OrderTools filter={filter} onOpenDate={setOpen} onChange={change} />
          <Panel
            title="出单明细"
            right={
              <Choices<StatusFilter>
                values={FILTERS}
                chosen={filter.status}
                onChoose={(status) => change({ status })}
              />
            }
          >
            <Orders rows={filterOrders(commissionOrders, filter)} isPhone={isPhone} />
          </Panel>
        </>
      ) : (
        <Panel title="提现记录">
          <Withdrawals rows={withdrawalRecords} isPhone={isPhone} />
        </Panel>
      )}
      <CalendarPickerModal
        visible={date !== null}
        selectedDate={date ? filter[date] : ''}
        onSelect={(day) => {
          // The computed key writes to the field that opened the calendar: for 'start' the patch
          // is { start: day }, and the other fields keep their values.
          if (date) change({ [date]: day });
          close();
        }}
        onClose={close}
      />
      <WithdrawModal
        visible={open === 'withdraw'}
        summary={summary}
        amount={amount}
        onAmountChange={setAmount}
        onClose={close}
      />
      <RulesModal visible={open === 'rules'} isMobile={isPhone} onClose={close} />
    </ScrollView>
  );
}

/**
 * Both helpers return the props that StatCard gets by spreading, and differ in the count's
 * wording: 3 orders read "3 笔订单" here and "共 3 单" in totals.
 */
const figures = (amount: number, orders: number) => ({ value: formatCurrency(amount), count: `${orders} 笔订单` });
const totals = (income: number, orders: number) => ({ value: formatCurrency(income), count: `共 ${orders} 单` });

function Figures({ width }: { width: number }) {
  const isWide = width >= WIDE_FROM_WIDTH;
  const isPhone = isMobileWidth(width);
  // Zero lets five cards share a wide row. Otherwise the minimum decides when a row wraps: a phone
  // 390 wide leaves 390 - 24 = 366, enough for two cards (140 + 10 + 140 = 290) but not for three
  // (440).
  const third = isWide ? 0 : isPhone ? 140 : 180;
  const half = isWide ? 0 : isPhone ? 140 : 260;
  // The order matters: the narrow layout cuts this array after the third card, so the first three
  // must be the ones sized by `third`. The keys are needed because the cards are rendered from an
  // array.
  const cards = [
    <StatCard
      key="available"
      icon="wallet-outline"
      label="可提现"
      {...figures(summary.availableAmount, summary.availableOrders)}
      tone="green"
      minWidth={third}
    />,
    <StatCard
      key="pending"
      icon="clock-outline"
      label="结算中"
      {...figures(summary.pendingAmount, summary.pendingOrders)}
      tone="amber"
      minWidth={third}
    />,
    <StatCard
      key="settled"
      icon="receipt-text-outline"
      label="本月已结算"
      {...figures(summary.settledAmount, summary.settledOrders)}
      tone="blue"
      minWidth={third}
    />,
    <StatCard
      key="own"
      icon="account-group-outline"
      label="本人分享订单收益"
      {...totals(summary.invitedTalentIncome, summary.invitedTalentOrders)}
      tone="violet"
      minWidth={half}
    />,
    <StatCard
      key="others"
      icon="account-group-outline"
      label="下级达人订单收益"
      {...totals(summary.subAnchorIncome, summary.subAnchorOrders)}
      tone="violet"
      minWidth={half}
    />,
  ];
  if (isWide) return <View style={styles.figures}>{cards}</View>;
  return (
    <>
      <View style={styles.figures}>{cards.slice(0, 3)}</View>
      <View style={styles.figures}>{cards.slice(3)}</View>
    </>
  );
}

/**
 * `figures` has to wrap, or the cards' minimum widths would push them past the edge.
 */
const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 24 },
  again: { padding: 16 },
  note: { fontSize: 15, lineHeight: 23 },
  sample: { padding: 12, borderRadius: 12, overflow: 'hidden', fontSize: 13, lineHeight: 20, fontWeight: '600' },
  figures: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
});
