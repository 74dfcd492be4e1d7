/*
 * Holds the fixed Chinese wording, the contact cards and the question list of the contact page as
 * plain constants. The working hours and the reply time are each defined once and inserted into
 * both a card hint and an FAQ answer, so the two places can't disagree.
 */
import type { IconName } from '@/app/components/Icon';
import { CONTACT_EMAIL_ADDRESS, CONTACT_PHONE_NUMBER } from '@/app/supportLinks';

const WORK_TIME = '9:00-18:00';
/**
 * A bare number, because each template adds its own unit: 1 gives "我们将在1个工作日内回复" on the email
 * card.
 */
const REPLY_WORKDAYS = 1;

export const PAGE_CONFIG = {
  TITLE: '联系我们',
  SUBTITLE: '如需帮助或商务合作，欢迎通过以下方式联系。',
};

export const BUTTON_TEXTS = { COPY: '复制' };

export const TIPS = {
  COPY_SUCCESS: '已复制',
  TIP_CONTENT: '💡 提示：如需更快响应，建议优先通过企业微信客服或微信公众号进行咨询，我们通常在 1-2 小时内回复。',
};

export const SECTION_TITLES = { FAQ: '常见问题' };

export type ContactCardEntry = { id: 'phone' | 'email'; icon: IconName; label: string; value: string; hint: string };

export const CONTACT_CARDS: readonly ContactCardEntry[] = [
  {
    id: 'phone',
    icon: 'phone',
    label: '客服电话',
    value: CONTACT_PHONE_NUMBER,
    hint: `服务时间：工作日 ${WORK_TIME}`,
  },
  {
    id: 'email',
    icon: 'email-outline',
    label: '联系邮箱',
    value: CONTACT_EMAIL_ADDRESS,
    hint: `我们将在${REPLY_WORKDAYS}个工作日内回复`,
  },
];

/**
 * `as const` keeps each id, icon and imageKey as a literal type, so a lookup by imageKey can be
 * checked at compile time.
 */
export const QR_CARDS = [
  {
    id: 'kefu',
    icon: 'message-text-outline',
    label: '企业微信客服',
    hint: '一对一专属服务支持',
    imageKey: 'kefuOfficial',
  },
  {
    id: 'wechat',
    icon: 'bullhorn-outline',
    label: '微信公众号',
    hint: '获取最新活动与学习干货',
    imageKey: 'wechatOfficial',
  },
] as const;

export const FAQ_ITEMS = [
  {
    id: 'work-time',
    question: '工作时间是几点？',
    answer: `我们的工作时间是周一至周五 ${WORK_TIME}，节假日除外。`,
  },
  {
    id: 'reply-time',
    question: '多久会收到回复？',
    answer: `普通咨询 ${REPLY_WORKDAYS} 个工作日内回复，紧急事项可拨打客服电话。`,
  },
];
