import { useRef, useState } from 'react';

/** Ignores calls of `run` while an action is running. */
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
