import type { PracticeMode } from '../../src/data/courses/practiceTypes.ts';

/** This type makes the compiler ask for each new practice mode. */
const WAYS: Record<PracticeMode, true> = {
  dictation: true,
  copy: true,
  choose: true,
  speaking: true,
  learn: true,
  walkman: true,
};

export const LESSON_MODES = Object.keys(WAYS) as PracticeMode[];
