import { useEffect, useEffectEvent } from 'react';
import type { Composition } from './composition';

/**
 * `keyCode` of keys that an input method has used. Safari reports the key that finishes a word only afterwards, when
 * `isComposing` is already false.
 */
const INPUT_METHOD_KEY = 229;

export const composition = {
  isComposing: (event) =>
    ('isComposing' in event && event.isComposing === true) ||
    ('keyCode' in event && event.keyCode === INPUT_METHOD_KEY),
  useComposed(field, onComposed) {
    const tell = useEffectEvent(onComposed);
    useEffect(() => {
      const input = field.current as unknown as HTMLInputElement | null;
      // Report the text when a Chinese keyboard finishes a word, since Chromium fires no `input` event then.
      const end = () => input && tell(input.value);
      input?.addEventListener('compositionend', end);
      return () => input?.removeEventListener('compositionend', end);
    }, [field]);
  },
} satisfies Composition;
