import { useState } from 'react';

/**
 * State that begins anew whenever a dialog opens, or turns to another subject; null stands for a closed dialog, which
 * keeps its look while it fades out.
 */
export function useDialogState<State>(subject: string | null, first: State) {
  const [state, setState] = useState({ subject, value: first });
  if (state.subject !== subject) setState({ subject, value: subject === null ? state.value : first });
  const setValue = (value: State) => setState({ subject, value });
  return [state.value, setValue] as const;
}

/** The value, or the last one that there was: what a dialog shows while it fades out. */
export function useLast<Value>(value: Value | null | undefined): Value | null {
  const [last, setLast] = useState(value ?? null);
  if (value && value !== last) setLast(value);
  return value ?? last;
}
