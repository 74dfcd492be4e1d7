import { createContext, type ReactNode, use, useState } from 'react';
import { Portal } from 'react-native-paper';
import { useKeys } from '@/app/keys/keyLayers';
import { DoubleTapShield } from '@/app/screen/DoubleTapShield';
import { InFront, useBackLayer } from '@/app/screen/useBackLayer';
import { ModalWindow, type ModalWindowProps } from '@/platform/modalWindow';
import { modalsPassKeys, PageLayer } from '@/platform/pageLayer';
import { Notices } from './Notices';

type DialogWindowProps = {
  visible: boolean;
  title: string;
  /** A page covers the whole window, a card only its middle. */
  isPage?: boolean;
  /** Set this if the dialog, or one that it opens, reads key presses: Android's `Modal` gets none. */
  hearsKeys?: boolean;
  onClose: () => void;
  children: ReactNode;
};

/** Contains a `DialogCard` or `QuestionCard`, which starts anew at each opening. */
export function DialogWindow({ visible: isWanted, title, isPage, hearsKeys, onClose, children }: DialogWindowProps) {
  const visible = use(InFront) && isWanted;
  const opening = useOpeningCount(visible);
  if (!opening) return null; // most dialogs of a page are never opened
  if (hearsKeys && !modalsPassKeys) {
    return visible ? (
      <Portal>
        <PageLayer title={title}>
          <KeyStop isOpen />
          <WayBack isOpen onClose={onClose} />
          {children}
          <DoubleTapShield />
        </PageLayer>
      </Portal>
    ) : null;
  }
  return (
    // A new `key` makes a new window, since browsers show the newest window on top.
    <LayerWindow key={opening} visible={visible} title={title} motion={isPage ? 'slide' : 'fade'}>
      <WayBack isOpen={visible} onClose={onClose} />
      <InFront value={visible}>{children}</InFront>
    </LayerWindow>
  );
}

function WayBack({ isOpen, onClose }: { isOpen: boolean; onClose: () => void }) {
  useBackLayer(isOpen, onClose);
  return null;
}

function useOpeningCount(visible: boolean): number {
  const [state, setState] = useState({ visible: false, count: 0 });
  if (state.visible !== visible) setState({ visible, count: state.count + (visible ? 1 : 0) });
  return state.count;
}

/** Whoever renders this window also calls `useBackLayer`, so that going back closes it. */
export const LayerWindow = ({ visible = true, children, ...props }: ModalWindowProps) => (
  <ModalWindow {...props} visible={visible}>
    <KeyStop isOpen={visible} />
    {children}
    <Notices isOpen={visible} isInWindow />
    <DoubleTapShield />
  </ModalWindow>
);

/** Whether the page's keyboard shortcuts keep working while a dialog is open. */
export const KeysPassOn = createContext(false);

/** Keeps key presses from everything that is rendered before it, such as the page behind a dialog. */
function KeyStop({ isOpen }: { isOpen: boolean }) {
  const passesOn = use(KeysPassOn);
  useKeys(isOpen && !passesOn, () => false);
  return null;
}

/** Returns the last value, so that a dialog can still show its content while fading out. */
export function useLast<Value>(value: Value | null | undefined): Value | null {
  const [last, setLast] = useState(value ?? null);
  if (value && value !== last) setLast(value);
  return value || last;
}
