import { type ComponentRef, useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, TextInput, type TextStyle } from 'react-native';
import type { LightField as contract, LightFieldProps } from './lightField';
import { inNarrowLetters } from './answerTyping';
import { withoutSyllableSigns } from './pinyinWord';

// Browsers draw letters on the thread that also runs the app. So typing bypasses React, whose event handling alone
// takes a cheap phone a quarter of a frame, and the app gets the text after the letter is drawn.

export const LightField = (({ onChangeText, placeholder, style, ...props }: LightFieldProps) => {
  const field = useRef<ComponentRef<typeof TextInput>>(null);
  const [isEmpty, setIsEmpty] = useState(!props.defaultValue);
  const tell = useEffectEvent((text: string) => {
    setIsEmpty(!text);
    onChangeText(text);
  });
  // In a browser a `TextInput`'s ref is its DOM element.
  useEffect(() => followTyping(field.current as unknown as HTMLInputElement, (text) => tell(text)), []);
  // React Native Web styles a placeholder anew with each letter, even while it's hidden: so it's removed once there is
  // text.
  return (
    <TextInput {...props} ref={field} placeholder={isEmpty ? placeholder : undefined} style={[style, contained]} />
  );
}) satisfies typeof contract;

// With `contain`, a typed letter causes layout and painting of the field alone. React Native's types lack both
// properties.
const { contained } = StyleSheet.create({ contained: { contain: 'strict', willChange: 'transform' } as TextStyle });

/** The events that one letter fires, typed directly or composed by an input method. */
const TYPING = [
  'keydown',
  'compositionstart',
  'textInput',
  'compositionupdate',
  'input',
  'selectionchange',
  'compositionend',
  'keyup',
];

/** The `keyCode` of every letter on a phone's keyboard. React handles the other keys, such as Enter. */
const LETTER = 229;

/** Calls `tell` with the field's text after it has been drawn, and when the field loses the focus. */
function followTyping(field: HTMLInputElement, tell: (text: string) => void): () => void {
  let isUntold = false;
  /**
   * Whether key events have a `code`, as on computers. On computers, a word that the keyboard is still composing is
   * always pinyin; on phones, it may be English.
   */
  let hasNamedKeys = false;
  /** Unfinished pinyin in the field, with the signs that Chinese keyboards put between its syllables. */
  let pinyin = '';
  function catchUp(): void {
    if (!isUntold) return;
    isUntold = false;
    tell(inNarrowLetters(pinyin ? field.value.replace(pinyin, withoutSyllableSigns(pinyin)) : field.value));
  }
  function take(event: Event): void {
    if (event.target !== field || (event instanceof KeyboardEvent && event.keyCode !== LETTER)) return;
    event.stopPropagation();
    if (event instanceof KeyboardEvent) hasNamedKeys = event.code !== '';
    if (event.type !== 'input') return;
    const { isComposing, data } = event as InputEvent;
    pinyin = (isComposing && (hasNamedKeys || data?.includes('\u2006')) && data) || '';
    isUntold = true;
    requestAnimationFrame(() => setTimeout(catchUp));
  }

  // Listeners on `window` run before React's, so `take` can keep the events from React. They exist only while the field
  // has the focus, to keep other fields fast.
  function enter(): void {
    for (const type of TYPING) window.addEventListener(type, take, true);
  }
  function leave(): void {
    for (const type of TYPING) window.removeEventListener(type, take, true);
    catchUp();
  }

  const listening = new AbortController();
  field.addEventListener('input', take, listening);
  field.addEventListener('focus', enter, listening);
  field.addEventListener('blur', leave, listening);
  return () => {
    isUntold = false;
    listening.abort();
    leave();
  };
}
