import { useState } from 'react';
import { notify } from '@/app/components/notify';
import { getUserFriendlyErrorMessage } from '@/app/requests/errorWording';
import { useOneAtATime } from '@/app/screen/useOneAtATime';
import { useUserStore } from '@/data/user/useUserStore';
import { maskPhone } from './profileRules';
import { useAccountDeletion } from './useAccountDeletion';
import { useProfileEditor } from './useProfileEditor';

/** All that the personal centre knows and does. */
export function useProfile() {
  const { user, getNickname, getSignature, getAvatar } = useUserStore();
  const editor = useProfileEditor();
  const deletion = useAccountDeletion();
  const [showLogoutModal, setIsAskingToLogOut] = useState(false);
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
    handleLogout: () => setIsAskingToLogOut(true),
    setShowLogoutModal: () => setIsAskingToLogOut(false),
    confirmLogout: () =>
      run(async () => {
        try {
          await useUserStore.getState().logout();
        } catch (error) {
          // Something of the learner's is on this device only, so they stay signed in.
          notify(getUserFriendlyErrorMessage(error, '退出登录失败，请稍后重试'), 'error');
        }
        setIsAskingToLogOut(false);
      }),

    showSensitiveInfo,
    toggleSensitiveInfo: () => setShowSensitiveInfo(!showSensitiveInfo),
    maskPhone,
  };
}
