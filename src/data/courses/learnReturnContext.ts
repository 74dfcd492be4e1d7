import { storage } from '@/app/storage';
import { asRecord, toText } from '@/app/values/values';
import type { LibraryType } from '@/data/content/courseApi';

// From which page of a pack the learner went into a lesson. A lesson covers the whole window and leaves nothing below it:
// whoever ends one reads here where to go.

export const LEARN_RETURN_CONTEXT_KEY = '@learn_return_context';

export const LEARN_ENTRY_TYPES = { WORD_LIBRARY: 'wordlibrary', COURSE_PACKS: 'coursepacks' } as const;

export type LearnReturnContext = { entryType: LibraryType; packId: string };

/** Null for what leads to no pack. */
function normalizeLearnReturnContext(value: unknown): LearnReturnContext | null {
  const source = asRecord(value);
  const packId = toText(source.packId);
  const name = toText(source.entryType).toLowerCase();
  const entryType = Object.values(LEARN_ENTRY_TYPES).find((type) => type === name);
  return entryType && packId ? { entryType, packId } : null;
}

export const getLearnReturnContext = async (): Promise<LearnReturnContext | null> =>
  normalizeLearnReturnContext(await storage.get(LEARN_RETURN_CONTEXT_KEY));

/** False when it leads nowhere or could not be stored. */
export async function setLearnReturnContext(value: unknown): Promise<boolean> {
  const context = normalizeLearnReturnContext(value);
  return context ? storage.set(LEARN_RETURN_CONTEXT_KEY, context) : false;
}
