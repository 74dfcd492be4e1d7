import { firstNonEmpty } from '@/app/values/values';
import { normalizeLearnSentenceDisplayText } from '@/text/tokens';
import type { Item } from '@/study/content/items';

/** The English and Chinese text of an item; for part of a sentence, those of the whole sentence. */
export const displayTextsOf = (item: Item | null | undefined): { english: string; chinese: string } => ({
  english: normalizeLearnSentenceDisplayText(firstNonEmpty(item?.parentSentence?.english, item?.english)),
  chinese: firstNonEmpty(item?.parentSentence?.chinese, item?.chinese, item?.translation),
});
