import { useEffect, useRef, useState } from 'react';
import { readLearnSettings, updateLearnSettings } from '@/app/settings/updateLearnSettings';
import { addRecentSearchWord, normalizeRecentSearchWords, removeRecentSearchWords } from './recentWords';

export function useRecentWords() {
  const [words, setWords] = useState<readonly string[]>([]);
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

  function change(list: readonly string[]): void {
    show(list);
    updateLearnSettings({ wordLookupRecentWords: [...list] }).catch((error) =>
      console.error('保存最近搜索失败:', error),
    );
  }

  return {
    words,
    add: (word: string) => change(addRecentSearchWord(newest.current, word)),
    remove: (removed: readonly string[]) => change(removeRecentSearchWords(newest.current, removed)),
    clear: () => change([]),
  };
}
