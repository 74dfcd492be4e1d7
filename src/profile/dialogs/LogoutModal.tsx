/*
 * Asks before signing out, and after a failed attempt gives the reason and offers to sign out
 * anyway. The text depends on the problem, on whether the records have a place to stay, and on how
 * long the sign-out has been running. ConfirmCard locks the dialog while isLoggingOut is true.
 */
import { useIsLate } from '@/app/screen/useIsLate';
import { useKeptPlace } from '@/data/collections/saving';
import { ALERT_TEXTS, BUTTON_TEXTS } from '../centre/profileTexts';
import { useProfileStyles } from '../styles';
import { ConfirmCard } from './ConfirmCard';

type LogoutModalProps = {
  visible: boolean;
  /** Why signing out failed, or "". After reading the reason, the learner can sign out anyway. */
  problem: string;
  onDismiss: () => void;
  onConfirm: () => void;
  isLoggingOut: boolean;
};

/** What happens to records that aren't uploaded yet if the learner signs out anyway. */
const WHAT_STAYS =
  '现在退出，还没上传的记录会留在这台设备上，等你下次在这里登录。会自动清空的电脑（如学校机房的）上，它们会丢失。';

const WHAT_IS_LOST_IF_FULL =
  '设备存储空间已满，这些记录还没有保存：现在退出，它们会丢失。请先删掉一些文件，记录就会自动保存。';

const LONG_UPLOAD_MS = 3000;

/**
 * A component of its own, mounted only while signing out, so that the wait is measured from the
 * attempt and not from the opening of the dialog.
 */
function WhileSigningOut({ question }: { question: string }) {
  return useIsLate(LONG_UPLOAD_MS) ? '正在上传学习记录，请先不要关闭页面。上传完成后会自动退出。' : question;
}

export function LogoutModal({ visible, problem, onDismiss, onConfirm, isLoggingOut }: LogoutModalProps) {
  const { look } = useProfileStyles();
  // False if the records are kept nowhere, which selects the warning that signing out now loses
  // them.
  const isKept = useKeptPlace(({ place }) => place !== 'nowhere');
  // An empty problem gives the plain question. Otherwise the reason comes first, then a blank line
  // and what happens to the records.
  const question = problem
    ? `${problem}\n\n${isKept ? WHAT_STAYS : WHAT_IS_LOST_IF_FULL}`
    : '确定要退出当前账号吗？退出后需要重新登录才能使用完整功能。';
  return (
    <ConfirmCard
      visible={visible}
      icon={{ name: 'logout', colors: [look.logoutModalIconFrom, look.logoutModalIconTo] }}
      title={ALERT_TEXTS.LOGOUT_TITLE}
      description={isLoggingOut ? <WhileSigningOut question={question} /> : question}
      onDismiss={onDismiss}
      confirm={{
        label: problem ? BUTTON_TEXTS.LOGOUT_ANYWAY : BUTTON_TEXTS.CONFIRM_LOGOUT,
        icon: 'logout',
        onPress: onConfirm,
      }}
      isConfirming={isLoggingOut}
    />
  );
}
