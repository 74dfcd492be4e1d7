/*
 * Checks the three submit functions end to end: what their encrypted payloads contain, which
 * missing input they refuse, and what a failed submission leaves in the log. The tests sign a
 * learner in where a stored token is needed and otherwise rely on the storage being empty. Faults
 * are planned per route, so a failure comes from the request itself and not from a replaced
 * function.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { env } from '@/app/config/env';
import { AESUtil } from '@/app/requests/envelope';
import { storage } from '@/app/storage';
import { planFaults, signIn } from '@/testing/learner';
import { FEEDBACK_KINDS } from './feedbackKinds';
import { submitContentErrorApi, submitDictionaryExpansionApi, submitFeedbackApi } from './submissionApi';

/**
 * Silences the expected errors and records them, so that the last test can search them for private
 * text.
 */
const log = vi.spyOn(console, 'error').mockImplementation(() => {});
beforeEach(async () => {
  log.mockClear();
  await storage.clear();
});

describe('what a learner sends in', () => {
  const pictures = [
    { slotKey: 'cover', location: 'c' },
    { slotKey: 'back', location: 'b' },
  ] as const;

  it('arrives in the form that the service knows', async () => {
    const { token } = await signIn();
    // Decrypting what was sent and comparing it with `requestPayload` shows that the returned
    // payload is really the one that left. All three functions return the same promise type, so
    // one helper serves them.
    const sent = async (submission: ReturnType<typeof submitFeedbackApi>) => {
      const { requestPayload, encryptedPayload, responseData } = await submission;
      expect(responseData.success).toBe(true);
      expect(JSON.parse(AESUtil.decrypt(encryptedPayload))).toEqual(requestPayload);
      return requestPayload;
    };

    expect(await sent(submitFeedbackApi({ content: ' 太快了 ', type: 'complaint', timestamp: 1 }))).toEqual({
      token,
      content: '太快了',
      type: FEEDBACK_KINDS.complaint.sentAs,
      timestamp: 1,
    });
    // A `wid` of 0 is a real word: it becomes the text '0', which isn't empty, so the type is
    // 'word' and not 'sentence'.
    expect(await sent(submitContentErrorApi({ wid: 0, selected: ['spelling'], english: ' cat ' }))).toMatchObject({
      type: 'word',
      wsId: '0',
      issueTypes: ['spelling_error'],
      sourceContent: 'cat',
      issueDetails: '',
    });
    expect(
      await sent(
        submitDictionaryExpansionApi(
          { resourceName: 'A', resourceType: 'needCollect', uploadedImageResults: pictures },
          token,
        ),
      ),
    ).toMatchObject({ resourceStatus: 'Unavailable', coverImage: 'c', backCover: 'b', chapterCover: '' });
  });

  it('is asked for what is missing before anything is sent', async () => {
    await expect(submitFeedbackApi({ content: ' ' })).rejects.toThrow('请先输入反馈内容');
    await expect(submitFeedbackApi({ content: 'a' })).rejects.toThrow('请先登录后再提交反馈');
    // Only the cover is in this slice, so the request for a book to collect fails on the missing
    // back.
    const book = { resourceName: 'A', uploadedImageResults: pictures.slice(0, 1) };
    await expect(submitDictionaryExpansionApi({ ...book, resourceType: 'needCollect' }, 'any')).rejects.toThrow(
      '请先上传封面和封底',
    );
    await expect(submitDictionaryExpansionApi({ ...book, resourceType: 'hasResource' }, 'any')).rejects.toThrow(
      '请先填写网盘链接',
    );
  });

  it('is not reported as sent when it was not, and stays out of the log', async () => {
    await storage.set('@auth_token', 'dead-token');
    await expect(submitFeedbackApi({ content: 'private' })).rejects.toThrow('登录状态已失效，请重新登录');
    await planFaults({ route: new URL(env.FEEDBACK_API_URL).pathname, outcome: 'cut' });
    await expect(submitFeedbackApi({ content: 'private' })).rejects.toThrow();
    expect(JSON.stringify(log.mock.calls)).not.toMatch(/private|dead-token/);
  });
});
