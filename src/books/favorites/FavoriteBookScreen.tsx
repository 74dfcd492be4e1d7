import { useEffect, useMemo, useState } from 'react';
import { FlatList, Pressable, StyleSheet, View } from 'react-native';
import { trackEvent } from '@/app/analytics';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { showToast } from '@/app/components/notify';
import { whenPressed } from '@/app/components/whenPressed';
import type { RouteProps } from '@/app/navigation';
import { PAGE_MAX_CONTENT_WIDTH } from '@/app/screen/screen';
import { useWindow } from '@/app/screen/useWindow';
import { useAppTheme } from '@/app/theme/themes';
import { hasAllItems } from '@/data/books/createLearnerBook';
import { BOOK_NAME_TAKEN, type FavoriteBook } from '@/data/books/favoriteRules';
import { useFavoriteBooksStore } from '@/data/books/useFavoriteBooksStore';
import { useLearnerId } from '@/data/user/useLearnerId';
import { FavoriteBookCard } from '@/data/views/learnerBooks/FavoriteBookCard';
import { FavoriteBookModal } from '@/data/views/learnerBooks/FavoriteBookModal';
import { getShelfContentHorizontalPadding } from '@/dialogs/shelf';
import { favoriteLesson, favoriteLessonItems, startBookLesson } from '../bookLesson';
import { IncompleteDataPrompt } from '../IncompleteDataPrompt';
import { LoadingState } from '../list/LoadingState';
import { CreateBookModal } from './CreateBookModal';
import { cardScale, favoriteGrid, type Grid } from './grid';

const FAVORITE_TIP = {
  title: '收藏小贴士',
  content: '把重点词汇加入收藏本，反复练习高频与易错内容，记忆会更稳固。',
};

type Tile = FavoriteBook | null;

export function FavoriteBookScreen({ navigation }: RouteProps<'FavoriteBook'>) {
  const books = useFavoriteBooksStore((store) => store.favoriteBooks);
  const isLoaded = useFavoriteBooksStore((store) => store.isLoaded);
  const isWhole = useFavoriteBooksStore(hasAllItems);
  const userId = useLearnerId();
  useEffect(() => {
    if (userId && !isLoaded) void useFavoriteBooksStore.getState().setup(false);
  }, [userId, isLoaded]);

  const [createModalVisible, setCreateModalVisible] = useState(false);
  /** The id and not the book itself, so that the dialog shows changes of the book. */
  const [openId, setOpenId] = useState<string | null>(null);
  const selectedBook = books.find(({ id }) => id === openId) ?? null;

  const isTaken = (name: string) => books.some((book) => book.name === name);

  async function handleCreateBook(name: string): Promise<void> {
    setCreateModalVisible(false);
    if (isTaken(name)) return showToast(BOOK_NAME_TAKEN, 'info');
    try {
      await useFavoriteBooksStore.getState().createBook(name);
      trackEvent('收藏本', 'click', '创建收藏本');
    } catch (error) {
      console.error('创建收藏本失败:', error);
      trackEvent('收藏本', 'error', '创建收藏本失败');
      showToast('收藏本没有创建成功，请稍后重试', 'info');
    }
  }

  const handleStartReview = (book: FavoriteBook) => {
    if (!startBookLesson(navigation, favoriteLesson(book), favoriteLessonItems(book.items ?? []))) {
      showToast('收藏本为空，无法开始复习', 'info');
    }
  };
  const { removeFromBook, removeBook, renameBook, setAsDefaultBook, removeIncompleteItems } =
    useFavoriteBooksStore.getState();
  const items = useMemo(() => books.flatMap((book) => book.items ?? []), [books]);

  const { colors } = useAppTheme();
  const { width } = useWindow();
  const [pageWidth, setPageWidth] = useState(width);
  const grid = favoriteGrid(pageWidth, width);
  const size = { width: grid.cardWidth, height: grid.cardHeight };
  return (
    <View
      style={[styles.page, { backgroundColor: colors.background }]}
      onLayout={({ nativeEvent }) =>
        setPageWidth(Math.min(PAGE_MAX_CONTENT_WIDTH, Math.round(nativeEvent.layout.width)) || width)
      }
    >
      <FlatList<Tile>
        key={grid.columns}
        data={isWhole || items.length ? [null, ...books] : []}
        ListEmptyComponent={<LoadingState />}
        numColumns={grid.columns}
        keyExtractor={(book) => book?.id ?? '__create__'}
        style={styles.list}
        contentContainerStyle={{ paddingHorizontal: getShelfContentHorizontalPadding(pageWidth), paddingBottom: 24 }}
        columnWrapperStyle={{ gap: grid.gap, marginBottom: grid.rowGap }}
        ListHeaderComponent={books.length ? <FavoriteTipCard /> : undefined}
        ListHeaderComponentStyle={styles.header}
        renderItem={({ item: book }) =>
          book ? (
            <FavoriteBookCard book={book} onPress={({ id }) => setOpenId(id)} style={size} scale={cardScale(grid)} />
          ) : (
            <CreateBookCard grid={grid} onPress={() => setCreateModalVisible(true)} />
          )
        }
      />
      <CreateBookModal
        visible={createModalVisible}
        onCancel={() => setCreateModalVisible(false)}
        onConfirm={(name) => void handleCreateBook(name)}
      />
      <FavoriteBookModal
        visible={selectedBook !== null}
        book={selectedBook}
        onClose={() => setOpenId(null)}
        onStartReview={handleStartReview}
        onRemoveItem={(bookId, itemId) => void removeFromBook(bookId, itemId)}
        onDeleteBook={(bookId) => void removeBook(bookId)}
        onRenameBook={(bookId, name) =>
          isTaken(name) ? showToast(BOOK_NAME_TAKEN, 'info') : void renameBook(bookId, name)
        }
        onSetAsDefault={(bookId) => {
          setOpenId(null);
          void setAsDefaultBook(bookId);
        }}
      />
      <IncompleteDataPrompt items={items} isLoaded={isLoaded} removeIncompleteItems={removeIncompleteItems} />
    </View>
  );
}

function FavoriteTipCard() {
  const { colors } = useAppTheme();
  return (
    <View style={[styles.tip, { backgroundColor: colors.primaryContainer, borderLeftColor: colors.primary }]}>
      <Icon name="lightbulb-outline" size={24} color={colors.onPrimaryContainer} />
      <View style={styles.tipTexts}>
        <Label role="heading" style={[styles.tipTitle, { color: colors.onPrimaryContainer }]}>
          {FAVORITE_TIP.title}
        </Label>
        <Label style={[styles.tipText, { color: colors.onPrimaryContainer }]}>{FAVORITE_TIP.content}</Label>
      </View>
    </View>
  );
}

function CreateBookCard({ grid, onPress }: { grid: Grid; onPress: () => void }) {
  const { colors } = useAppTheme();
  const scale = cardScale(grid);
  const disc = Math.max(28, Math.round(56 * scale));
  return (
    <Pressable
      role="button"
      aria-label="新建收藏本"
      onPress={onPress}
      style={whenPressed([
        styles.create,
        { width: grid.cardWidth, height: grid.cardHeight, borderColor: colors.outline, gap: Math.max(8, 16 * scale) },
      ])}
    >
      <View
        style={[
          styles.disc,
          { width: disc, height: disc, borderRadius: disc / 2, backgroundColor: colors.primaryContainer },
        ]}
      >
        <Icon name="plus" size={Math.max(16, Math.round(32 * scale))} color={colors.onPrimaryContainer} />
      </View>
      <Label style={{ color: colors.onSurface, fontSize: Math.max(12, Math.round(15 * scale)) }}>新建收藏本</Label>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  list: { width: '100%', maxWidth: PAGE_MAX_CONTENT_WIDTH, alignSelf: 'center' },
  header: { paddingVertical: 14 },
  tip: { flexDirection: 'row', gap: 12, padding: 16, borderRadius: 14, borderLeftWidth: 4 },
  tipTexts: { flex: 1, gap: 4 },
  tipTitle: { fontSize: 15, lineHeight: 22, fontWeight: '700' },
  tipText: { fontSize: 14, lineHeight: 22 },
  create: { alignItems: 'center', justifyContent: 'center', borderWidth: 2, borderStyle: 'dashed', borderRadius: 18 },
  disc: { alignItems: 'center', justifyContent: 'center' },
});
