import { useCallback } from 'react';
import { useLoaded } from '@/app/screen/useLoaded';
import { knowledgeBaseApi } from '@/data/content/knowledgeBaseApi';
import { readArticle } from './knowledgeFiles';

/** Downloads an article. When the learner opens another one meanwhile, a late reply to the first request is ignored. */
export function useArticle(articleId: string, failureText: string) {
  const load = useCallback(async () => readArticle(await knowledgeBaseApi.getArticle(articleId)), [articleId]);
  return useLoaded(load, failureText);
}
