import { storage } from '@/app/storage';
import { asRecord, isRecord } from '@/app/values/values';
import type { Identity } from '@/data/learner/learner';
import type { RecommendationResourceType } from '../shared/recommendations';
import type { Recommendation } from './recommendationRules';
import type { ShelfCard } from './shelfRules';

// Stores the start page's cards, so that the next start doesn't wait for downloads.

const KEY = 'home_last_page';
const COUNTS_KEY = 'home_last_counts';

export type Recommendations = Record<RecommendationResourceType, readonly Recommendation[]>;

type LastPage = {
  /** Pairs of a pack's id and its card on the shelf. */
  shelf: readonly (readonly [string, ShelfCard])[];
  identity: Identity;
  recommendations: Recommendations;
};

/** `reviews` counts the words and sentences that were answered right on `day`. */
type Counts = Record<'learnerId' | 'day', string> & Record<'mastered' | 'favorites' | 'mistakes' | 'reviews', number>;

let lastPage: LastPage | null = null;
let counts: Counts | null = null;

/** Null until `readLastPage` has run, and when nothing is stored. */
export const knownLastPage = (): LastPage | null => lastPage;

export const knownCounts = (learnerId: string | null): Counts | null =>
  counts?.learnerId === learnerId ? counts : null;

function isLastPage(value: unknown): value is LastPage {
  const { shelf, recommendations } = asRecord(value);
  const { books, words } = asRecord(recommendations);
  const isListOf = (list: unknown, isEntry: (entry: unknown) => boolean) => Array.isArray(list) && list.every(isEntry);
  return (
    isListOf(shelf, (entry) => Array.isArray(entry) && isRecord(entry[1])) &&
    isListOf(books, isRecord) &&
    isListOf(words, isRecord)
  );
}

export async function readLastPage(): Promise<void> {
  if (lastPage) return;
  const stored = await Promise.all([storage.get(KEY), storage.get<Counts>(COUNTS_KEY)]);
  if (isLastPage(stored[0])) lastPage ??= stored[0];
  counts ??= stored[1];
}

export function rememberCounts(present: Counts): void {
  counts = present;
  void storage.set(COUNTS_KEY, present);
}

export function rememberPage(page: LastPage): void {
  lastPage = page;
  void storage.set(KEY, page);
}
