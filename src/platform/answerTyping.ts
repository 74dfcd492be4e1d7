import type { TextInputProps } from 'react-native';

// What fields for English answers have in common.

/** How long a field that has lost the focus waits before it takes it back: by then whatever was tapped has it. */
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

/** A keyboard that is set to Chinese may write "ｃｏｌｏｕｒ", after Shift and the space bar. */
export const inNarrowLetters = (text: string): string =>
  text.replace(/[\u3000０-９Ａ-Ｚａ-ｚ＇－]/g, (wide) => wide.normalize('NFKC'));

/** Keyboards offer these beside the word that they suggest. */
const EMOJI = /\p{Extended_Pictographic}|\p{Emoji_Modifier}|\uFE0F|\u200D/gu;

/** What was typed of an answer in English, whatever kind of signs the keyboard has for it. */
export const answerText = (typed: string): string => inNarrowLetters(typed).replace(EMOJI, '');

export const ASK_FOR_ENGLISH_KEYBOARD = '请切换到英文输入法';
