import { useEffect, useEffectEvent } from 'react';
import type { Composition } from './composition';

export const composition = {
  isComposing: (change) => 'isComposing' in change && change.isComposing === true,
  useComposed(field, onComposed) {
    const tell = useEffectEvent(onComposed);
    useEffect(() => {
      const input = field.current as unknown as HTMLInputElement | null;
      // Chromium reports no change after it.
      const end = () => input && tell(input.value);
      input?.addEventListener('compositionend', end);
      return () => input?.removeEventListener('compositionend', end);
    }, [field]);
  },
} satisfies Composition;
