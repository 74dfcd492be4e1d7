import type { ModalProps } from 'react-native';

/**
 * Spread into a `Modal`, which keeps Android's back key to itself. In a browser Escape reaches the open layers anyway
 * (`useLayer`); a `Modal` that listened too would close the next one with the same key.
 */
export const modalBack = (onBack: () => void): Pick<ModalProps, 'onRequestClose'> => ({ onRequestClose: onBack });
