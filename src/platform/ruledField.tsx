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
  /** Opens the soft keyboard after a tap beside the field. It may be closed although the field has the focus. */
  openKeyboard(): void;
};

/**
 * Focusing a field that already has the focus opens no keyboard: so it's blurred, and focused again after this delay.
 */
const REOPEN_DELAY_MS = 80;

export type FieldKey = {
  /** The name that browsers give the key. */
  key: string;
  /** Whether the caret is at the start of the text; `isAtEnd`: at its end. */
  isAtStart: boolean;
  isAtEnd: boolean;
};

type OwnProps = {
  ref?: Ref<RuledFieldHandle>;
  /** The rule: gets the field's text and returns the text that it should have. An equal text changes nothing. */
  textFor: (held: string) => string;
  /** Registers a listener, which is called whenever `textFor` may return something else. */
  subscribe: (listener: () => void) => () => void;
  onText: (text: string) => void;
  /** True suppresses the key; Android types the letter all the same. */
  onKey: (key: FieldKey) => boolean;
  /** Called when typed letters or digits are lost because the keyboard is set to Chinese. */
  onChinese: () => void;
  /** Takes the focus back whenever nothing else has it. */
  keepsFocus?: boolean;
};

export type RuledFieldProps = OwnProps &
  Omit<TextInputProps, 'value' | 'defaultValue' | 'onChange' | 'onChangeText' | 'onKeyPress' | 'multiline'>;

/**
 * A one-line text field that the app can correct while the learner types. The app writes into the field only when
 * `textFor` returns another text, since writing after each letter could lose letters.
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
  // A controlled `value` loses no letters here: Android ignores a value that is older than the last letter.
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
