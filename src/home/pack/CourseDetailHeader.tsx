/*
 * Draws the top of a pack's page: cover, title, description, progress bar and a continue button,
 * plus a separate back link. The header builds the shared pieces once, then sets them into a
 * compact or a wide arrangement, so both show the same data. The two arrangements differ in how a
 * long description is reached: the compact one opens a sheet, the wide one unfolds the text in
 * place. Counts, labels and press handlers come from the caller; the only state kept here is
 * whether a description is open and how tall it measured.
 */
import { useState } from 'react';
import { Image, Pressable, Text, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { touchRoom } from '@/app/components/touchRoom';
import { whenPressed } from '@/app/components/whenPressed';
import { images } from '@/app/images/images';
import { useIsMobile } from '@/app/screen/useWindow';
import { useAppTheme } from '@/app/theme/themes';
import { toText } from '@/app/values/values';
import { BookCard } from '@/data/views/BookCard';
import { DescriptionSheet } from './DescriptionSheet';
import { packPercent } from './packProgress';
import { useCourseDetailStyles } from './styles';

type CourseDetailHeaderProps = {
  /**
   * The fields are `unknown`, so title and description go through `toText` before use, while the
   * cover is handed to `BookCard` as it is. With null, the header still renders.
   */
  displayPack: { title?: unknown; cover?: unknown; description?: unknown } | null;
  completedCount: number;
  totalCount: number;
  contentPadding: number;
  onContinueLearning: () => void;
  /**
   * An empty string is allowed: the button then reads 立即学习.
   */
  continueButtonLabel: string;
  /**
   * Overrides the choice by window size. Leave it out to let `useIsMobile` decide.
   */
  isCompactLayout?: boolean;
};

/** A pack's cover, description and progress, and the button 继续学习. */
export function CourseDetailHeader({
  displayPack,
  completedCount,
  totalCount,
  contentPadding,
  onContinueLearning,
  continueButtonLabel,
  isCompactLayout,
}: CourseDetailHeaderProps) {
  const styles = useCourseDetailStyles();
  const isMobile = useIsMobile();
  // `??` and not `||`, because an explicit `false` has to win: with `isCompactLayout={false}` on a
  // mobile window the wide arrangement is still used.
  const isCompact = isCompactLayout ?? isMobile;
  // Stays empty when there is no title. The placeholder 课程包 is given only to the cover below and,
  // inside the sheet, by the sheet itself; the heading shows no placeholder.
  const title = toText(displayPack?.title);
  const description = toText(displayPack?.description);

  // These elements are made before the branch on `isCompact` and each branch places them once.
  // Both cover sizes keep nearly the same proportions (120/165 and 170/234 are about 0.73), so
  // change width and height together.
  const cover = (
    <BookCard
      cover={displayPack?.cover}
      title={title || '课程包'}
      width={isCompact ? 120 : 170}
      height={isCompact ? 165 : 234}
      showBottomOverlayGradient={false}
    />
  );
  const heading = (
    <Text
      role="heading"
      numberOfLines={2}
      style={[styles.courseDetailHeaderTitle, isCompact && styles.courseDetailHeaderTitleCompact]}
    >
      {title}
    </Text>
  );
  const progress = <PackProgress completedCount={completedCount} totalCount={totalCount} />;
  const button = <ContinueButton label={continueButtonLabel || '立即学习'} onPress={onContinueLearning} />;

  // The description doubles as the `key` of its component. When the text changes, React mounts a
  // new one, which closes the sheet or folds the text and discards heights measured for the old
  // text. An empty description renders nothing, not even the expand button.
  return (
    <View style={[styles.courseDetailHeaderWrap, { paddingHorizontal: contentPadding }]}>
      {isCompact ? (
        <View style={styles.courseDetailHeader}>
          <View style={styles.courseDetailHeaderTop}>
            {cover}
            <View style={styles.courseDetailHeaderInfo}>
              {heading}
              {description ? <ShortDescription key={description} title={title} description={description} /> : null}
            </View>
          </View>
          {progress}
          {button}
        </View>
      ) : (
        <View style={[styles.courseDetailHeader, styles.courseDetailHeaderWide]}>
          {cover}
          <View style={styles.courseDetailHeaderInfo}>
            {heading}
            {description ? <FoldedDescription key={description} description={description} /> : null}
            <View style={styles.courseDetailProgressRow}>
              {progress}
              <View style={styles.courseDetailContinueSection}>{button}</View>
            </View>
          </View>
        </View>
      )}
    </View>
  );
}

/** In narrow windows, 查看更多 opens the whole description on a sheet. */
function ShortDescription({ title, description }: { title: string; description: string }) {
  // The button appears for any description, even one that fits in three lines, because nothing is
  // measured here. The sheet gets the same untruncated string that the text above cuts off.
  const styles = useCourseDetailStyles();
  const [isOpen, setIsOpen] = useState(false);
  return (
    <>
      <Text numberOfLines={3} style={styles.courseDetailHeaderDescription}>
        {description}
      </Text>
      <Pressable
        role="button"
        onPress={() => setIsOpen(true)}
        style={whenPressed([
          touchRoom(8),
          styles.courseDetailDescriptionExpandButton,
          styles.courseDetailDescriptionExpandButtonMobile,
        ])}
      >
        <Text style={styles.courseDetailDescriptionExpandText}>查看更多</Text>
      </Pressable>
      <DescriptionSheet visible={isOpen} title={title} description={description} onClose={() => setIsOpen(false)} />
    </>
  );
}

/** In wide windows, 立即展开 unfolds a long description. */
function FoldedDescription({ description }: { description: string }) {
  // Text limited to three lines reports only its limited height, so a second, unlimited copy is
  // laid out to learn the full height. Comparing the two tells whether there is anything to
  // unfold. The copy must share the visible text's base style, or the heights would not be
  // comparable; it is `aria-hidden` so that screen readers don't read the description twice.
  const styles = useCourseDetailStyles();
  const [isExpanded, setIsExpanded] = useState(false);
  // Height of the visible text while folded. `onLayout` skips the update when expanded: otherwise
  // this would grow to the whole height, `overflows` would turn false and the button 收起 would
  // vanish.
  const [shownHeight, setShownHeight] = useState(0);
  // Height of the unlimited copy. The copy is unmounted while expanded, and the last value
  // measured stays here until the text is folded again.
  const [wholeHeight, setWholeHeight] = useState(0);
  // The extra 1 absorbs rounding between the two measurements. With 63 shown and 105 in whole, 105
  // > 64 gives a button; with 42 and 42.5, 42.5 > 43 is false and there is none. Before any layout
  // both are 0, so no button shows.
  const overflows = wholeHeight > shownHeight + 1;
  return (
    <View>
      <Text
        numberOfLines={isExpanded ? undefined : 3}
        onLayout={({ nativeEvent }) => isExpanded || setShownHeight(nativeEvent.layout.height)}
        style={styles.courseDetailHeaderDescription}
      >
        {description}
      </Text>
      {isExpanded ? null : (
        <Text
          aria-hidden
          onLayout={({ nativeEvent }) => setWholeHeight(nativeEvent.layout.height)}
          style={[styles.courseDetailHeaderDescription, styles.courseDetailHeaderDescriptionMeasure]}
        >
          {description}
        </Text>
      )}
      {overflows ? (
        <Pressable
          role="button"
          hitSlop={8}
          aria-expanded={isExpanded}
          onPress={() => setIsExpanded(!isExpanded)}
          style={whenPressed(styles.courseDetailDescriptionExpandButton)}
        >
          <Text style={styles.courseDetailDescriptionExpandText}>{isExpanded ? '收起' : '立即展开'}</Text>
        </Pressable>
      ) : null}
    </View>
  );
}

function PackProgress({ completedCount, totalCount }: { completedCount: number; totalCount: number }) {
  const styles = useCourseDetailStyles();
  // One number feeds the accessible value, the printed percentage, the width of the fill and the
  // position of the thumb, so these four can't disagree. At 40, the fill is 40% wide and the
  // thumb's left edge is placed at 40% of the track.
  const percent = packPercent(completedCount, totalCount);
  return (
    <View
      role="progressbar"
      aria-label="学习进度"
      aria-valuenow={percent}
      aria-valuemin={0}
      aria-valuemax={100}
      style={styles.courseDetailProgressSection}
    >
      <View style={styles.courseDetailProgressMetaRow}>
        <Text style={styles.courseDetailProgressText}>
          已学习 {completedCount}/{totalCount} 课程
        </Text>
        <Text style={styles.courseDetailProgressPercent}>{percent}%</Text>
      </View>
      <View style={styles.courseDetailProgressTrack}>
        <View style={[styles.courseDetailProgressFill, { width: `${percent}%` }]} />
        <Image source={images.process} style={[styles.courseDetailProgressThumb, { left: `${percent}%` }]} />
      </View>
    </View>
  );
}

/**
 * `label` is shown as given, since the fallback for an empty label has already been applied by the
 * header.
 */
function ContinueButton({ label, onPress }: { label: string; onPress: () => void }) {
  const { colors } = useAppTheme();
  const styles = useCourseDetailStyles();
  return (
    <Pressable
      role="button"
      onPress={onPress}
      style={({ pressed }) => [
        styles.courseDetailContinueButton,
        pressed && styles.courseDetailDescActionButtonPressed,
      ]}
    >
      <Icon name="play" size={18} color={colors.onPrimary} />
      <Text style={styles.courseDetailContinueButtonText}>{label}</Text>
      <Icon name="chevron-right" size={18} color={colors.onPrimary} />
    </Pressable>
  );
}

type CourseDetailBackLinkProps = { onBack: () => void; contentPadding: number };

/** The link back to the library, for a page without a header bar. @public */
export function CourseDetailBackLink({ onBack, contentPadding }: CourseDetailBackLinkProps) {
  // The icon's colour comes from the theme's custom part, while the text beside it takes its look
  // from the shared styles, so a change of colour may need both places.
  const { backIcon } = useAppTheme().custom.coursePacksLegacy.detail;
  const styles = useCourseDetailStyles();
  return (
    <Pressable
      role="button"
      onPress={onBack}
      style={whenPressed([styles.backLink, { paddingHorizontal: contentPadding }])}
    >
      <Icon name="chevron-left" size={20} color={backIcon} />
      <Text style={styles.backLinkText}>返回书库</Text>
    </Pressable>
  );
}
