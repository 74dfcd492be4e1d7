/*
 * Shows a pack's lessons page by page, with a bar for turning pages and for jumping to a typed
 * number. The grid keeps the current page together with the list it belongs to, and works out
 * during rendering whether a new list may stay on that page. The bar holds only the typed text and
 * reports the wanted page upwards. Pages count from 0 in the code and from 1 on the screen, so the
 * bar converts in both directions.
 */
import { type ReactNode, useState } from 'react';
import { Pressable, Text, TextInput, View } from 'react-native';
import { Empty } from '@/app/components/Empty';
import { Icon, type IconName } from '@/app/components/Icon';
import { whenPressed } from '@/app/components/whenPressed';
import { useAppTheme } from '@/app/theme/themes';
import { clamp, digitsOf } from '@/app/values/values';
import type { CourseRow } from '@/data/content/courseApi';
import { type Lessons, PAGE_SIZE, pageCountOf, pageWith } from './lessons';
import { useCourseDetailStyles } from './styles';

type CourseDetailGridProps = {
  courses: Lessons;
  renderCourse: (lesson: { item: CourseRow; index: number }) => ReactNode;
  noBottomPadding?: boolean;
  /** The list opens at this lesson's page. */
  initialCourseId?: string;
  onPageChange?: () => void;
};

/** A pack's lessons, `PAGE_SIZE` on a page. */
export function CourseDetailGrid({
  courses,
  renderCourse,
  noBottomPadding = false,
  initialCourseId,
  onPageChange,
}: CourseDetailGridProps) {
  const styles = useCourseDetailStyles();
  const { page, pageCount, turnTo } = usePages(courses, initialCourseId);
  // Must come after the hooks above, so that their number stays the same when a filter empties the
  // list.
  if (!courses.length) return <Empty isPart title="暂无课程" />;
  // Added to the place on the page below, so that a lesson keeps its position in the whole list:
  // the first one on page 1 has index `PAGE_SIZE`, not 0.
  const first = page * PAGE_SIZE;
  function turn(next: number): void {
    turnTo(next);
    // Jumping to the page already shown is not reported as a change.
    if (next !== page) onPageChange?.();
  }
  return (
    <View style={[styles.courseDetailGrid, noBottomPadding && styles.courseDetailGridNoBottomPadding]}>
      {courses.slice(first, first + PAGE_SIZE).map((item, place) => renderCourse({ item, index: first + place }))}
      {pageCount > 1 ? <PageBar page={page} pageCount={pageCount} onPageChange={turn} /> : null}
    </View>
  );
}

/** Stays on the same page when only the lessons' progress changes. */
function usePages(courses: Lessons, initialCourseId: string | undefined) {
  const [shown, setShown] = useState({ courses, initialCourseId, page: pageWith(courses, initialCourseId) ?? 0 });
  // Setting state while rendering makes React render again at once, before the old page number is
  // seen with the new list. The new values are stored in the same step, which makes this condition
  // false the next time and ends the repetition.
  if (shown.courses !== courses || shown.initialCourseId !== initialCourseId) {
    // Finishing a lesson on page 3 brings a new array with the same ids, so page 3 stays. Other
    // ids or another initial lesson lead to that lesson's page. If it isn't in the list, the page
    // stays for the same ids and becomes 0 for others.
    const isSame = idsOf(shown.courses) === idsOf(courses);
    const isMoved = !isSame || shown.initialCourseId !== initialCourseId;
    const start = isMoved ? pageWith(courses, initialCourseId) : undefined;
    setShown({ courses, initialCourseId, page: start ?? (isSame ? shown.page : 0) });
  }
  const pageCount = pageCountOf(courses);
  return {
    page: shown.page,
    pageCount,
    turnTo: (page: number) => setShown({ ...shown, page: clamp(page, 0, pageCount - 1) }),
  };
}

/**
 * Order counts too: the same lessons sorted differently are a different list.
 */
const idsOf = (lessons: Lessons): string => lessons.map(({ courseId }) => courseId).join('|');

/** A narrower page bar has buttons with icons only. */
const COMPACT_WIDTH = 330;

type PageBarProps = { page: number; pageCount: number; onPageChange: (page: number) => void };

function PageBar({ page, pageCount, onPageChange }: PageBarProps) {
  const styles = useCourseDetailStyles();
  const ownNumber = String(page + 1);
  const [typed, setTyped] = useState({ page, text: ownNumber });
  // Typed text is valid only for the page it was typed on. After a turn the box shows the new
  // page's number, with no effect needed to reset it.
  const text = typed.page === page ? typed.text : ownNumber;
  const [isCompact, setIsCompact] = useState(false);

  function jumpToPage(): void {
    // With 12 pages, '99' leads to 12 and '0' to 1; an empty box means the current page.
    const wanted = text ? clamp(Number(text), 1, pageCount) : page + 1;
    // Needed when the jump ends on the same page: '99' typed on page 12 of 12 would otherwise stay
    // in the box.
    setTyped({ page, text: ownNumber });
    onPageChange(wanted - 1);
  }

  return (
    <View
      role="navigation"
      aria-label="分页"
      onLayout={({ nativeEvent }) => setIsCompact(nativeEvent.layout.width < COMPACT_WIDTH)}
      style={styles.courseDetailPagination}
    >
      <TurnButton
        icon="chevron-left"
        label="上一页"
        isCompact={isCompact}
        onPress={page > 0 && (() => onPageChange(page - 1))}
      />
      <Text numberOfLines={1} style={styles.courseDetailPaginationText}>
        {page + 1} / {pageCount}
      </Text>
      <TurnButton
        icon="chevron-right"
        label="下一页"
        isCompact={isCompact}
        onPress={page < pageCount - 1 && (() => onPageChange(page + 1))}
      />
      <View style={styles.courseDetailPaginationJump}>
        <TextInput
          aria-label="页码"
          placeholder="页码"
          inputMode="numeric"
          allowFontScaling={false}
          selectTextOnFocus
          value={text}
          onChangeText={(next) => setTyped({ page, text: digitsOf(next).slice(0, String(pageCount).length) })}
          onSubmitEditing={jumpToPage}
          style={[styles.courseDetailPaginationInput, isCompact && styles.courseDetailPaginationInputCompact]}
        />
        <Pressable
          role="button"
          aria-label="跳转"
          onPress={jumpToPage}
          style={whenPressed([
            styles.courseDetailPaginationJumpButton,
            isCompact && styles.courseDetailPaginationJumpButtonCompact,
          ])}
        >
          <Text style={styles.courseDetailPaginationJumpButtonText}>{isCompact ? '跳' : '跳转'}</Text>
        </Pressable>
      </View>
    </View>
  );
}

type TurnButtonProps = {
  icon: Extract<IconName, 'chevron-left' | 'chevron-right'>;
  label: string;
  isCompact: boolean;
  /** False on the first or last page. */
  onPress: (() => void) | false;
};

/**
 * The arrow stands on the outer side of the label, left for back and right for forward. In a
 * compact bar the visible label goes, but screen readers still get it from `aria-label`.
 */
function TurnButton({ icon, label, isCompact, onPress }: TurnButtonProps) {
  const { colors } = useAppTheme();
  const styles = useCourseDetailStyles();
  const sign = <Icon name={icon} size={18} color={colors.onSurfaceVariant} />;
  return (
    <Pressable
      role="button"
      aria-label={label}
      disabled={!onPress}
      onPress={onPress || undefined}
      style={whenPressed([
        styles.courseDetailPaginationButton,
        isCompact && styles.courseDetailPaginationButtonCompact,
        !onPress && styles.courseDetailPaginationButtonDisabled,
      ])}
    >
      {icon === 'chevron-left' ? sign : null}
      {isCompact ? null : <Text style={styles.courseDetailPaginationButtonText}>{label}</Text>}
      {icon === 'chevron-right' ? sign : null}
    </Pressable>
  );
}
