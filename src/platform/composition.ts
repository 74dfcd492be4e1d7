import type { RefObject } from 'react';
import type { TextInputInstance } from 'react-native';

export type Composition = {
  /**
   * Whether a keyboard is putting a word together. A change of a field is only its pinyin then, and setting the field's
   * text would break the word off; a key picks a suggestion or puts the list away, and has no other meaning.
   */
  isComposing(event: object): boolean;
  /** Runs with the field's text once the word stands in it. */
  useComposed(field: RefObject<TextInputInstance | null>, onComposed: (text: string) => void): void;
};

/** Android's keyboards keep the pinyin to themselves. */
export const composition: Composition = { isComposing: () => false, useComposed() {} };
