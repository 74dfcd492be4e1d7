import type { TextInputProps } from 'react-native';

// What both sides of `RuledField` have in common.

/** After a field has lost the focus, what was tapped has it. */
export const REFOCUS_DELAY_MS = 60;

/** Letters arrive as they are typed: nothing corrects, completes or capitalises an answer. */
export const ANSWER_TYPING = {
  autoCapitalize: 'none',
  autoComplete: 'off',
  autoCorrect: false,
  spellCheck: false,
  importantForAutofill: 'no',
  textContentType: 'none',
  keyboardType: 'ascii-capable',
  maxFontSizeMultiplier: 1,
} as const satisfies TextInputProps;
