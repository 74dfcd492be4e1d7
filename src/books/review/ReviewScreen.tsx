/*
 * Shows the review books that are due as expandable cards, and starts a lesson when the learner
 * picks one. The books and the progress come from `useReviewBooks`; the screen's own state is just
 * the set of expanded ids. The cards are drawn from `reviewBooksToShow`, whereas the loading check
 * and the prompt about incomplete records look at all `reviewBooks`, due or not.
 */
import { useMemo, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { LinearGradient } from 'expo-linear-gradient';
import { Empty } from '@/app/components/Empty';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import type { RouteProps } from '@/app/navigation';
import { useAppTheme } from '@/app/theme/themes';
import { DUE_AFTER_DAYS, type ReviewBook } from '@/data/books/reviewRules';
import { useReviewBooksStore } from '@/data/books/useReviewBooksStore';
import { reviewLesson, startBookLesson } from '../bookLesson';
import { useReviewColors } from '../colors';
import { IncompleteDataPrompt } from '../IncompleteDataPrompt';
import { LoadingState } from '../list/LoadingState';
import { ShelfColumn } from '../list/ShelfColumn';
import { type Selection, toggle } from '../list/listRules';
import { getReviewBookCompletedCount, wordsToReview } from '../reviewPractice';
import { ReviewBookListItem } from './ReviewBookListItem';
import { useReviewBooks } from './useReviewBooks';

/**
 * The days are taken from the rule that decides when books are due, so text and rule can't drift
 * apart. Days 1 and 2, for example, would read "第1天、第2天".
 */
const REVIEW_TIP = {
  title: '艾宾浩斯遗忘曲线',
  content: `在${DUE_AFTER_DAYS.map((days) => `第${days}天`).join('、')}进行复习，记忆效果提升 80%！`,
};
const EMPTY_STATE = {
  title: '暂无复习内容',
  description: '继续学习新内容，明天就会有复习内容了！',
  buttonText: '即刻学习',
};

export function ReviewScreen({ navigation }: RouteProps<'Review'>) {
  const { reviewBooksToShow, reviewBooks, isWhole, isLoaded, progress } = useReviewBooks();
  // All cards start collapsed, and several can be open at once.
  const [expanded, setExpanded] = useState<Selection>(new Set());
  // Memoised for more than speed: `IncompleteDataPrompt` gets this array, and a new array on each
  // render would make a dismissed question come back.
  const items = useMemo(() => reviewBooks.flatMap((book) => book.items), [reviewBooks]);
  const { colors } = useAppTheme();
  // The words can be fewer than the book's: if 10 were finished today and 2 arrived afterwards,
  // the lesson asks these 2. If none arrived, it asks all 10 again.
  const handleStartReview = (book: ReviewBook) =>
    startBookLesson(navigation, reviewLesson(book), wordsToReview(book, progress));

  // Loading is shown only while the data is incomplete and there are no books at all, so books
  // already on the device appear without waiting for a download. The empty state therefore means
  // that the data is complete, or that there are books but none to show now.
  return (
    <View style={[styles.page, { backgroundColor: colors.background }]}>
      <ScrollView contentContainerStyle={styles.content}>
        <ShelfColumn style={styles.column}>
          {!isWhole && !reviewBooks.length ? (
            <LoadingState />
          ) : reviewBooksToShow.length ? (
            <>
              <ReviewTipCard />
              {reviewBooksToShow.map((book) => (
                <ReviewBookListItem
                  key={book.id}
                  book={book}
                  expanded={expanded.has(book.id)}
                  completedCount={getReviewBookCompletedCount(book, progress)}
                  onToggle={(id) => setExpanded(toggle(expanded, id))}
                  onStartReview={handleStartReview}
                />
              ))}
            </>
          ) : (
            <Empty {...EMPTY_STATE} onButtonPress={() => navigation.navigate('CoursePacks')} />
          )}
        </ShelfColumn>
      </ScrollView>
      <IncompleteDataPrompt
        items={items}
        isLoaded={isLoaded}
        scopeLabel="复习本"
        removeIncompleteItems={() => useReviewBooksStore.getState().removeIncompleteItems()}
      />
    </View>
  );
}

/**
 * Appears only above a list of due books. The gradient runs from the top left corner to the bottom
 * right one.
 */
function ReviewTipCard() {
  const { colors } = useAppTheme();
  return (
    <LinearGradient colors={useReviewColors().tip} start={{ x: 0, y: 0 }} end={{ x: 1, y: 1 }} style={styles.tip}>
      <Icon name="brain" size={32} color={colors.primary} />
      <View style={styles.tipTexts}>
        <Label role="heading" style={[styles.tipTitle, { color: colors.onSurface }]}>
          {REVIEW_TIP.title}
        </Label>
        <Label style={[styles.text, { color: colors.onSurfaceVariant }]}>{REVIEW_TIP.content}</Label>
      </View>
    </LinearGradient>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  content: { paddingTop: 16, paddingBottom: 40 },
  column: { gap: 12 },
  tip: { flexDirection: 'row', alignItems: 'center', gap: 16, padding: 18, borderRadius: 18 },
  tipTexts: { flex: 1, gap: 4 },
  tipTitle: { fontSize: 16, lineHeight: 24, fontWeight: '700' },
  text: { fontSize: 14, lineHeight: 22 },
});
