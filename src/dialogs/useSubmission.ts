import { useState } from 'react';
import type { ToastType } from '@/app/components/ToastNotification';
import { messageOf } from '@/app/requests/errorWording';
import { useOneAtATime } from '@/app/screen/useOneAtATime';

/**
 * What a screen needs to open a form dialog: it sends what the dialog hands over, one form at a time, and tells how it
 * ended. After a failure the dialog stays open with all that was entered.
 *
 *     const feedback = useSubmission(submitFeedback, isOpen, close);
 *     <FeedBackDialog {...feedback.dialog} />
 *     <ToastNotification {...feedback.toast} />
 */
export function useSubmission<Form>(send: (form: Form) => Promise<string>, isOpen: boolean, close: () => void) {
  const [submitLoading, run] = useOneAtATime();
  const [told, setTold] = useState<{ message: string; type: ToastType } | null>(null);
  const forget = () => setTold(null);

  const onSubmit = (form: Form) =>
    run(async () => {
      forget();
      try {
        setTold({ message: await send(form), type: 'success' });
        close();
      } catch (error) {
        setTold({ message: messageOf(error), type: 'error' });
      }
    });

  const message = told?.message ?? '';
  const type = told?.type ?? 'success';
  return {
    dialog: {
      visible: isOpen,
      onClose: close,
      onSubmit,
      submitLoading,
      toastVisible: isOpen && told !== null,
      toastMessage: message,
      toastType: type,
      onToastDismiss: forget,
    },
    /** Over the app: what the dialog is no longer there to tell. */
    toast: { visible: !isOpen && told !== null, message, type, onDismiss: forget },
  };
}
