/*
 * Lays out a finished evaluation: a header, a scrolling middle with the scored words, ring, badge,
 * metrics and recording, and a footer outside the scroll view. The card keeps no state of its own.
 * The total picks a tier, whose colours and sizes go down to the children, and the window picks
 * the scale they are drawn at. Presses travel back up through callbacks, so the parent decides
 * what a word, a retry, the Enter action or a close does.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { whenPressed } from '@/app/components/whenPressed';
import { useWindow } from '@/app/screen/useWindow';
import { useAppTheme } from '@/app/theme/themes';
import { Picture } from '@/platform/picture';
import { useSpeakingColors } from '../colors';
import type { Replay } from '../replay';
import { referenceWords, type SoeEvaluation } from '../score';
import { CARD_WIDTH, cardScaleOf } from './cardScale';
import { MetricRow } from './MetricRow';
import { ResultFooter } from './ResultFooter';
import { ScoreRing } from './ScoreRing';
import type { ResultActions } from './SpeakingAssessmentResultModal';
import { cardGradientLocations, getScoreTierConfig, getWordScoreColor, METRIC_LOOKS } from './tiers';
import { WaveformCard } from './WaveformCard';

type ResultCardProps = ResultActions & {
  evaluation: SoeEvaluation;
  /**
   * `referenceWords` splits this into words, and each word finds its score by its index in
   * `evaluation.wordScores`. Both must therefore follow the same order. The index is also the
   * React key, because a sentence may repeat a word.
   */
  englishText: string;
  replay: Replay;
  /** If false, Enter tries again. */
  offersNext: boolean;
  /**
   * Gets the word just as `referenceWords` yields it; the receiver decides whether it can be
   * looked up.
   */
  onWordPress: (word: string) => void;
};

export function ResultCard(props: ResultCardProps) {
  const { evaluation, englishText, replay, offersNext, onWordPress, onRetry, onEnterAction, onClose } = props;
  const { dark, colors } = useAppTheme();
  const { resultBorder } = useSpeakingColors();
  // A window of 390 by 844 is compact. Its width allows (390 - 24) / 720 = 0.5083 and its height
  // (844 - 48) / 774 = 1.03, so `width` is 0.5083 and the card about 366 px wide, while `content`
  // stays at 0.84 to keep the text readable.
  const scale = cardScaleOf(useWindow());
  const tier = getScoreTierConfig(evaluation.total, dark);
  // Sizes text and inner spacing with the content scale, which has a lower limit. The side margins
  // below follow the card's width instead, so on a narrow phone they shrink further than the text:
  // 32 becomes about 16 px at 0.5083.
  const unit = (size: number) => size * scale.content;
  const side = 32 * scale.width;
  // React Native ignores null in a style, so null leaves the default column. It also turns `row &&
  // styles.half` into null, which drops `flex: 1` and lets the stacked halves keep their natural
  // height.
  const row = scale.isCompact ? null : styles.row;
  // The gradient and the panel's overlay fill their parents and must come before the content,
  // because later siblings are painted on top. A metric missing from the evaluation is shown as 0,
  // whereas a word without a score gets no percentage at all.
  return (
    <View
      style={[
        styles.card,
        { width: CARD_WIDTH * scale.width, backgroundColor: tier.cardBaseColor },
        { borderColor: resultBorder },
      ]}
    >
      {tier.cardGradientColors && (
        <LinearGradient
          colors={tier.cardGradientColors}
          locations={cardGradientLocations}
          style={StyleSheet.absoluteFill}
        />
      )}
      <View style={[styles.header, { paddingHorizontal: side, paddingTop: unit(14) }]}>
        <Label aria-hidden style={{ fontSize: unit(18), lineHeight: unit(26), color: colors.primary }}>
          ✦
        </Label>
        <Label
          role="heading"
          style={[styles.title, { fontSize: unit(18), lineHeight: unit(26), color: colors.onSurface }]}
        >
          评测
        </Label>
        <Pressable role="button" aria-label="关闭" onPress={onClose} hitSlop={12} style={whenPressed(styles.close)}>
          <Icon name="close" size={18} color={colors.onSurfaceVariant} />
        </Pressable>
      </View>

      <ScrollView style={styles.content} showsVerticalScrollIndicator={false}>
        <View style={[styles.words, { paddingHorizontal: side, minHeight: unit(88), columnGap: unit(10) }]}>
          {referenceWords(englishText).map((word, index) => (
            <ScoredWord
              key={index}
              word={word}
              score={evaluation.wordScores[index]}
              size={unit(24)}
              onPress={() => onWordPress(word)}
            />
          ))}
        </View>
        <View
          style={[
            styles.panel,
            { marginHorizontal: side, padding: unit(16), gap: unit(14) },
            { backgroundColor: tier.panelBaseColor, borderColor: tier.metricRowBorderColor },
          ]}
        >
          <View style={[StyleSheet.absoluteFill, { backgroundColor: tier.panelOverlayColor }]} />
          <View style={styles.summary}>
            <ScoreRing total={evaluation.total} look={tier} scale={scale.content} />
            <View style={{ width: unit(180), height: unit(105), flexShrink: 1 }}>
              <Picture source={tier.badge} fit="contain" />
            </View>
          </View>
          <View style={[row, { gap: unit(14) }]}>
            <View style={[row && styles.half, { gap: unit(8) }]}>
              {METRIC_LOOKS.map((look, index) => (
                <MetricRow
                  key={look.label}
                  look={look}
                  tier={tier}
                  value={evaluation.metrics[index] ?? 0}
                  scale={scale.content}
                />
              ))}
            </View>
            <View style={row && styles.half}>
              <WaveformCard replay={replay} tier={tier} scale={scale.content} />
            </View>
          </View>
        </View>
      </ScrollView>
      <ResultFooter side={side} offersNext={offersNext} onRetry={onRetry} onEnterAction={onEnterAction} />
    </View>
  );
}

type ScoredWordProps = { word: string; score: number | undefined; size: number; onPress: () => void };

/**
 * A word without a score can still be pressed, but has no percentage on screen or in its spoken
 * label. The check is against undefined, so a score of 0 is shown as 0%.
 */
function ScoredWord({ word, score, size, onPress }: ScoredWordProps) {
  const { colors } = useAppTheme();
  // The percentage is half as large as the word, but at least 12 px. At the lowest content scale
  // the word has 24 * 0.84 = 20.16 px, whose half, 10.08, is raised to 12.
  const small = Math.max(12, size / 2);
  return (
    <Pressable role="button" aria-label={score === undefined ? word : `${word} ${score}%`} onPress={onPress}>
      {({ pressed }) => (
        <>
          <Label style={[styles.word, { fontSize: size, lineHeight: Math.ceil(size * 1.25), color: colors.onSurface }]}>
            {word}
          </Label>
          <View style={[styles.underline, { backgroundColor: pressed ? colors.primary : colors.outlineVariant }]} />
          {score !== undefined && (
            <Label
              style={[styles.score, { fontSize: small, lineHeight: small * 1.5, color: getWordScoreColor(score) }]}
            >
              {score}%
            </Label>
          )}
        </>
      )}
    </Pressable>
  );
}

/**
 * The card is never taller than its parent. `content` may shrink but not grow, so a short result
 * gives a low card, and a long one scrolls between a header and footer that stay in sight. Hidden
 * overflow clips the gradient to the rounded corners.
 */
const styles = StyleSheet.create({
  card: { maxHeight: '100%', borderWidth: 1, borderRadius: 24, overflow: 'hidden' },
  header: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  title: { flex: 1, fontWeight: '700' },
  close: { width: 28, height: 28, borderRadius: 14, alignItems: 'center', justifyContent: 'center' },
  content: { flexGrow: 0, flexShrink: 1 },
  words: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    alignContent: 'center',
    justifyContent: 'center',
    rowGap: 6,
    paddingVertical: 8,
  },
  word: { fontWeight: '600', textAlign: 'center' },
  underline: { height: 1, marginTop: 2 },
  score: { textAlign: 'center', fontWeight: '600' },
  panel: { borderWidth: 1, borderRadius: 16, overflow: 'hidden' },
  summary: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-evenly' },
  row: { flexDirection: 'row' },
  half: { flex: 1 },
});
