import { QuestionCard } from '@/app/components/DialogCard';
import { DialogWindow, useLast } from '@/app/components/DialogWindow';
import { DELETE, VEILS } from './colors';

type Props = {
  visible: boolean;
  title?: string;
  description: string;
  confirmText?: string;
  /** The deletion is running and can't be cancelled any more. */
  isBusy?: boolean;
  onCancel: () => void;
  onConfirm: () => void;
};

export function DeleteConfirmModal({
  visible,
  title = '确认删除',
  description,
  confirmText = '删除',
  isBusy = false,
  onCancel,
  onConfirm,
}: Props) {
  // Keep the description while the dialog fades out: the deleted item may already be gone.
  const message = useLast(visible ? description : null);
  return (
    <DialogWindow visible={visible} title={title} onClose={() => isBusy || onCancel()}>
      <QuestionCard
        veil={VEILS.question}
        title={title}
        message={message}
        answers={[
          { label: '取消', onPress: onCancel, disabled: isBusy },
          { label: confirmText, onPress: onConfirm, color: DELETE, isBusy },
        ]}
      />
    </DialogWindow>
  );
}
