/*
 * Encodes a sound as a mono MP3 of 48 kbit/s.
 */
import { createMp3Encoder } from 'wasm-media-encoders';
import { loadOnce } from '../loadOnce.ts';
import type { Sound } from './sound.ts';

const KILOBITS = 48;

const loadEncoder = loadOnce(createMp3Encoder);

export async function toMp3({ samples, sampleRate }: Sound): Promise<Uint8Array> {
  const mp3 = await loadEncoder();
  // No `await` follows, so two calls can't mix their sounds in one encoder.
  mp3.configure({ sampleRate, channels: 1, bitrate: KILOBITS });
  // Copied, since `finalize` overwrites the result of `encode`.
  return Buffer.concat([mp3.encode([samples]).slice(), mp3.finalize()]);
}
