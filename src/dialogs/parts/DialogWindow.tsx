import {
  createContext,
  Fragment,
  type ReactNode,
  type RefObject,
  use,
  useEffect,
  useEffectEvent,
  useRef,
  useState,
} from 'react';
import { Modal } from 'react-native';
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

/** Closes what lies over the dialog, while there is something. */
const LayerAbove = createContext<RefObject<(() => void) | null>>({ current: null });

/** Everything that a dialog draws stands in here, and begins anew each time it opens. */
export function DialogWindow({ visible, title, isPage = false, onClose, children }: DialogWindowProps) {
  useLayer(visible, onClose);
  const opening = useOpening(visible);
  const layerAbove = useRef<(() => void) | null>(null);
  return (
    <Modal
      visible={visible}
      transparent={!isPage}
      animationType={isPage ? 'slide' : 'fade'}
      statusBarTranslucent
      navigationBarTranslucent
      aria-label={title}
      {...modalBack(() => (layerAbove.current ?? onClose)())}
    >
      <LayerAbove value={layerAbove}>
        <Fragment key={opening}>{children}</Fragment>
      </LayerAbove>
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
  const layerAbove = use(LayerAbove);
  const closeThis = useEffectEvent(close);
  useEffect(() => {
    if (!isOpen) return;
    layerAbove.current = () => closeThis();
    return () => {
      layerAbove.current = null;
    };
  }, [isOpen, layerAbove]);
}
