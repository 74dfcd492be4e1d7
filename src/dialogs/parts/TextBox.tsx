import { useState } from 'react';
import { StyleSheet, Text, TextInput, type TextInputProps, View } from 'react-native';
import { useAppTheme } from '@/app/theme/themes';
import { FORM_ACCENT, FORM_MISTAKE, useFormColors } from '../colors';
import { letters, type Look } from './look';

type TextBoxProps = Pick<TextInputProps, 'onChangeText' | 'maxLength' | 'multiline' | 'inputMode' | 'autoFocus'> & {
  look: Look;
  /** The accessible name. */
  label: string;
  value: string;
  placeholder: string;
  /** The error for this field. */
  mark?: string;
  /** The form's main field: it has a purple frame even without the focus. */
  isMain?: boolean;
  height: number;
  radius?: number;
  /** `y`, the padding above and below the text, applies only to a field with several lines. */
  padding?: { x: number; y: number };
};

const PADDING = { x: 16, y: 14 };

/** The number of characters is shown when the text reaches this share of the limit. */
const COUNTED_FROM = 0.8;

export function TextBox(props: TextBoxProps) {
  const { look, label, value, placeholder, mark, isMain, height, ...rest } = props;
  const { radius = 12, padding: free = PADDING, ...input } = rest;
  const { colors } = useAppTheme();
  const [hasFocus, setHasFocus] = useState(false);
  const { size } = look;
  const { maxLength = Infinity, multiline = false } = input;
  const borderColor = mark ? FORM_MISTAKE : hasFocus || isMain ? FORM_ACCENT : colors.outlineVariant;
  const { field: backgroundColor, fieldHint } = useFormColors();
  const padding = { paddingHorizontal: size(free.x), paddingVertical: multiline ? size(free.y) : 0 };
  const isCounted = value.length >= maxLength * COUNTED_FROM;
  // A field that gets the focus automatically keeps its placeholder: the learner hasn't read it yet.
  const showsHint = !value && (!hasFocus || input.autoFocus);
  const hint = { color: fieldHint };
  return (
    <View style={[styles.box, { height: size(height), borderRadius: size(radius), borderColor, backgroundColor }]}>
      {/* The hint is a text of its own: that of an input is cut off where a phone has no room for it. */}
      {showsHint && (
        <View style={[StyleSheet.absoluteFill, styles.hint, padding, multiline && styles.topHint]}>
          <Text aria-hidden allowFontScaling={false} style={[multiline ? styles.letters : letters(look, 14, 18), hint]}>
            {placeholder}
          </Text>
        </View>
      )}
      <TextInput
        {...input}
        value={value}
        aria-label={mark ?? label}
        allowFontScaling={false}
        onFocus={() => setHasFocus(true)}
        onBlur={() => setHasFocus(false)}
        style={[
          styles.input,
          multiline && styles.multiline,
          padding,
          styles.letters,
          { color: colors.onSurface },
          isCounted && (multiline ? styles.aboveCounter : styles.besideCounter),
        ]}
      />
      {isCounted ? (
        <Text allowFontScaling={false} style={[styles.counter, multiline && styles.counterBelow, hint]}>
          {value.length}/{maxLength}
        </Text>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  box: { borderWidth: 1, overflow: 'hidden' },
  hint: { justifyContent: 'center', pointerEvents: 'none' },
  topHint: { justifyContent: 'flex-start' },
  // Browsers would draw a second outline: the box around the input already shows the focus.
  input: { flex: 1, outlineStyle: 'solid', outlineWidth: 0 },
  letters: { fontSize: 16, lineHeight: 24 }, // with a smaller font, Safari zooms in on the field
  multiline: { textAlignVertical: 'top' },
  // Keeps the text from running under the character counter.
  besideCounter: { marginRight: 60, paddingRight: 0 },
  aboveCounter: { marginBottom: 24, paddingBottom: 0 },
  counter: { position: 'absolute', right: 12, top: '50%', marginTop: -8, fontSize: 12, lineHeight: 16 },
  counterBelow: { top: 'auto', marginTop: 0, bottom: 4 },
});
