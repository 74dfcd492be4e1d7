/*
 * Feeds samples to the validators and to the rules for a new password. The first table gives each
 * validator values to accept and values to refuse, so a pattern that becomes too loose or too
 * strict shows up. The password samples take their lengths from the limits in use. The last table
 * covers `checkNewPassword`, whose message can name a problem that its field errors leave out.
 */
import { expect, test } from 'vitest';
import { checkNewPassword, MIN_LENGTH, MAX_LENGTH, NEW_PASSWORD_REFUSED, PASSWORD_RULE } from './newPassword';
import {
  getPasswordStrength,
  isEmpty,
  isNumber,
  isPositiveInteger,
  isValidEmail,
  isValidIdCard,
  isValidPassword,
  isValidPhone,
  isValidUrl,
  isValidUsername,
} from './validators';

/**
 * The good identity number has a weighted sum with remainder 2 modulo 11, which picks X. The bad
 * ones have a wrong check character, month 13, a year in the 1800s, or only 16 characters.
 */
const inputs = {
  phone: [isValidPhone, ['13800000000', '19912345678'], ['', null, '12800000000', '+8613800000000', '138-0000-0000']],
  email: [isValidEmail, ['a@b.c', '学习@例子.中国'], ['', 'a@b', 'a@@b.c', 'a b@c.d', '@b.c']],
  password: [isValidPassword, ['Abcdefg1', 'Abcdefg1@'], ['', 'Abcdef1', 'abcdefg1', 'Abcdefg1#']],
  username: [isValidUsername, ['abc', 'Lexi_2026'], ['', 'ab', 'a'.repeat(21), 'lexi-1']],
  'identity number': [
    isValidIdCard,
    ['11010519491231002X', '11010519491231002x'],
    [undefined, '110105194912310021', '11010519491331002X', '11010518491231002X', '1101051949123100'],
  ],
  url: [isValidUrl, ['https://lexivo.example/a?b', 'lexivo://home'], ['', undefined, 'lexivo.example']],
  'empty value': [isEmpty, [null, undefined, ' \n', [], {}], [0, false, 'a', [''], { a: undefined }]],
  number: [isNumber, [0, Infinity, ' 1.5 ', '-2e3'], [NaN, '', ' ', '12a', null, [1], true]],
  'positive whole number': [isPositiveInteger, ['3', 7], ['3.5', 0, '', -1, null, 'a']],
} satisfies Record<string, [test: (value: any) => boolean, good: unknown[], bad: unknown[]]>;

test.each(Object.entries(inputs))('tells a %s from anything else', (_name, [isValid, good, bad]) => {
  expect(good.filter((value) => !isValid(value as any))).toEqual([]);
  expect(bad.filter((value) => isValid(value as any))).toEqual([]);
});

// The scores are 0, 2, 4 and 6 of six points: "Abcdefg1" lacks twelve characters and a symbol.
test.each([
  ['', 'weak'],
  ['abcdefgh', 'weak'],
  ['Abcdefg1', 'medium'],
  ['Abcdefghij1!', 'strong'],
])('the password "%s" is %s', (password, strength) => {
  expect(getPasswordStrength(password)).toBe(strength);
});

test('a password for signing in has four kinds of characters, and neither too few nor too many of them', () => {
  const ofLength = (length: number, start = 'aB1!', filler = 'x') => start.padEnd(length, filler);
  const good = [ofLength(MIN_LENGTH), ofLength(MIN_LENGTH, 'aB1密'), ofLength(MAX_LENGTH)];
  // Repeats the last character, since the usual filler "x" would give "AB1!" the small letter it
  // must lack.
  const weak = ['aB1x', 'ab1!', 'AB1!'].map((start) => ofLength(MIN_LENGTH, start, start.at(-1)));
  const bad = [
    ...weak,
    ofLength(MIN_LENGTH, 'aBc!'),
    ofLength(MIN_LENGTH - 1),
    ofLength(MAX_LENGTH + 1),
    `${ofLength(MIN_LENGTH - 1)}\n`,
  ];
  // The filter keeps the order, so this proves both that good ones pass and that bad ones fail.
  expect([...good, ...bad].filter((password) => PASSWORD_RULE.test(password))).toEqual(good);
});

test.each([
  [
    { code: '', password: '', confirmPassword: '' },
    ['请输入验证码', '请输入新密码', '请再次输入新密码'],
    '请输入验证码。',
  ],
  [
    { code: '1', password: 'abc', confirmPassword: 'abd' },
    ['', '', '两次输入的密码不一致'],
    `${NEW_PASSWORD_REFUSED}。`,
  ],
  [
    { code: '1', password: 'aB1!xyxyxy', confirmPassword: 'aB1!xyxyxy ' },
    ['', '', '两次输入的密码不一致'],
    '两次输入的密码不一致。',
  ],
  [{ code: '1', password: 'aB1!xyxyxy', confirmPassword: 'aB1!xyxyxy' }, ['', '', ''], ''],
])('a new password %o is judged field by field', (entered, errors, message) => {
  const result = checkNewPassword(entered);
  // Relies on the order in which `checkNewPassword` lists its fields: code, password,
  // confirmPassword.
  expect(Object.values(result.errors)).toEqual(errors);
  expect(result.message).toBe(message);
});
