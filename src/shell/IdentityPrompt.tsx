import { useEffect } from 'react';
import { useUserStore } from '@/data/user/useUserStore';
import { checkIdentity, closeIdentityPrompt, IdentityDialog, useIdentityPrompt } from './useIdentityPrompt';

declare global {
  // Asks for the learner's identity if needed. The home page calls this whenever it comes to the front.
  var __triggerUserInfoDialogAutoCheck: (() => Promise<void>) | undefined;
}

export function IdentityPrompt() {
  const user = useUserStore((state) => state.user);
  const { isOpen } = useIdentityPrompt();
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
  return <IdentityDialog visible onClose={closeIdentityPrompt} />;
}
