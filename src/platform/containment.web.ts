import { StyleSheet, type ViewStyle } from 'react-native';
import type { selfContained as contract } from './containment';

// Browsers' own properties: the types know only those of phones. With `contentVisibility`, the browser would look after
// each card in every frame, and a list keeps only the cards around its window anyway.
const { contained } = StyleSheet.create({ contained: { contain: 'strict' } as ViewStyle });

export const selfContained = contained satisfies typeof contract;
