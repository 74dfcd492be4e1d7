import { playSound, type SoundName } from '@/sound/effects';
import type { PracticeSound } from './practice';

/** The volume that learners set for lessons doesn't apply to word cards. */
const SOUNDS: Readonly<Record<PracticeSound, { name: SoundName; gain: number }>> = {
  letterCorrect: { name: 'correct', gain: 0.5 },
  letterError: { name: 'word-error', gain: 0.6 },
  wordSuccess: { name: 'right', gain: 0.7 },
  wordFailure: { name: 'word-error-complete', gain: 0.7 },
};

/** Plays a sound after the typed letter is rendered, so that the letter isn't delayed. */
export function playPracticeSound(sound: PracticeSound): void {
  const { name, gain } = SOUNDS[sound];
  setTimeout(() => void playSound(name, gain));
}
