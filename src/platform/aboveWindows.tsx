import type { ComponentType, ReactNode } from 'react';
import { Portal } from 'react-native-paper';

/**
 * Over whatever is on the screen: for what is told, not asked. On Android an open `Modal` lies above it; what belongs to
 * one is told inside it.
 */
export const AboveWindows: ComponentType<{ children: ReactNode }> = Portal;
