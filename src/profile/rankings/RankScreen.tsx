import { LinearGradient } from 'expo-linear-gradient';
import { FlatList, Pressable, StyleSheet, View } from 'react-native';
import { Icon, type IconName } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { Loading } from '@/app/components/Loading';
import { whenPressed } from '@/app/components/whenPressed';
import { Person, RankBadge, RankHeader, RankRow } from './RankList';
import { useRankStyles } from './styles';
import { useRankLeaderboard } from './useRankLeaderboard';

type Board = ReturnType<typeof useRankLeaderboard>;

/** Who has studied longest, and where the learner stands. */
export function RankScreen() {
  const board = useRankLeaderboard();
  const { styles, ground } = useRankStyles();
  return (
    <LinearGradient colors={ground} style={StyleSheet.absoluteFill}>
      <FlatList
        data={board.currentRows}
        keyExtractor={({ rank }) => String(rank)}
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
        ListEmptyComponent={board.loading ? undefined : <Nobody hasFailed={Boolean(board.error)} />}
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

function RankTabs({ board }: { board: Board }) {
  const { styles } = useRankStyles();
  return (
    <View role="tablist" aria-label="排行周期" style={styles.tabs}>
      {board.tabOptions.map(({ key, label }) => {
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
                colors={['#8B5CF6', '#6D28D9']}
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

const NOTICES = {
  failed: {
    icon: 'alert-circle-outline',
    color: '#D97706',
    title: '加载失败',
    text: '排行榜数据获取失败，请稍后重试～',
  },
  empty: {
    icon: 'trophy-outline',
    color: '#8B5CF6',
    title: '暂时无人上榜',
    text: '快去学习吧，成为第一个冲上排行榜的人～',
  },
} satisfies Record<string, { icon: IconName; color: string; title: string; text: string }>;

function Nobody({ hasFailed }: { hasFailed: boolean }) {
  const { styles } = useRankStyles();
  const { icon, color, title, text } = NOTICES[hasFailed ? 'failed' : 'empty'];
  return (
    <View role="status" style={styles.notice}>
      <View style={styles.noticeIcon}>
        <Icon name={icon} size={32} color={color} />
      </View>
      <Label style={styles.noticeTitle}>{title}</Label>
      <Label style={styles.noticeText}>{text}</Label>
    </View>
  );
}

/** The learner's own place stays in sight. */
function CurrentUserCard({ board }: { board: Board }) {
  const { styles } = useRankStyles();
  return (
    <View role="region" aria-label="我的排名" style={[styles.footer, own.letsThrough]}>
      <View style={styles.ownCard}>
        <RankBadge rank={board.currentRank} otherwise={board.currentStatusText} chipStyle={styles.ownChip} />
        <Person
          avatar={board.userAvatar}
          name={board.currentUserName}
          subtitle={board.currentUserSubtitle}
          textStyle={styles.ownText}
        />
        <View style={styles.ownStanding}>
          <Label style={styles.ownStatus}>{board.currentStatusText}</Label>
          <Label style={styles.ownDuration}>{board.currentUserDurationText}</Label>
        </View>
      </View>
    </View>
  );
}

const own = StyleSheet.create({
  loading: { alignItems: 'center', justifyContent: 'center', pointerEvents: 'none' },
  letsThrough: { pointerEvents: 'box-none' },
});
