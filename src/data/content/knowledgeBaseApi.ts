/*
 * Fetches the knowledge base's catalogue and its articles. The catalogue is requested anew on each
 * call, while articles go through a shared in-memory store with no size limit.
 */
import { env } from '@/app/config/env';
import { toText } from '@/app/values/values';
import { fetchKeptFile, fileName, sharedDownloads } from './staticFiles';

export const KNOWLEDGE_BASE_JSON_ROOT = `${env.MEDIA_BASE_URL}/web/json/knowLedge`;
const KNOWLEDGE_CATALOG_URL = `${KNOWLEDGE_BASE_JSON_ROOT}/knowledge-catalog.json`;

const articles = sharedDownloads(async (id) =>
  fetchKeptFile(`${KNOWLEDGE_BASE_JSON_ROOT}/articles/${fileName(id)}.json`, '知识点详情加载失败'),
);

export const knowledgeBaseApi = {
  getCatalog: (): Promise<unknown> => fetchKeptFile(KNOWLEDGE_CATALOG_URL, '知识库目录加载失败'),

  async getArticle(articleId: unknown): Promise<unknown> {
    const id = toText(articleId);
    // Stops an empty id here, before any download begins.
    if (!id) throw new Error('缺少知识点 ID');
    return articles(id);
  },
};
