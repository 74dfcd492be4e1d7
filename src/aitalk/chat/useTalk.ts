/*
 * Joins what a conversation screen needs into one object: the session, the settings, the draft,
 * voice turns, earlier conversations and the coach's voice preview. On mount it opens the
 * conversation named in the route. Typed and spoken sentences then go through the same sendMessage
 * with the same turn options. A level that comes with the session replaces the chosen one, and a
 * changed session id is written back to the route. Starting or selecting another conversation
 * replaces the screen.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import type { RouteProps } from '@/app/navigation';
import { useUserStore } from '@/data/user/useUserStore';
import { inNarrowLetters } from '@/platform/answerTyping';
import type { Coach, Scene, TalkMessage, TalkSession } from '../aiTalkApi';
import { chosenSettings, type TalkSettings } from '../levels';
import { useCoachPreview } from '../panels/useCoachPreview';
import { useRecentSessions, useSceneCatalogue } from '../panels/useSidePanels';
import { useAiTalkUsage, useTalkLearner } from '../practice/useAiTalkUsage';
import { useAiTalkSession } from '../useAiTalkSession';
import { NOT_OK } from './Aside';
import { useVoiceTurn } from './useVoiceTurn';

export function useTalk({ route, navigation }: RouteProps<'AiTalkSession'>) {
  const sessionId = String(route.params?.sessionId ?? '').trim();
  const user = useUserStore((state) => state.user);
  const talk = useAiTalkSession();
  const { session, isSending, isEnding, isCreating, setError } = talk;
  const chosen = useStore(chosenSettings);
  /** At first the level that the learner chose last, then that of the opened conversation. */
  const [level, setLevel] = useState(chosen.level);
  const settings: TalkSettings = { ...chosen, level };
  /** In a store of its own, since typing must not re-render the whole conversation. */
  const [draft] = useState(() => createStore(() => ({ text: '' })));
  const setText = (text: string) => draft.setState({ text });
  const [pendingRoleId, setPendingRoleId] = useState<Coach['roleId'] | null>(null);
  const [selectedCategoryId, setSelectedCategoryId] = useState('');
  const catalogue = useSceneCatalogue();
  const isActive = session?.status === 'active';
  // The second part covers the first render, before the effect has asked for the session. An error
  // ends it, so that the page doesn't seem to load for ever.
  const isRestoring = talk.isOpening || (!session && !talk.error && !isCreating);

  const openLobby = () => navigation.popTo('Main', { screen: 'AiTalk' });
  const openTalk = (id: string) => navigation.replace('AiTalkSession', { sessionId: id });
  const recent = useRecentSessions();
  const coachPreview = useCoachPreview({
    ttsRate: settings.ttsRate,
    onError(text) {
      if (text || session) setError(text); // without a conversation, the page says why, instead of seeming to load
    },
  });
  useAiTalkUsage({ ...useTalkLearner(), isTracking: isActive && !isRestoring });

  // An effect event reads the current settings, while the effect that calls it still runs on mount
  // only.
  const restoreConversation = useEffectEvent(async () => {
    void recent.loadRecentSessions();
    if (!sessionId) return setError('未找到要打开的 AI 对话。');
    await talk.openSession({ id: sessionId }, { ttsRate: settings.ttsRate, autoPlayOpeningMessage: true });
  });
  useEffect(() => void restoreConversation(), []);

  // Puts a restarted conversation's new id into the page's address, so that a reload finds it.
  const presentId = session?.id ?? sessionId;
  const follow = useEffectEvent((id: string) => {
    // While a conversation is being created the route stays as it is, because startScene opens the
    // new one itself.
    if (id === sessionId || isCreating) return;
    navigation.setParams({ sessionId: id });
    void recent.loadRecentSessions();
  });
  useEffect(() => follow(presentId), [presentId]);

  const [sessionLevel, setSessionLevel] = useState(session?.level);
  // Sets state during rendering, so that the new level shows without a render with the old one;
  // sessionLevel keeps this from looping. Only a change of the session's level counts: if the
  // session has B and the learner picks A, both sides of the comparison are still B, and A stays.
  if (session?.level !== sessionLevel) {
    setSessionLevel(session?.level);
    if (session?.level) setLevel(session.level);
  }
  // From here on the session's own role counts. A leftover choice would otherwise come back once
  // the conversation ends.
  if (isActive && pendingRoleId !== null) setPendingRoleId(null);

  const { ttsRate, teacherFeedbackEnabled } = settings;
  // Typed, spoken and one-tap sentences share these options.
  const turn = { ttsRate, level, teacherFeedbackEnabled };
  const voice = useVoiceTurn({
    isActive,
    isSending,
    onStart: () => setText(''),
    onRecorded: (recording) => void talk.sendMessage('', { ...turn, ...recording, inputType: 'voice' }),
    onError: setError,
  });

  return {
    ...talk,
    sessionId,
    user,
    settings,
    changeSettings(changes: Partial<TalkSettings>): void {
      if (changes.level) setLevel(changes.level);
      // Compares with the rate of the last render, so choosing the same speed again doesn't call
      // changeSpeed.
      if (changes.ttsRate && changes.ttsRate !== ttsRate) void talk.changeSpeed(changes.ttsRate);
      chosenSettings.setState(changes);
    },
    draft,
    setText,
    voice,
    catalogue,
    recent,
    coachPreview,
    isActive,
    isReady: session !== null && !isRestoring,
    isRestoring,
    selectedRoleId: (!isActive && pendingRoleId) || (session?.role?.roleId ?? null),
    selectedCategoryId,
    toggleCategory: (id: string) => setSelectedCategoryId(id === selectedCategoryId ? '' : id),
    loadSidePanels(): void {
      catalogue.retry();
      void recent.loadRecentSessions();
    },
    openLobby,
    /** The open conversation stays as it is, with what is being typed. */
    selectTalk({ id }: TalkSession): void {
      if (id !== session?.id) openTalk(id);
    },

    sendTypedText(): void {
      // Reads the draft from its store at the time of the tap, because this hook doesn't subscribe
      // to it.
      const typed = inNarrowLetters(draft.getState().text).trim();
      if (!typed || isSending || !isActive) return;
      setText('');
      void talk.sendMessage(typed, turn);
    },
    /** Leaves a half-written sentence in its field. */
    sayNotOk: () => void talk.sendOnce(NOT_OK, turn),
    // A retry takes the session's level, not one that the learner has picked since.
    retry: (message: TalkMessage) => talk.retryMessage(message, { ...turn, level: session?.level ?? 'A' }),
    resolveAudio: (replyId: string) => talk.resolveReplyAudio(session?.id, replyId, ttsRate),

    async deleteTalk(deleted: TalkSession): Promise<void> {
      const isDeleted = await recent.deleteHistorySession(deleted);
      // Deleting takes time, and the learner may have moved on meanwhile. The lobby opens only if
      // this screen is still in front and showed the deleted conversation.
      if (isDeleted && String(deleted.id) === sessionId && navigation.isFocused()) openLobby();
    },

    endConversation(): void {
      if (session && !isSending && !isEnding) void talk.endSession();
    },

    async startScene(sceneId: Scene['sceneId']): Promise<void> {
      if (!sceneId || isCreating) return;
      // A role picked just now comes first, then the session's, then the first in the catalogue.
      // Without a pick, a session with role 3 keeps role 3, even if the catalogue begins with role
      // 1.
      const roleId = pendingRoleId ?? session?.role?.roleId ?? catalogue.roles[0]?.roleId;
      if (!roleId) return setError('暂无可用 AI 助教，请稍后重试。');
      const created = await talk.createSession({ sceneId, level, roleId, ttsRate });
      // Replacing the screen after the learner has left it would pull them back into the
      // conversation.
      if (!created?.id || !navigation.isFocused()) return;
      openTalk(created.id);
    },

    async selectRole(role: Coach): Promise<void> {
      if (!role.roleId || talk.isSwitchingRole) return;
      // Without an active conversation there is nothing to switch: the choice waits for
      // startScene, and the learner just hears the voice.
      if (!isActive) {
        setPendingRoleId(role.roleId);
        return coachPreview.previewCoachVoice(role);
      }
      // Compares as numbers, so that 3 and '3' are the same role and cause no switch.
      if (Number(role.roleId) === Number(session.role?.roleId)) return;
      const switched = await talk.switchSessionRole(role.roleId);
      if (!switched) return;
      recent.merge({ ...switched, role: switched.role ?? role });
      await coachPreview.previewCoachVoice(role);
    },
  };
}

export type Talk = ReturnType<typeof useTalk>;
