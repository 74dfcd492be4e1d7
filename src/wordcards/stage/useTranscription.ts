/*
 * Gives the phonetic text for a word, asking the course API only if the lesson has none in either
 * accent. The answer is kept in state together with the id of its word, and each render chooses
 * between it and the lesson's own data.
 */
import { useEffect, useState } from 'react';
import { asRecord, firstNonEmpty } from '@/app/values/values';
import { courseApi } from '@/data/content/courseApi';
import type { WordLearnWord } from '@/study/content/wordLesson';
import { formatPhonetic } from '@/dictionary/phonetics';
import { unwrapWordDocument } from '@/dictionary/documentFields';
import { usePractice } from '../practiceContext';

type Transcription = { wid: string; us: string; uk: string };

/** A word's phonetic in the chosen accent, from the lesson or else the dictionary. */
export function useTranscription(word: WordLearnWord | undefined): string {
  const accent = usePractice((practice) => practice.accent);
  const [fetched, setFetched] = useState<Transcription>();
  // One accent is enough to skip the request, as the other accent then stands in for it. A word
  // without an id can't be looked up.
  const missing = word && !word.us && !word.uk ? word.wid : null;

  useEffect(() => {
    if (!missing) return undefined;
    let isOvertaken = false;
    courseApi.getWordDetail(missing).then(
      (detail) => {
        const { us, soundmark, uk, wordInfo } = unwrapWordDocument(detail);
        const info = asRecord(wordInfo);
        // The word has changed or the page is gone, so a late answer must not replace a newer one.
        if (isOvertaken) return;
        setFetched({ wid: missing, us: firstNonEmpty(us, soundmark, info.us), uk: firstNonEmpty(uk, info.uk) });
      },
      (error) => console.warn('获取单词音标失败:', String(error)),
    );
    return () => {
      isOvertaken = true;
    };
  }, [missing]);

  // The id check keeps the last word's phonetic off a new card until its own answer arrives.
  const source = missing && fetched?.wid === missing ? fetched : word;
  return formatPhonetic(
    accent === 'us' ? firstNonEmpty(source?.us, source?.uk) : firstNonEmpty(source?.uk, source?.us),
  );
}
