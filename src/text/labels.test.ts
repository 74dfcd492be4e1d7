/*
 * Checks that grammar labels as written are reduced to known ones, and that the colours follow the
 * reduced label.
 */
import { expect, it } from 'vitest';
import { normalizePOSLabel, normalizeRoleLabel, resolvePOSPalette, resolveRolePalette } from './labels';

// 助动词+实义动词 contains three known labels, since 动词 is inside both parts, so the first one wins over
// the longest. An inherited property name such as constructor must not count as known.
it.each([
  ['名词短语', '名词'],
  ['及物动词', '动词'],
  ['情态动词(modal)', '情态动词'],
  ['代词/名词', '代词'],
  ['助动词+实义动词', '助动词'],
  [' 标点 ', '标点'],
  ['其他名词', '名词'],
  ['verb', '其他'],
  ['constructor', '其他'],
  ['--', '--'],
  ['  ', ''],
  [undefined, ''],
])('the part of speech %j is %j', (label, canonical) => expect(normalizePOSLabel(label)).toBe(canonical));

it.each([
  ['宾语从句', '宾语'],
  ['主语补足语(表语)', '主语'],
  ['形式主语 主语 谓语', '形式主语'],
  ['间接宾语', '间接宾语'],
  ['subject', '其他'],
  ['()', '()'],
])('the role %j is %j', (label, canonical) => expect(normalizeRoleLabel(label)).toBe(canonical));

it('colours a label by what it stands for', () => {
  expect(resolvePOSPalette('及物动词', true)).toEqual({ bg: '#C6005C80', text: '#FFFFFF' });
  expect(resolvePOSPalette('')).toEqual({ bg: '#D1D5DC', text: '#1D1B20' });
  expect(resolveRolePalette('宾语从句')).toEqual(resolveRolePalette('直接宾语'));
  expect(resolveRolePalette('()')).toEqual(resolveRolePalette('subject'));
});
