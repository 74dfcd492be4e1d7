/*
 * Lays out the lobby page: scenes and recent talks on the left, the scene selector in the middle,
 * coaches and study settings on the right. The theme provider has to wrap the page, because
 * LobbyPage reads its styles from that theme. LobbyPage calls useLobby once and passes the same
 * result down, so the header, the side columns and the drawer act on one state. The window's width
 * decides which side panels get a column and which are reached through the drawer, while a low
 * window gives up the header.
 */
import { useIsFocused } from '@react-navigation/native';
import { useState } from 'react';
import { View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import type { RouteProps } from '@/app/navigation';
import { useWindow } from '@/app/screen/useWindow';
import { HeaderMark } from '../HeaderMark';
import { CoachPanel } from '../panels/CoachPanel';
import ConversationHistory from '../panels/ConversationHistory';
import { DrawerButtons } from '../panels/DrawerButtons';
import { SideColumn } from '../panels/SideColumn';
import { SideDrawer, type DrawerKind } from '../panels/SideDrawer';
import { Press } from '../Press';
import { RESTING, STREAK, useIconColors } from '../styles/colors';
import { AiTalkThemeProvider, useAiTalkStyles } from '../theme';
import { useIsLowWindow, widthClass } from '../widths';
import { getCoachPanelState } from './getCoachPanelState';
import SceneSelector from './SceneSelector';
import { useLobby, type Lobby } from './useLobby';

/** The lobby, where conversations begin: scenes, coaches, and today's practice. */
export const AiTalkScreen = (props: RouteProps<'AiTalk'>) => (
  <AiTalkThemeProvider>
    <LobbyPage {...props} />
  </AiTalkThemeProvider>
);

/**
 * In a compact window the side columns aren't rendered at all. In other widths they are rendered,
 * and isShown tells them whether to appear.
 */
function LobbyPage(props: RouteProps<'AiTalk'>) {
  const s = useAiTalkStyles();
  const lobby = useLobby(props);
  const width = widthClass(useWindow().width);
  const isCompact = width === 'compact';
  const isFocused = useIsFocused();
  const [drawer, setDrawer] = useState<DrawerKind | null>(null);
  // Setting state during render can't loop here: once the drawer is null the condition is false,
  // so React renders once more and stops. Without this line, a drawer open when the page loses
  // focus would still be open on return if the page stays mounted.
  if (!isFocused && drawer) setDrawer(null);
  const closeDrawer = () => setDrawer(null);
  // A medium window has a column for the coaches but not for the history. The drawer buttons offer
  // the reverse: none in a wide window, the history in a medium one, both in a compact one.
  const hasCoaches = width === 'wide' || width === 'medium';
  /** In a low window, a fixed header would take most of the height. */
  const isLow = useIsLowWindow();
  // This element goes to one of two places: into the scene selector's scrolling content in a low
  // window, or below the selector otherwise.
  const drawerButtons = <DrawerButtons hasHistory={width !== 'wide'} hasCoach={!hasCoaches} onOpen={setDrawer} />;

  return (
    <View style={[s.page, isCompact && s.pageCompact, isLow && s.pageLow]}>
      <View style={[s.workspace, isCompact && s.workspaceCompact]}>
        {!isCompact && (
          <SideColumn isShown={width === 'wide'}>
            <LobbyHistory lobby={lobby} />
          </SideColumn>
        )}
        <View style={[s.conversationPanel, isLow && s.conversationPanelLow]}>
          {!isLow && <LobbyHeader lobby={lobby} />}
          <SceneSelector
            categories={lobby.catalogue.categories}
            isLoading={lobby.catalogue.isLoading}
            loadError={lobby.catalogue.error}
            onRetryLoad={lobby.catalogue.retry}
            selectedRoleId={lobby.selectedRoleId}
            activeRole={lobby.activeRole}
            onSelectScene={lobby.startScene}
            onStart={lobby.startRandomScene}
            isCreating={lobby.isCreating}
            actionError={lobby.error}
            compact={isCompact}
            usage={lobby.usage}
          >
            {isLow && drawerButtons}
          </SceneSelector>
          {!isLow && drawerButtons}
        </View>
        {!isCompact && (
          <SideColumn isShown={hasCoaches} isRight>
            <LobbyCoaches lobby={lobby} />
          </SideColumn>
        )}
      </View>
      <SideDrawer open={drawer} error={lobby.error} onClose={closeDrawer}>
        {(kind) =>
          kind === 'history' ? (
            <LobbyHistory lobby={lobby} drawer onLeave={closeDrawer} />
          ) : (
            <LobbyCoaches lobby={lobby} />
          )
        }
      </SideDrawer>
    </View>
  );
}

/** A header narrower than this (px) has no button, only the title. */
const HEADER_WITH_ACTION = 460;

/**
 * The header measures itself instead of using the window's width, because the side columns take a
 * share of that width.
 */
function LobbyHeader({ lobby }: { lobby: Lobby }) {
  const s = useAiTalkStyles();
  // Zero until the first layout, so the button is missing from the first render and appears once
  // the header proves wide enough.
  const [width, setWidth] = useState(0);
  const { activeRole, usage, catalogue, isCreating } = lobby;
  // A random topic needs loaded scenes to draw from, and a second press must not start another
  // session while one is being created.
  const isLocked = catalogue.isLoading || !catalogue.categories.length || isCreating;
  return (
    <View style={s.header} onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
      <View style={s.headerBrand}>
        <HeaderMark session={null} />
        <View style={s.headerText}>
          <Label style={s.title} numberOfLines={1}>
            今天，和 {activeRole?.name ?? 'AI 助教'} 开口说英语
          </Label>
          <View style={s.headerMeta}>
            <Label style={s.subtitle} numberOfLines={1}>
              当前助教：{activeRole?.accentLabel ?? '—'}
              {activeRole?.genderLabel}
            </Label>
            <View style={s.streakPill}>
              <Icon name="fire" size={13} color={STREAK} />
              <Label style={s.streakPillText}>连续打卡 {usage.streakDays} 天</Label>
            </View>
          </View>
        </View>
      </View>
      {width >= HEADER_WITH_ACTION && (
        <Press
          styles={[s.headerAction, isLocked && s.headerActionDisabled]}
          hovered={s.headerActionHovered}
          disabled={isLocked}
          onPress={lobby.startRandomScene}
        >
          <Icon name="refresh" size={16} color={RESTING} />
          <Label style={s.headerActionText}>随机话题</Label>
        </Press>
      )}
    </View>
  );
}

/**
 * Serves both the left column and the drawer. Only the drawer passes onLeave, which closes it
 * before a conversation opens.
 */
function LobbyHistory({ lobby, drawer, onLeave }: { lobby: Lobby; drawer?: boolean; onLeave?(): void }) {
  return (
    <ConversationHistory
      categories={lobby.catalogue.categories}
      selectedCategoryId={lobby.selectedCategoryId}
      sessions={lobby.recent.sessions}
      deletingIds={lobby.recent.deletingIds}
      isLoading={lobby.recent.isLoading}
      error={lobby.recent.error}
      onRefresh={lobby.recent.loadRecentSessions}
      onSelect={({ id }) => id && lobby.openTalk(id)}
      onDelete={lobby.recent.deleteHistorySession}
      onNewConversation={lobby.startRandomScene}
      onSelectCategory={lobby.toggleCategory}
      onSelectScene={lobby.startScene}
      drawer={drawer}
      onLeave={onLeave}
    />
  );
}

/**
 * The cards are locked while a session is being created, because that session has already been
 * requested with the coach selected at that moment.
 */
function LobbyCoaches({ lobby }: { lobby: Lobby }) {
  const { session, selectedRoleId, catalogue } = lobby;
  const { title, roles, isSelectable } = getCoachPanelState({ session, roles: catalogue.roles, selectedRoleId });
  return (
    <CoachPanel
      title={title}
      roles={roles}
      selectedRoleId={selectedRoleId}
      previewingRoleId={lobby.coachPreview.previewingRoleId}
      isLocked={!isSelectable || lobby.isCreating}
      onSelectRole={lobby.selectCoach}
      settings={lobby.settings}
      onChangeSettings={lobby.changeSettings}
    >
      <PracticeTip usage={lobby.usage} />
    </CoachPanel>
  );
}

/**
 * Shows what is left of today's goal, or the whole goal once isTodayComplete is set.
 */
function PracticeTip({ usage: { isTodayComplete, goalSeconds, todaySeconds } }: Pick<Lobby, 'usage'>) {
  const s = useAiTalkStyles();
  const { accent } = useIconColors();
  // Rounds up, so a started minute still counts as one to go: with a goal of 600 s and 410 s done,
  // 190 / 60 gives 4. Past the goal the difference is negative, and the lower bound keeps it at 0.
  const minutes = Math.max(0, Math.ceil((goalSeconds - todaySeconds) / 60));
  return (
    <View style={s.coachTip}>
      <View style={s.coachTipIcon}>
        <Icon name={isTodayComplete ? 'check' : 'lightbulb-on-outline'} size={18} color={accent} />
      </View>
      <View style={s.coachTipTextWrap}>
        <Label style={s.coachTipTitle}>{isTodayComplete ? '今日打卡已完成' : '每日小贴士'}</Label>
        <Label style={s.coachTipText}>
          {isTodayComplete
            ? `已完成 ${goalSeconds / 60} 分钟 AI 对话，明天继续保持！`
            : `再聊 ${minutes} 分钟，即可完成今日打卡。`}
        </Label>
      </View>
    </View>
  );
}
