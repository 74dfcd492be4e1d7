import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { DatabaseSync } from 'node:sqlite';
import { expect, test, vi } from 'vitest';
import { openStore } from './store.ts';

test('services that end while somebody copies their file leave nothing behind that fails', () => {
  const folder = mkdtempSync(join(tmpdir(), 'store-'));
  const file = join(folder, 'services.db');
  const store = openStore(file);
  const copier = new DatabaseSync(file);
  copier.exec('BEGIN; SELECT * FROM keys');
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  store.sql.run`INSERT INTO keys VALUES ('one', 'more')`;
  store.emptyLog();
  expect(vi.getTimerCount()).toBe(1); // it's tried again
  store.close();
  vi.runAllTimers();
  vi.useRealTimers();
  copier.close();
  rmSync(folder, { recursive: true });
});
