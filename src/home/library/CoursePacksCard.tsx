/*
 * Translates one catalogue entry into the props of BookCard. Several possible field names are
 * tried in a fixed order for the title, the description and the number of learners, and the
 * callbacks are bound to this entry.
 */
import { memo } from 'react';
import { StyleSheet } from 'react-native';
import { firstNonEmpty } from '@/app/values/values';
import { COURSE_PACKS_CARD_GAP } from '../shared/useResponsive';
import { BookCard } from './BookCard';
import { learnerNumber } from './cardSizes';
import type { LibraryBook } from './libraryRules';

/**
 * The order is the priority. Only null moves on to the next name, so a count of 0 that was found
 * is kept.
 */
const COUNTS =
  'learnedCount studyCount learnCount learnerCount userCount studyUserCount learnedUsers learnNum learnPeople'.split(
    ' ',
  );

type CoursePacksCardProps = {
  item: LibraryBook;
  cardWidth: number;
  cardHeight: number;
  forceHideDescription?: boolean;
  /**
   * Takes the id, as onPress takes the book, so a grid can hand the same function to all its
   * cards. Stable functions let memo skip cards whose props haven't changed.
   */
  onHideDescriptionNeededChange?: (id: string, isNeeded: boolean) => void;
  onPress: (book: LibraryBook) => void;
};

/** Shows a book in a library's grid, also from older catalogues, whose fields have other names. */
export const CoursePacksCard = memo(function CoursePacksCard({
  item,
  cardWidth,
  cardHeight,
  forceHideDescription = false,
  onHideDescriptionNeededChange,
  onPress,
}: CoursePacksCardProps) {
  // An empty bookId gives way to coursePackId. The report about the description uses item.id
  // instead, so the parent must look that up by item.id.
  const { bookId, coursePackId, bookName, name, title } = item;
  return (
    <BookCard
      bookId={bookId || coursePackId}
      cover={item.cover}
      title={firstNonEmpty(bookName, name, title)}
      description={firstNonEmpty(item.description, item.bookDescription, item.desc, item.introduction, item.intro)}
      learnedCount={COUNTS.map((field) => learnerNumber(item[field])).find((count) => count !== null)}
      width={cardWidth}
      height={cardHeight}
      showBottomOverlayGradient={false}
      forceHideDescription={forceHideDescription}
      onHideDescriptionNeededChange={(isNeeded) => onHideDescriptionNeededChange?.(item.id, isNeeded)}
      style={styles.cell}
      onPress={() => onPress(item)}
    />
  );
});

/**
 * The space between rows belongs to each cell, so a grid that adds its own row gap would double
 * it.
 */
const styles = StyleSheet.create({ cell: { marginBottom: COURSE_PACKS_CARD_GAP } });
