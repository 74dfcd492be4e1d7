/*
 * Shows a favourite book in a dialog, where the learner can study, rename or delete it, make it
 * the default or remove items. OpenBook holds at most one task at a time: the menu, the name field
 * or a question. Steps leave a task through endTask, which also saves a name being written. The
 * book itself is not changed here: changes go out through the callbacks, and the new book comes
 * back as a prop.
 */
import { useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { QuestionCard } from '@/app/components/DialogCard';
import { DialogWindow, useLast } from '@/app/components/DialogWindow';
import { Empty } from '@/app/components/Empty';
import { useBackLayer } from '@/app/screen/useBackLayer';
import { useAppTheme } from '@/app/theme/themes';
import { shape } from '@/app/theme/tokens';
import { writtenText } from '@/app/values/writtenText';
import { typeName } from '@/data/books/bookRules';
import { DEFAULT_BOOK_ID, DEFAULT_BOOK_NAME, type Favorite, type FavoriteBook } from '@/data/books/favoriteRules';
import { BookNameField } from '../BookNameField';
import { BookItem } from './BookItem';
import type { MenuEntry } from './BookMenu';
import { BookPanel } from './BookPanel';
import { momentOf, wholeDate } from './dates';
import { useBookLook } from './looks';

/**
 * A callback that is left out makes its step do nothing, but the task or dialog still closes.
 */
type BookActions = {
  onClose: () => void;
  onStartReview?: (book: FavoriteBook) => void;
  onRemoveItem?: (bookId: string, itemId: string) => void;
  onDeleteBook?: (bookId: string) => void;
  onRenameBook?: (bookId: string, name: string) => void;
  onSetAsDefault?: (bookId: string) => void;
};

type FavoriteBookModalProps = BookActions & { visible: boolean; book: FavoriteBook | null };

/**
 * Visibility depends on the given book, while the content comes from useLast, so the dialog has
 * something to draw after the book turns null. Before there has been a book, nothing is drawn. The
 * key gives each book id its own OpenBook, so neither an open task nor a half-written name carries
 * over to another book.
 */
export function FavoriteBookModal({ visible, book: givenBook, ...actions }: FavoriteBookModalProps) {
  const book = useLast(givenBook);
  if (!book) return null;
  return (
    <DialogWindow
      visible={visible && Boolean(givenBook)}
      title={book.name || DEFAULT_BOOK_NAME}
      onClose={actions.onClose}
    >
      <OpenBook key={book.id} book={book} {...actions} />
    </DialogWindow>
  );
}

/** In the older form, the texts are in other fields. */
type FavoriteItem = Favorite & { word?: string; meaning?: string; phonetic?: string };

/**
 * The item travels with its task, because the question has to name it and the confirmed removal
 * needs its id.
 */
type Task = { name: 'menu' | 'rename' | 'deleteBook' } | { name: 'removeItem'; item: FavoriteItem };

/**
 * An empty english text counts as missing too, so the older field takes over.
 */
const textOf = ({ english, word }: FavoriteItem): string => english || word || '';

function OpenBook({ book, onClose, ...actions }: BookActions & { book: FavoriteBook }) {
  const [task, setTask] = useState<Task | null>(null);
  const newName = useRef(''); // a ref, as state would re-render the book at each letter
  const { colors, custom } = useAppTheme();
  const { panel } = useBookLook('favorite');
  const name = book.name || DEFAULT_BOOK_NAME;
  // A book without items is shown as an empty one.
  const items = (book.items ?? []) as readonly FavoriteItem[];

  /** Saves a new name, however the learner leaves the field. */
  const endTask = () => {
    // Only the rename task reads the ref, which may still hold text from an earlier rename. In a
    // book named 旅行, " 旅行口语 " is sent as 旅行口语, while blanks or an unchanged 旅行 send nothing.
    const text = task?.name === 'rename' ? writtenText(newName.current) : '';
    if (text && text !== book.name) actions.onRenameBook?.(book.id, text);
    setTask(null);
  };
  // Going back while the name field is open runs endTask too, so the written name is kept and the
  // dialog stays.
  useBackLayer(task?.name === 'rename', endTask);

  // The order matters: endTask sets the task to null, and only a later setTask makes the next task
  // win. Ending first also saves a name that was being written when another step begins.
  const begin = (next: Task) => {
    endTask();
    setTask(next);
  };
  // Ends the task before closing, so a name still in the field is not lost.
  const close = () => {
    endTask();
    onClose();
  };
  // Tells the caller which book to study before the dialog closes.
  const start = () => {
    actions.onStartReview?.(book);
    close();
  };
  const rename = () => {
    begin({ name: 'rename' });
    // Set after begin, since begin may still have to save the former text in the ref. Starting
    // from the present name means that leaving the field without typing compares as equal and
    // sends nothing.
    newName.current = book.name ?? '';
  };
  // Closes the menu first; the dialog itself stays open.
  const setAsDefault = () => {
    endTask();
    actions.onSetAsDefault?.(book.id);
  };
  // Runs from the question alone. The task is deleteBook here, so the endTask inside close sends
  // no new name.
  const deleteBook = () => {
    actions.onDeleteBook?.(book.id);
    close();
  };
  // Ends the question but leaves the book open, so that more items can be removed.
  const removeItem = ({ id }: FavoriteItem) => {
    actions.onRemoveItem?.(book.id, id);
    endTask();
  };

  // Shown for books other than the one with the default id, which gets no menu at all.
  const entries: MenuEntry[] = [
    { label: '设为默认', icon: 'star-outline', color: custom.roles.mainText, onPress: setAsDefault },
    { label: '重命名', icon: 'pencil', color: colors.onSurface, onPress: rename },
    {
      label: '删除收藏本',
      icon: 'trash-can-outline',
      color: panel.danger,
      // Only asks; deleteBook runs once the question is confirmed.
      onPress: () => begin({ name: 'deleteBook' }),
    },
  ];

  return (
    <>
      <BookPanel
        kind="favorite"
        title={name}
        titleField={
          task?.name === 'rename' ? (
            <BookNameField
              defaultValue={book.name}
              onChangeText={(text) => {
                // The field is uncontrolled: it starts with defaultValue and reports its text
                // here, where endTask finds it.
                newName.current = text;
              }}
              onBlur={endTask} // submitting leaves the field too
              selectTextOnFocus
              style={styles.nameField}
            />
          ) : null
        }
        subtitle={`${wholeDate(momentOf(book.createdAt))} · 共 ${items.length} 个收藏`}
        menu={
          book.id === DEFAULT_BOOK_ID
            ? undefined
            : { isOpen: task?.name === 'menu', onOpen: () => begin({ name: 'menu' }), onClose: endTask, entries }
        }
        items={items}
        renderItem={(item) => (
          <BookItem
            kind="favorite"
            source={
              item.coursePackName
                ? [...new Set([item.coursePackName, item.courseTitle])].filter(Boolean).join(' - ')
                : ''
            }
            english={textOf(item)}
            phonetic={item.soundmark || item.phonetic}
            chinese={item.chinese || item.meaning || '暂无释义'}
            badge={item.type && typeName(item.type)}
            remove={{
              label: `取消收藏 ${textOf(item)}`,
              icon: 'heart-off',
              // Opens the question for this item; nothing is removed until it is confirmed.
              onPress: () => begin({ name: 'removeItem', item }),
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
      />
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
    </>
  );
}

type ConfirmationProps = {
  title: string;
  message: string;
  onCancel: () => void;
  onConfirm: () => void;
};

/**
 * Asks a question in a dialog over the open book. It is always visible while mounted, so the owner
 * has to stop drawing it, which both answers bring about by ending the task. Closing, the first
 * answer and a tap on the veil all cancel.
 */
function Confirmation({ title, message, onCancel, onConfirm }: ConfirmationProps) {
  const { colors } = useAppTheme();
  return (
    <DialogWindow visible title={title} onClose={onCancel}>
      <QuestionCard
        title={title}
        message={message}
        answers={[
          { label: '取消', onPress: onCancel },
          { label: '确定', onPress: onConfirm, color: colors.error, textColor: colors.onError },
        ]}
        onVeilPress={onCancel}
      />
    </DialogWindow>
  );
}

const styles = StyleSheet.create({
  empty: { flexGrow: 0, flexBasis: 'auto' }, // otherwise it would have no height in this panel
  nameField: { height: 32, marginVertical: -3, paddingHorizontal: 8, borderRadius: shape.chip }, // as high as the title
});
