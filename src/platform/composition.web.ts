import { useEffect, useEffectEvent } from 'react';
import type { Composition } from './composition';

/** Safari says by this code alone that a key was the input method's: the word stands already when it reports it. */
const INPUT_METHOD_KEY = 229;

export const composition = {
  isComposing: (event) =>
    ('isComposing' in event && event.isComposing === true) ||
    ('keyCode' in event && event.keyCode === INPUT_METHOD_KEY),
  useComposed(field, onComposed) {
    const tell = useEffectEvent(onComposed);
    useEffect(() => {
      const input = field.current as unknown as HTMLInputElement | null;
      // Chromium reports no `input` after `compositionend`.
      const end = () => input && tell(input.value);
      input?.addEventListener('compositionend', end);
      return () => input?.removeEventListener('compositionend', end);
    }, [field]);
  },
} satisfies Composition;
