/*
 * Lays out the page of one AI talk: a toolbar, the conversation with its composer, and the history
 * and coaches beside it. `useTalk` supplies the data and actions as a single object that is handed
 * down, so a panel shows the same state in a column as in a drawer. The window's size, the
 * keyboard and focus mode decide where things go. A panel without room for its column opens as a
 * drawer instead, from buttons above the composer or, in a low window, in the toolbar.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { useStore } from 'zustand';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { useResolvedSafeAreaInsets } from '@/app/components/safeArea';
import { LoadFailure } from '@/app/components/LoadFailure';
import { Spinner } from '@/app/components/Spinner';
import type { RouteProps } from '@/app/navigation';
import { useIsLowRoom, useWindow } from '@/app/screen/useWindow';
import { useKeyboardHeight } from '@/platform/keyboard';
import { VoiceConsentDialog } from '@/speaking/VoiceConsentDialog';
import { CoachPanel } from '../panels/CoachPanel';
import ConversationHistory from '../panels/ConversationHistory';
import { SideColumn } from '../panels/SideColumn';
import { SideDrawer, type DrawerKind } from '../panels/SideDrawer';
import { DrawerButtons } from '../panels/DrawerButtons';
import { Press } from '../Press';
import { useIconColors, WAITING } from '../styles/colors';
import { AiTalkThemeProvider, useAiTalkStyles } from '../theme';
import { hasCoachColumn, hasHistoryColumn, useIsLowTalk } from '../widths';
import ChatComposer from './ChatComposer';
import ChatMessageList from './ChatMessageList';
import { HelpButton } from './HelpCard';
import { EndOrBegin, TalkHeader } from './TalkHeader';
import { useTalk, type Talk } from './useTalk';

/**
 * The provider needs a component of its own around the page: hooks in `TalkPage` run below it and
 * so see its theme, which they couldn't if both were one component.
 */
export const AiTalkSessionScreen = (props: RouteProps<'AiTalkSession'>) => (
  <AiTalkThemeProvider>
    <TalkPage {...props} />
  </AiTalkThemeProvider>
);

function TalkPage(props: RouteProps<'AiTalkSession'>) {
  const s = useAiTalkStyles();
  const talk = useTalk(props);
  const { width } = useWindow();
  // Focus mode takes away both columns and the drawer buttons. It can be entered only where the
  // coach column fits, but the way out stays even if the window is narrowed meanwhile. That is
  // also why focus mode keeps the header in a low window: its toggle is there.
  const [isFocusMode, setIsFocusMode] = useState(false);
  // One value for both drawers, so at most one is open; null means neither.
  const [drawer, setDrawer] = useState<DrawerKind | null>(null);
  const isHistoryShown = !isFocusMode && hasHistoryColumn(width);
  const isCoachShown = !isFocusMode && hasCoachColumn(width);
  // At least 14 are kept free below the page, also on devices that report no inset.
  const { bottom } = useResolvedSafeAreaInsets({ minimumBottomInset: 14 });
  const keyboardHeight = useKeyboardHeight();
  const closeDrawer = () => setDrawer(null);
  /** A low window has the header's buttons in the toolbar, to keep the coach's question and suggested answers visible. */
  const isLow = useIsLowTalk() && !hasCoachColumn(width) && !isFocusMode;
  /** An open keyboard hides the toolbar, except while loading: the toolbar has the back button. */
  const hasToolbar = !useIsLowRoom() || !talk.isReady;
  // Offers a drawer only for a panel that has no column at the moment. The same element goes to
  // one of two places, depending on `isLow`, and never to both.
  const drawerButtons = !isFocusMode && (
    <DrawerButtons hasHistory={!isHistoryShown} hasCoach={!isCoachShown} isBare={isLow} onOpen={setDrawer} />
  );

  // An open keyboard replaces the bottom inset and isn't added to it: a height of 300 gives a
  // padding of 308, and a height of 0 falls back to the inset.
  return (
    <View style={[s.sessionPage, { paddingBottom: keyboardHeight ? keyboardHeight + 8 : bottom }]}>
      {hasToolbar && (
        <Toolbar sceneName={talk.session?.sceneName} onBack={talk.openLobby}>
          {isLow && talk.isReady && (
            <>
              {drawerButtons}
              <EndOrBegin talk={talk} isBare />
            </>
          )}
        </Toolbar>
      )}
      <View style={s.workspace}>
        <SideColumn isShown={isHistoryShown}>
          <TalkHistory talk={talk} />
        </SideColumn>
        <View style={[s.conversationPanel, isLow && s.conversationPanelLow]}>
          {!isLow && (
            <TalkHeader
              talk={talk}
              isFocusMode={isFocusMode}
              onToggleFocus={isFocusMode || hasCoachColumn(width) ? () => setIsFocusMode(!isFocusMode) : undefined}
            />
          )}
          <Conversation talk={talk}>{!isLow && drawerButtons}</Conversation>
        </View>
        <SideColumn isShown={isCoachShown} isRight>
          <TalkCoaches talk={talk} />
        </SideColumn>
      </View>
      <SideDrawer open={drawer} error={talk.error} onClose={closeDrawer}>
        {(kind) =>
          kind === 'history' ? <TalkHistory talk={talk} drawer onLeave={closeDrawer} /> : <TalkCoaches talk={talk} />
        }
      </SideDrawer>
      <VoiceConsentDialog consent={talk.voice.consent} />
    </View>
  );
}

type ToolbarProps = {
  sceneName?: string;
  onBack(): void;
  /** The header's buttons, in windows too low for a header. */
  children: React.ReactNode;
};

function Toolbar({ sceneName, onBack, children }: ToolbarProps) {
  // Buttons passed as children take up room, so the title is cut to the scene's name and the help
  // button gets its short form. While the talk loads, the children are `false`, and the full title
  // shows.
  const isCrowded = Boolean(children);
  const s = useAiTalkStyles();
  const { muted } = useIconColors();
  // The margin is the inset less 14: an inset of 47 gives 33. Below 14 it turns negative and pulls
  // the toolbar upwards.
  const { top } = useResolvedSafeAreaInsets();
  return (
    <View style={[s.sessionToolbar, { marginTop: top - 14 }]}>
      <View style={s.sessionToolbarLeft}>
        <Press label="返回 AI 对话" styles={s.sessionToolbarBack} hitSlop={8} onPress={onBack}>
          <Icon name="chevron-left" size={24} color={muted} />
        </Press>
        <View style={s.sessionToolbarPath}>
          {!isCrowded && (
            <>
              <Label style={s.sessionToolbarTitle}>AI 对话</Label>
              <Label style={s.sessionToolbarDivider}>·</Label>
            </>
          )}
          <Label role="heading" style={s.sessionToolbarScene} numberOfLines={1}>
            {sceneName || '英语口语练习'}
          </Label>
        </View>
      </View>
      <HelpButton isShort={isCrowded} />
      {children}
    </View>
  );
}

/**
 * The children are the drawer buttons. They appear only once the talk is ready, between the
 * messages and the composer.
 */
function Conversation({ talk, children }: { talk: Talk; children: React.ReactNode }) {
  const s = useAiTalkStyles();
  const { error, isReady, isRestoring, isActive, isSending, settings } = talk;
  // Comes before the check of `isReady`, so a talk being restored shows this text and not the bare
  // spinner or an error.
  if (isRestoring) {
    return (
      <View style={s.centerState}>
        <Spinner size="large" color={WAITING} />
        <Label style={s.centerStateText}>正在恢复聊天记录…</Label>
      </View>
    );
  }
  // An error before the talk is ready takes the whole panel and offers the way back, as there is
  // nothing else to show. Without an error the talk is still loading.
  if (!isReady) {
    return error ? (
      <LoadFailure title={error} back={{ label: '返回 AI 对话', onPress: talk.openLobby }} />
    ) : (
      <View style={s.centerState}>
        <Spinner size="large" color={WAITING} />
      </View>
    );
  }
  // From here on an error is only a line above the messages, and the talk stays usable. `setText`
  // serves the suggested answers as well as the composer, so choosing one puts it in the draft for
  // the learner to edit or send.
  return (
    <>
      {error !== '' && (
        <Label style={s.error} role="alert">
          {error}
        </Label>
      )}
      <ChatMessageList
        messages={talk.messages}
        isSending={isSending}
        isRecording={talk.voice.isRecording}
        autoPlayMessageId={talk.autoPlayMessageId}
        onRetry={talk.retry}
        onSelectSuggestion={talk.setText}
        onNotOk={talk.sayNotOk}
        onResolveAssistantAudio={talk.resolveAudio}
        assistantRole={talk.session?.role}
        roles={talk.catalogue.roles}
        user={talk.user}
        sessionFeedback={talk.sessionFeedback}
        isSessionEnded={!isActive}
        showTeacherFeedback={settings.teacherFeedbackEnabled}
        showTranslations={settings.showTranslations}
        showAssistantText={settings.showAssistantText}
        autoShowHints={settings.autoShowHints}
      />
      {children}
      <Composer talk={talk} />
    </>
  );
}

/**
 * Reads the draft from its store here and not in `Conversation`, so that typing a letter doesn't
 * by itself render the whole message list again.
 */
function Composer({ talk }: { talk: Talk }) {
  const { draft, setText, sendTypedText, voice, isSending, isActive, messages } = talk;
  // Input is blocked while a turn is being sent, while a recording still waits to be sent and
  // after the talk has ended. `isCaring` comes from the coach's latest message, even if the
  // learner has written since, and is undefined before the first one.
  const { text } = useStore(draft);
  return (
    <ChatComposer
      value={text}
      onChangeText={setText}
      onSend={sendTypedText}
      onVoicePress={voice.toggleVoiceTurn}
      isRecording={voice.isRecording}
      recordingSeconds={voice.recordingSeconds}
      disabled={isSending || voice.hasUnsentRecording || !isActive}
      isSessionEnded={!isActive}
      isCaring={messages.findLast(({ role }) => role === 'assistant')?.isCaring}
    />
  );
}

/**
 * Used in the column and in the drawer. Only the drawer passes `onLeave`, which closes it; a
 * column has nothing to close. Of two errors the one about recent talks is shown first, and the
 * catalogue's only when that one is empty.
 */
const TalkHistory = ({ talk, drawer, onLeave }: { talk: Talk; drawer?: boolean; onLeave?(): void }) => (
  <ConversationHistory
    categories={talk.catalogue.categories}
    selectedCategoryId={talk.selectedCategoryId}
    activeSceneId={talk.session?.sceneId}
    sessions={talk.recent.sessions}
    deletingIds={talk.recent.deletingIds}
    activeSessionId={talk.sessionId}
    isLoading={talk.recent.isLoading}
    error={talk.recent.error || talk.catalogue.error}
    onRefresh={talk.loadSidePanels}
    onSelect={talk.selectTalk}
    onDelete={talk.deleteTalk}
    onNewConversation={talk.openLobby}
    onSelectCategory={talk.toggleCategory}
    onSelectScene={talk.startScene}
    drawer={drawer}
    onLeave={onLeave}
  />
);

/**
 * The panel is locked while a change of coach is under way, so a second choice can't overtake the
 * first. Unlike the history, it gets no way to close its drawer, which stays open after a choice.
 */
const TalkCoaches = ({ talk }: { talk: Talk }) => (
  <CoachPanel
    title="选择 AI 助教"
    roles={talk.catalogue.roles}
    selectedRoleId={talk.selectedRoleId}
    previewingRoleId={talk.coachPreview.previewingRoleId}
    isLocked={talk.isSwitchingRole}
    onSelectRole={talk.selectRole}
    settings={talk.settings}
    onChangeSettings={talk.changeSettings}
  />
);
