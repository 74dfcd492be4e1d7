/*
 * Connects the two form dialogs to the functions that send them. useSubmission turns a sending
 * function, visible and onClose into the props that each dialog needs.
 */
import { useUserStore } from '@/data/user/useUserStore';
import { AddBookDialog } from './AddBookDialog';
import { FeedBackDialog } from './FeedBackDialog';
import { type AddBookFormResult, submitBookRequest, submitFeedback } from './submissions';
import type { LayerProps } from '@/app/components/withAsyncContent';
import { useSubmission } from './useSubmission';

// Main pages open a form with, for example, `openOverlay('Feedback')`.

export function FeedbackOverlay({ visible, onClose }: LayerProps) {
  return <FeedBackDialog {...useSubmission(submitFeedback, visible, onClose)} />;
}

export function AddBookOverlay({ visible, onClose }: LayerProps) {
  // The user is read from the store when the form is sent, so a sign-in after the last render
  // still counts.
  const send = (form: AddBookFormResult) => submitBookRequest(form, useUserStore.getState().user);
  return <AddBookDialog {...useSubmission(send, visible, onClose)} />;
}
