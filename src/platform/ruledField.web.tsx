import { type ComponentRef, useEffect, useEffectEvent, useImperativeHandle, useRef } from 'react';
import { type BlurEvent, TextInput } from 'react-native';
import { ANSWER_TYPING, REFOCUS_DELAY_MS } from './answerTyping';
import { composition } from './composition';
import type { RuledField as contract, RuledFieldProps } from './ruledField';

export const RuledField = (({
  ref,
  textFor,
  subscribe,
  onText,
  onKey,
  keepsFocus,
  onBlur,
  ...props
}: RuledFieldProps) => {
  const field = useRef<ComponentRef<typeof TextInput>>(null);
  const isComposing = useRef(false);
  const ask = useEffectEvent(textFor);
  const tell = useEffectEvent(onText);
  const press = useEffectEvent(onKey);
  // In a browser the handle of a `TextInput` is its element.
  useEffect(
    () =>
      follow(field.current as unknown as HTMLInputElement, {
        subscribe,
        textFor: (held) => ask(held),
        onText: (text) => tell(text),
        onKey: (key) => press(key),
        isComposing,
      }),
    [subscribe],
  );
  useEffect(() => {
    if (!isComposing.current) write(field.current as unknown as HTMLInputElement, ask);
  });
  // A field that keeps the focus lies over a whole text, and the browser would scroll to the middle of that.
  const focus = () => (field.current as unknown as HTMLInputElement | null)?.focus({ preventScroll: keepsFocus });
  const blur = () => field.current?.blur();
  useImperativeHandle(ref, () => ({
    focus,
    blur,
    /** Within the tap itself: an iPhone opens no keyboard for a focus that comes a moment later. */
    openKeyboard() {
      blur();
      focus();
    },
  }));
  function leave(event: BlurEvent): void {
    onBlur?.(event);
    setTimeout(() => {
      if (keepsFocus && document.activeElement === document.body) focus();
    }, REFOCUS_DELAY_MS);
  }
  return <TextInput {...ANSWER_TYPING} {...props} ref={field} onBlur={leave} />;
}) satisfies typeof contract;

function write(field: HTMLInputElement, textFor: RuledFieldProps['textFor']): void {
  const text = textFor(field.value);
  if (text !== field.value) field.value = text;
}

/** What a letter sets off. React has no use for any of it, and its look at them takes a cheap phone 4 ms. */
const TYPING = ['keydown', 'keyup', 'textInput', 'input', 'compositionstart', 'compositionupdate', 'compositionend'];

/** A shortcut, and no letter. */
const isCommand = ({ ctrlKey, metaKey, altKey }: KeyboardEvent): boolean => ctrlKey || metaKey || altKey;

const isTyping = (event: Event): boolean =>
  !(event instanceof KeyboardEvent) || composition.isComposing(event) || (event.key.length === 1 && !isCommand(event));

/**
 * What the learner has typed. A Chinese keyboard of Apple shows "ai r po r t" while it puts a word together: those blanks
 * are its own. On other devices it shows none, and a voice may put several words together.
 */
function typedText({ value }: HTMLInputElement, { isComposing, data }: InputEvent): string {
  if (!isComposing || !data || !navigator.userAgent.includes('Mac')) return value;
  const start = value.lastIndexOf(data);
  return value.slice(0, start) + data.replace(/\s/g, '') + value.slice(start + data.length);
}

type Following = Pick<RuledFieldProps, 'textFor' | 'subscribe' | 'onText' | 'onKey'> & {
  /** A keyboard is putting a word together: it would write it once more behind a text that changes under it. */
  isComposing: { current: boolean };
};

function follow(field: HTMLInputElement, { textFor, subscribe, onText, onKey, isComposing }: Following): () => void {
  let isTelling = false;
  /** The field's text, where some of its blanks were left out. */
  let withBlanks: string | null = null;

  function tell(event: Event): void {
    const text = typedText(field, event as InputEvent);
    withBlanks = text === field.value ? null : field.value;
    isTelling = true;
    onText(text);
    isTelling = false;
    if (!isComposing.current) write(field, textFor);
  }
  function press(event: KeyboardEvent): boolean {
    if (composition.isComposing(event) || isCommand(event)) return false;
    if (event.repeat && event.key === 'Enter') return true; // held down, it hands in one answer
    const { selectionStart, selectionEnd, value } = field;
    const key = event.key === 'Shift' ? event.code : event.key; // "ShiftLeft": the two are different fingers
    return onKey({ key, isAtStart: selectionEnd === 0, isAtEnd: selectionStart === value.length });
  }

  const deeds: Partial<Record<string, (event: Event) => void>> = {
    input: tell,
    keydown(event) {
      if (press(event as KeyboardEvent)) event.preventDefault();
    },
    compositionstart: () => (isComposing.current = true),
    compositionend(event) {
      isComposing.current = false;
      if (withBlanks === field.value) tell(event);
      else write(field, textFor);
    },
  };
  // The document hears an event before React does, and after the window, where `hardwareKeys` listens: so shortcuts come
  // first, and an Enter that ends an answer here never meets a page that would end the next one with it.
  function take(event: Event): void {
    if (event.target !== field) return;
    deeds[event.type]?.(event);
    // Keys that are no typing go their way: Escape closes what is open.
    if (isTyping(event) || event.defaultPrevented) event.stopPropagation();
  }
  function enter(): void {
    for (const type of TYPING) document.addEventListener(type, take, true);
  }
  function leave(): void {
    for (const type of TYPING) document.removeEventListener(type, take, true);
    isComposing.current = false;
    write(field, textFor);
  }

  const listening = new AbortController();
  field.addEventListener('focus', enter, listening);
  field.addEventListener('blur', leave, listening);
  const unsubscribe = subscribe(() => {
    if (!isTelling) write(field, textFor);
  });
  return () => {
    listening.abort();
    unsubscribe();
    for (const type of TYPING) document.removeEventListener(type, take, true);
  };
}
