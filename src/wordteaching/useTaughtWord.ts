import { useCallback, useMemo } from 'react';
import { useLoaded } from '@/app/screen/useLoaded';
import { useSettingsStore } from '@/app/settings/useSettingsStore';
import { asRecord, type JsonRecord } from '@/app/values/values';
import { courseApi } from '@/data/content/courseApi';
import type { WordLearnWord } from '@/study/content/wordLesson';
import { isDocumentOf, type TaughtWord, teachWord } from './taughtWord';

/** Finds the word's dictionary document by its id, else by its text; {} if there is none. */
async function loadWordDetail(word: WordLearnWord): Promise<JsonRecord> {
  const ways = [
    { name: 'getWordDetail', key: word.wid, ask: courseApi.getWordDetail },
    { name: 'getWordDetailFromWord', key: word.display, ask: courseApi.getWordDetailFromWord },
  ];
  for (const { name, key, ask } of ways) {
    if (!key) continue;
    try {
      const document = await ask(key);
      if (document && isDocumentOf(word, document)) return asRecord(document);
    } catch (error) {
      console.warn(`[MobileWordLibraryLearn] ${name} failed:`, key, String(error));
    }
  }
  return {};
}

/** The word with the lesson's own data, and with the dictionary's once they are loaded. */
export function useTaughtWord(word: WordLearnWord): { taught: TaughtWord; isLoading: boolean } {
  const load = useCallback(() => loadWordDetail(word), [word]);
  const { value: document, state } = useLoaded(load, '[MobileWordLibraryLearn]');
  const pronunciation = useSettingsStore((settings) => settings.pronunciation);
  const taught = useMemo(() => teachWord(word, document, pronunciation), [word, document, pronunciation]);
  return { taught, isLoading: state === 'loading' };
}
