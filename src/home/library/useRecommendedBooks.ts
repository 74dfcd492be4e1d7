/*
 * Offers recommended books for one kind of learner and one type of resource, with the other kinds
 * as alternatives. Both catalogues are loaded together and flattened, then sorted out for each
 * identity, so switching identity or type needs no new download. The screen changes the choice
 * through the returned setters.
 */
import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useMemo, useState } from 'react';
import { useLoaded } from '@/app/screen/useLoaded';
import { courseApi } from '@/data/content/courseApi';
import type { Identity } from '@/data/learner/learner';
import { useUserStore } from '@/data/user/useUserStore';
import {
  buildIdentityBooks,
  IDENTITY_KEYS,
  normalizeIdentityKey,
  RECOMMENDATION_RESOURCE_TYPES,
  type RecommendationResourceType,
  RESOURCE_TYPE_KEYS,
} from '../shared/recommendations';
import { collectBooks, type RecommendedBook } from './recommendedRules';

type Catalogues = Record<RecommendationResourceType, readonly RecommendedBook[]>;

/**
 * One constant object, so that the memo below isn't recomputed on each render while nothing is
 * loaded.
 */
const NONE: Catalogues = { books: [], words: [] };

async function fetchCatalogues(): Promise<Catalogues> {
  const load = async (type: RecommendationResourceType) => {
    const { source, detailType } = RECOMMENDATION_RESOURCE_TYPES[type];
    return collectBooks(await courseApi.getCategoryBooks(source), [], detailType);
  };
  // If either download fails, the whole load fails; one catalogue is never shown without the
  // other.
  const [books, words] = await Promise.all([load('books'), load('words')]);
  return { books, words };
}

/** The chosen kind of learner (学习身份): at the beginning of each visit, the learner's own. */
function useIdentity(): [Identity, (identity: Identity) => void] {
  const own = useUserStore(({ user }) => normalizeIdentityKey(user?.identity));
  const [looked, setLooked] = useState({ own, at: own });
  const forget = useCallback(() => setLooked({ own, at: own }), [own]);
  useFocusEffect(forget);
  // The choice is stored with the learner's own identity at that time. When the own one changes,
  // the old choice is ignored in the same render.
  return [looked.own === own ? looked.at : own, (at) => setLooked({ own, at })];
}

export function useRecommendedBooks() {
  const { value, state, error, retry } = useLoaded(fetchCatalogues, '加载推荐资源失败:');
  const catalogues = value ?? NONE;
  const [identity, setIdentity] = useIdentity();
  const [type, setType] = useState<RecommendationResourceType>('books');

  const byIdentity = useMemo(
    () => IDENTITY_KEYS.map((key) => ({ key, books: buildIdentityBooks(catalogues[type], key, type) })),
    [catalogues, type],
  );
  // The suggested alternative is the first of these with books, or simply the first if all are
  // empty.
  const others = byIdentity.filter(({ key }) => key !== identity);
  return {
    state,
    error,
    retry,
    identity,
    setIdentity,
    type,
    setType,
    books: byIdentity.find(({ key }) => key === identity)?.books ?? [],
    others,
    alternativeResourceKey: RESOURCE_TYPE_KEYS.find((key) => key !== type),
    alternativeIdentity: (others.find(({ books }) => books.length) ?? others[0])?.key,
  };
}
