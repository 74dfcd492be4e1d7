/*
 * Checks that encrypted texts open again, are recognised by their form and are read like plain
 * JSON, and that malformed ones give the expected errors.
 */
import { describe, expect, it } from 'vitest';
import { decryptText, encryptText, isEncryptedFormat, smartDecryptJSON } from './encryption';

const IV = '0123456789abcdefABCDEF0123456789';

describe('protected texts', () => {
  it.each(['', '0', '学习 English 🎉'])('open again with the same key: "%s"', (text) => {
    const [first, second] = [encryptText(text), encryptText(text)];
    expect(first).not.toBe(second);
    expect(first).toMatch(/^[0-9a-f]{32}:[0-9a-f]+$/);
    // The vector's hexadecimal digits may be upper case, though encryption writes them in lower
    // case.
    expect(decryptText(second.replace(/^.{32}/, (iv) => iv.toUpperCase()))).toBe(text);
  });

  // Only the single colon and the 32 digits before it decide; what follows may be empty or no
  // hexadecimal at all.
  it.each([
    [`${IV}:`, true],
    [`${IV}:anything`, true],
    [`${IV}:a:b`, false],
    [`${IV.slice(1)}:ab`, false],
    ['{"a":1}', false],
    [null, false],
  ])('are told by their form: %s', (value, expected) => {
    expect(isEncryptedFormat(value)).toBe(expected);
  });

  it('say what is wrong with a text that is none', () => {
    expect(() => decryptText('a:b:c')).toThrow('加密数据格式错误，应为 "iv:encryptedText" 格式');
    expect(() => decryptText('12:34')).toThrow('IV长度错误，应为32个十六进制字符');
    expect(() => decryptText(`${IV}:${'00'.repeat(16)}`)).toThrow();
  });

  it('are read like plain ones', async () => {
    expect(await smartDecryptJSON('{"a":1}')).toEqual({ a: 1 });
    expect(await smartDecryptJSON(encryptText('{"a":1}'))).toEqual({ a: 1 });
    await expect(smartDecryptJSON('<html>')).rejects.toThrow('数据既不是有效的JSON格式，也不是加密格式');
  });
});
