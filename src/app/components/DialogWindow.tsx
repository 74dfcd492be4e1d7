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
  /** A page slides in and covers the whole window; a card fades in over the page below. */
  isPage?: boolean;
  /**
   * Set this if the dialog reads key presses, or opens another dialog that reads them. On Android, this dialog is then
   * drawn inside the page, since a `Modal` gets no key presses.
   */
  hearsKeys?: boolean;
  onClose: () => void;
  children: ReactNode;
};

/**
 * A dialog above everything else, with a `DialogCard` or `QuestionCard` in it. Its content starts anew at each opening.
 * Menus inside the dialog register with `useBackLayer`, so that going back closes them first.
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
    // React's `key` makes a new window for each opening, since browsers show the window created last on top.
    <LayerWindow key={opening} visible={visible} title={title} motion={isPage ? 'slide' : 'fade'}>
      <WayBack isOpen={visible} onClose={onClose} />
      {children}
    </LayerWindow>
  );
}

/**
 * Closes the dialog when the learner goes back, unless the dialog's content handles that. Render `WayBack` before the
 * content, since the view rendered last is the first that can handle going back.
 */
function WayBack({ isOpen, onClose }: { isOpen: boolean; onClose: () => void }) {
  useBackLayer(isOpen, onClose);
  return null;
}

/** How often the dialog has been opened. */
function useOpening(visible: boolean): number {
  const [state, setState] = useState({ visible: false, count: 0 });
  if (state.visible !== visible) setState({ visible, count: state.count + (visible ? 1 : 0) });
  return state.count;
}

/**
 * The bare window of a dialog or sheet. Whoever renders one also calls `useBackLayer`, so that going back closes it.
 */
export const LayerWindow = ({ visible = true, children, ...props }: ModalWindowProps) => (
  <ModalWindow {...props} visible={visible}>
    <KeyStop isOpen={visible} />
    {children}
    <Notices isOpen={visible} isInWindow />
    <DoubleTapShield />
  </ModalWindow>
);

/** If true, the keyboard shortcuts of the page below keep working while a dialog is open. */
export const KeysPassOn = createContext(false);

/**
 * Stops the page below from reacting to keys that are pressed in a dialog. Render `KeyStop` before the dialog's
 * content, since the view rendered last gets the keys first.
 */
function KeyStop({ isOpen }: { isOpen: boolean }) {
  const passesOn = use(KeysPassOn);
  useKeys(isOpen && !passesOn, () => false);
  return null;
}

/**
 * Returns the last value that wasn't empty. A dialog whose content is cleared on closing can thus still show the
 * content while fading out.
 */
export function useLast<Value>(value: Value | null | undefined): Value | null {
  const [last, setLast] = useState(value ?? null);
  if (value && value !== last) setLast(value);
  return value ?? last;
}
