import { Modal } from 'react-native';
import type { PageLayer as contract } from './pageLayer';

export const modalsPassKeys: boolean = true;

export const PageLayer = (({ title, children }) => (
  <Modal visible transparent animationType="none" aria-label={title}>
    {children}
  </Modal>
)) satisfies typeof contract;
