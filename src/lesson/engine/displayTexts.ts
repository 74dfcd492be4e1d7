import { firstText } from '@/app/values/values';
import { normalizeLearnSentenceDisplayText } from '@/text/tokens';
import type { Item } from '@/study/content/items';

/** What is shown of an item whose whole sentence is practised. */
export const displayTextsOf = (item: Item | null | undefined): { english: string; chinese: string } => ({
  english: normalizeLearnSentenceDisplayText(firstText(item?.parentSentence?.english, item?.english)),
  chinese: firstText(item?.parentSentence?.chinese, item?.chinese, item?.translation),
});
