/*
 * Checks that saving the profile merges the learner's edit with a change made on another device
 * meanwhile. Each case signs in, opens the form, changes the account in the cloud behind the
 * form's back, edits one text and saves; then the cloud and the store must agree.
 */
import { act, renderHook } from '@testing-library/react';
import { expect, test } from 'vitest';
import { mapCloudUserToLocalUser } from '@/data/learner/learner';
import { userApi } from '@/data/user/accountApi';
import { useUserStore } from '@/data/user/useUserStore';
import { signIn } from '@/testing/learner';
import { useProfileEditor } from './useProfileEditor';

test.each([
  ['a name', { nickname: '小满' }, { signature: '每天十个词' }],
  ['a signature', { signature: '每天十个词' }, { nickname: '小满' }],
  ['a name that is changed here, too,', { nickname: '大满', signature: '每天十个词' }, { nickname: '小满' }],
])('%s from another device stays when only the other text is changed here', async (_, there, here) => {
  const { userId } = await signIn();
  const user = mapCloudUserToLocalUser(await userApi.getUserInfo(userId))!;
  const { nickname, signature } = user;
  useUserStore.getState().initUser(user);
  const { result } = renderHook(useProfileEditor);
  act(() => result.current.handleOpenEditModal());
  // This must come after the store has its user: the store then still holds the old texts, which
  // serve as the base of the merge. In the third case the cloud has 大满 and the form 小满, and the
  // learner's own edit wins.
  await userApi.updateProfile(userId, { nickname, signature, ...there });

  if ('nickname' in here) act(() => result.current.setEditNickname(here.nickname));
  if ('signature' in here) act(() => result.current.setEditSignature(here.signature));
  await act(() => result.current.handleSaveProfile());
  const both = { nickname: '小满', signature: '每天十个词' };
  expect(await userApi.getUserInfo(userId)).toMatchObject(both);
  expect(useUserStore.getState().user).toMatchObject(both);
});
