/*
 * Runs the identity check whenever the store's user changes to somebody, and lends the same
 * function to the home page through a global. The dialog needs both an open prompt and a user;
 * without a user, the prompt is closed.
 */
import { useEffect } from 'react';
import { useUserStore } from '@/data/user/useUserStore';
import { checkIdentity, closeIdentityPrompt, IdentityDialog, useIdentityPrompt } from './useIdentityPrompt';

declare global {
  // Global because `home/` calls this function, but isn't allowed to import from `shell/`.
  var __triggerUserInfoDialogAutoCheck: (() => Promise<void>) | undefined;
}

export function IdentityPrompt() {
  const user = useUserStore((state) => state.user);
  const { isOpen } = useIdentityPrompt();
  useEffect(() => {
    globalThis.__triggerUserInfoDialogAutoCheck = checkIdentity;
    // Deletes the global only if it still holds this function, so another one set meanwhile
    // survives.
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
  return <IdentityDialog visible onClose={closeIdentityPrompt} />;
}
