/*
 * Stores which pack a lesson was opened from, so that the way back survives a restart. Values pass
 * the same check when written and when read.
 */
import { storage } from '@/app/storage';
import { asRecord, toText } from '@/app/values/values';
import type { LibraryType } from '@/data/content/courseApi';

// The pack from which a lesson was opened, and to which it leads back.

export const LEARN_RETURN_CONTEXT_KEY = '@learn_return_context';

export const LEARN_ENTRY_TYPES = { WORD_LIBRARY: 'wordlibrary', COURSE_PACKS: 'coursepacks' } as const;

export type LearnReturnContext = { entryType: LibraryType; packId: string };

/**
 * Gives null unless both parts are usable. The type is matched in lower case, so 'WordLibrary' is
 * read as 'wordlibrary'.
 */
function normalizeLearnReturnContext(value: unknown): LearnReturnContext | null {
  const source = asRecord(value);
  const packId = toText(source.packId);
  const name = toText(source.entryType).toLowerCase();
  const entryType = Object.values(LEARN_ENTRY_TYPES).find((type) => type === name);
  return entryType && packId ? { entryType, packId } : null;
}

export const getLearnReturnContext = async (): Promise<LearnReturnContext | null> =>
  normalizeLearnReturnContext(await storage.get(LEARN_RETURN_CONTEXT_KEY));

/**
 * False means that the value was unusable, and then the earlier context stays, or that storage
 * reported a failure.
 */
export async function setLearnReturnContext(value: unknown): Promise<boolean> {
  const context = normalizeLearnReturnContext(value);
  return context ? storage.set(LEARN_RETURN_CONTEXT_KEY, context) : false;
}
