import { create } from 'zustand';

/**
 * Whether the walkman is playing, and how many of the lesson's items it has played. The number starts again at 0 when
 * the lesson repeats.
 */
export const useListening = create(() => ({ heardCount: 0, isPlaying: false }));

/** Tells the rest of the lesson how far the walkman is. Returns a function to call when the walkman has ended. */
export function showListening(heardCount: number, isPlaying: boolean): () => void {
  useListening.setState({ heardCount, isPlaying });
  return () => useListening.setState({ isPlaying: false });
}
