import { StyleSheet, type ViewStyle } from 'react-native';
import type { staysInView as contract } from './staysInView';

// React Native's types lack `sticky`.
const styles = StyleSheet.create({ sticky: { position: 'sticky', top: 16 } as unknown as ViewStyle });

export const staysInView = styles.sticky satisfies typeof contract;
