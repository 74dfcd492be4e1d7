/*
 * Makes a placeholder dialog that takes the same props as a finished overlay, with PendingScreen
 * as its content. Call pendingOverlay outside rendering: each call creates a new component type,
 * which React would mount afresh.
 */
import { StyleSheet, View } from 'react-native';
import { Button } from 'react-native-paper';
import { useLayer } from '@/app/screen/useLayer';
import { useAppTheme } from '@/app/theme/themes';
import type { LayerProps } from '@/dialogs/overlays';
import { titleOf } from './layout/layoutRules';
import { PendingScreen } from './PendingScreen';

/** Stands where an overlay is still being built. */
export const pendingOverlay = (name: 'Settings' | 'Contact') =>
  function PendingOverlay({ visible, onClose }: LayerProps) {
    const { colors } = useAppTheme();
    // Stays above the early return, since hooks must run on every render, hidden or not.
    useLayer(visible, onClose);
    if (!visible) return null;
    return (
      <View role="dialog" aria-label={titleOf(name)} style={[styles.page, { backgroundColor: colors.background }]}>
        <PendingScreen route={{ name }} />
        <Button mode="contained" onPress={onClose}>
          关闭
        </Button>
      </View>
    );
  };

const styles = StyleSheet.create({ page: { ...StyleSheet.absoluteFill, alignItems: 'center', paddingBottom: 48 } });
