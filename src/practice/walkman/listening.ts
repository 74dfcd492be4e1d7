import { create } from 'zustand';

/** `heardCount` starts again at 0 when the lesson repeats. */
export const useListening = create(() => ({ heardCount: 0, isPlaying: false }));

/** Tells the rest of the lesson page how far the walkman is. Call the returned function when it has ended. */
export function showListening(heardCount: number, isPlaying: boolean): () => void {
  useListening.setState({ heardCount, isPlaying });
  return () => useListening.setState({ isPlaying: false });
}
