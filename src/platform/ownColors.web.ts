/*
 * Turns off `forcedColorAdjust` through a style, cast because React Native's `ViewStyle` lacks
 * this CSS property.
 */
import { StyleSheet, type ViewStyle } from 'react-native';
import type { ownColors as contract } from './ownColors';

const { kept } = StyleSheet.create({ kept: { forcedColorAdjust: 'none' } as ViewStyle });

export const ownColors = kept satisfies typeof contract;
