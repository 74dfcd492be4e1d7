import { useState } from 'react';
import { useOneAtATime } from '@/app/screen/useOneAtATime';
import { useCourseStore } from '@/data/courses/useCourseStore';
import type { ShelfBook } from './shelfRules';

/** Removing books any faster would look as if nothing had happened. */
export const MIN_REMOVAL_MS = 250;

const wait = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

/** Lets learners select books on the shelf and remove them after a confirmation. */
export function useShelfEditing(books: readonly ShelfBook[]) {
  const [isEditing, setIsEditing] = useState(false);
  const [chosen, setChosen] = useState<readonly string[]>([]);
  /** `packIds` stays filled while the dialog fades out, since the dialog shows their number. */
  const [question, setQuestion] = useState({ isOpen: false, packIds: chosen });
  const [isRemoving, removeOnce] = useOneAtATime();
  // A selected book can disappear when it's removed on another device.
  const selection = chosen.filter((packId) => books.some(({ coursePackId }) => coursePackId === packId));

  const closeQuestion = () => setQuestion(({ packIds }) => ({ isOpen: false, packIds }));

  function finish(): void {
    setIsEditing(false);
    setChosen([]);
    closeQuestion();
  }

  return {
    isEditing,
    selection,
    isConfirming: question.isOpen,
    leavingCount: question.packIds.length,
    isRemoving,
    toggleEditing: () => (isEditing ? finish() : setIsEditing(true)),
    toggle: (packId: string) =>
      setChosen(selection.includes(packId) ? selection.filter((id) => id !== packId) : [...selection, packId]),
    askToRemove: () => selection.length && setQuestion({ isOpen: true, packIds: selection }),
    cancel: () => isRemoving || closeQuestion(),
    remove: () =>
      removeOnce(async () => {
        const { removeActiveCourseMap } = useCourseStore.getState();
        await Promise.all([...question.packIds.map(removeActiveCourseMap), wait(MIN_REMOVAL_MS)]);
        finish();
      }),
  };
}

export type ShelfEditing = ReturnType<typeof useShelfEditing>;
