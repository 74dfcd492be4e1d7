import { QuestionCard } from '@/app/components/DialogCard';
import { DialogWindow } from '@/app/components/DialogWindow';

type Props = {
  visible: boolean;
  /** For the question about mistakes; others bring a description. */
  selectedCount?: number;
  onCancel: () => void;
  onConfirm: () => void;
  title?: string;
  description?: string | null;
  cancelText?: string;
  confirmText?: string;
  /** There is only one answer. */
  hideCancel?: boolean;
  confirmColor?: string;
};

const RED = '#D92D3A';

/** Asks before something is gone. Its host hides it. */
export function DeleteConfirmModal({
  visible,
  selectedCount,
  onCancel,
  onConfirm,
  title = '确认删除',
  description,
  cancelText = '取消',
  confirmText = '删除',
  hideCancel = false,
  confirmColor = RED,
}: Props) {
  const question = selectedCount === 1 ? '确定删除这 1 条错题吗？' : `确定删除选中的 ${selectedCount} 条错题吗？`;
  const confirm = { label: confirmText, onPress: onConfirm, color: confirmColor };
  return (
    <DialogWindow visible={visible} title={title} onClose={onCancel}>
      <QuestionCard
        veil="rgba(15, 23, 42, 0.45)"
        title={title}
        message={description ?? question}
        answers={hideCancel ? [confirm] : [{ label: cancelText, onPress: onCancel }, confirm]}
      />
    </DialogWindow>
  );
}
