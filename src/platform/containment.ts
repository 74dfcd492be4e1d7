/*
 * Leaves native views without a containment style; only browsers get one.
 */
import type { ViewStyle } from 'react-native';

export const selfContained: ViewStyle | null = null;
