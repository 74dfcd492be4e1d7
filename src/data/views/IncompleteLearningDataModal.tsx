/*
 * Asks whether to delete incomplete records and, on request, lists them with the fields that each
 * one lacks. Question decides which of the two cards is shown; the list leads only back to it, so
 * deletion is confirmed on the question card. The number in the texts is the caller's count, not
 * the length of the items.
 */
import { useMemo, useState } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import { DialogButton } from '@/app/components/DialogButton';
import { DialogCard, QuestionCard } from '@/app/components/DialogCard';
import { DialogWindow } from '@/app/components/DialogWindow';
import { Label } from '@/app/components/Label';
import { useResolvedSafeAreaInsets } from '@/app/components/safeArea';
import { useBackLayer } from '@/app/screen/useBackLayer';
import { useWindow } from '@/app/screen/useWindow';
import { useAppTheme, useRoles } from '@/app/theme/themes';
import { shape } from '@/app/theme/tokens';
import { normalizeLearningContent } from '@/data/content/learningContent';
import { DELETE_RECORDS, QUESTION_VEIL } from './colors';

type Found = {
  count: number;
  items?: readonly unknown[];
  scopeLabel?: string;
};

type Answers = { onDismiss: () => void; onConfirm: () => void };

/** Shows records without English or Chinese, and asks whether to delete them. */
export const IncompleteLearningDataModal = ({ visible, ...found }: Found & Answers & { visible: boolean }) => (
  <DialogWindow visible={visible} title="不完整记录" onClose={found.onDismiss}>
    <Question {...found} />
  </DialogWindow>
);

/**
 * The choice of card is kept here, inside the window, and not in the modal: it is lost when the
 * dialog closes, so the next opening starts with the question.
 */
function Question({ onDismiss, onConfirm, ...found }: Found & Answers) {
  const { mainText } = useRoles();
  const [isListShown, setIsListShown] = useState(false);
  if (isListShown) return <RecordList {...found} onBack={() => setIsListShown(false)} />;
  // An empty label drops the whole prefix: '复习本' gives '复习本中检测到…', and '' starts at '检测到'.
  const { count, scopeLabel = '' } = found;
  return (
    <QuestionCard
      veil={QUESTION_VEIL}
      title="发现不完整记录"
      message={
        <>
          {scopeLabel && `${scopeLabel}中`}检测到 {count} 条记录缺少英文或中文释义，是否删除这些记录？{' '}
          <Label role="button" onPress={() => setIsListShown(true)} style={[styles.link, { color: mainText }]}>
            查看记录
          </Label>
        </>
      }
      answers={[
        { label: '暂不删除', onPress: onDismiss },
        { label: '删除记录', onPress: onConfirm, color: DELETE_RECORDS },
      ]}
    />
  );
}

/**
 * One shared array, because a new one for each render would change the memo's dependency in
 * RecordList and describe the rows again.
 */
const NO_ITEMS: readonly unknown[] = [];

function RecordList({ count, items = NO_ITEMS, scopeLabel = '', onBack }: Found & { onBack: () => void }) {
  // While the list is shown, going back, for example with Escape, returns to the question instead
  // of closing the dialog.
  useBackLayer(true, onBack);
  const { colors } = useAppTheme();
  const { height } = useWindow();
  const insets = useResolvedSafeAreaInsets({ minimumTopInset: 12, minimumBottomInset: 12 });
  const rows = useMemo(() => items.map(describeIncompleteItem), [items]);
  // The position is part of each row's key, since two records can show the same texts, such as
  // both placeholders. The list's height leaves 260 for the rest of the card: a window 800 high
  // with insets of 12 gives 800 - 24 - 260 = 516. In a low window it still gets at least 160.
  return (
    <DialogCard veil={QUESTION_VEIL} style={styles.card}>
      <Label role="heading" style={[styles.title, { color: colors.onSurface }]}>
        {scopeLabel && `${scopeLabel}中的`}不完整记录
      </Label>
      <Label style={[styles.text, { color: colors.onSurfaceVariant }]}>共 {count} 条，以下字段不完整：</Label>
      <FlatList
        data={rows}
        keyExtractor={({ english, chinese }, position) => `${english}-${chinese}-${position}`}
        renderItem={({ item, index }) => <Row {...item} isFirst={index === 0} />}
        initialNumToRender={20}
        windowSize={7}
        style={[
          styles.list,
          { borderColor: colors.outlineVariant, maxHeight: Math.max(160, height - insets.top - insets.bottom - 260) },
        ]}
      />
      <DialogButton label="返回" onPress={onBack} />
    </DialogCard>
  );
}

/**
 * Derived from the function, so that Row's props follow whatever it returns.
 */
type IncompleteRecord = ReturnType<typeof describeIncompleteItem>;

/**
 * An empty field gets a placeholder to show, and its name is added to the missing ones. An item {}
 * yields '英文、中文释义'; one with only the meaning '茶' keeps that as its Chinese and yields '英文'.
 */
function describeIncompleteItem(item: unknown) {
  const { english, chinese } = normalizeLearningContent(item);
  return {
    english: english || '未填写英文',
    chinese: chinese || '未填写中文释义',
    missing: [english ? '' : '英文', chinese ? '' : '中文释义'].filter(Boolean).join('、'),
  };
}

/**
 * The first row has no line above it, as the list's own border is already there.
 */
function Row({ english, chinese, missing, isFirst }: IncompleteRecord & { isFirst: boolean }) {
  const { colors } = useAppTheme();
  return (
    <View style={[styles.row, !isFirst && styles.divided, { borderColor: colors.outlineVariant }]}>
      <Label numberOfLines={2} style={[styles.english, { color: colors.onSurface }]}>
        {english}
      </Label>
      <Label numberOfLines={2} style={[styles.chinese, { color: colors.onSurfaceVariant }]}>
        {chinese}
      </Label>
      <Label style={[styles.missing, { color: colors.error }]}>缺少：{missing}</Label>
    </View>
  );
}

/**
 * The list is only as tall as its rows need, and may shrink so that the heading and the button
 * keep their place in the card.
 */
const styles = StyleSheet.create({
  card: { maxWidth: 640, padding: 20, gap: 14 },
  title: { fontSize: 18, lineHeight: 26, fontWeight: '700' },
  text: { fontSize: 15, lineHeight: 24 },
  link: { fontWeight: '700', textDecorationLine: 'underline' },
  list: { flexGrow: 0, flexShrink: 1, borderWidth: 1, borderRadius: shape.card },
  row: { paddingHorizontal: 14, paddingVertical: 12, gap: 4 },
  divided: { borderTopWidth: 1 },
  english: { fontSize: 15, lineHeight: 21, fontWeight: '600' },
  chinese: { fontSize: 14, lineHeight: 20 },
  missing: { fontSize: 13, lineHeight: 18 },
});
