import { Fragment, type ReactNode, useState } from 'react';
import { Modal, type ModalProps } from 'react-native';
import { Portal } from 'react-native-paper';
import { DoubleTapShield } from '@/app/screen/DoubleTapShield';
import { useLayer } from '@/app/screen/useLayer';
import { modalBack } from '@/platform/back';
import { modalsPassKeys, PageLayer } from '@/platform/pageLayer';

type DialogWindowProps = {
  visible: boolean;
  /** The accessible name. */
  title: string;
  /** A page slides in and covers everything; a card fades in over it. */
  isPage?: boolean;
  /** For what reads keys (`useKeys`), and for a dialog that opens such a one. */
  hearsKeys?: boolean;
  onClose: () => void;
  children: ReactNode;
};

/**
 * Opens over everything else: `DialogCard` and `QuestionCard` stand in it. What it shows begins anew each time, and what
 * opens over that joins the layers with `useLayer`.
 */
export function DialogWindow({ visible, title, isPage, hearsKeys, onClose, children }: DialogWindowProps) {
  useLayer(visible, onClose);
  const opening = useOpening(visible);
  if (!opening) return null; // most dialogs of a page are never opened
  if (hearsKeys && !modalsPassKeys) {
    return visible ? (
      <Portal>
        <PageLayer title={title}>
          {children}
          <DoubleTapShield />
        </PageLayer>
      </Portal>
    ) : null;
  }
  return (
    <LayerWindow visible={visible} title={title} animationType={isPage ? 'slide' : 'fade'}>
      <Fragment key={opening}>{children}</Fragment>
    </LayerWindow>
  );
}

/** Counts the openings. */
function useOpening(visible: boolean): number {
  const [state, setState] = useState({ visible: false, count: 0 });
  if (state.visible !== visible) setState({ visible, count: state.count + (visible ? 1 : 0) });
  return state.count;
}

type LayerWindowProps = Pick<ModalProps, 'visible' | 'animationType' | 'children'> & { title: string };

/** The bare window of a layer. Whoever draws one joins the layers too. */
export const LayerWindow = ({ title, children, ...props }: LayerWindowProps) => (
  <Modal {...props} {...modalBack} transparent statusBarTranslucent navigationBarTranslucent aria-label={title}>
    {children}
    <DoubleTapShield />
  </Modal>
);

/** The value, or the last one that there was: what a dialog shows while it fades out. */
export function useLast<Value>(value: Value | null | undefined): Value | null {
  const [last, setLast] = useState(value ?? null);
  if (value && value !== last) setLast(value);
  return value ?? last;
}
