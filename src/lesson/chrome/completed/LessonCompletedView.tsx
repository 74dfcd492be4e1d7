// No page uses this component yet (see knip.config.ts).

import { LinearGradient } from 'expo-linear-gradient';
import { Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';
import { Icon, type IconName } from '@/app/components/Icon';
import { SafeAreaView } from '@/app/components/safeArea';
import { whenPressed } from '@/app/components/whenPressed';
import { ON_MAIN } from '@/app/theme/roles';
import { HEADLINE } from '@/study/resultTexts';
import { styles } from '@/text/lessonStyles';
import { useLessonColors } from '@/text/lessonStyles/colors';
import { completedFigures, type CompletedSource, ENCOURAGEMENTS, subtitleOf } from './figures';

/**
 * The counts and `source` decide what is shown. The four handlers leave every consequence, such as
 * navigation or removal, to the parent.
 */
type LessonCompletedViewProps = {
  /**
   * The base of the accuracy. Zero is allowed and gives 0 percent, not a division by zero.
   */
  totalCount: number;
  /** Items that are still in the mistake book. */
  mistakeReviewCount?: number;
  /**
   * Selects the sentence under the headline. The value `mistake-book` also makes the button for
   * removing mastered items possible.
   */
  source?: CompletedSource;
  /** The learner reviewed a book, such as the mistake book, instead of a lesson of a course. */
  isReviewMode?: boolean;
  /**
   * Adds the button for the next lesson and moves the emphasis to it from the button that calls
   * `onComplete`.
   */
  hasNextLesson?: boolean;
  onRestart: () => void;
  /**
   * One handler for a button with two labels: back in review mode, and the course contents
   * otherwise.
   */
  onComplete: () => void;
  onNextLesson: () => void;
  /**
   * Can be called only after a passed review of the mistake book, since its button isn't drawn in
   * other cases.
   */
  onRemoveMasteredMistakes: () => void;
};

/**
 * Shows the result of a finished lesson or review. `completedFigures` turns the two counts into
 * accuracy, stars and a pass or fail, and the view chooses its colours, icons and texts from
 * these. It keeps no state, so new counts from the parent change the whole picture in one render.
 */
export function LessonCompletedView(props: LessonCompletedViewProps) {
  // A missing mistake count means no mistakes: with 4 items and no count given, all 4 are correct
  // and the result is a pass.
  const { totalCount, mistakeReviewCount = 0, source, isReviewMode = false, hasNextLesson = false } = props;
  const colors = useLessonColors();
  // Items that aren't in the mistake book count as correct, and the number doesn't go below zero.
  // 10 items with 3 mistakes give 7 correct, 70 percent and 2 stars, while 3 items with 9 mistakes
  // give 0 correct.
  const { correct, accuracy, stars, isPassed } = completedFigures(totalCount, mistakeReviewCount);
  // `as const` keeps these as tuples of fixed length. A plain array type wouldn't tell the
  // gradient that it has at least two colours.
  const background = isPassed
    ? ([colors.primaryContainer, colors.tertiaryContainer, colors.infoContainer] as const)
    : ([colors.warningContainer, colors.tertiaryContainer, colors.errorContainer] as const);
  // The 80 percent test comes first, so `isPassed` matters only below it: a pass at less than 80
  // gets the fair colours, a fail the poor ones. The bar holds names of colours, which are looked
  // up in the current theme when it is drawn.
  const bar = accuracy >= 80 ? GRADIENTS.good : isPassed ? GRADIENTS.fair : GRADIENTS.poor;

  // The row under the badge has two forms. After a pass it shows three stars, filled up to
  // `stars`: with 2, the first two are filled and the third is an outline. Screen readers get one
  // label with the number instead of three icons. After a fail it shows hearts and a bulb, which
  // are mere decoration and therefore hidden from screen readers. Their key is the place, because
  // the heart occurs twice. Further down, `accuracy` serves directly as the width of the bar, so
  // 70 fills 70 percent of it.
  return (
    <LinearGradient colors={background} style={styles.completedBackground}>
      <View style={[styles.decorCircle1, { backgroundColor: colors.primaryContainer }]} />
      <View style={[styles.decorCircle2, { backgroundColor: colors.tertiaryContainer }]} />
      <View style={[styles.decorCircle3, { backgroundColor: colors.infoContainer }]} />
      <SafeAreaView>
        <ScrollView contentContainerStyle={styles.completedContent}>
          <View style={styles.achievementBadge}>
            <Disc
              size="badge"
              icon={isPassed ? 'trophy' : 'arm-flex'}
              tones={isPassed ? GRADIENTS.main : GRADIENTS.fair}
            />
          </View>
          <View
            accessible
            aria-label={isPassed ? `${stars} 颗星` : undefined}
            aria-hidden={!isPassed}
            style={styles.starsContainer}
          >
            {isPassed
              ? [1, 2, 3].map((star) => (
                  <Icon
                    key={star}
                    name={star <= stars ? 'star' : 'star-outline'}
                    size={36}
                    color={star <= stars ? colors.warning : colors.onSurfaceVariant}
                    style={styles.starIcon}
                  />
                ))
              : (['heart', 'lightbulb-on', 'heart'] as const).map((icon, place) => (
                  <Icon
                    key={place}
                    name={icon}
                    size={icon === 'heart' ? 28 : 32}
                    color={icon === 'heart' ? colors.tertiary : colors.warning}
                    style={styles.starIcon}
                  />
                ))}
          </View>
          <Text role="heading" style={[styles.completedMainTitle, { color: colors.onSurface }]}>
            {isPassed ? `${HEADLINE.passed}🎉` : `${HEADLINE.failed}💪`}
          </Text>
          <Text style={[styles.completedSubTitle, { color: colors.onSurfaceVariant }]}>
            {subtitleOf(source, isPassed)}
          </Text>

          <View style={[styles.statsCard, { backgroundColor: colors.surface }]}>
            <View style={styles.statsRow}>
              <Figure value={correct} label="正确" icon="check" tones={GRADIENTS.good} />
              <View style={[styles.statDivider, { backgroundColor: colors.outlineVariant }]} />
              <Figure value={mistakeReviewCount} label="错题待复习" icon="refresh" tones={GRADIENTS.fair} />
              <View style={[styles.statDivider, { backgroundColor: colors.outlineVariant }]} />
              <Figure value={totalCount} label="总单词" icon="school" tones={GRADIENTS.main} />
            </View>
            <View style={styles.accuracySection}>
              <View style={styles.accuracyHeader}>
                <Text style={[styles.accuracyLabel, { color: colors.onSurfaceVariant }]}>正确率</Text>
                <Text style={[styles.accuracyValue, { color: colors.onSurface }]}>{accuracy}%</Text>
              </View>
              <View style={[styles.accuracyBarBg, { backgroundColor: colors.outlineVariant }]}>
                <LinearGradient
                  colors={[colors[bar[0]], colors[bar[1]]]}
                  start={{ x: 0, y: 0 }}
                  end={{ x: 1, y: 0 }}
                  style={[styles.accuracyBarFill, { width: `${accuracy}%` }]}
                />
              </View>
            </View>
          </View>

          <View style={[styles.encourageBox, { backgroundColor: colors.warningContainer }]}>
            <Icon name="lightbulb-on" size={20} color={colors.warning} />
            <Text style={[styles.encourageText, { color: colors.onWarningContainer }]}>{ENCOURAGEMENTS[stars]}</Text>
          </View>

          <View style={styles.completedButtons}>
            <ActionButton label="再学一遍" onPress={props.onRestart} />
            <ActionButton
              label={isReviewMode ? '返回' : '课程目录'}
              isMain={!hasNextLesson}
              onPress={props.onComplete}
            />
            {hasNextLesson && <ActionButton label="下一课" isMain onPress={props.onNextLesson} />}
          </View>
          {source === 'mistake-book' && isPassed && (
            <Pressable
              role="button"
              onPress={props.onRemoveMasteredMistakes}
              style={whenPressed([own.remove, { backgroundColor: colors.successContainer }])}
            >
              <Icon name="check-circle" size={20} color={colors.success} />
              <Text style={[own.removeText, { color: colors.success }]}>已掌握，从错题本移除</Text>
            </Pressable>
          )}
        </ScrollView>
      </SafeAreaView>
    </LinearGradient>
  );
}

/**
 * These names index the result of `useLessonColors`, so each must be a colour there.
 */
type Role = 'primary' | 'tertiary' | 'success' | 'info' | 'warning' | 'error';
/**
 * Start and end of a gradient: left to right in the accuracy bar, corner to corner in a `Disc`.
 */
type Gradient = readonly [Role, Role];

/**
 * `satisfies` checks the names against `Gradient`, while `as const` keeps the exact pairs for
 * whoever reads them.
 */
const GRADIENTS = {
  main: ['primary', 'tertiary'],
  good: ['success', 'info'],
  fair: ['warning', 'error'],
  poor: ['error', 'tertiary'],
} as const satisfies Record<string, Gradient>;

/**
 * Draws an icon on a gradient for two uses. `size` selects the container style and the icon size
 * together, 52 for the badge and 22 for a figure, so the two can't be mixed up.
 */
function Disc({ size, icon, tones }: { size: 'badge' | 'figure'; icon: IconName; tones: Gradient }) {
  const colors = useLessonColors();
  return (
    <LinearGradient
      colors={[colors[tones[0]], colors[tones[1]]]}
      start={{ x: 0, y: 0 }}
      end={{ x: 1, y: 1 }}
      style={size === 'badge' ? styles.badgeGradient : styles.statIconBg}
    >
      <Icon name={icon} size={size === 'badge' ? 52 : 22} color={ON_MAIN} />
    </LinearGradient>
  );
}

type FigureProps = { value: number; label: string; icon: IconName; tones: Gradient };

/**
 * Shows one number of the statistics. `accessible` with a joint label makes it a single element
 * for screen readers, which hear the label and then the value, although the value is drawn first.
 */
function Figure({ value, label, icon, tones }: FigureProps) {
  const colors = useLessonColors();
  return (
    <View accessible aria-label={`${label} ${value}`} style={styles.statBox}>
      <Disc size="figure" icon={icon} tones={tones} />
      <Text style={[styles.statValue, { color: colors.onSurface }]}>{value}</Text>
      <Text style={[styles.statLabel, { color: colors.onSurfaceVariant }]}>{label}</Text>
    </View>
  );
}

function ActionButton({ label, isMain = false, onPress }: { label: string; isMain?: boolean; onPress: () => void }) {
  const colors = useLessonColors();
  // The main button has a border in the colour of its fill, so it looks borderless while both
  // kinds share the same base style. The others show an outline on the surface colour.
  const look = isMain
    ? { backgroundColor: colors.tertiaryContainer, borderColor: colors.tertiaryContainer }
    : { backgroundColor: colors.surface, borderColor: colors.primary };
  return (
    <Pressable role="button" onPress={onPress} style={whenPressed([styles.secondaryButton, look])}>
      <Text
        style={[
          styles.secondaryButtonText,
          isMain ? { fontWeight: 'bold', color: colors.onTertiaryContainer } : { color: colors.onPrimaryContainer },
        ]}
      >
        {label}
      </Text>
    </Pressable>
  );
}

/**
 * The button fills a narrow screen and stops growing at 400. `minHeight` keeps it easy to hit but
 * lets larger text stretch it.
 */
const own = StyleSheet.create({
  remove: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    width: '100%',
    maxWidth: 400,
    minHeight: 48,
    marginTop: 12,
    borderRadius: 12,
  },
  removeText: { fontSize: 15, lineHeight: 22, fontWeight: '600' },
});
