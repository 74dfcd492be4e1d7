/*
 * Adds and removes mastered words for callers that know them by text, by word id or by element id.
 * Both actions first load the stored words, then search them, then change them through the words'
 * own store. Failures are logged and don't reach the caller as exceptions.
 */
import { messageOf } from '@/app/requests/errorWording';
import { asRecord, firstNonEmpty, toText } from '@/app/values/values';
import type { MasteredElement } from '@/data/books/masteredRules';
import { useMasteredElementsStore } from '@/data/books/useMasteredElementsStore';
import { foldCase } from '@/data/collections/merge';

/**
 * An empty text or id matches nothing; otherwise two words without an id would count as the same.
 */
const isSameWord = ({ content }: MasteredElement, english: string, wordId: string): boolean =>
  (english !== '' && foldCase(toText(content.english)) === foldCase(english)) ||
  (wordId !== '' && toText(content.wid) === wordId);

/**
 * Read anew at each use, since a state taken before `loadFromStorage` would still show the old
 * list.
 */
const mastered = () => useMasteredElementsStore.getState();

/** Lessons call these actions of the learning store, but the words are kept in `useMasteredElementsStore`. */
export const masteredWordActions = {
  async addMasteredWord(_userId: unknown, item: object): Promise<{ success: boolean; error?: string }> {
    const { word, english, wid, id, meaning, chinese } = asRecord(item);
    const text = firstNonEmpty(word, english);
    const wordId = firstNonEmpty(wid, id);
    try {
      await mastered().loadFromStorage();
      if (mastered().masteredElements.some((element) => isSameWord(element, text, wordId)))
        return { success: false, error: 'Word already exists' };
      // A word id of "7" is stored as the number 7. One that is no number, or is 0, is left out.
      const element = {
        english: text,
        ...(Number(wordId) && { wid: Number(wordId) }),
        meaning: firstNonEmpty(meaning, chinese),
      };
      if (!(await mastered().addElement(element))) return { success: false, error: 'Word content is incomplete' };
      return { success: true };
    } catch (error) {
      console.error('📚 [addMasteredWord] ❌ 异常:', error);
      return { success: false, error: messageOf(error) };
    }
  },

  async removeMasteredWord(_userId: unknown, idOrEnglish: unknown): Promise<void> {
    const text = toText(idOrEnglish);
    if (!text) return;
    try {
      await mastered().loadFromStorage();
      // The key is tried as element id, text and word id, so several elements can go at once.
      const found = mastered().masteredElements.filter(
        (element) => element.id === idOrEnglish || isSameWord(element, text, text),
      );
      await mastered().removeElements(new Set(found.map(({ id }) => id)));
    } catch (error) {
      console.error('📚 [removeMasteredWord] ❌ 异常:', error);
    }
  },
};
