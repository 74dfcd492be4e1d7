// Sample figures: there is no service for promoters yet, and the page says so.

const DIRECT_RATE = 0.6;
const COMPANY_RATE = 0.4;
const REWARD_RATE = 0.1;

export const promoterSummary = {
  anchorId: 'LX-100001',
  nickname: '示例达人',
  promoCode: 'LEXIVO88',
  promotionUrl: 'https://share.lexivo.example/p/LEXIVO88',
  taxRate: 0.106,
  directRate: DIRECT_RATE,
  indirectCompanyRate: COMPANY_RATE,
  indirectRewardRate: REWARD_RATE,
  availableAmount: 478.8,
  availableOrders: 2,
  monthWithdrawnAmount: 900,
  pendingAmount: 239.4,
  pendingOrders: 1,
  settledAmount: 15.96,
  settledOrders: 1,
  invitedTalentIncome: 718.2,
  invitedTalentOrders: 3,
  subAnchorIncome: 15.96,
  subAnchorOrders: 1,
};

export type PromoterSummary = typeof promoterSummary;

export type OrderStatus = '可提现' | '结算中' | '已结算';

export type CommissionOrder = {
  id: string;
  source: 'direct' | 'talent';
  /** The buyer, masked: an id holds a phone number. */
  userId: string;
  spec: string;
  amount: number;
  rate: number;
  gross: number;
  status: OrderStatus;
  paidAt: string;
};

const direct = { source: 'direct', spec: '年度会员', amount: 399, rate: DIRECT_RATE, gross: 239.4 } as const;

export const commissionOrders: readonly CommissionOrder[] = [
  {
    ...direct,
    id: 'LX202601120930151000000000000001',
    userId: 'user-138****0001',
    status: '可提现',
    paidAt: '2026-01-12 09:30:15',
  },
  {
    ...direct,
    id: 'LX202601111804421000000000000002',
    userId: 'user-138****0002',
    status: '可提现',
    paidAt: '2026-01-11 18:04:42',
  },
  {
    ...direct,
    id: 'LX202601101216081000000000000003',
    userId: 'user-138****0003',
    status: '结算中',
    paidAt: '2026-01-10 12:16:08',
  },
  {
    id: 'LX202601082051331000000000000004',
    source: 'talent',
    userId: 'user-138****0004',
    spec: '年度会员',
    amount: 399,
    rate: COMPANY_RATE * REWARD_RATE,
    gross: 15.96,
    status: '已结算',
    paidAt: '2026-01-08 20:51:33',
  },
];

export type WithdrawalRecord = {
  id: string;
  amount: number;
  /** Of the month, with this one. */
  monthlyTotal: number;
  taxableAmount: number;
  tax: number;
  arrival: number;
  account: string;
  status: '提现中' | '已提现' | '已驳回';
  requestedAt: string;
};

export const withdrawalRecords: readonly WithdrawalRecord[] = [
  {
    id: 'WD20260109003',
    amount: 100,
    monthlyTotal: 900,
    taxableAmount: 100,
    tax: 10.6,
    arrival: 89.4,
    account: '零钱',
    status: '提现中',
    requestedAt: '2026-01-09 10:12:00',
  },
  {
    id: 'WD20260105002',
    amount: 800,
    monthlyTotal: 800,
    taxableAmount: 0,
    tax: 0,
    arrival: 800,
    account: '银行卡（尾号 0000）',
    status: '已提现',
    requestedAt: '2026-01-05 15:40:21',
  },
  {
    id: 'WD20251228001',
    amount: 300,
    monthlyTotal: 300,
    taxableAmount: 0,
    tax: 0,
    arrival: 300,
    account: '银行卡（尾号 0000）',
    status: '已驳回',
    requestedAt: '2025-12-28 09:05:37',
  },
];
