import sharp from 'sharp';
import { Refusal } from '../refusal.ts';
import { answerTasks } from '../workerPool.ts';
import type { Task } from './remaker.ts';

/**
 * Phones take photos of 64 million pixels. A file of 30 KB can have so many that no device has enough memory to show
 * it.
 */
const MOST_PIXELS = 70_000_000;

/** An ordinary photo takes 0.1 s to convert, but a file that was made to be slow could take 20 s. */
const TIMEOUT_S = 10;

// Uses one core: with all of them, a single photo would make everybody wait.
sharp.concurrency(1);
sharp.cache(false);

/** JPEG, PNG, GIF and WebP. In other formats, a few bytes can keep the decoder busy for a minute. */
const BEGINNINGS = /^(?:\xff\xd8\xff|\x89PNG|GIF8|RIFF....WEBP)/s;

/** Writes only the picture, without metadata: place, time, device, or a thumbnail of the uncropped photo. */
answerTasks(async ({ body, longestSide }: Task) => {
  if (!BEGINNINGS.test(Buffer.from(body.subarray(0, 12)).toString('latin1'))) return undefined;
  return sharp(body, { limitInputPixels: MOST_PIXELS, failOn: 'truncated', autoOrient: true })
    .resize(longestSide, longestSide, { fit: 'inside', withoutEnlargement: true })
    .webp()
    .timeout({ seconds: TIMEOUT_S })
    .toBuffer()
    .catch((error: Error) => {
      // On a slow computer, a good photo may reach the timeout, too: the learner may try again.
      if (error.message.includes('timeout: ')) throw new Refusal('服务繁忙，请稍后重试', 503);
      return undefined;
    });
});
