import { VOLUME_LIMITS } from '@/app/settings/bookSettingRules';
import { useLearnSettings } from '@/app/settings/useLearnSettings';
import { clamp } from '@/app/values/values';
import { openShortSound, type ShortSound } from '@/platform/shortSound';
import complete from '../../assets/sounds/complete.mp3';
import error from '../../assets/sounds/error.wav';
import keyCorrect from '../../assets/sounds/key-correct.wav';
import right from '../../assets/sounds/right.wav';
import right2 from '../../assets/sounds/right-2.wav';
import speak from '../../assets/sounds/speak.wav';
import typing from '../../assets/sounds/typing.wav';
import typingBubble from '../../assets/sounds/typing-bubble.wav';
import typingMechanical from '../../assets/sounds/typing-mechanical.wav';
import typingSoft from '../../assets/sounds/typing-soft.wav';
import typingTypewriter from '../../assets/sounds/typing-typewriter.wav';
import wordError from '../../assets/sounds/word-error.wav';
import wordErrorComplete from '../../assets/sounds/word-error-complete.wav';
import { newOwnerId, prepareDevice, soundsElsewhere, takeAudioMutex } from './audioOwner';

/** The sounds for pressed keys that learners can choose from. */
const KEY_SOUNDS = {
  correct: keyCorrect,
  soft: typingSoft,
  default: typing,
  mechanical: typingMechanical,
  click: typingBubble,
  typewriter: typingTypewriter,
} as const;

const SOUNDS = {
  ...KEY_SOUNDS,
  right,
  error,
  complete,
  'right-2': right2, // nobody plays it yet
  'word-error': wordError,
  'word-error-complete': wordErrorComplete,
  speak,
} as const;

export type SoundName = keyof typeof SOUNDS;
export type KeySoundName = keyof typeof KEY_SOUNDS;

const isSound = (name: string): name is SoundName => Object.hasOwn(SOUNDS, name);
const isKeySound = (name: string | undefined): name is KeySoundName => Object.hasOwn(KEY_SOUNDS, name ?? '');

/** Some devices never report the end of a sound; the longest sound lasts 1.3 s. */
const MAX_WAIT_MS = 2000;
/** A key pressed sooner than this after the last key sound makes none. */
export const KEY_SOUND_INTERVAL_MS = 60;

const opened = new Map<SoundName, ShortSound>();

function open(name: SoundName): ShortSound {
  const sound = opened.get(name) ?? openShortSound(SOUNDS[name]);
  opened.set(name, sound);
  return sound;
}

function prepare(name: SoundName): void {
  try {
    open(name);
  } catch {
    // `playSound` tries again to open the sound, and logs a failure.
  }
}

const gainOf = (percent: number): number => clamp(percent, VOLUME_LIMITS.min, VOLUME_LIMITS.max) / 100;

const ownerId = newOwnerId('effect-audio');

/** The signal to begin speaking always plays. */
function isSwitchedOff(name: SoundName): boolean {
  const { keyboardSound, effectSound } = useLearnSettings.getState().bookSettings;
  return name !== 'speak' && !(isKeySound(name) ? keyboardSound : effectSound);
}

/** Resolves when the sound has ended, after 2 s at the latest. Never rejects. */
export async function playSound(name: SoundName, gain = 1): Promise<void> {
  if (isSwitchedOff(name)) return;
  // The sound for a finished lesson stops all others.
  if (name === 'complete') takeAudioMutex(ownerId, () => opened.get(name)?.stop());
  // Leaves the device's audio mode as it is while another player is playing.
  if (!soundsElsewhere(ownerId)) prepareDevice('effect');
  let timer: ReturnType<typeof setTimeout> | undefined;
  const late = new Promise<void>((resolve) => (timer = setTimeout(resolve, MAX_WAIT_MS)));
  try {
    await Promise.race([open(name).play(gain), late]);
  } catch (failure) {
    console.warn(`播放音效 ${name} 失败:`, String(failure));
  } finally {
    clearTimeout(timer);
  }
}

let lastKeySoundAt = -KEY_SOUND_INTERVAL_MS;

type SoundOptions = {
  /** In percent; replaces the learner's setting. */
  volume?: number;
};

/** Plays the named key sound; without a valid name, the one that the learner chose. */
export function playTypingSound(name?: string, { volume }: SoundOptions = {}): void {
  const { typingSoundType, keyboardVolume } = useLearnSettings.getState().bookSettings;
  const now = performance.now();
  if (now - lastKeySoundAt < KEY_SOUND_INTERVAL_MS) return;
  lastKeySoundAt = now;
  // Loads the sounds for right and wrong answers now, so that they play without delay.
  prepare('right');
  prepare('error');
  const style = [name, typingSoundType].find(isKeySound) ?? 'soft';
  void playSound(style, gainOf(volume ?? keyboardVolume));
}

/** Resolves at once, or with `waitUntilEnd` when the sound has ended; never rejects. */
export async function playEffectSound(
  name: string,
  { waitUntilEnd = false, volume }: SoundOptions & { waitUntilEnd?: boolean } = {},
): Promise<void> {
  const { correctEffectVolume, errorEffectVolume } = useLearnSettings.getState().bookSettings;
  if (!isSound(name)) {
    console.warn(`效果音 ${name} 未加载`);
    return;
  }
  const ended = playSound(name, gainOf(volume ?? (name === 'error' ? errorEffectVolume : correctEffectVolume)));
  if (waitUntilEnd) await ended;
}

export function stopKeyboardAudio(): void {
  for (const sound of opened.values()) sound.stop();
}
