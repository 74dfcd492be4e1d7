import { useLessonMachine } from './lessonContext';

// "Previous" and "next" of the tips bar, the keyboard and the headset: the walkman has an order of its own.

type Steps = { next(): void; previous(): void; /** By its place in the lesson. */ jump(index: number): void };

let listening: Steps | null = null;

/** While a walkman plays, "previous" and "next" are its steps. Gives a function that ends this. */
export function takeOverNavigation(steps: Steps): () => void {
  listening = steps;
  return () => {
    if (listening === steps) listening = null;
  };
}

export function useItemNavigation() {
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
