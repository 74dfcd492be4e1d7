import { isLatePress } from '@/platform/latePresses';
import { useLessonMachine } from './lessonContext';

// The walkman handles "previous" and "next" while it plays, because its order can be random.

type Steps = {
  next(): void;
  previous(): void;
  jump(index: number): void;
};

let listening: Steps | null = null;

/** Sends "previous" and "next" to the walkman instead of the lesson, until the returned function is called. */
export function takeOverNavigation(steps: Steps): () => void {
  listening = steps;
  return () => {
    if (listening === steps) listening = null;
  };
}

export function useItemNavigation() {
  const { send } = useLessonMachine();
  return {
    /** The "next" button. In some modes it saves the unfinished item (see `rateWhenLeft`). */
    leave: () => (listening ? listening.next() : isLatePress() || send({ type: 'left' })),
    /** The "next" shortcut: nothing is saved, and the item is asked again later. */
    skip: () => (listening ? listening.next() : isLatePress() || send({ type: 'next' })),
    jump(index: number): void {
      listening?.jump(index);
      send({ type: 'jumped', index });
    },
    previous: () => (listening ? listening.previous() : send({ type: 'previous' })),
  };
}
