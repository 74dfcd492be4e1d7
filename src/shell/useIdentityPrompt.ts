import { create } from 'zustand';
import { loadedLater } from '@/app/components/loadedLater';
import { type LearnSettings, mergeLearnSettingsPatch } from '@/app/settings/learnSettings';
import { readLearnSettings, updateLearnSettings } from '@/app/settings/updateLearnSettings';
import { firstText } from '@/app/values/values';
import type { User } from '@/data/learner/learner';
import { useUserStore } from '@/data/user/useUserStore';
import { useStartUp } from './startUp';

// Learners without a learning identity are asked for it once, by themselves or on another device.

export const IdentityDialog = loadedLater(async () => (await import('@/dialogs/IdentityDialog')).IdentityDialog);

export const useIdentityPrompt = create(() => ({ isOpen: false }));

export const closeIdentityPrompt = () => useIdentityPrompt.setState({ isOpen: false });

const keyOf = (user: User): string => firstText(user.id, user.sub, user.uid, user.phone);

const hasBeenAsked = ({ userInfoDialogAutoShownMap: asked }: LearnSettings, key: string) => Boolean(asked?.[key]);

const markAsked = (key: string) =>
  updateLearnSettings((current) =>
    mergeLearnSettingsPatch(current, {
      userInfoDialogAutoShownMap: { ...current.userInfoDialogAutoShownMap, [key]: true },
    }),
  );

let isChecking = false;

/** Opens the question when this learner has yet to be asked. Screens may call it as often as they like. */
export async function checkIdentity(): Promise<void> {
  const { user, isLoggedIn } = useUserStore.getState();
  if (isChecking || useStartUp.getState().phase !== 'ready' || !isLoggedIn || !user || user.identity) return;
  const key = keyOf(user);
  if (!key) return;
  isChecking = true;
  try {
    const settings = await readLearnSettings();
    // Settings that can't be read now may say that the question was answered long ago.
    if (!settings || hasBeenAsked(settings, key)) return;
    await IdentityDialog.preload(); // first the code: without a network the question comes another time
    // Marked before it shows: to close it without a choice is an answer too.
    await markAsked(key);
    // Meanwhile the learner may have signed out, or their identity may have come with a late reply.
    const { user: present } = useUserStore.getState();
    if (present && !present.identity && keyOf(present) === key) useIdentityPrompt.setState({ isOpen: true });
  } catch (error) {
    console.warn('身份选择未能打开:', error);
  } finally {
    isChecking = false;
  }
}
