import { useRef, useState } from 'react';

/**
 * Runs one action at a time: a second tap is ignored while the first one's action runs. Returns whether one is running,
 * and the function that starts one.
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
