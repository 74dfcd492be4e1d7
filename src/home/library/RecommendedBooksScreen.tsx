/*
 * Shows the recommended books for a chosen identity and resource type. `useRecommendedBooks` holds
 * that choice and the loading state, and its result is spread into the parts of the page, whose
 * setters change the choice. The content's measured width determines the grid, and a pressed book
 * is resolved to a route before navigating. The other identities appear once loading has
 * succeeded, even if there are no books.
 */
import { useState } from 'react';
import { ScrollView, Text, View } from 'react-native';
import { LoadFailure } from '@/app/components/LoadFailure';
import { Loading } from '@/app/components/Loading';
import type { RouteProps } from '@/app/navigation';
import { useAppTheme } from '@/app/theme/themes';
import { firstNonEmpty } from '@/app/values/values';
import { resolvePackTarget } from '../shared/libraries';
import { RECOMMENDATION_RESOURCE_TYPES } from '../shared/recommendations';
import { BookCard } from './BookCard';
import { EmptyRecommendationState, OtherIdentities } from './OtherRecommendations';
import { Hero, Reason } from './RecommendedHead';
import { MOST_WIDTH, styles } from './recommendedLooks';
import { chunkBooksByColumns, recommendedGrid, type RecommendedBook } from './recommendedRules';
import { useRecommendedBooks } from './useRecommendedBooks';

/** Books recommended to the learner's kind (学习身份), and links to those of other kinds. */
export function RecommendedBooksScreen({ navigation }: RouteProps<'RecommendedBooks'>) {
  const { colors } = useAppTheme();
  const page = useRecommendedBooks();
  // 0 until the first layout, so `recommendedGrid` has to cope with that.
  const [contentWidth, setContentWidth] = useState(0);
  const { label: typeLabel, accent } = RECOMMENDATION_RESOURCE_TYPES[page.type];
  // Null means that the number isn't known, while 0 means that loading found no books.
  const count = page.state === 'loaded' ? page.books.length : null;

  // Takes whole points up to `MOST_WIDTH` and ignores changes of a single point: after 800, a
  // width of 801 is dropped and 802 is taken. Otherwise a layout that wavers by a fraction could
  // keep causing renders, each with a new layout.
  function measure(width: number): void {
    const measured = Math.floor(Math.min(width, MOST_WIDTH));
    if (measured > 0 && Math.abs(measured - contentWidth) > 1) setContentWidth(measured);
  }

  function open(book: RecommendedBook): void {
    const target = resolvePackTarget(book);
    // A book that can't be resolved to a page ignores the press.
    if (target) navigation.navigate(target.name, target.params);
  }

  return (
    <ScrollView style={{ backgroundColor: colors.background }} contentContainerStyle={styles.page}>
      <View style={styles.content} onLayout={({ nativeEvent }) => measure(nativeEvent.layout.width)}>
        <Hero {...page} count={count} />
        <Reason identity={page.identity} typeLabel={typeLabel} accent={accent} count={count} />
        {page.state === 'loading' ? (
          <Loading text={`正在加载${typeLabel}推荐...`} color={accent} style={styles.loading} />
        ) : null}
        {page.state === 'failed' ? (
          <LoadFailure isPart title="推荐资源加载失败，请稍后重试" error={page.error} onRetry={page.retry} />
        ) : null}
        {page.state === 'loaded' ? (
          <>
            {page.books.length ? (
              <BookGrid books={page.books} contentWidth={contentWidth} onOpen={open} />
            ) : (
              <EmptyRecommendationState {...page} />
            )}
            <OtherIdentities others={page.others} typeLabel={typeLabel} onSelect={page.setIdentity} />
          </>
        ) : null}
      </View>
    </ScrollView>
  );
}

type BookGridProps = {
  books: readonly RecommendedBook[];
  contentWidth: number;
  onOpen: (book: RecommendedBook) => void;
};

/**
 * Lays the books out in rows. A row's key is the id of its first book, and cards are keyed by id
 * too, so ids must be unique in the list. With another number of columns, rows start with other
 * books and are mostly created anew.
 */
function BookGrid({ books, contentWidth, onOpen }: BookGridProps) {
  const { gap, columns, cardWidth, cardHeight } = recommendedGrid(contentWidth);
  return (
    <View style={{ gap }}>
      {chunkBooksByColumns(books, columns).map((row) => (
        <View key={row[0]?.id} style={[styles.row, { gap }]}>
          {row.map((book) => (
            <RecommendedBookCard
              key={book.id}
              book={book}
              width={cardWidth}
              height={cardHeight}
              onPress={() => onOpen(book)}
            />
          ))}
        </View>
      ))}
    </View>
  );
}

/**
 * Sizes come from the grid, so that all cards are alike.
 */
type RecommendedBookCardProps = { book: RecommendedBook; width: number; height: number; onPress: () => void };

function RecommendedBookCard({ book, width, height, onPress }: RecommendedBookCardProps) {
  const { colors } = useAppTheme();
  // `||` and not `??`, because an empty name needs the replacement too.
  const title = book.name || '推荐课程';
  // Uses the two innermost categories: a path of A, B, C gives "B · C". An empty path joins to an
  // empty string, so the publisher's name is tried next and then a fixed text.
  const description = book.categoryPath.slice(-2).join(' · ') || firstNonEmpty(book.publisherName) || '推荐学习';
  // The outer width keeps the two texts as narrow as the cover above them. Text on the cover
  // shrinks with cards below 220 points: 176 gives 0.8, while 150 would give 0.68 and is held at
  // 0.72.
  return (
    <View style={{ width }}>
      <BookCard
        bookId={book.id}
        cover={book.cover}
        title={title}
        description={description}
        width={width}
        height={height}
        showBottomOverlayGradient={false}
        textScale={Math.min(1, Math.max(0.72, width / 220))}
        onPress={onPress}
      />
      <Text numberOfLines={2} style={[styles.bookTitle, { color: colors.onSurface }]}>
        {title}
      </Text>
      <Text numberOfLines={1} style={[styles.bookPlace, { color: colors.onSurfaceVariant }]}>
        {description}
      </Text>
    </View>
  );
}
