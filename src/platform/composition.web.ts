import { useEffect, useEffectEvent } from 'react';
import type { Composition } from './composition';

/** The `keyCode` of a Chinese keyboard's keys, needed since Safari resets `isComposing` before a word's last key. */
const INPUT_METHOD_KEY = 229;

export const composition = {
  isComposing: (event) =>
    ('isComposing' in event && event.isComposing === true) ||
    ('keyCode' in event && event.keyCode === INPUT_METHOD_KEY),
  useComposed(field, onComposed) {
    const tell = useEffectEvent(onComposed);
    useEffect(() => {
      const input = field.current as unknown as HTMLInputElement | null;
      // Chromium fires no `input` event when a Chinese keyboard has finished a word.
      const end = () => input && tell(input.value);
      input?.addEventListener('compositionend', end);
      return () => input?.removeEventListener('compositionend', end);
    }, [field]);
  },
} satisfies Composition;
