import { dismissNotice, notify } from '@/app/components/notify';
import { messageOf } from '@/app/requests/errorWording';
import { useOneAtATime } from '@/app/screen/useOneAtATime';

/**
 * What a screen needs to open a form dialog: it sends what the dialog hands over, one form at a time, and tells how it
 * ended. After a failure the dialog stays open with all that was entered.
 *
 *     <FeedBackDialog {...useSubmission(submitFeedback, isOpen, close)} />
 */
export function useSubmission<Form>(send: (form: Form) => Promise<string>, isOpen: boolean, close: () => void) {
  const [submitLoading, run] = useOneAtATime();
  const onSubmit = (form: Form) =>
    run(async () => {
      dismissNotice();
      try {
        const message = await send(form);
        close();
        notify(message);
      } catch (error) {
        notify(messageOf(error), 'error');
      }
    });
  return { visible: isOpen, onClose: close, onSubmit, submitLoading };
}
