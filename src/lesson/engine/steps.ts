import { create } from 'zustand';
import { useLessonMachine } from './lessonContext';

// "Previous" and "next" of the tips bar, the keyboard and the headset: the walkman has an order of its own.

type Steps = { next(): void; previous(): void; /** By its place in the lesson. */ jump(index: number): void };

let listening: Steps | null = null;

/** How many items the walkman has played in this round, as its lesson has no other progress to show, and whether it plays. */
export const useListening = create(() => ({ heardCount: 0, isPlaying: false }));

/** Gives the way out. */
export function showListening(heardCount: number, isPlaying: boolean): () => void {
  useListening.setState({ heardCount, isPlaying });
  return () => useListening.setState({ isPlaying: false });
}

/** While a walkman plays, its steps are meant; gives the way out. */
export function takeSteps(steps: Steps): () => void {
  listening = steps;
  return () => {
    if (listening === steps) listening = null;
  };
}

export function useSteps() {
  const { send } = useLessonMachine();
  return {
    /** An exercise that wasn't finished is filed as it stands. */
    leave: () => (listening ? listening.next() : send({ type: 'left' })),
    /** The item stays open. */
    skip: () => (listening ? listening.next() : send({ type: 'next' })),
    jump(index: number): void {
      listening?.jump(index);
      send({ type: 'jumped', index });
    },
    previous: () => (listening ? listening.previous() : send({ type: 'previous' })),
  };
}
