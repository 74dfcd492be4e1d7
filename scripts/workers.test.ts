/*
 * Checks that the worker count chosen for a memory limit keeps the listed tools within it.
 */
import { expect, test } from 'vitest';
import { memoryFor, workersFor } from './workers.ts';

test.each([
  ['build', 2],
  ['build', 4],
  ['tests', 4],
  ['journeys', 4],
  ['storm', 4],
  ['tests', 8],
  ['journeys', 8],
] as const)('%s fits into %i GB, however many processors there are', (tool, gigabytes) => {
  // For 4 GB this is 3686 MB: `tests` gets one worker and takes 3000.
  const usableMb = 0.9 * 1024 * gigabytes;
  for (const processors of [1, 2, 8, 64])
    expect(memoryFor(tool, workersFor(tool, processors, usableMb))).toBeLessThanOrEqual(usableMb);
});
