/*
 * Shows the English text of the current item in a card near the top of the window while the
 * question's showsMeaning is set. It keeps no state of its own: the close button only sends
 * meaningToggled to the lesson, and the card goes once showsMeaning is false.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { Portal } from 'react-native-paper';
import { Icon } from '@/app/components/Icon';
import { useWindow } from '@/app/screen/useWindow';
import { useAppTheme } from '@/app/theme/themes';
import { currentItem } from '@/lesson/engine/answering';
import { useLesson, useSendLesson } from '@/lesson/engine/lessonContext';
import { roundHalfUp } from '@/text/rounding';
import { normalizeLearnSentenceDisplayText } from '@/text/tokens';
import { useWordStyle } from '../lessonSizes';

/** The answer, for who asks for it. It floats over the page and leaves the fields within reach. */
export function AnswerHint({ scale }: { scale: number }) {
  const isShown = useLesson(({ question }) => question.showsMeaning);
  const answer = useLesson((lesson) => normalizeLearnSentenceDisplayText(currentItem(lesson)?.english));
  const send = useSendLesson();
  const { colors } = useAppTheme();
  const { height } = useWindow();
  // The learner's word colour is dropped here, so that only the font remains and the theme's
  // primary colour applies.
  const { color: _, ...font } = useWordStyle();
  // Must stay below the hooks, as React needs the same ones called in every render.
  if (!isShown) return null;
  // The portal lifts the card out of the layout around it, so showing the answer moves no field.
  return (
    <Portal>
      <View style={[styles.layer, { paddingTop: roundHalfUp(height * 0.1) }]}>
        <View
          role="status"
          style={[styles.card, { backgroundColor: colors.surface, borderColor: colors.outlineVariant }]}
        >
          <Text
            style={[
              styles.answer,
              font,
              { fontSize: roundHalfUp(30 * scale), lineHeight: roundHalfUp(41 * scale), color: colors.primary },
            ]}
          >
            {answer}
          </Text>
          <Pressable role="button" aria-label="关闭答案" hitSlop={12} onPress={() => send({ type: 'meaningToggled' })}>
            <Icon name="close" size={18} color={colors.onSurfaceVariant} />
          </Pressable>
        </View>
      </View>
    </Portal>
  );
}

/**
 * With box-none the full-size layer lets touches through to the page, while the card itself still
 * receives them.
 */
const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, alignItems: 'center', pointerEvents: 'box-none' },
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    maxWidth: '90%',
    paddingHorizontal: 14,
    paddingVertical: 8,
    borderWidth: StyleSheet.hairlineWidth,
    borderRadius: 14,
    boxShadow: '0 5px 14px rgba(0, 0, 0, 0.16)',
  },
  answer: { flexShrink: 1, textAlign: 'center' },
});
