/*
 * Loads one article and reads it into its fixed form; `load` stays the same function until
 * `articleId` changes.
 */
import { useCallback } from 'react';
import { useLoaded } from '@/app/screen/useLoaded';
import { knowledgeBaseApi } from '@/data/content/knowledgeBaseApi';
import { readArticle } from './knowledgeFiles';

export function useArticle(articleId: string, failureText: string) {
  const load = useCallback(async () => readArticle(await knowledgeBaseApi.getArticle(articleId)), [articleId]);
  return useLoaded(load, failureText);
}
