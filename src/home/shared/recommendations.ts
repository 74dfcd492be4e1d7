/*
 * Turns what an account says about its learner into one of four identities, and picks that
 * identity's recommended books out of a catalogue. The identity and the resource type together
 * select a list of ids, which decides both what is shown and in which order. The tables beside it
 * hold labels, icons, reasons and accents for display.
 */
import { IDENTITY_LABELS, type Identity } from '@/data/learner/learner';
import { normalizeText, packIdOf } from './catalogue';
import { IDENTITY_ACCENTS, LIBRARY_ACCENT } from './colors';
import { libraries } from './libraries';
import { IDENTITY_RECOMMENDED_BOOK_IDS, IDENTITY_RECOMMENDED_WORD_BOOK_IDS } from './recommendedBooks';

// Finds the books that recommendedBooks.ts lists for each kind of learner (学习身份).

export const RECOMMENDATION_RESOURCE_TYPES = {
  books: {
    label: libraries.coursepacks.name,
    icon: 'bookshelf',
    source: 'coursepacks',
    detailType: 'sentence',
    accent: LIBRARY_ACCENT,
  },
  words: {
    label: libraries.wordlibrary.name,
    icon: 'format-letter-case',
    source: 'wordlibrary',
    detailType: 'word',
    accent: LIBRARY_ACCENT,
  },
} as const;

export type RecommendationResourceType = keyof typeof RECOMMENDATION_RESOURCE_TYPES;

/**
 * `satisfies` makes the compiler demand an entry for each identity, while `as const` keeps the
 * literal types.
 */
export const IDENTITY_META = {
  k12: { label: IDENTITY_LABELS.k12, reason: '适合课内同步、基础词汇和阶段巩固', accent: IDENTITY_ACCENTS.k12 },
  college: {
    label: '大学生/考研党',
    reason: '适合重建语法、扩展听力输入和表达能力',
    accent: IDENTITY_ACCENTS.college,
  },
  abroad: {
    label: '留学生',
    reason: '适合海外生活、日常沟通和文化表达',
    accent: IDENTITY_ACCENTS.abroad,
  },
  career: {
    label: IDENTITY_LABELS.career,
    reason: '适合会议邮件、商务沟通和职场场景',
    accent: IDENTITY_ACCENTS.career,
  },
} as const satisfies Record<Identity, object>;

const FALLBACK_IDENTITY_KEY: Identity = 'k12';

/** In the order of the pages' tabs. */
export const RESOURCE_TYPE_KEYS = Object.keys(RECOMMENDATION_RESOURCE_TYPES) as RecommendationResourceType[];
export const IDENTITY_KEYS = Object.keys(IDENTITY_LABELS) as Identity[];

/**
 * Must be in lower case, since the account's value is lowered before it is compared. A name listed
 * under two identities would go to the one that comes first in `IDENTITY_KEYS`.
 */
const ACCOUNT_NAMES: Readonly<Record<Identity, readonly string[]>> = {
  k12: ['k12', 'school', 'student', 'primary', 'middle', 'high'],
  college: ['college', 'postgraduate', 'exam', 'kaoyan'],
  abroad: ['abroad', 'overseas', 'international'],
  career: ['career', 'adult', 'work', 'business'],
};

/** Returns the kind of learner that an account states, such as `k12` for "student". */
export function normalizeIdentityKey(value: unknown): Identity {
  const name = normalizeText(value).toLowerCase();
  // A name found in no list, such as "teacher", or a missing value ends up as `k12`.
  return IDENTITY_KEYS.find((identity) => ACCOUNT_NAMES[identity].includes(name)) ?? FALLBACK_IDENTITY_KEY;
}

/**
 * Only the exact text "words" selects word books; "Words" already means textbooks.
 */
const normalizeRecommendationResourceType = (value: unknown): RecommendationResourceType =>
  value === 'words' ? 'words' : 'books';

function getRecommendedIds(identity: Identity, type: unknown): readonly string[] {
  const isWords = normalizeRecommendationResourceType(type) === 'words';
  return (isWords ? IDENTITY_RECOMMENDED_WORD_BOOK_IDS : IDENTITY_RECOMMENDED_BOOK_IDS)[identity];
}

/** The books recommended to this kind of learner, in the order of recommendedBooks.ts. */
export function buildIdentityBooks<Book extends object>(
  books: readonly Book[],
  identity: Identity,
  type: unknown = 'books',
): Book[] {
  const ids = getRecommendedIds(identity, type);
  // Keeps the first copy of a book that the catalogue has twice. For the ids p, q, r and a
  // catalogue of q, p, q, the result is p and then the first q.
  const found = new Map<string, Book>();
  for (const book of books) {
    const id = packIdOf(book);
    if (ids.includes(id) && !found.has(id)) found.set(id, book);
  }
  // The order comes from the ids, not from the catalogue. An id without a book yields an empty
  // list, which `flatMap` drops, so the result may be shorter than the list of ids.
  return ids.flatMap((id) => found.get(id) ?? []);
}
