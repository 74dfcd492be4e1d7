import type { ReactNode } from 'react';
import { Modal, StyleSheet, View } from 'react-native';
import { useResolvedSafeAreaInsets } from '@/app/components/safeArea';
import { useLayer } from '@/app/screen/useLayer';
import { useKeyboardHeight } from '@/platform/keyboard';
import { modalBack } from '@/platform/modalBack';

type DialogLayerProps = {
  visible: boolean;
  /** The accessible name. */
  label: string;
  onClose: () => void;
  /** Closes what lies over the dialog, while something does: going back does this first. */
  closeAbove?: (() => void) | null;
  veil: string;
  onVeilPress?: () => void;
  children: ReactNode;
};

/** A card in the middle of the window, over everything else. */
export function DialogLayer({ visible, label, onClose, closeAbove, veil, onVeilPress, children }: DialogLayerProps) {
  useLayer(visible, onClose);
  useLayer(visible && Boolean(closeAbove), () => closeAbove?.());
  const insets = useResolvedSafeAreaInsets({ minimumTopInset: 12, minimumBottomInset: 12 });
  const keyboardHeight = useKeyboardHeight();
  return (
    <Modal
      visible={visible}
      transparent
      animationType="fade"
      statusBarTranslucent
      navigationBarTranslucent
      aria-label={label}
      {...modalBack(closeAbove ?? onClose)}
    >
      <View
        style={[
          styles.window,
          {
            paddingTop: insets.top + 12,
            paddingBottom: (keyboardHeight || insets.bottom) + 12,
            paddingLeft: insets.left + 20,
            paddingRight: insets.right + 20,
          },
        ]}
      >
        <Veil color={veil} onPress={onVeilPress} />
        {children}
      </View>
    </Modal>
  );
}

type VeilProps = { color?: string; onPress?: () => void };

/** Covers what lies below. A tap on it is a shortcut for a control that has a name, so readers skip it. */
export const Veil = ({ color, onPress }: VeilProps) => (
  <View
    style={[StyleSheet.absoluteFill, { backgroundColor: color }]}
    onStartShouldSetResponder={() => true}
    onResponderRelease={onPress}
  />
);

const styles = StyleSheet.create({ window: { flex: 1, alignItems: 'center', justifyContent: 'center' } });
