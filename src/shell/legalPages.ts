/*
 * Pairs each legal text with a loader for its dialog; both loaders import one module for different
 * exports.
 */
import { withAsyncContent } from '@/app/components/withAsyncContent';

/** The texts to which learners agree. */
export const legalPages = {
  terms: withAsyncContent(async () => (await import('@/dialogs/LegalPages')).ServiceTermsDialog),
  privacy: withAsyncContent(async () => (await import('@/dialogs/LegalPages')).PrivacyPolicyDialog),
};

export type LegalPageName = keyof typeof legalPages;
