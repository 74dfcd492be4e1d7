/*
 * Lays two messages over a dialog: a veil with a loading sign while `isBusy` is set, and the
 * host's toast. The two are independent, and the toast comes later in the tree, so it's drawn over
 * the veil if both are there.
 */
import { StyleSheet, View } from 'react-native';
import { Veil } from '@/app/components/DialogCard';
import { Loading } from '@/app/components/Loading';
import { ToastNotification, type ToastType } from '@/app/components/ToastNotification';
import { useAppTheme } from '@/app/theme/themes';
import { PURPLE } from './look';

/** What a host has to tell inside the dialog that it opened. */
export type HostToast = {
  /**
   * A host without toasts can leave out all of these: a missing `toastVisible` means hidden, and a
   * missing message becomes an empty text.
   */
  toastVisible?: boolean;
  toastMessage?: string;
  toastType?: ToastType;
  toastDuration?: number;
  onToastDismiss?: () => void;
};

type DialogStatusProps = HostToast & { isBusy: boolean; busyText: string };

/** Over the whole dialog: that its form is on its way, and how that ended. */
export function DialogStatus({ isBusy, busyText, ...toast }: DialogStatusProps) {
  const { colors } = useAppTheme();
  return (
    <>
      {isBusy ? (
        <View style={[StyleSheet.absoluteFill, styles.centre]}>
          <Veil />
          <Loading text={busyText} color={PURPLE} style={[styles.busy, { backgroundColor: colors.surface }]} />
        </View>
      ) : null}
      <ToastNotification
        visible={toast.toastVisible ?? false}
        message={toast.toastMessage ?? ''}
        type={toast.toastType}
        duration={toast.toastDuration}
        onDismiss={toast.onToastDismiss}
        usePortal={false}
      />
    </>
  );
}

/**
 * `absoluteFill` stretches the busy layer over its parent, and `centre` puts the loading sign in
 * the middle.
 */
const styles = StyleSheet.create({
  centre: { alignItems: 'center', justifyContent: 'center' },
  busy: { minWidth: 132, padding: 24, borderRadius: 20 },
});
