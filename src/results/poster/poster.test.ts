/*
 * Checks the poster's rules, the wording of sharing failures and the caching of invite codes. The
 * rules are pure and take a fixed chance instead of a random one. The invite code test talks to a
 * small local server and counts its requests.
 */
import { expect, test } from 'vitest';
import { env } from '@/app/config/env';
import { STORAGE_KEYS } from '@/app/config/constants';
import { storage } from '@/app/storage';
import { serve } from '@/testing/server';
import { fetchMyInviteCode } from './inviteCode';
import { pickVariant, posterTextSizes, resolveShareGrade, shareAddress } from './posterRules';
import { capturePosterImage, isWechatShareConfigured, shareImageToTimeline, toShareFriendlyMessage } from './sharing';

test('the best grade for no mistake, the last one where nothing is known', () => {
  // NaN fails each comparison and "99" is not a number, so both end at the last grade, like 0.
  expect([100, 0, Number.NaN, '99'].map(resolveShareGrade).join('')).toBe('SDDD');
});

test('the address carries the invite code', () => {
  expect(shareAddress('https://a.b/get', ' ab c ')).toBe('https://a.b/get?iv=AB%20C');
  expect(shareAddress('https://a.b/get?x=1', 'ab')).toBe('https://a.b/get?x=1&iv=AB');
  expect([shareAddress('https://a.b/get', ''), shareAddress('', 'ab')]).toEqual(['https://a.b/get', '']);
});

test('a poster without a wish gets any background, and letters that suit its width', () => {
  expect(pickVariant('green')).toBe('green');
  // With three variants, 0.5 gives 1.5 and so index 1, and 0.99 gives 2.97 and so index 2.
  expect([0, 0.5, 0.99].map((chance) => pickVariant('random', () => chance))).toEqual(['red', 'green', 'system']);
  // Width 0 means not measured yet and gives the default 14. For 200 the result 7.6 is raised to
  // 11, and for 1000 the result 38 is lowered to 18.
  expect([0, 200, 1000].map((width) => posterTextSizes(width).name)).toEqual([14, 11, 18]);
});

test('whatever fails while sharing, the learner hears what to do', async () => {
  const failureOf = (work: Promise<unknown>) =>
    work.then(
      () => null,
      (error: unknown) => error,
    );
  const early = await failureOf(capturePosterImage({ current: null }));
  expect(toShareFriendlyMessage(early, '暂时无法保存海报，请稍后重试')).toBe('暂时无法保存海报，请稍后重试');
  expect(isWechatShareConfigured()).toBe(false);
  expect(await failureOf(shareImageToTimeline('file://x'))).toMatchObject({ code: 'E_INVALID_APP_ID' });
  expect(toShareFriendlyMessage({ userInfo: { code: 'E_WECHAT_NOT_INSTALLED' } })).toContain('未检测到微信');
  expect(toShareFriendlyMessage(null)).toBe('操作未完成，请稍后重试');
});

test('an invite code is asked for once, and again only while there is none', async () => {
  const codes = ['', ' ab12 ', 'other'];
  let requests = 0;
  // `requests` is both the counter and the index of the next reply. The call without a token sends
  // nothing, so the two simultaneous calls share the first, empty reply. An empty code isn't
  // cached, so the next call gets " ab12 ", and the one after that is answered from the cache with
  // the count still at 2.
  env.AUTH_CLOUD_FUNCTION_URL = await serve(() => [200, { success: true, data: { inviteCode: codes[requests++] } }]);
  expect(await fetchMyInviteCode({ id: '1' }), 'nobody is signed in').toBe('');
  await storage.set(STORAGE_KEYS.TOKEN, 'token');
  expect(await Promise.all([fetchMyInviteCode({ id: '1' }), fetchMyInviteCode({ id: '1' })])).toEqual(['', '']);
  expect(await fetchMyInviteCode({ id: '1' })).toBe('AB12');
  expect([await fetchMyInviteCode({ id: '1' }), requests]).toEqual(['AB12', 2]);
  expect(await fetchMyInviteCode({ _id: '2' }), 'another learner has another code').toBe('OTHER');
});
