/*
 * Builds the sample orders and withdrawals and adds them up into `promoterSummary`. The sums are
 * derived, not typed in, so a changed order or rate carries through to the page. All of it runs
 * while the module loads and calls `estimateWithdrawal` on the way; `promoterRules` takes only
 * types from here, so the two modules do not wait on each other at run time.
 */
import { estimateWithdrawal } from './promoterRules';

// Sample figures: there is no service for promoters yet, and the page says so.

const PRICE = 399;

const RATES = {
  directRate: 0.6,
  renewalRate: 0.5,
  indirectCompanyRate: 0.4,
  indirectRewardRate: 0.1, // of the company's share, for whoever recruited the promoter
};

/**
 * Removes floating-point tails from products and sums, so that amounts stay at two decimals.
 */
const toCents = (yuan: number): number => Math.round(yuan * 100) / 100;

/**
 * The type parameter keeps `source` as the literal 'direct' or 'talent' instead of any string,
 * which `CommissionOrder` relies on.
 */
const orderOf = <Source extends string>(source: Source, rate: number) => ({
  source,
  spec: '年度会员',
  amount: PRICE,
  rate,
  gross: toCents(PRICE * rate),
});

/**
 * 399 × 0.6 gives a gross of 239.4.
 */
export const directOrder = orderOf('direct', RATES.directRate);
/**
 * The reward is a share of a share: 0.4 × 0.1 = 0.04 of the price, so 15.96 for 399.
 */
export const talentOrder = orderOf('talent', RATES.indirectCompanyRate * RATES.indirectRewardRate);

export type OrderStatus = '可提现' | '结算中' | '已结算';

export type CommissionOrder = (typeof directOrder | typeof talentOrder) & {
  id: string;
  /** The buyer's id, partly hidden, as it contains a phone number. */
  userId: string;
  status: OrderStatus;
  /**
   * Must keep the form "YYYY-MM-DD hh:mm:ss": filterOrders cuts off the first ten characters and
   * compares them as text.
   */
  paidAt: string;
};

export const commissionOrders: readonly CommissionOrder[] = [
  {
    ...directOrder,
    id: 'LX202601120930151000000000000001',
    userId: 'user-138****0001',
    status: '可提现',
    paidAt: '2026-01-12 09:30:15',
  },
  {
    ...directOrder,
    id: 'LX202601111804421000000000000002',
    userId: 'user-138****0002',
    status: '可提现',
    paidAt: '2026-01-11 18:04:42',
  },
  {
    ...directOrder,
    id: 'LX202601101216081000000000000003',
    userId: 'user-138****0003',
    status: '结算中',
    paidAt: '2026-01-10 12:16:08',
  },
  {
    ...talentOrder,
    id: 'LX202601082051331000000000000004',
    userId: 'user-138****0004',
    status: '已结算',
    paidAt: '2026-01-08 20:51:33',
  },
];

/** The income from all orders with this status or source. */
function incomeFrom(kind: OrderStatus | CommissionOrder['source']): { income: number; orders: number } {
  // One argument can serve both fields because no status is spelled like a source. 可提现 finds two
  // orders worth 478.8, 'direct' finds three worth 718.2.
  const orders = commissionOrders.filter(({ status, source }) => status === kind || source === kind);
  return { income: toCents(orders.reduce((sum, { gross }) => sum + gross, 0)), orders: orders.length };
}

const TAX_RATE = 0.106;

/**
 * For 100 after 800 in the same month the taxable part is 100, the tax 10.6 and the arrival 89.4.
 */
function withdrawalOf(amount: number, earlierThisMonth = 0) {
  // The estimate expects the text of an input field, so the number is turned into a string first.
  const estimate = { amount: String(amount), monthWithdrawnAmount: earlierThisMonth, taxRate: TAX_RATE };
  const { taxableAmount, withholdingTax: tax, arrivalAmount: arrival } = estimateWithdrawal(estimate);
  return { amount, monthlyTotal: earlierThisMonth + amount, taxableAmount, tax, arrival };
}

export type WithdrawalRecord = ReturnType<typeof withdrawalOf> & {
  id: string;
  account: string;
  status: '提现中' | '已提现' | '已驳回';
  requestedAt: string;
};

/**
 * Named because the summary reads its `monthlyTotal` of 900. The earlier 800 is the withdrawal of
 * 5 January below; change the two together.
 */
const lastWithdrawal = withdrawalOf(100, 800);

export const withdrawalRecords: readonly WithdrawalRecord[] = [
  {
    ...lastWithdrawal,
    id: 'WD20260109003',
    account: '零钱',
    status: '提现中',
    requestedAt: '2026-01-09 10:12:00',
  },
  {
    ...withdrawalOf(800),
    id: 'WD20260105002',
    account: '银行卡（尾号 0000）',
    status: '已提现',
    requestedAt: '2026-01-05 15:40:21',
  },
  {
    ...withdrawalOf(300),
    id: 'WD20251228001',
    account: '银行卡（尾号 0000）',
    status: '已驳回',
    requestedAt: '2025-12-28 09:05:37',
  },
];

/**
 * Statuses and sources are two divisions of the same four orders. Each adds up to 734.16, so
 * figures from both must not be summed.
 */
const available = incomeFrom('可提现');
const pending = incomeFrom('结算中');
const settled = incomeFrom('已结算');
const own = incomeFrom('direct');
const fromOthers = incomeFrom('talent');

/**
 * The `invitedTalent` fields are filled from 'direct' orders and the `subAnchor` fields from
 * 'talent' ones.
 */
export const promoterSummary = {
  anchorId: 'LX-100001',
  nickname: '示例达人',
  promoCode: 'LEXIVO88',
  promotionUrl: 'https://share.lexivo.example/p/LEXIVO88',
  taxRate: TAX_RATE,
  ...RATES,
  availableAmount: available.income,
  availableOrders: available.orders,
  monthWithdrawnAmount: lastWithdrawal.monthlyTotal,
  pendingAmount: pending.income,
  pendingOrders: pending.orders,
  settledAmount: settled.income,
  settledOrders: settled.orders,
  invitedTalentIncome: own.income,
  invitedTalentOrders: own.orders,
  subAnchorIncome: fromOthers.income,
  subAnchorOrders: fromOthers.orders,
};

export type PromoterSummary = typeof promoterSummary;
