import { asRecord, firstNonEmpty, type JsonRecord } from '@/app/values/values';
import type { Identity } from '@/data/learner/learner';
import { bookRules, collectBooksFromCategoryNode, flatBook, getBookIds } from '../shared/catalogue';
import {
  buildIdentityBooks,
  IDENTITY_META,
  normalizeIdentityKey,
  RECOMMENDATION_RESOURCE_TYPES,
  type RecommendationResourceType,
} from '../shared/recommendations';

/** A recommended book's card on the start page. */
export type Recommendation = {
  bookId: string;
  title: string;
  /** The book's category and publisher. */
  place: string;
  reason: string;
  cover: unknown;
  courseType: string;
};

/** The account's kind of learner (学习身份). Older accounts store it in other fields. */
const statedIdentity = (user: JsonRecord | null): string =>
  firstNonEmpty(user?.identity, user?.stage, user?.studentStage, asRecord(user?.profile).identity);

export const identityOf = (user: JsonRecord | null): Identity => normalizeIdentityKey(statedIdentity(user));

/** The books of one library that are recommended to this kind of learner. */
export function recommendationsFor(
  tree: unknown,
  identity: Identity,
  type: RecommendationResourceType,
): Recommendation[] {
  const found = collectBooksFromCategoryNode(tree, bookRules.named).map((place) => ({
    ...place,
    bookId: getBookIds(place.book)[0],
  }));
  return buildIdentityBooks(found, identity, type)
    .map(flatBook)
    .map((book) => ({
      bookId: book.bookId,
      title: book.title,
      place:
        [book.categoryName, book.publisherName].filter(Boolean).join(' · ') ||
        firstNonEmpty(book.subtitle, book.description, '适合当前阶段继续学习'),
      reason: firstNonEmpty(book.reason, IDENTITY_META[identity].reason),
      cover: book.cover,
      courseType: type === 'words' ? 'word' : firstNonEmpty(book.courseType, 'sentence'),
    }));
}

/** `count` is null while the books load. */
export function recommendationSubtitle(stage: string, type: RecommendationResourceType, count: number | null): string {
  const { label } = RECOMMENDATION_RESOURCE_TYPES[type];
  return `根据当前阶段（${stage}）整理${count === null ? '' : ` ${count} 本`}适合学习的${label}`;
}
