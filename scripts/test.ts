// `npm test`: everything that can be proved on this machine.
import { bringBrowser } from './browser.ts';
import { checkOtherSystems } from './otherSystems.ts';
import { main, readOptions, run } from './programs.ts';
import { doing, finish, step } from './steps.ts';
import { buildLocalWebApp } from './webApp.ts';

const tests = 'vitest run --reporter dot --silent passed-only';

const help = `npm test
  Everything that can be proved on this machine. Parts of it: npx tsc, npx oxlint, npx vitest run NAME, npm run e2e -- NAME`;

await main(async () => {
  readOptions(help, {});
  console.log('On two slow cores this takes 45 minutes, and a single step up to half an hour.\n');
  await Promise.all([
    step('types', () => run('npm run types')),
    step('lint', () => run('oxlint')),
    step('nothing unused', () => run('knip && knip --production')),
    step('formatting', () => run('prettier --check --log-level warn .')),
    step('content', () => run('npm run content:check')),
    step('other systems', doing(checkOtherSystems)),
  ]);
  // Tests wait and measure, so nothing else runs beside them.
  await step('rules, stores, services', () => run(`${tests} --project app --project services`));
  const [hasApp, hasBrowser] = await Promise.all([
    step('web app', doing(buildLocalWebApp)),
    step('browser', doing(bringBrowser)),
    // Storms have a clock of their own, so they may run beside other work. In most, lists are too short to be written
    // entry by entry: the second run does that with all lists.
    step('storms', () => run('npm run storm')).then(() =>
      step('storms with long lists', () => run('npm run storm -- --rows --runs 60 --years 0 --seed 1')),
    ),
    step('Android app', () => run(`${tests} --project phone`)),
  ]);
  if (hasApp && hasBrowser) await step('journeys', () => run('playwright test --reporter dot'));
  finish();
});
