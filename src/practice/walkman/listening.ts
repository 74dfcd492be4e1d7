import { create } from 'zustand';

/** How many items the walkman has played in this round, as its lesson has no other progress to show, and whether it plays. */
export const useListening = create(() => ({ heardCount: 0, isPlaying: false }));

/** Gives a function that tells that the walkman has ended. */
export function showListening(heardCount: number, isPlaying: boolean): () => void {
  useListening.setState({ heardCount, isPlaying });
  return () => useListening.setState({ isPlaying: false });
}
