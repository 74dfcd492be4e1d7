import { storage } from '@/app/storage';
import { asRecord, toText } from '@/app/values/values';
import type { LibraryType } from '@/data/content/courseApi';

// Remembers from which pack a learner opened a lesson, so that the end of the lesson can lead back to that pack.

export const LEARN_RETURN_CONTEXT_KEY = '@learn_return_context';

export const LEARN_ENTRY_TYPES = { WORD_LIBRARY: 'wordlibrary', COURSE_PACKS: 'coursepacks' } as const;

export type LearnReturnContext = { entryType: LibraryType; packId: string };

/** Null when the value names no pack. */
function normalizeLearnReturnContext(value: unknown): LearnReturnContext | null {
  const source = asRecord(value);
  const packId = toText(source.packId);
  const name = toText(source.entryType).toLowerCase();
  const entryType = Object.values(LEARN_ENTRY_TYPES).find((type) => type === name);
  return entryType && packId ? { entryType, packId } : null;
}

export const getLearnReturnContext = async (): Promise<LearnReturnContext | null> =>
  normalizeLearnReturnContext(await storage.get(LEARN_RETURN_CONTEXT_KEY));

/** Resolves to false when the value names no pack or couldn't be stored. */
export async function setLearnReturnContext(value: unknown): Promise<boolean> {
  const context = normalizeLearnReturnContext(value);
  return context ? storage.set(LEARN_RETURN_CONTEXT_KEY, context) : false;
}
