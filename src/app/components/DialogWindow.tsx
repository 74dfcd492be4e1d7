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
 * opens over that joins the layers with `useBackLayer`.
 */
export function DialogWindow({ visible: isWanted, title, isPage, hearsKeys, onClose, children }: DialogWindowProps) {
  const visible = use(InFront) && isWanted;
  const opening = useOpening(visible);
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
    // Another window each time: browsers stack them in the order in which they were made.
    <LayerWindow key={opening} visible={visible} title={title} motion={isPage ? 'slide' : 'fade'}>
      <WayBack isOpen={visible} onClose={onClose} />
      {children}
    </LayerWindow>
  );
}

/**
 * Drawn before the dialog's content, and so the last that going back reaches: a form that was begun asks before the
 * dialog closes.
 */
function WayBack({ isOpen, onClose }: { isOpen: boolean; onClose: () => void }) {
  useBackLayer(isOpen, onClose);
  return null;
}

/** Counts the openings. */
function useOpening(visible: boolean): number {
  const [state, setState] = useState({ visible: false, count: 0 });
  if (state.visible !== visible) setState({ visible, count: state.count + (visible ? 1 : 0) });
  return state.count;
}

/** The bare window of a layer. Whoever draws one joins the layers too. */
export const LayerWindow = ({ visible = true, children, ...props }: ModalWindowProps) => (
  <ModalWindow {...props} visible={visible}>
    <KeyStop isOpen={visible} />
    {children}
    <Notices isOpen={visible} isInWindow />
    <DoubleTapShield />
  </ModalWindow>
);

/** Whatever opens from in here leaves the page below its keys. */
export const KeysPassOn = createContext(false);

/**
 * No key reaches the page below: there, letters that are typed into a dialog's field would be an answer. Drawn before
 * the dialog's content, which so gets its keys first.
 */
function KeyStop({ isOpen }: { isOpen: boolean }) {
  const passesOn = use(KeysPassOn);
  useKeys(isOpen && !passesOn, () => false);
  return null;
}

/** The value, or the last one that there was: what a dialog shows while it fades out. */
export function useLast<Value>(value: Value | null | undefined): Value | null {
  const [last, setLast] = useState(value ?? null);
  if (value && value !== last) setLast(value);
  return value ?? last;
}
