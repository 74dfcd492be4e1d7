/*
 * Builds the addresses of the three legal pages from one base and finds the page for a given
 * address. The search ignores queries, so an address from `withThemeParam` still leads to its
 * page.
 */
import { env } from '@/app/config/env';
import { isSamePage } from '../pages/htmlPage';

export const PAGE_TITLES = {
  policy: '隐私政策',
  personal: '个人信息收集清单',
  thirdParty: '第三方共享信息清单',
} as const;

export type PolicyPage = keyof typeof PAGE_TITLES;

const page = (file: string) => `${env.LEGAL_BASE_URL}/html/ferrolin_en/${file}`;

export const POLICY_PAGES: Record<PolicyPage, string> = {
  policy: page('english-yinsi.html'),
  personal: page('english-personal-information-list.html'),
  thirdParty: page('english-third-party-sharing-list.html'),
};

/** Which of the three legal pages an address belongs to. */
export const policyPageAt = (address: string): PolicyPage | undefined =>
  (Object.keys(POLICY_PAGES) as PolicyPage[]).find((key) => isSamePage(POLICY_PAGES[key], address));

/**
 * Extends a query that is already there: `a.html?b=1` becomes `a.html?b=1&theme=dark`.
 */
export const withThemeParam = (address: string, dark: boolean): string =>
  `${address}${address.includes('?') ? '&' : '?'}theme=${dark ? 'dark' : 'light'}`;
