import sharp from 'sharp';
import { Refusal } from '../refusal.ts';
import { answerTasks } from '../workerPool.ts';
import type { Task } from './remaker.ts';

/** Against decompression bombs. Phones take photos of up to 64 million pixels. */
const MOST_PIXELS = 70_000_000;

/** Ordinary photos take 0.1 s, but malicious files can take 20 s. */
const TIMEOUT_S = 10;

// Uses one core, so that a single photo doesn't slow down everybody.
sharp.concurrency(1);
sharp.cache(false);

/** Only JPEG, PNG, GIF and WebP: in other formats, tiny files can block the decoder for a minute. */
const ACCEPTED_FORMATS = /^(?:\xff\xd8\xff|\x89PNG|GIF8|RIFF....WEBP)/s;

/** Converts photos without their metadata, which can show where they were taken, or what was cropped. */
answerTasks(async ({ body, longestSide }: Task) => {
  if (!ACCEPTED_FORMATS.test(Buffer.from(body.subarray(0, 12)).toString('latin1'))) return undefined;
  return sharp(body, { limitInputPixels: MOST_PIXELS, failOn: 'truncated', autoOrient: true })
    .resize(longestSide, longestSide, { fit: 'inside', withoutEnlargement: true })
    .webp()
    .timeout({ seconds: TIMEOUT_S })
    .toBuffer()
    .catch((error: Error) => {
      // Good photos can reach the timeout on a busy computer, so the learner is asked to try again.
      if (error.message.includes('timeout: ')) throw new Refusal('服务繁忙，请稍后重试', 503);
      return undefined;
    });
});
