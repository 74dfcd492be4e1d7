import { normalizeRate } from '@/sound/player';
import type { SoundFiles } from '@/sound/soundFiles';
import { buildWalkmanQueueForSourceIndexes, type WalkmanTrack } from './queue';
import type { HeardItem } from './recordings';
import type { WalkmanLesson } from './walkmanState';

export type FilePorts = {
  files: SoundFiles;
  /** Never rejects: a recording that isn't found is null. */
  findAudio(item: HeardItem, accent: string): Promise<{ sentence: string | null; translation: string | null }>;
  findSilence(ms: number): Promise<string | null>;
};

/** Keeps recordings as local files until their playlist is released. */
export function createWalkmanFiles({ files, findAudio, findSilence }: FilePorts) {
  /** The local files of each playlist, by the playlist's number and the file's web address. */
  const held = new Map<number, Map<string, Promise<string | null>>>();
  let oldestLoad = 0;
  const broken = new Set<string>();

  function resolveLocalAudioUrl(load: number, address: string | null): Promise<string | null> | null {
    if (!address || broken.has(address) || load < oldestLoad) return null;
    const own = held.get(load) ?? new Map<string, Promise<string | null>>();
    const file = own.get(address) ?? files.hold(address);
    held.set(load, own.set(address, file));
    return file;
  }

  return {
    /** Items without a recording have no track. */
    async buildTracks(load: number, lesson: WalkmanLesson, sourceIndexes: readonly number[]): Promise<WalkmanTrack[]> {
      const { items, settings, accent, rate } = lesson;
      const sentenceUrls: (string | null)[] = [];
      const translationUrls: (string | null)[] = [];
      const silences = new Map<number, string | null>();
      await Promise.all([
        ...sourceIndexes.map(async (index) => {
          const { sentence, translation } = await findAudio(items[index]!, accent);
          const found = await Promise.all([
            resolveLocalAudioUrl(load, sentence),
            resolveLocalAudioUrl(load, translation),
          ]);
          [sentenceUrls[index], translationUrls[index]] = found;
        }),
        // Silence is played at the learner's speed, too, so its file is longer or shorter than the chosen pause.
        ...[settings.repeatIntervalMs, settings.sentenceIntervalMs].map(async (ms) => {
          silences.set(ms, await findSilence(Math.round(ms * normalizeRate(rate))));
        }),
      ]);
      const getSilenceUrl = (ms: number) => silences.get(ms);
      const recordings = { sentenceUrls, translationUrls, getSilenceUrl };
      return buildWalkmanQueueForSourceIndexes({ sentences: items, settings, sourceIndexes, ...recordings });
    },

    /** Forgets which files couldn't be loaded, so that they are requested again. */
    async forgetMissing(load: number): Promise<void> {
      const own = held.get(load);
      for (const [address, file] of own ?? []) {
        if ((await file) || own!.get(address) !== file || load < oldestLoad) continue;
        own!.delete(address);
        files.release(address);
      }
    },

    /** If `isBroken`, the file failed for the second time and isn't downloaded again. */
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
