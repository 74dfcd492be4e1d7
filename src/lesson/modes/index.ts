import { toText } from '@/app/values/values';
import type { PracticeMode } from '@/data/courses/practiceTypes';
import type { Mode } from '../engine/mode';
import { overText } from './copy/overText';
import { fromMemory } from './dictation/fromMemory';

// The ways to practise a lesson, side by side. Only rules: what is drawn for each stands in `exercises.ts`.

const usual = {
  needsWholeSentences: true,
  typing: null,
  rateWhenLeft: null,
  filesMistakes: false,
  isJudgedAnew: false,
  isOnlyRead: false,
  playsByItself: false,
  settings: [],
} as const satisfies Omit<Mode, 'id'>;

export const modes: Readonly<Record<PracticeMode, Mode>> = {
  dictation: {
    ...usual,
    id: 'dictation',
    needsWholeSentences: false,
    typing: fromMemory,
    filesMistakes: true,
    settings: ['shownContent', 'skippedWords'],
  },
  copy: { ...usual, id: 'copy', typing: overText, filesMistakes: true, settings: ['copying'] },
  // Passing on an untouched sentence may mean "I know this". One that was put in order on an earlier visit is judged anew;
  // one that was read aloud stays passed.
  choose: { ...usual, id: 'choose', rateWhenLeft: 1, isJudgedAnew: true },
  speaking: { ...usual, id: 'speaking', rateWhenLeft: 0 },
  // Read and gone through: without a rate such a lesson would go round for ever.
  learn: { ...usual, id: 'learn', rateWhenLeft: 1, isOnlyRead: true },
  walkman: { ...usual, id: 'walkman', playsByItself: true, settings: ['listening'] },
} satisfies { [Id in PracticeMode]: Mode & { id: Id } };

/** As it is stored, or asked for by an address. */
export function modeNamed(name: unknown): Mode {
  const id = toText(name);
  return Object.hasOwn(modes, id) ? modes[id as PracticeMode] : modes.dictation;
}
