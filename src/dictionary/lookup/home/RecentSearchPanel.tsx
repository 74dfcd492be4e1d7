/*
 * Shows the recent words as chips that either look a word up or, in edit mode, select it for
 * deletion. Chips and their row report their widths after layout, and from these the words for the
 * collapsed row are chosen. Deleting takes two steps: the bin button stores a question, and its
 * dialog calls `onClear` or `onDeleteWords` on confirmation. The words themselves belong to the
 * parent; this panel holds just the measurements, the selection, the question and whether it is
 * expanded.
 */
import { type ReactNode, useMemo, useState } from 'react';
import { Pressable, View } from 'react-native';
import { DialogCard } from '@/app/components/DialogCard';
import { DialogWindow, useLast } from '@/app/components/DialogWindow';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { fitRecentWords } from '../recentWords';
import type { WordLookupStyles } from '../styles';

type RecentSearchPanelProps = {
  recentWords: readonly string[];
  onClear: () => void;
  onDeleteWords: (words: readonly string[]) => void;
  onSelectWord: (word: string) => void;
  styles: WordLookupStyles;
};

/** Words that were looked up lately: one row, and all of them after a tap. */
export function RecentSearchPanel(props: RecentSearchPanelProps) {
  const { recentWords, onSelectWord, styles } = props;
  const { colors } = styles;
  // The button that flips this appears whenever fewer words fit than exist, expanded or not, so an
  // expanded list can be collapsed again.
  const [isExpanded, setIsExpanded] = useState(false);
  const { fitted, onRowWidth, onChipWidth } = useFittingWords(recentWords);
  const editing = useEditing(props, () => setIsExpanded(false));
  const { selected, question } = editing;
  const isEmpty = !recentWords.length;
  // Outside the edit mode the bin stands for all words and is enabled. Within it, at least one
  // word must be selected.
  const canDelete = !selected || selected.length > 0;

  return (
    <View style={styles.panel}>
      <View style={styles.panelHeader}>
        <Label role="heading" style={styles.panelTitle}>
          最近搜索
        </Label>
        {isEmpty ? null : (
          <View style={styles.panelActions}>
            <Pressable role="button" onPress={editing.toggle} style={styles.recentEditButton}>
              <Label style={styles.recentEditText}>{selected ? '完成' : '编辑'}</Label>
            </Pressable>
            <Pressable
              role="button"
              aria-label="删除搜索记录"
              disabled={!canDelete}
              onPress={editing.ask}
              style={[styles.iconButton, !canDelete && styles.iconButtonDisabled]}
            >
              <Icon name="trash-can-outline" size={20} color={canDelete ? colors.iconMuted : colors.iconDisabled} />
            </Pressable>
          </View>
        )}
      </View>
      {selected && !isEmpty ? (
        <Label style={styles.recentEditHint}>
          {selected.length ? `已选择 ${selected.length} 个` : '选择要删除的搜索记录'}
        </Label>
      ) : null}
      {isEmpty ? (
        <NoWords styles={styles} />
      ) : (
        <View style={styles.recentListClip} onLayout={({ nativeEvent }) => onRowWidth(nativeEvent.layout.width)}>
          <View style={[styles.recentList, isExpanded && styles.recentListExpanded]}>
            {(isExpanded ? recentWords : fitted).map((word) => (
              <Chip
                key={word}
                word={word}
                isSelected={selected ? selected.includes(word) : null}
                onPress={() => (selected ? editing.select(word) : onSelectWord(word))}
                onWidth={(width) => onChipWidth(word, width)}
                styles={styles}
              />
            ))}
          </View>
        </View>
      )}
      {fitted.length < recentWords.length ? (
        <Pressable role="button" onPress={() => setIsExpanded(!isExpanded)} style={styles.recentMoreButton}>
          <Label style={styles.recentMoreText}>{isExpanded ? '收起' : '查看更多'}</Label>
          <Icon name={isExpanded ? 'chevron-up' : 'chevron-down'} size={18} color={colors.iconMuted} />
        </Pressable>
      ) : null}
      <DeleteQuestion question={question} onCancel={editing.cancel} onConfirm={editing.confirm} styles={styles} />
    </View>
  );
}

/**
 * Finds the words for the collapsed row from measured widths. A change of the words, the row or a
 * chip runs `fitRecentWords` again, which can change the chips that are rendered and so lead to
 * new measurements.
 */
function useFittingWords(words: readonly string[]) {
  const [rowWidth, setRowWidth] = useState(0);
  // Keyed by word, so a chip's width is still known after the chip has left the row.
  const [widths, setWidths] = useState<Readonly<Record<string, number>>>({});
  return {
    fitted: useMemo(() => fitRecentWords(words, rowWidth, widths), [words, rowWidth, widths]),
    onRowWidth: setRowWidth,
    onChipWidth: (word: string, measured: number) => {
      // Rounded up so that a chip never counts as narrower than it is: 61.2 becomes 62.
      const width = Math.ceil(measured);
      // Returning the same object for an unchanged width lets React skip the update. A new object
      // each time would compute the row again after every layout report.
      setWidths((known) => (known[word] === width ? known : { ...known, [word]: width }));
    },
  };
}

/**
 * `words` tells what a confirmation deletes: the listed words, or 'all' to clear the whole
 * history.
 */
type Question = { words: readonly string[] | 'all'; title: string; message: string };

/** Outside the edit mode, `selected` is null. */
function useEditing({ recentWords, onClear, onDeleteWords }: RecentSearchPanelProps, onAllDeleted: () => void) {
  // Null means that the edit mode is off; an empty list means that it is on with nothing selected
  // yet. Since an empty array is truthy, a plain check of the value tells the two apart.
  const [chosen, setChosen] = useState<readonly string[] | null>(null);
  const [question, setQuestion] = useState<Question | null>(null);
  // Leaves the edit mode and drops the question once no words remain. Otherwise the panel would
  // still be in edit mode when the next word arrives. Setting state during rendering is allowed
  // here because the condition is false on the repeated render.
  if (!recentWords.length && (chosen || question)) {
    setChosen(null);
    setQuestion(null);
  }
  // Ignores chosen words that have meanwhile left the history, so the count, the chips and the
  // question agree with the list on screen.
  const selected = chosen?.filter((word) => recentWords.includes(word)) ?? null;
  return {
    selected,
    question,
    toggle: () => setChosen(selected ? null : []),
    // Adds the word, or removes it if it is selected already. With "a" and "b" selected, a tap on
    // "b" leaves "a".
    select: (word: string) =>
      setChosen(selected?.includes(word) ? selected.filter((other) => other !== word) : [...(selected ?? []), word]),
    // Deletes nothing yet. The question keeps the words selected at this moment, and `confirm`
    // works from them.
    ask: () =>
      setQuestion(
        selected
          ? {
              words: selected,
              title: `删除 ${selected.length} 个搜索记录？`,
              message: '删除后这些记录不会再出现在最近搜索里。',
            }
          : { words: 'all', title: '删除全部搜索记录？', message: '删除后最近搜索会被清空。' },
      ),
    cancel: () => setQuestion(null),
    // Carries out the open question, then closes it and leaves the edit mode. Clearing everything
    // also collapses the panel through `onAllDeleted`; without a question nothing is deleted.
    confirm() {
      if (question?.words === 'all') {
        onClear();
        onAllDeleted();
      } else if (question) onDeleteWords(question.words);
      setQuestion(null);
      setChosen(null);
    },
  };
}

function NoWords({ styles }: { styles: WordLookupStyles }) {
  return (
    <View style={styles.recentEmpty}>
      <View style={styles.recentEmptyIcon}>
        <Icon name="history" size={24} color={styles.colors.brandText} />
      </View>
      <View style={styles.recentEmptyCopy}>
        <Label style={styles.recentEmptyTitle}>还没有搜索记录</Label>
        <Label style={styles.recentEmptyText}>搜索过的单词会显示在这里，方便下次快速查看</Label>
      </View>
    </View>
  );
}

type ChipProps = {
  word: string;
  /** Null unless words are being selected for deletion. */
  isSelected: boolean | null;
  onPress: () => void;
  onWidth: (width: number) => void;
  styles: WordLookupStyles;
};

/**
 * In edit mode a chip acts as a checkbox with a mark, otherwise as a button without a checked
 * state. It reports its width on each layout, so the extra icon is measured too.
 */
function Chip({ word, isSelected, onPress, onWidth, styles }: ChipProps) {
  const isEditable = isSelected !== null;
  const { brandText, iconMuted } = styles.colors;
  return (
    <Pressable
      role={isEditable ? 'checkbox' : 'button'}
      aria-checked={isSelected ?? undefined}
      onPress={onPress}
      onLayout={({ nativeEvent }) => onWidth(nativeEvent.layout.width)}
      style={[styles.recentChip, isEditable && styles.recentChipEditable, isSelected && styles.recentChipSelected]}
    >
      {isEditable ? (
        <Icon
          name={isSelected ? 'check-circle' : 'circle-outline'}
          size={18}
          color={isSelected ? brandText : iconMuted}
        />
      ) : null}
      <Label numberOfLines={1} style={styles.recentChipText}>
        {word}
      </Label>
    </Pressable>
  );
}

type DeleteQuestionProps = {
  question: Question | null;
  onCancel: () => void;
  onConfirm: () => void;
  styles: WordLookupStyles;
};

/**
 * Visibility follows `question` itself, while the texts come from `shown`, which can be null
 * before the first question.
 */
function DeleteQuestion({ question, onCancel, onConfirm, styles }: DeleteQuestionProps) {
  const shown = useLast(question);
  // `look` completes the names of the styles: 'Cancel' picks `recentConfirmCancel` and
  // `recentConfirmCancelText`. Renaming such a style means keeping this pattern for both buttons.
  const answer = (label: string, look: 'Cancel' | 'Delete', onPress: () => void): ReactNode => (
    <Pressable role="button" onPress={onPress} style={styles[`recentConfirm${look}`]}>
      <Label style={styles[`recentConfirm${look}Text`]}>{label}</Label>
    </Pressable>
  );
  return (
    <DialogWindow visible={question !== null} title={shown?.title ?? ''} onClose={onCancel}>
      <DialogCard veil={styles.recentConfirmBackdrop.backgroundColor} style={styles.recentConfirmCard}>
        <View style={styles.recentConfirmIcon}>
          <Icon name="trash-can-outline" size={26} color={styles.colors.danger} />
        </View>
        <Label role="heading" style={styles.recentConfirmTitle}>
          {shown?.title}
        </Label>
        <Label style={styles.recentConfirmMessage}>{shown?.message}</Label>
        <View style={styles.recentConfirmActions}>
          {answer('取消', 'Cancel', onCancel)}
          {answer('确认删除', 'Delete', onConfirm)}
        </View>
      </DialogCard>
    </DialogWindow>
  );
}
