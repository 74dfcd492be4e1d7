/*
 * Runs the script that precedes an installation as a process of its own, in a temporary project
 * with a made-up `node_modules`. The tests judge it by its exit status, its messages and the files
 * that it leaves.
 */
import { spawnSync } from 'node:child_process';
import { cpSync, mkdirSync, mkdtempSync, readdirSync, rmSync, symlinkSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { beforeEach, expect, test } from 'vitest';

let folder: string;
let script: string;
/** On a disk with so much room, whatever the real one has. */
function runScript(freeMb = 5000) {
  const disk = join(folder, 'disk.cjs');
  // Loaded before the script, which therefore takes this `statfsSync` from `fs`. With blocks of
  // 1e6 bytes, `bavail` is the free room in MB.
  writeFileSync(disk, `require('fs').statfsSync = () => ({ bavail: ${freeMb}, blocks: 9000, bsize: 1e6 });`);
  return spawnSync(process.execPath, ['--require', disk, script], { encoding: 'utf8' });
}
beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), 'before install-'));
  script = join(folder, 'scripts/beforeInstall.cjs');
  // The script finds `node_modules` from its own folder, so only a copy keeps it away from the
  // real packages.
  cpSync(join(import.meta.dirname, 'beforeInstall.cjs'), script);
  return () => rmSync(folder, { recursive: true });
});

// This process is the parent of the script, so `process.pid` is the id that the script takes for
// its own npm. `process.ppid` is another process that is alive, which counts as an installation
// under way.
test.each([
  ['begins anew where an installation was cut off', { half: '' }, 0, ['.installer']],
  ['begins anew where a power cut left nothing in the file', { half: '', '.installer': '' }, 0, ['.installer']],
  ['begins anew in a container, where ids come again', { half: '', '.installer': process.pid }, 0, ['.installer']],
  ['leaves an installation to whoever is at it', { half: '', '.installer': process.ppid }, 1, ['.installer', 'half']],
  ['keeps what is whole', { whole: '', '.package-lock.json': '{}' }, 0, ['.package-lock.json', 'whole']],
])('%s', (_what, packages, status, left) => {
  mkdirSync(join(folder, 'node_modules'));
  for (const [name, text] of Object.entries(packages)) writeFileSync(join(folder, 'node_modules', name), String(text));
  expect(runScript().status).toBe(status);
  expect(readdirSync(join(folder, 'node_modules')).sort()).toEqual(left);
});

test('takes nothing from a folder to which a link leads', () => {
  mkdirSync(join(folder, 'shared/package'), { recursive: true });
  symlinkSync(join(folder, 'shared'), join(folder, 'node_modules'), 'junction');
  expect(runScript().status).toBe(0);
  expect(readdirSync(join(folder, 'shared'))).toEqual(['package']);
  expect(readdirSync(join(folder, 'node_modules'))).toEqual(['.installer']);
});

// The limits are 1200 and 2000 MB: 937 stops, 1700 warns, and 2000 is just enough. The cache needs
// 600, so it adds no message here.
test.each([
  ['stops where the packages find no room', 937, 1, /and 937 are free\. Make room, then/],
  ['warns where only packages that npm has kept find room', 1700, 0, /and 1700 are free\. If/],
  ['says nothing where there is room', 2000, 0, /^$/],
])('%s', (_what, freeMb, status, advice) => {
  const { status: found, stderr } = runScript(freeMb);
  expect([found, stderr.trim()]).toEqual([status, expect.stringMatching(advice)]);
});
