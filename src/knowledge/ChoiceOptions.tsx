/*
 * Draws the options of a choice exercise as a radio group and, after submitting, marks the right
 * one and a wrong pick. The practice object holds the pick and the result; pressing an option only
 * calls practice.pick with its index. lookOf turns that state into one look for each option, and
 * the look then decides colours, icon and spoken label alike.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { whenPressed } from '@/app/components/whenPressed';
import { ON_MAIN } from '@/app/theme/roles';
import { useAnswerTones } from './colors';
import { optionLetter, optionsOf } from './exerciseAnswers';
import { useKnowledgeLook } from './knowledgeLook';
import type { Practice } from './usePractice';

export function ChoiceOptions({ practice }: { practice: Practice }) {
  return (
    <View role="radiogroup" aria-label="选项" style={styles.list}>
      {optionsOf(practice.exercise).map((option, place) => (
        <Option key={place} text={option} place={place} practice={practice} />
      ))}
    </View>
  );
}

/**
 * Before submitting, only the picked option has a look. With option 0 picked and 2 correct,
 * submitting makes 0 'wrong' and 2 'right', and the others stay undefined.
 */
function lookOf(
  place: number,
  { picked, submitted, correctIndex }: Practice,
): 'picked' | 'right' | 'wrong' | undefined {
  // Tested before the pick, so the right option is marked even if the learner chose another.
  if (submitted && place === correctIndex) return 'right';
  if (place !== picked) return undefined;
  // A negative correctIndex means that no option is known to be right, so the pick stays 'picked'
  // and isn't called wrong.
  return submitted && correctIndex >= 0 ? 'wrong' : 'picked';
}

function Option({ text, place, practice }: { text: string; place: number; practice: Practice }) {
  const { border, quiet, colors, text: ink } = useKnowledgeLook();
  const look = lookOf(place, practice);
  const tones = useAnswerTones();
  // Stays undefined for an option without a look, and the theme's colours then apply.
  const tone = look && tones[look];
  // The label names the verdict in words, because colour and icon alone wouldn't reach a screen
  // reader. After submitting, every option is disabled, so the pick can't change under the result.
  return (
    <Pressable
      role="radio"
      aria-checked={place === practice.picked}
      aria-label={`${optionLetter(place)} ${text}${look === 'right' ? '，正确答案' : look === 'wrong' ? '，选错了' : ''}`}
      disabled={practice.submitted}
      onPress={() => practice.pick(place)}
      style={whenPressed([
        styles.option,
        { borderColor: tone?.border ?? border, backgroundColor: tone?.ground ?? colors.surface },
      ])}
    >
      <View style={[styles.badge, { backgroundColor: tone?.badge ?? quiet }]}>
        <Label style={[styles.letter, ink, tone && styles.onBadge]}>{optionLetter(place)}</Label>
      </View>
      <Label style={[styles.text, ink, tone && { color: tone.ink, fontWeight: '700' }]}>{text}</Label>
      {look === 'right' ? <Icon name="check" size={20} color={tones.right.ink} /> : null}
      {look === 'wrong' ? <Icon name="close" size={20} color={tones.wrong.ink} /> : null}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  list: { gap: 10 },
  option: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 52,
    padding: 10,
    borderWidth: 1,
    borderRadius: 12,
  },
  badge: { width: 30, height: 30, borderRadius: 15, alignItems: 'center', justifyContent: 'center' },
  letter: { fontSize: 14, fontWeight: '700' },
  onBadge: { color: ON_MAIN },
  text: { flex: 1, fontSize: 15, lineHeight: 22 },
});
