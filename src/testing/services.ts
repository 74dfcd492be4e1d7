import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { availableParallelism, tmpdir } from 'node:os';
import { join } from 'node:path';
import type { TestProject } from 'vitest/node';
import { startServices } from '../../services/main.ts';

declare module 'vitest' {
  export interface ProvidedContext {
    /** One address for each worker: a failure planned by one test file must not strike another. */
    serviceAddresses: string[];
    /** Where the codes that the services send by SMS arrive: a file for each phone. */
    phones: string;
  }
}

/** Starts the local services once for all tests of the app. */
export default async function setup(project: TestProject): Promise<() => Promise<void>> {
  const phones = mkdtempSync(join(tmpdir(), 'phones-'));
  const workers = Number(project.config.maxWorkers) || availableParallelism();
  const services = await Promise.all(
    Array.from({ length: workers }, () =>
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
