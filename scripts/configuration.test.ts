import { mkdtempSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, expect, test, vi } from 'vitest';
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

test.each(['null', '[]', '"prod"', '7', '', '{', '{ "prod": { "appEnv": "prod" } }'])(
  'a configuration of %j is told with what is wrong',
  (text) => expect(() => read(text)).toThrow(Advice),
);
