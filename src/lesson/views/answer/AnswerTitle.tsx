import { type ComponentRef, useRef, useState } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { useAnswerColors } from '../colors';
import { AnalysisBubble, type Rectangle } from './AnalysisBubble';
import type { AnswerLayout } from './answerLayout';

/** Size of the light bulb after the title, as a share of the font size. */
const SIGN_SIZE = 0.8;

type AnswerTitleProps = {
  text: string;
  /** The explanation of the sentence, which a tap on the title opens; '' if there is none. */
  analysis: string;
  wordSize: number;
  layout: AnswerLayout['title'];
};

/** The Chinese meaning, as the title of an answer. */
export function AnswerTitle({ text, analysis, wordSize, layout }: AnswerTitleProps) {
  const { fontSize, lineHeight, ...box } = layout;
  const colors = useAnswerColors();
  const title = useRef<ComponentRef<typeof Pressable>>(null);
  const [place, setPlace] = useState<Rectangle | null>(null);
  const showSentenceAnalysisTooltip = () =>
    title.current?.measureInWindow((left, top, width, height) => setPlace({ left, top, width, height }));
  return (
    <>
      <Pressable
        ref={title}
        role={analysis ? 'button' : undefined}
        aria-label={analysis ? `${text}，查看句子解析` : undefined}
        disabled={!analysis}
        onPress={showSentenceAnalysisTooltip}
        style={[styles.title, box, { backgroundColor: colors.titleGround }]}
      >
        <Label role="heading" style={[styles.text, { fontSize, lineHeight, color: colors.title }]}>
          {analysis ? `${text}\u00A0` : text}
          {analysis ? <Icon name="lightbulb-on-outline" size={fontSize * SIGN_SIZE} color={colors.title} /> : null}
        </Label>
      </Pressable>
      {place ? (
        <AnalysisBubble text={analysis} below={place} wordSize={wordSize} onClose={() => setPlace(null)} />
      ) : null}
    </>
  );
}

const styles = StyleSheet.create({
  title: { alignItems: 'center', justifyContent: 'center', minHeight: 44, borderRadius: 6 },
  text: { textAlign: 'center', fontWeight: '400' },
});
