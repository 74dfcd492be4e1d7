/*
 * Draws a course pack in layers inside one button: a shadow at the foot, the cover over it, and a
 * title on the cover. The title is measured after each layout and shrinks step by step until it
 * fits in three lines.
 */
import { useState } from 'react';
import { type PressableProps, StyleSheet, View } from 'react-native';
import { Label } from '@/app/components/Label';
import { ON_MAIN } from '@/app/theme/roles';
import { clamp } from '@/app/values/values';
import { Picture } from '@/platform/picture';
import shadow from '../../../assets/images/book-shadow.webp';
import { BookButton, type BookCardProps, bookTitle } from './BookButton';
import { BookCover } from './BookCover';
import { COVER_TITLE_SHADOW } from './colors';

type PackCardProps = BookCardProps &
  Pick<PressableProps, 'onHoverIn' | 'onHoverOut'> & {
    showBottomOverlayGradient?: boolean;
    titleBottomInset?: number;
  };

/** A course pack as a standing book. */
export function BookCard({
  cover,
  title: givenTitle,
  allowTitleFallback,
  width = 200,
  height = 274,
  style,
  showBottomOverlayGradient = true,
  titleBottomInset = height * 0.12,
  ...button
}: PackCardProps) {
  const title = bookTitle(givenTitle, allowTitleFallback);
  // The key on FittedTitle joins width and title, so a change of either mounts it afresh and the
  // search starts again from the first size. Without it, a size found for a long title would stay
  // for a short one.
  return (
    <BookButton {...button} title={title} style={[{ width, height }, style]}>
      <BookShadow width={width} height={height} />
      <BookCover
        cover={cover}
        width={width}
        hasGradient={showBottomOverlayGradient}
        style={StyleSheet.absoluteFill}
        title={
          title ? (
            <View style={[styles.title, { bottom: titleBottomInset, maxHeight: height * 0.44 }]}>
              <FittedTitle key={`${width} ${title}`} title={title} width={width} />
            </View>
          ) : null
        }
      />
    </BookButton>
  );
}

function BookShadow({ width, height }: { width: number; height: number }) {
  // At 200 by 274 the depth is 0.4 * 200 = 80 and the top is 274 - 0.56 * 80 = 229.2, rounded to
  // 229, so the shadow reaches 35 below the card.
  const depth = Math.max(40, Math.round(0.4 * Math.min(width, height)));
  const top = Math.max(0, Math.round(height - 0.56 * depth));
  return (
    <View style={[styles.shadow, { top, width, height: depth }]}>
      <Picture source={shadow} fit="stretch" />
    </View>
  );
}

const MOST_LINES = 3;

function FittedTitle({ title, width }: { title: string; width: number }) {
  // A width of 200 starts at 17, the largest size; a width of 100 is raised to 11, the smallest
  // one to start from.
  const [fontSize, setFontSize] = useState(() => clamp(Math.round(0.085 * width), 11, 17));
  const [isFitted, setIsFitted] = useState(false);
  const lineHeight = Math.round(1.25 * fontSize);
  const room = MOST_LINES * lineHeight;

  // A text that is too tall loses one size, which leads to another layout and another call; it
  // stays invisible until a size is accepted, so the steps don't show. At size 17 a line is 21
  // high and the room 63, so a height over 64 shrinks it. Size 1 ends the search in any case.
  const fit = (height: number) => {
    if (height > room + 1 && fontSize > 1) setFontSize(fontSize - 1);
    else setIsFitted(true);
  };

  return (
    <View style={{ maxHeight: room, overflow: 'hidden' }}>
      <Label
        onLayout={({ nativeEvent }) => fit(nativeEvent.layout.height)}
        style={[styles.letters, { fontSize, lineHeight }, !isFitted && styles.invisible]}
      >
        {title}
      </Label>
    </View>
  );
}

const styles = StyleSheet.create({
  shadow: { position: 'absolute', left: 0 },
  title: { position: 'absolute', left: '12%', right: '12%', justifyContent: 'flex-end', overflow: 'hidden' },
  letters: {
    color: ON_MAIN,
    fontWeight: '300',
    textAlign: 'center',
    textShadowColor: COVER_TITLE_SHADOW,
    textShadowOffset: { width: 0, height: 1 },
    textShadowRadius: 3,
  },
  invisible: { opacity: 0 },
});
