/*
 * Plays the lesson's words and publishes which letters are sounding, for views that highlight
 * them. Each request first silences the one before, then passes an utterance to the item voice,
 * whose callbacks update the shared sound state. A counter keeps callbacks of an earlier utterance
 * from changing that state.
 */
import { create } from 'zustand';
import { useLearnSettings } from '@/app/settings/useLearnSettings';
import type { Item } from '@/study/content/items';
import { playEffectSound } from '@/sound/effects';
import { createItemVoice, START_DELAY_MS, type VoiceSettings } from '@/dictionary/itemVoice';
import type { LessonVoice } from './ports';

const SILENCE = {
  isSounding: false,
  isPreparing: false,
  currentPlayingPositions: [] as readonly number[],
  playedPositions: [] as readonly number[],
};

/** What is being played: letters whose sound is playing, and those already played. */
export const useLessonSound = create(() => SILENCE);

export function voiceSettings(): VoiceSettings {
  const { pronunciation, pronunciationRate, pronunciationVolume } = useLearnSettings.getState().bookSettings;
  return { accent: pronunciation, rate: pronunciationRate, volume: pronunciationVolume };
}

export function createLessonVoice({ hasPhonics }: { hasPhonics: boolean }): LessonVoice & { release(): void } {
  const voice = createItemVoice();
  const { setState } = useLessonSound;
  let spoken = 0;

  // Raising the counter makes every earlier utterance outdated, so its late callbacks are dropped
  // by show.
  function silence(): void {
    spoken += 1;
    voice.stopPlayback();
    setState(SILENCE);
  }

  return {
    say(sound) {
      silence();
      if (!sound) return;
      // Only a sound the learner asked for shows as preparing; it also starts without the usual
      // delay.
      setState({ isPreparing: sound.isAsked });
      const mine = spoken;
      const show = (change: (before: typeof SILENCE) => Partial<typeof SILENCE>) => {
        if (mine === spoken) setState((before) => change(before));
      };
      const utterance = {
        item: sound.item,
        form: sound.hasPhonics ? ('phonicsAndWord' as const) : ('word' as const),
        times: sound.times,
        gapMs: sound.gapMs,
        delayMs: sound.isAsked ? 0 : START_DELAY_MS,
        // Letters that were lit move to the played ones: after [0, 1] and then [2], positions 0
        // and 1 are played and 2 is lit. Null means that nothing sounds now.
        onLetters: (lit: readonly number[] | null) =>
          show(({ playedPositions, currentPlayingPositions: before }) => ({
            isSounding: lit !== null,
            isPreparing: false,
            currentPlayingPositions: lit ?? [],
            playedPositions: [...playedPositions, ...before],
          })),
      };
      void voice
        .say(utterance, voiceSettings())
        .then(() => show(() => ({ isSounding: false, isPreparing: false, currentPlayingPositions: [] })));
    },
    prepare: (items: readonly Item[]) => void voice.prepareWordSounds(items, voiceSettings().accent, hasPhonics),
    // The promise for 'right' lasts until the sound ends, so a caller can wait for it; 'error'
    // doesn't hold anyone up.
    playEffect: (name) => playEffectSound(name, { waitUntilEnd: name === 'right' }),
    release() {
      silence();
      voice.release();
    },
  };
}
