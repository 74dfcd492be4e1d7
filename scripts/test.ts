// `npm test`: everything that can be proved on this machine.
import { bringBrowser } from './browser.ts';
import { main, run } from './programs.ts';
import { doing, finish, step } from './steps.ts';
import { buildWebApp } from './webApp.ts';

await main(async () => {
  const [hasBrowser] = await Promise.all([
    step('browser', doing(bringBrowser)),
    step('types', () => run('tsc')),
    step('lint', () => run('oxlint')),
    step('formatting', () => run('prettier --check --log-level warn .')),
    step('content', () => run('npm run content:check')),
    step('rules, stores, services', () => run('vitest run --reporter dot --silent passed-only --testTimeout 30000')),
  ]);
  // Tests measure time, so the build doesn't run beside them.
  const hasApp = await step('web app', doing(buildWebApp));
  if (hasApp && hasBrowser) await step('journeys', () => run('playwright test --reporter dot'));
  finish();
});
