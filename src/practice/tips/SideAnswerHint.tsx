/*
 * Shows the answer on a small card at the left edge of the screen, halfway down and above the
 * lesson. Nothing is drawn while it is switched off or the answer is empty.
 */
import { StyleSheet, Text, View } from 'react-native';
import { useWindow } from '@/app/screen/useWindow';
import { styles } from '@/text/lessonStyles';
import { useLessonColors } from '@/text/lessonStyles/colors';

type SideAnswerHintProps = { visible: boolean; answerText: string };

export function SideAnswerHint({ visible, answerText }: SideAnswerHintProps) {
  const colors = useLessonColors();
  // 8% of the window, in whole points: 102 for a width of 1280.
  const width = Math.floor(useWindow().width * 0.08);
  // Must stay below the hooks, which have to run at every drawing.
  if (!visible || !answerText) return null;
  return (
    <View style={own.layer}>
      <View
        role="status"
        aria-label={`答案：${answerText}`}
        style={[
          styles.sideAnswerCard,
          own.card,
          { width, backgroundColor: colors.surface, borderColor: colors.outlineVariant },
        ]}
      >
        <Text style={[styles.sideAnswerText, { color: colors.onSurface }]}>{answerText}</Text>
      </View>
    </View>
  );
}

/**
 * "box-none" lets touches beside the card through to the lesson.
 */
const own = StyleSheet.create({
  layer: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    left: 0,
    zIndex: 60,
    justifyContent: 'center',
    pointerEvents: 'box-none',
  },
  card: {
    minHeight: 0,
    maxHeight: 'auto',
    paddingHorizontal: 10,
    paddingVertical: 12,
    borderTopLeftRadius: 0,
    borderBottomLeftRadius: 0,
    borderTopRightRadius: 12,
    borderBottomRightRadius: 12,
  },
});
