/*
 * Turns key presses into events for the lesson's machine, actions on the current item or steps to
 * another item. `readLessonKey` decides what a press means from the lesson's state, the settings
 * and whether a text field has the focus.
 */
import { useIsFocused } from '@react-navigation/native';
import { useKeys } from '@/app/keys/keyLayers';
import type { ShortcutAction } from '@/app/settings/learnSettings';
import { useLearnSettings } from '@/app/settings/useLearnSettings';
import { useItemActions } from '@/lesson/machine/itemActions';
import { useLessonMachine } from '@/lesson/machine/lessonContext';
import { readLessonKey } from '@/lesson/engine/lessonKeys';
import { toggleSideAnswer } from '@/lesson/machine/lessonPanels';
import { useItemNavigation } from '../machine/useItemNavigation';
import { showPressedKey, typeText } from '@/lesson/views/keyFeedback';
import { isFieldFocused } from '@/platform/keyboard';

/** Handles the keys of the open lesson, until another page or dialog is in front. */
export function useLessonKeys(): void {
  const machine = useLessonMachine();
  const { getState, send } = machine;
  const item = useItemActions();
  const steps = useItemNavigation();
  const actions: Record<ShortcutAction, () => void> = {
    sound: () => send({ type: 'soundAsked' }),
    answer: () => send({ type: 'meaningToggled' }),
    sideAnswer: toggleSideAnswer,
    mastered: () => void item.pressMastered(),
    favorite: () => void item.pressFavorite(),
    pause: () => send({ type: 'paused' }),
    previous: steps.previous,
    skip: steps.skip,
  };
  useKeys(
    useIsFocused(),
    (press) => {
      // Settings and state are read at the press, so the handler doesn't depend on when the page
      // was last drawn.
      const { bookSettings } = useLearnSettings.getState();
      const key = readLessonKey(press, getState(), bookSettings, isFieldFocused());
      // False reports that the press means nothing here.
      if (!key) return false;
      // An action runs at once and a typed letter goes through `typeText`. Any other event is
      // handed back as a function, so that `useKeys` decides about sending it.
      if ('action' in key) actions[key.action]();
      else if (key.event.type !== 'typed') return () => send(key.event);
      else {
        typeText(machine, key.event);
        showPressedKey(press.key);
      }
      return true;
    },
    { passesOn: true }, // to exercises that handle keys of their own
  );
}
