import type { ComponentType, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

/**
 * A layer over the page that opened it. An Android `Modal` is a window of its own and keeps the hardware keys from the
 * page's listener: so the layer is drawn inside the page there. In a browser it is a window, which keeps the Tab key
 * from what lies below.
 */
export const PageLayer: ComponentType<{ title: string; children: ReactNode }> = ({ title, children }) => (
  <View role="dialog" aria-modal aria-label={title} style={styles.layer}>
    {children}
  </View>
);

const styles = StyleSheet.create({ layer: { ...StyleSheet.absoluteFill, zIndex: 100, elevation: 100 } });
