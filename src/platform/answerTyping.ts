import type { TextInputProps } from 'react-native';

// What fields for English answers have in common.

/** After a field has lost the focus, what was tapped has it. */
export const REFOCUS_DELAY_MS = 60;

/**
 * Letters arrive as they are typed: nothing corrects, completes or capitalises an answer. An Android keyboard that writes
 * Chinese would keep them until a word is chosen from its list; this type brings its English letters.
 */
export const ANSWER_TYPING = {
  autoCapitalize: 'none',
  autoComplete: 'off',
  autoCorrect: false,
  spellCheck: false,
  importantForAutofill: 'no',
  textContentType: 'none',
  keyboardType: 'visible-password',
  disableFullscreenUI: true, // on a phone held sideways, Android's own editor would cover the question
  maxFontSizeMultiplier: 1,
} as const satisfies TextInputProps;

/** No answer in English has any: a keyboard that is set to Chinese wrote it. */
export const isChinese = (text: string): boolean => /\p{Script=Han}/u.test(text);

export const ASK_FOR_ENGLISH_KEYBOARD = '请切换到英文输入法';
