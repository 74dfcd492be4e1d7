import type { ComponentType, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

/**
 * Whether `app/keys` gets key presses while a `Modal` is open. On Android it doesn't: a `Modal` is a window of its own.
 */
export const modalsPassKeys: boolean = false;

/** A layer that covers its page. On Android it isn't a `Modal`, so that `app/keys` still gets key presses. */
export const PageLayer: ComponentType<{ title: string; children: ReactNode }> = ({ title, children }) => (
  <View role="dialog" aria-modal aria-label={title} style={styles.layer}>
    {children}
  </View>
);

const styles = StyleSheet.create({ layer: { ...StyleSheet.absoluteFill, zIndex: 100, elevation: 100 } });
