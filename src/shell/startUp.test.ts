/*
 * Takes the app through its start and checks the phases that the store reports. The stored consent
 * decides whether `startUp` stops at the terms or goes on. The first test needs a storage without
 * consent, while the others write or remove it themselves.
 */
import { expect, test, vi } from 'vitest';
import { STORAGE_KEYS } from '@/app/config/constants';
import { TERMS_EDITION } from '@/app/config/terms';
import { storage } from '@/app/storage';
import { agreeToTerms, startUp, useStartUp } from './startUp';

test('who taps twice to agree starts the app once, and is not asked again', async () => {
  const phases: string[] = [];
  // Reports changes only, so the initial `reading` isn't in the list.
  useStartUp.subscribe(({ phase }) => phases.push(phase));
  await startUp();
  // The first call leaves `asking` before it awaits anything, so the second one returns at once.
  await Promise.all([agreeToTerms(), agreeToTerms()]);
  await startUp();
  expect(phases).toEqual(['asking', 'restoring', 'ready', 'restoring', 'ready']);
});

test.each([
  ['these terms', { accepted: true, edition: TERMS_EDITION }, 'ready'],
  ['former terms', { accepted: true, edition: TERMS_EDITION - 1 }, 'asking'],
  ['the first terms, before editions were stored', { accepted: true }, TERMS_EDITION > 1 ? 'asking' : 'ready'],
])('who has agreed to %s', async (_terms, consent, phase) => {
  await storage.set(STORAGE_KEYS.PRIVACY_CONSENT, consent);
  await startUp();
  expect(useStartUp.getState().phase).toBe(phase);
});

test('an agreement that the device cannot keep holds until the app is closed', async () => {
  const warn = vi.spyOn(console, 'warn').mockReturnValue();
  vi.spyOn(console, 'error').mockReturnValue();
  await storage.remove(STORAGE_KEYS.PRIVACY_CONSENT);
  await startUp();
  vi.spyOn(IDBObjectStore.prototype, 'put').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError');
  });
  await agreeToTerms();
  expect(useStartUp.getState().phase).toBe('ready');
  expect(warn).toHaveBeenCalledWith('隐私同意状态持久化失败，将仅在当前会话中生效');
  // Nothing was stored, so a new start finds no consent.
  await startUp();
  expect(useStartUp.getState().phase).toBe('asking');
});
