/*
 * Feeds generated waves through the converter in blocks, as a recorder would, and checks what
 * comes out at 16,000 samples a second.
 */
import { expect, it } from 'vitest';
import { createSpeechSamples } from './speechSamples';

/** A voice's pitch in Hz: how often the wave rises through zero in one second of samples. */
const pitchOf = (samples: number[]) =>
  samples.filter((sample, at) => at > 0 && samples[at - 1]! < 0 && sample >= 0).length;

it.each([48_000, 44_100, 16_000, 8000])('keeps length, pitch and loudness of a voice recorded at %i Hz', (rate) => {
  const toSpeech = createSpeechSamples(32_767);
  const heard: number[] = [];
  // At 44,100 Hz the last block has only 100 samples, and blocks rarely end where an output sample
  // does.
  for (let from = 0; from < rate; from += 1000) {
    const block = Float32Array.from({ length: Math.min(1000, rate - from) }, (_none, at) =>
      Math.sin((2 * Math.PI * 200 * (from + at + 0.5)) / rate),
    );
    heard.push(...toSpeech(block, rate));
  }
  expect(Math.abs(heard.length - 16_000)).toBeLessThanOrEqual(1);
  // A 200 Hz wave rises 200 times in a second, but the first rise has no sample before it, which
  // leaves 199.
  expect(Math.abs(pitchOf(heard) - 199)).toBeLessThanOrEqual(1);
  expect(Math.max(...heard)).toBeGreaterThan(32_000);
});

it('passes on what has the right rate already, and clips what is too loud', () => {
  expect([...createSpeechSamples(1)(Int16Array.of(1, -2, 300), 16_000)]).toEqual([1, -2, 300]);
  // 1.5 * 32,767 is about 49,150, which would wrap around in an `Int16Array` without the limits.
  expect([...createSpeechSamples(32_767)(Float32Array.of(1.5, -1.5), 16_000)]).toEqual([32_767, -32_768]);
});
