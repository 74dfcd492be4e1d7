import type { TextInputProps } from 'react-native';

/** An answer field that has lost the focus takes it back after this delay. */
export const REFOCUS_DELAY_MS = 60;

/** For fields with English answers: `visible-password` makes Chinese keyboards switch to English letters. */
export const ANSWER_TYPING = {
  autoCapitalize: 'none',
  autoComplete: 'off',
  autoCorrect: false,
  spellCheck: false,
  importantForAutofill: 'no',
  textContentType: 'none',
  keyboardType: 'visible-password',
  disableFullscreenUI: true, // in landscape, Android's own editor would cover the question
  maxFontSizeMultiplier: 1,
} as const satisfies TextInputProps;

export const isChinese = (text: string): boolean => /\p{Script=Han}/u.test(text);

const narrow = (text: string): string => text.replace(/[\u3000０-９Ａ-Ｚａ-ｚ＇－]/g, (wide) => wide.normalize('NFKC'));

/** Replaces what phones and Chinese keyboards can type: ｃｏｌｏｕｒ becomes colour, and don’t becomes don't. */
export const inNarrowLetters = (text: string): string => narrow(text).replace(/[‘’]/g, "'");

/** Learners insert emojis by mistake when they tap a keyboard's suggestions. */
const EMOJI = /\p{Extended_Pictographic}|\p{Emoji_Modifier}|\uFE0F|\u200D/gu;

/** Keeps the apostrophe as it was typed: any change moves the field's caret to the end. */
export const answerText = (typed: string): string => narrow(typed).replace(EMOJI, '');

export const ASK_FOR_ENGLISH_KEYBOARD = '请切换到英文输入法';
