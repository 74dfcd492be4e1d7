/*
 * Checks how a cloud account becomes the local record, and how roles of different shapes become
 * one string. The first table feeds mapCloudUserToLocalUser() partial accounts, so its rows show
 * the fallbacks and defaults; the second calls normalizeUserRoles() directly.
 */
import { expect, test } from 'vitest';
import { unnamed } from '@/app/values/phoneNumber';
import { mapCloudUserToLocalUser, normalizeUserRoles } from './learner';

const phone = '13800001234';

test.each([
  [
    'an account known by its mobile number alone',
    { mobile_no: phone },
    {
      phone,
      userId: `user-${phone}`,
      id: `user-${phone}`,
      username: unnamed(phone),
      nickname: '',
      signature: '',
      avatarAuditStatus: 'approved',
      identity: null,
      createdAt: null,
      roles: 'user',
    },
  ],
  [
    'an account without a phone',
    { _id: 'a1', sub: 'b2' },
    { phone: '', userId: null, id: 'a1', username: unnamed('') },
  ],
  [
    'older names of the fields, where the newer ones are empty',
    {
      phone: '',
      mobile: phone,
      nickname: '',
      nick_name: 'Anna',
      bio: '加油',
      create_time: 5,
      avatar: 'a.png',
      grade: 7,
    },
    { phone, nickname: 'Anna', username: 'Anna', signature: '加油', createdAt: 5, avatar: 'a.png', grade: 7 },
  ],
  ['that a password is set, never what it is', { ferrolin_password: 'c2FsdDpoYXNo' }, { ferrolin_password: 'set' }],
  ['that none is set, where the cloud sent blanks', { ferrolin_password: '  ' }, { ferrolin_password: '' }],
])('the record keeps %s', (_what, cloudUser, expected) => {
  // toMatchObject() compares just the fields a row lists, so a row can leave out what it isn't
  // about.
  expect(mapCloudUserToLocalUser(cloudUser)).toMatchObject(expected);
});

test('what is no account gives no record', () => {
  // An array is an object in JavaScript, too, so it needs its own case here.
  for (const nothing of [null, undefined, 'user', ['user']]) expect(mapCloudUserToLocalUser(nothing)).toBeNull();
});

// Lists lose their blanks and strings their outer spaces; whatever leaves no name, even a number,
// gives "user".
test.each([
  [['admin', ' ', null, ' streamer'], 'admin,streamer'],
  [[], 'user'],
  [' admin,streamer ', 'admin,streamer'],
  ['  ', 'user'],
  [7, 'user'],
])('roles %j read %s', (roles, expected) => expect(normalizeUserRoles(roles)).toBe(expected));
