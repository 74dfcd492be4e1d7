/*
 * Hashes the address of the services, then the name and content of each chosen file, and last the
 * configuration file if there is one.
 */
import { createHash } from 'node:crypto';
import { globSync, readFileSync, statSync } from 'node:fs';
import { join, resolve } from 'node:path';
import { readConfiguration } from './configuration.ts';
import { root } from './programs.ts';

/** Changes with the files, and with the address of the services. */
export function fingerprintOf(files: readonly string[], services = process.env.LEXIVO_SERVICES, folder = root): string {
  const configuration = readConfiguration(folder);
  // Tests and Markdown don't count. Sorting keeps the hash independent of the order in which files
  // are found.
  const sources = globSync(files, { cwd: folder })
    .filter((path) => !/\.(test\.tsx?|md)$/.test(path) && statSync(join(folder, path)).isFile())
    .sort();
  const hash = createHash('sha256').update(services ?? '');
  for (const path of [...sources, ...(configuration ? [configuration.file] : [])]) {
    hash.update(`\n${path}\n`).update(readFileSync(resolve(folder, path)));
  }
  return hash.digest('hex');
}
