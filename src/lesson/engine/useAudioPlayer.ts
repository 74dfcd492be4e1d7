/*
 * Plays words for a page and tells it which letters are sounding. The play functions lead to say,
 * which takes a new number, resets what is shown and hands a letter callback to the one voice that
 * the hook keeps. Only the holder of the newest number may change the display. The voice is
 * released when the component goes away.
 */
import { useEffect, useRef, useState } from 'react';
import { resolvePronunciationUrl, type Sounding } from '@/words/recordings';
import { createItemVoice, START_DELAY_MS, type Utterance } from './itemVoice';
import { timesOf } from './wishes';

const SILENCE = {
  isPlayingSound: false,
  isPreparingSound: false,
  /** Places of the letters that sound now, and of those that have sounded. */
  currentPlayingPositions: [] as readonly number[],
  playedPositions: [] as readonly number[],
};

/** The sound of a page that practises words outside a lesson. The volume is in percent. */
export function useAudioPlayer(accent = 'american', repeat = 'two', volume = 100, rate = 1) {
  const [voice] = useState(() => createItemVoice());
  const [sound, setSound] = useState(SILENCE);
  const newest = useRef(0);
  useEffect(() => () => voice.release(), [voice]);

  async function say(utterance: Utterance): Promise<boolean> {
    const mine = (newest.current += 1);
    // An utterance that was replaced can still report back; without this check it would switch off
    // the display of its successor.
    const show = (change: (before: typeof SILENCE) => Partial<typeof SILENCE>) =>
      mine === newest.current && setSound((before) => ({ ...before, ...change(before) }));
    setSound({ ...SILENCE, isPreparingSound: true });
    // Letters count as played once the next ones begin: with [0] sounding and [1] arriving, played
    // becomes [0]. The Set keeps a repeated round from adding places twice.
    const onLetters = (positions: readonly number[] | null) =>
      show(({ currentPlayingPositions, playedPositions }) => ({
        isPlayingSound: positions !== null,
        isPreparingSound: false,
        currentPlayingPositions: positions ?? [],
        playedPositions: [...new Set([...playedPositions, ...currentPlayingPositions])],
      }));
    // The order of the spread lets a delay in the utterance replace the default.
    const isHeard = await voice.say({ delayMs: START_DELAY_MS, ...utterance, onLetters }, { accent, rate, volume });
    show(() => ({ isPlayingSound: false, isPreparingSound: false }));
    return isHeard;
  }

  // Without an item, what sounds now goes on undisturbed.
  const sayItem = (item: Sounding | null | undefined, options: Omit<Utterance, 'item'>) =>
    item ? say({ item, ...options }) : Promise.resolve(false);

  return {
    ...sound,
    playWordSound: (item: Sounding | null | undefined, times = 1, gapMs = 300) => sayItem(item, { times, gapMs }),
    playSplitSound: (item: Sounding | null | undefined, times = 1, gapMs = 300) =>
      sayItem(item, { form: 'split', times, gapMs }),
    playPhonicsSound: async (item: Sounding | null | undefined, gapMs = 300): Promise<void> => {
      await sayItem(item, { form: 'phonics', gapMs });
    },
    prepareWordSounds: async (items: readonly (Sounding | null | undefined)[] = []): Promise<boolean> => {
      const present = items.filter((item) => item !== null && item !== undefined);
      return present.length ? voice.prepare(present, accent) : true;
    },
    getPronunciationUrl: (item: Sounding | null | undefined) => resolvePronunciationUrl(item, accent),
    getPlayTimes: () => timesOf(repeat),
    // The number goes up first, so that nothing the stopped utterance still reports can overwrite
    // the silence.
    async stopPlayback(): Promise<void> {
      newest.current += 1;
      voice.stop();
      setSound(SILENCE);
    },
  };
}
