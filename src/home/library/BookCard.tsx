/*
 * Draws a book as a button with its cover and, where the size allows, a title, a description and a
 * line about learners. All measures are derived from width, height and text scale. On cards where
 * a title of two lines might leave too little space, the title's layout is measured first, and the
 * result decides whether the description appears. The card also reports that result, so its parent
 * can hide descriptions through forceHideDescription.
 */
import { useEffect, useEffectEvent, useMemo, useState } from 'react';
import { type LayoutChangeEvent, StyleSheet, View } from 'react-native';
import { Label } from '@/app/components/Label';
import { useAppTheme } from '@/app/theme/themes';
import { BookButton, type BookCardProps, bookTitle } from '@/data/views/BookButton';
import { BookCover } from '@/data/views/BookCover';
import { selfContained } from '@/platform/containment';
import { type CardSizes, cardSizes, fitsDescription, learnerNumber } from './cardSizes';
import { TOUCHED_BOOK, useLibraryColors } from './colors';

type LibraryCardProps = BookCardProps & {
  description?: unknown;
  /**
   * Typed as unknown because it comes from catalogue data; learnerNumber reads it, and 0 is shown
   * when it finds no number.
   */
  learnedCount?: unknown;
  /** Replaces the line 已有…人学习. */
  learnedText?: unknown;
  showBottomOverlayGradient?: boolean;
  textScale?: number;
  /**
   * Hides the description even where it would fit. The card goes on reporting its own need, which
   * doesn't depend on this flag.
   */
  forceHideDescription?: boolean;
  /** Called with true when this card has no room for its description. */
  onHideDescriptionNeededChange?: (isNeeded: boolean) => void;
};

/**
 * Anything but text, and text of blanks alone, becomes an empty string, so the || fallbacks in the
 * card apply to it.
 */
const textOf = (value: unknown): string => (typeof value === 'string' ? value.trim() : '');

/** A book's cover with its title, description and number of learners. */
export function BookCard({
  bookId,
  cover,
  title: givenTitle,
  description,
  learnedCount,
  learnedText,
  allowTitleFallback,
  width,
  height,
  onPress,
  style,
  showBottomOverlayGradient = true,
  textScale,
  forceHideDescription = false,
  onHideDescriptionNeededChange,
}: LibraryCardProps) {
  const { colors } = useAppTheme();
  const { bookEdge } = useLibraryColors();
  const sizes = useMemo(() => cardSizes(width, height, textScale), [width, height, textScale]);
  const title = bookTitle(givenTitle, allowTitleFallback);
  // measureTitle has to be the title's onLayout, since the hook learns the height only from there.
  const { hasRoom, measureTitle } = useRoomForDescription(bookId, sizes, onHideDescriptionNeededChange);
  // The caller's style comes last and so wins over the card's own. A card without texts still
  // passes its title to the button, but it lays out no title and so measures nothing.
  return (
    <BookButton
      bookId={bookId}
      title={title}
      onPress={onPress}
      style={(state) => [
        styles.card,
        selfContained,
        { width: sizes.width, height: sizes.height, padding: sizes.margin, gap: sizes.gap },
        { backgroundColor: colors.surface, borderColor: bookEdge },
        onPress && isPressedOrHovered(state) && styles.touched,
        style,
      ]}
    >
      <BookCover cover={cover} width={sizes.cover.width} hasGradient={showBottomOverlayGradient} style={sizes.cover} />
      {sizes.hasTexts ? (
        <View style={styles.texts}>
          <Label
            numberOfLines={2}
            onLayout={measureTitle}
            style={[styles.title, sizes.title, { marginTop: sizes.titleTop, color: colors.onSurface }]}
          >
            {title}
          </Label>
          {hasRoom && !forceHideDescription ? (
            <Label
              numberOfLines={2}
              style={[sizes.small, { marginTop: sizes.descriptionTop, color: colors.onSurfaceVariant }]}
            >
              {textOf(description) || '暂无详情介绍'}
            </Label>
          ) : null}
          <Label numberOfLines={1} style={[styles.learners, sizes.small, { color: colors.onSurfaceVariant }]}>
            {textOf(learnedText) || `已有${learnerNumber(learnedCount) ?? 0}人学习`}
          </Label>
        </View>
      ) : null}
    </BookButton>
  );
}

/** Whether the description fits below the title, whose height is measured on small cards. */
function useRoomForDescription(bookId: unknown, sizes: CardSizes, report?: (isNeeded: boolean) => void) {
  // Null means not measured yet. Until then the description stays hidden and nothing is reported,
  // unless there is room in any case.
  const [titleHeight, setTitleHeight] = useState<number | null>(null);
  // The title is limited to two lines, so this is its greatest expected height. If the description
  // fits even then, no measuring is needed.
  const hasAlwaysRoom = fitsDescription(sizes, 2 * sizes.title.lineHeight);
  const hasRoom = hasAlwaysRoom || (titleHeight !== null && fitsDescription(sizes, titleHeight));
  const isKnown = hasAlwaysRoom || titleHeight !== null;

  // Reads the latest callback without making it a dependency. CoursePacksCard passes a new
  // function on each render, which would otherwise run the effect each time.
  const tell = useEffectEvent((isNeeded: boolean) => report?.(isNeeded));
  useEffect(() => {
    // Also reports false, so a parent can take back an earlier need when the card's size or title
    // changes.
    if (isKnown) tell(!hasRoom);
  }, [bookId, isKnown, hasRoom]); // a card can be reused for another book

  // Rounded so that tiny differences between layouts give the same number, for which React skips
  // the update.
  const measureTitle = ({ nativeEvent }: LayoutChangeEvent) => setTitleHeight(Math.round(nativeEvent.layout.height));
  return { hasRoom, measureTitle: hasAlwaysRoom ? undefined : measureTitle };
}

/**
 * "hovered" is optional in the state, and a missing value counts as not hovered.
 */
const isPressedOrHovered = (state: { pressed: boolean; hovered?: boolean }) => state.pressed || state.hovered === true;

/**
 * The texts stretch over the card's inner height, and the automatic top margin pushes the
 * learners' line to the bottom, whether or not a description stands above it.
 */
const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 12,
    overflow: 'hidden',
  },
  touched: { borderColor: TOUCHED_BOOK },
  texts: { flex: 1, alignSelf: 'stretch' },
  learners: { marginTop: 'auto' },
  title: { fontWeight: '600' },
});
