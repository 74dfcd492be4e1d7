/*
 * Keeps an element 16 pixels below the top; React Native's types lack 'sticky', hence the cast.
 */
import { StyleSheet, type ViewStyle } from 'react-native';
import type { staysInView as contract } from './staysInView';

const styles = StyleSheet.create({ sticky: { position: 'sticky', top: 16 } as unknown as ViewStyle });

export const staysInView = styles.sticky satisfies typeof contract;
