import { useRef, useState } from 'react';

/**
 * Runs one action at a time: while an action is running, a tap that would start another is ignored. Returns whether an
 * action is running, and the function that starts an action.
 */
export function useOneAtATime(): [isRunning: boolean, run: (work: () => Promise<void>) => Promise<void>] {
  const running = useRef(false); // a ref, since a second tap may come before the re-render
  const [isRunning, setIsRunning] = useState(false);
  async function run(work: () => Promise<void>): Promise<void> {
    if (running.current) return;
    running.current = true;
    setIsRunning(true);
    try {
      await work();
    } finally {
      running.current = false;
      setIsRunning(false);
    }
  }
  return [isRunning, run];
}
