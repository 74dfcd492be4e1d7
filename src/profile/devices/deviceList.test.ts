/*
 * Checks the way from a raw reply to grouped devices with icons. Two sample records, a phone and a
 * browser, are wrapped, repeated and marked in different ways, and the cases pin down which list
 * is found, how times are read, which device counts as the current one and which icon fits.
 */
import { describe, expect, test } from 'vitest';
import { getLoginDeviceInfo } from '@/data/learner/deviceInfo';
import { resolveDeviceIcon } from './brands';
import { buildDeviceGroups, normalizeDateText, normalizeDeviceList } from './deviceList';

const phone = { _id: 'r1', deviceId: 'A1', deviceName: 'HUAWEI', clientType: 'app', clientName: 'Android端' };
/**
 * Deliberately ambiguous: its name "app" would fit a phone and its model names two browsers, so
 * the cases depend on the order of the checks.
 */
const web = { _id: 'r2', deviceId: 'w', clientType: 'web', deviceModel: 'Edge on Chrome', clientName: 'app' };
const list = [phone, web];

describe('the list is found', () => {
  test.each([
    ['bare', list],
    ['inside', { success: true, data: list }],
    ['deeper', { data: { list } }],
    ['deepest', { data: { result: { devices: list } } }],
    ['after this device alone', { current: phone, data: { list } }],
  ])('%s', (_where, reply) => expect(normalizeDeviceList(reply).map(({ id }) => id)).toEqual(['A1', 'w']));

  test('but nothing is made up', () => {
    // The reply is at depth 0 and the object holding the list at depth 4, so the list itself is at
    // depth 5, one beyond the limit.
    expect(normalizeDeviceList({ a: { b: { c: { d: { list } } } } })).toEqual([]);
    expect(normalizeDeviceList(['A1', 2])).toEqual([]);
    expect(normalizeDeviceList({ data: phone })).toHaveLength(1);
    // The third record has the id A1 again. The first one is kept, so the title "again" doesn't
    // appear.
    const repeated = normalizeDeviceList([phone, web, { ...phone, deviceName: 'again' }]);
    expect(repeated.map(({ title }) => title)).toEqual(['HUAWEI', 'Edge on Chrome']);
  });
});

test('a record without an id is listed, yet nobody is asked to sign out device "0"', () => {
  // The field appVersion is enough to be taken for a device. Its place in the list serves as the
  // id, but recordId stays empty, and signing out is refused without it.
  expect(normalizeDeviceList([{ appVersion: '1' }])[0]).toMatchObject({ id: '0', recordId: '', title: '设备 1' });
  expect(normalizeDeviceList([phone])[0]).toMatchObject({ recordId: 'r1', title: 'HUAWEI' });
});

test('seconds, milliseconds and texts of them are one moment; other texts stay', () => {
  const moment = normalizeDateText(1_700_000_000_000);
  // The day and the hour depend on the time zone of the machine, so the pattern leaves the hour
  // open and allows the 14th or the 15th.
  expect(moment).toMatch(/^2023\/11\/1[45] \d\d:13:20$/);
  expect([1_700_000_000, '1700000000', '1700000000000'].map(normalizeDateText)).toEqual([moment, moment, moment]);
  expect([null, '', '2026-01-01T00:00:00Z'].map(normalizeDateText)).toEqual(['', '', '2026-01-01T00:00:00Z']);
});

test('this device comes first, whatever else is marked', () => {
  const items = normalizeDeviceList([{ ...phone, isCurrent: true }, web]);
  const marked = (deviceId: string) =>
    buildDeviceGroups(items, deviceId).map(({ key, items: own }) => [key, own[0]?.isCurrent]);
  // "R2" equals the browser's _id except for its case, and this match outweighs the mark on the
  // phone. With an empty id below, only the mark is left to decide.
  expect(marked('R2')).toEqual([
    ['browser', true],
    ['mobile', false],
  ]);
  expect(marked('')).toEqual([
    ['mobile', true],
    ['browser', false],
  ]);
});

test('a laptop that signs in is listed as a browser', async () => {
  const [group] = buildDeviceGroups(normalizeDeviceList([await getLoginDeviceInfo()]), '');
  expect(group).toMatchObject({ key: 'browser', items: [{ clientName: '网页端' }] });
});

test('the first brand that fits gives the icon', () => {
  // The maker HUAWEI is only in deviceName. As clientName is filled, kindOf sees "Android端"
  // instead, and the phone gets the Android sign.
  const [phoneIcon, webIcon] = normalizeDeviceList(list).map(resolveDeviceIcon);
  expect(phoneIcon).toMatchObject({ sign: 'android' });
  expect(webIcon).toMatchObject({ sign: 'microsoft-edge' });
});
