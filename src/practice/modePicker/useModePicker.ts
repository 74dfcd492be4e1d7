import { useEffect, useState } from 'react';
import {
  loadLearnSettings,
  changePracticeSettings,
  saveLearnSettings,
  useLearnSettings,
} from '@/app/settings/useLearnSettings';
import { useOneAtATime } from '@/app/screen/useOneAtATime';
import { pickMethod, pickMode, pickStored, pickTab, resolvePracticeChoice } from './modes';
import type { PracticeMode } from '@/data/courses/practiceTypes';

/** The choice of an open picker. It begins with what is stored, and again when that changes meanwhile. */
export function useModePicker(visible: boolean) {
  useEffect(() => void (visible && loadLearnSettings()), [visible]);
  const mode = useLearnSettings(({ practiceSettings }) => practiceSettings.mode);
  const fullSentenceOnly = useLearnSettings(({ practiceSettings }) => practiceSettings.fullSentenceOnly);
  const sentenceSplitMethod = useLearnSettings(({ practiceSettings }) => practiceSettings.sentenceSplitMethod);
  const stored = { mode, fullSentenceOnly, sentenceSplitMethod };

  const [picked, setPicked] = useState(() => pickStored({}, stored));
  // Values are compared: every writer of the document announces it, and the learner's choice must not jump back.
  const opening = visible ? JSON.stringify(stored) : '';
  const [begun, setBegun] = useState(opening);
  if (begun !== opening) {
    setBegun(opening);
    if (visible) setPicked(pickStored(picked.lastInTab, stored));
  }

  const [isSaving, run] = useOneAtATime();
  return {
    ...picked,
    isSaving,
    chooseMode: (chosen: Parameters<typeof pickMode>[1]) => setPicked(pickMode(picked, chosen)),
    chooseTab: (tab: Parameters<typeof pickTab>[1]) => setPicked(pickTab(picked, tab)),
    chooseMethod: (method: Parameters<typeof pickMethod>[1]) => setPicked(pickMethod(picked, method)),
    /** Stores the choice, and only then hands it over: a lesson that opens there reads it. */
    confirm: (whenStored: (mode: PracticeMode) => void) =>
      run(async () => {
        const choice = resolvePracticeChoice(picked.mode, picked.method);
        changePracticeSettings(choice);
        await saveLearnSettings();
        whenStored(choice.mode);
      }),
  };
}

export type ModePicker = ReturnType<typeof useModePicker>;
