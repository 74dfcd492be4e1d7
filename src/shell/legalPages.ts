import { loadedLater } from '@/app/components/loadedLater';

/** The texts to which learners agree. */
export const legalPages = {
  terms: loadedLater(async () => (await import('@/dialogs/LegalPages')).ServiceTermsDialog),
  privacy: loadedLater(async () => (await import('@/dialogs/LegalPages')).PrivacyPolicyDialog),
};

export type LegalPageName = keyof typeof legalPages;
