import { StyleSheet, type ViewStyle } from 'react-native';
import type { selfContained as contract } from './containment';

// Browsers' own properties: the types know only those of phones.
const { contained } = StyleSheet.create({ contained: { contain: 'strict', contentVisibility: 'auto' } as ViewStyle });

export const selfContained = contained satisfies typeof contract;
