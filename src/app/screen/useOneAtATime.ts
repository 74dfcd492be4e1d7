import { useRef, useState } from 'react';

/**
 * Runs one piece of work at a time: what a second tap asks for meanwhile is not done. Gives whether something runs and
 * the way to run it.
 */
export function useOneAtATime(): [isRunning: boolean, run: (work: () => Promise<void>) => Promise<void>] {
  const running = useRef(false); // the second tap may come before the first one is drawn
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
