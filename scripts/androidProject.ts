/*
 * Keeps the generated Android project in step with its sources. A fingerprint of these files and
 * of the chosen services lies within the project, and while it matches, the project is used as it
 * is.
 */
import { existsSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { fingerprintOf } from './fingerprint.ts';
import { Advice, root, run } from './programs.ts';

const SOURCES = [
  '{assets/fonts,assets/images,modules}/**/*',
  '{app.config.ts,package.json,package-lock.json,src/app/{routeTable,theme/roles}.ts}',
];

/** Generates the folder `android` again if its sources have changed. */
export async function refreshAndroidProject(services = '', folder = root): Promise<string> {
  const project = join(folder, 'android');
  const known = join(project, 'fingerprint.txt');
  const fingerprint = fingerprintOf(SOURCES, services, folder);
  if (existsSync(known) && readFileSync(known, 'utf8') === fingerprint) return project;
  console.log('Making the Android project.');
  // The old fingerprint goes with the folder, and the new one is written only after success, so a
  // failed run is repeated next time.
  rmSync(project, { recursive: true, force: true });
  const env = { LEXIVO_SERVICES: services };
  const { ok, output } = await run('expo prebuild --platform android --no-install', { env, folder });
  if (!ok) throw new Advice(`The Android project can't be made:\n${output}`);
  writeFileSync(known, fingerprint);
  return project;
}
