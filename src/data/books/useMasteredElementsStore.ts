/*
 * Keeps the mastered elements in a zustand store, together with a count derived from the list. The
 * shared book factory supplies the loading, storage and server actions and is told here how to
 * read, count and download entries. Adding, undoing and removing work out a new list from the
 * current state and hand it to the factory's `change`. `setup` must read storage before it turns
 * to the server, because its choice depends on what was stored.
 */
import { create } from 'zustand';
import { messageOf } from '@/app/requests/errorWording';
import { forEachInChunks } from '@/app/values/slices';
import { asList, asRecord, isRecord } from '@/app/values/values';
import { hasCompleteLearningContent } from '@/data/content/learningContent';
import { RULES } from '@/data/collections/merge';
import { learnerDataApi } from '@/data/collections/learnerDataApi';
import { withIds, wordOf } from './bookRules';
import { createLearnerBook, FIRST_STATE, type LearnerBookActions, type LearnerBookState } from './createLearnerBook';
import { report } from './learnerBooks';
import {
  addMastered,
  isMastered,
  type MasteredElement,
  masteredFrom,
  normalizeMastered,
  undoMastered,
  withoutIncompleteMastered,
} from './masteredRules';

type MasteredElementsState = LearnerBookState &
  LearnerBookActions & {
    masteredElements: readonly MasteredElement[];
    totalMasteredElementsCount: number;
    setup(force?: boolean): Promise<void>;
    /** Resolves to an undo function, or to null if English or Chinese is missing. */
    addElement(item: unknown): Promise<(() => void) | null>;
    removeElement(id: string): Promise<void>;
    removeElements(ids: ReadonlySet<string>): Promise<void>;
    checkMastered(english: unknown): boolean;
  };

const stateOf = (masteredElements: readonly MasteredElement[]) => ({
  masteredElements,
  totalMasteredElementsCount: masteredElements.length,
});

/**
 * Entries that are not records are dropped before normalising, so one broken entry does not cost
 * the rest of the list.
 */
async function readElements(value: unknown): Promise<MasteredElement[]> {
  const elements = withIds(asList(value).filter(isRecord).map(normalizeMastered));
  await forEachInChunks(elements, wordOf); // fills the cache of `wordOf`: else the first tap would wait for all of them
  return elements;
}

export const useMasteredElementsStore = create<MasteredElementsState>()((set, get) => {
  const { actions, change, refuse } = createLearnerBook<MasteredElement, MasteredElementsState>(
    {
      name: 'masteredWord',
      key: '@mastered_elements',
      rule: RULES.masteredWord,
      entriesOf: ({ masteredElements }) => masteredElements,
      stateOf,
      initialEntries: () => [],
      read: readElements,
      receive: readElements,
      prune: (elements) => elements,
      count: (elements) => elements.length,
      withoutIncomplete: withoutIncompleteMastered,
      download: learnerDataApi.getMasteredElements,
      upload: learnerDataApi.syncMasteredElements,
      hasArrivedWhole: () => true,
    },
    set,
    get,
  );

  return {
    ...FIRST_STATE,
    ...stateOf([]),
    ...actions,

    // Takes one path after the storage is read: `force` joins the server, a pending upload is
    // sent, and an empty list is downloaded; a filled list with nothing pending needs no request.
    // A failure of an awaited server call is reported and not thrown, whereas a failed
    // `loadFromStorage` lies outside the `try` and reaches the caller.
    async setup(force = false) {
      await get().loadFromStorage();
      try {
        if (force) await get().joinServer();
        else if (get().hasPendingUpload) {
          // Not awaited, so `setup` resolves without waiting for the upload. The surrounding `try`
          // cannot see this promise fail, hence its own `catch`.
          get()
            .syncToServer({ allowEmpty: true })
            .catch((error) => console.warn('掌握列表待上传修改同步失败，将在下次重试:', messageOf(error)));
        } else if (!get().masteredElements.length) await get().loadFromServer();
      } catch (error) {
        report('masteredWord', 'dailySync', error);
      }
    },

    async addElement(item) {
      if (!hasCompleteLearningContent(item)) {
        refuse();
        return null;
      }
      const element = masteredFrom(asRecord(item), new Date(), Math.random());
      const { elements, replaced } = addMastered(get().masteredElements, element);
      await change(elements);
      // Undoes against the list as it is at that moment, not the one from before the addition, so
      // changes made in between are kept.
      return () => void change(undoMastered(get().masteredElements, element, replaced));
    },

    removeElement: (id) => get().removeElements(new Set([id])),

    async removeElements(ids) {
      await change(get().masteredElements.filter(({ id }) => !ids.has(id)));
    },

    checkMastered: (english) => isMastered(get().masteredElements, english),
  };
});
