/*
 * Sizes and shows the two parts of a copying question: the Chinese title and the English text to
 * type over. Both components get their sizes from the same hook, which feeds window width, lesson
 * sizes and the soft keyboard's state into one pure function. They can therefore be placed apart
 * and still match.
 */
import { StyleSheet, Text, View } from 'react-native';
import { useWindow } from '@/app/screen/useWindow';
import { useAppTheme } from '@/app/theme/themes';
import { clamp, toText } from '@/app/values/values';
import { currentItem } from '../../engine/answering';
import { useLesson } from '../../machine/lessonContext';
import { resolveSingleLineTranslationTitleMetrics } from '@/text/fontFit';
import { roundHalfUp } from '@/text/rounding';
import { ItemMark } from '../../views/ItemMark';
import { type LessonSizes, SOFT_KEYBOARD_SCALE, useLessonSizes } from '../../views/lessonSizes';
import { useSoftKeyboardVisible } from '../../views/useSoftKeyboardVisible';
import { useToldQuestion } from '../../views/useToldQuestion';
import { CopyInputSection } from './CopyInputSection';

const LEAST_SIZE = 12;

type Layout = { sizes: LessonSizes; width: number; hasSoftKeyboard: boolean; chinese: string };

/**
 * Uses no hooks, so the same input gives the same layout. An open soft keyboard shrinks type and
 * spacing together by one factor.
 */
export function layOutCopy({ sizes, width, hasSoftKeyboard, chinese }: Layout) {
  const scale = hasSoftKeyboard ? SOFT_KEYBOARD_SCALE : 1;
  // Scaling never takes type below the least size: without a keyboard, 10 becomes 12 and 20 stays
  // 20.
  const sizeOf = (size: number) => Math.max(LEAST_SIZE, roundHalfUp(size * scale));
  // The width is capped before the margin of 32 is taken off, and has a floor of 140: a window of
  // 400 gives 368, one of 1400 gives 1088, and one of 150 gives 140.
  const maxWidth = Math.max(140, roundHalfUp(Math.min(width, 1120) - 32));
  // The title is fitted to a single line from its text, so a long meaning can get smaller type
  // than a short one, with the least size as the limit.
  const title = resolveSingleLineTranslationTitleMetrics({
    text: chinese,
    fontSize: sizeOf(sizes.title),
    maxWidth,
    minFontSize: LEAST_SIZE,
  });
  // The limits keep small screens usable: a combined scale of 0.3 would give a margin of 5, which
  // is raised to 6, and a compactScale of 0.3, which is raised to 0.58.
  return {
    title: { fontSize: title.translationTitleFontSize, lineHeight: title.translationTitleLineHeight, maxWidth },
    englishSize: sizeOf(sizes.english),
    compactScale: clamp(sizes.layoutScale * scale, 0.58, 1),
    marginBottom: Math.max(6, roundHalfUp(16 * sizes.layoutScale * scale)),
  };
}

function useCopyLayout() {
  const { width } = useWindow();
  const sizes = useLessonSizes();
  const hasSoftKeyboard = useSoftKeyboardVisible();
  // Selects the text instead of the item, so typing a letter doesn't re-render the title. Without
  // a current item the lookup gives undefined, which toText receives.
  const chinese = useLesson((lesson) => toText(currentItem(lesson)?.chinese));
  return { chinese, layout: layOutCopy({ sizes, width, hasSoftKeyboard, chinese }) };
}

/** The Chinese meaning. It stays visible while a long English text is scrolled. */
export function CopyTitle() {
  const { colors } = useAppTheme();
  const { chinese, layout } = useCopyLayout();
  return (
    <View style={styles.title}>
      <Text role="heading" style={[styles.chinese, layout.title, { color: colors.onSurface }]}>
        {chinese}
      </Text>
      <ItemMark />
    </View>
  );
}

export function CopySection() {
  const { chinese, layout } = useCopyLayout();
  // In copying, the first entry of words holds the whole text to copy, spaces included; a question
  // without words gives an empty text.
  useToldQuestion(
    chinese,
    useLesson(({ question }) => question.words[0] ?? ''),
  );
  return (
    <View style={[styles.card, { marginBottom: layout.marginBottom }]}>
      <CopyInputSection englishFontSize={layout.englishSize} compactScale={layout.compactScale} />
    </View>
  );
}

const styles = StyleSheet.create({
  card: { width: '100%', alignItems: 'center' },
  title: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', maxWidth: '100%', paddingTop: 12 },
  chinese: { flexShrink: 1, fontWeight: 'bold', textAlign: 'center' },
});
