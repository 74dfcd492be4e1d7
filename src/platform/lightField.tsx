import type { ReactElement } from 'react';
import { TextInput, type TextInputProps } from 'react-native';
import { inNarrowLetters } from './answerTyping';

export type LightFieldProps = Omit<TextInputProps, 'value' | 'onChange' | 'multiline'> & {
  onChangeText: (text: string) => void;
};

/** A text field that shows letters at once, however slow the work that follows. */
export const LightField = ({ onChangeText, ...props }: LightFieldProps): ReactElement => (
  <TextInput disableFullscreenUI {...props} onChangeText={(text) => onChangeText(inNarrowLetters(text))} />
);
