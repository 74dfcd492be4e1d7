/*
 * Holds the wording of the profile page and its dialogs, along with the shortcut items that
 * QuickMenu draws. Labels read from `routeTable` follow the titles of the screens they lead to.
 */
import type { IconName } from '@/app/components/Icon';
import { routeTable } from '@/app/routeTable';

// The Chinese texts of the page 我的 and its dialogs.

export const SECTION_TITLES = {
  QUICK_ACTIONS: '快捷功能',
  ACCOUNT_INFO: '账户信息',
  AGREEMENTS: '协议与条款',
} as const;

export type MenuItem = {
  /**
   * Picks the card's colours in MenuCard and serves as its React key.
   */
  key: 'mistake' | 'mastered' | 'review' | 'contact';
  label: string;
  icon: IconName;
  /**
   * ProfileScreen opens 'Contact' as an overlay and navigates to the others.
   */
  route: 'MistakeBook' | 'Mastered' | 'Review' | 'Contact';
};

/**
 * For wide layouts. The label of Mastered is written out here, while the phone list takes it from
 * `routeTable`.
 */
export const MENU_ITEMS: readonly MenuItem[] = [
  { key: 'mistake', label: routeTable.MistakeBook.title, icon: 'book-alert', route: 'MistakeBook' },
  { key: 'mastered', label: '已掌握', icon: 'check-circle', route: 'Mastered' },
  { key: 'review', label: routeTable.Review.title, icon: 'book-sync', route: 'Review' },
];

/**
 * For phones, with Contact as a fourth item. A change to a shared item has to be made in both
 * lists.
 */
export const MOBILE_MENU_ITEMS: readonly MenuItem[] = [
  { key: 'mistake', label: routeTable.MistakeBook.title, icon: 'book-alert', route: 'MistakeBook' },
  { key: 'mastered', label: routeTable.Mastered.title, icon: 'check-circle', route: 'Mastered' },
  { key: 'review', label: routeTable.Review.title, icon: 'book-sync', route: 'Review' },
  { key: 'contact', label: routeTable.Contact.title, icon: 'face-agent', route: 'Contact' },
];

export const BUTTON_TEXTS = {
  LOGOUT: '退出登录',
  DELETE_ACCOUNT: '注销账号',
  CANCEL: '取消',
  SAVE: '保存',
  CONFIRM_LOGOUT: '确认退出',
  LOGOUT_ANYWAY: '仍要退出',
} as const;

export const ALERT_TEXTS = { LOGOUT_TITLE: '确认退出' } as const;
export const MODAL_TITLES = { EDIT_PROFILE: '编辑资料' } as const;
export const PLACEHOLDERS = { NICKNAME: '请输入昵称', SIGNATURE: '介绍一下自己吧（选填）' } as const;
