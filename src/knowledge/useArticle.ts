import { useCallback } from 'react';
import { useLoaded } from '@/app/screen/useLoaded';
import { knowledgeBaseApi } from '@/data/content/knowledgeBaseApi';
import { readArticle } from './knowledgeFiles';

/** The article of a page. Of two that are asked for, the page shows the later one, whichever comes first. */
export function useArticle(articleId: string, failureText: string) {
  const load = useCallback(async () => readArticle(await knowledgeBaseApi.getArticle(articleId)), [articleId]);
  return useLoaded(load, failureText);
}
