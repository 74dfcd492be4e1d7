/*
 * Checks the rules for recordings, scores, retries, addresses and microphone errors on made-up
 * input, with no microphone or network. The sound tests build their samples with `tone` and
 * measure them with `rmsOf`, so that the expected loudness can be worked out by hand. The score
 * tests share one two-word sentence and flatten each evaluation into a list. Most cases are table
 * rows, with the expected value last.
 */
import { describe, expect, it } from 'vitest';
import { namedError } from '@/platform/namedError';
import { checkSocketAddress, shouldRetrySoeError } from './connection';
import { denoiseRecordedPcm16 } from './denoise';
import { getMicCaptureErrorMessage } from './microphoneErrors';
import { extractEvaluation, referenceWords } from './score';
import { amplifyPcm16, analyzeRecordedWaveform, getPcmMetrics, HEARD_NOTHING, isSilentCapture, listen } from './signal';

/**
 * A sine wave whose RMS is `loudness`: the factor √2 turns the RMS into the amplitude. Above about
 * 0.707 the samples would overflow 16 bits and wrap around.
 */
const tone = (length: number, loudness: number, period = 20): Int16Array =>
  Int16Array.from({ length }, (_, at) => 32_768 * loudness * Math.SQRT2 * Math.sin((2 * Math.PI * at) / period));

const rmsOf = (samples: Int16Array) => getPcmMetrics(samples).rms;

describe('a recording', () => {
  // The gains are 0.055 / 0.01 = 5.5 for soft speech and 8 for the whisper, where the cap replaces
  // 27.5. Loud speech would need a gain below 1, so its samples are returned untouched.
  it.each([
    ['soft speech', 0.01, 0.055],
    ['a whisper, as far as it goes', 0.002, 0.016],
    ['loud speech, which stays as it is', 0.2, 0.2],
  ])('is made louder for the score: %s', (_, loudness, expected) => {
    expect(rmsOf(amplifyPcm16(tone(1600, loudness)))).toBeCloseTo(expected, 3);
  });

  it('never gets louder than it can be', () => {
    // With the click the RMS is about 0.016, which asks for a gain of 3.4. The click's peak of 0.5
    // allows only 0.92 / 0.5 = 1.84.
    const click = tone(1600, 0.01);
    click[800] = 16_384;
    expect(getPcmMetrics(amplifyPcm16(click)).peak).toBeCloseTo(0.92, 2);
  });

  // Below a peak of 0.012 the active share doesn't matter. Between 0.012 and 0.025 it decides,
  // with its limit at 0.002. An RMS of 0.0025 or more is never silence.
  it.each([
    [0.011, 0.002, 0.5, true],
    [0.02, 0.002, 0.001, true],
    [0.02, 0.002, 0.003, false],
    [0.3, 0.03, 0.2, false],
  ])('is silent or not: peak %f, rms %f, active %f', (peak, rms, activeRatio, expected) => {
    expect(isSilentCapture({ sampleCount: 16_000, peak, rms, activeRatio })).toBe(expected);
  });

  // Android's microphone delivers pieces of 100 ms: a short word in a single piece has to count as speech.
  it.each([
    ['a short word', [95, 0], true],
    ['two clicks', [30, 30], false],
  ])('has begun or not: %s', (_, loudMs, expected) => {
    // One piece of 100 ms at 16 samples per millisecond, loud for its first `ms` and silent after
    // that. With 95 ms, 23 of the 24 bars are loud, which counts as 96 ms and passes the limit of
    // 85. A click of 30 ms fills 8 bars, so two of them reach only 67 ms.
    const report = (ms: number) => {
      const piece = new Int16Array(1600);
      piece.set(tone(16 * ms, 0.1));
      return { ...getPcmMetrics(piece), rawRms: rmsOf(piece), ms: 100 };
    };
    expect(loudMs.map(report).reduce(listen, HEARD_NOTHING).hasBegun).toBe(expected);
  });

  // A window has at least 320 samples, so 16,000 samples give 50 heights. For 160,000 the window
  // is 888 samples, and the incomplete last one makes 181.
  it.each([
    [0, 0],
    [16_000, 50],
    [160_000, 181],
  ])('of %i samples has an outline of %i heights', (length, heights) => {
    expect(analyzeRecordedWaveform(new Int16Array(length))).toHaveLength(heights);
  });

  it('is heard without the noise of the room, and speech has one loudness', async () => {
    // A fixed seed makes the hiss the same in each run, so the limits below can't fail by chance.
    let seed = 1;
    const hiss = () => ((seed = (seed * 48_271) % 2_147_483_647) / 2_147_483_647 - 0.5) * 600;
    const speech = tone(48_000, 0.1);
    const noisy = Int16Array.from(speech, (sample, at) => (at > 12_000 ? sample : 0) + hiss());
    const clean = (await denoiseRecordedPcm16(noisy))!;
    expect(clean).toHaveLength(noisy.length);
    // Loudness of the part with hiss alone, relative to the part with speech. Both ranges keep
    // away from sample 12,000, where the speech sets in.
    const share = (samples: Int16Array) => rmsOf(samples.slice(1000, 11_000)) / rmsOf(samples.slice(18_000, 30_000));
    expect(share(clean)).toBeLessThan(share(noisy) / 4);
    expect(rmsOf(clean.slice(18_000, 30_000))).toBeGreaterThan(0.13);
  });

  // Fewer than two samples give null, which callers have to handle; longer silence keeps its
  // length and stays at zero.
  it.each([0, 1, 2, 1023, 1024, 1100])('of %i silent samples stays silent', async (length) => {
    const clean = await denoiseRecordedPcm16(new Int16Array(length));
    expect(clean).toEqual(length < 2 ? null : new Int16Array(length));
  });
});

describe('a score', () => {
  const words = referenceWords(' Hello,  world! ');
  // The order of the expected lists: total, accuracy, fluency, completeness, then "Hello," and
  // "world!".
  const values = ({ total, metrics, wordScores }: ReturnType<typeof extractEvaluation>) => [
    total,
    ...metrics,
    ...wordScores,
  ];

  // Missing fluency and completeness are derived from the total, as in 90 - 3 = 87 and 90 + 2 =
  // 92. In the last row `hello_4` points past the two words, so it is found by its letters.
  it.each<[string, unknown, number[]]>([
    ['one field is enough', { result: { PronAccuracy: 0.9 } }, [90, 90, 87, 92, 0, 0]],
    ['exactly 1 is all of it, 1.5 next to nothing', { result: { score: 1.5, fluency: 1 } }, [2, 2, 100, 4, 0, 0]],
    ['a text holds numbers and a result too', { result: '{"score":"85"}' }, [85, 85, 82, 87, 0, 0]],
    ['null is no score', { result: { score: null, PronAccuracy: 88 } }, [88, 88, 85, 90, 0, 0]],
    [
      'without a total the words count',
      {
        words: [
          { Word: 'hello', score: 80 },
          { Word: 'world', score: 60 },
        ],
      },
      [70, 70, 67, 72, 80, 60],
    ],
    ['without words too, the metrics', { data: { accuracy: 90, fluency: 60, integrity: 60 } }, [70, 90, 60, 60, 0, 0]],
    [
      'words are told by their place, then by their letters',
      {
        score: 50,
        words: [
          { ReferenceWord: 'world_1', score: 10 },
          { ReferenceWord: 'hello_4', score: 20 },
        ],
      },
      [50, 50, 47, 52, 20, 10],
    ],
  ])('%s', (_, message, expected) => {
    expect(values(extractEvaluation(JSON.stringify(message), words))).toEqual(expected);
  });
});

// The code 4003 is expected to be retried although the list passed below holds only 5000.
it.each([
  [{ status: 503 }, true],
  [{ status: 401 }, false],
  [{ status: 401, message: 'socket hang up' }, true],
  [{ responseBody: { success: false, statusCode: 400 } }, true],
  [{ tencentCode: 4003 }, true],
])('tries again after %o: %s', (details, expected) => {
  expect(shouldRetrySoeError(Object.assign(new Error(), details), [5000])).toBe(expected);
});

// An unencrypted socket is accepted only in the row where the services themselves are at a local
// `http` address.
it.each([
  ['wss://scores.example/x', 'https://services.example', true],
  ['ws://scores.example/x', 'https://services.example', false],
  ['ws://127.0.0.1/x', 'http://127.0.0.1', true],
  ['https://scores.example/x', 'http://127.0.0.1', false],
  [undefined, 'http://127.0.0.1', false],
])('speaks to %s when the services are at %s: %s', (address, services, isAllowed) => {
  const check = () => checkSocketAddress(address, services);
  if (isAllowed) expect(check()).toBe(address);
  else expect(check).toThrow('口语评测地址无效');
});

// The second row mentions both a missing device and a permission; the missing device has to win.
it.each([
  [namedError('NotFoundError', ''), '未检测到可用麦克风'],
  [new Error('Requested device not found: Permission'), '未检测到可用麦克风'],
  [new Error('PERMISSION missing'), '麦克风权限被拒绝'],
  [namedError('UnsupportedMicCaptureError', '当前环境不支持 Web 麦克风采集。'), '采集。换一个浏览器'],
  [new Error('x'), '麦克风启动失败'],
])('says what to do about a microphone: %s', (error, expected) => {
  expect(getMicCaptureErrorMessage(error)).toContain(expected);
});
