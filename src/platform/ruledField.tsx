import {
  type ComponentRef,
  type ReactElement,
  type Ref,
  useImperativeHandle,
  useRef,
  useState,
  useSyncExternalStore,
} from 'react';
import { type BlurEvent, TextInput, type TextInputProps } from 'react-native';
import { ANSWER_TYPING, answerText, isChinese, REFOCUS_DELAY_MS } from './answerTyping';
import { whenPageFocused } from './modalWindow';

export type RuledFieldHandle = {
  focus(): void;
  blur(): void;
  /** For a tap beside the field. It may have the focus while the keyboard on the screen is closed. */
  openKeyboard(): void;
};

/** A field that has the focus already brings no keyboard: it has to lose it first. */
const REOPEN_DELAY_MS = 80;

export type FieldKey = {
  /** By the names that browsers use. */
  key: string;
  /** Nothing stands before the caret, or after it. */
  isAtStart: boolean;
  isAtEnd: boolean;
};

type OwnProps = {
  ref?: Ref<RuledFieldHandle>;
  /** Gives the text that the field should hold, from the one that it holds. The same text: it's left alone. */
  textFor: (held: string) => string;
  /** Calls back whenever `textFor` may answer otherwise. */
  subscribe: (listener: () => void) => () => void;
  onText: (text: string) => void;
  /** The answer true: the key does nothing else. Android can't wait for it, and types the letter all the same. */
  onKey: (key: FieldKey) => boolean;
  /**
   * A keyboard that is set to Chinese keeps something to itself: the letters of a Chinese word, which was refused, or a
   * sign that chose one. Where the letters are known, they were typed.
   */
  onChinese: () => void;
  /** The field takes the focus back when nothing has it; another field, or a button, may have it. */
  keepsFocus?: boolean;
};

export type RuledFieldProps = OwnProps &
  Omit<TextInputProps, 'value' | 'defaultValue' | 'onChange' | 'onChangeText' | 'onKeyPress' | 'multiline'>;

/**
 * A line to type in, whose text follows a rule. The device draws each letter by itself, and the field is written only
 * where the rule wants something else: a text written back while somebody types would eat letters, and confuse the
 * keyboard that is putting a word together.
 */
export function RuledField({
  ref,
  textFor,
  subscribe,
  onText,
  onKey,
  onChinese,
  keepsFocus,
  onBlur,
  ...props
}: RuledFieldProps): ReactElement {
  const field = useRef<ComponentRef<typeof TextInput>>(null);
  const selection = useRef({ start: 0, end: 0 });
  const [held, setHeld] = useState('');
  // Android refuses by itself a text that is older than the last letter.
  const text = useSyncExternalStore(subscribe, () => textFor(held));
  if (text !== held) setHeld(text);

  const focus = () => whenPageFocused(() => field.current?.focus());
  const blur = () => whenPageFocused(() => field.current?.blur());
  useImperativeHandle(ref, () => ({
    focus,
    blur,
    openKeyboard() {
      blur();
      setTimeout(focus, REOPEN_DELAY_MS);
    },
  }));

  function press(key: string): void {
    const { start, end } = selection.current;
    onKey({ key, isAtStart: end === 0, isAtEnd: start === held.length });
  }
  function leave(event: BlurEvent): void {
    onBlur?.(event);
    setTimeout(() => {
      if (keepsFocus && !TextInput.State.currentlyFocusedInput()) field.current?.focus();
    }, REFOCUS_DELAY_MS);
  }
  return (
    <TextInput
      {...ANSWER_TYPING}
      {...props}
      ref={field}
      value={text}
      onBlur={leave}
      submitBehavior="submit"
      onChangeText={(typed) => {
        setHeld(typed);
        if (isChinese(typed)) onChinese();
        else if (answerText(typed) !== answerText(held)) onText(answerText(typed));
      }}
      onSelectionChange={({ nativeEvent }) => (selection.current = nativeEvent.selection)}
      onKeyPress={({ nativeEvent }) => nativeEvent.key !== 'Enter' && press(nativeEvent.key)}
      onSubmitEditing={() => press('Enter')}
    />
  );
}
