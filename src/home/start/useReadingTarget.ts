/*
 * Holds the daily reading target and what is typed in its dialog. The target is read from the
 * settings on mount and again after each reported update; saving changes the shown number first
 * and then the settings.
 */
import { useEffect, useState } from 'react';
import { onLearnSettingsUpdate, readLearnSettings, updateLearnSettings } from '@/app/settings/updateLearnSettings';
import { digitsOf } from '@/app/values/values';
import { MOST_DIGITS, normalizeReadingTargetMinutes } from './readingTarget';

/** The learner's daily target, and the state of the dialog that changes it. */
export function useReadingTarget() {
  // The normalized null is the default, shown until the settings have been read.
  const [minutes, setMinutes] = useState(normalizeReadingTargetMinutes(null));
  const [isOpen, setIsOpen] = useState(false);
  const [customText, setCustomText] = useState('');

  useEffect(() => {
    // Reading takes time, so an answer that comes after the page has gone is dropped.
    let isWanted = true;
    const loadReadingTargetMinutes = async () => {
      const settings = await readLearnSettings();
      // Without settings the present number stays.
      if (isWanted && settings) {
        setMinutes(normalizeReadingTargetMinutes(settings.bookSettings?.homeReadingTargetMinutes));
      }
    };
    void loadReadingTargetMinutes();
    const leave = onLearnSettingsUpdate(() => void loadReadingTargetMinutes());
    return () => {
      isWanted = false;
      leave();
    };
  }, []);

  return {
    minutes,
    isOpen,
    customText,
    open() {
      // The dialog starts from the current target, whatever was typed and left there before.
      setCustomText(String(minutes));
      setIsOpen(true);
    },
    close: () => setIsOpen(false),
    type: (text: string) => setCustomText(digitsOf(text).slice(0, MOST_DIGITS)),
    save(value: unknown) {
      // Normalized before use, so the page and the settings get the same number.
      const homeReadingTargetMinutes = normalizeReadingTargetMinutes(value);
      setMinutes(homeReadingTargetMinutes);
      setIsOpen(false);
      void updateLearnSettings({ bookSettings: { homeReadingTargetMinutes } });
    },
  };
}

export type ReadingTarget = ReturnType<typeof useReadingTarget>;
