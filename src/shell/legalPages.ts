import { loadedLater } from '@/app/components/loadedLater';

/** What a learner agrees to; drawn while it is open. */
export const legalPages = {
  terms: loadedLater(async () => (await import('@/dialogs/LegalPages')).ServiceTermsDialog),
  privacy: loadedLater(async () => (await import('@/dialogs/LegalPages')).PrivacyPolicyDialog),
};

export type LegalPageName = keyof typeof legalPages;
