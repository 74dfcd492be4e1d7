/*
 * Tests the profile rules: how texts are measured and cut, which message an edit gets, and how the
 * moderation's reply is split into errors and accepted values.
 */
import { describe, expect, test } from 'vitest';
import { getProfileTextLength, PROFILE_TEXT_LIMITS } from '@/app/values/writtenText';
import type { User } from '@/data/learner/learner';
import { checkProfile, formatProfileTextLength, limitProfileTextByLength, readModeration } from './profileRules';

/**
 * The spaces around the signature matter: an edit to the same words without them must still count
 * as no change.
 */
const user = { nickname: '小满', signature: ' 每天十个词 ', phone: '13800000001' } as User;

/**
 * Taken from the shared limits, so the texts below stay exactly one character too long if a limit
 * changes.
 */
const { nickname: most, signature: mostSigned } = PROFILE_TEXT_LIMITS;

describe('a name', () => {
  test.each([
    ['abc', 1.5, '1'],
    ['学习abc', 3.5, '3'],
    ['😀', 1, '1'],
    [undefined, 0, '0'],
  ])('%s takes the room of %s', (text, length, shown) => {
    // A Chinese character counts as 1 and a Latin letter as 0.5, so 学习abc is 2 + 1.5 = 3.5, and
    // the shown length is rounded down to 3.
    expect(getProfileTextLength(text)).toBe(length);
    expect(formatProfileTextLength(text)).toBe(shown);
  });

  test('ends before the character that would be too much', () => {
    // Six letters fill the limit of 3, and the seventh would make 3.5.
    expect(limitProfileTextByLength('abcdefg', 3)).toBe('abcdef');
    expect(limitProfileTextByLength('每天学a', 3)).toBe('每天学');
  });
});

test.each([
  ['', '', false, '昵称不能为空'],
  ['字'.repeat(most + 1), '', false, `昵称最多 ${most} 个字（2个英文算1个字）`],
  ['小满', '字'.repeat(mostSigned + 1), false, `个性签名最多 ${mostSigned} 个字（2个英文算1个字）`],
  ['小满', '每天十个词', false, '你还没有修改任何内容'],
  ['小满', '每天十个词', true, undefined],
  ['大满', '每天十个词', false, undefined],
])('"%s", "%s" and a new picture: %s', (nickname, signature, hasNewAvatar, message) => {
  // `checkProfile` returns null when saving is allowed, which `?.` turns into the undefined of the
  // last two rows.
  expect(checkProfile({ nickname, signature }, hasNewAvatar, user)?.message).toBe(message);
});

test('only what the moderation accepted becomes the learner’s', () => {
  // Only the name and the avatar are refused below, so the signature, which gets no verdict,
  // counts as accepted.
  const sent = { nickname: '客服', signature: '新的' };
  const refused = { nickname: { status: 'rejected', reason: '不能冒充' }, avatar: { status: 'failed' } };
  expect(readModeration({ data: refused }, sent)).toEqual({
    errors: { nickname: '不能冒充', signature: '', avatar: '头像未通过审核' },
    accepted: { signature: '新的' },
    refusals: '昵称：不能冒充\n头像：头像未通过审核',
  });
  // The ids in the cloud's reply must not replace the learner's own, which every request needs.
  const cloud = { _id: 'x', id: 'x', userId: 'x', nickname: '客服', signature: '', avatar: 'https://a/b' };
  // A pending name is kept, and the cloud's empty signature wins over the one that was sent.
  expect(readModeration({ data: { user: cloud, nickname: { status: 'pending' } } }, sent)).toMatchObject({
    accepted: { nickname: '客服', signature: '', avatar: 'https://a/b' },
    refusals: '',
  });
});
