import { useIsFocused } from '@react-navigation/native';
import { type ReactNode, useEffect, useState } from 'react';
import { DoubleTapShield } from '@/app/screen/DoubleTapShield';
import { InFront } from '@/app/screen/useBackLayer';
import { useWasSeen } from '@/app/screen/useWasSeen';
import { Freeze } from './Freeze';

/** A page that froze at once would be empty while it slides away. */
const PAGE_TRANSITION_MS = 500;

/**
 * Freezes a page while another one covers it: it keeps its state and position, and React draws none of its changes until
 * the learner comes back. One that is made ready before it is opened has to be drawn for that.
 */
export function FreezeWhenHidden({ children }: { children: ReactNode }) {
  const isFocused = useIsFocused();
  const wasSeen = useWasSeen();
  const [isFrozen, setIsFrozen] = useState(false);
  if (isFocused && isFrozen) setIsFrozen(false);
  const [isInFront, setIsInFront] = useState(true);
  if (!isFocused && isInFront) setIsInFront(false);
  useEffect(() => {
    if (!isFocused && !wasSeen) return;
    // On a return, the page joins the layers for keys and for going back first; its open dialogs join above it.
    const timer = isFocused
      ? setTimeout(() => setIsInFront(true), 0)
      : setTimeout(() => setIsFrozen(true), PAGE_TRANSITION_MS);
    return () => clearTimeout(timer);
  }, [isFocused, wasSeen]);
  return (
    <>
      <InFront value={isInFront}>
        <Freeze isOn={isFrozen}>{children}</Freeze>
      </InFront>
      {isFocused ? <DoubleTapShield /> : null}
    </>
  );
}
