import { StyleSheet, type ViewStyle } from 'react-native';
import type { selfContained as contract } from './containment';

// Not `contentVisibility`: the browser would check every card in each frame.
const { contained } = StyleSheet.create({ contained: { contain: 'strict' } as ViewStyle });

export const selfContained = contained satisfies typeof contract;
