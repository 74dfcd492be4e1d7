/*
 * Checks how a service's answer is turned into fields and judged, and which address a call goes
 * to. The tables feed encrypted, plain, broken and foreign texts to the decoding functions, which
 * need no server. The last test changes the shared `env` for its own duration.
 */
import { describe, expect, it } from 'vitest';
import { env } from '@/app/config/env';
import {
  AESUtil,
  decodeAesPayload,
  envelopeTo,
  isBusinessResponseSuccess,
  normalizeEncryptedResponse,
  parseMaybeEncryptedJsonResponse,
} from './envelope';

/**
 * A string is encrypted as it stands and anything else as JSON, so `sealed('好')` decrypts to 好
 * without quotation marks.
 */
const sealed = (value: unknown) => AESUtil.encrypt(typeof value === 'string' ? value : JSON.stringify(value));

describe('a reply', () => {
  it.each([
    [sealed('好'), '好'],
    [sealed([1]), [1]],
    [sealed(''), sealed('')],
    ['plain', 'plain'],
    ['', ''],
    [7, 7],
  ])('may hold encrypted or plain values: %o', (value, expected) => {
    // An encrypted empty text comes back as its ciphertext, since an empty result counts as not
    // decrypted.
    expect(decodeAesPayload(value)).toEqual(expected);
  });

  it.each([
    [
      { success: true, message: sealed('好'), data: sealed({ a: 1 }) },
      { message: '好', data: { a: 1 } },
    ],
    [{ success: false, message: sealed({ message: '不行' }) }, { message: '不行' }],
    [
      { success: false, data: sealed('过期') },
      { message: '过期', data: '过期' },
    ],
    [
      { success: true, data: sealed('过期') },
      { message: undefined, data: '过期' },
    ],
  ])('says what it says, wherever it says it: %o', (reply, expected) => {
    // Spreading `reply` first means that fields missing from `expected`, such as `success`, must
    // come through unchanged.
    expect(normalizeEncryptedResponse(reply)).toEqual({ ...reply, ...expected });
  });

  it.each([
    ['', {}],
    ['{"code":0}', { code: 0, data: undefined, message: undefined }],
    [sealed({ success: false, message: '满' }), { success: false, message: '满' }],
    [JSON.stringify(sealed({ success: false, message: '满' })), { success: false, message: '满' }],
    ['busy', { success: false, message: 'busy' }],
    [sealed('好'), { message: '好' }],
    ['{"portal":"login"}', { success: false, portal: 'login' }],
    ['[1]', [1]],
    ['\n<!DOCTYPE html><title>欢迎</title>', { success: false }],
    ['{"success":false,"mess', { success: false }],
    [`"${sealed({ success: false })}`, { success: false }],
  ])('is read in every form it may have: %s', (text, expected) => {
    // A text with an opening quotation mark, brace or bracket that doesn't parse is a failure
    // without a message, whereas the bare word `busy` becomes the message.
    expect(parseMaybeEncryptedJsonResponse(text)).toEqual(expected);
  });

  it.each([
    [{ success: true }, true],
    [{ success: '1', code: 500 }, true],
    [{ success: '0' }, false],
    [{ success: 'maybe' }, false],
    [{ success: null, code: '200' }, true],
    [{ code: ' ' }, true],
    [{ code: 500 }, false],
    [{}, true],
  ])('is a success or not: %o', (reply, expected) => {
    // A filled `success` outranks `code`, so '1' wins over 500, while null leaves the decision to
    // `code`.
    expect(isBusinessResponseSuccess(reply)).toBe(expected);
  });
});

it.each([
  ['https://api.example.com:8443/fn/auth?x=1', 'https://api.example.com:8443/app/api/invite/my-code'],
  ['api/fn/', 'api/fn/app/api/invite/my-code'],
])('the account service has its paths on the host of the auth function: %s', (base, expected) => {
  const { AUTH_CLOUD_FUNCTION_URL } = env;
  // `envelopeTo` reads `env` at the time of the call, so changing the object in place is enough.
  Object.assign(env, { AUTH_CLOUD_FUNCTION_URL: base });
  expect(envelopeTo('/app/api/invite/my-code', {}).address).toBe(expected);
  Object.assign(env, { AUTH_CLOUD_FUNCTION_URL });
});
