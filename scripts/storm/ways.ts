import type { PracticeMode } from '../../src/data/courses/practiceTypes.ts';

/** The compiler asks for a new one. How it is answered follows from its row (`practices.ts`). */
const WAYS: Record<PracticeMode, true> = {
  dictation: true,
  copy: true,
  choose: true,
  speaking: true,
  learn: true,
  walkman: true,
};

/** How a lesson can be practised. */
export const LESSON_MODES = Object.keys(WAYS) as PracticeMode[];
