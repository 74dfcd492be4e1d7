/*
 * Holds the filter of the article list, which begins with the route's params and then follows the
 * learner's choices.
 */
import { useState } from 'react';
import type { RouteParams } from '@/app/navigation';
import { toText } from '@/app/values/values';
import { ALL_CATEGORIES, type ArticleFilter } from './catalogueRules';

const everything: ArticleFilter = { category: ALL_CATEGORIES, subcategory: '', search: '' };

type Params = RouteParams<'KnowledgeBase'>;

/** Without `selectedCategory`, the category stays; "" selects all. */
function withParams(filter: ArticleFilter, params: Params): ArticleFilter {
  // Tells a missing category from an empty one: `{ selectedCategory: '' }` selects all.
  const isNamed = params !== undefined && 'selectedCategory' in params;
  const category = toText(params?.selectedCategory) || (isNamed ? ALL_CATEGORIES : filter.category);
  return { ...filter, category, subcategory: toText(params?.selectedSubcategory) };
}

/** Follows `params`, because a link can set another category while the page is open. */
export function useArticleFilter(params: Params) {
  const [filter, setFilter] = useState(() => withParams(everything, params));
  const [applied, setApplied] = useState(params);
  // Set during rendering, so React renders again before showing the old filter; `applied` stops
  // this from repeating.
  if (applied !== params) {
    setApplied(params);
    setFilter(withParams(filter, params));
  }
  return {
    filter,
    // A subcategory belongs to its category, so it's cleared with it.
    selectCategory: (category: string) => setFilter((now) => ({ ...now, category, subcategory: '' })),
    search: (search: string) => setFilter((now) => ({ ...now, search })),
  };
}
