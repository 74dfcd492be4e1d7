import { hideToast, showToast } from '@/app/components/notify';
import { messageOf } from '@/app/requests/errorWording';
import { submit } from '@/app/requests/submissions';
import { useOneAtATime } from '@/app/screen/useOneAtATime';

/**
 * If sending fails, the dialog stays open with everything that was entered.
 *
 *     <FeedBackDialog {...useSubmission(submitFeedback, isOpen, close)} />
 */
export function useSubmission<Form>(send: (form: Form) => Promise<string>, isOpen: boolean, close: () => void) {
  const [submitLoading, run] = useOneAtATime();
  const onSubmit = (form: Form) =>
    run(async () => {
      hideToast();
      try {
        const message = await submit(() => send(form));
        close();
        showToast(message);
      } catch (error) {
        showToast(messageOf(error), 'error');
      }
    });
  return { visible: isOpen, onClose: close, onSubmit, submitLoading };
}
