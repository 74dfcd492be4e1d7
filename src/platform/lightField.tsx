import type { ReactElement } from 'react';
import { TextInput, type TextInputProps } from 'react-native';
import { inNarrowLetters } from './answerTyping';

export type LightFieldProps = Omit<TextInputProps, 'value' | 'onChange' | 'multiline'> & {
  onChangeText: (text: string) => void;
};

/**
 * A fast text field with one line, uncontrolled and of a fixed size: slow work after a letter never delays that letter.
 * Android draws letters on another thread anyway. `disableFullscreenUI` keeps Android's editor from covering the page
 * on a phone held sideways.
 */
export const LightField = ({ onChangeText, ...props }: LightFieldProps): ReactElement => (
  <TextInput disableFullscreenUI {...props} onChangeText={(text) => onChangeText(inNarrowLetters(text))} />
);
