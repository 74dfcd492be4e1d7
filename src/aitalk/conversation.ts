/*
 * Runs a spoken or typed conversation with a coach: one store holds the session, its messages, its
 * feedback and a flag for each kind of request under way, and the returned actions change it
 * through the API. New and retried sentences both go through `runTurn`, which shows the sentence
 * at once and sends it, after which `takeReply` puts in the answered sentence and the coach's
 * reply. A client sentence id ties a message to its recording and its retries. Requests overlap
 * and the learner can leave meanwhile, so much of the code reads the store again after an `await`
 * before it writes.
 */
import { createStore } from 'zustand/vanilla';
import { toCount } from '@/app/values/values';
import { getUserFriendlyErrorMessage, isGone, statusOf } from '@/app/requests/errorWording';
import {
  aiTalkApi,
  createClientSentenceId,
  feedbackOf,
  type AiTalkApi,
  type Coach,
  type NewSession,
  type SessionFeedback,
  type TalkMessage,
  type TalkSession,
  type TurnReply,
} from './aiTalkApi';
import { createAddressCache } from './addressCache';

/**
 * Kept apart from `idle`, so that a reset clears the content without touching the flags of
 * requests still running. Resets share this `messages` array, so a list must be replaced, never
 * changed in place.
 */
const empty = {
  session: null as TalkSession | null,
  /** Oldest first. */
  messages: [] as TalkMessage[],
  autoPlayMessageId: null as string | null,
  sessionFeedback: null as SessionFeedback,
  error: '',
};

const idle = { isCreating: false, isOpening: false, isSending: false, isEnding: false, isSwitchingRole: false };

export type ConversationState = typeof empty & typeof idle;
type Flag = keyof typeof idle;

export type TurnOptions = { ttsRate: number; level: string; teacherFeedbackEnabled?: boolean };
export type VoiceTurn = { inputType: 'voice'; audioBase64: string; audioUrl: string; durationMs: number };

/** A spoken sentence, kept for a retry until its reply arrives. */
type Recording = Omit<VoiceTurn, 'inputType'> & { isUploaded: boolean };

const PAGE = 50;

/** The HTTP status for a sentence in a conversation that has ended, for example on another device. */
const HAS_ENDED = 409;

/**
 * Shown through `error` although the sentence got its answer, so a text there doesn't by itself
 * mean that a turn failed.
 */
const BEGUN_ANEW = '之前的对话没有保存下来，已为你重新开始。';

const LOADING_FAILED = '聊天记录加载失败，请稍后重试。';

/** In a new conversation 结束会话 stands where 随机话题 was tapped: a second tap there would end it. */
const ACCIDENTAL_END_MS = 2000;

/** Replies still awaited, by conversation: the learner can leave the screen and come back. */
const pendingTurns = new Map<string, Promise<unknown>>();

/** The learner can switch to another coach later, so each reply keeps its coach's id. */
const withCoachId = (message: TalkMessage, roleId: Coach['roleId'] | undefined): TalkMessage =>
  message.role !== 'assistant' || message.roleId !== undefined || roleId === undefined
    ? message
    : { ...message, roleId: Number(roleId) };

/** Actions never reject: a failure becomes a text in `error`. */
export function createConversation(api: AiTalkApi = aiTalkApi) {
  const store = createStore<ConversationState>(() => ({ ...empty, ...idle }));
  const get = store.getState;
  const set = store.setState;
  /** At which the coach speaks, as the learner chose it last. */
  let speed: number | undefined;
  // By client sentence id. Whether an entry exists decides in `runTurn` if a sentence goes out as
  // voice or as text.
  const recordings = new Map<string, Recording>();
  const cachedAddress = createAddressCache();
  // Until `openSession` sets a time, the time elapsed is Infinity, so the check for an accidental
  // tap in `endSession` doesn't apply.
  let openedAt = -Infinity;

  // A failure resolves to null, so `work` has to return something else to report success; that is
  // why several callers end with `return true`.
  async function during<Result>(flag: Flag, fallback: string, work: () => Promise<Result>): Promise<Result | null> {
    set({ [flag]: true, error: '' });
    try {
      // Without this `await` a rejection would pass by the `catch`, and the flag would drop while
      // the work still runs.
      return await work();
    } catch (error) {
      set({ error: getUserFriendlyErrorMessage(error, fallback) });
      return null;
    } finally {
      set({ [flag]: false });
    }
  }

  // Works on the list as it is at that moment, so changes made during a request aren't
  // overwritten.
  const changeMessages = (change: (messages: TalkMessage[]) => TalkMessage[]) =>
    set(({ messages }) => ({ messages: change(messages) }));
  // Changes nothing if no message matches, so an answer that arrives late for a conversation
  // already left has no effect.
  const patch = (isMeant: (message: TalkMessage) => boolean, fields: Partial<TalkMessage>) =>
    changeMessages((messages) => messages.map((one) => (isMeant(one) ? { ...one, ...fields } : one)));
  const hasSentenceId = (id: string) => (message: TalkMessage) => message.clientSentenceId === id;

  /** Recordings of suggested answers and feedback arrive after the reply itself. */
  function loadRecordings(reply: TalkMessage | null | undefined, ttsRate: number): void {
    // Read from the store, so `begin` must set the new session before it calls this.
    const sessionId = get().session?.id;
    if (!sessionId || !reply?.id) return;
    // Not awaited: a turn is complete without these, and a failure leaves the message as it was.
    // Only fields that arrived are spread in, so a missing one doesn't erase what is there.
    api
      .hydrateSuggestedAnswerAudio(sessionId, reply.id, ttsRate)
      .then(({ suggestedAnswers, teacherFeedback }) =>
        patch(({ id }) => id === reply.id, {
          ...(suggestedAnswers && { suggestedAnswers }),
          ...(teacherFeedback && { teacherFeedback }),
        }),
      )
      .catch(() => {});
  }

  // The service's level wins, then the requested one, then the present one: if the reply names
  // none, a requested "B" replaces the session's "A".
  function takeStatus({ level, sessionStatus }: TurnReply, requestedLevel?: string): void {
    set(({ session }) => ({
      session: session && {
        ...session,
        level: level || requestedLevel || session.level,
        status: sessionStatus || session.status,
      },
    }));
  }

  /** Moves the answered sentence down to its reply, since a sentence that was sent again can stand further up. */
  function takeReply(
    sentenceId: string,
    reply: TurnReply,
    { ttsRate, level }: TurnOptions,
    sentence: Partial<TalkMessage>,
  ) {
    const { aiReply } = reply;
    // Thrown before anything changes, so the recording stays in `recordings` and a retry can ask
    // for the reply again.
    if (reply.processing && !aiReply) throw new Error('回复还在准备中，请稍后点击重试。');
    const known = get().messages.find(hasSentenceId(sentenceId));
    if (!known) return; // another conversation has begun meanwhile
    // The order of the fields matters: the service's values replace the local id and role, but the
    // sentence id and the fields in `sentence` win over the service's. Without an address from the
    // service, the sentence keeps the one it had.
    const answered: TalkMessage = {
      id: `local_${sentenceId}`,
      role: 'user',
      ...reply.userSentence,
      audioUrl: reply.userSentence?.audioUrl || known.audioUrl || null,
      clientSentenceId: sentenceId,
      ...sentence,
    };
    // With s1, s2, r2 in the list and r1 arriving for a retried s1, the result is s2, r2, s1, r1.
    changeMessages((messages) => {
      const others = messages.filter((one) => !hasSentenceId(sentenceId)(one));
      // `openSession` may have loaded this reply from the history while the turn was running; it
      // must not appear twice.
      const isNew = aiReply && !others.some(({ id }) => id === aiReply.id);
      const spoken = isNew
        ? [{ ...withCoachId(aiReply, get().session?.role?.roleId), displayStatus: 'streaming' as const }]
        : [];
      return [...others, answered, ...spoken];
    });
    takeStatus(reply, level);
    set({ autoPlayMessageId: aiReply?.id ?? null });
    recordings.delete(sentenceId);
    loadRecordings(aiReply, speed ?? ttsRate); // another speed may have been chosen meanwhile
  }

  // Voice takes up to two requests: one uploads the recording, the other fetches the reply.
  // `isUploaded` remembers between attempts how far the sentence got.
  async function sendSpoken(
    sessionId: string,
    sentenceId: string,
    recording: Recording,
    options: Required<TurnOptions>,
  ) {
    if (!recording.isUploaded) {
      const { audioBase64, durationMs } = recording;
      const first = await api.sendVoiceMessage(sessionId, {
        clientSentenceId: sentenceId,
        audioBase64,
        durationMs,
        ...options,
      });
      if (!first.processing) {
        return takeReply(sentenceId, first, options, { status: 'answered', displayStatus: 'streaming' });
      }
      // Changes the very object held in `recordings`. If the second request fails, a retry
      // therefore skips the upload.
      recording.isUploaded = true;
      // The sentence id is set again after the spread, because `takeReply` finds the message by
      // it.
      patch(hasSentenceId(sentenceId), {
        ...first.userSentence,
        clientSentenceId: sentenceId,
        audioUrl: first.userSentence?.audioUrl || recording.audioUrl,
        status: 'sending',
        displayStatus: 'streaming',
      });
      takeStatus(first, options.level);
    }
    const { ttsRate, teacherFeedbackEnabled } = options;
    const completed = await api.completeVoiceMessage(sessionId, sentenceId, { ttsRate, teacherFeedbackEnabled });
    takeReply(sentenceId, completed, options, { status: completed.userSentence?.status ?? 'answered' });
  }

  async function sendTyped(sessionId: string, sentenceId: string, text: string, options: Required<TurnOptions>) {
    const reply = await api.sendMessage(sessionId, { clientSentenceId: sentenceId, text, ...options });
    takeReply(sentenceId, reply, options, { status: 'answered' });
  }

  // Writes to the store only after the service has answered, so a failure leaves the old
  // conversation in place. Any `keptMessages` follow the opening message.
  async function begin(request: NewSession, keptMessages: TalkMessage[] = []): Promise<TalkSession> {
    const { session, openingMessage } = await api.createSession(request);
    const opening = openingMessage ? [withCoachId(openingMessage, session.role?.roleId ?? request.roleId)] : [];
    set({ session, messages: [...opening, ...keptMessages], autoPlayMessageId: openingMessage?.id ?? null });
    loadRecordings(openingMessage, request.ttsRate);
    return session;
  }

  /** Asks the service, because a refused sentence doesn't mean that the conversation is lost. */
  const hasLostConversation = (id: string): Promise<boolean> => api.getSession(id).then(() => false, isGone);

  // Replaces a lost conversation by one with the same scene and coach. If that isn't possible it
  // throws `reason`, so the learner is told about the original failure.
  async function beginAnew(lostId: string, sentenceId: string, { ttsRate, level }: TurnOptions, reason: unknown) {
    const hasLost = await hasLostConversation(lostId);
    const { session, messages } = get();
    const { sceneId, role } = session ?? {};
    // A recording still marked as uploaded here has no audio on the device, as after
    // `offerMissingReply`, so a new conversation couldn't receive it.
    const isSendable = !recordings.get(sentenceId)?.isUploaded;
    const isOpen = session?.id === lostId; // the learner may have begun another one meanwhile
    if (!hasLost || !isOpen || !sceneId || !role || !isSendable) throw reason;
    const request = { sceneId, roleId: role.roleId, level, ttsRate };
    // Only the sentence being sent moves along. It has to, since `takeReply` ignores a reply whose
    // sentence isn't in the list.
    return begin(request, messages.filter(hasSentenceId(sentenceId)));
  }

  async function runTurn(sentenceId: string, text: string, given: TurnOptions): Promise<boolean> {
    const sessionId = get().session?.id;
    const recording = recordings.get(sentenceId);
    // An uploaded recording can go on without its audio, one not yet uploaded needs it, and text
    // must not be blank. Otherwise the result is false, without an error text.
    if (!sessionId || !(recording ? recording.isUploaded || recording.audioBase64 : text.trim())) return false;
    const options = { ...given, teacherFeedbackEnabled: given.teacherFeedbackEnabled ?? true };
    // A retry finds its message already in the list and only marks it; a second copy would share
    // the same sentence id.
    if (get().messages.some(hasSentenceId(sentenceId))) {
      patch(hasSentenceId(sentenceId), { status: 'sending' });
    } else {
      const sentence: TalkMessage = {
        id: `local_${sentenceId}`,
        clientSentenceId: sentenceId,
        role: 'user',
        text,
        inputType: recording ? 'voice' : 'text',
        audioUrl: recording?.audioUrl ?? null,
        status: 'sending',
      };
      changeMessages((messages) => [...messages, sentence]);
    }
    const turn = during('isSending', '发送失败，请重试。', async () => {
      // Takes the session id as an argument because the second attempt below goes to a different
      // conversation, with the same sentence id.
      const send = (id: string) =>
        recording ? sendSpoken(id, sentenceId, recording, options) : sendTyped(id, sentenceId, text, options);
      try {
        await send(sessionId);
      } catch (error) {
        // Reloading doesn't make the turn a success: unless `isGone` holds, the next line passes
        // the error on and the sentence ends up as failed.
        if (statusOf(error) === HAS_ENDED) await loadEnded(sessionId, sentenceId);
        if (!isGone(error)) throw error;
        if (recording?.audioBase64) recording.isUploaded = false; // the service may have lost the recording as well
        const { id } = await beginAnew(sessionId, sentenceId, options, error);
        await send(id);
        // Set after the second attempt, so it appears only once the sentence has been answered.
        set({ error: BEGUN_ANEW });
      }
      return true;
    });
    pendingTurns.set(sessionId, turn);
    const isSent = await turn;
    // A later turn in the same conversation may have taken this place in the map, and its entry
    // must stay.
    if (pendingTurns.get(sessionId) === turn) pendingTurns.delete(sessionId);
    // Clears `displayStatus` too, since `sendSpoken` may have set it to "streaming" before the
    // failure.
    if (!isSent) patch(hasSentenceId(sentenceId), { status: 'failed', displayStatus: undefined });
    return Boolean(isSent);
  }

  // Starts with the latest page and puts each older one in front, so the result runs from oldest
  // to newest.
  async function loadHistory(id: string): Promise<TalkMessage[]> {
    const history: TalkMessage[] = [];
    let beforeTurnNo: number | undefined;
    for (;;) {
      const page = await api.getMessages(id, { beforeTurnNo, limit: PAGE, ttsRate: speed });
      history.unshift(...(Array.isArray(page.messages) ? page.messages : []));
      // If the pages give 101 and then 51, loading goes on; if 51 is followed by 51 again, it
      // stops and returns what it has.
      const next = toCount(page.nextBeforeTurnNo);
      // The next page must be older: otherwise a faulty service could cause an endless loop.
      if (!next || next >= (beforeTurnNo ?? Infinity)) return history;
      beforeTurnNo = next;
    }
  }

  // Writes nothing itself, so callers can first check that the conversation is still the one on
  // screen. A session made up from the id alone has no status and so doesn't count as active.
  async function load(id: string) {
    const [reply, messages] = await Promise.all([api.getSession(id), loadHistory(id)]);
    return { session: reply.session ?? { id }, messages, sessionFeedback: feedbackOf(reply) };
  }

  /** Keeps the unsent sentence in sight, since who helps stands below it if somebody needs that. */
  async function loadEnded(id: string, sentenceId: string): Promise<void> {
    const { messages, ...ended } = await load(id);
    if (get().session?.id !== id) return; // the learner has begun another conversation meanwhile
    set({ ...ended, messages: [...messages, ...get().messages.filter(hasSentenceId(sentenceId))] });
  }

  const isActive = () => get().session?.status === 'active';

  /** If the learner left before the coach replied, a retry button fetches the reply. */
  function offerMissingReply(): void {
    const last = get().messages.at(-1);
    if (!isActive() || last?.role !== 'user' || last.inputType !== 'voice' || !last.clientSentenceId) return;
    // The audio is no longer on the device, but with `isUploaded` set `runTurn` accepts the empty
    // entry and `sendSpoken` goes straight to fetching the reply.
    recordings.set(last.clientSentenceId, { audioBase64: '', audioUrl: '', durationMs: 0, isUploaded: true });
    patch(({ id }) => id === last.id, { status: 'failed' });
  }

  return {
    store,
    setError: (error: string) => set({ error }),

    /** Hides the present conversation while a new one is created; a failure shows it again. */
    async createSession(request: NewSession): Promise<TalkSession | null> {
      const { session, messages, sessionFeedback, isCreating } = get();
      if (isCreating) return null; // a double tap
      set({ ...empty, messages }); // a sentence may still be on its way: its answer or failure has to find it
      const created = await during('isCreating', '无法创建 AI 对话，请稍后重试。', () => begin(request));
      // The messages were never removed, so they aren't put back: the old list would undo an
      // answer that arrived meanwhile.
      if (!created) set({ session, sessionFeedback });
      return created;
    },

    async openSession(
      reference: { id?: string },
      { ttsRate, autoPlayOpeningMessage = false }: { ttsRate?: number; autoPlayOpeningMessage?: boolean } = {},
    ): Promise<boolean> {
      const { id } = reference;
      if (!id) return false;
      speed = ttsRate;
      // Read before loading, because the turn may finish and leave the map in the meantime.
      const pendingTurn = pendingTurns.get(id);
      const show = async () => {
        const loaded = await load(id);
        const [first, ...others] = loaded.messages;
        openedAt = performance.now();
        set({
          ...loaded,
          autoPlayMessageId: autoPlayOpeningMessage && first?.role === 'assistant' && !others.length ? first.id : null,
        });
        return true;
      };
      const isOpen = await during('isOpening', LOADING_FAILED, show);
      // The history just loaded may lack the reply still awaited, so it is loaded again once that
      // turn has settled, whether or not it succeeded.
      if (isOpen && pendingTurn) await during('isSending', LOADING_FAILED, () => pendingTurn.then(show));
      // Has to come after that wait, or a reply still on its way would already be offered for a
      // retry.
      if (isOpen) offerMissingReply();
      return Boolean(isOpen);
    },

    sendMessage(text: string, { ttsRate, level, teacherFeedbackEnabled, ...voice }: TurnOptions & Partial<VoiceTurn>) {
      const sentenceId = createClientSentenceId();
      if (voice.inputType === 'voice') {
        const { audioBase64 = '', audioUrl = '', durationMs = 0 } = voice;
        // Must be stored before `runTurn`, which looks it up at once.
        recordings.set(sentenceId, { audioBase64, audioUrl, durationMs, isUploaded: false });
      }
      return runTurn(sentenceId, text, { ttsRate, level, teacherFeedbackEnabled });
    },

    /** For a button that sends a sentence at once: a double tap sends it once. */
    sendOnce: async (text: string, options: TurnOptions) =>
      !get().isSending && runTurn(createClientSentenceId(), text, options),

    /** The old id keeps the service from answering twice. */
    retryMessage: ({ clientSentenceId, text = '' }: TalkMessage, options: TurnOptions) =>
      runTurn(clientSentenceId ?? createClientSentenceId(), text, options),

    async switchSessionRole(roleId: Coach['roleId']): Promise<TalkSession | null> {
      const { session, isSwitchingRole } = get();
      if (!session?.id || !isActive() || !roleId || isSwitchingRole) return null;
      return during('isSwitchingRole', '切换 AI 助教失败，请稍后重试。', async () => {
        const { session: switched } = await api.updateSessionRole(session.id, roleId);
        if (!switched) return null;
        // `session` was read before the request, so earlier replies without a coach id get the
        // former coach's.
        changeMessages((messages) => messages.map((message) => withCoachId(message, session.role?.roleId)));
        set({ session: switched });
        return switched;
      });
    },

    async endSession(): Promise<boolean> {
      const { session, messages, isEnding } = get();
      if (!session?.id || !isActive() || isEnding) return false;
      const hasSpoken = messages.some(({ role }) => role === 'user');
      // Applies only before the learner's first sentence. A tap 1500 ms after opening is ignored;
      // one at 2000 ms ends the conversation.
      if (!hasSpoken && performance.now() - openedAt < ACCIDENTAL_END_MS) return false;
      const hasEnded = await during('isEnding', '结束会话失败，请稍后重试。', async () => {
        const reply = await api.endSession(session.id);
        // If the reply has no session, the present one is marked as ended, so `isActive` turns
        // false either way.
        set({ session: reply.session ?? { ...session, status: 'ended' }, sessionFeedback: feedbackOf(reply) });
        return true;
      });
      return Boolean(hasEnded);
    },

    /** Each speed has recordings of its own. */
    async changeSpeed(ttsRate: number): Promise<void> {
      // Set before loading, so that history pages and replies arriving from now on already use the
      // new speed.
      speed = ttsRate;
      const { session } = get();
      const history = session ? await loadHistory(session.id).catch(() => []) : [];
      if (speed !== ttsRate) return; // another one was chosen meanwhile
      // Patches single messages instead of replacing the list, so sentences still being sent stay.
      // The old address is dropped because it belongs to the former speed.
      for (const { id, suggestedAnswers, teacherFeedback } of history)
        if (suggestedAnswers) patch((one) => one.id === id, { audioUrl: null, suggestedAnswers, teacherFeedback });
    },

    resetSession: () => set({ ...empty }),

    async resolveReplyAudio(sessionId?: string, replyId?: string, ttsRate?: number): Promise<string | null> {
      if (!sessionId || !replyId) return null;
      // The speed is part of the key, as in "s1:r2:0.9"; a missing or zero speed becomes
      // "default".
      const key = `${sessionId}:${replyId}:${Number(ttsRate) || 'default'}`;
      const address = await cachedAddress(key, async () => {
        const audioUrl = (await api.hydrateReplyAudio(sessionId, replyId, ttsRate)).trim();
        if (audioUrl) patch(({ id }) => id === replyId, { audioUrl });
        return audioUrl;
      });
      return address || null;
    },
  };
}
