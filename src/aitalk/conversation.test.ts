/*
 * Drives createConversation with fake services and checks the state that a screen would show. The
 * helper open merges a test's answers into a default service, opens session 's' and returns
 * shortcuts to the state and the last message. The tests cover reading the history, failed and
 * repeated sending, recordings whose reply needs a second request, lost or ended conversations,
 * and answers that arrive late. Where the order matters, a test mostly holds a promise and settles
 * it itself.
 */
import { expect, it, vi } from 'vitest';
import type { AiTalkApi, TalkMessage, TurnReply } from './aiTalkApi';
import { createConversation } from './conversation';

const coach = { roleId: 1 };
const line = (id: string, turnNo: number): TalkMessage => ({ id, role: 'assistant', turnNo, text: id });
const turn = { ttsRate: 0.9, level: 'A' };
const recording = { ...turn, inputType: 'voice' as const, audioBase64: 'AAAA', audioUrl: 'file:/a', durationMs: 900 };

/** Opens a conversation with a fake service that gives these answers. */
async function open(answers: Partial<Record<keyof AiTalkApi, unknown>> = {}) {
  // A test's answers come last and replace the defaults. A method that neither names is missing,
  // so a test that reaches it unexpectedly gets an error.
  const api = {
    getSession: vi.fn(async () => ({ session: { id: 's', status: 'active', level: 'A', role: coach } })),
    getMessages: vi.fn(async () => ({ messages: [line('hello', 1)], nextBeforeTurnNo: null })),
    hydrateSuggestedAnswerAudio: vi.fn(async () => ({})),
    ...answers,
  } as unknown as AiTalkApi;
  const talk = createConversation(api);
  await talk.openSession({ id: 's' });
  // Both shortcuts read the store at each call, so they also show what has changed since opening.
  return { talk, api, state: talk.store.getState, last: () => talk.store.getState().messages.at(-1)! };
}

const answered = (id = 'reply') =>
  ({ userSentence: { id: 'u', role: 'user', turnNo: 2, text: 'Hi' }, aiReply: line(id, 2) }) as TurnReply;

it.each([7, 9])('reads the whole history, and stops when the service turns back: to %i', async (nextBeforeTurnNo) => {
  const getMessages = vi.fn(async (_id: string, { beforeTurnNo }: { beforeTurnNo?: number }) => {
    // Turns an endless loop into an error at the tenth call, so that the test can't hang.
    if (getMessages.mock.calls.length > 9) throw new Error('asked without end');
    // The first page points to turn 7, and the request for what came before 7 answers with 7 again
    // or with 9. Neither is earlier, so a third request would go round in circles. Reading must
    // stop after two, with the old line in front.
    return beforeTurnNo
      ? { messages: [line('old', 1)], nextBeforeTurnNo: beforeTurnNo === 7 ? nextBeforeTurnNo : 7 }
      : { messages: [line('new', 7)], nextBeforeTurnNo: 7 };
  });
  const { state } = await open({ getMessages });
  expect(state().messages.map(({ id }) => id)).toEqual(['old', 'new']);
  expect(getMessages).toHaveBeenCalledTimes(2);
});

it('sends a failed sentence again under its own id, and shows a repeated answer once', async () => {
  const sendMessage = vi.fn().mockRejectedValueOnce(new Error('网络连接失败')).mockResolvedValue(answered());
  const { talk, state, last } = await open({ sendMessage });
  expect(await talk.sendMessage('Hi', turn)).toBe(false);
  expect(last()).toMatchObject({ text: 'Hi', status: 'failed' });
  expect(state().error).toBe('网络连接失败');
  expect(await talk.retryMessage(last(), turn)).toBe(true);
  // The shared id is what lets a service tell a repeated sentence from a new one.
  expect(sendMessage.mock.calls[0]![1].clientSentenceId).toBe(sendMessage.mock.calls[1]![1].clientSentenceId);
  // The service's sentence 'u' has taken the place of the local one instead of standing beside it.
  expect(state().messages.map(({ id }) => id)).toEqual(['hello', 'u', 'reply']);
  // This sentence already has its answer. The fake sends the same reply again, and its id must not
  // appear twice.
  await talk.retryMessage(state().messages[1]!, turn);
  expect(state().messages.filter(({ id }) => id === 'reply')).toHaveLength(1);
});

it('sends what a button says once, however often it is tapped, and offers it again after a failure', async () => {
  const sendMessage = vi.fn().mockRejectedValueOnce(new Error('网络连接失败')).mockResolvedValue(answered());
  const { talk, state, last } = await open({ sendMessage });
  // Both calls begin before either has settled. The first fails at the service and the second is
  // turned away, so both give false. The two requests counted below are the first call's and the
  // retry's.
  expect(await Promise.all([talk.sendOnce('Help', turn), talk.sendOnce('Help', turn)])).toEqual([false, false]);
  expect(state().messages).toMatchObject([{ id: 'hello' }, { text: 'Help', status: 'failed' }]);
  expect(await talk.retryMessage(last(), turn)).toBe(true);
  expect(sendMessage).toHaveBeenCalledTimes(2);
});

it('keeps a recording until it is answered, and asks only for the reply once the service has it', async () => {
  // Fails once and then accepts the recording without a reply: with processing, the reply has to
  // be fetched through completeVoiceMessage.
  const sendVoiceMessage = vi
    .fn()
    .mockRejectedValueOnce(new Error('weg'))
    .mockResolvedValue({ processing: true, userSentence: { text: 'Hello there' } });
  const completeVoiceMessage = vi.fn().mockRejectedValueOnce(new Error('weg')).mockResolvedValue(answered());
  const { talk, last, state } = await open({ sendVoiceMessage, completeVoiceMessage });
  expect(await talk.sendMessage('', recording)).toBe(false);
  // The first sending was lost. This retry delivers the recording, but the request for the reply
  // fails. The next retry asks for the reply alone, which makes two calls of each method.
  expect(await talk.retryMessage(last(), turn)).toBe(false);
  // The text that the service heard is kept, and so is the address of the learner's own recording.
  expect(last()).toMatchObject({ text: 'Hello there', status: 'failed', audioUrl: 'file:/a' });
  expect(await talk.retryMessage(last(), turn)).toBe(true);
  expect(sendVoiceMessage).toHaveBeenCalledTimes(2);
  // The retry was given only turn, which has no audio, so this must come from what the
  // conversation has kept.
  expect(sendVoiceMessage.mock.calls[1]![1].audioBase64).toBe('AAAA');
  expect(completeVoiceMessage).toHaveBeenCalledTimes(2);
  expect(state().messages.map(({ id }) => id)).toEqual(['hello', 'u', 'reply']);
});

/**
 * The status tells the cases apart: 404 for a lost conversation, 403 for a refused sentence and
 * 409 for a conversation that has ended.
 */
const refusal = (status: number, message = '没有找到') => Object.assign(new Error(message), { status });

/** A fake service that has lost the conversation once `isKnown` returns false. */
function losingService(isKnown: () => boolean) {
  // The scene's number goes into the new conversation's id, so 'new 7' proves that the same scene
  // was begun again.
  const session = { id: 's', status: 'active', sceneId: 7, role: coach };
  return {
    getSession: async () => (isKnown() ? { session } : Promise.reject(refusal(404))),
    createSession: vi.fn(async ({ sceneId }: { sceneId: number }) => ({
      session: { ...session, id: `new ${sceneId}` },
      openingMessage: line('welcome', 1),
    })),
  };
}

it.each([
  ['typed', 'Help me', turn],
  ['spoken', '', recording],
  ['spoken and accepted', '', recording],
])(
  'begins anew with the %s sentence when the service does not know the conversation any more',
  async (how, text, options) => {
    let isKnown = true;
    // The service knows 's' while it is being opened, and forgets it at the first sending. Any
    // other id belongs to the new conversation and gets a normal answer.
    const send = vi.fn(async (id: string) => {
      if (id !== 's') return answered();
      isKnown = false;
      // Here the recording is accepted, and the loss shows only when the reply is asked for.
      if (how === 'spoken and accepted') return { processing: true };
      throw refusal(404);
    });
    const { talk, state } = await open({
      ...losingService(() => isKnown),
      sendMessage: send,
      sendVoiceMessage: send,
      completeVoiceMessage: async () => Promise.reject(refusal(404)),
    });
    expect(await talk.sendMessage(text, options)).toBe(true);
    // The old 'hello' is gone: the new conversation's welcome comes first, then the sentence that
    // was sent again.
    expect(state().messages.map(({ id }) => id)).toEqual(['welcome', 'u', 'reply']);
    expect(state()).toMatchObject({ session: { id: 'new 7' }, error: expect.stringContaining('重新开始') });
  },
);

it('goes on with the conversation when a sentence is refused by itself', async () => {
  // The service still knows the conversation, so the refusal concerns the sentence alone and must
  // not lead to a new beginning.
  const service = losingService(() => true);
  const sendMessage = async () => Promise.reject(refusal(403, '今天说得太多了'));
  const { talk, state } = await open({ ...service, sendMessage });
  await talk.sendMessage('Hi', turn);
  expect(state().messages).toMatchObject([{ id: 'hello' }, { text: 'Hi', status: 'failed' }]);
  expect(state()).toMatchObject({ session: { id: 's' }, error: '今天说得太多了' });
  expect(service.createSession).not.toHaveBeenCalled();
});

it('shows that a conversation was ended on another device, and keeps the sentence that could not be sent', async () => {
  // The fake reads both variables at each call, so changing them below acts like another device
  // that ends the conversation after it was opened here.
  let [status, said] = ['active', [line('hello', 1)]];
  const { talk, state } = await open({
    getSession: async () => ({
      session: { id: 's', status },
      feedback: status === 'ended' && { summary: 'Well done' },
    }),
    getMessages: async () => ({ messages: said }),
    sendMessage: async () => Promise.reject(refusal(409, '这次对话已经结束')),
  });
  [status, said] = ['ended', [...said, line('bye', 2)]];
  expect(await talk.sendMessage('Hi', turn)).toBe(false);
  // The farewell comes from reading the messages again, and the unsent sentence is put after it.
  expect(state().messages).toMatchObject([{ id: 'hello' }, { id: 'bye' }, { text: 'Hi', status: 'failed' }]);
  expect(state()).toMatchObject({
    session: { status: 'ended' },
    sessionFeedback: { summary: 'Well done' },
    error: '这次对话已经结束',
  });
});

it('leaves the conversation alone that was begun while the service lost the one before', async () => {
  let isKnown = true;
  // Settled by hand, so that the refusal arrives after the next conversation has begun.
  const refused = Promise.withResolvers<never>();
  const service = losingService(() => isKnown);
  const { talk, state } = await open({ ...service, sendMessage: () => refused.promise });
  const sending = talk.sendMessage('Hi', turn);
  await talk.createSession({ sceneId: 8, roleId: 1, ...turn });
  isKnown = false;
  refused.reject(refusal(404));
  await sending;
  expect(state().session).toMatchObject({ id: 'new 8' });
  // The one call is the test's own, for scene 8. A second would mean that the late 404 had begun
  // scene 7 again over it.
  expect(service.createSession).toHaveBeenCalledOnce();
});

it('offers the reply that a learner did not wait for', async () => {
  const spoken = { id: 'u', role: 'user', turnNo: 2, inputType: 'voice', clientSentenceId: 'c', text: 'Hi' };
  const getMessages = async () => ({ messages: [line('hello', 1), { ...spoken, status: 'answered' }] });
  const completeVoiceMessage = vi.fn(async () => answered());
  const { talk, last, state } = await open({ getMessages, completeVoiceMessage });
  // The history calls the sentence answered, but holds no reply for turn 2. Showing it as failed
  // lets the learner ask for that reply.
  expect(last().status).toBe('failed');
  // The fake has no sendVoiceMessage, so this succeeds only if the retry fetches the reply without
  // sending the recording again.
  expect(await talk.retryMessage(last(), turn)).toBe(true);
  expect(state().messages.map(({ id }) => id)).toEqual(['hello', 'u', 'reply']);
});

it('waits for the reply of a turn that the learner has left, and is back too early', async () => {
  // Will hold the function that settles the sending, so that the test decides when the reply
  // comes.
  let answer = (_reply: TurnReply) => {};
  const { talk } = await open({ sendMessage: () => new Promise<TurnReply>((resolve) => (answer = resolve)) });
  const left = talk.sendMessage('Hi', turn);

  const history = [line('hello', 1)];
  // A second object for the same session, as when the screen is opened again. It has a store of
  // its own, yet must know that the first object's turn is still under way.
  const again = createConversation({
    getSession: async () => ({ session: { id: 's', status: 'active' } }),
    // Gives out a copy, so lines that are added later show up only if the messages are read again.
    getMessages: async () => ({ messages: [...history] }),
  } as unknown as AiTalkApi);
  const opening = again.openSession({ id: 's' });
  await vi.waitFor(() => expect(again.store.getState()).toMatchObject({ isSending: true, messages: history }));
  // The service has both lines before the first object gets its answer. Once that has come, the
  // second must read the messages again to end up with all three.
  history.push({ id: 'u', role: 'user', turnNo: 2, text: 'Hi' }, line('reply', 2));
  answer(answered());
  await Promise.all([left, opening]);
  expect(again.store.getState()).toMatchObject({ isSending: false, messages: history });
});

it('never calls a sentence answered that has no reply yet', async () => {
  // The turn stays in processing and no aiReply comes, so the text alone must not make the
  // sentence count as answered.
  const { talk, last } = await open({ sendMessage: async () => ({ processing: true, userSentence: { text: 'Hi' } }) });
  expect(await talk.sendMessage('Hi', turn)).toBe(false);
  expect(last().status).toBe('failed');
});

it('begins one conversation, however often it is asked to', async () => {
  const createSession = vi.fn(async () => ({ session: { id: 'new', status: 'active' } }));
  const { talk, state } = await open({ createSession });
  const request = { sceneId: 1, roleId: 1, ...turn };
  const begun = await Promise.all([talk.createSession(request), talk.createSession(request)]);
  // The second call gets null instead of the first one's session, so its caller doesn't open the
  // same conversation twice.
  expect(begun).toEqual([{ id: 'new', status: 'active' }, null]);
  expect(createSession).toHaveBeenCalledOnce();
  expect(state()).toMatchObject({ session: { id: 'new' }, isCreating: false });
});

it('brings the open conversation back when a new one fails', async () => {
  const { talk, state } = await open({ createSession: async () => Promise.reject(new Error('忙')) });
  expect(await talk.createSession({ sceneId: 1, roleId: 1, ...turn })).toBeNull();
  expect(state()).toMatchObject({ session: { id: 's' }, messages: [{ id: 'hello' }], error: '忙', isCreating: false });
});

it('offers a sentence again that failed while a new conversation was asked for in vain', async () => {
  const turnedAway = Promise.withResolvers<never>();
  const sendMessage = async () => Promise.reject(new Error('网络连接失败'));
  const { talk, state, last } = await open({ sendMessage, createSession: () => turnedAway.promise });
  const sending = talk.sendMessage('Hi', turn);
  const beginning = talk.createSession({ sceneId: 1, roleId: 1, ...turn });
  // The sentence fails while the new conversation is still being asked for, and only then is that
  // refused. The failure must therefore survive the return to the old conversation.
  await sending;
  turnedAway.reject(new Error('忙'));
  await beginning;
  expect(state().session).toMatchObject({ id: 's' });
  expect(last()).toMatchObject({ text: 'Hi', status: 'failed' });
});

it('keeps a late reply out of the conversation that has begun meanwhile', async () => {
  const reply = Promise.withResolvers<TurnReply>();
  const createSession = async () => ({ session: { id: 'new', status: 'active' }, openingMessage: line('welcome', 1) });
  const { talk, state } = await open({ sendMessage: () => reply.promise, createSession });
  const sending = talk.sendMessage('Hi', turn);
  await talk.createSession({ sceneId: 1, roleId: 1, ...turn });
  // The late reply also says that its session has ended. If it were applied, the new conversation
  // would be closed, besides getting a line that isn't its own.
  reply.resolve({ ...answered(), sessionStatus: 'ended' });
  await sending;
  expect(state()).toMatchObject({ session: { id: 'new', status: 'active' }, autoPlayMessageId: 'welcome', error: '' });
  expect(state().messages.map(({ id }) => id)).toEqual(['welcome']);
});

it('has recordings at the speed that was chosen last, also those that were there before', async () => {
  const getMessages = async (_id: string, { ttsRate }: { ttsRate?: number }) => {
    // Delays the answer for 0.9, although it is asked for before the one for 1.5. If the last
    // arrival won, the suggestions would end up at the wrong speed.
    if (ttsRate === 0.9) await new Promise((resolve) => setTimeout(resolve, 20)); // comes after the next one
    return { messages: [{ ...line('hello', 1), suggestedAnswers: [{ text: 'Hi', audioUrl: `at ${ttsRate}` }] }] };
  };
  const { talk, last } = await open({ getMessages, hydrateReplyAudio: async () => 'at 0.5' });
  const suggested = () => last().suggestedAnswers?.[0]?.audioUrl;
  await talk.openSession({ id: 's' }, { ttsRate: 0.5 });
  expect(suggested()).toBe('at 0.5');
  // Gives the reply a recording at 0.5, so that the null below proves that a change of speed drops
  // it.
  await talk.resolveReplyAudio('s', 'hello', 0.5);
  await Promise.all([talk.changeSpeed(0.9), talk.changeSpeed(1.5)]);
  expect([suggested(), last().audioUrl]).toEqual(['at 1.5', null]);
});

it('asks for the sound of a reply once, however many want it', async () => {
  const hydrateReplyAudio = vi.fn(async () => ' https://a/b.mp3 ');
  const { talk } = await open({ hydrateReplyAudio });
  // The second call comes before the first has settled, so both must share one request. Both also
  // get the address without the spaces around it.
  const both = await Promise.all([talk.resolveReplyAudio('s', 'hello', 1), talk.resolveReplyAudio('s', 'hello', 1)]);
  expect(both).toEqual(['https://a/b.mp3', 'https://a/b.mp3']);
  expect(hydrateReplyAudio).toHaveBeenCalledOnce();
});

it('a second tap where a conversation was begun does not end it, but one after a first answer does', async () => {
  // Holds the clock at 10,000 ms while both conversations are opened, so that the times below
  // count exactly from there.
  const passed = vi.spyOn(performance, 'now').mockReturnValue(10_000);
  const endSession = vi.fn(async () => ({ session: { id: 's', status: 'ended' } }));
  const service = { endSession, sendMessage: async () => answered() };
  const [{ talk, state }, { talk: other }] = [await open(service), await open(service)];
  passed.mockReturnValue(11_500);
  // Only 1500 ms have passed since the opening, so the tap is ignored without an error and the
  // conversation stays active.
  expect(await talk.endSession()).toBe(false);
  expect(state()).toMatchObject({ session: { status: 'active' }, isEnding: false, error: '' });
  // At the same moment, the other conversation can be ended, because a sentence has been answered
  // in it.
  await other.sendMessage('Hi', turn);
  expect(await other.endSession()).toBe(true);
  // Now 2500 ms have passed, which is enough without an answer, too. The limit thus lies between
  // the two times.
  passed.mockReturnValue(12_500);
  expect(await talk.endSession()).toBe(true);
  // The spy would otherwise go on replacing the clock after this test.
  passed.mockRestore();
});
