import { useEffect } from 'react';
import { useUserStore } from '@/data/user/useUserStore';
import { checkIdentity, chooseIdentity, closeIdentityPrompt, useIdentityPrompt } from './useIdentityPrompt';
import { loadedLater } from './loadedLater';

const UserInfoDialog = loadedLater(async () => (await import('@/dialogs/UserInfoDialog')).UserInfoDialog);

declare global {
  // The home page calls it whenever it comes to the front.
  var __triggerUserInfoDialogAutoCheck: (() => Promise<void>) | undefined;
}

export function IdentityPrompt() {
  const user = useUserStore((state) => state.user);
  const { isOpen, isSaving } = useIdentityPrompt();
  useEffect(() => {
    globalThis.__triggerUserInfoDialogAutoCheck = checkIdentity;
    return () => {
      if (globalThis.__triggerUserInfoDialogAutoCheck === checkIdentity)
        delete globalThis.__triggerUserInfoDialogAutoCheck;
    };
  }, []);
  useEffect(() => {
    if (user) void checkIdentity();
    else closeIdentityPrompt();
  }, [user]);
  if (!isOpen || !user) return null;
  return (
    <UserInfoDialog
      visible
      initialValue={user.identity}
      confirmLoading={isSaving}
      onClose={closeIdentityPrompt}
      onConfirm={chooseIdentity}
    />
  );
}
