/*
 * Takes a typed answer to an exercise and shows the verdict under the field once there is one. The
 * text and the state of the answer live in the practice object; only the focus is tracked here.
 * Enter can reach goOn by two ways, the key layer and the field's own submit event, and
 * isReportedTwice keeps the second from repeating the first.
 */
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, TextInput, type TextInputInstance, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { useKeys } from '@/app/keys/keyLayers';
import { focusAnew } from '@/platform/keyboard';
import { isReportedTwice } from '@/platform/latePresses';
import { useAnswerTones } from './colors';
import { useKnowledgeLook } from './knowledgeLook';
import { type Practice, typeOf } from './usePractice';

export const VERDICT_TEXTS = { right: '回答正确', wrong: '答案不一致' } as const;

const VERDICT_ICONS = { right: 'check-circle', wrong: 'close-circle' } as const;

export function AnswerField({ practice }: { practice: Practice }) {
  const { exercise, submitted, validation, verdict, typed, goOn } = practice;
  const { border, colors, text } = useKnowledgeLook();
  const [isFocused, setIsFocused] = useState(false);
  const field = useRef<TextInputInstance>(null);
  // Only fill_blank gets a one-line field; every other type gets a multiline one, at least 110
  // high and with another placeholder.
  const isLine = typeOf(exercise) === 'fill_blank';

  // Focuses the field for each new exercise and again when submitted turns false. The cleanup
  // cancels a frame still waiting, so a field that is gone or already submitted isn't focused
  // late.
  useEffect(() => {
    if (submitted) return;
    const frame = requestAnimationFrame(() => focusAnew(field.current));
    return () => cancelAnimationFrame(frame);
  }, [exercise, submitted]);

  // Enter counts only while this screen has the focus. The handler hands goOn back instead of
  // calling it, and gives false for other keys.
  useKeys(useIsFocused(), ({ key }) => key === 'Enter' && goOn);

  const tones = useAnswerTones();
  // A validation message wins over a verdict. Without either there is no tone, and the box and ink
  // keep the theme's colours.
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
          onSubmitEditing={() => isReportedTwice('Enter') || goOn()} // on phones, where the field keeps the key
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

const styles = StyleSheet.create({
  column: { gap: 8 },
  box: { borderWidth: 1, borderRadius: 12 },
  input: { fontSize: 16, lineHeight: 24, minHeight: 48, paddingHorizontal: 14, paddingVertical: 10, outlineWidth: 0 },
  lines: { minHeight: 110, textAlignVertical: 'top' },
  row: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  verdict: { fontSize: 14, lineHeight: 20, fontWeight: '700' },
});
