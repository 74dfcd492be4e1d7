// `npm test` runs all tests and checks.
import { bundleForAndroid, generateAndroidProject } from './android.ts';
import { ensureBrowser } from './browser.ts';
import { checkOtherSystems } from './otherSystems.ts';
import { main, readOptions, run, temporaryFolder } from './programs.ts';
import { outcomeOf, finish, step } from './steps.ts';
import { buildLocalWebApp, buildPhoneApp } from './webApp.ts';
import { memoryFor, usableMb } from './workers.ts';

const help = `npm test -- [options]
  Everything that can be proved on this machine. Parts of it: npx tsc, npx oxlint, npx vitest run NAME, npm run e2e -- NAME
  --android  also that the app can be built for Android, which needs no Android SDK`;

await main(async () => {
  const { android } = readOptions(help, { android: { type: 'boolean', default: false } });
  console.log('On two slow cores this takes 45 minutes, and a single step up to half an hour.\n');
  const webApp = step('web app', outcomeOf(buildLocalWebApp), memoryFor('build'));
  const [hasPhoneApp, hasBrowser] = await Promise.all([
    step('Android app', outcomeOf(buildPhoneApp), memoryFor('build')),
    step('browser', outcomeOf(ensureBrowser)),
    step('types', () => run('npm run types')),
    step('lint', () => run('oxlint')),
    step('nothing unused', () => run('knip && knip --production')),
    step('formatting', () => run('prettier --check --log-level warn .')),
    step('content', () => run('npm run content:check')),
    step('other systems', outcomeOf(checkOtherSystems)),
  ]);
  // Many of these tests fail on a busy machine, so they wait for the steps above.
  const projects = ['app', 'services', ...(hasPhoneApp ? ['phone'] : [])].map((name) => `--project ${name}`);
  const env = temporaryFolder();
  const tests = step(
    'rules, stores, services, a phone',
    () => run(`vitest run --reporter dot --silent passed-only ${projects.join(' ')}`, { env }),
    memoryFor('tests'),
  );
  // Where these don't fit beside the tests, they begin after the journeys, which would else wait for them.
  const others = memoryFor('tests') + memoryFor('storm') <= usableMb && besideTests(android);
  await tests;
  const journeys =
    (await webApp) &&
    hasBrowser &&
    step('journeys', () => run('playwright test --reporter dot', { env }), memoryFor('journeys'));
  await (others || besideTests(android));
  await journeys;
  finish();
});

/** Runs at a low priority, on processors that the tests and journeys leave idle. */
async function besideTests(android: boolean): Promise<void> {
  if (android) await step('Android project', generateAndroidProject);
  if (android) await step('Android bundle', bundleForAndroid, memoryFor('build'));
  const simulate = (options = '') => run(`npm run storm -- ${options}`, { hasLowPriority: true });
  await step('synchronisation with failures', () => simulate(), memoryFor('storm'));
  // `--rows` stores each entry by itself, as the app does with long lists.
  await step(
    'synchronisation of long lists with failures',
    () => simulate('--rows --runs 60 --years 0 --seed 1'),
    memoryFor('storm'),
  );
}
