import type { ComponentType, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

/** Whether `app/keys` hears a keyboard while a `Modal` is open. An Android one is a window of its own and keeps the keys. */
export const modalsPassKeys: boolean = false;

/**
 * A layer over the page that opened it, which hears the keys of a keyboard: on Android it is drawn inside the page. In a
 * browser it is a window, which keeps the Tab key from what lies below.
 */
export const PageLayer: ComponentType<{ title: string; children: ReactNode }> = ({ title, children }) => (
  <View role="dialog" aria-modal aria-label={title} style={styles.layer}>
    {children}
  </View>
);

const styles = StyleSheet.create({ layer: { ...StyleSheet.absoluteFill, zIndex: 100, elevation: 100 } });
