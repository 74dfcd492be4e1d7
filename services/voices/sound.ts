/** Samples from -1 to 1. */
export type Sound = { samples: Float32Array; sampleRate: number };

const DELAY_SAMPLES = 1105;

/** The seconds of silence that MP3 decoders add before a sound. */
export const mp3Delay = (sampleRate: number): number => DELAY_SAMPLES / sampleRate;

export function fromInt16(samples: Int16Array, sampleRate: number): Sound {
  return { samples: Float32Array.from(samples, (sample) => sample / 0x8000), sampleRate };
}

/** Fades both ends, to avoid clicks. */
export function cut({ samples, sampleRate }: Sound, startSeconds: number, endSeconds: number): Sound {
  const start = Math.round(startSeconds * sampleRate);
  const length = Math.round((endSeconds - startSeconds) * sampleRate);
  const fade = 0.008 * sampleRate;
  return {
    sampleRate,
    samples: Float32Array.from(
      { length },
      (_, i) => (samples[start + i] ?? 0) * Math.min(1, i / fade, (length - 1 - i) / fade),
    ),
  };
}

/** Also makes the voice higher, like that of a younger person. */
export function speedUp({ samples, sampleRate }: Sound, factor: number): Sound {
  if (factor === 1) return { samples, sampleRate };
  const at = (i: number) => samples[i] ?? 0;
  return {
    sampleRate,
    samples: Float32Array.from({ length: Math.floor(samples.length / factor) }, (_, i) => {
      const place = i * factor;
      const k = Math.floor(place);
      const t = place - k;
      // Cubic interpolation (Catmull-Rom spline).
      const slope = (at(k + 1) - at(k - 1)) / 2;
      const nextSlope = (at(k + 2) - at(k)) / 2;
      const rise = at(k + 1) - at(k);
      return at(k) + t * (slope + t * (3 * rise - 2 * slope - nextSlope + t * (slope + nextSlope - 2 * rise)));
    }),
  };
}

const LOUDNESS_DB = -18;
const LOUDEST_PEAK = 0.89;
/** With more gain, a soft consonant such as "th" would sound like noise. */
const MOST_GAIN = 12;
const FRAME_SECONDS = 0.02;

/** The average level without the pauses: frames more than 20 dB softer than the loudest. */
export function activeLevel({ samples, sampleRate }: Sound): number {
  const size = Math.round(FRAME_SECONDS * sampleRate);
  const powers = Array.from({ length: Math.ceil(samples.length / size) }, (_, frame) => {
    const part = samples.subarray(frame * size, (frame + 1) * size);
    return part.reduce((sum, sample) => sum + sample * sample, 0) / part.length;
  });
  const loudest = Math.max(...powers);
  const active = powers.filter((power) => power >= loudest / 100);
  return Math.sqrt(active.reduce((sum, power) => sum + power, 0) / active.length);
}

export function normaliseLoudness(sound: Sound): Sound {
  const level = activeLevel(sound);
  if (!level) return sound;
  const peak = sound.samples.reduce((most, sample) => Math.max(most, Math.abs(sample)), 0);
  const gain = Math.min(10 ** (LOUDNESS_DB / 20) / level, LOUDEST_PEAK / peak, MOST_GAIN);
  return { ...sound, samples: sound.samples.map((sample) => sample * gain) };
}
