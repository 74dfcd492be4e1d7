import type { ComponentType, ReactNode } from 'react';
import { Portal } from 'react-native-paper';

/**
 * Shows messages above everything on the screen. On Android an open `Modal` still covers them, so a dialog has to show
 * its own messages itself.
 */
export const AboveWindows: ComponentType<{ children: ReactNode }> = Portal;
