import { spawnSync } from 'node:child_process';
import { cpSync, mkdirSync, mkdtempSync, readdirSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, test } from 'vitest';

test.each([
  ['begins anew where an installation was cut off', { half: '' }, 0, ['.installer']],
  ['leaves an installation to whoever is at it', { half: '', '.installer': process.pid }, 1, ['.installer', 'half']],
  ['keeps what is whole', { whole: '', '.package-lock.json': '{}' }, 0, ['.package-lock.json', 'whole']],
])('%s', (_what, packages, status, left) => {
  const folder = mkdtempSync(join(tmpdir(), 'before install-'));
  const script = join(folder, 'scripts/beforeInstall.cjs');
  cpSync(join(import.meta.dirname, 'beforeInstall.cjs'), script);
  mkdirSync(join(folder, 'node_modules'));
  for (const [name, text] of Object.entries(packages)) writeFileSync(join(folder, 'node_modules', name), String(text));
  expect(spawnSync(process.execPath, [script]).status).toBe(status);
  expect(readdirSync(join(folder, 'node_modules')).sort()).toEqual(left);
  rmSync(folder, { recursive: true });
});
