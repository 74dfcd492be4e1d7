import { ToastNotification } from '@/app/components/ToastNotification';
import { useUserStore } from '@/data/user/useUserStore';
import { AddBookDialog } from './AddBookDialog';
import { FeedBackDialog } from './FeedBackDialog';
import { type AddBookFormResult, submitBookRequest, submitFeedback } from './submissions';
import type { LayerProps } from '@/app/components/loadedLater';
import { useSubmission } from './useSubmission';

// The forms with all that belongs to them. They stay when closed, to tell how it ended: `openOverlay('Feedback')`.

export function FeedbackOverlay({ visible, onClose }: LayerProps) {
  const { dialog, toast } = useSubmission(submitFeedback, visible, onClose);
  return (
    <>
      <FeedBackDialog {...dialog} />
      <ToastNotification {...toast} />
    </>
  );
}

export function AddBookOverlay({ visible, onClose }: LayerProps) {
  const send = (form: AddBookFormResult) => submitBookRequest(form, useUserStore.getState().user);
  const { dialog, toast } = useSubmission(send, visible, onClose);
  return (
    <>
      <AddBookDialog {...dialog} />
      <ToastNotification {...toast} />
    </>
  );
}
