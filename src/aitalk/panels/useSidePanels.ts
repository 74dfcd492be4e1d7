import { useState } from 'react';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import { showAlert } from '@/platform/alert';
import { aiTalkApi, type Coach, type SceneCategory, type TalkSession } from '../aiTalkApi';

const MOST_SESSIONS = 50;

const textOf = (error: unknown, fallback: string) => (error instanceof Error && error.message) || fallback;
const list = <Item>(value: Item[] | undefined): Item[] => (Array.isArray(value) ? value : []);

function createCatalogue() {
  const store = createStore(() => ({
    categories: [] as SceneCategory[],
    roles: [] as Coach[],
    defaultRoleId: 1,
    isLoading: true,
    error: '',
  }));
  return {
    store,
    /** A failure leaves what was there. */
    async load(): Promise<void> {
      store.setState({ isLoading: true, error: '' });
      try {
        const { categories, roles, defaultRoleId } = await aiTalkApi.getScenes();
        store.setState({ categories: list(categories), roles: list(roles), defaultRoleId: Number(defaultRoleId ?? 1) });
      } catch (failure) {
        store.setState({ error: textOf(failure, '场景加载失败，请重试。') });
      } finally {
        store.setState({ isLoading: false });
      }
    },
  };
}

/** The catalogue of scenes and coaches. */
export function useSceneCatalogue() {
  const [{ store, load }] = useState(createCatalogue);
  return { ...useStore(store), load };
}

function createRecentSessions() {
  const store = createStore(() => ({ sessions: [] as TalkSession[], isLoading: false, error: '' }));

  async function load(): Promise<void> {
    store.setState({ isLoading: true, error: '' });
    try {
      store.setState({ sessions: list((await aiTalkApi.listSessions({ limit: MOST_SESSIONS })).sessions) });
    } catch (failure) {
      store.setState({ error: textOf(failure, '最近对话加载失败。') });
    } finally {
      store.setState({ isLoading: false });
    }
  }

  return {
    store,
    load,
    /** Asks first; true when it is gone. */
    async remove({ id, sceneName }: TalkSession): Promise<boolean> {
      const answer = await showAlert({
        title: '删除对话',
        message: `确定从最近对话中删除“${sceneName || '这次对话'}”吗？`,
        buttons: [{ label: '取消', cancel: true }, { label: '删除' }],
      });
      if (answer !== 1) return false;
      try {
        await aiTalkApi.deleteSession(id);
      } catch (failure) {
        store.setState({ error: textOf(failure, '删除对话失败。') });
        return false;
      }
      await load();
      return true;
    },
    merge: (changed: TalkSession) =>
      store.setState(({ sessions }) => ({
        sessions: sessions.map((one) => (String(one.id) === String(changed.id) ? { ...one, ...changed } : one)),
      })),
  };
}

/** The recent conversations, newest first. */
export function useRecentSessions() {
  const [{ store, ...operations }] = useState(createRecentSessions);
  return { ...useStore(store), ...operations };
}
