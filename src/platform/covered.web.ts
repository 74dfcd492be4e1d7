/*
 * Hides a covered page in browsers, which also skip its controls when tabbing.
 */
import { StyleSheet, type ViewStyle } from 'react-native';
import type { covered as contract } from './covered';

const styles = StyleSheet.create({ covered: { visibility: 'hidden' } as ViewStyle });

export const covered = styles.covered satisfies typeof contract;
