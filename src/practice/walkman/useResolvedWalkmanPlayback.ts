import { useEffect, useState } from 'react';
import { useStore } from 'zustand';
import { useShallow } from 'zustand/react/shallow';
import type { WalkmanSettings } from '@/app/settings/learnSettings';
import { openPlaylist } from '@/platform/audioPlaylist';
import { soundFiles } from '@/sound/soundFiles';
import { useStudyByListening } from '@/study/studyPresence';
import { createWalkman, type WalkmanHost } from './createWalkman';
import { findAudio, type HeardItem, type NextLesson } from './recordings';
import { askForNotifications } from './permission';
import { findSilence } from './silence';
import { useFetchedLesson } from './useFetchedLesson';
import { playbackOf } from './walkmanState';

type Options<Given extends HeardItem> = WalkmanHost & {
  /** The items, in the order of the lesson. */
  sentences?: readonly Given[];
  settings: WalkmanSettings;
  pronunciation?: string;
  /** Volume in percent. */
  pronunciationVolume?: number;
  pronunciationRate?: number;
  lessonTitle?: string;
  /** The lesson that starts automatically after this one, if the learner has chosen that. */
  next?: NextLesson | null;
};

const NO_ITEMS: readonly never[] = [];

function openWalkman() {
  const walkman = createWalkman({
    openPlaylist,
    files: soundFiles,
    findAudio,
    findSilence,
    askPermission: askForNotifications,
  });
  const { send } = walkman;
  const controls = {
    startPlaying: () => send({ type: 'started' }),
    stopPlaying: () => send({ type: 'stopped' }),
    pausePlaying: () => send({ type: 'paused' }),
    resumePlaying: () => send({ type: 'resumed' }),
    goToPrev: () => send({ type: 'moved', step: -1 }),
    goToNext: () => send({ type: 'moved', step: 1 }),
    toggleShuffle: () => send({ type: 'shuffled' }),
    seekTo: (orderIndex: number) => send({ type: 'jumped', orderIndex }),
  };
  return { walkman, controls };
}

/** Plays a lesson's items one after the other, until the page is left. */
export function useResolvedWalkmanPlayback<Given extends HeardItem>({
  sentences = NO_ITEMS,
  settings,
  pronunciation = 'american',
  pronunciationVolume = 100,
  pronunciationRate = 1,
  lessonTitle = '',
  next = null,
  ...host
}: Options<Given>) {
  const [{ walkman, controls }] = useState(openWalkman);
  // Each render updates the walkman's state, so selecting all of it would loop endlessly.
  const { isLoaded, ...playback } = useStore(walkman, useShallow(playbackOf));
  const { currentIndex, currentRepeatIndex, completedCount, isPlaying, isWaiting, playOrder } = playback;
  const follower = settings.completionBehavior === 'nextLesson' ? next : null;
  const heard = [currentIndex, currentRepeatIndex, completedCount].join();
  const isFetched = useFetchedLesson(follower, isPlaying && !isWaiting, heard);

  // Runs after each render, so that the walkman always has the newest callbacks and settings.
  useEffect(() => {
    walkman.setHost(host);
    const lesson = {
      items: sentences,
      settings,
      accent: pronunciation,
      volume: pronunciationVolume,
      rate: pronunciationRate,
      title: lessonTitle,
      isNextOnItsWay: follower !== null && !isFetched,
    };
    walkman.send({ type: 'updated', lesson });
  });
  useEffect(() => () => walkman.send({ type: 'left' }), [walkman]);

  useStudyByListening(isPlaying, `${currentIndex}:${currentRepeatIndex}`);
  return {
    ...playback,
    ...controls,
    totalCount: sentences.length,
    currentSentence: sentences[playOrder[currentIndex] ?? -1] ?? null,
    isStarted: currentIndex > 0 || isPlaying || isLoaded,
  };
}
