import type { LessonMachine } from '@/lesson/machine/createLesson';
import type { LessonEvent } from '@/lesson/engine/lesson';
import { useLessonPanels } from '@/lesson/machine/lessonPanels';
import { playTypingSound } from '@/sound/effects';

/** Delays the work until the typed letter is drawn. */
const afterFrame = (work: () => void): void => void requestAnimationFrame(() => setTimeout(work));

export const showPressedKey = (lastPressedKey: string): void =>
  afterFrame(() => useLessonPanels.setState({ lastPressedKey }));

/** Changes the text of a word, and plays the typing sound if a letter was added or deleted. */
export function typeText({ getState, send }: LessonMachine, event: Extract<LessonEvent, { type: 'typed' }>): void {
  const lengthNow = () => {
    const { mode, question } = getState();
    const text = question.wordInputs[event.word] ?? '';
    return mode.typing?.typedLength(text) ?? 0;
  };
  const before = lengthNow();
  send(event);
  if (lengthNow() !== before) afterFrame(playTypingSound);
}
