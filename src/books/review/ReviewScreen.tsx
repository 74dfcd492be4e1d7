import { useEffect, useMemo, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { LinearGradient } from 'expo-linear-gradient';
import { Empty } from '@/app/components/Empty';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import type { RouteProps } from '@/app/navigation';
import { useReturn } from '@/app/screen/useReturn';
import { useAppTheme } from '@/app/theme/themes';
import { hasAllItems } from '@/data/books/createLearnerBook';
import { DUE_AFTER_DAYS, type ReviewBook } from '@/data/books/reviewRules';
import { useReviewBooksStore } from '@/data/books/useReviewBooksStore';
import { useCourseStore } from '@/data/courses/useCourseStore';
import { useLearnerId } from '@/data/user/useLearnerId';
import { buildReviewData, reviewLesson, startBookLesson } from '../bookLesson';
import { useReviewColors } from '../colors';
import { IncompleteDataPrompt } from '../IncompleteDataPrompt';
import { LoadingState } from '../list/LoadingState';
import { ShelfColumn } from '../list/ShelfColumn';
import { type Selection, toggle } from '../list/listRules';
import { getReviewBookCompletedCount } from '../reviewPractice';
import { ReviewBookListItem } from './ReviewBookListItem';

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
  const dueBooks = useReviewBooksStore((store) => store.reviewBooksToShow);
  const allBooks = useReviewBooksStore((store) => store.reviewBooks);
  const isWhole = useReviewBooksStore(hasAllItems);
  const isLoaded = useReviewBooksStore((store) => store.isLoaded);
  const progress = useCourseStore((store) => store.progress);
  const hasProgress = useCourseStore((store) => store.progressInitialized);
  const userId = useLearnerId();
  useReturn(useReviewBooksStore.getState().showDueBooks);
  useEffect(() => {
    if (userId) void useReviewBooksStore.getState().setup(userId);
  }, [userId]);
  useEffect(() => {
    if (!hasProgress) void useCourseStore.getState().loadProgressFromLocal();
  }, [hasProgress]);

  const [expanded, setExpanded] = useState<Selection>(new Set());
  const items = useMemo(() => allBooks.flatMap((book) => book.items), [allBooks]);
  const { colors } = useAppTheme();
  const handleStartReview = (book: ReviewBook) =>
    startBookLesson(navigation, reviewLesson(book), buildReviewData(book.items));

  return (
    <View style={[styles.page, { backgroundColor: colors.background }]}>
      <ScrollView contentContainerStyle={styles.content}>
        <ShelfColumn style={styles.column}>
          {!isWhole && !allBooks.length ? (
            <LoadingState />
          ) : dueBooks.length ? (
            <>
              <ReviewTipCard />
              {dueBooks.map((book) => (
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
