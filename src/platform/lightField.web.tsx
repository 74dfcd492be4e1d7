import { type ComponentRef, useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, TextInput, type TextStyle } from 'react-native';
import type { LightField as contract, LightFieldProps } from './lightField';
import { inNarrowLetters } from './answerTyping';
import { withoutSyllableSigns } from './pinyinWord';

// A browser has one thread for the letter and for all that follows from it. React's look at a letter's events alone
// takes a cheap phone a quarter of a frame.

export const LightField = (({ onChangeText, placeholder, style, ...props }: LightFieldProps) => {
  const field = useRef<ComponentRef<typeof TextInput>>(null);
  const [isEmpty, setIsEmpty] = useState(!props.defaultValue);
  const tell = useEffectEvent((text: string) => {
    setIsEmpty(!text);
    onChangeText(text);
  });
  // In a browser the handle of a `TextInput` is its element.
  useEffect(() => followTyping(field.current as unknown as HTMLInputElement, (text) => tell(text)), []);
  // A placeholder is styled anew with each letter, also while it isn't seen.
  return (
    <TextInput {...props} ref={field} placeholder={isEmpty ? placeholder : undefined} style={[style, contained]} />
  );
}) satisfies typeof contract;

// A letter lays out and paints the field alone. Browsers' own properties: the types know only those of phones.
const { contained } = StyleSheet.create({ contained: { contain: 'strict', willChange: 'transform' } as TextStyle });

/** The events that a letter sets off, typed or put together by an input method. */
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

/** The code of every letter on a phone's keyboard. Other keys have a use: Enter ends the search. */
const LETTER = 229;

/** Tells the text once it is drawn, or the field is left. */
function followTyping(field: HTMLInputElement, tell: (text: string) => void): () => void {
  let isUntold = false;
  /** Phones don't name their keys, and put together English words too: "don't". */
  let hasNamedKeys = false;
  /** As an input method for Chinese shows it. */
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

  // The window hears an event before React does. Without the focus it would only slow down other fields.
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
