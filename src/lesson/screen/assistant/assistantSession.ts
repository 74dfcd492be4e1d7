import { createStore } from 'zustand';
import { messageOf } from '@/app/requests/errorWording';
import { isRecord, toText } from '@/app/values/values';
import type { AssistantAnswerPayload } from './answerPayload';
import { learnAssistantApi as api, type StreamedLesson } from '@/study/learnAssistantApi';

// A streamer's lesson keeps one assistant session open. No trouble of it reaches the lesson: each is logged and retried.

const FIRST_CREATE_RETRY_MS = 1600;
const CREATE_RETRY_MS = 2200;
const PUBLISH_RETRY_MS = 1200;
const BINDING_POLL_MS = 3000;
/** A session is replaced so long before it ends. */
const RENEWAL_LEAD_MS = 60_000;
const RENEWAL_COOLDOWN_MS = 10_000;
/** A timer set for more than 24 days would ring at once. */
const MAX_RENEWAL_WAIT_MS = 24 * 3_600_000;

export type AssistantSession = {
  sessionId: string;
  shortCode: string;
  /** ms since the epoch; 0 while there is no session. */
  expiresAt: number;
  hasActiveBinding: boolean;
};

const NO_SESSION: AssistantSession = { sessionId: '', shortCode: '', expiresAt: 0, hasActiveBinding: false };

type Timer = ReturnType<typeof setTimeout>;

/** `onBindingLost`: the device has gone, and there is a new code to be scanned. */
export function createAssistantSession(lesson: StreamedLesson, onBindingLost: () => void) {
  const store = createStore<AssistantSession>(() => NO_SESSION);
  const { getState, setState } = store;
  /** Moves on with each new session, and at the end: whatever was begun before it comes too late. */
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

  /** One at a time: the service knows an account's newest session only. */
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

  /** The device stays bound: it belongs to the account, and follows to the new session. */
  function planRenewal(expiresAt: number): void {
    clearTimeout(renewal);
    const wait = expiresAt - RENEWAL_LEAD_MS - Date.now();
    // None is over as it begins: then this device's clock is ahead, and the service will say when it ends.
    if (wait > 0) renewal = setTimeout(() => void open(true), Math.min(wait, MAX_RENEWAL_WAIT_MS));
  }

  /** One at a time: of two on their way, the older one could arrive last. */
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
    // By the service's clock the session is over, whatever this device's says.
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

  /** A new code for everybody: the devices of the old one are dropped. */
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
    /** The lesson shows another question, or none that has an answer. */
    show(next: AssistantAnswerPayload | null): void {
      answer = next;
      void publish();
    },
    recreateSession,
    refreshBindingStatus,
    closeSession,
  };
}
