/*
 * Lays out the books page and decides where its buttons lead. `useBooks` supplies the counts,
 * advice and due books, which are handed down to the panels; their presses come back as callbacks
 * that either navigate or start a review lesson. The today panel and review advice share one path,
 * `startReview`, which may first show the picker. The window width alone determines the margins
 * and whether the panels are stacked.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Label } from '@/app/components/Label';
import type { RouteProps } from '@/app/navigation';
import { isMobileWidth, SIDEBAR_WIDTH } from '@/app/screen/screen';
import { useWindow } from '@/app/screen/useWindow';
import { useAppTheme } from '@/app/theme/themes';
import type { ReviewBook } from '@/data/books/reviewRules';
import { reviewLesson, startBookLesson } from '../bookLesson';
import { wordsToReview } from '../reviewPractice';
import { LoadingState } from '../list/LoadingState';
import type { BookRoute } from './hubRules';
import { InsightPanel } from './InsightPanel';
import { RecentPanel, TodayPanel } from './panels';
import { ReviewPicker } from './ReviewPicker';
import { ShelfCard } from './ShelfCard';
import { SHELF } from './shelf';
import { StatCards } from './StatCards';
import { useBooks } from './useBooks';

/**
 * Compared with the width left after the sidebar and margins, not with the window's width.
 */
const COMPACT_WIDTH = 1120;

/**
 * The sidebar takes up width only outside phones. With 1200 available the margins are 52, the
 * content is 1096 wide and the layout is compact; it takes 1224 available to reach 1120 and put
 * the panels side by side.
 */
function layoutOf(width: number) {
  const isPhone = isMobileWidth(width);
  const available = isPhone ? width : width - SIDEBAR_WIDTH;
  const margin = isPhone || available < 860 ? 16 : 52;
  // Keeps the width from going negative in a window narrower than the sidebar and margins.
  const contentWidth = Math.max(0, available - 2 * margin);
  return { isPhone, margin, isCompact: contentWidth < COMPACT_WIDTH };
}

/** An overview of the learner's reviews, mistakes, favourites and mastered words, with advice on what to do next. */
export function BooksScreen({ navigation }: RouteProps<'Books'>) {
  const { isLoaded, counts, advice, practiceBooks, progress, recent } = useBooks();
  const [isPicking, setIsPicking] = useState(false);
  const { colors } = useAppTheme();
  const { width } = useWindow();
  const { isPhone, margin, isCompact } = layoutOf(width);

  const open = (route: BookRoute | 'CoursePacks') => navigation.navigate(route);
  // Closes the picker before navigating, whichever way the review was started. With no book, or
  // when `startBookLesson` reports that it started nothing, the learner gets the review page
  // instead, so the button still leads somewhere.
  function startReviewBook(book: ReviewBook | undefined): void {
    setIsPicking(false);
    if (!book || !startBookLesson(navigation, reviewLesson(book), wordsToReview(book, progress))) open('Review');
  }
  // Several books open the picker and a single one starts directly. With none, `practiceBooks[0]`
  // is undefined and `startReviewBook` opens the review page.
  const startReview = () => (practiceBooks.length > 1 ? setIsPicking(true) : startReviewBook(practiceBooks[0]));

  // This return must stay below the hooks, since React needs them to run in the same order on each
  // render.
  if (!isLoaded) return <LoadingState />; // the books would seem to be empty
  return (
    <ScrollView
      style={{ backgroundColor: colors.background }}
      contentContainerStyle={[styles.page, { paddingHorizontal: margin }]}
    >
      <View style={styles.column}>
        <View style={[styles.header, isCompact && styles.stacked]}>
          <Label style={[styles.subtitle, !isCompact && styles.room, { color: colors.onSurfaceVariant }]}>
            复习、错题、收藏与掌握内容统一管理
          </Label>
          <StatCards counts={counts} isFullWidth={isPhone} />
        </View>
        <View style={styles.shelf}>
          {SHELF.map((book) => (
            <ShelfCard
              key={book.route}
              book={book}
              count={book.countOf(counts)}
              isHalf={isCompact}
              onPress={() => open(book.route)}
            />
          ))}
        </View>
        <View style={[styles.row, isCompact && styles.stacked]}>
          <TodayPanel counts={counts} isStacked={isCompact} onStart={startReview} />
          <RecentPanel items={recent} isPhone={isPhone} isStacked={isCompact} onOpenAll={() => open('Review')} />
        </View>
        <InsightPanel
          counts={counts}
          advice={advice}
          isStacked={isCompact}
          onOpen={open}
          onAdvice={() => (advice.key === 'review' ? startReview() : open(advice.route))}
        />
      </View>
      <ReviewPicker
        visible={isPicking}
        books={practiceBooks}
        progress={progress}
        onClose={() => setIsPicking(false)}
        onChoose={startReviewBook}
      />
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  page: { paddingTop: 20, paddingBottom: 40 },
  column: { width: '100%', maxWidth: 1208, alignSelf: 'center', gap: 16 },
  subtitle: { fontSize: 14, lineHeight: 20 },
  shelf: { flexDirection: 'row', flexWrap: 'wrap', gap: 12 },
  header: { flexDirection: 'row', gap: 12 },
  room: { flex: 1, alignSelf: 'center' },
  // Puts today's review on the right, but on top in narrow windows (`stacked`).
  row: { flexDirection: 'row-reverse', gap: 16 },
  stacked: { flexDirection: 'column' },
});
