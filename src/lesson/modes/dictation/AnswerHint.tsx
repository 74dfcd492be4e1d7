import { Pressable, StyleSheet, Text, View } from 'react-native';
import { Portal } from 'react-native-paper';
import { Icon, type IconName } from '@/app/components/Icon';
import { useFreeHeight, useWindow } from '@/app/screen/useWindow';
import { changeBookSettings, useLearnSettings } from '@/app/settings/useLearnSettings';
import { useAppTheme } from '@/app/theme/themes';
import { currentItem } from '../../engine/answering';
import { useLesson, useSendLesson } from '../../engine/lessonContext';
import { useLessonHost } from '../../engine/lessonHost';
import { keepFocus } from '@/platform/keepFocus';
import { getHandwritingTextLineBoxStyle } from '@/text/handwriting';
import { roundHalfUp } from '@/text/rounding';
import { normalizeLearnSentenceDisplayText } from '@/text/tokens';
import { pronunciationAccent } from '@/dictionary/addresses';
import { cleanWordForLookup } from '@/dictionary/cleanWord';
import { useWordOverlays } from '@/dictionary/useWordOverlays';
import { WordOverlays } from '@/dictionary/WordOverlays';
import AnswerHintSyntaxPreview from '../../views/answer/AnswerHintSyntaxPreview';
import { useWordStyle } from '../../views/lessonSizes';

const TEXT_SIZE = 30;
const MAX_ROWS = 2;
const EDGE = 8;
/** The card's buttons, and what is free around them. */
const BESIDE_ANSWER = 92;

/** With less, on a phone whose keyboard is open, it would lie over the field that is typed into. */
const LEAST_HEIGHT_WITH_GRAMMAR = 600;

/** The answer, for who asks for it. It floats over the page and leaves the fields within reach. */
export function AnswerHint({ scale }: { scale: number }) {
  const isShown = useLesson(({ question }) => question.showsMeaning);
  return isShown ? <OpenHint scale={scale} /> : null;
}

function OpenHint({ scale }: { scale: number }) {
  const send = useSendLesson();
  const { colors, custom, dark } = useAppTheme();
  const { width, height } = useWindow();
  const { place } = useLessonHost();
  const item = useLesson(currentItem);
  const settings = useLearnSettings(({ bookSettings }) => bookSettings);
  const { color: _, ...font } = useWordStyle();
  const words = useWordOverlays();

  const answer = normalizeLearnSentenceDisplayText(item?.english);
  const pronunciation = pronunciationAccent(settings.pronunciation);
  const hasLines = place.courseMode === 'sentenceMode' && !place.isReview;
  const isLow = useFreeHeight() < LEAST_HEIGHT_WITH_GRAMMAR;
  const isSyntax = settings.answerHintViewMode === 'syntax' && !isLow;
  const size = roundHalfUp(TEXT_SIZE * scale);
  // On a broad window the toolbar is empty in its middle.
  const top = isLow || width > height ? EDGE : roundHalfUp(height * 0.1);
  return (
    <>
      <Portal>
        <View style={[styles.layer, { paddingTop: top }]}>
          <View
            {...keepFocus}
            role="status"
            aria-label="答案"
            style={[styles.card, { backgroundColor: colors.surface, borderColor: colors.outlineVariant }]}
          >
            {isSyntax ? (
              <AnswerHintSyntaxPreview
                currentWord={item}
                answerText={answer}
                wordFontFamilyStyle={font}
                pronunciation={pronunciation}
                showPhonetic={hasLines && settings.withPhonetic}
                showMeaningText={hasLines && settings.withExplanation}
                maxWidth={roundHalfUp(width * 0.9) - BESIDE_ANSWER}
                maxRows={MAX_ROWS}
                compactScale={scale}
                onWordPress={(word) => cleanWordForLookup(word.word) && words.openPopup(word)}
              />
            ) : (
              <Text
                style={[
                  styles.answer,
                  font,
                  { fontSize: size, lineHeight: roundHalfUp(size * 1.35), color: custom.roles.mainText },
                  getHandwritingTextLineBoxStyle(font, size),
                ]}
              >
                {answer}
              </Text>
            )}
            {isLow ? null : (
              <HintButton
                label={isSyntax ? '只看文字' : '查看句子成分'}
                icon="rotate-3d-variant"
                onPress={() => changeBookSettings({ answerHintViewMode: isSyntax ? 'text' : 'syntax' })}
              />
            )}
            <HintButton label="关闭答案" icon="close" onPress={() => send({ type: 'meaningToggled' })} />
          </View>
        </View>
      </Portal>
      <WordOverlays words={words} isDark={dark} pronunciation={pronunciation} />
    </>
  );
}

function HintButton({ label, icon, onPress }: { label: string; icon: IconName; onPress: () => void }) {
  const { colors } = useAppTheme();
  return (
    <Pressable
      role="button"
      aria-label={label}
      hitSlop={{ top: 14, bottom: 14, left: 5, right: 5 }}
      onPress={onPress}
      style={({ pressed }) => [styles.button, pressed && styles.pressed]}
    >
      <Icon name={icon} size={18} color={colors.onSurfaceVariant} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, alignItems: 'center', pointerEvents: 'box-none' },
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    maxWidth: '90%',
    paddingLeft: 14,
    paddingRight: 8,
    paddingVertical: 8,
    borderWidth: StyleSheet.hairlineWidth,
    borderRadius: 14,
    boxShadow: '0 5px 14px rgba(0, 0, 0, 0.16)',
  },
  answer: { flexShrink: 1, textAlign: 'center' },
  button: { width: 28, height: 28, alignItems: 'center', justifyContent: 'center' },
  pressed: { opacity: 0.6 },
});
