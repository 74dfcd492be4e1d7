import { createContext, Fragment, type ReactNode, use, useCallback, useEffect, useEffectEvent, useState } from 'react';
import { Modal } from 'react-native';
import { DoubleTapShield } from '@/app/screen/DoubleTapShield';
import { useLayer } from '@/app/screen/useLayer';
import { modalBack } from '@/platform/modalBack';

type DialogWindowProps = {
  visible: boolean;
  title: string;
  /** A page slides in and covers everything; a card fades in over it. */
  isPage?: boolean;
  onClose: () => void;
  children: ReactNode;
};

type Close = () => void;

/** Tells the window how to close what lies over its dialog, or null when nothing does any more. */
const ShowAbove = createContext<(close: Close | null) => void>(() => {});

/** Everything that a dialog draws stands in here, and begins anew each time it opens. */
export function DialogWindow({ visible, title, isPage = false, onClose, children }: DialogWindowProps) {
  useLayer(visible, onClose);
  const opening = useOpening(visible);
  const [above, setAbove] = useState<{ close: Close } | null>(null);
  const showAbove = useCallback((close: Close | null) => setAbove(close && { close }), []);
  return (
    <Modal
      visible={visible}
      transparent
      animationType={isPage ? 'slide' : 'fade'}
      statusBarTranslucent
      navigationBarTranslucent
      aria-label={title}
      {...modalBack(above?.close ?? onClose)}
    >
      <ShowAbove value={showAbove}>
        <Fragment key={opening}>
          {children}
          <DoubleTapShield />
        </Fragment>
      </ShowAbove>
    </Modal>
  );
}

/** Counts the openings. */
function useOpening(visible: boolean): number {
  const [state, setState] = useState({ visible, count: 0 });
  if (state.visible !== visible) setState({ visible, count: state.count + (visible ? 1 : 0) });
  return state.count;
}

/** `useLayer` for what a dialog shows over itself. */
export function useLayerAbove(isOpen: boolean, close: () => void): void {
  useLayer(isOpen, close);
  const showAbove = use(ShowAbove);
  const closeThis = useEffectEvent(close);
  useEffect(() => {
    if (!isOpen) return;
    showAbove(() => closeThis());
    return () => showAbove(null);
  }, [isOpen, showAbove]);
}
