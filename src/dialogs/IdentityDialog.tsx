/*
 * Lets the learner change the saved learning identity. The choice goes from the dialog to the
 * service first and into the user store after that, so the store doesn't show an identity that the
 * service refused. A failure becomes a sentence in the dialog.
 */
import { useState } from 'react';
import { getUserFriendlyErrorMessage } from '@/app/requests/errorWording';
import { submit } from '@/app/requests/submissions';
import { useOneAtATime } from '@/app/screen/useOneAtATime';
import { firstNonEmpty } from '@/app/values/values';
import { type Identity, userIdOf } from '@/data/learner/learner';
import { userApi } from '@/data/user/accountApi';
import { useUserStore } from '@/data/user/useUserStore';
import type { LayerProps } from '@/app/components/withAsyncContent';
import { UserInfoDialog } from './UserInfoDialog';

async function saveIdentity(identity: Identity): Promise<void> {
  const { user } = useUserStore.getState();
  // Without a user, or with an unchanged choice, no request is made. This counts as success, so
  // the dialog closes.
  if (!user || identity === user.identity) return;
  await userApi.setUserIdentity(firstNonEmpty(user.id, userIdOf(user.phone)), identity);
  const { user: present, updateUser } = useUserStore.getState();
  // Another learner may have signed in before the reply came.
  if (present?.userId === user.userId) updateUser({ identity });
}

/** If saving fails, the dialog stays open with the learner's choice. */
export function IdentityDialog({ visible, onClose }: LayerProps) {
  const identity = useUserStore((state) => state.user?.identity);
  const [isSaving, run] = useOneAtATime();
  const [error, setError] = useState('');
  // The error is cleared on closing, or the next opening would show the old one.
  const close = () => {
    setError('');
    onClose();
  };
  const save = (chosen: Identity) =>
    run(async () => {
      // Removes the last failure while the new attempt runs.
      setError('');
      try {
        await submit(() => saveIdentity(chosen));
        close();
      } catch (failure) {
        setError(getUserFriendlyErrorMessage(failure, '学习身份保存失败，请稍后重试'));
      }
    });
  return (
    <UserInfoDialog
      visible={visible}
      initialValue={identity}
      confirmLoading={isSaving}
      error={error}
      onClose={close}
      onConfirm={save}
    />
  );
}
