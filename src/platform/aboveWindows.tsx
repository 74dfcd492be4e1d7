import type { ComponentType, ReactNode } from 'react';
import { Portal } from 'react-native-paper';

/** Shows messages above the page. On Android, an open `Modal` covers these messages. */
export const AboveWindows: ComponentType<{ children: ReactNode }> = Portal;
