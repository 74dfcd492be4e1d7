import type { PracticeMode } from '../../src/data/courses/practiceTypes.ts';

/** The type `Record` makes the compiler report any practice mode that is missing here. */
const WAYS: Record<PracticeMode, true> = {
  dictation: true,
  copy: true,
  choose: true,
  speaking: true,
  learn: true,
  walkman: true,
};

export const LESSON_MODES = Object.keys(WAYS) as PracticeMode[];
