import type { WalkmanSettings } from '@/app/settings/learnSettings';
import { toText } from '@/app/values/values';

// Pauses are tracks of silence, because phones stop timers while the screen is off.

export type WalkmanItem = { english?: unknown; word?: unknown };

export type WalkmanTrack = {
  url: string;
  title: string;
  walkmanMeta: {
    type: 'sentence' | 'translation' | 'silence';
    sourceIndex: number;
    /** Counts the times that an item is played in a row, from 0. */
    repeatIndex: number;
    /** Only for silence: what is played after it. `cycle` is the whole lesson again. */
    reason?: 'repeat' | 'sentence' | 'cycle' | 'completion';
  };
};

export const shouldRepeatWalkmanQueue = ({ completionBehavior }: WalkmanSettings): boolean =>
  completionBehavior === 'loop';

/** Recordings of meanings are softer than those of words, so they are always played at full volume. */
const WALKMAN_TRANSLATION_VOLUME = 1;
export const getWalkmanTrackVolume = ({ walkmanMeta }: WalkmanTrack, volume: number): number =>
  walkmanMeta.type === 'translation' ? WALKMAN_TRANSLATION_VOLUME : volume;

export const titleOf = (item: WalkmanItem | undefined, sourceIndex: number): string =>
  toText(item?.english) || toText(item?.word) || `第 ${sourceIndex + 1} 句`;

type QueueOptions = {
  sentences: readonly WalkmanItem[];
  /** Local files, by the item's index in the lesson. */
  sentenceUrls: readonly (string | null | undefined)[];
  translationUrls: readonly (string | null | undefined)[];
  settings: WalkmanSettings;
  sourceIndexes: readonly number[];
  getSilenceUrl(ms: number): string | null | undefined;
};

export function buildWalkmanQueueForSourceIndexes(options: QueueOptions): WalkmanTrack[] {
  const { sentences, sentenceUrls, translationUrls, settings, sourceIndexes } = options;
  const playCount = Math.round(settings.playCount); // a stored value can be 2.5
  const playable = sourceIndexes.filter((index) => sentences[index] && sentenceUrls[index]);

  return playable.flatMap((sourceIndex) => {
    const title = titleOf(sentences[sourceIndex], sourceIndex);
    const track = (
      url: string | null | undefined,
      meta: Omit<WalkmanTrack['walkmanMeta'], 'sourceIndex'>,
    ): WalkmanTrack[] => (url ? [{ url, title, walkmanMeta: { ...meta, sourceIndex } }] : []);
    const silence = (ms: number, repeatIndex: number, reason: WalkmanTrack['walkmanMeta']['reason']) =>
      track(options.getSilenceUrl(ms), { type: 'silence', repeatIndex, reason });

    return Array.from({ length: playCount }, (_none, repeatIndex) => [
      ...track(sentenceUrls[sourceIndex], { type: 'sentence', repeatIndex }),
      ...track(translationUrls[sourceIndex], { type: 'translation', repeatIndex }),
      ...(repeatIndex < playCount - 1
        ? silence(settings.repeatIntervalMs, repeatIndex, 'repeat')
        : silence(settings.sentenceIntervalMs, repeatIndex, 'sentence')),
    ]).flat();
  });
}

/** Marks the silence after the last item that has a recording, so that the walkman notices the end of the lesson. */
export function markLastPause(
  tracks: readonly WalkmanTrack[],
  playOrder: readonly number[],
  settings: WalkmanSettings,
): WalkmanTrack[] {
  const reason = shouldRepeatWalkmanQueue(settings) ? 'cycle' : 'completion';
  const endsItem = ({ walkmanMeta }: WalkmanTrack) => walkmanMeta.reason && walkmanMeta.reason !== 'repeat';
  const turnOf = ({ walkmanMeta }: WalkmanTrack) => playOrder.indexOf(walkmanMeta.sourceIndex);
  const last = tracks.filter(endsItem).reduce((latest, track) => Math.max(latest, turnOf(track)), -1);
  return tracks.map((track) =>
    endsItem(track) && turnOf(track) === last ? { ...track, walkmanMeta: { ...track.walkmanMeta, reason } } : track,
  );
}

/** If the lesson repeats, the earlier positions follow at the end. */
export function remainingPositions(position: number, count: number, goesRound: boolean): number[] {
  const positions = Array.from({ length: goesRound ? count : count - position }, (_none, step) => position + step);
  return positions.map((place) => place % count);
}
