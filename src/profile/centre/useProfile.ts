/*
 * Joins the learner's stored data, the profile form and the account deletion into one object for
 * the page, and adds the sign-out dialog and the switch for sensitive details. The editor's and
 * the deletion's members are spread into that object, so their names must not clash.
 */
import { useState } from 'react';
import { getUserFriendlyErrorMessage } from '@/app/requests/errorWording';
import { useOneAtATime } from '@/app/screen/useOneAtATime';
import { useUserStore } from '@/data/user/useUserStore';
import { signOutAnyway } from '../signOutAnyway';
import { useAccountDeletion } from './useAccountDeletion';
import { useProfileEditor } from './useProfileEditor';

/** The state and actions of the page 我的 and its dialogs. */
export function useProfile() {
  const { user, getNickname, getSignature, getAvatar } = useUserStore();
  const editor = useProfileEditor();
  const deletion = useAccountDeletion();
  const [showLogoutModal, setIsAskingToLogOut] = useState(false);
  const [logoutProblem, setLogoutProblem] = useState('');
  const [isLoggingOut, run] = useOneAtATime();
  const [showSensitiveInfo, setShowSensitiveInfo] = useState(false);

  return {
    user,
    nickname: getNickname(),
    signature: getSignature(),
    avatar: getAvatar(),
    ...editor,
    ...deletion,

    showLogoutModal,
    isLoggingOut,
    /** Why signing out failed. After reading the reason, the learner can sign out anyway. */
    logoutProblem,
    handleLogout() {
      setLogoutProblem('');
      setIsAskingToLogOut(true);
    },
    setShowLogoutModal: () => setIsAskingToLogOut(false),
    confirmLogout: () =>
      run(async () => {
        try {
          // The first attempt signs out the normal way. Once a failure has left its text in
          // logoutProblem, the next confirmation takes signOutAnyway instead. Opening the dialog
          // through handleLogout empties that text, so the normal way is tried first again.
          await (logoutProblem ? signOutAnyway() : useUserStore.getState().logout());
          setIsAskingToLogOut(false);
        } catch (error) {
          setLogoutProblem(getUserFriendlyErrorMessage(error, '退出登录失败，请稍后重试'));
        }
      }),

    showSensitiveInfo,
    toggleSensitiveInfo: () => setShowSensitiveInfo(!showSensitiveInfo),
  };
}
