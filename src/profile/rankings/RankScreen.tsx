/*
 * Shows the leaderboard on a gradient: period tabs and rows in one scrolling list, with the
 * learner's own card below. `RankScreen` gets a `board` from `useRankLeaderboard` and hands it to
 * the tabs, the empty notice and the card, so they all read the same state. Presses on tabs and
 * rows call setters on the board, and its new state renders the screen again. During loading, an
 * overlay with the loading text takes the place of the card.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { FlatList, Pressable, StyleSheet, View } from 'react-native';
import { Empty } from '@/app/components/Empty';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { LoadFailure } from '@/app/components/LoadFailure';
import { Loading } from '@/app/components/Loading';
import { whenPressed } from '@/app/components/whenPressed';
import { ACTIVE_TAB, TROPHY } from './colors';
import { Person, RankBadge, RankHeader, RankRow } from './RankList';
import { useRankStyles } from './styles';
import { useRankLeaderboard } from './useRankLeaderboard';

/**
 * Derived from the hook, so the props of the parts below follow whatever it returns.
 */
type Board = ReturnType<typeof useRankLeaderboard>;

/** The ranking of learners by study time, with the learner's own place. */
export function RankScreen() {
  // Called once and passed down: a second call in a child would have its own tab and selection,
  // out of step with this one.
  const board = useRankLeaderboard();
  const { styles, ground } = useRankStyles();
  // Rows are keyed by position, which stays unique even if user ids are empty or repeated.
  // `extraData` makes the list render its rows again when the selection changes, since `data`
  // itself stays the same then. The empty notice is held back during loading, so that it does not
  // claim an empty ranking before the reply is in.
  return (
    <LinearGradient colors={ground} style={StyleSheet.absoluteFill}>
      <FlatList
        data={board.currentRows}
        keyExtractor={(_, place) => String(place)}
        extraData={board.selectedEntryId}
        initialNumToRender={10}
        showsVerticalScrollIndicator={false}
        contentContainerStyle={styles.list}
        ListHeaderComponent={
          <>
            <RankTabs board={board} />
            {board.isEmpty || board.loading ? null : <RankHeader />}
          </>
        }
        ListEmptyComponent={board.loading ? undefined : <Nobody board={board} />}
        renderItem={({ item }) => (
          <RankRow row={item} isSelected={item.id === board.selectedEntryId} onSelect={board.setSelectedEntryId} />
        )}
      />
      {board.loading ? (
        <View style={[StyleSheet.absoluteFill, own.loading]}>
          <Loading text="排行榜加载中..." />
        </View>
      ) : (
        <CurrentUserCard board={board} />
      )}
    </LinearGradient>
  );
}

/**
 * A press on the open tab is passed on as well, because the board uses it to retry after a
 * failure.
 */
function RankTabs({ board }: { board: Board }) {
  const { styles } = useRankStyles();
  return (
    <View role="tablist" aria-label="排行周期" style={styles.tabs}>
      {board.tabOptions.map(({ key, label }) => {
        // The active tab's gradient comes before the label in order to lie behind it, and the
        // tab's hidden overflow cuts it to the rounded corners.
        const isActive = key === board.activeTab;
        return (
          <Pressable
            key={key}
            role="tab"
            aria-selected={isActive}
            onPress={() => board.setActiveTab(key)}
            style={whenPressed(styles.tab)}
          >
            {isActive ? (
              <LinearGradient
                colors={ACTIVE_TAB}
                start={{ x: 0, y: 0 }}
                end={{ x: 1, y: 0 }}
                style={StyleSheet.absoluteFill}
              />
            ) : null}
            <Label style={[styles.tabText, isActive && styles.activeTabText]}>{label}</Label>
          </Pressable>
        );
      })}
    </View>
  );
}

function Nobody({ board }: { board: Board }) {
  const { styles } = useRankStyles();
  // The list is empty both after a failed load and when nobody has studied. The error tells them
  // apart: the first offers a retry, the second an invitation to study.
  return board.error ? (
    <LoadFailure
      isPart
      title="加载失败"
      description="排行榜数据获取失败，请稍后重试～"
      error={board.error}
      onRetry={board.retry}
      style={styles.notice}
    />
  ) : (
    <Empty
      isPart
      icon={
        <View style={styles.noticeIcon}>
          <Icon name="trophy-outline" size={32} color={TROPHY} />
        </View>
      }
      title="暂时无人上榜"
      description="快去学习吧，成为第一个冲上排行榜的人～"
      style={styles.notice}
    />
  );
}

/** The learner's own rank, below the list. */
function CurrentUserCard({ board }: { board: Board }) {
  // Until a load has succeeded, the badge and the standing are left out, so the card does not call
  // a learner unranked whose place is unknown. Picture, name and subtitle do not depend on the
  // ranking and are shown regardless. Once known, rank 5 gives the badge `No.5` and the status `第
  // 5 名`; without a listed rank both read `未上榜`.
  const { styles } = useRankStyles();
  return (
    <View role="region" aria-label="我的排名" style={styles.footer}>
      <View style={styles.ownCard}>
        {board.isStandingKnown && (
          <RankBadge rank={board.currentRank} otherwise={board.currentStatusText} chipStyle={styles.ownChip} />
        )}
        <Person
          avatar={board.userAvatar}
          name={board.currentUserName}
          subtitle={board.currentUserSubtitle}
          textStyle={styles.ownText}
        />
        {board.isStandingKnown && (
          <View style={styles.ownStanding}>
            <Label style={styles.ownStatus}>{board.currentStatusText}</Label>
            <Label numberOfLines={1} style={styles.ownDuration}>
              {board.currentUserDurationText}
            </Label>
          </View>
        )}
      </View>
    </View>
  );
}

/**
 * With `pointerEvents` set to none, presses pass through the overlay, so another period can be
 * chosen while one is loading.
 */
const own = StyleSheet.create({
  loading: { alignItems: 'center', justifyContent: 'center', pointerEvents: 'none' },
});
