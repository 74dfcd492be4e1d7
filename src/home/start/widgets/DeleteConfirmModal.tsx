/*
 * Asks whether the selected books should be removed, and stays open with a busy button while that
 * happens. It has no state of its own; the caller opens and closes it through `visible`.
 */
import { QuestionCard } from '@/app/components/DialogCard';
import { DialogWindow } from '@/app/components/DialogWindow';

type DeleteConfirmModalProps = {
  visible: boolean;
  /**
   * Used just for the wording: 1 has its own sentence, and 3 gives 选中的 3 本书.
   */
  selectedCount: number;
  onCancel: () => void;
  onConfirm: () => void;
  /** The books are being removed: there is no way back any more. */
  confirmLoading?: boolean;
};

const TITLE = '确认移除';

export function DeleteConfirmModal(props: DeleteConfirmModalProps) {
  const { visible, selectedCount, onCancel, onConfirm, confirmLoading = false } = props;
  // During the removal both ways out are blocked: `onClose` does nothing and 取消 is disabled.
  return (
    <DialogWindow visible={visible} title={TITLE} onClose={() => confirmLoading || onCancel()}>
      <QuestionCard
        title={TITLE}
        message={selectedCount === 1 ? '确定移除这 1 本书吗？' : `确定移除选中的 ${selectedCount} 本书吗？`}
        answers={[
          { label: '取消', onPress: onCancel, disabled: confirmLoading },
          confirmLoading
            ? { label: '移除中', onPress: onConfirm, color: '#F43F5E', isBusy: true }
            : { label: '移除', onPress: onConfirm, color: '#FB2C36' },
        ]}
      />
    </DialogWindow>
  );
}
