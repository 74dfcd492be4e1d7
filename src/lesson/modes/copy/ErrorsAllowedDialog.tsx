/*
 * Lets a learner whose copy has mistakes submit it all the same. Agreeing stores the setting,
 * closes the dialog and then submits through `onAllow`. Any other way out only closes it, so the
 * setting stays off and the next Enter can ask again.
 */
import { DialogWindow } from '@/app/components/DialogWindow';
import { QuestionCard } from '@/app/components/DialogCard';
import { updateBookSettings } from '@/app/settings/useLearnSettings';
import { useAppTheme } from '@/app/theme/themes';
import { ERRORS_ALLOWED } from '@/practice/settingsPanel/tabs';

const TITLE = '输入内容有错误';

type ErrorsAllowedProps = { visible: boolean; onClose: () => void; onAllow: () => void };

/** Asks whether copied texts can be submitted with wrong letters from now on. */
export function ErrorsAllowedDialog({ visible, onClose, onAllow }: ErrorsAllowedProps) {
  const { colors } = useAppTheme();
  // `useCopyEnter` reads this setting before it asks, so later texts with mistakes are submitted
  // without the dialog.
  function allow(): void {
    updateBookSettings({ allowCopyIncorrectEnterSubmit: true });
    onClose();
    onAllow();
  }
  return (
    <DialogWindow visible={visible} title={TITLE} onClose={onClose}>
      <QuestionCard
        title={TITLE}
        message={`是否开启“${ERRORS_ALLOWED}”？开启后，本次将直接进入答案页。`}
        onVeilPress={onClose}
        answers={[
          { label: '暂不', onPress: onClose },
          { label: '开启并提交', color: colors.primary, onPress: allow },
        ]}
      />
    </DialogWindow>
  );
}
