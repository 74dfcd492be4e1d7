import { type ComponentRef, useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, TextInput, type TextStyle } from 'react-native';
import type { LightField as contract, LightFieldProps } from './lightField';
import { inNarrowLetters } from './answerTyping';
import { withoutSyllableSigns } from './pinyinWord';

// Typing bypasses React, whose event handling delays each letter on a cheap phone.

export const LightField = (({ onChangeText, placeholder, style, ...props }: LightFieldProps) => {
  const field = useRef<ComponentRef<typeof TextInput>>(null);
  const [isEmpty, setIsEmpty] = useState(!props.defaultValue);
  const tell = useEffectEvent((text: string) => {
    setIsEmpty(!text);
    onChangeText(text);
  });
  useEffect(() => followTyping(field.current as unknown as HTMLInputElement, (text) => tell(text)), []);
  // Removes the placeholder from a field with text, since browsers would restyle even a hidden one with each letter.
  return (
    <TextInput {...props} ref={field} placeholder={isEmpty ? placeholder : undefined} style={[style, contained]} />
  );
}) satisfies typeof contract;

// With `contain`, a typed letter changes the layout of the field alone.
const { contained } = StyleSheet.create({ contained: { contain: 'strict', willChange: 'transform' } as TextStyle });

const TYPING_EVENTS = [
  'keydown',
  'compositionstart',
  'textInput',
  'compositionupdate',
  'input',
  'selectionchange',
  'compositionend',
  'keyup',
];

/** The `keyCode` of every letter on a phone's keyboard. */
const LETTER_KEY_CODE = 229;

/** Calls `report` with the field's text, but only after the browser has drawn the letter. */
function followTyping(field: HTMLInputElement, report: (text: string) => void): () => void {
  let isUnreported = false;
  /** Whether key events name the pressed key. On phones they don't. */
  let hasNamedKeys = false;
  /** Unfinished pinyin in the field, with the signs that Chinese keyboards put between its syllables. */
  let pinyin = '';
  function reportNow(): void {
    if (!isUnreported) return;
    isUnreported = false;
    report(inNarrowLetters(pinyin ? field.value.replace(pinyin, withoutSyllableSigns(pinyin)) : field.value));
  }
  function take(event: Event): void {
    if (event.target !== field || (event instanceof KeyboardEvent && event.keyCode !== LETTER_KEY_CODE)) return;
    event.stopPropagation();
    if (event instanceof KeyboardEvent) hasNamedKeys = event.code !== '';
    if (event.type !== 'input') return;
    const { isComposing, data } = event as InputEvent;
    pinyin = (isComposing && (hasNamedKeys || data?.includes('\u2006')) && data) || '';
    isUnreported = true;
    requestAnimationFrame(() => setTimeout(reportNow));
  }

  // Listens on `window` to stop typing events before they reach React, which would handle each letter slowly.
  function enter(): void {
    for (const type of TYPING_EVENTS) window.addEventListener(type, take, true);
  }
  function leave(): void {
    for (const type of TYPING_EVENTS) window.removeEventListener(type, take, true);
    reportNow();
  }

  const listening = new AbortController();
  field.addEventListener('input', take, listening);
  field.addEventListener('focus', enter, listening);
  field.addEventListener('blur', leave, listening);
  return () => {
    isUnreported = false;
    listening.abort();
    leave();
  };
}
