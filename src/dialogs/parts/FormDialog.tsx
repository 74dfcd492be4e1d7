/*
 * Puts a form into a dialog window and covers it with a veil and a loading sign while
 * `submitLoading` is set. The children stay mounted under the veil, so what they hold survives a
 * submit that fails. Closing through the window remains possible meanwhile, because `onClose` is
 * passed on in either case.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Veil } from '@/app/components/DialogCard';
import { DialogWindow } from '@/app/components/DialogWindow';
import { Loading } from '@/app/components/Loading';
import { useAppTheme } from '@/app/theme/themes';
import { FORM_ACCENT } from '../colors';

export type FormDialogProps<Form> = {
  visible: boolean;
  onClose: () => void;
  onSubmit: (form: Form) => void;
  submitLoading?: boolean;
  title?: string;
  cancelText?: string;
  submitText?: string;
};

/**
 * `onSubmit` is the one member that depends on the form's type. Without it the frame fits any
 * form, and `never` is just a filler.
 */
type FrameProps = Omit<FormDialogProps<never>, 'onSubmit'> & {
  title: string;
  isPage: boolean;
  busyText: string;
  children: ReactNode;
};

export function FormDialog({ title, isPage, busyText, children, ...host }: FrameProps) {
  const { colors } = useAppTheme();
  return (
    <DialogWindow visible={host.visible} title={title} isPage={isPage} onClose={host.onClose}>
      {children}
      {host.submitLoading ? (
        <View style={[StyleSheet.absoluteFill, styles.centre]}>
          <Veil />
          <Loading text={busyText} color={FORM_ACCENT} style={[styles.busy, { backgroundColor: colors.surface }]} />
        </View>
      ) : null}
    </DialogWindow>
  );
}

const styles = StyleSheet.create({
  centre: { alignItems: 'center', justifyContent: 'center' },
  busy: { minWidth: 132, padding: 24, borderRadius: 20 },
});
