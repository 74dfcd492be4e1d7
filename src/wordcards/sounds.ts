import { playSound, type SoundName } from '@/sound/effects';
import type { PracticeSound } from './practice';

/** Always as loud as this, however loud the lesson's own sounds are. */
const SOUNDS: Readonly<Record<PracticeSound, { name: SoundName; gain: number }>> = {
  correct: { name: 'correct', gain: 0.5 },
  error: { name: 'word-error', gain: 0.6 },
  success: { name: 'right', gain: 0.7 },
  failure: { name: 'error', gain: 0.7 },
};

/** A moment later: the letter is drawn first. */
export function playPracticeSound(sound: PracticeSound): void {
  const { name, gain } = SOUNDS[sound];
  setTimeout(() => void playSound(name, gain));
}
