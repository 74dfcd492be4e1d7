/*
 * Draws one lesson of a pack as a card with number, heading, summary and start button, and unfolds
 * its vocabulary, phrases, grammar and complexity on a tap. The card turns the raw row into texts
 * once and hands them down, while the parts below decide what to leave out when a list or text is
 * empty. Unfolding is the card's own state; starting a lesson is passed to the parent with the
 * untouched row. Being the active course takes precedence over being done, both in the status chip
 * and in the button.
 */
import { memo, useState } from 'react';
import { Pressable, Text, type TextStyle, View } from 'react-native';
import { Collapsible } from '@/app/components/Collapsible';
import { Icon, type IconName } from '@/app/components/Icon';
import { touchRoom } from '@/app/components/touchRoom';
import { whenPressed } from '@/app/components/whenPressed';
import { ON_MAIN } from '@/app/theme/roles';
import { useAppTheme } from '@/app/theme/themes';
import type { CourseRow } from '@/data/content/courseApi';
import type { CourseType } from '@/data/courses/activeCourses';
import { PLAIN_SIGN, usePackColors } from './colors';
import { describeLesson, isDone } from './lessons';
import { useCourseDetailStyles } from './styles';

/**
 * The card is memoized, so it skips a render only if the parent passes the same `item` and
 * `onPress` by reference. A new arrow function on each render would undo that.
 */
type CourseDetailCardProps = {
  item: CourseRow;
  /** Position among the filtered lessons. */
  index: number;
  courseType: CourseType;
  isActiveCourse: boolean;
  onPress: (lesson: CourseRow) => void;
};

/** A lesson in a pack's list. A tap unfolds its content. */
export const CourseDetailCard = memo(function CourseDetailCard({
  item,
  index,
  courseType,
  isActiveCourse,
  onPress,
}: CourseDetailCardProps) {
  const { colors } = useAppTheme();
  const styles = useCourseDetailStyles();
  // Each card remembers this for itself, so several lessons can be open at once.
  const [isOpen, setIsOpen] = useState(false);
  // Needed while the card is closed too, because the number, heading and summary come from it.
  const lesson = describeLesson(item, index, courseType === 'word');
  // Shared by the card and the arrow button inside it. The innermost Pressable handles a press
  // alone, so a tap on the arrow toggles once, not twice.
  const toggle = () => setIsOpen(!isOpen);

  return (
    // Only for taps: screen readers and keyboards use the arrow button instead.
    <Pressable
      accessible={false}
      tabIndex={-1}
      onPress={toggle}
      style={whenPressed([styles.courseDetailCard, isActiveCourse && styles.courseDetailCardActive])}
    >
      <View style={styles.courseDetailDescCardContent}>
        <View style={styles.courseDetailDescHeader}>
          <View style={styles.courseDetailDescNumberBadge}>
            <Text allowFontScaling={false} style={styles.courseDetailDescNumberText}>
              {lesson.number}
            </Text>
          </View>
          <View style={styles.courseDetailDescTitleRow}>
            <Text role="heading" aria-level={2} numberOfLines={1} style={styles.courseDetailDescTitle}>
              {lesson.heading}
            </Text>
            <LessonStatus isActiveCourse={isActiveCourse} isDone={isDone(item)} />
          </View>
          <Pressable
            role="button"
            aria-label={`${lesson.heading}的内容`}
            aria-expanded={isOpen}
            onPress={toggle}
            style={whenPressed([touchRoom(12), isOpen && { transform: [{ rotate: '180deg' }] }])}
          >
            <Icon name="chevron-down" size={22} color={colors.onSurfaceVariant} />
          </Pressable>
        </View>
        <View style={styles.courseDetailDescSummaryRow}>
          {lesson.summary ? (
            <Text numberOfLines={3} style={styles.courseDetailDescSummary}>
              {lesson.summary}
            </Text>
          ) : null}
          <StartButton
            heading={lesson.heading}
            isActiveCourse={isActiveCourse}
            isDone={isDone(item)}
            onPress={() => onPress(item)}
          />
        </View>
      </View>
      <Collapsible isOpen={isOpen}>
        <LessonContents lesson={lesson} />
      </Collapsible>
    </Pressable>
  );
});

/**
 * The two flags are independent: a finished lesson that is being repeated has both.
 */
type LessonState = { isActiveCourse: boolean; isDone: boolean };

function LessonStatus({ isActiveCourse, isDone }: LessonState) {
  const styles = useCourseDetailStyles();
  // Checked before `isDone`, so a finished lesson that is active again shows 学习中 instead of 已完成. A
  // lesson that is neither gets no chip.
  if (isActiveCourse) return <Text style={styles.courseDetailDescStatusChip}>学习中</Text>;
  if (!isDone) return null;
  return <Text style={[styles.courseDetailDescStatusChip, styles.courseDetailDescCompletedChip]}>已完成</Text>;
}

type StartButtonProps = LessonState & { heading: string; onPress: () => void };

/** A finished lesson has a less conspicuous button, so that the next lesson catches the eye. */
function StartButton({ heading, isActiveCourse, isDone, onPress }: StartButtonProps) {
  const { filterTextActive } = useAppTheme().custom.coursePacksLegacy.detail;
  const styles = useCourseDetailStyles();
  // An active lesson keeps the conspicuous button even if it was finished before. The flag
  // switches background, icon and text colour together; changing just one could leave the label
  // hard to read on its ground.
  const isQuiet = isDone && !isActiveCourse;
  // Active and done gives 继续学习, done alone 再学一次, neither 开始学习. The heading is added for screen
  // readers, since many cards in a list carry the same label.
  const label = isActiveCourse ? '继续学习' : isDone ? '再学一次' : '开始学习';
  return (
    <Pressable
      role="button"
      aria-label={`${label}：${heading}`}
      hitSlop={4}
      onPress={onPress}
      style={({ pressed }) => [
        styles.courseDetailDescActionButton,
        isQuiet && styles.courseDetailDescActionButtonQuiet,
        pressed && styles.courseDetailDescActionButtonPressed,
      ]}
    >
      <Icon name="play" size={16} color={isQuiet ? filterTextActive : ON_MAIN} />
      <Text style={[styles.courseDetailDescActionButtonText, isQuiet && { color: filterTextActive }]}>{label}</Text>
    </Pressable>
  );
}

/**
 * The order here is the order on the card. `kind` picks both the list in the lesson and the colour
 * of the sign, and `chip` names a style, so each must exist there under the same name. `as const`
 * keeps the names as literals, which lets the type checker verify those lookups.
 */
const TAG_SECTIONS = [
  {
    kind: 'vocabulary',
    title: '核心词汇',
    icon: 'format-letter-case',
    chip: 'courseDetailVocabularyChip',
  },
  {
    kind: 'phrases',
    title: '核心短语',
    icon: 'format-quote-close',
    chip: 'courseDetailPhraseChip',
  },
  {
    kind: 'grammar',
    title: '语法点',
    icon: 'format-list-checks',
    chip: 'courseDetailGrammarChip',
  },
] as const;

function LessonContents({ lesson }: { lesson: ReturnType<typeof describeLesson> }) {
  const { signs } = usePackColors();
  const styles = useCourseDetailStyles();
  // Either can be missing without the other. The section appears if at least one is there, and
  // only the part that exists is drawn.
  const { complexity, complexityReason } = lesson;
  return (
    <View style={styles.courseDetailExpandedContent}>
      <View style={styles.courseDetailDescDivider} />
      {TAG_SECTIONS.map(({ kind, title, icon, chip }) => (
        <CourseDetailTagSection
          key={kind}
          icon={icon}
          iconColor={signs[kind]}
          title={title}
          items={lesson[kind]}
          chipStyle={styles[chip]}
        />
      ))}
      {complexity || complexityReason ? (
        <View style={styles.courseDetailDescSection}>
          <SectionTitle icon="timeline-text-outline" iconColor={signs.complexity} title="句子复杂度" />
          <View style={styles.courseDetailComplexityRow}>
            {complexity ? (
              <Text style={[styles.courseDetailDescChip, styles.courseDetailComplexityChip]}>{complexity}</Text>
            ) : null}
            {complexityReason ? <Text style={styles.courseDetailComplexityReason}>{complexityReason}</Text> : null}
          </View>
        </View>
      ) : null}
    </View>
  );
}

type SectionTitleProps = { icon: IconName; iconColor?: string; title: string };

type CourseDetailTagSectionProps = SectionTitleProps & { items: readonly string[]; chipStyle: TextStyle };

/**
 * The rest object `title` holds icon, colour and title text, exactly what the section's heading
 * takes, so a new heading prop passes through without a change here.
 */
function CourseDetailTagSection({ items, chipStyle, ...title }: CourseDetailTagSectionProps) {
  const styles = useCourseDetailStyles();
  // An empty list hides the heading as well. The return stands after the hook, because React needs
  // the same hooks in each render. The chips below use their index as key, since the same text may
  // occur twice and they hold no state.
  if (!items.length) return null;
  return (
    <View style={styles.courseDetailDescSection}>
      <SectionTitle {...title} />
      <View style={styles.courseDetailDescChipRow}>
        {items.map((item, index) => (
          <Text key={index} style={[styles.courseDetailDescChip, chipStyle]}>
            {item}
          </Text>
        ))}
      </View>
    </View>
  );
}

/**
 * The plain colour steps in only when `iconColor` is undefined.
 */
function SectionTitle({ icon, iconColor = PLAIN_SIGN, title }: SectionTitleProps) {
  const styles = useCourseDetailStyles();
  return (
    <View style={styles.courseDetailDescSectionHeader}>
      <Icon name={icon} size={18} color={iconColor} />
      <Text style={styles.courseDetailDescSectionTitle}>{title}</Text>
    </View>
  );
}
