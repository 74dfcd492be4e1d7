/*
 * Follows whole submissions, from a dialog's form to the letter that the service receives,
 * including the upload of pictures. The network spy only records requests and lets them through,
 * so the helpers can read back and decrypt what was sent. Each test starts with empty storage and
 * empty records, and signs in its own learner.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { env } from '@/app/config/env';
import { AESUtil } from '@/app/requests/envelope';
import { storage } from '@/app/storage';
import { planFaults, signIn } from '@/testing/learner';
import { NETWORK_FAILED } from '@/app/requests/errorWording';
import { emptyForm } from './bookRequest/bookRequestRules';
import { FEEDBACK_KINDS } from './feedbackKinds';
import { type AddBookFormResult, submitBookRequest, submitFeedback } from './submissions';

const log = vi.spyOn(console, 'error').mockImplementation(() => {});
/**
 * Without a mock implementation, the spy still calls the real `fetch`.
 */
const network = vi.spyOn(globalThis, 'fetch');
beforeEach(async () => {
  await storage.clear();
  log.mockClear();
  network.mockClear();
});

const bodiesSentTo = (address: string): string[] =>
  network.mock.calls.filter(([to]) => to === address).map(([, options]) => String(options?.body));
/**
 * A body is parsed twice: first as the JSON string around the encrypted text, then, after
 * decryption, as the payload itself.
 */
const lettersTo = (address: string) =>
  bodiesSentTo(address).map((body) => JSON.parse(AESUtil.decrypt(JSON.parse(body))));
const logged = () => JSON.stringify(log.mock.calls);

// The smallest possible PNG picture.
const PNG =
  'data:image/png;base64,iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==';
const photo = (name: string) => ({ uri: PNG, name, type: 'image/png', size: 70 });

/**
 * The name holds characters that would change a path, and the link holds a code that must not turn
 * up in the log, although a request of this type doesn't send the link.
 */
const request: AddBookFormResult = {
  ...emptyForm,
  resourceName: '../七年级 上册?',
  resourceType: 'needCollect',
  netdiskUrl: 'https://pan.example/x code: secret',
  uploadedFiles: { cover: photo('a.PNG'), back: photo('b.png'), wordlist: null },
};

it('feedback arrives, or says what to do', async () => {
  const complaint = { type: 'complaint', content: '太快了' } as const;
  await expect(submitFeedback(complaint)).rejects.toThrow('请先登录后再提交反馈');
  const { token } = await signIn();
  expect(await submitFeedback(complaint)).toBe('反馈提交成功，感谢你的反馈！');
  expect(lettersTo(env.FEEDBACK_API_URL)).toMatchObject([
    { token, content: '太快了', type: FEEDBACK_KINDS.complaint.sentAs },
  ]);

  await planFaults({ route: 'feedback', outcome: 'lose request' });
  await expect(submitFeedback({ type: 'suggestion', content: '悄悄话' })).rejects.toThrow(NETWORK_FAILED);
  expect(logged()).not.toContain('悄悄话');
});

describe('a request for a book', () => {
  it('takes its pictures along, under names that lead nowhere else', async () => {
    const { phone, userId } = await signIn();
    expect(await submitBookRequest(request, { userId, mobile: phone })).toBe('提交成功！');

    const keys = bodiesSentTo(env.USER_DATA_CLOUD_FUNCTION_URL).map((body) => JSON.parse(body).key);
    // In '../七年级 上册?' the two dots, the slash, the space and the question mark each become "_".
    // With the separator after the phone number, that makes four underscores before the name, and
    // one more before the slot's key.
    const folder = `web/user/uploadsBook/${phone}____七年级_上册_`;
    expect(keys).toEqual([
      expect.stringMatching(new RegExp(`^${folder}_cover_\\d+$`)),
      expect.stringMatching(new RegExp(`^${folder}_back_\\d+$`)),
    ]);
    const [letter] = lettersTo(env.DICTIONARY_EXPANSION_API_URL);
    expect(letter).toMatchObject({ resourceStatus: 'Unavailable', chapterCover: '' });
    const stored = await fetch(letter.backCover);
    // The picture was picked as a PNG, but it is stored as WebP.
    expect([stored.status, stored.headers.get('content-type')]).toEqual([200, 'image/webp']);
  });

  it("is never sent under another learner's number", async () => {
    const { phone, userId, token } = await signIn();
    // The delay holds the uploads open long enough for a second learner to sign in. The test waits
    // for the first PUT, because by then the first learner's token must have been read. The letter
    // has to carry that token, not the newer one.
    await planFaults({ route: 'PUT /files', delayMs: 200 });
    const sending = submitBookRequest(request, { userId, phone });
    await vi.waitFor(() => expect(network.mock.calls.some(([, options]) => options?.method === 'PUT')).toBe(true));
    await signIn();
    await sending;
    expect(lettersTo(env.DICTIONARY_EXPANSION_API_URL)).toMatchObject([{ token }]);
  });

  it('is not sent without its pictures', async () => {
    const { phone, userId } = await signIn();
    // Only one upload is refused, and that is enough to stop the whole request.
    await planFaults({ route: 'PUT /files', times: 1, outcome: 503 });
    await expect(submitBookRequest(request, { userId, phone })).rejects.toThrow('文件上传失败，请稍后重试');
    // This user has an id but no phone number, and a picture's key needs both.
    await expect(submitBookRequest(request, { userId })).rejects.toThrow('请先登录后再上传图片');
    expect(lettersTo(env.DICTIONARY_EXPANSION_API_URL)).toEqual([]);
    expect(logged()).toMatch(/_(cover|back)_/); // both pictures are sent at once, and either can be refused
    expect(logged()).not.toContain('secret');
  });

  it('needs no pictures, and no more than a session, when there is a link', async () => {
    await signIn();
    const { uploadedFiles } = emptyForm;
    // With neither pictures nor a user, the check for an id and a phone number is skipped, and the
    // stored token is enough.
    expect(await submitBookRequest({ ...request, resourceType: 'hasResource', uploadedFiles }, null)).toBe(
      '提交成功！',
    );
  });
});
