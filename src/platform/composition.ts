import type { RefObject } from 'react';
import type { TextInputInstance } from 'react-native';

export type Composition = {
  /** Whether a Chinese keyboard is composing a word. Then Enter and Escape only control the keyboard. */
  isComposing(event: object): boolean;
  /** Calls `onComposed` with the field's text once the keyboard has inserted the finished word. */
  useComposed(field: RefObject<TextInputInstance | null>, onComposed: (text: string) => void): void;
};

/** On Android, Chinese keyboards keep unfinished words out of the field. */
export const composition: Composition = { isComposing: () => false, useComposed() {} };
