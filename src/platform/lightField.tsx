import type { ReactElement } from 'react';
import { TextInput, type TextInputProps } from 'react-native';
import { inNarrowLetters } from './answerTyping';

export type LightFieldProps = Omit<TextInputProps, 'value' | 'onChange' | 'multiline'> & {
  onChangeText: (text: string) => void;
};

/**
 * A text field with one line in which letters appear at once, however slow the work that follows. `disableFullscreenUI`
 * keeps Android's own editor from covering the page on a phone held sideways.
 */
export const LightField = ({ onChangeText, ...props }: LightFieldProps): ReactElement => (
  <TextInput disableFullscreenUI {...props} onChangeText={(text) => onChangeText(inNarrowLetters(text))} />
);
