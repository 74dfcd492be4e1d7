import type { FastifyInstance, FastifyRequest } from 'fastify';
import { callerOf, checkSender } from '../apiRoutes.ts';
import { originOf, pathOf } from '../config.ts';
import type { Lexicon } from '../content/lexicon.ts';
import { Refusal } from '../refusal.ts';
import type { Store } from '../store.ts';
import { countTry } from '../tries.ts';
import { countOf, isFields, numberOf, textOf, type Fields } from '../values.ts';
import { coachOf, type Coach } from './coaches.ts';
import { isRated, type TeacherFeedback } from './feedback.ts';
import { openConversations } from './service.ts';
import type { CoachReply, Talk, Turn } from './talks.ts';

const LONGEST_SENTENCE = 400;
const MOST_LISTED = 50;
/** Ids are made by the app, and kept with each sentence. One of 4 MB would be, too. */
const LONGEST_ID = 200;
/** Eight hours of talking. All of it is kept: a single learner would fill the disk for all. */
const SENTENCES_OF_A_DAY = {
  most: 3000,
  withinMs: 86_400_000,
  refusal: '今天和助教说得太多了，请 {wait}后继续；可以先去学习课程。',
};
/** As Base64. Half a minute takes 0.3 MB, 3 MB when it isn't compressed. */
const LONGEST_RECORDING_BYTES = 4 * 1024 * 1024;

type Call = {
  phone: string;
  body: Fields;
  query: Fields;
  key: string;
  rate: number;
  params: Record<'id' | 'sentence' | 'reply' | 'role', string>;
  speech(text: string, coach: Coach): string;
};

/** English without the Chinese that explains a word, and "one one zero": somebody may only hear which number to call. */
const asSpoken = (text: string) =>
  text.replace(/[\p{Script=Han}，]+/gu, '').replace(/\b1(?:10|20|235[56])\b/g, (number) => [...number].join(' '));

const idOf = (value: unknown): string => textOf(value).slice(0, LONGEST_ID);

const levelOf = (value: unknown): string => (/^[A-D]$/.test(textOf(value)) ? textOf(value) : 'A');

/** Everything the app asks of its conversation partner, below one address. */
export function addConversation(services: FastifyInstance, store: Store, lexicon: Lexicon): void {
  const conversations = openConversations(store, lexicon);
  services.addHook('onClose', async () => conversations.close());
  addRoutes(services, store, conversations);
}

const withAudio = (feedback: TeacherFeedback, audioOf: (text: string) => string): TeacherFeedback =>
  isRated(feedback)
    ? {
        ...feedback,
        naturalness: { ...feedback.naturalness, audioUrl: audioOf(feedback.naturalness.recommendedReply) },
      }
    : feedback;

type Conversations = ReturnType<typeof openConversations>;

function addRoutes(app: FastifyInstance, store: Store, conversations: Conversations): void {
  const base = `${pathOf('aiTalkCloudFunctionUrl')}/v1/ai-talk`;

  const readCall = (request: FastifyRequest): Call => {
    const body = isFields(request.body) ? request.body : {};
    const rate = numberOf(body.ttsRate) || 1;
    return {
      phone: callerOf(store, request).phone,
      body,
      query: request.query as Fields,
      key: idOf(request.headers['idempotency-key']),
      rate,
      params: request.params as Call['params'],
      speech: (text, coach) =>
        `${originOf(request)}${pathOf('mediaBaseUrl')}/app_media/conversation/${coach.voice}_${Math.round(Math.min(2, Math.max(0.5, rate)) * 100)}/${encodeURIComponent(asSpoken(text))}.mp3`,
    };
  };
  const on = (method: 'GET' | 'POST' | 'DELETE', path: string, answer: (call: Call) => unknown) =>
    app.route({
      method,
      url: base + path,
      ...(path === '/sessions/:id/messages' && { bodyLimit: LONGEST_RECORDING_BYTES }),
      async onRequest(request, reply) {
        callerOf(store, request);
        checkSender(store, request, reply);
      },
      handler: async (request) => ({ success: true, data: await answer(readCall(request)) }),
    });

  const turnReply = ({ talk, turn }: { talk: Talk; turn: Turn }) => ({
    userSentence: turn.sentence,
    ...(turn.reply ? { aiReply: turn.reply } : { processing: true }),
    level: talk.level,
    sessionStatus: talk.feedback ? 'ended' : 'active',
  });
  const countSentence = (phone: string) => void countTry(store, `sentences of ${phone}`, SENTENCES_OF_A_DAY);
  const wantsFeedback = ({ body }: Call) => body.teacherFeedbackEnabled !== false;
  const withSpeech = ({ suggestedAnswers, teacherFeedback, roleId }: CoachReply, { speech }: Call) => {
    const audioOf = (text: string) => text && speech(text, coachOf(roleId));
    return {
      suggestedAnswers: suggestedAnswers.map((answer) => ({ ...answer, audioUrl: audioOf(answer.text) })),
      teacherFeedback: teacherFeedback && withAudio(teacherFeedback, audioOf),
    };
  };

  app.get(`${base}/scenes`, async () => ({ success: true, data: conversations.catalogue() }));

  on('POST', '/roles/:role/preview-audio', ({ params, speech }) => {
    const coach = coachOf(params.role);
    return { audioUrl: speech(coach.hello.english, coach) };
  });

  on('POST', '/sessions', ({ phone, body, key }) => {
    countSentence(phone);
    const wish = { scene: numberOf(body.sceneId), level: levelOf(body.level), coach: numberOf(body.roleId) };
    const { talk, opening } = conversations.create(phone, wish, key);
    return { session: conversations.record(talk), openingMessage: opening };
  });

  on('GET', '/sessions', ({ phone, query }) => ({
    sessions: conversations
      .list(phone, Math.min(MOST_LISTED, countOf(query.limit) || MOST_LISTED))
      .map(conversations.record),
  }));

  on('GET', '/sessions/:id', ({ phone, params }) => {
    const talk = conversations.get(params.id, phone);
    return { session: conversations.record(talk), sessionFeedback: talk.feedback ?? null };
  });

  on('DELETE', '/sessions/:id', ({ phone, params }) => {
    conversations.remove(params.id, phone);
    return { id: params.id };
  });

  on('GET', '/sessions/:id/messages', (call) => {
    const { phone, params, query } = call;
    const { id } = conversations.get(params.id, phone);
    // Each turn has two messages.
    const limit = Math.ceil(Math.min(MOST_LISTED, countOf(query.limit) || MOST_LISTED) / 2);
    const turns = conversations.turns(id, countOf(query.beforeTurnNo) || undefined, limit);
    const first = turns[0]?.turnNo ?? 0;
    return {
      // The app asks for the sound of new replies only.
      messages: turns
        .flatMap(({ sentence, reply }) => [sentence, reply && { ...reply, ...withSpeech(reply, call) }])
        .filter(Boolean),
      nextBeforeTurnNo: first > 1 ? first : null,
    };
  });

  on('POST', '/sessions/:id/messages', async (call) => {
    const { phone, params, body, key } = call;
    const sentenceId = idOf(body.clientSentenceId) || key;
    const text = textOf(body.text);
    const isVoice = body.inputType === 'voice';
    if (!sentenceId || (isVoice ? !textOf(body.audioBase64) : !text))
      throw new Refusal('没有收到内容，请重新发送。', 400);
    if (text.length > LONGEST_SENTENCE) throw new Refusal('这句话太长了，请分成几句说。', 400);
    countSentence(phone);
    const message = isVoice ? { recording: new Uint8Array(Buffer.from(textOf(body.audioBase64), 'base64')) } : { text };
    return turnReply(
      await conversations.send(params.id, phone, sentenceId, message, levelOf(body.level), wantsFeedback(call)),
    );
  });

  on('POST', '/sessions/:id/messages/:sentence/reply', async (call) =>
    turnReply(await conversations.complete(call.params.id, call.phone, call.params.sentence, wantsFeedback(call))),
  );

  on('POST', '/sessions/:id/replies/:reply/suggested-audio', async (call) =>
    withSpeech(await conversations.correctedReplyOf(call.params.id, call.phone, call.params.reply), call),
  );

  on('POST', '/sessions/:id/replies/:reply/audio', ({ phone, params, speech }) => {
    const { text, roleId } = conversations.replyOf(params.id, phone, params.reply);
    return { audioUrl: speech(text, coachOf(roleId)) };
  });

  on('POST', '/sessions/:id/role', ({ phone, params, body }) => ({
    session: conversations.record(conversations.switchCoach(params.id, phone, numberOf(body.roleId))),
  }));

  on('POST', '/sessions/:id/end', async ({ phone, params }) => {
    const talk = await conversations.end(params.id, phone);
    return { session: conversations.record(talk), sessionFeedback: talk.feedback };
  });
}
