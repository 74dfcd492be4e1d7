import { resolve } from 'node:path';
import { defineConfig } from 'vitest/config';
import { BaseSequencer, type TestSpecification } from 'vitest/node';
import { workersFor } from './scripts/workers.ts';

const here = (path: string) => resolve(import.meta.dirname, path);

/** A test that takes 1 s alone takes 6 s while all tests run. */
const BUSY_MACHINE_TIMEOUT_MS = 30_000;
/** Must be shorter than the timeout of a test. */
const expectPatiently = { poll: { timeout: 20_000 } };

const LONGEST_TESTS = [
  'grammar/grammar',
  'phone/practice',
  'distress/lists',
  'phone/device',
  'sync/sync',
  'services/attacks',
  'services/services',
  'phone/randomWalk',
  'phone/screens',
  'scoring/scoring',
  'conversation/conversation',
];

class LongestFirst extends BaseSequencer {
  override async sort(files: TestSpecification[]): Promise<TestSpecification[]> {
    const placeOf = ({ moduleId }: TestSpecification) => {
      const place = LONGEST_TESTS.findIndex((name) => moduleId.endsWith(`${name}.test.ts`));
      return place < 0 ? LONGEST_TESTS.length : place;
    };
    return (await super.sort(files)).sort((one, other) => placeOf(one) - placeOf(other));
  }
}

export default defineConfig({
  logLevel: 'error',
  test: {
    maxWorkers: workersFor('tests'),
    sequence: { sequencer: LongestFirst },
    projects: [
      {
        logLevel: 'error',
        // The tests of the app run its code for browsers (`.web.ts`) on a simulated page.
        resolve: {
          alias: [
            { find: /^react-native$/, replacement: 'react-native-web' },
            {
              find: '@react-native/assets-registry/registry',
              replacement: 'react-native-web/dist/modules/AssetRegistry',
            },
            { find: /^@\//, replacement: `${here('src')}/` },
          ],
          mainFields: ['browser', 'module', 'main'],
          extensions: ['.web.tsx', '.web.ts', '.web.js', '.tsx', '.ts', '.mjs', '.js', '.json'],
        },
        test: {
          name: 'app',
          include: ['src/**/*.test.{ts,tsx}'],
          environment: 'happy-dom',
          testTimeout: BUSY_MACHINE_TIMEOUT_MS,
          hookTimeout: BUSY_MACHINE_TIMEOUT_MS,
          expect: expectPatiently,
          pool: 'vmThreads', // one simulated browser for each worker, still with modules of its own for each file
          globalSetup: ['src/testing/services.ts'],
          setupFiles: ['src/testing/setup.ts'],
          server: { deps: { inline: [/react-native/, /react-navigation/, /expo/] } },
        },
      },
      {
        test: {
          name: 'services',
          include: ['{services,scripts}/**/*.test.ts'],
          exclude: ['scripts/phone/**'],
          environment: 'node',
          testTimeout: BUSY_MACHINE_TIMEOUT_MS,
          hookTimeout: BUSY_MACHINE_TIMEOUT_MS,
          expect: expectPatiently,
        },
      },
      {
        // Runs the built Android app on a phone that Node simulates.
        test: {
          name: 'phone',
          include: ['scripts/phone/*.test.ts'],
          environment: 'node',
          globalSetup: ['scripts/phone/build.ts'],
          testTimeout: BUSY_MACHINE_TIMEOUT_MS,
          hookTimeout: BUSY_MACHINE_TIMEOUT_MS,
        },
      },
    ],
  },
});
