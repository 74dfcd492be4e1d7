import { useState } from 'react';
import { hideToast, showToast } from '@/app/components/notify';
import { messageOf } from '@/app/requests/errorWording';
import { submit } from '@/app/requests/submissions';
import { useOneAtATime } from '@/app/screen/useOneAtATime';

/**
 * If sending fails, nothing that was entered is lost: the dialog is still open, or gets it as `unsent` when it's opened
 * again, since the learner can close it meanwhile.
 *
 *     <FeedBackDialog {...useSubmission(submitFeedback, isOpen, close)} />
 */
export function useSubmission<Form>(send: (form: Form) => Promise<string>, isOpen: boolean, close: () => void) {
  const [submitLoading, run] = useOneAtATime();
  const [unsent, setUnsent] = useState<Form | null>(null);
  const onSubmit = (form: Form) =>
    run(async () => {
      hideToast();
      setUnsent(form);
      try {
        const message = await submit(() => send(form));
        setUnsent(null);
        close();
        showToast(message);
      } catch (error) {
        showToast(messageOf(error), 'error');
      }
    });
  function onClose(): void {
    if (!submitLoading) setUnsent(null);
    close();
  }
  return { visible: isOpen, onClose, onSubmit, submitLoading, unsent };
}
