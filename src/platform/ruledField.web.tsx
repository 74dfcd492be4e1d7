import { type ComponentRef, useEffect, useEffectEvent, useImperativeHandle, useRef } from 'react';
import { type BlurEvent, type FocusEvent, TextInput } from 'react-native';
import { ANSWER_TYPING, answerText, isChinese, REFOCUS_DELAY_MS } from './answerTyping';
import { composition } from './composition';
import { isSignKey, lettersOf, NO_WORD, pressKey } from './pinyinWord';
import type { RuledField as contract, RuledFieldProps } from './ruledField';

export const RuledField = (({
  ref,
  textFor,
  subscribe,
  onText,
  onKey,
  onChinese,
  keepsFocus,
  onFocus,
  onBlur,
  ...props
}: RuledFieldProps) => {
  const field = useRef<ComponentRef<typeof TextInput>>(null);
  // In a browser a `TextInput`'s ref is its DOM element.
  const element = () => field.current as unknown as HTMLInputElement | null;
  const following = useRef<ReturnType<typeof follow>>(null);
  const ask = useEffectEvent(textFor);
  const tell = useEffectEvent(onText);
  const press = useEffectEvent(onKey);
  const refuse = useEffectEvent(onChinese);
  const staysAtEnd = useEffectEvent(() => Boolean(keepsFocus));
  useEffect(() => {
    following.current = follow(element()!, {
      subscribe,
      textFor: (held) => ask(held),
      onText: (text) => tell(text),
      onKey: (key) => press(key),
      onChinese: () => refuse(),
      staysAtEnd: () => staysAtEnd(),
    });
    return following.current.stop;
  }, [subscribe]);
  useEffect(() => following.current?.settle());
  // A field with `keepsFocus` lies invisible over a whole text: on focus, the browser would scroll to the middle of it.
  const focus = () => element()?.focus({ preventScroll: keepsFocus });
  const blur = () => field.current?.blur();
  useImperativeHandle(ref, () => ({
    focus,
    blur,
    /** Focuses at once, within the tap: iPhones open no keyboard for a later focus. */
    openKeyboard() {
      blur();
      focus();
    },
  }));
  function enter(event: FocusEvent): void {
    onFocus?.(event);
    // Undoes the selection that the Tab key makes: it's invisible here, and the next letter would replace the whole
    // text.
    const end = element()?.value.length ?? 0;
    if (keepsFocus) element()?.setSelectionRange(end, end);
  }
  function leave(event: BlurEvent): void {
    onBlur?.(event);
    setTimeout(() => {
      if (keepsFocus && document.activeElement === document.body) focus();
    }, REFOCUS_DELAY_MS);
  }
  return <TextInput {...ANSWER_TYPING} {...props} ref={field} onFocus={enter} onBlur={leave} />;
}) satisfies typeof contract;

/**
 * The events that one letter fires. React never gets them: it needs none, and handling them takes a cheap phone 4 ms.
 */
const TYPING = ['keydown', 'keyup', 'textInput', 'input', 'compositionstart', 'compositionupdate', 'compositionend'];

/** Whether the key press is a shortcut and types no letter. */
const isCommand = ({ ctrlKey, metaKey, altKey }: KeyboardEvent): boolean => ctrlKey || metaKey || altKey;

const isTyping = (event: Event): boolean =>
  !(event instanceof KeyboardEvent) || composition.isComposing(event) || (event.key.length === 1 && !isCommand(event));

type Following = Pick<RuledFieldProps, 'textFor' | 'subscribe' | 'onText' | 'onKey' | 'onChinese'> & {
  /** True if the field is invisible: learners can't see the caret, so the caret always stays at the end. */
  staysAtEnd: () => boolean;
};

/** Reports what was typed, even with a Chinese keyboard, and writes the text that `textFor` returns into the field. */
function follow(field: HTMLInputElement, { textFor, subscribe, onText, onKey, onChinese, staysAtEnd }: Following) {
  let isTelling = false;
  /** `told` is the last text given to `onText`, `ruled` the last result of `textFor`. */
  let [told, ruled] = ['', ''];
  let isComposing = false;
  let word = NO_WORD;
  /**
   * Whether the `keydown` event of the key that ended a word is still to come: Safari fires that event after
   * `compositionend`.
   */
  let isEndKeyDue = false;
  /**
   * True until the learner releases the space bar. Until then, a space that the keyboard inserts is ignored, since the
   * app has already counted the key press.
   */
  let hasTypedBlank = false;

  const isWordOpen = (): boolean => isComposing || word.keys !== '';

  /**
   * Writes the text that `textFor` returns. While a keyboard composes a word, an unchanged text isn't written, or the
   * keyboard would insert the word twice.
   */
  function settle(): void {
    const text = textFor(field.value);
    if (isWordOpen()) {
      if (text === ruled) return;
      closeWord(true);
    }
    if (text !== field.value) field.value = text;
    told = ruled = text;
  }
  function closeWord(isCut: boolean): void {
    isComposing = false;
    word = isCut ? { ...NO_WORD, isCut } : NO_WORD;
  }

  /** Calls `onText` only if the text has changed: lessons take a second empty text for a press of Backspace. */
  function tell(typed: string): void {
    const text = answerText(typed);
    if (text === told) return text === typed ? undefined : settle();
    told = text;
    isTelling = true;
    onText(text);
    isTelling = false;
    if (isWordOpen()) ruled = textFor(field.value);
    else settle();
  }

  const isOnMac = navigator.userAgent.includes('Mac');

  /**
   * Whether voice input is writing several words. `onText` isn't called before the voice input ends: the app would
   * move the focus to the next word's field too early.
   */
  const isVoiceInput = (): boolean => isComposing && !isOnMac && word.keys === '' && /\S\s+\S/.test(word.shown);

  const columnOf = (shown: string): number =>
    shown ? field.value.lastIndexOf(shown) : (field.selectionStart ?? field.value.length);

  /** The field's text, with the typed letters in place of a word that the keyboard is still composing. */
  function typedText(): string {
    const { value } = field;
    const start = columnOf(word.shown);
    const isPinyin = word.keys !== '' || (isComposing && isOnMac); // on a Mac, voice input looks like pinyin
    if (!isPinyin || start < 0) return value;
    return value.slice(0, start) + lettersOf(word) + value.slice(start + word.shown.length);
  }

  function hear(shown: string): void {
    if (isChinese(field.value)) return refuse(shown);
    if (isWordOpen()) word = { ...word, shown };
    if (!isVoiceInput()) tell(typedText());
  }

  /** Replaces Chinese that the keyboard has written by the letters that were typed for it. */
  function refuse(chinese: string): void {
    const { isEndedBySpace, isCut } = word;
    const [letters, start] = [lettersOf(word), columnOf(chinese)];
    closeWord(true);
    isEndKeyDue = !isEndedBySpace;
    if (letters && start >= 0) {
      field.setRangeText(letters, start, start + chinese.length, 'end');
      tell(field.value);
    } else if (!isCut) onChinese();
    settle();
    if (isEndedBySpace) typeBlank();
  }

  /** The keyboard has inserted its word. If the learner did that with the space bar, they meant a space. */
  function endWord(): void {
    const { keys, isEndedBySpace } = word;
    if (keys) isEndKeyDue = !isEndedBySpace;
    closeWord(false);
    settle();
    if (isEndedBySpace) typeBlank();
  }

  function press(key: string): boolean {
    const { selectionStart, selectionEnd, value } = field;
    return onKey({ key, isAtStart: selectionEnd === 0, isAtEnd: selectionStart === value.length });
  }
  function typeBlank(): void {
    hasTypedBlank = true;
    if (press(' ')) return;
    const { selectionStart, selectionEnd } = field;
    field.setRangeText(' ', selectionStart!, selectionEnd!, 'end');
    tell(field.value);
  }

  /** Handles a key press; true when the browser should ignore the key. */
  function takeKey(event: KeyboardEvent): boolean {
    const isEndKey = isEndKeyDue;
    isEndKeyDue = hasTypedBlank = false;
    if (isCommand(event)) return false;
    if (composition.isComposing(event)) {
      if (isEndKey && event.code === 'Space') typeBlank();
      else if ((isEndKey || isWordOpen()) && isSignKey(event)) onChinese();
      word = pressKey(word, event);
      return false;
    }
    if (event.repeat && event.key === 'Enter') return true; // held down, it hands in one answer
    return press(event.key === 'Shift' ? event.code : event.key); // "ShiftLeft": the two are different fingers
  }

  const deeds: Partial<Record<string, (event: Event) => void>> = {
    keydown(event) {
      if (takeKey(event as KeyboardEvent)) event.preventDefault();
    },
    keyup() {
      isEndKeyDue = hasTypedBlank = false;
      // Some keyboards show the typed letters only in a window of their own and not in the field. Only key events
      // report such letters.
      if (word !== NO_WORD && !word.shown.trim()) tell(typedText());
    },
    compositionstart() {
      isComposing = true;
      isEndKeyDue = false;
    },
    input(event) {
      const { data, inputType, isComposing: goesOn } = event as InputEvent;
      if (inputType === 'deleteCompositionText') return; // Safari, before it puts in what takes the letters' place
      if (hasTypedBlank && data === ' ') return settle();
      hear(data ?? '');
      if (!goesOn && !isComposing && word !== NO_WORD) endWord();
    },
    compositionend(event) {
      isComposing = false;
      hear((event as CompositionEvent).data);
      endWord();
    },
  };
  /** Handles a typing event and stops it: the Enter that ends an answer could also end the answer on the next page. */
  function take(event: Event): void {
    if (event.target !== field) return;
    deeds[event.type]?.(event);
    // Keys that type nothing are passed on: Escape closes a dialog.
    if (isTyping(event) || event.defaultPrevented) event.stopPropagation();
  }
  /** Moves the caret back to the end of an invisible text: after a tap above the line, Safari puts it at the start. */
  function holdCaret(): void {
    const { selectionStart, selectionEnd, value } = field;
    const isAside = selectionStart === selectionEnd && selectionEnd !== value.length;
    if (isAside && staysAtEnd() && !isWordOpen()) field.setSelectionRange(value.length, value.length);
  }
  function enter(): void {
    // In the capture phase, the document gets events before React, so that `take` can stop them. The app's shortcuts
    // listen on the window, and get each key even earlier.
    for (const type of TYPING) document.addEventListener(type, take, true);
    document.addEventListener('selectionchange', holdCaret);
  }
  function leave(): void {
    document.removeEventListener('selectionchange', holdCaret);
    for (const type of TYPING) document.removeEventListener(type, take, true);
    closeWord(false);
    settle();
  }

  // Makes phones show English letters. `keyboardType` would create an e-mail field instead, and browsers remove spaces
  // from those.
  field.inputMode = 'email';
  const listening = new AbortController();
  field.addEventListener('focus', enter, listening);
  field.addEventListener('blur', leave, listening);
  const unsubscribe = subscribe(() => {
    if (!isTelling) settle();
  });
  return {
    settle,
    stop() {
      listening.abort();
      unsubscribe();
      document.removeEventListener('selectionchange', holdCaret);
      for (const type of TYPING) document.removeEventListener(type, take, true);
    },
  };
}
