import type { RefObject } from 'react';
import type { TextInputInstance } from 'react-native';

export type Composition = {
  /**
   * Whether a change of a field is only the pinyin of a word that is still being put together. Whoever sets the field's
   * text meanwhile breaks that off.
   */
  isComposing(change: object): boolean;
  /** Runs with the field's text once the word stands in it. */
  useComposed(field: RefObject<TextInputInstance | null>, onComposed: (text: string) => void): void;
};

/** Android's keyboards keep the pinyin to themselves. */
export const composition: Composition = { isComposing: () => false, useComposed() {} };
