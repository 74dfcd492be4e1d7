/*
 * Runs `main` in a real process, sends Ctrl+C twice and checks the exit code and the deleted
 * folder. The outer program prints its folder, the inner one puts a file there, and only then do
 * the signals follow.
 */
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { existsSync } from 'node:fs';
import { join } from 'node:path';
import { setTimeout } from 'node:timers/promises';
import { expect, test } from 'vitest';

/**
 * The file is written after the handler is set, so a signal sent once it exists can't come too
 * early.
 */
const SLOW_TO_END = `process.on('SIGINT', () => setTimeout(() => process.exit(), 300)); setInterval(() => {}, 1000);
  require('fs').writeFileSync(process.env.TMPDIR + '/begun', '')`;

const COMMAND = `
  import { main, run, temporaryFolder } from ${JSON.stringify(join(import.meta.dirname, 'programs.ts'))};
  await main(async () => {
    const env = temporaryFolder();
    console.log(env.TMPDIR);
    await run('node -e "$SLOW_TO_END"', { env });
  });`;

test.skipIf(process.platform === 'win32')(
  'Ctrl+C leaves nothing behind, though npm passes it on once more',
  async () => {
    const command = spawn(process.execPath, ['--input-type=module', '-e', COMMAND], {
      env: { ...process.env, SLOW_TO_END },
      stdio: ['ignore', 'pipe', 'inherit'],
    });
    const [folder] = await once(command.stdout.setEncoding('utf8'), 'data');
    await expect.poll(() => existsSync(join(folder.trim(), 'begun')), { timeout: 20_000 }).toBe(true);
    // Listens before the signal is sent, as an exit that came sooner would be missed.
    const ended = once(command, 'exit');
    command.kill('SIGINT');
    await setTimeout(50);
    command.kill('SIGINT');
    // The null means that the program ended by itself and not through the signal.
    expect(await ended).toEqual([130, null]);
    expect(existsSync(folder.trim())).toBe(false);
  },
);
