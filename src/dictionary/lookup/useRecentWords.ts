/*
 * Keeps the list of recently looked-up words both on the page and in the stored learn settings.
 * The stored list is read once on mount and merged behind the words that are already shown. After
 * that an edit runs twice, on the shown list at once and on the stored list in the background. A
 * failed read or write is only logged, so the shown list goes on working.
 */
import { useEffect, useRef, useState } from 'react';
import { mergeLearnSettingsPatch } from '@/app/settings/learnSettings';
import { readLearnSettings, updateLearnSettings } from '@/app/settings/updateLearnSettings';
import { addRecentSearchWord, normalizeRecentSearchWords, removeRecentSearchWords } from './recentWords';

export function useRecentWords() {
  const [words, setWords] = useState<readonly string[]>([]);
  // Holds the same list as the state, but changes at once, so that two edits before the next
  // render build on each other.
  const newest = useRef(words);

  const show = (list: readonly string[]) => {
    newest.current = list;
    setWords(list);
  };

  useEffect(() => {
    let isOpen = true;
    const read = async () => {
      const stored = normalizeRecentSearchWords((await readLearnSettings())?.wordLookupRecentWords);
      // Keeps a word that was looked up while the stored ones were loading.
      if (isOpen) show(normalizeRecentSearchWords([...newest.current, ...stored]));
    };
    read().catch((error) => console.error('加载最近搜索失败:', error));
    return () => {
      isOpen = false;
    };
  }, []);

  /** The stored list can have words from another device, which this page doesn't show yet. */
  function change(edit: (list: readonly string[]) => string[]): void {
    show(edit(newest.current));
    updateLearnSettings((stored) =>
      mergeLearnSettingsPatch(stored, { wordLookupRecentWords: edit(stored.wordLookupRecentWords ?? []) }),
    ).catch((error) => console.error('保存最近搜索失败:', error));
  }

  return {
    words,
    add: (word: string) => change((list) => addRecentSearchWord(list, word)),
    remove: (removed: readonly string[]) => change((list) => removeRecentSearchWords(list, removed)),
    clear: () => change(() => []),
  };
}
