import { afterAll, expect, it } from 'vitest';
import { takesExponentialTime } from '../../scripts/exponentialPatterns.ts';

// Collects the regular expressions that are built when the program starts, since lint can't check them.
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

it('no text makes a regular expression of the lists and rules slow', async () => {
  const { review } = await import('./review.ts');
  await import('./conversation.ts');
  await review('He go to school yesterday.');
  expect(made.size).toBeGreaterThan(4000);
  expect([...made.values()].filter(takesExponentialTime).map(String)).toEqual([]);
});
