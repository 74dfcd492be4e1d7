import { expect, test } from 'vitest';
import { storage } from '@/app/storage';

test('smoke', async () => {
  expect(await storage.set('@auth_token', 'abc')).toBe(true);
  expect(await storage.get('@auth_token')).toBe('abc');
});
