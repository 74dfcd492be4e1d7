import { type AudioMode, setAudioMode } from '@/platform/audioMode';

type AudioOwner = { ownerId: string; stop(): void };

declare global {
  /** In the whole app, only one player sounds at a time. */
  var __learnAudioMutexController: AudioOwner | undefined;
}

/** Call this before playing: it stops whoever played before. */
export function takeAudioMutex(ownerId: string, stop: () => void): void {
  const previous = globalThis.__learnAudioMutexController;
  globalThis.__learnAudioMutexController = { ownerId, stop };
  if (!previous || previous.ownerId === ownerId) return;
  try {
    previous.stop();
  } catch (error) {
    console.warn('停止音频时出错:', error);
  }
}

export function releaseAudioMutex(ownerId: string): void {
  if (globalThis.__learnAudioMutexController?.ownerId === ownerId) globalThis.__learnAudioMutexController = undefined;
}

export const soundsElsewhere = (ownerId: string): boolean =>
  (globalThis.__learnAudioMutexController?.ownerId ?? ownerId) !== ownerId;

export const newOwnerId = (kind: string): string => `${kind}-${Date.now()}-${Math.random().toString(36).slice(2)}`;

let present: AudioMode | null = null;

/** Sets the device's audio mode before a sound, unless it's set already. */
export function prepareDevice(mode: AudioMode): void {
  if (mode === present) return;
  present = mode;
  setAudioMode(mode).catch((error) => {
    present = null;
    console.warn('音频模式设置失败:', error);
  });
}
