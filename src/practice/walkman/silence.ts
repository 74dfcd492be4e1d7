import { audioFiles } from '@/platform/audioFiles';
import { makeWav } from '@/sound/wav';

const RATE = 8000;

/** Null if the device has no space for the file. */
export async function findSilence(ms: number): Promise<string | null> {
  const name = `silence-${ms}ms.wav`;
  try {
    return (
      (await audioFiles.find(name)) ?? (await audioFiles.keep(name, makeWav(new Int16Array((ms / 1000) * RATE), RATE)))
    );
  } catch (error) {
    console.warn('[WalkmanAudio] 停顿音频准备失败', String(error));
    return null;
  }
}
