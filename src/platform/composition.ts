import type { RefObject } from 'react';
import type { TextInputInstance } from 'react-native';

export type Composition = {
  /**
   * Whether a Chinese keyboard is turning pinyin into a word. Until it's done, setting the field's text would interrupt
   * it, and keys such as Enter and Escape only control its list of words.
   */
  isComposing(event: object): boolean;
  /** Calls `onComposed` with the field's text once the keyboard has inserted the finished word. */
  useComposed(field: RefObject<TextInputInstance | null>, onComposed: (text: string) => void): void;
};

/** Nothing to do: on Android, Chinese keyboards keep unfinished pinyin out of the field. */
export const composition: Composition = { isComposing: () => false, useComposed() {} };
