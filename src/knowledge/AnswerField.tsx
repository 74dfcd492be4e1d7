import { useEffect, useRef, useState } from 'react';
import { StyleSheet, TextInput, type TextInputInstance, type TextInputKeyPressEvent, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { composition } from '@/platform/composition';
import { focusAnew } from '@/platform/keyboard';
import { useAnswerTones } from './colors';
import { useKnowledgeLook } from './knowledgeLook';
import { type Practice, typeOf } from './usePractice';

/** Soft keyboards report one press of Enter twice, as a key and by `onSubmitEditing`. */
const ONE_PRESS_MS = 150;

export const VERDICT_TEXTS = { right: '回答正确', wrong: '答案不一致' } as const;

const VERDICT_ICONS = { right: 'check-circle', wrong: 'close-circle' } as const;

export function AnswerField({ practice }: { practice: Practice }) {
  const { exercise, submitted, validation, verdict, typed, goOn } = practice;
  const { border, colors, text } = useKnowledgeLook();
  const [isFocused, setIsFocused] = useState(false);
  const field = useRef<TextInputInstance>(null);
  const lastEnter = useRef(0);
  const isLine = typeOf(exercise) === 'fill_blank';

  useEffect(() => {
    if (submitted) return;
    const frame = requestAnimationFrame(() => focusAnew(field.current));
    return () => cancelAnimationFrame(frame);
  }, [exercise, submitted]);

  function enter(): void {
    const now = Date.now();
    const isSamePress = now - lastEnter.current < ONE_PRESS_MS;
    lastEnter.current = now;
    if (!isSamePress) goOn();
  }

  function pressKey(event: TextInputKeyPressEvent): void {
    if (event.nativeEvent.key !== 'Enter' || composition.isComposing(event.nativeEvent)) return;
    event.preventDefault(); // no new line
    if (!isHeldDown(event.nativeEvent)) enter();
  }

  const tones = useAnswerTones();
  const tone = validation ? tones.invalid : verdict && tones[verdict];
  const box = { borderColor: tone?.border ?? border, backgroundColor: tone?.ground ?? colors.surface };
  return (
    <View style={styles.column}>
      <View style={[styles.box, box]}>
        <TextInput
          ref={field}
          aria-label="答案"
          value={typed}
          onChangeText={practice.type}
          editable={!submitted}
          multiline={!isLine}
          placeholder={isFocused ? '' : isLine ? '请输入答案' : '在这里输入你的答案'}
          placeholderTextColor={colors.onSurfaceVariant}
          onFocus={() => setIsFocused(true)}
          onBlur={() => setIsFocused(false)}
          onKeyPress={pressKey}
          onSubmitEditing={enter}
          submitBehavior="submit"
          disableFullscreenUI
          returnKeyType="done"
          autoCapitalize="none"
          autoCorrect={false}
          allowFontScaling={false}
          style={[styles.input, text, !isLine && styles.lines, tone && { color: tone.ink }]}
        />
      </View>
      {verdict ? (
        <View style={styles.row}>
          <Icon name={VERDICT_ICONS[verdict]} size={18} color={tones[verdict].ink} />
          <Label style={[styles.verdict, { color: tones[verdict].ink }]}>{VERDICT_TEXTS[verdict]}</Label>
        </View>
      ) : null}
    </View>
  );
}

/** A held Enter key repeats, but must not skip the result. */
const isHeldDown = (event: object): boolean => 'repeat' in event && event.repeat === true;

const styles = StyleSheet.create({
  column: { gap: 8 },
  box: { borderWidth: 1, borderRadius: 12 },
  input: { fontSize: 16, lineHeight: 24, minHeight: 48, paddingHorizontal: 14, paddingVertical: 10, outlineWidth: 0 },
  lines: { minHeight: 110, textAlignVertical: 'top' },
  row: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  verdict: { fontSize: 14, lineHeight: 20, fontWeight: '700' },
});
