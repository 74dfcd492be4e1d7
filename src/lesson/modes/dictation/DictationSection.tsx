/*
 * Stacks the Chinese title of the current item above the words to type. Both take their sizes from
 * one DictationLayout, so they shrink together when the card has to fit.
 */
import { StyleSheet, Text, View } from 'react-native';
import { toText } from '@/app/values/values';
import { currentItem } from '../../engine/answering';
import { useLesson } from '../../machine/lessonContext';
import { useAnswerColors } from '../../views/colors';
import { ItemMark } from '../../views/ItemMark';
import { useToldQuestion } from '../../views/useToldQuestion';
import type { DictationLayout } from './cardLayout';
import { type DictationCardProps, DictationInputSection } from './DictationInputSection';

export function DictationSection({ layout, hints }: DictationCardProps) {
  // layOutDictation subtracts the same leading from rowWidth, so a different padding here would
  // put the field widths and the estimated number of rows out of step with what is drawn.
  return (
    <View style={[styles.card, { paddingLeft: layout.leading }]}>
      <Title layout={layout} />
      <DictationInputSection layout={layout} hints={hints} />
    </View>
  );
}

function Title({ layout: { title, isCompact, isAtStart } }: { layout: DictationLayout }) {
  const { title: color, titleGround } = useAnswerColors();
  // layOutDictation measures the title with toText as well, so the text drawn is converted in the
  // same way as the text measured.
  const chinese = useLesson((lesson) => toText(currentItem(lesson)?.chinese));
  // The title's sizes are split over three elements: the font sizes go to the text, the bottom
  // margin to the outer row, and the rest, maxWidth and the paddings, to the box. A key added to
  // the layout's title lands on the box unless it is taken out here.
  const { fontSize, lineHeight, marginBottom, ...box } = title;
  useToldQuestion(chinese);
  return (
    <View style={[styles.title, isAtStart && styles.atStart, { marginBottom }]}>
      <View style={[styles.titleBox, box, !isCompact && { backgroundColor: titleGround }]}>
        <Text role="heading" style={[{ fontSize, lineHeight, color }, !isAtStart && styles.centred]}>
          {chinese}
        </Text>
      </View>
      <ItemMark />
    </View>
  );
}

const styles = StyleSheet.create({
  card: { width: '100%', alignItems: 'center' },
  title: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', maxWidth: '100%' },
  atStart: { alignSelf: 'flex-start', justifyContent: 'flex-start' },
  titleBox: { flexShrink: 1, borderRadius: 6 },
  centred: { textAlign: 'center' },
});
