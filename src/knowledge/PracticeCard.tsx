/*
 * Draws the current exercise: its place, the question, a way to answer, the result and the buttons
 * to move on. It keeps no answers itself but reads them from `practice` and calls back into it.
 * The mode decides which answer control appears, and handing in adds the reference answer. The
 * same state also yields the text spoken to screen readers.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { DoubleTapShield } from '@/app/screen/DoubleTapShield';
import { useIsMobile } from '@/app/screen/useWindow';
import { announce } from '@/platform/announce';
import { AccentButton } from './AccentButton';
import { AnswerField, VERDICT_TEXTS } from './AnswerField';
import { ChoiceOptions } from './ChoiceOptions';
import { useAnswerTones } from './colors';
import { useKnowledgeLook } from './knowledgeLook';
import { ProgressBar } from './PracticeProgress';
import { getExerciseQuestion, getExerciseTypeLabel, type Practice, typeOf } from './usePractice';

type PracticeCardProps = { title: string; count: number; practice: Practice };

export function PracticeCard({ title, count, practice }: PracticeCardProps) {
  const isMobile = useIsMobile();
  const { card, quiet, title: look, soft, accentInk } = useKnowledgeLook();
  const { invalid } = useAnswerTones();
  const { exercise, place, mode, validation, submitted } = practice;
  // After handing in, the result is spoken; before that, the question, except at place 0, where
  // the text is empty and nothing is said.
  const announcement = submitted ? answerAnnouncement(practice) : place ? getExerciseQuestion(exercise) : '';
  // Depends on the text alone, so renders that leave it unchanged, such as those while typing,
  // don't repeat it.
  useEffect(() => {
    if (announcement) announce(announcement);
  }, [announcement]);
  // The second button both hands in and moves on, with label and action from `practice`. The
  // shield's key holds place and submitted state, so either change mounts a new one. In the mode
  // `self` there is nothing to enter, so no validation message is shown.
  return (
    <View style={[card, styles.card, isMobile ? styles.narrow : styles.wide]}>
      <View style={[styles.head, { backgroundColor: quiet }]}>
        <Label style={[styles.place, look]}>{`题目 ${place + 1} / ${count}`}</Label>
        <Label numberOfLines={1} style={[styles.small, soft]}>{`当前知识点：${title}`}</Label>
      </View>
      {isMobile ? <ProgressBar done={practice.doneCount} count={count} height={5} /> : null}
      <Label style={[styles.type, { color: accentInk }]}>{`${getExerciseTypeLabel(typeOf(exercise))}题`}</Label>
      <Label role="heading" style={[styles.question, look]}>
        {getExerciseQuestion(exercise)}
      </Label>
      {mode === 'choice' ? <ChoiceOptions practice={practice} /> : null}
      {mode === 'text' ? <AnswerField practice={practice} /> : null}
      {mode === 'self' ? <Label style={[styles.text, soft]}>先在心里完成作答，提交后查看参考答案。</Label> : null}
      {validation && mode !== 'self' ? (
        <View role="alert" style={styles.row}>
          <Icon name="alert-circle-outline" size={18} color={invalid.ink} />
          <Label style={[styles.text, { color: invalid.ink }]}>{validation}</Label>
        </View>
      ) : null}
      {submitted ? <ReferenceAnswer practice={practice} /> : null}
      <View style={isMobile ? styles.stack : styles.row}>
        <View style={!isMobile && styles.growing}>
          <AccentButton text="上一题" isSecondary disabled={place === 0} onPress={practice.goBack} />
        </View>
        <View style={!isMobile && styles.growing}>
          <AccentButton text={practice.goOnLabel} onPress={practice.goOn} />
          {/* A double tap would hand in the answer and skip what is said of it. */}
          <DoubleTapShield key={`${place} ${submitted}`} />
        </View>
      </View>
    </View>
  );
}

/** The result for screen readers, which can't tell the colours of right and wrong. */
function answerAnnouncement({ exercise, mode, verdict, picked, correctIndex }: Practice): string {
  // Without a known right option, `correctIndex` is negative and no judgement is spoken. With
  // index 2, picking 2 is right and picking 0 is wrong.
  const choice = mode === 'choice' && correctIndex >= 0 ? (picked === correctIndex ? 'right' : 'wrong') : undefined;
  // A verdict that `practice` already holds goes before the one worked out from the choice.
  const judged = verdict ?? choice;
  const answer = `参考答案：${String(exercise.answer || '暂无参考答案')}`;
  // Missing parts are dropped before joining, so a wrong choice without an explanation gives just
  // the verdict and the answer, with one comma between them.
  return [judged && VERDICT_TEXTS[judged], answer, exercise.explanation].filter(Boolean).join('，');
}

function ReferenceAnswer({ practice: { exercise, mode, verdict } }: { practice: Practice }) {
  const { border, quiet, title, text } = useKnowledgeLook();
  const tones = useAnswerTones();
  // For a choice the box states the right option, so it has the colours of right even after a
  // wrong pick. In other modes it follows the verdict and stays neutral without one.
  const tone = mode === 'choice' ? tones.right : verdict && tones[verdict];
  const ink = tone ? { color: tone.ink } : text;
  // Border and ground fall back separately to the plain colours when there is no tone.
  const box = { borderColor: tone?.border ?? border, backgroundColor: tone?.ground ?? quiet };
  return (
    <View role="group" aria-label="参考答案" style={[styles.reference, box]}>
      <Label style={[styles.small, styles.bold, tone ? ink : title]}>参考答案</Label>
      <Label style={[styles.answer, tone ? ink : title]}>{String(exercise.answer || '暂无参考答案')}</Label>
      {exercise.explanation ? <Label style={[styles.text, text]}>{String(exercise.explanation)}</Label> : null}
    </View>
  );
}

/**
 * The greatest width of `wide` fits the page: 796 for the card, 24 for the gap and 276 for the
 * progress column make its 1096. `growing` gives both buttons half of the row on wide screens,
 * while on phones they are stacked.
 */
const styles = StyleSheet.create({
  card: { padding: 16, gap: 14 },
  narrow: { width: '100%', maxWidth: 560, alignSelf: 'center' },
  wide: { flex: 1, minWidth: 480, maxWidth: 796, padding: 24 },
  head: { borderRadius: 12, padding: 12, gap: 2 },
  place: { fontSize: 16, lineHeight: 23 },
  small: { fontSize: 13, lineHeight: 20 },
  bold: { fontWeight: '700' },
  type: { fontSize: 14, lineHeight: 20, fontWeight: '700' },
  question: { fontSize: 18, lineHeight: 28 },
  text: { fontSize: 14, lineHeight: 22 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  stack: { gap: 10 },
  growing: { flex: 1 },
  reference: { borderWidth: 1, borderRadius: 12, padding: 14, gap: 6 },
  answer: { fontSize: 16, lineHeight: 24, fontWeight: '700' },
});
