/*
 * Keeps an unsaved choice beside the stored settings. Opening the picker copies the settings into
 * `picked`, the select functions replace `picked`, and only `confirm` writes it back.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import {
  loadLearnSettings,
  updatePracticeSettings,
  saveLearnSettings,
  useLearnSettings,
} from '@/app/settings/useLearnSettings';
import { useOneAtATime } from '@/app/screen/useOneAtATime';
import { pickMethod, pickMode, pickStored, pickTab, resolvePracticeChoice, type StoredChoice } from './modes';
import type { PracticeMode } from '@/data/courses/practiceTypes';

/** The learner's choice in the mode picker, which starts with the stored settings. */
export function useModePicker(visible: boolean, onConsider?: (choice: StoredChoice) => void) {
  useEffect(() => void (visible && loadLearnSettings()), [visible]);
  const mode = useLearnSettings(({ practiceSettings }) => practiceSettings.mode);
  const fullSentenceOnly = useLearnSettings(({ practiceSettings }) => practiceSettings.fullSentenceOnly);
  const sentenceSplitMethod = useLearnSettings(({ practiceSettings }) => practiceSettings.sentenceSplitMethod);
  const stored = { mode, fullSentenceOnly, sentenceSplitMethod };

  // Covers the first render; later openings are handled by the comparison below.
  const [picked, setPicked] = useState(() => pickStored({}, stored));
  // Compared as text, since `stored` is a new object in each render.
  const opening = visible ? JSON.stringify(stored) : '';
  // Setting state while rendering makes React render again before it shows the old choice. `begun`
  // must be set too, or this would loop. Closing changes the text to '' and leaves `picked` alone;
  // opening, or a change in the settings while open, picks the stored card again but keeps
  // `lastInTab`.
  const [begun, setBegun] = useState(opening);
  if (begun !== opening) {
    setBegun(opening);
    if (visible) setPicked(pickStored(picked.lastInTab, stored));
  }

  const choice = resolvePracticeChoice(picked.mode, picked.method);
  // Reads the newest callback and choice without making the effect depend on them, so a new
  // callback alone doesn't report the choice again.
  const consider = useEffectEvent(() => onConsider?.(choice));
  useEffect(() => void (visible && consider()), [visible, picked.mode, picked.method]);

  const [isSaving, run] = useOneAtATime();
  return {
    ...picked,
    isSaving,
    touch: () => onConsider?.(choice),
    selectMode: (chosen: Parameters<typeof pickMode>[1]) => setPicked(pickMode(picked, chosen)),
    handleCompactTabSelect: (tab: Parameters<typeof pickTab>[1]) => setPicked(pickTab(picked, tab)),
    chooseMethod: (method: Parameters<typeof pickMethod>[1]) => setPicked(pickMethod(picked, method)),
    /** `whenStored` is called after saving, because a lesson reads the stored settings when it opens. */
    confirm: (whenStored: (mode: PracticeMode) => void) =>
      run(async () => {
        // The order matters: update, wait for the save, then report. If the save rejects,
        // `whenStored` isn't called.
        updatePracticeSettings(choice);
        await saveLearnSettings();
        whenStored(choice.mode);
      }),
  };
}

export type ModePicker = ReturnType<typeof useModePicker>;
