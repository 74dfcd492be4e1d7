import { playbackRate } from '@/sound/player';
import type { SoundFiles } from '@/sound/soundFiles';
import { buildWalkmanQueueForSourceIndexes, type WalkmanTrack } from './queue';
import type { HeardItem } from './recordings';
import type { WalkmanLesson } from './walkmanState';

export type FilePorts = {
  files: SoundFiles;
  /** Where the recordings of an item are: its own, and that of its meaning. Never rejects. */
  findAudio(item: HeardItem, accent: string): Promise<{ sentence: string | null; translation: string | null }>;
  findSilence(ms: number): Promise<string | null>;
};

/** The recordings as files of the device. They stay there for the load that plays them, until it is released. */
export function createWalkmanFiles({ files, findAudio, findSilence }: FilePorts) {
  /** By the number of the load, then by their address on the media host. */
  const held = new Map<number, Map<string, Promise<string | null>>>();
  let oldestLoad = 0;
  const broken = new Set<string>();

  function hold(load: number, address: string | null): Promise<string | null> | null {
    if (!address || broken.has(address) || load < oldestLoad) return null;
    const own = held.get(load) ?? new Map<string, Promise<string | null>>();
    const file = own.get(address) ?? files.hold(address);
    held.set(load, own.set(address, file));
    return file;
  }

  return {
    /** Tracks for some items of the lesson; those without a recording give none. */
    async buildTracks(load: number, lesson: WalkmanLesson, sourceIndexes: readonly number[]): Promise<WalkmanTrack[]> {
      const { items, settings, accent, rate } = lesson;
      const sentenceUrls: (string | null)[] = [];
      const translationUrls: (string | null)[] = [];
      const silences = new Map<number, string | null>();
      await Promise.all([
        ...sourceIndexes.map(async (index) => {
          const { sentence, translation } = await findAudio(items[index]!, accent);
          const found = await Promise.all([hold(load, sentence), hold(load, translation)]);
          [sentenceUrls[index], translationUrls[index]] = found;
        }),
        // At half the speed the player takes twice as long for a pause, too.
        ...[settings.repeatIntervalMs, settings.sentenceIntervalMs].map(async (ms) => {
          silences.set(ms, await findSilence(Math.round(ms * playbackRate(rate))));
        }),
      ]);
      const getSilenceUrl = (ms: number) => silences.get(ms);
      const recordings = { sentenceUrls, translationUrls, getSilenceUrl };
      return buildWalkmanQueueForSourceIndexes({ sentences: items, settings, sourceIndexes, ...recordings });
    },

    /** What couldn't be had is asked for anew from now on. */
    async forgetMissing(load: number): Promise<void> {
      const own = held.get(load);
      for (const [address, file] of own ?? []) {
        if ((await file) || own!.get(address) !== file || load < oldestLoad) continue;
        own!.delete(address);
        files.release(address);
      }
    },

    /** The next one who asks for this file gets a new one, or none when it `isBroken`. */
    async discard(load: number, url: string, isBroken: boolean): Promise<void> {
      for (const [address, file] of held.get(load) ?? []) {
        if ((await file) !== url) continue;
        if (isBroken) broken.add(address);
        await files.discard(address);
      }
    },

    releaseBefore(load: number): void {
      oldestLoad = load;
      for (const [number, own] of held) {
        if (number >= load) continue;
        for (const address of own.keys()) files.release(address);
        held.delete(number);
      }
    },
  };
}
