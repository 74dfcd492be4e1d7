import { type ComponentRef, useEffect, useEffectEvent, useImperativeHandle, useRef } from 'react';
import { type BlurEvent, type FocusEvent, TextInput } from 'react-native';
import { ANSWER_TYPING, answerText, isChinese, REFOCUS_DELAY_MS } from './answerTyping';
import { composition } from './composition';
import { isPickingKey, lettersOf, NO_WORD, pressKey } from './pinyinWord';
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
  const element = () => field.current as unknown as HTMLInputElement | null;
  const following = useRef<ReturnType<typeof follow>>(null);
  const ask = useEffectEvent(textFor);
  const tell = useEffectEvent(onText);
  const press = useEffectEvent(onKey);
  const refuse = useEffectEvent(onChinese);
  const keepsCaretAtEnd = useEffectEvent(() => Boolean(keepsFocus));
  useEffect(() => {
    following.current = follow(element()!, {
      subscribe,
      textFor: (held) => ask(held),
      onText: (text) => tell(text),
      onKey: (key) => press(key),
      onChinese: () => refuse(),
      keepsCaretAtEnd: () => keepsCaretAtEnd(),
    });
    return following.current.stop;
  }, [subscribe]);
  useEffect(() => following.current?.settle());
  // A field with `keepsFocus` covers a whole text: the browser would scroll to its middle.
  const focus = () => element()?.focus({ preventScroll: keepsFocus });
  const blur = () => field.current?.blur();
  useImperativeHandle(ref, () => ({
    focus,
    blur,
    /** iPhones open the keyboard only for a focus during the tap. */
    openKeyboard() {
      blur();
      focus();
    },
  }));
  function enter(event: FocusEvent): void {
    onFocus?.(event);
    // Undoes the Tab key's selection: the next letter would replace the whole text.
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

/** React never gets these events: handling them takes a cheap phone 4 ms for each letter. */
const TYPING = ['keydown', 'keyup', 'textInput', 'input', 'compositionstart', 'compositionupdate', 'compositionend'];

const isShortcut = ({ ctrlKey, metaKey, altKey }: KeyboardEvent): boolean => ctrlKey || metaKey || altKey;

const isTyping = (event: Event): boolean =>
  !(event instanceof KeyboardEvent) || composition.isComposing(event) || (event.key.length === 1 && !isShortcut(event));

type Following = Pick<RuledFieldProps, 'textFor' | 'subscribe' | 'onText' | 'onKey' | 'onChinese'> & {
  /** For an invisible field, where learners can't see the caret. */
  keepsCaretAtEnd: () => boolean;
};

/** Reports what was typed, even with a Chinese keyboard, and puts the text that `textFor` returns into the field. */
function follow(field: HTMLInputElement, { textFor, subscribe, onText, onKey, onChinese, keepsCaretAtEnd }: Following) {
  let isReporting = false;
  let [reportedText, requiredText] = ['', ''];
  let isComposing = false;
  let word = NO_WORD;
  /** Whether the key that ended a composition is still to come: Safari fires its `keydown` after `compositionend`. */
  let isEndKeyDue = false;
  /** The space bar has already been reported, so ignore the space that the keyboard inserts. */
  let isSpaceReported = false;

  const isWordOpen = (): boolean => isComposing || word.keys !== '';

  function settle(): void {
    const text = textFor(field.value);
    if (isWordOpen()) {
      if (text === requiredText) return;
      closeWord(true);
    }
    if (text !== field.value) field.value = text;
    reportedText = requiredText = text;
  }
  function closeWord(isInterrupted: boolean): void {
    isComposing = false;
    word = isInterrupted ? { ...NO_WORD, isInterrupted } : NO_WORD;
  }

  /** Reports the text if it has changed. A repeated empty text would count as a press of Backspace. */
  function report(typed: string): void {
    const text = answerText(typed);
    if (text === reportedText) return text === typed ? undefined : settle();
    reportedText = text;
    isReporting = true;
    onText(text);
    isReporting = false;
    if (isWordOpen()) requiredText = textFor(field.value);
    else settle();
  }

  const isOnMac = navigator.userAgent.includes('Mac');

  /** Voice input inserts several words without key presses. */
  const isVoiceInput = (): boolean => isComposing && !isOnMac && word.keys === '' && /\S\s+\S/.test(word.inField);

  const columnOf = (shown: string): number =>
    shown ? field.value.lastIndexOf(shown) : (field.selectionStart ?? field.value.length);

  /** The field's text with the letters as they were typed, where a Chinese keyboard shows "wea'ther" for "weather". */
  function typedText(): string {
    const { value } = field;
    const start = columnOf(word.inField);
    const isPinyin = word.keys !== '' || (isComposing && isOnMac); // on a Mac, voice input looks like pinyin
    if (!isPinyin || start < 0) return value;
    return value.slice(0, start) + lettersOf(word) + value.slice(start + word.inField.length);
  }

  function handleInput(shown: string): void {
    if (isChinese(field.value)) return replaceChinese(shown);
    if (isWordOpen()) word = { ...word, inField: shown };
    if (!isVoiceInput()) report(typedText());
  }

  /** Puts back the English letters that a Chinese keyboard has turned into a Chinese word. */
  function replaceChinese(chinese: string): void {
    const { isEndedBySpace, isInterrupted } = word;
    const [letters, start] = [lettersOf(word), columnOf(chinese)];
    closeWord(true);
    isEndKeyDue = !isEndedBySpace;
    if (letters && start >= 0) {
      field.setRangeText(letters, start, start + chinese.length, 'end');
      report(field.value);
    } else if (!isInterrupted) onChinese();
    settle();
    if (isEndedBySpace) typeSpace();
  }

  /** Types the space that a Chinese keyboard leaves out when the space bar ends a word. */
  function endWord(): void {
    const { keys, isEndedBySpace } = word;
    if (keys) isEndKeyDue = !isEndedBySpace;
    closeWord(false);
    settle();
    if (isEndedBySpace) typeSpace();
  }

  function press(key: string): boolean {
    const { selectionStart, selectionEnd, value } = field;
    return onKey({ key, isAtStart: selectionEnd === 0, isAtEnd: selectionStart === value.length });
  }
  function typeSpace(): void {
    isSpaceReported = true;
    if (press(' ')) return;
    const { selectionStart, selectionEnd } = field;
    field.setRangeText(' ', selectionStart!, selectionEnd!, 'end');
    report(field.value);
  }

  /** Returns true if the browser should ignore the key. */
  function takeKey(event: KeyboardEvent): boolean {
    const isEndKey = isEndKeyDue;
    isEndKeyDue = isSpaceReported = false;
    if (isShortcut(event)) return false;
    if (composition.isComposing(event)) {
      if (isEndKey && event.code === 'Space') typeSpace();
      else if ((isEndKey || isWordOpen()) && isPickingKey(event)) onChinese();
      word = pressKey(word, event);
      return false;
    }
    if (event.repeat && event.key === 'Enter') return true; // holding Enter down sends only one answer
    return press(event.key === 'Shift' ? event.code : event.key); // "ShiftLeft" or "ShiftRight"
  }

  const handlers: Partial<Record<string, (event: Event) => void>> = {
    keydown(event) {
      if (takeKey(event as KeyboardEvent)) event.preventDefault();
    },
    keyup() {
      isEndKeyDue = isSpaceReported = false;
      // Some keyboards show typed letters only in their own window: then only key events report them.
      if (word !== NO_WORD && !word.inField.trim()) report(typedText());
    },
    compositionstart() {
      isComposing = true;
      isEndKeyDue = false;
    },
    input(event) {
      const { data, inputType, isComposing: goesOn } = event as InputEvent;
      if (inputType === 'deleteCompositionText') return; // Safari fires another event for the new text
      if (isSpaceReported && data === ' ') return settle();
      handleInput(data ?? '');
      if (!goesOn && !isComposing && word !== NO_WORD) endWord();
    },
    compositionend(event) {
      isComposing = false;
      handleInput((event as CompositionEvent).data);
      endWord();
    },
  };
  /** Stops the event, since the Enter that ends an answer could also end the next one. */
  function take(event: Event): void {
    if (event.target !== field) return;
    handlers[event.type]?.(event);
    // Keeps typed letters from React, which would handle them slowly, but not other keys: Escape closes a dialog.
    if (isTyping(event) || event.defaultPrevented) event.stopPropagation();
  }
  /** Keeps the caret at the end, since Safari moves it to the start after a tap in the field's upper part. */
  function holdCaret(): void {
    const { selectionStart, selectionEnd, value } = field;
    const isAside = selectionStart === selectionEnd && selectionEnd !== value.length;
    if (isAside && keepsCaretAtEnd() && !isWordOpen()) field.setSelectionRange(value.length, value.length);
  }
  function enter(): void {
    // Takes events before React, which is slow, but after the app's shortcuts, which listen on `window`.
    for (const type of TYPING) document.addEventListener(type, take, true);
    document.addEventListener('selectionchange', holdCaret);
  }
  function leave(): void {
    document.removeEventListener('selectionchange', holdCaret);
    for (const type of TYPING) document.removeEventListener(type, take, true);
    closeWord(false);
    settle();
  }

  // Asks phones for a keyboard with English letters. So would `type="email"`, but then browsers remove spaces.
  field.inputMode = 'email';
  const listening = new AbortController();
  field.addEventListener('focus', enter, listening);
  field.addEventListener('blur', leave, listening);
  const unsubscribe = subscribe(() => {
    if (!isReporting) settle();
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
