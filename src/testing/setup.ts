import 'fake-indexeddb/auto';
import nodeConsole from 'node:console';
import { readFileSync } from 'node:fs';
import { webcrypto } from 'node:crypto';
import { inject, vi } from 'vitest';

// Provides the configuration, `crypto` and `__DEV__`, which the app otherwise gets from its build and the browser.
const services = inject('serviceAddresses')[Number(process.env.VITEST_POOL_ID) - 1] ?? '';
const extra: Record<string, string> = JSON.parse(
  readFileSync('config/local-services.json', 'utf8').replaceAll('{services}', services),
);
process.env.APP_MANIFEST = JSON.stringify({ name: 'Lexivo', version: '1.0.0', extra: { ...extra, appEnv: 'staging' } });
if (!globalThis.crypto?.subtle) Object.defineProperty(globalThis, 'crypto', { value: webcrypto });
Object.assign(globalThis, { __DEV__: false });

/** By default `vi.waitFor` gives up after 1 s, too soon while all tests run. */
const WAIT_TIMEOUT_MS = 20_000;
const { waitFor } = vi;
vi.waitFor = (check, options = WAIT_TIMEOUT_MS) => waitFor(check, options);

// Silences Node's own console, to which the simulated browser writes every refused request.
if (nodeConsole !== console) nodeConsole.error = () => {};
