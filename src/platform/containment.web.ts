import { StyleSheet, type ViewStyle } from 'react-native';
import type { selfContained as contract } from './containment';

// `contain` is missing in React Native's types. Not `contentVisibility`: the browser would check every card in each
// frame, and the list renders only the cards near the window anyway.
const { contained } = StyleSheet.create({ contained: { contain: 'strict' } as ViewStyle });

export const selfContained = contained satisfies typeof contract;
