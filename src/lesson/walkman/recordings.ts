import { soundFiles } from '@/sound/soundFiles';
import { resolvePronunciationUrl, type Sounding } from '@/words/recordings';
import type { WalkmanItem } from './queue';

export type HeardItem = WalkmanItem & Sounding & { translationAudioUrl?: string };

/** Where the recordings of an item are: its own, and that of its meaning. */
export const findAudio = async (item: HeardItem, accent: string) => ({
  sentence: await resolvePronunciationUrl(item, accent),
  translation: item.translationAudioUrl || null,
});

/** For a lesson that comes next: one after the other, as the present one needs the network too. */
export async function fetchRecordings(items: readonly HeardItem[], accent: string): Promise<void> {
  for (const item of items) {
    for (const address of Object.values(await findAudio(item, accent))) {
      if (!address) continue;
      await soundFiles.hold(address);
      soundFiles.release(address);
    }
  }
}
