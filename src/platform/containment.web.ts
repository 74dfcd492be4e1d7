import { StyleSheet, type ViewStyle } from 'react-native';
import type { selfContained as contract } from './containment';

// Not `contentVisibility`, with which the browser would check in each frame whether every card is visible.
const { contained } = StyleSheet.create({ contained: { contain: 'strict' } as ViewStyle });

export const selfContained = contained satisfies typeof contract;
