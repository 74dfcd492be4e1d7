import { randomUUID } from 'node:crypto';
import { setTimeout } from 'node:timers/promises';
import type { CoachReply, Sentence, TalkSession, TeacherFeedback } from '../../src/app/values/contract.ts';
import type { Lexicon } from '../content/lexicon.ts';
import { openQueues } from '../queues.ts';
import { type Log, Refusal } from '../refusal.ts';
import { expectedWords } from '../scoring/expected.ts';
import type { Store } from '../store.ts';
import { openWorkerPool } from '../workerPool.ts';
import { summaryInCare } from './distress/afterwards.ts';
import { interruptsLesson } from './distress/care.ts';
import { mayBeDistress } from './distress/distress.ts';
import { WAY_BACK } from './distress/help.ts';
import { soundsAlike, spokenInNeed } from './distress/spoken.ts';
import { coachOf, coaches } from './coaches.ts';
import { answersNow, findTurnAgain, open, REMOVED_SCENE, type Spoken } from './conversation.ts';
import { isFitting, NOT_CHECKED } from './feedback.ts';
import type { Heard, Recognised } from './recognition.ts';
import type { Task, Works } from './replying.ts';
import type { Reviewed, Said } from './reviewing.ts';
import { readScenes, type Phrase, type Scene } from './sceneSource.ts';
import { speechFeedback } from './speechFeedback.ts';
import { openTalks, type StoredReview, type Talk, type Turn } from './talks.ts';

/** Speech recognition expects these answers after any question. */
const SHORT_ANSWERS = [
  'Yes, please.',
  'No, thank you.',
  'Of course.',
  "No, I don't think so.",
  "I don't know.",
  'Could you say that again, please?',
  "I'm not sure what to say.",
  'What about you?',
  'Where is the toilet?',
  'How much is it?',
];

const LEAST_SHORT_ANSWER_SCORE = 60;

/** Each word of a cry for help needs at least this score, since speech recognition can mistake "buy" for "die". */
const LEAST_GRAVE_WORD_SCORE = 70;

const ASKING_BACK = ' What about you?';
/** Each word of "What about you?" needs at least this score, since other voices in the room can sound like it. */
const LEAST_ASKING_BACK_WORD_SCORE = 80;

const REPLY_TIMEOUT_MS = 2000;
/** Enough for replies and corrections, which load large dictionaries once. */
const YOUNG_HEAP_MB = 8;
const REVIEW_TIMEOUT_MS = 5000;
const LISTENER_TIMEOUT_MS = 8000;

/** The reply waits this long for corrections. The app requests later ones separately. */
const REVIEW_PATIENCE_MS = 400;

/** `WAY_BACK` ends the help for a learner in distress, and misheard speech must not do that. */
const canBeSpoken = (answer: Phrase): boolean => answer !== WAY_BACK;

const UNHEARD = '（没听懂）';

const UNCORRECTED = { mistakes: [], isModel: false, isRight: false, isNonsense: false, isFitting: false };

export type Message = { text: string } | { recording: Uint8Array };

export function openConversations(store: Store, lexicon: Lexicon, log: Log) {
  const categories = readScenes();
  const scenes = categories.flatMap(({ scenes: all }) => all);
  const talks = openTalks(store);
  const replier = openWorkerPool<Task, unknown>('./conversation/replying.ts', {
    mostWorkers: 2,
    mostOfCaller: 1,
    timeoutMs: REPLY_TIMEOUT_MS,
    timeoutMessage: '助教没能读完这句话，请重试，或换个说法。',
    youngHeapMb: YOUNG_HEAP_MB,
  });
  const inThread = <Name extends keyof Works>(phone: string, work: Name, ...given: Parameters<Works[Name]>) =>
    replier.run([work, ...given], { id: phone }) as Promise<ReturnType<Works[Name]>>;
  const reviewer = openWorkerPool<Said, Reviewed>('./conversation/reviewing.ts', {
    timeoutMs: REVIEW_TIMEOUT_MS,
    youngHeapMb: YOUNG_HEAP_MB,
  });
  const listener = openWorkerPool<Heard, Recognised | undefined>('./conversation/recognition.ts', {
    timeoutMs: LISTENER_TIMEOUT_MS,
  });
  /** One request at a time for each conversation, against race conditions. */
  const inTurn = openQueues();
  const correctionsByTalk = new Map<string, Promise<unknown>>();

  const findScene = (id: number): Scene | undefined => scenes.find((one) => one.id === id);
  const sceneOf = (talk: Talk): Scene => findScene(talk.scene) ?? REMOVED_SCENE;

  const coachMessage = (talk: Talk, turnNo: number, { english, chinese, isCaring, hasAside }: Spoken): CoachReply => ({
    id: randomUUID(),
    role: 'assistant',
    turnNo,
    text: english,
    translation: chinese,
    roleId: talk.coach,
    isCaring,
    hasAside,
    suggestedAnswers: answersNow(sceneOf(talk), talk.progress).map((answer) => ({
      text: answer.english,
      translation: answer.chinese,
      audioUrl: '',
    })),
  });

  async function answer(talk: Talk, turn: Turn, wantsFeedback: boolean): Promise<Turn> {
    const { id, phone, coach, level, progress } = talk;
    const scene = sceneOf(talk);
    const { text, clientSentenceId } = turn.sentence!;
    const isUnheard = text === UNHEARD;
    const said = await inThread(phone, 'reply', isUnheard ? undefined : text, scene, coachOf(coach), level, progress);
    // What may tell of a need gets neither corrections nor praise, but counts as said.
    const isAboutCare = interruptsLesson(progress.care) || said.isCaring || said.hasAside;
    const answered: Turn = {
      ...turn,
      reply: coachMessage({ ...talk, progress: said.progress }, turn.turnNo, said),
      review: isAboutCare && !isUnheard ? { ...UNCORRECTED, text, corrected: text } : undefined,
    };
    store.transaction(() => {
      // Reads the conversation again, since the learner can have changed the coach meanwhile.
      talks.save({ ...talks.get(id, phone), progress: said.progress });
      talks.saveTurn(id, answered);
    });
    if (isUnheard || isAboutCare) return answered;

    const { meaning } = said;
    const modelAnswer = said.answer ?? (isFitting(meaning) ? undefined : answersNow(scene, progress)[0]);
    const keep = (review: StoredReview | undefined, feedback: TeacherFeedback | undefined) => {
      const stored = talks.turnOf(id, clientSentenceId);
      if (!stored?.reply) return; // the conversation was deleted meanwhile
      const teacherFeedback = wantsFeedback ? feedback : undefined;
      talks.saveTurn(id, { ...stored, review, reply: { ...stored.reply, teacherFeedback } });
    };
    const reviewed = reviewer
      .run({ text, meaning, modelAnswer }, { id: phone })
      .then(
        ({ review, feedback }) => keep({ ...review, isFitting: isFitting(meaning) }, feedback),
        (error) => {
          log(`A sentence wasn't corrected. ${error.stack}`);
          keep(undefined, NOT_CHECKED);
        },
      )
      .catch((error) => log(`Corrections weren't kept. ${error.stack}`)); // there is still somebody to talk to
    const all = Promise.all([correctionsByTalk.get(id), reviewed]).finally(() => {
      if (correctionsByTalk.get(id) === all) correctionsByTalk.delete(id);
    });
    correctionsByTalk.set(id, all);
    await Promise.race([reviewed, setTimeout(REVIEW_PATIENCE_MS, undefined, { ref: false })]);
    return talks.turnOf(id, clientSentenceId) ?? answered;
  }

  /** Recognises only sentences that are expected at this point. */
  async function listen(talk: Talk, recording: Uint8Array): Promise<Pick<Sentence, 'text' | 'speechFeedback'>> {
    const { care } = talk.progress;
    const suggested = answersNow(sceneOf(talk), talk.progress)
      .filter(canBeSpoken)
      .map(({ english }) => english);
    // Speech recognition also expects each suggested answer with "What about you?" after it.
    const askingBack = suggested.filter((text) => !text.endsWith('?')).map((text) => text + ASKING_BACK);
    const wanted = [...suggested, ...askingBack, `Hello, ${coachOf(talk.coach).name}!`];
    const texts = [...wanted, ...SHORT_ANSWERS, ...spokenInNeed];
    const wordsOf = (text: string) => expectedWords(text, lexicon);
    const heard = { recording, sentences: texts.map(wordsOf), ignoredSentences: soundsAlike.map(wordsOf) };
    const recognised = await listener.run(heard, { id: talk.phone });
    if (!recognised) return { text: UNHEARD };
    const { likeliest, scores: all } = recognised;
    const withoutQuestion = texts.indexOf(texts[likeliest]!.replace(ASKING_BACK, ''));
    const hasAsked = Math.min(...all[likeliest]!.words.slice(-3)) >= LEAST_ASKING_BACK_WORD_SCORE;
    const said = withoutQuestion < 0 || hasAsked ? likeliest : withoutQuestion;
    const [text, scores] = [texts[said]!, all[said]!];
    const isUnclear = spokenInNeed.includes(text)
      ? Math.min(...scores.words) < LEAST_GRAVE_WORD_SCORE
      : !wanted.includes(text) && scores.total < LEAST_SHORT_ANSWER_SCORE;
    if (isUnclear) return { text: UNHEARD };
    const isInNeed = interruptsLesson(care) || mayBeDistress(text);
    return isInNeed ? { text } : { text, speechFeedback: speechFeedback(text, scores) };
  }

  function replyOf(id: string, phone: string, replyId: string): CoachReply {
    const found = talks.turnWithReply(talks.get(id, phone).id, replyId)?.reply;
    if (!found) throw new Refusal('没有找到这条回复。', 404);
    return found;
  }

  const last = (talk: Talk): Turn | undefined => talks.turns(talk.id, undefined, 1)[0];

  return {
    catalogue: () => ({
      categories: categories.map(({ id, name, scenes: all }) => ({
        id,
        name,
        scenes: all.map((scene) => ({ sceneId: scene.id, name: scene.name, description: scene.description })),
      })),
      roles: coaches.map(({ roleId, name, accentLabel, genderLabel }) => ({ roleId, name, accentLabel, genderLabel })),
      defaultRoleId: coaches[0]!.roleId,
    }),

    create(phone: string, wish: { scene: number; level: string; coach: number }, requestKey: string) {
      replier.warmUp();
      reviewer.warmUp();
      const known = requestKey ? talks.findByKey(phone, requestKey) : undefined;
      if (known) return { talk: known, opening: talks.turns(known.id, 2)[0]!.reply! };
      const scene = findScene(wish.scene);
      if (!scene) throw new Refusal('这个对话场景不存在，请换一个场景。', 404);
      return store.transaction(() => {
        const coach = coachOf(wish.coach);
        const hello = open(scene, coach, wish.level, talks.list(phone, 1)[0]?.progress.care);
        const talk = talks.create({ phone, ...wish, coach: coach.roleId, progress: hello.progress }, requestKey);
        const opening = coachMessage(talk, 1, hello);
        talks.saveTurn(talk.id, { turnNo: 1, reply: opening });
        return { talk, opening };
      });
    },

    /** Idempotent: a sentence that is sent again gets the same reply. */
    send(id: string, phone: string, sentenceId: string, message: Message, level: string, wantsFeedback: boolean) {
      return inTurn(id, async () => {
        const talk = talks.get(id, phone);
        const known = talks.turnOf(id, sentenceId);
        if (known?.reply) return { talk, turn: known };
        if (talk.feedback) throw new Refusal('这次对话已经结束，请新建一个对话。', 409);
        const previous = last(talk);
        const suggested = previous?.reply?.suggestedAnswers.map((suggestion) => suggestion.text) ?? [];
        const turnIndex = findTurnAgain(sceneOf(talk), talk.progress.turn, suggested);
        const present = talks.save({ ...talk, level, progress: { ...talk.progress, turn: turnIndex } });
        if (known) return { talk: present, turn: known };
        const heard = 'text' in message ? { text: message.text } : await listen(present, message.recording);
        const turnNo = (previous?.turnNo ?? 0) + 1;
        const turn: Turn = {
          turnNo,
          sentence: {
            id: randomUUID(),
            role: 'user',
            turnNo,
            inputType: 'text' in message ? 'text' : 'voice',
            clientSentenceId: sentenceId,
            status: 'answered',
            ...heard,
          },
        };

        if ('text' in message || heard.text === UNHEARD)
          return { talk: present, turn: await answer(present, turn, wantsFeedback) };
        // Saves the recognised sentence at once: the app shows it, and then requests the coach's reply (`complete`).
        talks.saveTurn(id, turn);
        return { talk: present, turn };
      });
    },

    complete: (id: string, phone: string, sentenceId: string, wantsFeedback: boolean) =>
      inTurn(id, async () => {
        const talk = talks.get(id, phone);
        const turn = talks.turnOf(id, sentenceId);
        if (!turn) throw new Refusal('没有找到这句话，请重新发送。', 404);
        return { talk, turn: turn.reply ? turn : await answer(talk, turn, wantsFeedback) };
      }),

    replyOf,

    async replyWithCorrections(id: string, phone: string, replyId: string): Promise<CoachReply> {
      replyOf(id, phone, replyId);
      await correctionsByTalk.get(id);
      return replyOf(id, phone, replyId);
    },

    switchCoach: (id: string, phone: string, coach: number) =>
      talks.save({ ...talks.get(id, phone), coach: coachOf(coach).roleId }),

    end: (id: string, phone: string) =>
      inTurn(id, async () => {
        const talk = talks.get(id, phone);
        if (talk.feedback) return talk;
        await correctionsByTalk.get(id);
        const scene = sceneOf(talk);
        const reviews = talks.turns(id).flatMap(({ review }) => (review ? [review] : []));
        const following = scenes[(scenes.indexOf(scene) + 1) % scenes.length]!;
        const feedback =
          summaryInCare(talk.progress.care) ??
          (await inThread(phone, 'sessionFeedback', scene, reviews, following.name));
        return talks.save({ ...talks.get(id, phone), feedback });
      }),

    get: talks.get,
    list: talks.list,
    remove: talks.remove,
    turns: talks.turns,

    /** What the app gets to know about a conversation. */
    record(talk: Talk): TalkSession {
      const { roleId, name, accentLabel, genderLabel } = coachOf(talk.coach);
      return {
        id: talk.id,
        sceneId: talk.scene,
        sceneName: sceneOf(talk).name,
        status: talk.feedback ? 'ended' : 'active',
        level: talk.level,
        role: { roleId, name, accentLabel, genderLabel },
        updatedAt: talk.updatedAt,
        lastMessagePreview: last(talk)?.reply?.text ?? '',
      };
    },
    close() {
      replier.close();
      reviewer.close();
      listener.close();
    },
  };
}
