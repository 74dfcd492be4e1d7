import { asRecord, firstText, type JsonRecord } from '@/app/values/values';
import type { Identity } from '@/data/learner/learner';
import { bookRules, findBooks, flatBook, type FlatCategoryBook, getBookIds } from '../shared/catalogue';
import {
  buildIdentityBooks,
  findIdentity,
  IDENTITY_META,
  normalizeIdentityKey,
  RECOMMENDATION_RESOURCE_TYPES,
  type RecommendationResourceType,
} from '../shared/recommendations';

/** A recommended book as the start page shows it; `resolvePackTarget` says where it leads. */
export type Recommendation = {
  bookId: string;
  title: string;
  /** Where it belongs. */
  place: string;
  reason: string;
  cover: unknown;
  courseType: string;
};

/** What the learner has said of themselves, by the names that accounts have had for it. */
const statedIdentity = (user: JsonRecord | null): string =>
  firstText(user?.identity, user?.stage, user?.studentStage, asRecord(user?.profile).identity);

export const identityOf = (user: JsonRecord | null): Identity => normalizeIdentityKey(statedIdentity(user));

/** The books of a library's catalogue that are recommended to such a learner. */
export function recommendationsFor(
  tree: unknown,
  identity: Identity,
  type: RecommendationResourceType,
): Recommendation[] {
  const found = findBooks(tree, bookRules.named).map((place) => ({ ...place, bookId: getBookIds(place.book)[0] }));
  return buildIdentityBooks(found, identity, type)
    .map(flatBook)
    .map((book) => ({
      bookId: book.bookId,
      title: book.title,
      place:
        [book.categoryName, book.publisherName].filter(Boolean).join(' · ') ||
        firstText(book.subtitle, book.description, '适合当前阶段继续学习'),
      reason: firstText(book.reason, IDENTITY_META[identity].reason),
      cover: book.cover,
      courseType: type === 'words' ? 'word' : firstText(book.courseType, 'sentence'),
    }));
}

const NO_STAGE = '当前阶段';

export function recommendationSubtitle(stage: string, type: RecommendationResourceType, count: number): string {
  const { label } = RECOMMENDATION_RESOURCE_TYPES[type];
  const remark = stage === NO_STAGE ? '' : `（${stage}）`;
  return `根据当前阶段${remark}整理 ${count} 本适合学习的${label}`;
}

/** Words of an account, then of a book, that tell a learner's stage. The first row with a match holds. */
const USER_WORDS: readonly [Identity, readonly string[]][] = [
  ['k12', ['小', '初', '高', '中小学', '学生', 'school', 'k12']],
  ['college', ['大学', '考研', 'college', 'postgraduate', 'exam', 'kaoyan']],
  ['abroad', ['留学', '海外', 'abroad', 'overseas', 'international']],
  ['career', ['职场', '成人', '商务', 'career', 'adult', 'work', 'business']],
];
const BOOK_WORDS: readonly [Identity, readonly string[]][] = [
  ['k12', ['中小学', '小学', '初中', '高中', '新课标', '人教', '同步']],
  ['college', ['大学', '考研', '四级', '六级', '新概念', 'VOA', 'TED']],
  ['abroad', ['留学', '海外', '旅游', '文化', '口语']],
  ['career', ['职场', '商务', '会议', '邮件', '贸易']],
];

const findByWords = (text: string, rows: typeof USER_WORDS): Identity | undefined =>
  rows.find(([, words]) => words.some((word) => text.includes(word)))?.[0];

/** The learner's stage in words, for an identity that has no label of its own. */
export function resolveRecommendationStageLabel(
  user: JsonRecord | null,
  firstBook?: Partial<FlatCategoryBook>,
): string {
  const stated = statedIdentity(user).toLowerCase();
  const { categoryName = '', publisherName = '', title = '' } = firstBook ?? {};
  const identity =
    findIdentity(stated) ??
    findByWords(stated, USER_WORDS) ??
    findByWords(`${categoryName} ${publisherName} ${title}`, BOOK_WORDS);
  return identity ? IDENTITY_META[identity].label : NO_STAGE;
}
