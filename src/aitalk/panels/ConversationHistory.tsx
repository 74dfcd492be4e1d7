/*
 * Renders the side panel from which a learner starts or reopens a conversation: a button for a new
 * one, the categories with their scenes, and the recent talks. ConversationHistory wraps the
 * actions that lead to a conversation, so that onLeave runs before them, and passes the wrapped
 * versions to Topics and RecentTalks. Opening a category, refreshing and deleting aren't wrapped
 * and leave the drawer open. The panel holds no state of its own: the open category, the sessions
 * and the deletions in progress come from the caller.
 */
import { Image, ScrollView, View } from 'react-native';
import { Collapsible } from '@/app/components/Collapsible';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { Spinner } from '@/app/components/Spinner';
import { ON_MAIN } from '@/app/theme/roles';
import type { Scene, SceneCategory, TalkSession } from '../aiTalkApi';
import { getRoleAvatar } from '../coachPictures';
import { Press } from '../Press';
import { useIconColors } from '../styles/colors';
import { useAiTalkStyles } from '../theme';
import { formatUpdatedAt, getCategoryIcon, getQuickScenes } from './historyRules';

type SceneId = Scene['sceneId'];

/**
 * Topics and RecentTalks take this same type and pick out what they need, so a change here affects
 * all three.
 */
type ConversationHistoryProps = {
  categories: SceneCategory[];
  /**
   * The id of the one open category. A value that matches no category leaves them all closed.
   */
  selectedCategoryId: string;
  /**
   * Left out where no conversation is under way, and then no scene is highlighted.
   */
  activeSceneId?: SceneId | null;
  sessions: TalkSession[];
  /**
   * Sessions whose deletion is in progress. Their rows stay in the list, but can't be opened or
   * deleted again.
   */
  deletingIds: readonly string[];
  activeSessionId?: string | null;
  isLoading: boolean;
  /**
   * Empty means no error. Where it appears depends on whether there are sessions to show.
   */
  error: string;
  onRefresh(): unknown;
  onSelect(session: TalkSession): void;
  onDelete(session: TalkSession): unknown;
  onNewConversation(): unknown;
  onSelectCategory(id: string): void;
  onSelectScene(sceneId: SceneId): unknown;
  drawer?: boolean;
  /** Called before another page opens from here, to close the drawer. */
  onLeave?(): void;
};

/**
 * Compares ids as numbers, so "13" equals 13. The null check is needed because Number(null) is 0,
 * which would make a scene numbered 0 match when nothing is active.
 */
const isSame = (one: unknown, other: unknown) => other !== undefined && other !== null && Number(one) === Number(other);

/** The side panel with scenes to start from, and recent conversations. */
export default function ConversationHistory({ drawer = false, onLeave, ...props }: ConversationHistoryProps) {
  const s = useAiTalkStyles();
  // Takes an action and returns one with the same parameters that calls onLeave first. Where
  // onLeave is missing, as in a side column, just the action runs. The generic keeps the argument
  // types, so one helper fits actions with and without arguments.
  const leave =
    <Arguments extends unknown[]>(go: (...given: Arguments) => unknown) =>
    (...given: Arguments) => {
      // Comes before the action, so the drawer is told to close without waiting for a session to
      // be created.
      onLeave?.();
      void go(...given);
    };
  return (
    <View style={[s.historyPanel, drawer && s.historyPanelDrawer]}>
      <View style={s.historyBrand}>
        <View style={s.historyBrandMark}>
          <Icon name="message-processing" size={17} color={ON_MAIN} />
        </View>
        <Label style={s.historyBrandText}>
          Lexivo <Label style={s.historyBrandAccent}>Talk</Label>
        </Label>
      </View>
      <Press styles={s.createConversationButton} onPress={leave(props.onNewConversation)}>
        <Icon name="plus" size={18} color={ON_MAIN} />
        <Label style={s.createConversationText}>新建对话</Label>
      </Press>
      <Topics {...props} onSelectScene={leave(props.onSelectScene)} />
      <RecentTalks {...props} onSelect={leave(props.onSelect)} />
    </View>
  );
}

/**
 * The onSelectScene received here is the wrapped one, because it is set after the props are
 * spread. Category presses use the caller's function directly, since they only open or close a
 * list.
 */
function Topics({
  categories,
  selectedCategoryId,
  activeSceneId,
  onSelectCategory,
  onSelectScene,
}: ConversationHistoryProps) {
  const s = useAiTalkStyles();
  const { chevron, accent } = useIconColors();
  // The shortcuts are drawn from the same categories, so a scene can appear both here and under
  // its category. The section, heading included, is left out when there are none.
  const quickScenes = getQuickScenes(categories);
  return (
    <View style={s.topicSection}>
      <Label style={s.commonTopicTitle}>主题场景</Label>
      <ScrollView
        nestedScrollEnabled
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
        style={s.topicScroll}
        contentContainerStyle={s.topicScrollContent}
      >
        <View>
          {categories.map(({ id, name, scenes = [] }) => {
            // With a single selected id, opening one category closes the one that was open before.
            const isOpen = id === selectedCategoryId;
            return (
              <View key={id}>
                <Press
                  state={{ expanded: isOpen }}
                  styles={[s.categoryItem, isOpen && s.categoryItemActive]}
                  onPress={() => onSelectCategory(id)}
                >
                  <Icon name={getCategoryIcon(name)} size={19} color={accent} />
                  <Label style={[s.categoryText, isOpen && s.categoryTextActive]} numberOfLines={1}>
                    {name}
                  </Label>
                  <Icon name={isOpen ? 'chevron-down' : 'chevron-right'} size={18} color={chevron} />
                </Press>
                {scenes.length > 0 && (
                  <CategoryTopics
                    scenes={scenes}
                    expanded={isOpen}
                    activeSceneId={activeSceneId}
                    onSelectScene={onSelectScene}
                  />
                )}
              </View>
            );
          })}
        </View>
        {quickScenes.length > 0 && (
          <View style={s.quickSceneSection}>
            <Label style={s.quickSceneTitle}>快捷场景</Label>
            <View style={s.quickSceneGrid}>
              {quickScenes.map(({ sceneId, name }) => {
                const isActive = isSame(sceneId, activeSceneId);
                return (
                  <Press
                    key={sceneId}
                    styles={[s.quickScene, isActive && s.quickSceneActive]}
                    hitSlop={4}
                    onPress={() => onSelectScene(sceneId)}
                  >
                    <Label style={[s.quickSceneText, isActive && s.quickSceneTextActive]} numberOfLines={1}>
                      {name}
                    </Label>
                  </Press>
                );
              })}
            </View>
          </View>
        )}
      </ScrollView>
    </View>
  );
}

/**
 * A category without scenes never gets this far: Topics renders the list only when there is at
 * least one.
 */
type CategoryTopicsProps = {
  scenes: Scene[];
  expanded: boolean;
  activeSceneId?: SceneId | null;
  onSelectScene(id: SceneId): unknown;
};

/**
 * The scenes are passed to Collapsible whether the category is open or not, and isOpen alone tells
 * it what to show.
 */
function CategoryTopics({ scenes, expanded, activeSceneId, onSelectScene }: CategoryTopicsProps) {
  const s = useAiTalkStyles();
  return (
    <Collapsible isOpen={expanded}>
      <View style={s.categorySceneGrid}>
        {scenes.map(({ sceneId, name }) => {
          const isActive = isSame(sceneId, activeSceneId);
          return (
            <Press
              key={sceneId}
              styles={[s.categorySceneItem, isActive && s.categorySceneItemActive]}
              onPress={() => onSelectScene(sceneId)}
            >
              <Label style={[s.categorySceneText, isActive && s.categorySceneTextActive]} numberOfLines={1}>
                {name}
              </Label>
            </Press>
          );
        })}
      </View>
    </Collapsible>
  );
}

/**
 * Shows the list, a spinner, an error or an empty notice, in that order of precedence. Sessions
 * already loaded stay visible during a refresh or after a failed one, when the error appears as a
 * line above them. The spinner and the large error with its retry button are for an empty list
 * only.
 */
function RecentTalks({
  sessions,
  deletingIds,
  activeSessionId,
  isLoading,
  error,
  onRefresh,
  onSelect,
  onDelete,
}: ConversationHistoryProps) {
  const s = useAiTalkStyles();
  const { muted, accent } = useIconColors();
  return (
    <View style={s.historySection}>
      <View style={s.historyHeader}>
        <Label style={s.historyTitle}>最近会话</Label>
        <Press label="刷新最近对话" styles={s.refreshHistory} disabled={isLoading} onPress={onRefresh}>
          <Icon name="refresh" size={15} color={muted} />
          <Label style={s.refreshHistoryText}>刷新</Label>
        </Press>
      </View>
      {error !== '' && sessions.length > 0 && <Label style={s.historyInlineError}>{error}</Label>}
      {sessions.length > 0 ? (
        <ScrollView
          nestedScrollEnabled
          keyboardShouldPersistTaps="handled"
          showsVerticalScrollIndicator={false}
          style={s.historyScroll}
          contentContainerStyle={s.historyList}
        >
          {sessions.map((session) => (
            <RecentTalk
              key={session.id}
              session={session}
              isActive={String(session.id) === String(activeSessionId ?? '')}
              isDeleting={deletingIds.includes(session.id)}
              onSelect={onSelect}
              onDelete={onDelete}
            />
          ))}
        </ScrollView>
      ) : isLoading ? (
        <View style={s.historyState}>
          <Spinner color={accent} />
          <Label style={s.historyStateText}>加载中…</Label>
        </View>
      ) : error ? (
        <View style={s.historyState}>
          <Label style={s.historyError}>{error}</Label>
          <Press styles={null} onPress={onRefresh}>
            <Label style={s.historyRetry}>重新加载</Label>
          </Press>
        </View>
      ) : (
        <View style={s.historyState}>
          <Icon name="message-text-outline" size={26} color={muted} />
          <Label style={s.historyStateText}>还没有创建过对话</Label>
        </View>
      )}
    </View>
  );
}

/**
 * Both callbacks take the whole session, so the caller can choose which of its fields to use.
 */
type RecentTalkProps = {
  session: TalkSession;
  isActive: boolean;
  isDeleting: boolean;
  onSelect(session: TalkSession): void;
  onDelete(session: TalkSession): unknown;
};

/**
 * Opening and deleting are two separate presses side by side, so a press on the bin doesn't also
 * open the talk. Both are disabled during a deletion, when a spinner replaces the bin.
 */
function RecentTalk({ session, isActive, isDeleting, onSelect, onDelete }: RecentTalkProps) {
  const s = useAiTalkStyles();
  const { muted } = useIconColors();
  const { role, sceneId, sceneName, updatedAt, lastMessagePreview, level } = session;
  const picture = getRoleAvatar(role);
  // An empty scene name also falls back to the number, so scene 13 without a name reads "场景 13".
  const title = sceneName || `场景 ${sceneId ?? ''}`;
  // With a role, the line joins its name, gender and accent, and filter removes missing ones so
  // that no stray dot remains: a role without a gender label gives name and accent with one dot
  // between. Without a role, the last message is used, and if that is empty too, the level.
  const about = role
    ? [role.name, role.genderLabel, role.accentLabel].filter(Boolean).join(' · ')
    : lastMessagePreview || `${level ?? ''} 级对话练习`;
  return (
    <View style={[s.historyItem, isActive && s.historyItemActive, isDeleting && s.historyItemDeleting]}>
      <Press
        label={`${title}，${about}`}
        styles={{ flex: 1, minWidth: 0, flexDirection: 'row', alignItems: 'center', gap: 9 }}
        disabled={isDeleting}
        onPress={() => onSelect(session)}
      >
        <View style={[s.historyAvatar, isActive && s.historyAvatarActive]}>
          {picture ? (
            <Image source={picture} style={s.historyAvatarImage} resizeMode="contain" />
          ) : (
            <Label style={[s.historyAvatarText, isActive && s.historyAvatarTextActive]}>
              {role?.name?.[0] ?? String(sceneId ?? '')[0]}
            </Label>
          )}
        </View>
        <View style={s.historyItemBody}>
          <View style={s.historyItemTop}>
            <Label style={[s.historyItemTitle, isActive && s.historyItemTitleActive]} numberOfLines={1}>
              {title}
            </Label>
            <Label style={[s.historyTime, isActive && s.historyTimeActive]}>{formatUpdatedAt(updatedAt)}</Label>
          </View>
          <Label style={s.historyPreview} numberOfLines={1}>
            {about}
          </Label>
        </View>
      </Press>
      <Press
        label={sceneName ? `删除${sceneName}` : '删除对话'}
        styles={s.historyDelete}
        hitSlop={8}
        disabled={isDeleting}
        onPress={() => onDelete(session)}
      >
        {isDeleting ? <Spinner size={17} color={muted} /> : <Icon name="trash-can-outline" size={17} color={muted} />}
      </Press>
    </View>
  );
}
