// No page opens this dialog yet: learners choose how sentences are split in `practice/modePicker` instead.

import { type ReactNode, useState } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { DialogCard } from '@/app/components/DialogCard';
import { DialogWindow } from '@/app/components/DialogWindow';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { whenPressed } from '@/app/components/whenPressed';
import { useWindow } from '@/app/screen/useWindow';
import { ON_MAIN } from '@/app/theme/roles';
import { METHOD_TONES, type MethodTone, NAVY } from './colors';
import {
  LEARNING_MODE_LEVELS,
  LEARNING_MODE_METHODS,
  type LearningLevel,
  type LearningMethod,
  type PreviewPiece,
  stepsFrom,
} from './learningModes';

/** From this window width on, the cards are side by side. */
const ROW_WIDTH = 980;

type LearningModeModalProps = { visible: boolean; onClose: () => void };

/**
 * Two independent radio groups, one for the way sentences are split and one for the difficulty.
 * Each choice is local state that decides which card is highlighted; the level also determines the
 * steps that `StepDemo` shows underneath. The close button and a press on the veil both call
 * `onClose`. Header and bottom button stay outside the `ScrollView`, so they remain in reach when
 * the cards are taller than the panel.
 */
export function LearningModeModal({ visible, onClose }: LearningModeModalProps) {
  // The starting value has to be the `id` of one of the `LEARNING_MODE_METHODS`, or no card would
  // be ticked at first.
  const [method, setMethod] = useState<LearningMethod>('chunking');
  const [level, setLevel] = useState<LearningLevel>(1);
  // The limit itself counts as wide: 980 puts the cards side by side, 979 stacks them.
  const inRow = useWindow().width >= ROW_WIDTH;
  // Shared by both groups so that they switch layout together. When `inRow` is false the array
  // holds `false`, which React Native ignores as a style.
  const cards = [own.cards, inRow && own.row];
  // In both lists `id` is taken out and the remaining texts are spread into the card. A method
  // needs an entry of the same name in `METHOD_TONES`, whereas the levels share the chunking tone.
  // The preview pieces use their text as key, so two pieces of one method must not have the same
  // text.
  return (
    <DialogWindow visible={visible} title="学习模式设置" onClose={onClose}>
      <DialogCard veil={NAVY.veil} sideMargin={10} onVeilPress={onClose} style={own.panel}>
        <View style={own.header}>
          <View style={own.grow}>
            <Label role="heading" style={own.title}>
              学习模式设置
            </Label>
            <Label style={own.text}>选择最适合你的句子拆解和记忆方法</Label>
          </View>
          <Pressable role="button" aria-label="关闭" hitSlop={8} onPress={onClose} style={whenPressed(own.close)}>
            <Icon name="close" size={20} color={NAVY.close} />
          </Pressable>
        </View>
        <ScrollView contentContainerStyle={own.body}>
          <SectionTitle index={1}>内容拆分方案（解析逻辑）</SectionTitle>
          <View role="radiogroup" aria-label="内容拆分方案" style={cards}>
            {LEARNING_MODE_METHODS.map(({ id, preview, ...texts }) => (
              <ChoiceCard
                key={id}
                {...texts}
                tone={METHOD_TONES[id]}
                isChosen={id === method}
                onPress={() => setMethod(id)}
                style={inRow && own.methodInRow}
              >
                <View style={own.preview}>
                  {preview.map((piece) => (
                    <Preview key={piece.text} {...piece} />
                  ))}
                </View>
              </ChoiceCard>
            ))}
          </View>
          <SectionTitle index={2}>训练难度匹配（流程长度）</SectionTitle>
          <View role="radiogroup" aria-label="训练难度" style={cards}>
            {LEARNING_MODE_LEVELS.map(({ id, ...texts }) => (
              <ChoiceCard
                key={id}
                {...texts}
                tone={METHOD_TONES.chunking}
                isChosen={id === level}
                onPress={() => setLevel(id)}
                style={inRow && own.levelInRow}
              />
            ))}
          </View>
          <StepDemo level={level} />
        </ScrollView>
        <Pressable role="button" onPress={onClose} style={whenPressed(own.confirm)}>
          <Label style={own.confirmText}>确认并返回学习</Label>
        </Pressable>
      </DialogCard>
    </DialogWindow>
  );
}

/**
 * Section 1 gets the main colour on its number, any other section the muted one. The title is a
 * level 2 heading, below the dialog's own.
 */
const SectionTitle = ({ index, children }: { index: number; children: string }) => (
  <View style={own.sectionTitle}>
    <Label style={[own.badge, { backgroundColor: index === 1 ? NAVY.main : NAVY.unchosen }]}>{index}</Label>
    <Label role="heading" aria-level={2} style={own.sectionText}>
      {children}
    </Label>
  </View>
);

type ChoiceCardProps = {
  title: string;
  desc: string;
  /**
   * Used only while the card is chosen; otherwise it keeps the neutral colours of `own.card`.
   */
  tone: MethodTone;
  isChosen: boolean;
  onPress: () => void;
  /**
   * May be `false`, because callers pass `inRow && ...`: stacked cards get no width of their own.
   */
  style: object | false;
  /**
   * The method cards put their example sentence here; the level cards leave it out.
   */
  children?: ReactNode;
};

/**
 * A single option of a radio group, which holds no state: the parent compares ids and passes
 * `isChosen`. The order of styles matters, since the later ones win: first the base card, then the
 * width for the row, and last the border and ground of the chosen tone.
 */
function ChoiceCard({ title, desc, tone, isChosen, onPress, style, children }: ChoiceCardProps) {
  return (
    <Pressable
      role="radio"
      aria-checked={isChosen}
      aria-label={`${title}，${desc}`}
      onPress={onPress}
      style={whenPressed([own.card, style, isChosen && { borderColor: tone.border, backgroundColor: tone.bg }])}
    >
      <View style={own.cardTitle}>
        <Label style={[own.cardTitleText, isChosen && { color: tone.text }]}>{title}</Label>
        <Icon
          name={isChosen ? 'check-circle' : 'circle-outline'}
          size={18}
          color={isChosen ? tone.text : NAVY.unchosen}
        />
      </View>
      <Label style={own.text}>{desc}</Label>
      {children}
    </Pressable>
  );
}

/**
 * Draws one part of an example sentence, with each decoration optional. A ground adds the padding
 * and round corners of a pill, `bd` adds a border, and `strike` a line through the text. Colours
 * like `PIECES.core` give a pill without a border, while those like `PIECES.first`, which have
 * only a text colour, give plain text.
 */
const Preview = ({ text, color, bg, bd, strike }: PreviewPiece) => (
  <Label
    style={[
      own.piece,
      { color },
      bg ? [own.pill, { backgroundColor: bg }] : null,
      bd ? { borderWidth: 1, borderColor: bd } : null,
      strike && own.struck,
    ]}
  >
    {text}
  </Label>
);

/**
 * Previews the exercise steps for the chosen level. It keeps nothing itself, so another level
 * shows its steps on the next render.
 */
function StepDemo({ level }: { level: LearningLevel }) {
  const steps = stepsFrom(level);
  // An arrow stands before each step but the first, whose `place` is 0. The conditional gives
  // `null` there, as `place && ...` would leave a bare 0 outside a text element, which React
  // Native rejects. The two digits after `color` are its opacity: '#f59e0b' becomes '#f59e0b66'
  // for the border, about 40%, and '#f59e0b21' for the ground, about 13%. This works only with
  // six-digit hex colours, not with `rgba(...)`. Labels are keys, so they must differ within a
  // level.
  return (
    <View style={own.demo}>
      <Label style={[own.text, own.centred]}>实际学习步骤演示：</Label>
      <View style={own.steps}>
        {steps.map(({ label, text, color }, place) => (
          <View key={label} style={own.step}>
            {place ? <Icon name="chevron-right" size={18} color={NAVY.arrow} /> : null}
            <View style={[own.chip, { borderColor: `${color}66`, backgroundColor: `${color}21` }]}>
              <Label style={own.stepLabel}>{label}</Label>
              <Label style={[own.stepText, { color }]}>{text}</Label>
            </View>
          </View>
        ))}
      </View>
    </View>
  );
}

/**
 * `row` comes after `cards` in the style array and sets the gap back to 0, as the space between
 * cards in a row comes from their widths: three of 32.2% fill 96.6% and `space-between` splits the
 * other 3.4% into two gaps. A fixed gap on top could make the cards too wide for the row. The
 * automatic top margin of `preview` moves the examples to the foot of the cards, so they line up
 * even when descriptions differ in length.
 */
const own = StyleSheet.create({
  panel: { maxWidth: 840, maxHeight: 700, backgroundColor: NAVY.panel },
  header: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 20 },
  grow: { flex: 1 },
  title: { fontSize: 20, lineHeight: 28, fontWeight: 'bold', color: NAVY.title },
  text: { fontSize: 13, lineHeight: 20, color: NAVY.text },
  close: {
    width: 36,
    height: 36,
    borderRadius: 18,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: NAVY.card,
  },
  body: { gap: 14, paddingHorizontal: 20, paddingBottom: 16 },
  sectionTitle: { flexDirection: 'row', alignItems: 'center', gap: 8, marginTop: 4 },
  badge: {
    width: 20,
    height: 20,
    borderRadius: 6,
    overflow: 'hidden',
    fontSize: 12,
    lineHeight: 20,
    fontWeight: 'bold',
    textAlign: 'center',
    color: ON_MAIN,
  },
  sectionText: { fontSize: 15, lineHeight: 22, fontWeight: 'bold', color: NAVY.heading },
  cards: { gap: 10 },
  row: { flexDirection: 'row', justifyContent: 'space-between', gap: 0 },
  card: {
    gap: 6,
    minHeight: 66,
    padding: 14,
    borderWidth: 1,
    borderColor: NAVY.cardLine,
    borderRadius: 14,
    backgroundColor: NAVY.card,
  },
  methodInRow: { width: '32.2%', minHeight: 170 },
  levelInRow: { width: '32.3%' },
  cardTitle: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 8 },
  cardTitleText: { flexShrink: 1, fontSize: 15, lineHeight: 22, fontWeight: 'bold', color: NAVY.heading },
  preview: {
    marginTop: 'auto',
    alignItems: 'center',
    gap: 4,
    padding: 8,
    borderRadius: 10,
    backgroundColor: NAVY.preview,
  },
  piece: { fontSize: 12, lineHeight: 14, fontWeight: 'bold' },
  pill: { paddingHorizontal: 8, paddingVertical: 1, borderRadius: 8, overflow: 'hidden' },
  struck: { textDecorationLine: 'line-through' },
  demo: { gap: 10, padding: 14, borderRadius: 14, backgroundColor: NAVY.steps },
  centred: { textAlign: 'center' },
  steps: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'center', gap: 8 },
  step: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  chip: {
    minWidth: 88,
    alignItems: 'center',
    paddingHorizontal: 12,
    paddingVertical: 6,
    borderWidth: 1,
    borderRadius: 10,
  },
  stepLabel: { fontSize: 12, lineHeight: 15, color: NAVY.text },
  stepText: { fontSize: 13, lineHeight: 19, fontWeight: 'bold' },
  confirm: {
    alignSelf: 'flex-end',
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: 44,
    margin: 16,
    paddingHorizontal: 24,
    borderRadius: 12,
    backgroundColor: NAVY.main,
  },
  confirmText: { fontSize: 15, lineHeight: 22, fontWeight: 'bold', color: ON_MAIN },
});
