import { useMemo } from 'react';

/**
 * The same object for as long as it says the same: stores publish their state anew at every synchronisation, and what
 * looks the same needn't be drawn again. For small JSON values.
 */
export function useSteady<Value>(value: Value): Value {
  const text = JSON.stringify(value);
  return useMemo(() => JSON.parse(text), [text]);
}
