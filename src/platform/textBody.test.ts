/*
 * Reads 780,000 bytes; each repeat takes 13, so the cut at 200,000 falls inside a character.
 */
import { expect, it } from 'vitest';
import { readText } from './textBody';

it('a long reply keeps the letters whose bytes fall into two pieces', async () => {
  const text = '错题本😀'.repeat(60_000);
  expect((await readText(new Response(text))) === text).toBe(true);
});
