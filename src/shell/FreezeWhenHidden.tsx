import { useIsFocused } from '@react-navigation/native';
import { type ReactNode, useEffect, useState } from 'react';
import { DoubleTapShield } from '@/app/screen/DoubleTapShield';
import { InFront } from '@/app/screen/useBackLayer';
import { useWasSeen } from '@/app/screen/useWasSeen';
import { Freeze } from './Freeze';

/** Pages freeze only after they have slid away, since React hides a frozen page. */
const PAGE_TRANSITION_MS = 500;

/** A covered page keeps its state and scroll position, but isn't rendered until the learner comes back. */
export function FreezeWhenHidden({ children }: { children: ReactNode }) {
  const isFocused = useIsFocused();
  const wasSeen = useWasSeen();
  const [isFrozen, setIsFrozen] = useState(false);
  if (isFocused && isFrozen) setIsFrozen(false);
  const [isInFront, setIsInFront] = useState(true);
  if (!isFocused && isInFront) setIsInFront(false);
  useEffect(() => {
    if (!isFocused && !wasSeen) return; // rendered ahead of being opened
    // Shows the page's dialogs a moment after the page itself: key presses go to whatever was rendered last.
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
