import { useEffect, useState } from 'react';
import { Image } from 'react-native';
import { messageOf } from '@/app/requests/errorWording';
import { asRecord, firstNonEmpty, type JsonRecord } from '@/app/values/values';
import { withTimeout } from '@/app/values/withTimeout';
import { buildWordIllustrationUrl } from '@/dictionary/addresses';
import { cleanWordText } from '@/dictionary/cleanWord';
import { unwrapWordDocument } from '@/dictionary/documentFields';
import { findWordDocument } from '@/dictionary/findDocument';
import { buildWordMeaningKey, matchWordMeaningIndex } from '@/dictionary/wordMeaning';

// Finds the picture for the meaning that the lesson teaches: the dictionary has one for each meaning.

type WordItem = object | null | undefined;

const getWordText = (item: JsonRecord): string =>
  cleanWordText(firstNonEmpty(item.display, item.word, item.english, item.text)).trim();
const translationOf = (item: JsonRecord): string => firstNonEmpty(item.chinese, item.translation, item.meaning);

const getCacheKey = (item: WordItem): string => {
  const record = asRecord(item);
  return `${getWordText(record)}\u0000${translationOf(record)}`;
};

/** The pictures found since the app's start, by word and meaning. */
const lookups = new Map<string, Promise<string | null>>();

const ANSWER_TIMEOUT_MS = 10_000;

/** Rejects if the network or the server fails, so that the picture is looked for again later. */
async function hasPicture(address: string): Promise<boolean> {
  const isHere = await Image.prefetch(address).then(
    (isThere: boolean | undefined) => isThere !== false, // undefined in browsers
    () => false,
  );
  if (isHere) return true;
  const { status } = await withTimeout(ANSWER_TIMEOUT_MS, fetch(address, { method: 'HEAD' }));
  if (status < 400 || status >= 500) throw new Error(`picture not loaded: ${status}`);
  return false;
}

async function lookUp(word: string, translation: string): Promise<string | null> {
  const { document } = await findWordDocument([...new Set([word, word.toLowerCase()])]);
  const meanings = asRecord(unwrapWordDocument(document).wordInfo).meaning;
  const senses = new Set([matchWordMeaningIndex(translation, meanings), 0]);
  for (const sense of senses) {
    const address = buildWordIllustrationUrl(buildWordMeaningKey(word, sense));
    if (address && (await hasPicture(address))) return address;
  }
  return null;
}

/** Never rejects. After a network failure, the next call tries again. */
function resolveMeaningImage(item: WordItem): Promise<string | null> {
  const record = asRecord(item);
  const word = getWordText(record);
  if (!word) return Promise.resolve(null);
  const key = getCacheKey(item);
  const known = lookups.get(key);
  if (known) return known;
  const lookup = lookUp(word, translationOf(record)).catch((error) => {
    console.warn('[WordLearnImageMatch] detail lookup failed', word, messageOf(error));
    lookups.delete(key);
    return null;
  });
  lookups.set(key, lookup);
  return lookup;
}

/** The picture of a word. Those of the next words are loaded ahead. */
export function useWordLearnMeaningImage(item: WordItem, upcoming: readonly WordItem[] = []): string | null {
  const [found, setFound] = useState<{ key: string; address: string | null }>();
  const key = getCacheKey(item);
  const keys = upcoming.map(getCacheKey).join('|');
  useEffect(() => {
    let isOvertaken = false;
    void resolveMeaningImage(item).then((address) => !isOvertaken && setFound({ key, address }));
    for (const next of upcoming) void resolveMeaningImage(next);
    return () => {
      isOvertaken = true;
    };
    // eslint-disable-next-line react/exhaustive-deps -- `key` is made from `item`, and `keys` from `upcoming`
  }, [key, keys]);
  return found?.key === key ? found.address : null;
}
