import type { BookSettings } from '@/app/settings/learnSettings';
import { changeBookSettings, useLearnSettings } from '@/app/settings/useLearnSettings';

/** One of the learner's settings for lessons, and a function that changes it. */
export function useBookSetting<Field extends keyof BookSettings>(field: Field) {
  const value = useLearnSettings(({ bookSettings }) => bookSettings[field]);
  const change = (next: BookSettings[Field]) => changeBookSettings({ [field]: next } as Partial<BookSettings>);
  return [value, change] as const;
}

/** The settings that can only be on or off. */
export type SwitchField = {
  [Field in keyof BookSettings]: BookSettings[Field] extends boolean ? Field : never;
}[keyof BookSettings];
