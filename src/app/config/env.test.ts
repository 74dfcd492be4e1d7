/*
 * Checks how `readEnv` turns the package's settings into the app's configuration, and which values
 * make it throw. Each case lays a few changes over the package's real settings, so a case that
 * expects success also needs those to be valid. Whatever a case leaves out comes from there.
 */
import { describe, expect, it } from 'vitest';
import { appPackage } from '@/platform/appPackage';
import { readEnv } from './env';

const read = (changes: Record<string, unknown> = {}, origin?: string) =>
  readEnv({ extra: { ...appPackage.extra, ...changes }, origin });

describe('the runtime configuration', () => {
  // `appEnv` goes before `env`, and with both empty the result is `test`. Case matters: `PROD`
  // matches no environment, so its log level falls through to `debug`.
  it.each([
    [
      { appEnv: '', env: '' },
      { ENV: 'test', IS_TEST: true, DEBUG: true, LOG_LEVEL: 'info' },
    ],
    [
      { appEnv: '', env: 'dev' },
      { ENV: 'dev', IS_DEV: true, DEBUG: true, LOG_LEVEL: 'debug' },
    ],
    [
      { appEnv: 'production', env: 'dev' },
      { IS_PROD: true, DEBUG: false, LOG_LEVEL: 'error' },
    ],
    [{ appEnv: 'PROD' }, { IS_PROD: false, IS_TEST: false, IS_DEV: false, DEBUG: false, LOG_LEVEL: 'debug' }],
    [{ assistantSseUrl: '' }, { ASSISTANT_SSE_URL: appPackage.extra.assistantCloudFunctionUrl }],
  ])('%o', (given, expected) => {
    expect(read(given)).toMatchObject(expected);
  });

  it('stops the start at the first required key that is missing', () => {
    // `readEnv` walks its list in order and meets `logoutApiUrl` before `envelopeAesIv`, so that
    // is the key it names. Undefined and empty both count as missing.
    expect(() => read({ envelopeAesIv: undefined, logoutApiUrl: '' })).toThrow(
      '[ENV] Missing required runtime config: logoutApiUrl',
    );
  });

  it.each([
    ['envelopeAesKey', 32],
    ['contentAesKey', 32],
    ['envelopeAesIv', 16],
  ])('stops the start when %s has not %i characters', (key, length) => {
    for (const wrong of [length - 1, length + 1])
      expect(() => read({ [key]: 'k'.repeat(wrong) })).toThrow(`${key} must have ${length} characters`);
  });

  // `localhost.example.com` fails because a port, a slash or the end has to follow `localhost`.
  // `/fn` fails because no origin is given here to complete it.
  it.each([
    ['https://api.example.com/fn', 'prod', true],
    ['http://api.example.com/fn', 'dev', false],
    ['http://127.0.0.1:8787/fn', 'prod', true],
    ['http://localhost.example.com/fn', 'dev', false],
    ['http://192.168.1.5:8787/fn', 'dev', true],
    ['http://192.168.1.5:8787/fn', 'prod', false],
    ['/fn', 'prod', false],
  ])('sends nothing unencrypted over a foreign network: %s in %s', (address, appEnv, isAllowed) => {
    const start = () => read({ mistakeCloudFunctionUrl: address, appEnv });
    if (isAllowed) expect(start().MISTAKE_CLOUD_FUNCTION_URL).toBe(address);
    else expect(start).toThrow('[ENV] mistakeCloudFunctionUrl must be an https address.');
  });

  it('finds services beside the page, under any name of its host', () => {
    // Only keys ending in `Url` or `Origin` are treated as addresses, so this secret keeps its
    // leading slash. The empty `supportUrl` takes over `/legal` as it was given, before the origin
    // was added, and then gets the origin itself.
    const secret = '/looks+like/a/path';
    const given = {
      logoutApiUrl: '/app/logout',
      legalBaseUrl: '/legal',
      supportUrl: '',
      reviewCloudFunctionSecret: secret,
    };
    expect(read(given, 'http://devbox:80')).toMatchObject({
      LOGOUT_API_URL: 'http://devbox:80/app/logout',
      SUPPORT_URL: 'http://devbox:80/legal',
      REVIEW_CLOUD_FUNCTION_SECRET: secret,
    });
  });

  it('keeps test builds away from the accounts of real learners', () => {
    // The capitals show that the host is compared without regard to case.
    const getUserByEventApiUrl = 'https://account.LEXIVO.app/user';
    expect(() => read({ getUserByEventApiUrl, appEnv: 'test' })).toThrow('cannot use a prod domain outside prod');
    expect(read({ getUserByEventApiUrl, appEnv: 'prod' }).GET_USER_BY_EVENT_API_URL).toBe(getUserByEventApiUrl);
  });
});
