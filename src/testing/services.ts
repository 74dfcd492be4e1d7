import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { TestProject } from 'vitest/node';
import { startServices } from '../../services/main.ts';

declare module 'vitest' {
  export interface ProvidedContext {
    /** An address for each worker, so that planned failures don't strike other test files. */
    serviceAddresses: string[];
    /** A folder with the SMS codes, in a file for each phone number. */
    phones: string;
  }
}

/** Starts the local services once for all tests of the app. */
export default async function setup(project: TestProject): Promise<() => Promise<void>> {
  const phones = mkdtempSync(join(tmpdir(), 'phones-'));
  const services = await Promise.all(
    Array.from({ length: project.config.maxWorkers }, () =>
      startServices({
        dataFile: ':memory:',
        isDevelopment: true,
        onCode: (phone, code) => writeFileSync(join(phones, phone), code),
      }),
    ),
  );
  project.provide(
    'serviceAddresses',
    services.map(({ url }) => url),
  );
  project.provide('phones', phones);

  return async () => {
    await Promise.all(services.map((service) => service.close()));
    rmSync(phones, { recursive: true });
  };
}
