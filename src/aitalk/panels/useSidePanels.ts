/*
 * Supplies the side panels with their data: the catalogue of scenes and coaches, and the list of
 * recent sessions. The catalogue is loaded through `useLoaded` and falls back to empty lists. The
 * sessions live in a store that each mounted hook creates for itself, and deleting ends in a fresh
 * load of that list. Failures become text for the learner in `error` instead of being thrown.
 */
import { useState } from 'react';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import { getUserFriendlyErrorMessage } from '@/app/requests/errorWording';
import { isUnanswered, useAskUntilAnswered } from '@/app/screen/useAskUntilAnswered';
import { useLoaded } from '@/app/screen/useLoaded';
import { MOST_RECENT_TALKS } from '@/app/values/talkLimits';
import { showAlert } from '@/platform/alert';
import { aiTalkApi, type Coach, type SceneCategory, type TalkSession } from '../aiTalkApi';

/**
 * Anything but an array becomes an empty list, so the panels can map over it without checks.
 */
const list = <Item>(value: Item[] | undefined): Item[] => (Array.isArray(value) ? value : []);

type Catalogue = { categories: SceneCategory[]; roles: Coach[]; defaultRoleId: number };

/**
 * Stands in until the catalogue has loaded, and after a failure without a value.
 */
const NOTHING: Catalogue = { categories: [], roles: [], defaultRoleId: 1 };

async function loadScenes(): Promise<Catalogue> {
  const { categories, roles, defaultRoleId } = await aiTalkApi.getScenes();
  return { categories: list(categories), roles: list(roles), defaultRoleId: Number(defaultRoleId ?? 1) };
}

export function useSceneCatalogue() {
  const { value, isLoading, error, retry } = useLoaded(loadScenes, '加载对话场景失败:');
  const text = error ? getUserFriendlyErrorMessage(error, '场景加载失败，请重试。') : '';
  return { ...(value ?? NOTHING), isLoading, error: text, retry };
}

const fetchSessions = async (): Promise<TalkSession[]> =>
  list((await aiTalkApi.listSessions({ limit: MOST_RECENT_TALKS })).sessions);

function createRecentSessions() {
  const store = createStore(() => ({
    sessions: [] as TalkSession[],
    /** Deleted ones stay in here: the list can still have them until it has been loaded again. */
    deletingIds: [] as readonly string[],
    isLoading: false,
    error: '',
    isUnanswered: false,
  }));

  // Never rejects. After a failure the earlier sessions stay in the store beside the error.
  async function loadRecentSessions(): Promise<void> {
    store.setState({ isLoading: true, error: '' });
    try {
      store.setState({ sessions: await fetchSessions(), isUnanswered: false });
    } catch (failure) {
      const error = getUserFriendlyErrorMessage(failure, '最近对话加载失败。');
      store.setState({ error, isUnanswered: isUnanswered(failure) });
    } finally {
      store.setState({ isLoading: false });
    }
  }

  return {
    store,
    loadRecentSessions,
    /** Resolves to false if the learner cancels or the service fails. */
    async deleteHistorySession({ id, sceneName }: TalkSession): Promise<boolean> {
      const answer = await showAlert({
        title: '删除对话',
        message: `确定从最近对话中删除“${sceneName || '这次对话'}”吗？`,
        buttons: [{ label: '取消', cancel: true }, { label: '删除' }],
      });
      // The answer is the button's position, so 1 is the second one; every other answer counts as
      // cancelling.
      if (answer !== 1) return false;
      // Marked before the request, so the panel can tell at once which session is going.
      store.setState(({ deletingIds }) => ({ deletingIds: [...deletingIds, id], error: '' }));
      try {
        await aiTalkApi.deleteSession(id);
      } catch (failure) {
        const error = getUserFriendlyErrorMessage(failure, '删除对话失败。');
        // The session still exists, so its mark is taken back in the same update that shows the
        // error.
        store.setState(({ deletingIds }) => ({ deletingIds: deletingIds.filter((one) => one !== id), error }));
        return false;
      }
      // A failed reload only sets `error`; the deletion itself has succeeded, so the result is
      // still true.
      await loadRecentSessions();
      return true;
    },
    // Overlays the changed fields on the session with the same id and keeps its place in the list.
    // An id that isn't in the list changes nothing.
    merge: (changed: TalkSession) =>
      store.setState(({ sessions }) => ({
        sessions: sessions.map((one) => (String(one.id) === String(changed.id) ? { ...one, ...changed } : one)),
      })),
  };
}

export function useRecentSessions() {
  const [{ store, ...operations }] = useState(createRecentSessions);
  const { isUnanswered: isWaiting, ...state } = useStore(store);
  // Asking pauses while a load is running. The callback loads through the store again, which also
  // clears `isUnanswered` once it succeeds.
  useAskUntilAnswered(isWaiting && !state.isLoading, fetchSessions, () => void operations.loadRecentSessions());
  return { ...state, ...operations };
}
