import { existsSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { fingerprintOf } from './fingerprint.ts';
import { Advice, root, run } from './programs.ts';

const madeOf = [
  '{assets/fonts,assets/images,modules}/**/*',
  '{app.config.ts,package-lock.json,src/app/{routeTable,theme/roles}.ts}',
];

/** Generates the Android project again when its sources have changed, such as the app's version. Gives the folder. */
export async function refreshAndroidProject(services = '', folder = root): Promise<string> {
  const project = join(folder, 'android');
  const known = join(project, 'fingerprint.txt');
  const fingerprint = fingerprintOf(madeOf, services, folder);
  if (existsSync(known) && readFileSync(known, 'utf8') === fingerprint) return project;
  console.log('Making the Android project.');
  rmSync(project, { recursive: true, force: true });
  const env = { LEXIVO_SERVICES: services };
  const { ok, output } = await run('expo prebuild --platform android --no-install', { env, folder });
  if (!ok) throw new Advice(`The Android project can't be made:\n${output}`);
  writeFileSync(known, fingerprint);
  return project;
}
