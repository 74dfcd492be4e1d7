import { create } from 'zustand';
import { withAsyncContent } from '@/app/components/withAsyncContent';
import { type LearnSettings, mergeLearnSettingsPatch } from '@/app/settings/learnSettings';
import { readLearnSettings, updateLearnSettings } from '@/app/settings/updateLearnSettings';
import { firstNonEmpty } from '@/app/values/values';
import type { User } from '@/data/learner/learner';
import { useUserStore } from '@/data/user/useUserStore';
import { useStartUp } from './startUp';

// Asks learners once who they are (pupil, student, …), unless they have already answered on another device.

export const IdentityDialog = withAsyncContent(async () => (await import('@/dialogs/IdentityDialog')).IdentityDialog);

export const useIdentityPrompt = create(() => ({ isOpen: false }));

export const closeIdentityPrompt = () => useIdentityPrompt.setState({ isOpen: false });

const keyOf = (user: User): string => firstNonEmpty(user.id, user.sub, user.uid, user.phone);

const hasBeenAsked = ({ userInfoDialogAutoShownMap: asked }: LearnSettings, key: string) => Boolean(asked?.[key]);

const markAsked = (key: string) =>
  updateLearnSettings((current) =>
    mergeLearnSettingsPatch(current, {
      userInfoDialogAutoShownMap: { ...current.userInfoDialogAutoShownMap, [key]: true },
    }),
  );

let isChecking = false;

export async function checkIdentity(): Promise<void> {
  const { user, isLoggedIn } = useUserStore.getState();
  if (isChecking || useStartUp.getState().phase !== 'ready' || !isLoggedIn || !user || user.identity) return;
  const key = keyOf(user);
  if (!key) return;
  isChecking = true;
  try {
    const settings = await readLearnSettings();
    // If the settings can't be read, the learner isn't asked, since they may have been asked before.
    if (!settings || hasBeenAsked(settings, key)) return;
    await IdentityDialog.preload(); // load the dialog first: without a network, the learner is asked another time
    // Saved first: whoever closes the dialog without an answer isn't asked again.
    await markAsked(key);
    // Check again: meanwhile the learner may have signed out, or their answer from another device has arrived.
    const { user: present } = useUserStore.getState();
    if (present && !present.identity && keyOf(present) === key) useIdentityPrompt.setState({ isOpen: true });
  } catch (error) {
    console.warn('身份选择未能打开:', error);
  } finally {
    isChecking = false;
  }
}
