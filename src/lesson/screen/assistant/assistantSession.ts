import { createStore } from 'zustand';
import { messageOf } from '@/app/requests/errorWording';
import { isRecord, toText } from '@/app/values/values';
import type { AssistantAnswerPayload } from './answerPayload';
import { learnAssistantApi as api, type StreamedLesson } from '@/study/learnAssistantApi';

// Shows the answers of a live-streamed lesson on the streamer's second device. If a request fails, the lesson goes on.

const FIRST_CREATE_RETRY_MS = 1600;
const CREATE_RETRY_MS = 2200;
const PUBLISH_RETRY_MS = 1200;
const BINDING_POLL_MS = 3000;
/** A session is replaced this long before it expires. */
const RENEWAL_LEAD_MS = 60_000;
const RENEWAL_COOLDOWN_MS = 10_000;
/** `setTimeout` fires at once if its delay is longer than 24.8 days. */
const MAX_RENEWAL_WAIT_MS = 24 * 3_600_000;

export type AssistantSession = {
  sessionId: string;
  shortCode: string;
  /** Time in ms since 1970; 0 while there is no session. */
  expiresAt: number;
  hasActiveBinding: boolean;
};

const NO_SESSION: AssistantSession = { sessionId: '', shortCode: '', expiresAt: 0, hasActiveBinding: false };

type Timer = ReturnType<typeof setTimeout>;

/** `onBindingLost`: the second device was disconnected, and has to scan a new code. */
export function createAssistantSession(lesson: StreamedLesson, onBindingLost: () => void) {
  const store = createStore<AssistantSession>(() => NO_SESSION);
  const { getState, setState } = store;
  /** Increased with each new session, so that replies to requests of an earlier session are ignored. */
  let generation = 0;
  let isEnded = false;
  let opening: Promise<void> | null = null;
  let answer: AssistantAnswerPayload | null = null;
  let published = '';
  let isPublishing = false;
  let isAsking = false;
  let hasSeenBinding = false;
  let renewedAt = -Infinity;
  let openedAt = -Infinity;
  let createRetry: Timer | undefined;
  let publishRetry: Timer | undefined;
  let renewal: Timer | undefined;
  let watch: ReturnType<typeof setInterval> | undefined;

  const log = (step: string) => (error: unknown) => console.warn(`[learnAssistant] ${step} failed:`, messageOf(error));

  /** Only one request at a time: replies in the wrong order would bring back a replaced session. */
  const open = (isRetry = false): Promise<void> => (opening ??= create(isRetry).finally(() => (opening = null)));

  async function create(isRetry: boolean): Promise<void> {
    clearTimeout(createRetry);
    const begun = generation;
    try {
      const reply = await api.createSession(lesson);
      const sessionId = toText(reply.sessionId);
      if (isEnded) return void (sessionId && (await api.closeSession({ sessionId })));
      const { sessionId: replaced } = getState();
      if (replaced) void api.closeSession({ sessionId: replaced }).catch(log('closeSession'));
      generation += 1;
      openedAt = performance.now();
      published = '';
      const expiresAt = Number(reply.expiresAt) || 0;
      setState({ sessionId, shortCode: toText(reply.shortCode), expiresAt });
      planRenewal(expiresAt);
      void publish();
    } catch (error) {
      log('createSession')(error);
      if (isEnded || begun !== generation) return;
      createRetry = setTimeout(() => void open(true), isRetry ? CREATE_RETRY_MS : FIRST_CREATE_RETRY_MS);
    }
  }

  function planRenewal(expiresAt: number): void {
    clearTimeout(renewal);
    const wait = expiresAt - RENEWAL_LEAD_MS - Date.now();
    // If a new session seems to have expired, the device's clock is wrong: no renewal is planned.
    if (wait > 0) renewal = setTimeout(() => void open(true), Math.min(wait, MAX_RENEWAL_WAIT_MS));
  }

  /** Sends the lesson's answers one at a time; otherwise an older one could arrive last. */
  async function publish(): Promise<void> {
    clearTimeout(publishRetry);
    const { sessionId } = getState();
    if (isEnded || isPublishing || !sessionId || !answer) return;
    const sent = answer;
    const key = [sessionId, sent.questionId, sent.index, sent.english].join('|');
    if (key === published) return;
    isPublishing = true;
    let isRefused = false;
    const isDone = await api.publishAnswerPayload({ sessionId, eventType: 'answer_ready', answer: sent }).then(
      () => true,
      (error: unknown) => {
        log('publishAnswer')(error);
        isRefused = isRecord(Object(error).responseBody);
      },
    );
    isPublishing = false;
    if (isEnded) return;
    if (isDone) published = key;
    // Opens a new session after a refusal, since the old one may have expired, unless it's only seconds old.
    if (isRefused && performance.now() - openedAt >= RENEWAL_COOLDOWN_MS) await open(true);
    if (isDone || sent !== answer || sessionId !== getState().sessionId) void publish();
    else publishRetry = setTimeout(() => void publish(), PUBLISH_RETRY_MS);
  }

  async function refreshBindingStatus(): Promise<void> {
    if (isAsking || isEnded) return;
    isAsking = true;
    const begun = generation;
    try {
      const { hasActiveBinding } = await api.getUserBindingStatus({ userId: lesson.userId });
      if (!isEnded && begun === generation) setState({ hasActiveBinding: Boolean(hasActiveBinding) });
    } catch (error) {
      log('getUserBindingStatus')(error);
    } finally {
      isAsking = false;
    }
    if (isEnded) return;
    if (getState().hasActiveBinding) hasSeenBinding = true;
    else if (hasSeenBinding && performance.now() - renewedAt >= RENEWAL_COOLDOWN_MS) {
      await recreateSession();
      if (!isEnded) onBindingLost();
    }
  }

  /** Creates a session with a new QR code, and disconnects all devices that used the old one. */
  async function recreateSession(): Promise<void> {
    renewedAt = performance.now();
    hasSeenBinding = false;
    await opening;
    generation += 1;
    for (const timer of [createRetry, publishRetry, renewal]) clearTimeout(timer);
    const { sessionId } = getState();
    setState(NO_SESSION);
    await api.unbindUserAssistant({ userId: lesson.userId }).catch(log('recreateSession unbind user'));
    if (sessionId) await api.closeSession({ sessionId }).catch(log('recreateSession close previous'));
    if (!isEnded) await open(true);
  }

  async function closeSession(): Promise<void> {
    if (isEnded) return;
    isEnded = true;
    clearInterval(watch);
    for (const timer of [createRetry, publishRetry, renewal]) clearTimeout(timer);
    const { sessionId } = getState();
    setState(NO_SESSION);
    if (sessionId) await api.closeSession({ sessionId }).catch(log('closeSession'));
  }

  return {
    store,
    start(): void {
      isEnded = false;
      watch = setInterval(() => void refreshBindingStatus(), BINDING_POLL_MS);
      void open();
      void refreshBindingStatus();
    },
    /** Null if the question has no answer to send. */
    show(next: AssistantAnswerPayload | null): void {
      answer = next;
      void publish();
    },
    recreateSession,
    refreshBindingStatus,
    closeSession,
  };
}
