import { readFileSync } from 'node:fs';
import { resolve } from 'node:path';
import type { ExpoConfig } from 'expo/config';

// A deployment names its own configuration file; without one the app talks to the local services.
const file = process.env.LEXIVO_CONFIG ?? 'config/local-services.json';
// The browser takes the local services from the page's own address, so one build serves every port and host.
const services = process.env.LEXIVO_SERVICES ?? '';

const runtimeConfiguration: Record<string, string> = JSON.parse(
  readFileSync(resolve(import.meta.dirname ?? __dirname, file), 'utf8').replaceAll('{services}', services),
);

/** Android offers the app for links to this site. */
const linksTo = (origin: string) => ({
  action: 'VIEW',
  autoVerify: true,
  data: [{ scheme: 'https', host: new URL(origin).host }],
  category: ['BROWSABLE', 'DEFAULT'],
});

const config: ExpoConfig = {
  name: 'Lexivo',
  slug: 'lexivo',
  scheme: 'lexivo',
  version: '1.0.0',
  orientation: 'default',
  userInterfaceStyle: 'automatic',
  platforms: ['android', 'web'],
  icon: 'assets/images/icon.png',
  android: {
    package: 'app.lexivo',
    adaptiveIcon: { foregroundImage: 'assets/images/adaptive-icon.png', backgroundColor: '#7C3AED' },
    intentFilters: runtimeConfiguration.webOrigin ? [linksTo(runtimeConfiguration.webOrigin)] : [],
  },
  web: { bundler: 'metro', output: 'single', favicon: 'assets/images/favicon.png' },
  extra: runtimeConfiguration,
};

export default config;
