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
  // In a browser the handle of a `TextInput` is its element.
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
  // A field that keeps the focus lies over a whole text, and the browser would scroll to the middle of that.
  const focus = () => element()?.focus({ preventScroll: keepsFocus });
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
  function enter(event: FocusEvent): void {
    onFocus?.(event);
    // The Tab key selects all of it, unseen, and the next letter would take its place.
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

/** The events that a letter sets off. React has no use for any of it, and its look at them takes a cheap phone 4 ms. */
const TYPING = ['keydown', 'keyup', 'textInput', 'input', 'compositionstart', 'compositionupdate', 'compositionend'];

/** A shortcut, and no letter. */
const isCommand = ({ ctrlKey, metaKey, altKey }: KeyboardEvent): boolean => ctrlKey || metaKey || altKey;

const isTyping = (event: Event): boolean =>
  !(event instanceof KeyboardEvent) || composition.isComposing(event) || (event.key.length === 1 && !isCommand(event));

type Following = Pick<RuledFieldProps, 'textFor' | 'subscribe' | 'onText' | 'onKey' | 'onChinese'> & {
  /** Its text isn't seen, and the caret belongs behind it. */
  staysAtEnd: () => boolean;
};

/** Tells what is typed, whatever a keyboard makes of it, and writes what should stand there. */
function follow(field: HTMLInputElement, { textFor, subscribe, onText, onKey, onChinese, staysAtEnd }: Following) {
  let isTelling = false;
  /** The text that `onText` knows of, and what the rule has answered. */
  let [told, ruled] = ['', ''];
  let isComposing = false;
  let word = NO_WORD;
  /** Safari names the key that has ended a word only after it. */
  let isEndKeyDue = false;
  /** Until the space bar is let go: some keyboards write its blank too. */
  let hasTypedBlank = false;

  const isWordOpen = (): boolean => isComposing || word.keys !== '';

  /** An open word is left alone, or its keyboard would write it once more; another text ends it, and no event says so. */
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

  /** No text is told twice: an empty text after an empty one would count as a Backspace. */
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

  /** A voice has no keys and writes word after word: told too early, the second one would lead to another field. */
  const isSpeaking = (): boolean => isComposing && !isOnMac && word.keys === '' && /\S\s+\S/.test(word.shown);

  const columnOf = (shown: string): number =>
    shown ? field.value.lastIndexOf(shown) : (field.selectionStart ?? field.value.length);

  /**
   * The text, with the letters of an open word as they were typed. A voice on a Mac looks like pinyin until it ends:
   * its blanks count only then.
   */
  function typedText(): string {
    const { value } = field;
    const start = columnOf(word.shown);
    const isPinyin = word.keys !== '' || (isComposing && isOnMac);
    if (!isPinyin || start < 0) return value;
    return value.slice(0, start) + lettersOf(word) + value.slice(start + word.shown.length);
  }

  function hear(shown: string): void {
    if (isChinese(field.value)) return refuse(shown);
    if (isWordOpen()) word = { ...word, shown };
    if (!isSpeaking()) tell(typedText());
  }

  /** Puts the letters back in the place of the Chinese that was made of them. */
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

  /** The word stands there. If the space bar took it from a list, it was meant as a space bar. */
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

  /** Whether the key does nothing else. */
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
      // A window of the keyboard's own may have the letters: then no other event tells of them.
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
  // The document hears an event before React does, and after the window, where `hardwareKeys` listens: so shortcuts come
  // first, and an Enter that ends an answer here never meets a page that would end the next one with it.
  function take(event: Event): void {
    if (event.target !== field) return;
    deeds[event.type]?.(event);
    // Keys that are no typing go their way: Escape closes what is open.
    if (isTyping(event) || event.defaultPrevented) event.stopPropagation();
  }
  /** A tap above a line of text puts Safari's caret before it, and the next letter would be the first. */
  function holdCaret(): void {
    const { selectionStart, selectionEnd, value } = field;
    const isAside = selectionStart === selectionEnd && selectionEnd !== value.length;
    if (isAside && staysAtEnd() && !isWordOpen()) field.setSelectionRange(value.length, value.length);
  }
  function enter(): void {
    for (const type of TYPING) document.addEventListener(type, take, true);
    document.addEventListener('selectionchange', holdCaret);
  }
  function leave(): void {
    document.removeEventListener('selectionchange', holdCaret);
    for (const type of TYPING) document.removeEventListener(type, take, true);
    closeWord(false);
    settle();
  }

  // Asks phones for their English letters. As a property of `TextInput` it would change the field's type, which cuts off
  // blanks and knows no caret.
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
