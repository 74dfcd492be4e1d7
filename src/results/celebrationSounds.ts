/*
 * Plays the sounds of a celebration and can silence them at any moment. One global registry holds
 * the playing sounds, the pending timeouts and a switch. `allowCelebration` has to turn the switch
 * on before `playCelebration` does anything, and `stopCelebration` turns it off again, so each new
 * celebration after a stop needs another permission.
 */
import { openShortSound, type ShortSound } from '@/platform/shortSound';
import summary1 from '../../assets/sounds/summary-1.mp3';
import summary2 from '../../assets/sounds/summary-2.mp3';
import summary3 from '../../assets/sounds/summary-3.mp3';

// Each sound has a player of its own, so that sounds can overlap.

type Registry = {
  sounds: Set<ShortSound>;
  timeouts: Set<ReturnType<typeof setTimeout>>;
  generation: number;
  active: boolean;
};

declare global {
  var __lexivoSummaryNativeAudioRegistry: Registry | undefined;
}

/**
 * Lives on `globalThis`, so if this module is evaluated again, the sounds and timeouts started
 * earlier can still be found and stopped.
 */
const getSummaryNativeAudioRegistry = (): Registry =>
  (globalThis.__lexivoSummaryNativeAudioRegistry ??= {
    sounds: new Set(),
    timeouts: new Set(),
    generation: 0,
    active: false,
  });

/** In `ShortSound.play`, 2 is the full volume. */
const gainOfVolume = (volume: number): number => volume * 2;

async function playSummarySound(asset: number, volume: number): Promise<void> {
  const { sounds, active } = getSummaryNativeAudioRegistry();
  if (!active) return;
  try {
    const sound = openShortSound(asset);
    // Registered before the wait, so that `stopCelebration` can release the sound while it is
    // still playing.
    sounds.add(sound);
    await sound.play(gainOfVolume(volume));
    // `delete` returns false if `stopCelebration` has already released the sound.
    if (sounds.delete(sound)) sound.release();
  } catch (error) {
    console.warn('Summary audio playback blocked:', error);
  }
}

const SECOND_SOUND_DELAY_MS = 250;

export function allowCelebration(): void {
  getSummaryNativeAudioRegistry().active = true;
}

/**
 * Two sounds start together and the third follows 250 ms later. With the doubling in
 * `gainOfVolume`, their volumes 0.3, 0.5 and 0.35 become 0.6, 1 and 0.7.
 */
export function playCelebration(): void {
  const registry = getSummaryNativeAudioRegistry();
  if (!registry.active) return;
  void playSummarySound(summary3, 0.3);
  void playSummarySound(summary1, 0.5);
  const timeout = setTimeout(() => {
    registry.timeouts.delete(timeout);
    void playSummarySound(summary2, 0.35);
  }, SECOND_SOUND_DELAY_MS);
  registry.timeouts.add(timeout);
}

export function stopCelebration(): void {
  const registry = getSummaryNativeAudioRegistry();
  registry.generation += 1;
  registry.active = false;
  registry.timeouts.forEach(clearTimeout);
  registry.timeouts.clear();
  // The set is copied and emptied before anything is released. A `playSummarySound` that finishes
  // afterwards gets false from `delete` and doesn't release its sound a second time. Each release
  // has its own `try`, so one failure doesn't keep the others from being released.
  const playing = [...registry.sounds];
  registry.sounds.clear();
  for (const sound of playing) {
    try {
      sound.release();
    } catch (error) {
      console.warn('Summary sound cleanup failed:', error);
    }
  }
}
