// `npm test`: everything that can be proved on this machine.
import { availableParallelism } from 'node:os';
import { bundleForAndroid, generateAndroidProject } from './android.ts';
import { bringBrowser } from './browser.ts';
import { checkOtherSystems } from './otherSystems.ts';
import { main, readOptions, run } from './programs.ts';
import { doing, finish, step } from './steps.ts';
import { buildLocalWebApp, buildPhoneApp } from './webApp.ts';

const help = `npm test -- [options]
  Everything that can be proved on this machine. Parts of it: npx tsc, npx oxlint, npx vitest run NAME, npm run e2e -- NAME
  --android  also that the app can be built for Android, which needs no Android SDK`;

await main(async () => {
  const { android } = readOptions(help, { android: { type: 'boolean', default: false } });
  console.log('On two slow cores this takes 45 minutes, and a single step up to half an hour.\n');
  const webApp = step('web app', doing(buildLocalWebApp));
  const [hasPhoneApp, hasBrowser] = await Promise.all([
    step('Android app', doing(buildPhoneApp)),
    step('browser', doing(bringBrowser)),
    step('types', () => run('npm run types')),
    step('lint', () => run('oxlint')),
    step('nothing unused', () => run('knip && knip --production')),
    step('formatting', () => run('prettier --check --log-level warn .')),
    step('content', () => run('npm run content:check')),
    step('other systems', doing(checkOtherSystems)),
  ]);
  // Many of these tests depend on time, so they wait for the steps above. Only the web app's build may still run,
  // because it takes just one processor.
  const projects = ['app', 'services', ...(hasPhoneApp ? ['phone'] : [])].map((name) => `--project ${name}`);
  await step('rules, stores, services, a phone', () =>
    run(`vitest run --reporter dot --silent passed-only ${projects.join(' ')}`),
  );
  const hasApp = await webApp;
  await Promise.all([
    hasApp && hasBrowser && step('journeys', () => run('playwright test --reporter dot')),
    besideJourneys(android),
  ]);
  finish();
});

/** Steps that don't depend on real time, and so can run on the processors that the browser tests leave idle. */
async function besideJourneys(android: boolean): Promise<void> {
  if (android) await step('Android project', generateAndroidProject);
  if (android) await step('Android bundle', bundleForAndroid);
  const threads = Math.ceil(availableParallelism() / 3);
  const storm = (options = '') => run(`npm run storm -- --threads ${threads} ${options}`, { givesWay: true });
  await step('storms', () => storm());
  // `--rows` stores each list entry by itself: the app only does so with long lists, which these tests lack.
  await step('storms with long lists', () => storm('--rows --runs 60 --years 0 --seed 1'));
}
