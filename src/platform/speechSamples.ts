/**
 * Turns blocks of any rate into 16-bit samples. Each converter carries unused input and a
 * fractional position from call to call, so every recording needs its own.
 */
export const SPEECH_RATE = 16_000;

/** Converts a recording to 16 kHz: each sample is the mean of its time span. */
export function createSpeechSamples(scale: number) {
  let rest = new Float32Array();
  let offset = 0;
  return (samples: Float32Array | Int16Array, rate: number): Int16Array => {
    const ratio = rate / SPEECH_RATE;
    const input = new Float32Array(rest.length + samples.length);
    input.set(rest);
    input.set(samples, rest.length);
    const output = new Int16Array(Math.max(0, Math.floor((input.length - offset) / ratio)));
    for (let index = 0; index < output.length; index += 1) {
      const start = offset + index * ratio;
      const first = Math.floor(start);
      // At 8000 Hz a span is half a sample: taking at least one avoids dividing by zero and
      // repeats each sample.
      const end = Math.max(first + 1, Math.floor(start + ratio));
      let sum = 0;
      for (let at = first; at < end; at += 1) sum += input[at]!;
      output[index] = Math.max(-32_768, Math.min(32_767, Math.round((sum / (end - first)) * scale)));
    }
    const used = offset + output.length * ratio;
    // At 44,100 Hz, 1000 samples give 362 and use 997.76: three stay, with an offset of 0.76.
    rest = input.slice(Math.floor(used));
    offset = used - Math.floor(used);
    return output;
  };
}
