import { useIsFocused } from '@react-navigation/native';
import { useKeys } from '@/app/keys/keyLayers';
import { useLearnSettings } from '@/app/settings/useLearnSettings';
import { useItemActions } from '@/lesson/engine/itemActions';
import type { Lesson } from '@/lesson/engine/lesson';
import { useLessonMachine } from '@/lesson/engine/lessonContext';
import { type LessonAction, readLessonKey } from '@/lesson/engine/lessonKeys';
import { toggleSideAnswer, useLessonPanels } from '@/lesson/engine/lessonPanels';
import { useSteps } from '@/lesson/engine/steps';

/** The key that hands in an answer may be told twice. */
const SAME_PRESS_MS = 50;

/** A field goes with its question, and says a moment later that it has lost the focus: who is quick is there before. */
const isFieldFocused = ({ question: { phase, lastAnswer } }: Lesson): boolean =>
  useLessonPanels.getState().isFieldFocused &&
  (phase === 'asking' || Date.now() - (lastAnswer?.at ?? 0) < SAME_PRESS_MS);

/** The keys of the open lesson: they are its own until something opens over it. */
export function useLessonKeys(): void {
  const { getState, send } = useLessonMachine();
  const item = useItemActions();
  const steps = useSteps();
  const actions: Record<LessonAction, () => void> = {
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
      const { bookSettings } = useLearnSettings.getState();
      const key = readLessonKey(press, getState(), bookSettings, isFieldFocused(getState()));
      if (!key) return false;
      if ('action' in key) actions[key.action]();
      else send(key.event);
      return true;
    },
    { passesOn: true },
  ); // to an exercise with keys of its own, whichever of the two came first
}
