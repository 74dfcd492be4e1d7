/*
 * Takes one talk through its whole life with `aiTalkApi`: creation, a typed and a spoken turn,
 * paging back, a change of coach, the end and the deletion. The steps must stay in this order,
 * since later ones use the ids and turn numbers that earlier ones made.
 */
import { expect, test } from 'vitest';
import { signIn } from '@/testing/learner';
import { aiTalkApi as api } from './aiTalkApi';

/**
 * An address carries the speed as a percentage: a rate of 0.5 is expected as "_50/", and 1.5 as
 * "_150/".
 */
const at = (speed: number) => expect.stringContaining(`_${speed}/`);
const options = { ttsRate: 0.5, level: 'C', teacherFeedbackEnabled: true };

test('a coach understands every request, and is heard at the chosen speed', { timeout: 60_000 }, async () => {
  await signIn();
  const sceneId = (await api.getScenes()).categories
    .flatMap(({ scenes }) => scenes)
    .find(({ name }) => name === '聊聊音乐')!.sceneId;
  expect(await api.previewCoachAudio({ roleId: 2, ttsRate: 0.5 })).toEqual({ audioUrl: at(50) });
  const { session, openingMessage } = await api.createSession({ sceneId, level: 'B', roleId: 2, ttsRate: 0.5 });
  expect(session).toMatchObject({ sceneId, level: 'B', role: { roleId: 2 } });
  const { id } = session;
  expect((await api.listSessions({ limit: 1 })).sessions).toMatchObject([{ id }]);

  const typed = { ...options, clientSentenceId: 'typed', text: 'Yes, I very like music.' };
  const { userSentence, aiReply, level } = await api.sendMessage(id, typed);
  expect([userSentence, level]).toMatchObject([{ text: typed.text, clientSentenceId: 'typed' }, 'C']);
  // The same turn again, with the same key, must bring back the first reply and not a second one.
  expect(await api.sendMessage(id, typed)).toMatchObject({ aiReply: { id: aiReply!.id } });
  expect(await api.hydrateReplyAudio(id, aiReply!.id, 0.5)).toEqual(at(50));
  const recordings = (speed: number) => ({
    suggestedAnswers: expect.arrayContaining([expect.objectContaining({ audioUrl: at(speed) })]),
    teacherFeedback: { naturalness: { recommendedReply: 'Yes, I really like music.', audioUrl: at(speed) } },
  });
  expect(await api.hydrateSuggestedAnswerAudio(id, aiReply!.id, 0.5)).toMatchObject(recordings(50));

  const spoken = { ...options, clientSentenceId: 'spoken', audioBase64: 'AAAA', durationMs: 900 };
  expect(await api.sendVoiceMessage(id, spoken)).toMatchObject({ userSentence: { inputType: 'voice' } });
  expect(await api.completeVoiceMessage(id, 'spoken', options)).toMatchObject({ aiReply: { role: 'assistant' } });

  // Before turn 3 come the typed sentence and its reply. The recordings are now expected at 1.5,
  // though the turn was sent at 0.5.
  const page = await api.getMessages(id, { beforeTurnNo: 3, limit: 2, ttsRate: 1.5 });
  expect(page).toMatchObject({ messages: [{ text: typed.text }, recordings(150)], nextBeforeTurnNo: 2 });
  // The bound 2 comes from the page before. Only the opening message is left, and null says that
  // nothing older follows.
  const first = await api.getMessages(id, { beforeTurnNo: 2, limit: 2, ttsRate: 1.5 });
  expect(first).toMatchObject({ messages: [{ id: openingMessage.id }], nextBeforeTurnNo: null });

  expect(await api.updateSessionRole(id, 3)).toMatchObject({ session: { role: { roleId: 3 } } });
  expect(await api.endSession(id)).toMatchObject({
    sessionFeedback: { overview: expect.stringContaining('聊聊音乐') },
  });
  // An ended talk can still be read; only after its deletion does reading give a 404.
  expect(await api.getSession(id)).toMatchObject({ session: { id, status: 'ended' } });
  await api.deleteSession(id);
  await expect(api.getSession(id)).rejects.toMatchObject({ status: 404 });
});
