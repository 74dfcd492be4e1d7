import { ToastNotification } from '@/app/components/ToastNotification';
import { useUserStore } from '@/data/user/useUserStore';
import { AddBookDialog } from './AddBookDialog';
import { FeedBackDialog } from './FeedBackDialog';
import { type AddBookFormResult, submitBookRequest, submitFeedback } from './submissions';
import { useSubmission } from './useSubmission';

type OverlayProps = { visible: boolean; onClose: () => void };

// The forms with all that belongs to them. They stay when closed, to tell how it ended: `openOverlay('Feedback')`.

export function FeedbackOverlay({ visible, onClose }: OverlayProps) {
  const { dialog, toast } = useSubmission(submitFeedback, visible, onClose);
  return (
    <>
      <FeedBackDialog {...dialog} />
      <ToastNotification {...toast} />
    </>
  );
}

export function AddBookOverlay({ visible, onClose }: OverlayProps) {
  const send = (form: AddBookFormResult) => submitBookRequest(form, useUserStore.getState().user);
  const { dialog, toast } = useSubmission(send, visible, onClose);
  return (
    <>
      <AddBookDialog {...dialog} />
      <ToastNotification {...toast} />
    </>
  );
}
