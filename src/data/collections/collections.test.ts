import { expect, it, vi } from 'vitest';
import { findSent, takeDown, timeAfter } from './collections';

it.each([
  ['this clock was set back', [900, 0, 0], [500, 901]],
  ['a copy of this device goes on meanwhile', [900, 950, 0], [500, 901, 951]],
])('a copy comes down with a later mark when %s', async (_, marks, times) => {
  const replies = marks.map((mark, index) => ({ data: index, mark }));
  const call = vi.fn(async () => replies.shift()!);
  expect(await takeDown(call, 'getMistakes', 'user', { time: 500 })).toMatchObject({ mark: times.at(-1) });
  expect(call.mock.calls.map((given: unknown[]) => given[2])).toEqual(times);
});

it('services that give the time of their own clock as a mark are not asked without end', async () => {
  const call = vi.fn(async (_action: string, _payload?: object, time = 0) => ({ data: [], mark: time + 300 }));
  await expect(takeDown(call, 'getMistakes', 'user', { time: 500 })).rejects.toThrow('请稍后重试');
  expect(call).toHaveBeenCalledTimes(3);
});

it.each([
  ['nothing more than is known here', 10, undefined],
  ['what an earlier life had sent', 15, 'at the start'],
  ['an upload that got no reply', 20, 'first'],
  ['what a copy of this device has sent since', 25, 'first'],
])('the cloud says with its mark that it has %s', (_, sentSince, sent) => {
  const mayBeSent = [
    [0, 'at the start'],
    [20, 'first'],
    [30, 'second'],
  ] as const;
  expect(findSent(mayBeSent, [10, 20, 30], sentSince)).toEqual(sent);
});

it('an exchange has a later mark than the last one, also when the clock was set back', () => {
  const ahead = Date.now() + 1e9;
  expect(timeAfter([ahead, ahead + 5])).toBe(ahead + 6);
});
