import type { ComponentType, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

/** Whether `app/keys` gets key presses while a `Modal` is open. */
export const modalsPassKeys: boolean = false;

/** A layer over the page. On Android a `Modal` would keep key presses from `app/keys`. */
export const PageLayer: ComponentType<{ title: string; children: ReactNode }> = ({ title, children }) => (
  <View role="dialog" aria-modal aria-label={title} style={styles.layer}>
    {children}
  </View>
);

const styles = StyleSheet.create({ layer: { ...StyleSheet.absoluteFill, zIndex: 100, elevation: 100 } });
