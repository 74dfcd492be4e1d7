/*
 * Renders whole conversations through the message list and counts buttons by their accessible
 * names, so the rules are tested where they take effect and not on the aside alone. One case
 * follows several replies in a row; the others check the states in which the numbers stay but the
 * learner's own button goes.
 */
import { fireEvent, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { draw, resizeWindow } from '@/testing/render';
import type { TalkMessage } from '../aiTalkApi';
import ChatMessageList from './ChatMessageList';

const coach = (id: string, hasAside?: true): TalkMessage => ({ id, role: 'assistant', text: id, hasAside });
const learner = (id: string): TalkMessage => ({ id, role: 'user', text: 'lol', status: 'answered' });

const onNotOk = vi.fn();
/**
 * The state is spread last, so a case can override isSending={false} above it.
 */
const drawTalk = (messages: TalkMessage[], state: { isSending?: boolean; isSessionEnded?: boolean } = {}) =>
  draw(
    <ChatMessageList
      messages={messages}
      isSending={false}
      isRecording={false}
      autoPlayMessageId={null}
      onRetry={vi.fn()}
      onSelectSuggestion={vi.fn()}
      onNotOk={onNotOk}
      user={null}
      {...state}
    />,
  );
/**
 * queryAll gives an empty array when nothing matches, which lets a case expect 0.
 */
const policeNumbers = () => screen.queryAllByRole('button', { name: /^拨打 110/ });
const notOk = () => screen.queryAllByRole('button', { name: /^我不太好/ });

it('asks once in a row, and keeps the numbers of each reply', () => {
  resizeWindow(390);
  drawTalk([
    coach('a', true),
    learner('1'),
    coach('b', true),
    learner('2'),
    coach('c'),
    learner('3'),
    coach('d', true),
  ]);
  // The two come from a and d: b directly follows a reply that asked, while c has no aside and so
  // ends the row before d.
  expect(screen.getAllByText('你还好吗？')).toHaveLength(2);
  expect(policeNumbers()).toHaveLength(3);
  // Only d, the newest message, still offers it.
  expect(notOk()).toHaveLength(1);
  fireEvent.click(notOk()[0]!);
  expect(onNotOk).toHaveBeenCalledOnce();
});

it.each([
  ['the learner has said something else', [coach('a', true), learner('1')], {}],
  ['a sentence is on its way', [coach('a', true)], { isSending: true }],
  ['the conversation has ended', [coach('a', true)], { isSessionEnded: true }],
])('has only numbers once %s', (_when, messages, state) => {
  drawTalk(messages, state);
  expect(policeNumbers()).toHaveLength(1);
  expect(notOk()).toHaveLength(0);
});
