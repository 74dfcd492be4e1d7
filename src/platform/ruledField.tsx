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
import { isReportedTwice } from './latePresses';
import { whenPageFocused } from './modalWindow';

export type RuledFieldHandle = {
  focus(): void;
  blur(): void;
  /** The soft keyboard can be closed although the field has the focus. */
  openKeyboard(): void;
};

/** To reopen a closed keyboard, the field loses the focus and gets it back after this delay. */
const REOPEN_DELAY_MS = 80;

export type FieldKey = {
  key: string;
  isAtStart: boolean;
  isAtEnd: boolean;
};

type OwnProps = {
  ref?: Ref<RuledFieldHandle>;
  /** Returns what the field should contain; `held` is what it contains now. */
  textFor: (held: string) => string;
  /** The listener is called whenever the result of `textFor` can have changed. */
  subscribe: (listener: () => void) => () => void;
  onText: (text: string) => void;
  /** Returns true to suppress the key, which Android can't do. */
  onKey: (key: FieldKey) => boolean;
  /** Called when typed letters are lost, because the keyboard is set to Chinese. */
  onChinese: () => void;
  /** Takes the focus back whenever nothing else has it. */
  keepsFocus?: boolean;
};

export type RuledFieldProps = OwnProps &
  Omit<TextInputProps, 'value' | 'defaultValue' | 'onChange' | 'onChangeText' | 'onKeyPress' | 'multiline'>;

/** A field whose text the app corrects while the learner types, without losing letters. */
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
      onSubmitEditing={() => isReportedTwice('Enter') || press('Enter')}
    />
  );
}
