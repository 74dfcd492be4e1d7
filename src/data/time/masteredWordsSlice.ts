/*
 * Keeps the counters of learned words within the learning store and passes changes of mastered
 * words on to their own store. Adding and removing both load the stored words, search them, change
 * them and then take over the new count. A failure is logged, and the count stays as it was.
 */
import type { StateCreator } from 'zustand';
import { messageOf } from '@/app/requests/errorWording';
import { asRecord, firstText, toText } from '@/app/values/values';
import type { MasteredElement } from '@/data/books/masteredRules';
import { useMasteredElementsStore } from '@/data/books/useMasteredElementsStore';
import type { LearningState } from './useLearningStore';

// How many words were learned, beside the time that it took. The mastered words themselves stand in their own store.

export const NO_WORDS = { masteredWords: 0, todayLearnedWords: 0, dailyWordsTarget: 30 };

/**
 * The `typeof` makes the counters' names and types follow `NO_WORDS`, so a new counter needs an
 * entry there.
 */
export type MasteredWordsSlice = typeof NO_WORDS & {
  updateTodayLearnedWords(count: number): void;
  addLearnedWord(): void;
  updateMasteredWords(count: number): void;
  addMasteredWord(_userId: unknown, item: object): Promise<{ success: boolean; error?: string }>;
  /** The key is an element's id, its English or its word id. */
  removeMasteredWord(_userId: unknown, key: unknown): Promise<void>;
};

/** By its English, in whatever letters, or by its word id. */
const isWord = ({ content }: MasteredElement, english: string, wordId: string): boolean =>
  (english !== '' && toText(content.english).toLowerCase() === english.toLowerCase()) ||
  (wordId !== '' && toText(content.wid) === wordId);

export const masteredWordsSlice: StateCreator<LearningState, [], [], MasteredWordsSlice> = (set, get) => {
  // A function rather than a constant: the state is replaced on a change, and the search must see
  // what `loadFromStorage` brought.
  const mastered = () => useMasteredElementsStore.getState();
  // `masteredWords` is a copy of the list's length. A change made directly in the other store
  // doesn't show here until this runs again.
  const countMastered = () => set({ masteredWords: mastered().masteredElements.length });

  return {
    ...NO_WORDS,
    updateTodayLearnedWords: (todayLearnedWords) => set({ todayLearnedWords }),
    // Adds to the present count; it doesn't look at the date, nor does it touch `masteredWords`.
    addLearnedWord: () => set({ todayLearnedWords: get().todayLearnedWords + 1 }),
    updateMasteredWords: (masteredWords) => set({ masteredWords }),

    async addMasteredWord(_userId, item) {
      const { word, english, wid, id, meaning, chinese } = asRecord(item);
      const text = firstText(word, english);
      const wordId = firstText(wid, id);
      try {
        await mastered().loadFromStorage();
        // Must come after loading, or a word that is on the disk but not yet in memory would be
        // added twice.
        if (mastered().masteredElements.some((element) => isWord(element, text, wordId)))
          return { success: false, error: 'Word already exists' };
        const element = {
          english: text,
          ...(Number(wordId) && { wid: Number(wordId) }),
          meaning: firstText(meaning, chinese),
        };
        // `addElement` reports a refused word by a falsy result, not by an exception, so it needs
        // a check of its own.
        if (!(await mastered().addElement(element))) return { success: false, error: 'Word content is incomplete' };
        countMastered();
        return { success: true };
      } catch (error) {
        console.error('📚 [addMasteredWord] ❌ 异常:', error);
        return { success: false, error: messageOf(error) };
      }
    },

    async removeMasteredWord(_userId, key) {
      const text = toText(key);
      if (!text) return;
      try {
        await mastered().loadFromStorage();
        const found = mastered().masteredElements.filter(
          (element) => element.id === key || isWord(element, text, text),
        );
        // The ids are collected first and removed in one call. If nothing was found, the set is
        // empty.
        await mastered().removeElements(new Set(found.map(({ id }) => id)));
        countMastered();
      } catch (error) {
        console.error('📚 [removeMasteredWord] ❌ 异常:', error);
      }
    },
  };
};
