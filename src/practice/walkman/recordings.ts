import { courseApi } from '@/data/content/courseApi';
import { soundFiles } from '@/sound/soundFiles';
import { hasDocument, resolvePronunciationUrl, type Sounding } from '@/dictionary/recordings';
import type { WalkmanItem } from './queue';

export type HeardItem = WalkmanItem & Sounding & { translationAudioUrl?: string };

/** The addresses of an item's recording and of the recording of its meaning. */
export const findAudio = async (item: HeardItem, accent: string) => ({
  sentence: await resolvePronunciationUrl(item, accent),
  translation: item.translationAudioUrl || null,
});

/** With more items, a long lesson's end would push its beginning out of the cache. */
const MAX_ITEMS_AHEAD = 100;

async function fetchItem(item: HeardItem, accent: string): Promise<boolean> {
  if (!(await hasDocument(item))) return false;
  for (const address of Object.values(await findAudio(item, accent)))
    if (address && !(await soundFiles.fetch(address))) return false;
  return true;
}

/** The lesson that starts automatically after this one. */
export type NextLesson = { file: string; accent: string; itemsOf(statements: unknown): readonly HeardItem[] };

/** Preloads the next lesson's recordings one by one, since the current lesson needs the network, too. */
export function createFetcher({ file, accent, itemsOf }: NextLesson) {
  let missing: Set<HeardItem> | undefined;
  return async (isAwaited: () => boolean): Promise<boolean> => {
    if (!missing) {
      const { statements, loadFailed } = await courseApi.getCourse(file);
      if (loadFailed) return false;
      missing ??= new Set(itemsOf(statements).slice(0, MAX_ITEMS_AHEAD));
    }
    for (const item of missing) {
      if (!isAwaited() || !(await fetchItem(item, accent))) return false;
      missing.delete(item);
    }
    return true;
  };
}
