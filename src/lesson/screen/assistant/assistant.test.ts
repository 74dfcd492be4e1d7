/*
 * Tests the assistant from its text helpers up to whole sessions. Tables cover the splitting,
 * masking and role checks. Two session tests then use the test server with real time, and the last
 * one uses a small server of its own with fake timers, to get through an hour of session life.
 * Sessions register themselves for closing, so none outlives its test.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { env } from '@/app/config/env';
import { signIn, planFaults } from '@/testing/learner';
import { serve } from '@/testing/server';
import { answerMask, answerPayload, answerSegments, isStreamer } from './answerPayload';
import { createAssistantSession } from './assistantSession';
import { learnAssistantApi as api } from '@/study/learnAssistantApi';

// "hello" has 5 letters, more than 4, so it is cut after ceil(5 / 2) = 3; "cat" stays whole. In
// the mask only letters after the first character are hidden, so the apostrophe and the digits of
// "12" remain, and the space before a punctuation mark is dropped.
it.each([
  ['hello', 'hel+lo', 'h _ _ _ _'],
  ['cat', 'cat', 'c _ _'],
  ['I like it.', 'I+like+it.', 'I / l _ _ _ / i _.'],
  ['Hello, world!', 'Hello,+world!', 'H _ _ _ _, / w _ _ _ _!'],
  ["don't", "don+'t", "d _ _ ' _"],
  ['It is 12.', 'It+is+12.', 'I _ / i _ / 1 2.'],
])('%s in pieces, and hidden', (english, segments, mask) => {
  expect([answerSegments(english).join('+'), answerMask(english)]).toEqual([segments, mask]);
});

// The second item has no `id` or `english`, so `wid` and the trimmed `word` step in. Index 1
// becomes 2 because the payload counts from 1.
it('an item without English has no answer to send', () => {
  expect(answerPayload({ id: 1, chinese: '猫' }, 0, 3)).toBeNull();
  expect(answerPayload({ wid: 7, word: ' cat ', uk: 'kæt' }, 1, 3)).toMatchObject({
    questionId: 7,
    english: 'cat',
    phonetic: 'kæt',
    index: 2,
    total: 3,
  });
});

// Role names are split at commas, bars and spaces and compared without regard to case. The flag
// counts only as a real boolean, so the text "true" doesn't make a streamer.
it.each([
  [{ roles: 'user,Streamer' }, true],
  [{ roles: ['streamer'] }, true],
  [{ role: 'user | streamer' }, true],
  [{ isStreamer: true }, true],
  [{ isStreamer: 'true', roles: 'anchor talent' }, false],
  [null, false],
])('%j streams: %s', (user, expected) => expect(isStreamer(user)).toBe(expected));

it('the bind link carries the trimmed code', () => {
  expect(api.buildAssistantBindUrl({ shortCode: ' 123456 ' })).toMatch(
    /^http:\/\/[^/]+\/assistant\?shortCode=123456&autoBind=1$/,
  );
  // A blank code must give an empty link, since `StreamerAssistant` hides its tab on that.
  expect(api.buildAssistantBindUrl({ shortCode: ' ' })).toBe('');
});

const answerTo = (english: string) => answerPayload({ id: english, english }, 0, 2);

/**
 * The session is registered for closing before it starts, so it is closed even if the test fails
 * halfway. `code` and `bind` read the store when called, and so follow a replaced session.
 */
async function stream() {
  const { userId } = await signIn();
  const onBindingLost = vi.fn();
  const lesson = { userId, courseId: 'c', coursePackId: 'p', courseTitle: '第一课', mode: 'wordMode' };
  const session = createAssistantSession(lesson, onBindingLost);
  ended.push(session.closeSession);
  session.start();
  const code = () => session.store.getState().shortCode;
  const bind = async () => String((await api.bindSessionByCode({ shortCode: code(), deviceId: 'd' })).assistantToken);
  return { session, onBindingLost, code, bind };
}

const ended: (() => Promise<void>)[] = [];
// Real time comes back first, as closing a session sends a request that shouldn't depend on fake
// timers. `splice(0)` empties the list, so no session is closed again after a later test.
afterEach(async () => {
  vi.useRealTimers();
  for (const end of ended.splice(0)) await end();
});

/**
 * Long enough for the retry delays of 1.6 and 1.2 seconds and for a few binding polls, which are 3
 * seconds apart.
 */
const soon = { timeout: 9000, interval: 50 };

// "one" is shown before a session exists and just waits in memory. The first creation fails and is
// retried, and a refused publish is tried again in the same session, because that is younger than
// the 10 seconds needed for a replacement.
it('a lesson publishes through troubles, and the device has the newest answer', { timeout: 20_000 }, async () => {
  vi.spyOn(console, 'warn').mockReturnValue();
  vi.spyOn(console, 'error').mockReturnValue();
  await planFaults(
    { route: 'createSession', outcome: 503, times: 1 },
    { route: 'publishAnswerPayload', outcome: 400, times: 1 },
  );
  const { session, code, bind } = await stream();
  session.show(answerTo('one'));
  await expect.poll(code, soon).toMatch(/^\d+$/);
  session.show(answerTo('two'));
  const assistantToken = await bind();
  const english = async () => ((await api.getAssistantStateByUser({ assistantToken })).answer as any)?.english;
  await expect.poll(english, soon).toBe('two');
});

it('a device that leaves is told of once, and a new code is there', { timeout: 20_000 }, async () => {
  const { session, onBindingLost, code, bind } = await stream();
  await expect.poll(code, soon).not.toBe('');
  const first = code();
  const assistantToken = await bind();
  // Polls because a status request may already be running, in which case the call returns without
  // asking. The session must have seen the binding once, or its end wouldn't count as a loss.
  await expect
    .poll(async () => {
      await session.refreshBindingStatus();
      return session.store.getState().hasActiveBinding;
    }, soon)
    .toBe(true);
  await api.unbindAssistantDevice({ assistantToken });
  await expect.poll(() => onBindingLost.mock.calls.length, soon).toBe(1);
  // The callback comes after the new session has been opened, so the code can be checked without
  // polling.
  expect(code()).toMatch(/^\d+$/);
  expect(code()).not.toBe(first);

  // A replacement the streamer asks for also cuts off the device, but it resets the memory of the
  // binding, so the callback isn't called a second time.
  await bind();
  await session.refreshBindingStatus();
  await session.recreateSession();
  await session.refreshBindingStatus();
  expect(onBindingLost).toHaveBeenCalledOnce();
});

it('a session is replaced before it ends, and when the service has ended it already', async () => {
  vi.spyOn(console, 'warn').mockReturnValue();
  // `opened` numbers the sessions and also serves as their id and code. `live` is the one id for
  // which publishing is accepted, and `life` is the lifetime in ms given to new sessions.
  let opened = 0;
  let live = 0;
  let life = 3_600_000;
  const asked: string[] = [];
  env.ASSISTANT_CLOUD_FUNCTION_URL = await serve(({ body }) => {
    const { action, sessionId } = JSON.parse(body);
    if (sessionId) asked.push(`${action} ${sessionId}`);
    if (action === 'createSession') live = ++opened;
    if (action === 'publishAnswerPayload' && sessionId !== String(live)) {
      return [200, { success: false, message: '助手会话已结束' }];
    }
    const data = { sessionId: opened, shortCode: String(opened), expiresAt: Date.now() + life };
    return [200, { success: true, data }];
  });
  vi.useFakeTimers();
  const lesson = { userId: 'u', courseId: 'c', coursePackId: 'p', courseTitle: '', mode: 'wordMode' };
  const session = createAssistantSession(lesson, () => {});
  ended.push(session.closeSession);
  const code = () => session.store.getState().shortCode;
  session.start();
  session.show(answerTo('one'));
  await expect.poll(code).toBe('1');
  // Renewal is due 60 seconds before the hour ends, at 3,540,000 ms; this goes one second past it.
  await vi.advanceTimersByTimeAsync(3_541_000);
  await expect.poll(code).toBe('2');
  await expect.poll(() => asked).toEqual(expect.arrayContaining(['closeSession 1', 'publishAnswerPayload 2']));

  // No id equals 0, so the next publish is refused. The 11 seconds bring the session past the
  // 10-second cooldown, so the refusal opens session 3 instead of a mere retry.
  live = 0;
  await vi.advanceTimersByTimeAsync(11_000);
  session.show(answerTo('two'));
  await expect.poll(code).toBe('3');
  await expect.poll(() => asked).toContain('publishAnswerPayload 3');

  life = 0; // by this device's clock, which is ahead
  void session.recreateSession();
  await expect.poll(code).toBe('4');
  // With a life of 0 the wait works out at -60,000 ms, so no renewal is planned and the code stays
  // 4 instead of changing over and over.
  await vi.advanceTimersByTimeAsync(600_000);
  expect(code()).toBe('4');
});
