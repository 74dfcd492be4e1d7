// Proves without an Android SDK that the app can be built for Android: its bundle and its native project.
import { cpSync, mkdtempSync, rmSync, symlinkSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join, relative } from 'node:path';
import { main, root, run } from './programs.ts';
import { finish, step } from './steps.ts';

const notSources = /^(\.data|\.expo|\.git|android|dist|node_modules|test-results)$/;

await main(async () => {
  await Promise.all([
    step('Android bundle', () => run('expo export --platform android --output-dir dist/android')),
    step('Android project', generateProject),
  ]);
  finish();
});

/** In a copy, since the generator writes into the folder that it works in. */
async function generateProject() {
  const folder = mkdtempSync(join(tmpdir(), 'lexivo-'));
  try {
    cpSync(root, folder, { recursive: true, filter: (path) => !notSources.test(relative(root, path)) });
    symlinkSync(join(root, 'node_modules'), join(folder, 'node_modules'), 'junction');
    return await run('expo prebuild --platform android --no-install', { folder });
  } finally {
    rmSync(folder, { recursive: true });
  }
}
