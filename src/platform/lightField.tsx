import type { ReactElement } from 'react';
import { TextInput, type TextInputProps } from 'react-native';
import { inNarrowLetters } from './answerTyping';

export type LightFieldProps = Omit<TextInputProps, 'value' | 'onChange' | 'multiline'> & {
  onChangeText: (text: string) => void;
};

/**
 * A line to type in, with a size of its own. It keeps its text by itself, and nothing that follows from a letter keeps
 * that letter from being drawn: Android draws it on another thread. On a phone held sideways, Android's own editor
 * would cover what is found.
 */
export const LightField = ({ onChangeText, ...props }: LightFieldProps): ReactElement => (
  <TextInput disableFullscreenUI {...props} onChangeText={(text) => onChangeText(inNarrowLetters(text))} />
);
