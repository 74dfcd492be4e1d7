/*
 * Checks which settings files readConfiguration takes or refuses, and that the app's version fits
 * its changelog and Android version number. The helper read() writes its text to a new temporary
 * file and points LEXIVO_CONFIG at it, so the tests go through the real file reading. The variable
 * is put back after each test.
 */
import { mkdtempSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, expect, test, vi } from 'vitest';
import config from '../app.config.ts';
import { changelogData } from '../src/settings/changelog/changelogData.ts';
import { readConfiguration } from './configuration.ts';
import { Advice } from './programs.ts';

afterEach(() => void vi.unstubAllEnvs());

function read(text: string) {
  const file = join(mkdtempSync(join(tmpdir(), 'configuration-')), 'services.json');
  writeFileSync(file, text);
  vi.stubEnv('LEXIVO_CONFIG', file);
  return readConfiguration();
}

test('the configuration may come from any editor', () => {
  expect(read('\uFEFF{ "appEnv": "prod", "supportPhone": null }')?.values).toEqual({
    appEnv: 'prod',
    supportPhone: null,
  });
});

test('an address that was left as it is for the local services is named', () => {
  const values = { appEnv: 'prod', smsCodeApiUrl: '{services}/app/code', logoutApiUrl: 'https://example.com/out' };
  expect(() => read(JSON.stringify(values))).toThrow(/in place of \{services\}: smsCodeApiUrl$/);
});

test('an empty setting names no file', () => {
  vi.stubEnv('LEXIVO_CONFIG', '');
  expect(() => readConfiguration()).toThrow(/LEXIVO_CONFIG is empty/);
});

// The first four are valid JSON but no record, '' and '{' fail in the parser, and the last has an
// object as a value.
test.each(['null', '[]', '"prod"', '7', '', '{', '{ "prod": { "appEnv": "prod" } }'])(
  'a configuration of %j is told with what is wrong',
  (text) => expect(() => read(text)).toThrow(Advice),
);

test('learners are told what is new in this version', () => {
  expect(changelogData.updates.map(({ version }) => version)).toContain(config.version);
});

// Two digits each for the second and third part: 2.3.0 gives 2 * 10000 + 3 * 100 + 0 = 20300.
// Missing parts count as 0.
test.each([
  ['2.3.0', 20_300],
  ['2.4', 20_400],
  ['3', 30_000],
])('phones take version %s, whose number is higher than the last one', async (version, versionCode) => {
  // app.config.ts was already loaded by the import above. Without this, the import below would
  // return that same module, made before LEXIVO_CONFIG was set.
  vi.resetModules();
  read(JSON.stringify({ version, package: 'cn.example.english' }));
  const { default: own } = await import('../app.config.ts');
  expect(own).toMatchObject({ version, android: { versionCode, package: 'cn.example.english' } });
});
