import type { PracticeMode } from '../../src/data/courses/practiceTypes.ts';

/** A new mode doesn't compile until it stands here. `practices.ts` answers by the mode's own properties. */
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
