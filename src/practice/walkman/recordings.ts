import { courseApi } from '@/data/content/courseApi';
import { soundFiles } from '@/sound/soundFiles';
import { resolvePronunciationUrl, type Sounding } from '@/dictionary/recordings';
import type { WalkmanItem } from './queue';

export type HeardItem = WalkmanItem & Sounding & { translationAudioUrl?: string };

/** Where the recordings of an item are: its own, and that of its meaning. */
export const findAudio = async (item: HeardItem, accent: string) => ({
  sentence: await resolvePronunciationUrl(item, accent),
  translation: item.translationAudioUrl || null,
});

/** `soundFiles` keeps some hundred files: the end of a long lesson would push out its beginning. */
const MAX_ITEMS_AHEAD = 100;

/**
 * For a lesson that comes next: one after the other, as the present one needs the network too, and no longer than somebody
 * waits for it.
 */
export async function fetchRecordings(items: readonly HeardItem[], accent: string, signal: AbortSignal): Promise<void> {
  for (const item of items.slice(0, MAX_ITEMS_AHEAD)) {
    if (signal.aborted) return;
    for (const address of Object.values(await findAudio(item, accent))) {
      if (!address || signal.aborted) continue;
      await soundFiles.hold(address);
      soundFiles.release(address);
    }
  }
}

type NextLesson = { file: string; accent: string; itemsOf(statements: unknown): readonly HeardItem[] };

/** Its content, then its recordings. Gives the way to stop, for when nobody waits for it any more. */
export function fetchNextLesson({ file, accent, itemsOf }: NextLesson): () => void {
  const leaving = new AbortController();
  void courseApi.getCourse(file).then(({ statements }) => fetchRecordings(itemsOf(statements), accent, leaving.signal));
  return () => leaving.abort();
}
