import { toText } from '@/app/values/values';
import type { PracticeMode } from '@/data/courses/practiceTypes';
import type { Mode } from '../engine/mode';
import { overText } from './copy/overText';
import { fromMemory } from './dictation/fromMemory';

// The rules of each practice mode. Their views are in `exercises.ts`.

const usual = {
  needsWholeSentences: true,
  typing: null,
  rateWhenLeft: null,
  filesMistakes: false,
  replacesOldAnswers: false,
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
  // A sentence of which no word was placed gets the full score, so that it isn't asked again.
  choose: { ...usual, id: 'choose', rateWhenLeft: 1, replacesOldAnswers: true },
  speaking: { ...usual, id: 'speaking', rateWhenLeft: 0 },
  // Nobody answers these items, so they count as done once they're left.
  learn: { ...usual, id: 'learn', rateWhenLeft: 1, isOnlyRead: true },
  walkman: { ...usual, id: 'walkman', playsByItself: true, settings: ['listening'] },
} satisfies { [Id in PracticeMode]: Mode & { id: Id } };

/** Names come from storage or a URL: an unknown name gives dictation. */
export function modeNamed(name: unknown): Mode {
  const id = toText(name);
  return Object.hasOwn(modes, id) ? modes[id as PracticeMode] : modes.dictation;
}
