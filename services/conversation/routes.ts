import type { FastifyInstance } from 'fastify';
import type {
  CoachReply,
  CoachRequests,
  SuggestedAnswer,
  TeacherFeedback,
  TurnReply,
} from '../../src/app/values/contract.ts';
import { LONGEST_SPOKEN_SECONDS, LONGEST_TALK_SENTENCE, MOST_RECENT_TALKS } from '../../src/app/values/talkLimits.ts';
import { pathOf } from '../config.ts';
import { type Action, type Actions, answerTo, anybody, callerOf, callOf, learner, number, text } from '../entrance.ts';
import type { Lexicon } from '../content/lexicon.ts';
import { count } from '../limits.ts';
import { type Log, Refusal } from '../refusal.ts';
import type { Store } from '../store.ts';
import { countOf, isFields } from '../values.ts';
import { coachOf, type Coach } from './coaches.ts';
import { isRated } from './feedback.ts';
import { openConversations } from './service.ts';
import type { Talk, Turn } from './talks.ts';

const MOST_MESSAGES = 50;
/** An uncompressed second of sound takes 128 kB in Base64. */
const LONGEST_RECORDING_BYTES = 140_000 * LONGEST_SPOKEN_SECONDS;

/** Separates the digits of emergency numbers and helplines, so that voices read 110 as "one one zero". */
const asSpoken = (text: string) =>
  text.replace(/[\p{Script=Han}，]+/gu, '').replace(/\b1(?:10|19|20|2\d{3})\b/g, (number) => [...number].join(' '));

const level = (given: unknown): string => (/^[A-Z]$/.test(text()(given)) ? text()(given) : 'A');
const teacherFeedbackEnabled = (given: unknown): boolean => given !== false;

export function addConversation(services: FastifyInstance, store: Store, lexicon: Lexicon, log: Log): void {
  const conversations = openConversations(store, lexicon, log);
  services.addHook('onClose', async () => conversations.close());
  const base = `${pathOf('aiTalkCloudFunctionUrl')}/v1/ai-talk`;
  for (const [name, action] of Object.entries<Action>(coachRequests(store, conversations))) {
    const [method = '', path = ''] = name.split(' ');
    services.route({
      method,
      url: base + path,
      config: { for: action.for },
      ...(path === '/sessions/:id/messages' && { bodyLimit: LONGEST_RECORDING_BYTES }),
      async handler(request, reply) {
        const idempotencyKey = request.headers['idempotency-key'];
        const parts = [request.query, request.body, request.params, { idempotencyKey }];
        const given = Object.assign({}, ...parts.filter(isFields));
        const call = callOf(request, reply, () => callerOf(store, request), log);
        return { success: true, data: await answerTo(action, given, call) };
      },
    });
  }
}

const withAudio = (feedback: TeacherFeedback, audioOf: (text: string) => string): TeacherFeedback =>
  isRated(feedback)
    ? {
        ...feedback,
        naturalness: { ...feedback.naturalness, audioUrl: audioOf(feedback.naturalness.recommendedReply) },
      }
    : feedback;

type Conversations = ReturnType<typeof openConversations>;

function coachRequests(store: Store, conversations: Conversations): Actions<CoachRequests> {
  const speechAt = (origin: string, rate: number) => (said: string, coach: Coach) =>
    `${origin}${pathOf('mediaBaseUrl')}/app_media/conversation/${coach.voice}_${Math.round(Math.min(2, Math.max(0.5, rate || 1)) * 100)}/${encodeURIComponent(asSpoken(said))}.mp3`;
  const turnReply = ({ talk, turn }: { talk: Talk; turn: Turn }): TurnReply => ({
    userSentence: turn.sentence,
    aiReply: turn.reply,
    processing: !turn.reply || undefined,
    level: talk.level,
    sessionStatus: talk.feedback ? 'ended' : 'active',
  });
  const withSpeech = (
    { suggestedAnswers, teacherFeedback, roleId }: CoachReply,
    speech: ReturnType<typeof speechAt>,
  ): Pick<CoachReply, 'suggestedAnswers' | 'teacherFeedback'> => {
    const audioOf = (said: string) => said && speech(said, coachOf(roleId));
    return {
      suggestedAnswers: suggestedAnswers.map((answer): SuggestedAnswer => ({
        ...answer,
        audioUrl: audioOf(answer.text),
      })),
      teacherFeedback: teacherFeedback && withAudio(teacherFeedback, audioOf),
    };
  };

  return {
    'GET /scenes': anybody({}, () => conversations.catalogue()),
    'POST /roles/:role/preview-audio': learner({ role: text(), ttsRate: number }, ({ role, ttsRate }, { origin }) => {
      const coach = coachOf(role);
      return { audioUrl: speechAt(origin, ttsRate)(coach.hello.english, coach) };
    }),
    'POST /sessions': learner(
      { sceneId: number, level, roleId: number, idempotencyKey: text() },
      (given, { caller }) => {
        count(store, 'sentence', caller);
        const wish = { scene: given.sceneId, level: given.level, coach: given.roleId };
        const { talk, opening } = conversations.create(caller.phone, wish, given.idempotencyKey);
        return { session: conversations.record(talk), openingMessage: opening };
      },
    ),
    'GET /sessions': learner({ limit: number }, ({ limit }, { caller }) => ({
      sessions: conversations
        .list(caller.phone, Math.min(MOST_RECENT_TALKS, countOf(limit) || MOST_RECENT_TALKS))
        .map(conversations.record),
    })),
    'GET /sessions/:id': learner({ id: text() }, ({ id }, { caller }) => {
      const talk = conversations.get(id, caller.phone);
      return { session: conversations.record(talk), sessionFeedback: talk.feedback ?? null };
    }),
    'DELETE /sessions/:id': learner({ id: text() }, ({ id }, { caller }) => {
      conversations.remove(id, caller.phone);
      return { id };
    }),
    'GET /sessions/:id/messages': learner(
      { id: text(), limit: number, beforeTurnNo: number, ttsRate: number },
      (given, { caller, origin }) => {
        const { id } = conversations.get(given.id, caller.phone);
        // The app counts messages, but the store counts pairs of a message and its reply.
        const limit = Math.ceil(Math.min(MOST_MESSAGES, countOf(given.limit) || MOST_MESSAGES) / 2);
        const turns = conversations.turns(id, countOf(given.beforeTurnNo) || undefined, limit);
        const first = turns[0]?.turnNo ?? 0;
        const speech = speechAt(origin, given.ttsRate);
        return {
          messages: turns
            .flatMap(({ sentence, reply }) => [sentence, reply && { ...reply, ...withSpeech(reply, speech) }])
            .filter((message) => message !== undefined),
          nextBeforeTurnNo: first > 1 ? first : null,
        };
      },
    ),
    'POST /sessions/:id/messages': learner(
      {
        id: text(),
        clientSentenceId: text(),
        idempotencyKey: text(),
        text: text(LONGEST_TALK_SENTENCE, '这句话太长了，请分成几句说。'),
        inputType: text(),
        audioBase64: text(LONGEST_RECORDING_BYTES),
        level,
        teacherFeedbackEnabled,
      },
      async (given, { caller }) => {
        const sentenceId = given.clientSentenceId || given.idempotencyKey;
        const isVoice = given.inputType === 'voice';
        if (!sentenceId || !(isVoice ? given.audioBase64 : given.text))
          throw new Refusal('没有收到内容，请重新发送。', 400);
        count(store, 'sentence', caller);
        const message = isVoice
          ? { recording: new Uint8Array(Buffer.from(given.audioBase64, 'base64')) }
          : { text: given.text };
        const { id, level, teacherFeedbackEnabled } = given;
        return turnReply(
          await conversations.send(id, caller.phone, sentenceId, message, level, teacherFeedbackEnabled),
        );
      },
    ),
    'POST /sessions/:id/messages/:sentence/reply': learner(
      { id: text(), sentence: text(), teacherFeedbackEnabled },
      async (given, { caller }) =>
        turnReply(await conversations.complete(given.id, caller.phone, given.sentence, given.teacherFeedbackEnabled)),
    ),
    'POST /sessions/:id/replies/:reply/suggested-audio': learner(
      { id: text(), reply: text(), ttsRate: number },
      async ({ id, reply, ttsRate }, { caller, origin }) =>
        withSpeech(await conversations.replyWithCorrections(id, caller.phone, reply), speechAt(origin, ttsRate)),
    ),
    'POST /sessions/:id/replies/:reply/audio': learner(
      { id: text(), reply: text(), ttsRate: number },
      ({ id, reply, ttsRate }, { caller, origin }) => {
        const said = conversations.replyOf(id, caller.phone, reply);
        return { audioUrl: speechAt(origin, ttsRate)(said.text, coachOf(said.roleId)) };
      },
    ),
    'POST /sessions/:id/role': learner({ id: text(), roleId: number }, ({ id, roleId }, { caller }) => ({
      session: conversations.record(conversations.switchCoach(id, caller.phone, roleId)),
    })),
    'POST /sessions/:id/end': learner({ id: text() }, async ({ id }, { caller }) => {
      const talk = await conversations.end(id, caller.phone);
      return { session: conversations.record(talk), sessionFeedback: talk.feedback ?? null };
    }),
  };
}
