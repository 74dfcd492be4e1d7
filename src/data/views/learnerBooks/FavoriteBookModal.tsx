import { Pressable, StyleSheet, View } from 'react-native';
import { Empty } from '@/app/components/Empty';
import { Icon, type IconName } from '@/app/components/Icon';
import { useAppTheme } from '@/app/theme/themes';
import { componentShadows, shape } from '@/app/theme/tokens';
import { DEFAULT_BOOK_ID, DEFAULT_BOOK_NAME, type Favorite, type FavoriteBook } from '@/data/books/favoriteRules';
import { BookNameField } from '../parts/BookNameField';
import { DialogButton } from '../parts/DialogButton';
import { Veil } from '../parts/DialogLayer';
import { useDialogState, useLast } from '../parts/dialogState';
import { Label } from '../parts/Label';
import { BookItem } from './BookItem';
import { BookPanel, HeaderButton } from './BookPanel';
import { momentOf, wholeDate } from './dates';
import { useBookLook } from './looks';

type FavoriteBookModalProps = {
  visible: boolean;
  book: FavoriteBook | null;
  onClose: () => void;
  onStartReview?: (book: FavoriteBook) => void;
  onRemoveItem?: (bookId: string, itemId: string) => void;
  onDeleteBook?: (bookId: string) => void;
  onRenameBook?: (bookId: string, name: string) => void;
  onSetAsDefault?: (bookId: string) => void;
};

/** An item as any version of the app has kept it. */
type FavoriteItem = Favorite & { word?: string; meaning?: string; phonetic?: string };

/** What the learner is doing to the book, if anything. */
type Task =
  | { name: 'menu' }
  | { name: 'rename'; text: string }
  | { name: 'deleteBook' }
  | { name: 'removeItem'; item: FavoriteItem };

const TYPE_NAMES: Record<string, string> = { word: '单词', sent: '句子' };

const textOf = ({ english, word }: FavoriteItem): string => english || word || '';

/** A favourite book, open. It changes nothing itself: whoever opened it does. */
export function FavoriteBookModal({ visible, book: givenBook, onClose, ...actions }: FavoriteBookModalProps) {
  const book = useLast(givenBook);
  const isOpen = visible && Boolean(givenBook);
  const [task, setTask] = useDialogState<Task | null>(isOpen ? String(book?.id) : null, null);
  const { colors } = useAppTheme();
  const { panel } = useBookLook('favorite');
  if (!book) return null;

  const name = book.name || DEFAULT_BOOK_NAME;
  const items = (book.items ?? []) as readonly FavoriteItem[];

  /** Leaving the name field in any way keeps what was written. */
  const endTask = () => {
    const newName = task?.name === 'rename' ? task.text.trim() : '';
    if (newName && newName !== book.name) actions.onRenameBook?.(book.id, newName);
    setTask(null);
  };
  const close = () => {
    endTask();
    onClose();
  };
  const start = () => {
    actions.onStartReview?.(book);
    close();
  };
  const setAsDefault = () => {
    setTask(null);
    actions.onSetAsDefault?.(book.id);
  };
  const deleteBook = () => {
    actions.onDeleteBook?.(book.id);
    close();
  };
  const removeItem = ({ id }: FavoriteItem) => {
    actions.onRemoveItem?.(book.id, id);
    setTask(null);
  };

  return (
    <BookPanel
      kind="favorite"
      visible={isOpen}
      title={name}
      titleField={
        task?.name === 'rename' ? (
          <BookNameField
            value={task.text}
            onChangeText={(text) => setTask({ name: 'rename', text })}
            onBlur={endTask} // submitting leaves the field too
            selectTextOnFocus
            style={styles.nameField}
          />
        ) : null
      }
      subtitle={`${wholeDate(momentOf(book.createdAt))} · 共 ${items.length} 个收藏`}
      menuButton={
        book.id === DEFAULT_BOOK_ID ? null : (
          <HeaderButton
            label="更多操作"
            icon="dots-vertical"
            color={panel.title}
            isExpanded={task?.name === 'menu'}
            onPress={() => setTask({ name: 'menu' })}
          />
        )
      }
      menu={
        task?.name === 'menu' ? (
          <Menu
            onClose={endTask}
            entries={[
              { label: '设为默认', icon: 'star-outline', color: colors.primary, onPress: setAsDefault },
              {
                label: '重命名',
                icon: 'pencil',
                color: colors.onSurface,
                onPress: () => setTask({ name: 'rename', text: book.name }),
              },
              {
                label: '删除收藏本',
                icon: 'trash-can-outline',
                color: panel.danger,
                onPress: () => setTask({ name: 'deleteBook' }),
              },
            ]}
          />
        ) : null
      }
      items={items}
      renderItem={(item) => (
        <BookItem
          kind="favorite"
          source={item.coursePackName ? [item.coursePackName, item.courseTitle].filter(Boolean).join(' - ') : ''}
          english={textOf(item)}
          phonetic={item.soundmark || item.phonetic}
          chinese={item.chinese || item.meaning || '暂无释义'}
          badge={item.type && (TYPE_NAMES[item.type] ?? item.type)}
          remove={{
            label: `取消收藏 ${textOf(item)}`,
            icon: 'heart-off',
            onPress: () => setTask({ name: 'removeItem', item }),
          }}
        />
      )}
      empty={
        <Empty
          icon="heart-outline"
          title="暂无收藏内容"
          description="学习时点击收藏按钮即可添加"
          style={styles.empty}
        />
      }
      start={items.length ? { label: '开始学习', icon: 'play', onPress: start } : undefined}
      onClose={close}
      closeAbove={task && endTask}
    >
      {task?.name === 'deleteBook' ? (
        <Confirmation
          title="删除收藏本"
          message={`确定要删除「${name}」吗？此操作不可恢复。`}
          onCancel={endTask}
          onConfirm={deleteBook}
        />
      ) : null}
      {task?.name === 'removeItem' ? (
        <Confirmation
          title="取消收藏"
          message={`确定要取消收藏「${textOf(task.item)}」吗？`}
          onCancel={endTask}
          onConfirm={() => removeItem(task.item)}
        />
      ) : null}
    </BookPanel>
  );
}

type MenuEntry = { label: string; icon: IconName; color: string; onPress: () => void };

function Menu({ entries, onClose }: { entries: readonly MenuEntry[]; onClose: () => void }) {
  const { colors } = useAppTheme();
  return (
    <>
      <Veil onPress={onClose} />
      <View role="menu" style={[styles.menu, { backgroundColor: colors.surface, borderColor: colors.outlineVariant }]}>
        {entries.map(({ label, icon, color, onPress }, position) => (
          <Pressable
            key={label}
            role="menuitem"
            onPress={onPress}
            style={({ pressed }) => [
              styles.menuEntry,
              position > 0 && styles.divided,
              { borderColor: colors.outlineVariant },
              pressed && styles.pressed,
            ]}
          >
            <Icon name={icon} size={20} color={color} />
            <Label style={[styles.menuText, { color }]}>{label}</Label>
          </Pressable>
        ))}
      </View>
    </>
  );
}

type ConfirmationProps = { title: string; message: string; onCancel: () => void; onConfirm: () => void };

function Confirmation({ title, message, onCancel, onConfirm }: ConfirmationProps) {
  const { colors } = useAppTheme();
  const { panel } = useBookLook('favorite');
  return (
    <View style={[StyleSheet.absoluteFill, styles.centre]}>
      <Veil color={panel.overlay} onPress={onCancel} />
      <View role="alertdialog" aria-label={title} style={[styles.confirmation, { backgroundColor: colors.surface }]}>
        <Label role="heading" style={[styles.confirmationTitle, { color: colors.onSurface }]}>
          {title}
        </Label>
        <Label style={[styles.confirmationText, { color: colors.onSurfaceVariant }]}>{message}</Label>
        <View style={styles.buttons}>
          <DialogButton label="取消" onPress={onCancel} style={styles.half} />
          <DialogButton
            label="确定"
            onPress={onConfirm}
            color={colors.error}
            textColor={colors.onError}
            style={styles.half}
          />
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  empty: { flexGrow: 0, flexBasis: 'auto' }, // as high as its texts: the panel has no height of its own
  pressed: { opacity: 0.6 },
  nameField: { height: 32, marginVertical: -3, paddingHorizontal: 8, borderRadius: shape.chip }, // no higher than the title
  menu: {
    ...componentShadows.dropdown,
    position: 'absolute',
    top: 64,
    right: 48,
    minWidth: 168,
    borderWidth: 1,
    borderRadius: shape.card,
  },
  menuEntry: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 48, paddingHorizontal: 16 },
  divided: { borderTopWidth: StyleSheet.hairlineWidth },
  menuText: { fontSize: 15, lineHeight: 20 },
  centre: { alignItems: 'center', justifyContent: 'center', padding: 20 },
  confirmation: { width: '100%', maxWidth: 320, padding: 20, gap: 12, borderRadius: shape.modal },
  confirmationTitle: { fontSize: 18, lineHeight: 26, fontWeight: '700' },
  confirmationText: { fontSize: 15, lineHeight: 23 },
  buttons: { flexDirection: 'row', gap: 12, marginTop: 6 },
  half: { flex: 1 },
});
