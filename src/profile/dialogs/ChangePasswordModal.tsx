/*
 * Shows the form for setting or changing the login password, as a page or as a card over a veil.
 * The outer component holds the stage, since the window's close handler needs it, while the inner
 * one runs useChangePassword and reports its stage upwards through an effect. The close handlers
 * lead to the outer dismiss, which does nothing unless the stage is open. After success, a mask
 * with a spinner covers the form.
 */
import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { DialogButton } from '@/app/components/DialogButton';
import { useKeptForm } from '@/app/components/useKeptForm';
import { DialogCard, Veil } from '@/app/components/DialogCard';
import { DialogHeader } from '@/app/components/DialogHeader';
import { DialogWindow } from '@/app/components/DialogWindow';
import { Label } from '@/app/components/Label';
import { Spinner } from '@/app/components/Spinner';
import { ON_MAIN } from '@/app/theme/roles';
import { useAppTheme } from '@/app/theme/themes';
import { CHANGED_PASSWORD_HINT } from '@/app/values/newPassword';
import { isValidPhone } from '@/app/values/validators';
import { maskPhone, normalizePhoneNumber } from '@/app/values/values';
import { PasswordHint } from '@/dialogs/accountFields';
import { NewPasswordFields } from '@/dialogs/NewPasswordFields';
import { useProfileColors, VEILS } from '../colors';
import { PageFrame } from './PageFrame';
import { useChangePassword } from './useChangePassword';

type ChangePasswordModalProps = {
  visible: boolean;
  onDismiss: () => void;
  phone: string;
  /** The account has no password yet, so the first one is set. */
  isFirst?: boolean;
  presentation?: 'modal' | 'page';
};

export function ChangePasswordModal({
  visible,
  onDismiss,
  phone,
  isFirst = false,
  presentation = 'modal',
}: ChangePasswordModalProps) {
  // With isFirst the title reads 设置登录密码 and the button 确认设置, otherwise 修改登录密码 and 确认修改. The inner
  // component passes the same verb to useChangePassword.
  const verb = isFirst ? '设置' : '修改';
  const [stage, setStage] = useState<Stage>('open');
  const dismiss = () => {
    if (stage === 'open') onDismiss();
  };
  const isPage = presentation === 'page';
  return (
    <DialogWindow visible={visible} title={`${verb}登录密码`} isPage={isPage} onClose={dismiss}>
      <PasswordDialog isPage={isPage} verb={verb} phone={phone} onDismiss={dismiss} onStage={setStage} />
    </DialogWindow>
  );
}

/** Hides the middle of a valid phone number. */
function maskAccount(phone: string): string {
  // The normalized digits are masked if they pass isValidPhone. Anything else is shown as it was
  // given, and an empty phone becomes 当前账号, because the || belongs to the last branch alone.
  const digits = normalizePhoneNumber(phone);
  return isValidPhone(digits) ? maskPhone(digits) : phone || '当前账号';
}

/** The dialog can be closed only while `open`, not while the password is saved or afterwards. */
type Stage = 'open' | 'busy' | 'done';

type Verb = '设置' | '修改';

type PasswordDialogProps = {
  isPage: boolean;
  verb: Verb;
  phone: string;
  onDismiss: () => void;
  onStage: (stage: Stage) => void;
};

/** One component for page and card, so that rotating a tablet keeps the entered text. */
function PasswordDialog({ isPage, verb, phone, onDismiss, onStage }: PasswordDialogProps) {
  const { colors } = useAppTheme();
  const { passwordPage } = useProfileColors();
  const { isBusy, isDone, ...fields } = useChangePassword(phone, verb);
  const title = `${verb}登录密码`;
  // A single character in one field counts as begun. From then on, a press on the veil no longer
  // closes the card.
  const isBegun = Object.values(fields.entered).some(Boolean);
  const goBack = useKeptForm(isBegun && !isBusy && !isDone, onDismiss);
  // isDone is tested first, so a finished change is reported as done even if isBusy is still true.
  const stage = isDone ? 'done' : isBusy ? 'busy' : 'open';
  // The cleanup returns the outer stage to open when this component unmounts. Without it, a dialog
  // that went away while busy or done would leave dismiss blocked the next time. From busy to
  // done, the cleanup runs before the new report, so done is the last value set.
  useEffect(() => {
    onStage(stage);
    return () => onStage('open');
  }, [stage, onStage]);

  // PageFrame and DialogCard are different parents, so a switch between them mounts these fields
  // again. The entered values survive because useChangePassword is called above that choice.
  const form = (
    <>
      <Label style={[styles.tip, { color: colors.onSurfaceVariant }]}>
        {`${title}后需重新登录，验证码将发送至：${maskAccount(phone)}`}
      </Label>
      <NewPasswordFields
        {...fields}
        hint={<PasswordHint password={fields.entered.password} text={CHANGED_PASSWORD_HINT} weak="error" />}
      />
      <DialogButton
        label={isBusy ? '提交中...' : `确认${verb}`}
        color={colors.primary}
        isBusy={isBusy}
        disabled={isDone}
        onPress={fields.submit}
        style={styles.submit}
      />
    </>
  );
  return (
    <>
      {isPage ? (
        <PageFrame
          title={title}
          onBack={goBack}
          colors={{ page: passwordPage, header: colors.surface, ink: colors.onSurface }}
        >
          <View style={[styles.pageCard, { backgroundColor: colors.surface }]}>{form}</View>
        </PageFrame>
      ) : (
        <DialogCard veil={VEILS.question} onVeilPress={isBegun ? undefined : onDismiss} style={styles.dialog}>
          <DialogHeader title={title} onClose={goBack} />
          <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.dialogBody}>
            {form}
          </ScrollView>
        </DialogCard>
      )}
      {isDone ? (
        <View role="status" style={styles.mask}>
          <Veil color={VEILS.leaving} />
          <Spinner size="large" color={ON_MAIN} />
          <Label style={styles.maskText}>{`密码已${verb}，请重新登录...`}</Label>
        </View>
      ) : null}
    </>
  );
}

const styles = StyleSheet.create({
  pageCard: { width: '100%', maxWidth: 560, padding: 20, borderRadius: 18 },
  dialog: { maxWidth: 560 },
  dialogBody: { padding: 28 },
  tip: { marginBottom: 18, fontSize: 14, lineHeight: 22 },
  submit: { minHeight: 50, marginTop: 6 },
  mask: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center', gap: 16 },
  maskText: { color: ON_MAIN, fontSize: 16, lineHeight: 24, fontWeight: '600' },
});
