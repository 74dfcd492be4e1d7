import { afterAll, expect, it } from 'vitest';
import { explodes } from '../../scripts/explodingPatterns.ts';

// Lint finds slow regular expressions only in the code. Thousands more are built from lists and rules at the start:
// this test checks them.

const { RegExp } = globalThis;
const made = new Map<string, RegExp>();
globalThis.RegExp = new Proxy(RegExp, {
  construct(_target, [pattern, flags]: [string, string]) {
    const built = new RegExp(pattern, flags);
    made.set(String(built), built);
    return built;
  },
});
afterAll(() => void (globalThis.RegExp = RegExp));

it('no text keeps a pattern busy for ever that is made of lists and rules', async () => {
  const { review } = await import('./review.ts');
  await import('./conversation.ts');
  await review('He go to school yesterday.');
  expect(made.size).toBeGreaterThan(4000);
  expect([...made.values()].filter(explodes).map(String)).toEqual([]);
});
