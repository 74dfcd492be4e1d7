/*
 * Checks how an answer device connects to a learner's session. Two tables run the pure rules for
 * reading a short code and for recognising an error that ends a binding. The long test then takes
 * one device through opening, binding, a lost request and a wrong code, replaces it with a second
 * device, and finally unbinds the learner. Its steps build on each other, so their order matters.
 */
import { SHORT_CODE_LENGTH } from '@/app/values/shortCode';
import { afterEach, expect, it, vi } from 'vitest';
import { NETWORK_FAILED, requestError } from '@/app/requests/errorWording';
import { storage } from '@/app/storage';
import { learnAssistantApi as api } from '@/study/learnAssistantApi';
import { planFaults, signIn } from '@/testing/learner';
import { createAnswerDevice } from './answerDevice';
import { isBindingInvalidError, normalizeShortCode } from './bindingRules';

// "abc" comes back unchanged because it holds no digits, so the candidate itself is the fallback.
// In the array, the empty first entry is skipped and the search goes on into the object.
it.each([
  [' 12 34 ', '1234'],
  ['1234567890', '1234567890'.slice(0, SHORT_CODE_LENGTH)],
  [1234, '1234'],
  ['abc', 'abc'],
  [{ params: { shortCode: '4321' } }, '4321'],
  [['', { code: '1111' }], '1111'],
  [undefined, ''],
])('the short code in %j', (value, code) => expect(normalizeShortCode(value)).toBe(code));

// The fourth row has 401 in its text but 500 as its status. The status wins, and the text patterns
// don't look for a bare number, so the binding stays.
it.each([
  [requestError('x', { status: 401 }), true],
  [requestError('x', { responseBody: { statusCode: 401 } }), true],
  [new Error('绑定已过期'), true],
  [requestError('sys_err 401', { status: 500 }), false],
  [new Error(NETWORK_FAILED), false],
])('%s ends the binding: %s', (error, expected) => expect(isBindingInvalidError(error)).toBe(expected));

const KEY = '@assistant_binding_v1';
const soon = { timeout: 6000, interval: 50 };
const opened: ReturnType<typeof createAnswerDevice>[] = [];
// `splice(0)` empties the list as it hands out the devices, so the next test doesn't close them
// again.
afterEach(() => opened.splice(0).forEach((device) => device.close()));

function newDevice() {
  const device = createAnswerDevice();
  opened.push(device);
  return device;
}

it('a device keeps its binding through a lost network, a wrong code and a restart', { timeout: 20_000 }, async () => {
  vi.spyOn(console, 'error').mockReturnValue();
  const { userId } = await signIn();
  const lesson = { userId, courseId: 'c', coursePackId: 'p', courseTitle: '第一课', mode: 'wordMode' };
  const { shortCode, sessionId } = await api.createSession(lesson);
  const device = newDevice();
  const state = () => device.store.getState();
  await device.open(String(shortCode));
  expect(state().token).toBe(''); // a link alone doesn't connect the device
  await device.bind();
  await expect.poll(() => state().followed.courseTitle, soon).toBe('第一课');

  await planFaults({ route: 'getAssistantStateByUser', outcome: 'lose request', times: 1 });
  // The new code is offered while the old binding still exists. After the refused `bind`, the
  // token must still be there, beside the error.
  await device.open('999999');
  expect(state()).toMatchObject({ isOffered: true, shortCode: '999999' });
  await device.bind();
  expect(state()).toMatchObject({ token: expect.stringMatching(/./), error: expect.stringContaining('短码不正确') });
  // The restart is played by closing this device and creating another, so the binding has to
  // survive outside the first one.
  device.close();

  const restarted = newDevice();
  await restarted.open('');
  const answer = { index: 2, total: 5, english: 'tea' };
  await api.publishAnswerPayload({ sessionId: String(sessionId), eventType: 'answer_ready', answer });
  await expect.poll(() => restarted.store.getState().followed, soon).toEqual({ courseTitle: '第一课', ...answer });

  await api.unbindUserAssistant({ userId });
  await expect.poll(() => restarted.store.getState().error, soon).toBe('获取答案失败');
  expect(restarted.store.getState().token).toBe('');
  // Polled rather than read once, since the stored binding may be removed a little after the state
  // has changed.
  await expect.poll(() => storage.get(KEY), soon).toBeNull();
});
