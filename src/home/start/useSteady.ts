import { useMemo } from 'react';

/** Returns the same object until its content changes, which saves re-renders. Only for small JSON values. */
export function useSteady<Value>(value: Value): Value {
  const text = JSON.stringify(value);
  return useMemo(() => JSON.parse(text), [text]);
}
