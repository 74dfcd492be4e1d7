import { storage } from '@/app/storage';
import type { Identity } from '@/data/user/learner';
import type { RecommendationResourceType } from '../shared/recommendations';
import type { Recommendation } from './recommendationRules';
import type { ShelfCard } from './shelfRules';

// What the cards of the start page said the last time. Their texts and covers come from catalogues, which may be large
// and far away: with these the page opens at once, and is brought up to date behind the learner's back.

const KEY = 'home_last_page';

export type Recommendations = Record<RecommendationResourceType, readonly Recommendation[]>;

type LastPage = {
  /** By pack. */
  shelf: readonly (readonly [string, ShelfCard])[];
  identity: Identity;
  recommendations: Recommendations;
};

let lastPage: LastPage | null = null;

/** Null when there was none, or nobody has read it yet. */
export const knownLastPage = (): LastPage | null => lastPage;

export async function readLastPage(): Promise<void> {
  lastPage ??= await storage.get<LastPage>(KEY);
}

export function rememberPage(page: LastPage): void {
  lastPage = page;
  void storage.set(KEY, page);
}
