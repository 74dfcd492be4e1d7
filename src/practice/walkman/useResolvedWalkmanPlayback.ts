import { useEffect, useState } from 'react';
import { useStore } from 'zustand';
import { DEFAULT_WALKMAN_SETTINGS, type WalkmanSettings } from '@/app/settings/learnSettings';
import { openPlaylist } from '@/platform/audioPlaylist';
import { soundFiles } from '@/sound/soundFiles';
import { useStudyByEar } from '@/study/studyPresence';
import { findAudio, type HeardItem } from './recordings';
import { ensureWalkmanNotificationPermission } from './permission';
import { findSilence } from './silence';
import { createWalkman, type WalkmanHost } from './walkman';

type Options<Given extends HeardItem> = WalkmanHost & {
  /** In lesson order. */
  sentences?: readonly Given[];
  settings?: Partial<WalkmanSettings>;
  pronunciation?: string;
  /** In percent. */
  pronunciationVolume?: number;
  pronunciationRate?: number;
  lessonTitle?: string;
};

const NO_ITEMS: readonly never[] = [];

const open = <Given extends HeardItem>() =>
  createWalkman<Given>({
    openPlaylist,
    files: soundFiles,
    findAudio,
    findSilence,
    mayStart: ensureWalkmanNotificationPermission,
    random: Math.random,
  });

/** The walkman: items sound one after the other, hands-free, also with the screen off. Leaving the page ends it. */
export function useResolvedWalkmanPlayback<Given extends HeardItem>({
  sentences = NO_ITEMS,
  settings,
  pronunciation = 'american',
  pronunciationVolume = 100,
  pronunciationRate = 1,
  lessonTitle = '',
  ...host
}: Options<Given>) {
  const [walkman] = useState(open<Given>);
  const { isLoaded, ...state } = useStore(walkman.state);

  // With every drawing: the host's newest answers are the ones to call.
  useEffect(() =>
    walkman.update({
      items: sentences,
      settings: { ...DEFAULT_WALKMAN_SETTINGS, ...settings },
      accent: pronunciation,
      volume: pronunciationVolume,
      rate: pronunciationRate,
      title: lessonTitle,
      host,
    }),
  );
  useEffect(() => () => walkman.release(), [walkman]);

  const { currentIndex, currentRepeatIndex, isPlaying, playOrder } = state;
  useStudyByEar(isPlaying, `${currentIndex}:${currentRepeatIndex}`);
  return {
    ...state,
    totalCount: sentences.length,
    currentSentence: sentences[playOrder[currentIndex] ?? -1] ?? null,
    isStarted: currentIndex > 0 || isPlaying || isLoaded,
    startPlaying: walkman.start,
    stopPlaying: walkman.stop,
    pausePlaying: walkman.pause,
    resumePlaying: walkman.resume,
    goToPrev: () => walkman.move(-1),
    goToNext: () => walkman.move(1),
    toggleShuffle: walkman.toggleShuffle,
    seekTo: walkman.seekTo,
  };
}
