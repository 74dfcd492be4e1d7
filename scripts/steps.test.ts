/*
 * Starts three steps at once that don't fit into the memory together, and records the order in
 * which their work begins.
 */
import { expect, test } from 'vitest';
import { step } from './steps.ts';
import { usableMb } from './workers.ts';

test('a large step that waits for memory is not overtaken by a small one', async () => {
  const begun: string[] = [];
  const start = (name: string, memoryShare: number) => {
    const work = async () => {
      begun.push(name);
      return { ok: true, output: '' };
    };
    return step(name, work, memoryShare * usableMb);
  };
  // `small` would fit beside `half`, as 0.5 + 0.3 is below 1, but `large` is ahead of it and
  // waits.
  await Promise.all([start('half', 0.5), start('large', 0.8), start('small', 0.3)]);
  expect(begun).toEqual(['half', 'large', 'small']);
});
