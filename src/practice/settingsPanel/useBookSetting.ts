/*
 * Gives one book setting as a pair of its current value and a function that stores a new one.
 */
import type { BookSettings } from '@/app/settings/learnSettings';
import { updateBookSettings, useLearnSettings } from '@/app/settings/useLearnSettings';

export function useBookSetting<Field extends keyof BookSettings>(field: Field) {
  const value = useLearnSettings(({ bookSettings }) => bookSettings[field]);
  const change = (next: BookSettings[Field]) => updateBookSettings({ [field]: next } as Partial<BookSettings>);
  return [value, change] as const;
}

/**
 * Keeps the names of boolean settings only: other fields map to never, which vanishes from the
 * union.
 */
export type SwitchField = {
  [Field in keyof BookSettings]: BookSettings[Field] extends boolean ? Field : never;
}[keyof BookSettings];
