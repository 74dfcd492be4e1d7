import type { TextInputProps } from 'react-native';

// Settings and filters for fields where learners type English answers.

/**
 * A field that lost the focus takes it back after this delay, unless the learner has tapped another field or button.
 */
export const REFOCUS_DELAY_MS = 60;

/**
 * Turns off autocorrect, suggestions and automatic capitals. Chinese keyboards on Android would also hold letters back
 * until the learner picks a word: `visible-password` makes them switch to English letters.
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

/** A Chinese character in an English answer means that the keyboard is set to Chinese. */
export const isChinese = (text: string): boolean => /\p{Script=Han}/u.test(text);

/** Replaces full-width letters ("ｃｏｌｏｕｒ"), which Chinese keyboards type in one of their modes. */
export const inNarrowLetters = (text: string): string =>
  text.replace(/[\u3000０-９Ａ-Ｚａ-ｚ＇－]/g, (wide) => wide.normalize('NFKC'));

/** Keyboards suggest emojis beside words: a tap puts one into the answer by mistake. */
const EMOJI = /\p{Extended_Pictographic}|\p{Emoji_Modifier}|\uFE0F|\u200D/gu;

/** The typed answer in plain letters, without emojis. */
export const answerText = (typed: string): string => inNarrowLetters(typed).replace(EMOJI, '');

export const ASK_FOR_ENGLISH_KEYBOARD = '请切换到英文输入法';
