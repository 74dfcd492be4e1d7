/*
 * Checks that `numberByPath` repeats a path's number in a fresh numbering, and separates two paths
 * within one.
 */
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { root } from './programs.ts';
import { numberByPath } from './webFiles.ts';

test('a module keeps its number from build to build, and shares it with no other', () => {
  const sameHash = ['src/40154.ts', 'src/116771.ts'].map((path) => join(root, path));
  const [one, other] = sameHash.map(numberByPath());
  // This second numbering starts empty, as in a new build.
  expect(one).toBe(numberByPath()(sameHash[0]!));
  expect(one).not.toBe(other);
});
