import type { RefObject } from 'react';
import type { TextInputInstance } from 'react-native';

export type Composition = {
  /**
   * Whether the event comes from a Chinese keyboard while it turns pinyin into a word. Meanwhile a field's text is only
   * pinyin, and setting it would interrupt the input. Keys such as Enter and Escape control the list of suggestions,
   * and must do nothing else.
   */
  isComposing(event: object): boolean;
  /** Calls `onComposed` with the field's text once the keyboard has inserted the finished word. */
  useComposed(field: RefObject<TextInputInstance | null>, onComposed: (text: string) => void): void;
};

/** Nothing to do: on Android, keyboards send only finished words. */
export const composition: Composition = { isComposing: () => false, useComposed() {} };
