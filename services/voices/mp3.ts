import { createMp3Encoder } from 'wasm-media-encoders';
import { loadOnce } from '../loadOnce.ts';
import type { Sound } from './sound.ts';

const KILOBITS = 48;

const loadEncoder = loadOnce(createMp3Encoder);

export async function toMp3({ samples, sampleRate }: Sound): Promise<Uint8Array> {
  const mp3 = await loadEncoder();
  mp3.configure({ sampleRate, channels: 1, bitrate: KILOBITS });
  // Both calls return the same memory, so the first result is copied.
  return Buffer.concat([mp3.encode([samples]).slice(), mp3.finalize()]);
}
