import type { PracticeMode } from '../../src/data/courses/practiceTypes.ts';

/** All practice modes. A new one has to be added here before the code compiles. */
const WAYS: Record<PracticeMode, true> = {
  dictation: true,
  copy: true,
  choose: true,
  speaking: true,
  learn: true,
  walkman: true,
};

export const LESSON_MODES = Object.keys(WAYS) as PracticeMode[];
