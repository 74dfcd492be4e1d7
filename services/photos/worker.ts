import sharp from 'sharp';
import { Refusal } from '../refusal.ts';
import { answerTasks } from '../workerPool.ts';
import type { Task } from './remaker.ts';

/** Phones take photos of 64 million. A file of 30 KB can say that it has more than any device has memory for. */
const MOST_PIXELS = 70_000_000;

/** A photo takes 0.1 s, the worst of such files 20 s. */
const TIMEOUT_S = 10;

// With all cores at once, one photo would hold up everybody for a moment.
sharp.concurrency(1);
sharp.cache(false);

/** JPEG, PNG, GIF and WebP: a few bytes of other kinds can keep the reader busy for a minute. */
const BEGINNINGS = /^(?:\xff\xd8\xff|\x89PNG|GIF8|RIFF....WEBP)/s;

/** Of what else the file holds (place, time, device, a small picture of the uncut photo) nothing is written. */
answerTasks(async ({ body, longestSide }: Task) => {
  if (!BEGINNINGS.test(Buffer.from(body.subarray(0, 12)).toString('latin1'))) return undefined;
  return sharp(body, { limitInputPixels: MOST_PIXELS, failOn: 'truncated', autoOrient: true })
    .resize(longestSide, longestSide, { fit: 'inside', withoutEnlargement: true })
    .webp()
    .timeout({ seconds: TIMEOUT_S })
    .toBuffer()
    .catch((error: Error) => {
      // On a slow computer a good photo may take so long: that's no verdict.
      if (error.message.includes('timeout: ')) throw new Refusal('服务繁忙，请稍后重试', 503);
      return undefined;
    });
});
