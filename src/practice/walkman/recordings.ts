import { courseApi } from '@/data/content/courseApi';
import { soundFiles } from '@/sound/soundFiles';
import { hasDocument, resolvePronunciationUrl, type Sounding } from '@/dictionary/recordings';
import type { WalkmanItem } from './queue';

export type HeardItem = WalkmanItem & Sounding & { translationAudioUrl?: string };

/** Where the recordings of an item are: its own, and that of its meaning. */
export const findAudio = async (item: HeardItem, accent: string) => ({
  sentence: await resolvePronunciationUrl(item, accent),
  translation: item.translationAudioUrl || null,
});

/** `soundFiles` keeps some hundred files: the end of a long lesson would push out its beginning. */
const MAX_ITEMS_AHEAD = 100;

async function fetchItem(item: HeardItem, accent: string): Promise<boolean> {
  if (!(await hasDocument(item))) return false;
  for (const address of Object.values(await findAudio(item, accent)))
    if (address && !(await soundFiles.fetch(address))) return false;
  return true;
}

/** The lesson that follows by itself. */
export type NextLesson = { file: string; accent: string; itemsOf(statements: unknown): readonly HeardItem[] };

/**
 * Fetches the next lesson, as there may be no network by then. Each call goes on with what hasn't come yet, one recording
 * after the other, since the present lesson needs the network too; it ends with the first that the network keeps back, or
 * when nobody waits any more. Gives true once all is there.
 */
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
