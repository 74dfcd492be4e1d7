/*
 * Gathers the lobby's state and actions into one object for the page to share. It joins the talk
 * session, the chosen settings, the scene catalogue, the recent sessions, the coach preview and
 * the practice usage. Starting a scene creates a session with the current coach and settings, then
 * navigates to it. Focus refreshes the recent list and the practice time, while blur resets the
 * session and stops the preview.
 */
import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useEffectEvent, useState } from 'react';
import { useStore } from 'zustand';
import type { RouteProps } from '@/app/navigation';
import { useUserStore } from '@/data/user/useUserStore';
import type { Coach, Scene } from '../aiTalkApi';
import { chosenSettings } from '../levels';
import { useCoachPreview } from '../panels/useCoachPreview';
import { useRecentSessions, useSceneCatalogue } from '../panels/useSidePanels';
import { practiceTracker } from '../practice/practiceTracker';
import { useAiTalkUsage, useTalkLearner } from '../practice/useAiTalkUsage';
import { useAiTalkSession } from '../useAiTalkSession';

export function useLobby({ navigation }: RouteProps<'AiTalk'>) {
  const isLoggedIn = useUserStore((state) => state.isLoggedIn);
  const talk = useAiTalkSession();
  const { isCreating, setError } = talk;
  const settings = useStore(chosenSettings);
  const [chosenRoleId, setChosenRoleId] = useState<number | null>(null);
  const [selectedCategoryId, setSelectedCategoryId] = useState('');
  const catalogue = useSceneCatalogue();
  const recent = useRecentSessions();
  const coachPreview = useCoachPreview({ ttsRate: settings.ttsRate, onError: setError });
  const usage = useAiTalkUsage(useTalkLearner());

  // Null means that the learner hasn't chosen yet, so the catalogue's default applies, even if it
  // changes after loading.
  const selectedRoleId = chosenRoleId ?? catalogue.defaultRoleId;

  const { loadRecentSessions } = recent;
  // Reloads the list when the learner comes back from a conversation.
  useFocusEffect(
    useCallback(() => {
      // Also runs on a login while the page is focused, because the callback then changes.
      if (isLoggedIn) void loadRecentSessions();
    }, [isLoggedIn, loadRecentSessions]),
  );

  // An effect event sees the latest talk and preview, so the listeners needn't be added again on
  // each render.
  const leave = useEffectEvent(() => {
    talk.resetSession();
    void coachPreview.stopCoachPreview();
  });
  useEffect(() => {
    const endings = [
      navigation.addListener('blur', () => leave()),
      navigation.addListener('focus', () => void practiceTracker.refresh()),
    ];
    return () => endings.forEach((end) => end());
  }, [navigation]);

  async function startScene(sceneId?: Scene['sceneId']): Promise<void> {
    if (isCreating) return;
    if (!isLoggedIn) return setError('请先登录后再开始 AI 对话。');
    if (!sceneId) return setError('请先选择一个具体场景。');
    const { level, ttsRate } = settings;
    const session = await talk.createSession({ sceneId, level, roleId: selectedRoleId, ttsRate });
    // The learner may have left the lobby meanwhile.
    if (session?.id && navigation.isFocused()) navigation.navigate('AiTalkSession', { sessionId: session.id });
  }

  return {
    ...talk,
    settings,
    changeSettings: chosenSettings.setState,
    catalogue,
    recent,
    coachPreview,
    usage,
    selectedRoleId,
    selectedCategoryId,
    activeRole: catalogue.roles.find(({ roleId }) => Number(roleId) === selectedRoleId),
    startScene,
    openTalk: (id: string) => navigation.navigate('AiTalkSession', { sessionId: id }),

    startRandomScene(): void {
      // Flattening gives each scene the same chance, whatever the size of its category. With 10
      // scenes, a draw of 0.37 picks index 3; with none, index 0 is undefined and the error below
      // is shown.
      const scenes = catalogue.categories.flatMap(({ id, scenes: all = [] }) => all.map((scene) => ({ id, ...scene })));
      const scene = scenes[Math.floor(Math.random() * scenes.length)];
      if (!scene) return setError('暂无可用对话场景，请稍后重试。');
      setSelectedCategoryId(scene.id);
      void startScene(scene.sceneId);
    },
    toggleCategory(id: string): void {
      // An empty id stands for no open category, so pressing the open one closes it.
      setSelectedCategoryId(id === selectedCategoryId ? '' : id);
      setError('');
    },
    selectCoach(role: Coach): void {
      if (!role.roleId) return;
      setChosenRoleId(Number(role.roleId));
      void coachPreview.previewCoachVoice(role);
    },
  };
}

export type Lobby = ReturnType<typeof useLobby>;
