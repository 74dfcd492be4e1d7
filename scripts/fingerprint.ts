import { createHash } from 'node:crypto';
import { existsSync, globSync, readFileSync, statSync } from 'node:fs';
import { join, resolve } from 'node:path';
import { Advice, root } from './programs.ts';

/** Another one after any change of these files, or of the services that the app is built for. */
export function fingerprintOf(files: readonly string[], services = process.env.LEXIVO_SERVICES, folder = root): string {
  const configuration = process.env.LEXIVO_CONFIG;
  if (configuration && !existsSync(resolve(folder, configuration))) {
    throw new Advice(`There is no file ${configuration}, which LEXIVO_CONFIG names.`);
  }
  const sources = globSync(files, { cwd: folder })
    .filter((path) => !/\.(test\.tsx?|md)$/.test(path) && statSync(join(folder, path)).isFile())
    .sort();
  const hash = createHash('sha256').update(services ?? '');
  for (const path of [...sources, ...(configuration ? [configuration] : [])]) {
    hash.update(`\n${path}\n`).update(readFileSync(resolve(folder, path)));
  }
  return hash.digest('hex');
}
