import { useIsFocused } from '@react-navigation/native';
import { DoubleTapShield } from '@/app/screen/DoubleTapShield';
import { type ReactNode, Suspense, use, useEffect, useState } from 'react';

/** Leaving takes a moment: a page that rests at once would be empty while it slides away. */
const TIME_TO_LEAVE = 500;

/**
 * A page rests while another one shows: it keeps its state and position, and is drawn again when the learner comes
 * back. What changes meanwhile costs nothing.
 */
export function RestingPage({ children }: { children: ReactNode }) {
  const isFocused = useIsFocused();
  const [isResting, setIsResting] = useState(false);
  if (isFocused && isResting) setIsResting(false);
  useEffect(() => {
    if (isFocused) return;
    const timer = setTimeout(() => setIsResting(true), TIME_TO_LEAVE);
    return () => clearTimeout(timer);
  }, [isFocused]);
  return (
    <>
      <Suspense>
        <Rest isResting={isResting}>{children}</Rest>
      </Suspense>
      {isFocused ? <DoubleTapShield /> : null}
    </>
  );
}

const NEVER = new Promise<never>(() => {});

/** React leaves alone what waits for something. */
function Rest({ isResting, children }: { isResting: boolean; children: ReactNode }) {
  if (isResting) use(NEVER);
  return children;
}
