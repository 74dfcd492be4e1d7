/*
 * Binds this device to a streamer by short code and then polls for the answer of the lesson they
 * are in. `bind` and `open` obtain a token and hand it to `follow`, which starts the timer;
 * `fetchAnswer` puts each reply into the store. The token in the store says which connection
 * counts, so replies for any other are dropped. `open` has to come first, since `follow` starts
 * nothing while the device is closed.
 */
import { createStore } from 'zustand';
import { getUserFriendlyErrorMessage } from '@/app/requests/errorWording';
import { storage } from '@/app/storage';
import type { FollowedLesson, Received } from '@/app/values/contract';
import { asRecord, toCount, toText } from '@/app/values/values';
import { learnAssistantApi as api } from '@/study/learnAssistantApi';
import { isBindingInvalidError, normalizeBindingErrorMessage, normalizeShortCode } from './bindingRules';

// A streamer's second device, which shows the answers of their lessons.

const BINDING_KEY = '@assistant_binding_v1';
const POLL_MS = 1500;

type Followed = { courseTitle: string; index: number; total: number; english: string };

const NOTHING: Followed = { courseTitle: '', index: 0, total: 0, english: '' };

export type AnswerDevice = {
  shortCode: string;
  token: string;
  followed: Followed;
  /** A link with another code was opened, so the page asks whether to connect with that one instead. */
  isOffered: boolean;
  isBinding: boolean;
  isUnbinding: boolean;
  isDisconnected: boolean;
  error: string;
};

/**
 * Leaves out `shortCode`, `isBinding` and `error`, so a reset keeps what was typed and any
 * message.
 */
const UNBOUND = { token: '', followed: NOTHING, isOffered: false, isUnbinding: false, isDisconnected: false };

/**
 * Missing or malformed fields go through the converters, so the page needs no checks of its own.
 */
function followedOf({ courseTitle, answer }: Received<FollowedLesson>): Followed {
  const { index, total, english } = asRecord(answer);
  return { courseTitle: toText(courseTitle), index: toCount(index), total: toCount(total), english: toText(english) };
}

export function createAnswerDevice(now = Date.now()) {
  const deviceId = `anchor_helper_android_${now}`;
  const store = createStore<AnswerDevice>(() => ({ ...UNBOUND, shortCode: '', isBinding: false, error: '' }));
  const { getState, setState } = store;
  let polling: ReturnType<typeof setInterval> | undefined;
  /** Prevents a second request until the first has its reply. */
  let requestedToken = '';
  let isOpen = false;

  // Ends the old polling before anything else. The token must be in the store before the first
  // fetch, which compares against it. That fetch comes at once, or the page would stay empty for
  // 1.5 seconds.
  function follow(token: string): void {
    clearInterval(polling);
    requestedToken = '';
    if (!isOpen) return;
    setState({ ...UNBOUND, token });
    if (!token) return;
    polling = setInterval(() => void fetchAnswer(token), POLL_MS);
    void fetchAnswer(token);
  }

  async function fetchAnswer(token: string): Promise<void> {
    // Skips a tick while the same token's request is pending; a new token isn't held up by an old
    // request.
    if (requestedToken === token) return;
    requestedToken = token;
    try {
      const followed = followedOf(await api.getAssistantStateByUser({ assistantToken: token }));
      if (token === getState().token) setState({ followed, error: '', isDisconnected: false });
    } catch (error) {
      if (token !== getState().token) return;
      const message = normalizeBindingErrorMessage(error, '获取答案失败');
      if (isBindingInvalidError(error)) await forget(message);
      else setState({ error: message, isDisconnected: true });
    } finally {
      // A newer token may have taken the slot meanwhile, and its mark must stay.
      if (requestedToken === token) requestedToken = '';
    }
  }

  // Polling stops before the saved binding is removed, so no tick can use the token in between.
  async function forget(error = ''): Promise<void> {
    follow('');
    setState({ error });
    await storage.remove(BINDING_KEY);
  }

  return {
    store,

    /** Restores the connection, and puts the code from a link into the field. */
    async open(routeCode: string): Promise<void> {
      isOpen = true;
      // A live connection wins over the saved one. The store calls its token `token` and the saved
      // record `assistantToken`, so both names are read.
      const stored = asRecord(getState().token ? getState() : await storage.get(BINDING_KEY));
      const token = toText(stored.assistantToken ?? stored.token);
      const storedCode = normalizeShortCode(stored.shortCode);
      if (token && token !== getState().token) follow(token);
      setState({
        shortCode: routeCode || storedCode,
        isOffered: Boolean(token && routeCode && routeCode !== storedCode),
      });
    },

    type: (text: string) => setState({ shortCode: normalizeShortCode(text) }),
    decline: () => setState({ isOffered: false, error: '' }),

    /** The old connection stays until the new one succeeds. */
    async bind(): Promise<void> {
      const { shortCode, isBinding } = getState();
      if (isBinding) return;
      if (!shortCode) return setState({ error: '请输入短码' });
      setState({ isBinding: true, error: '' });
      try {
        const reply = await api.bindSessionByCode({ shortCode, deviceId });
        const assistantToken = toText(reply.assistantToken);
        if (!assistantToken) throw new Error('');
        // Saved before following: if saving fails, the `catch` runs and the old connection goes
        // on.
        await storage.set(BINDING_KEY, { assistantToken, shortCode });
        follow(assistantToken);
      } catch (error) {
        setState({ error: normalizeBindingErrorMessage(error, '绑定失败'), isDisconnected: true });
      } finally {
        setState({ isBinding: false });
      }
    },

    async unbind(): Promise<void> {
      const { token: assistantToken } = getState();
      setState({ isUnbinding: true, error: '' });
      try {
        await api.unbindAssistantDevice({ assistantToken });
      } catch (error) {
        // A binding the service no longer accepts counts as unbound and is forgotten here too.
        // After other errors the token stays, so the user can try again.
        if (!isBindingInvalidError(error)) {
          return setState({ isUnbinding: false, error: getUserFriendlyErrorMessage(error, '解绑失败，请稍后重试') });
        }
      }
      await forget();
    },

    // Storage is left alone, so `open` can restore the binding. Clearing the token makes a late
    // reply fail its comparison.
    close(): void {
      isOpen = false;
      clearInterval(polling);
      requestedToken = '';
      setState({ token: '' });
    },
  };
}
